#pragma once

#include <QNetworkAccessManager>
#include <QStringList>

// Finds out in which country the device is; the shell keeps the code. The country of a player
// whose look-up fails stays as it was, or unknown.
class CountryLookUp : public QObject {
public:
    using QObject::QObject;

    // The one under way serves whoever asks meanwhile.
    void start();
    bool isRunning() const { return m_isRunning; }

private:
    void readFrom(QStringList addresses);

    QNetworkAccessManager m_web;
    bool m_isRunning = false;
};
