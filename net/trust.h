#pragma once

#include <QSslConfiguration>

// For every secure connection: the system's certificates count, and those that the owner adds.
QSslConfiguration trustedServers();
