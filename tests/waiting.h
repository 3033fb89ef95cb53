#pragma once

// What a test waits for comes when it can, on a busy machine late. Only a hang takes so long.
inline constexpr int LongestWaitMs = 60'000;
