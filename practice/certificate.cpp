/*
 * Keeps a self-signed certificate for localhost and its key together in one PEM file.
 * PracticeCertificate::in reads the file, checks it, and has make() produce a new one with the
 * openssl program if it is missing or no longer fit. serverConfiguration then turns the loaded
 * pair into TLS settings.
 */
#include "practice/certificate.h"

#include <QDir>
#include <QProcess>
#include <QSslCertificateExtension>
#include <QTemporaryDir>

// A file that is missing or can't be opened gives the same empty result as an empty one.
static QByteArray contentOf(const QString &path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

static void make(const QString &path)
{
    // Made aside and renamed, since several programs may start at once.
    const QTemporaryDir aside(path + QStringLiteral("-XXXXXX"));
    const QString key = aside.filePath(QStringLiteral("key.pem"));
    const QString certificate = aside.filePath(QStringLiteral("certificate.pem"));
    QProcess openssl;
    // The key gets no passphrase (-nodes), because it is read back later without one.
    openssl.start(QStringLiteral("openssl"),
                  {QStringLiteral("req"), QStringLiteral("-x509"), QStringLiteral("-nodes"),
                   QStringLiteral("-newkey"), QStringLiteral("ec"), QStringLiteral("-pkeyopt"),
                   QStringLiteral("ec_paramgen_curve:prime256v1"), QStringLiteral("-days"),
                   QStringLiteral("365"), QStringLiteral("-subj"), QStringLiteral("/CN=localhost"),
                   QStringLiteral("-addext"),
                   QStringLiteral("subjectAltName=DNS:localhost,IP:127.0.0.1"),
                   // Who trusts this file trusts this server, and no other that its key vouches for.
                   QStringLiteral("-addext"), QStringLiteral("basicConstraints=critical,CA:FALSE"),
                   QStringLiteral("-keyout"), key, QStringLiteral("-out"), certificate});
    // A program that can't be started or takes too long fails the wait; either way the process
    // ends here.
    if (!openssl.waitForFinished() || openssl.exitCode() != 0)
        qFatal("No certificate could be made: %s", openssl.readAllStandardError().constData());
    QFile both(aside.filePath(QStringLiteral("both.pem")));
    // The file holds the private key, so from its creation only its owner may read it.
    if (both.open(QIODevice::WriteOnly, QFile::ReadOwner | QFile::WriteOwner))
        both.write(contentOf(key) + contentOf(certificate));
    both.close();
    both.rename(path); // fails if another program was faster: then its certificate holds
}

// A certificate without basicConstraints counts as able to vouch: only an explicit CA:FALSE gives
// false.
static bool canVouchForOthers(const QSslCertificate &certificate)
{
    const QList<QSslCertificateExtension> extensions = certificate.extensions();
    return std::none_of(extensions.begin(), extensions.end(), [](const auto &extension) {
        return extension.name() == QStringLiteral("basicConstraints")
               && !extension.value().toMap()[QStringLiteral("ca")].toBool();
    });
}

PracticeCertificate PracticeCertificate::in(const QString &folder)
{
    QDir().mkpath(folder);
    const QString path = QDir(folder).filePath(QStringLiteral("practice.pem"));
    PracticeCertificate known;
    // The first round may find nothing usable and make the file; the second reads what then lies
    // at the path, whoever made it.
    for (int attempt = 0; attempt < 2; ++attempt) {
        const QByteArray pem = contentOf(path);
        known = {path, QSslCertificate(pem), QSslKey(pem, QSsl::Ec)};
        if (!known.key.isNull() && known.certificate.expiryDate() > QDateTime::currentDateTime()
            && !canVouchForOthers(known.certificate))
            break;
        // The unfit file has to go first, since the rename in make() does not overwrite.
        if (!pem.isEmpty())
            QFile::remove(path);
        make(path);
    }
    return known;
}

QSslConfiguration PracticeCertificate::serverConfiguration() const
{
    QSslConfiguration configuration = QSslConfiguration::defaultConfiguration();
    configuration.setLocalCertificate(certificate);
    configuration.setPrivateKey(key);
    configuration.setPeerVerifyMode(QSslSocket::VerifyNone); // players show no certificate
    return configuration;
}
