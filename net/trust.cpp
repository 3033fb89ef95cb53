#include "net/trust.h"

#include "engine/device/options.h"

QSslConfiguration trustedServers()
{
    QSslConfiguration security = QSslConfiguration::defaultConfiguration();
    if (!options().certificate.isEmpty())
        security.addCaCertificates(options().certificate);
    return security;
}
