#pragma once

// Each log-in opens the window of Tai Xiu. Most tests look at what lies below it, so the client that
// they start closes it again; one that sets this keeps it.
inline bool keepsFirstWindow = false;
