#pragma once

#include <QString>

// What the owner of the portal sets, with its defaults. They are overridden by the environment
// (server_host by PORTAL_SERVER_HOST), and by the section [options] of portal/portal.conf in the
// configuration folder of the user or of the system.
struct Options {
    // The game server; the practice server listens at the defaults.
    QString serverHost = read("server_host", "localhost");
    int serverPort = read("server_port", "8443").toInt();
    // A PEM file with certificates to trust besides the system's.
    QString certificate = read("certificate", "");

    // The content server: host or host:port of its download host and of its delivery network.
    QString downloadHost = read("download_host", "localhost:8444");
    QString cdnHost = read("cdn_host", "localhost:8444");

    // A public service that answers /country with the caller's country code. It is asked when the
    // address that the game server names fails; empty for none.
    QString countryHost = read("country_host", "");

    // Phone verification by SMS, and the number that resets a lost password.
    QString verifyNumber = read("verify_number", "8000");
    QString verifyKeyword = read("verify_keyword", "VANTARO");
    QString lostPasswordNumber = read("lost_password_number", "8000");

    // Sent with every request to sit down at a table.
    QString tablePassword = read("table_password", "");
    QString tienLenTable = read("tien_len_table", "current"); // or "first"

    // Under which the push service knows the application.
    QString pushId = read("push_id", "");
    QString webDomain = read("web_domain", "vantaro.example");
    QString fanPage = read("fan_page", "https://vantaro.example/fanpage");

private:
    static QString read(const char *name, const char *fallback);
};

// Read once; tests may change them.
Options &options();
