#pragma once

#include <QtGlobal>

// What a test waits for comes when it can, on a busy machine late. Only a hang takes so long;
// whoever looks for its cause sets a shorter time.
inline const int LongestWaitMs = qEnvironmentVariableIntValue("LONGEST_WAIT_MS") ?: 60'000;
