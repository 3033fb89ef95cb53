/*
 * Turns the command line into settings of one PracticeServer, starts it and runs the Qt event loop
 * until the application quits. The order counts: the options are parsed, the server is built with
 * its folder, its switches and notices are filled in, and only then is it started on its two
 * ports. The server lives on the stack of main, so it lasts as long as the loop does.
 */
#include "practice/practice_server.h"

#include <QCommandLineParser>
#include <QCoreApplication>

#include <iostream>

int main(int argc, char **argv)
{
    QCoreApplication application(argc, argv);
    QCommandLineParser options;
    options.setApplicationDescription(QStringLiteral("The practice server of the game, for one machine."));
    options.addHelpOption();
    options.addOptions({{QStringLiteral("port"), QStringLiteral("Port of the game server."),
                         QStringLiteral("port"), QStringLiteral("8443")},
                        {QStringLiteral("content-port"), QStringLiteral("Port of the content server."),
                         QStringLiteral("port"), QStringLiteral("8444")},
                        {QStringLiteral("folder"), QStringLiteral("Where its certificate is kept."),
                         QStringLiteral("folder"), QStringLiteral(".")},
                        {QStringLiteral("captcha"), QStringLiteral("Guests have to pass a captcha.")},
                        {QStringLiteral("maintenance"), QStringLiteral("Tells players of maintenance."),
                         QStringLiteral("text")},
                        {QStringLiteral("update"), QStringLiteral("Tells players of a new version."),
                         QStringLiteral("address")},
                        {QStringLiteral("required"), QStringLiteral("Such notices can't be closed.")},
                        {QStringLiteral("other-habits"),
                         QStringLiteral("Does what the messages leave open in other ways.")},
                        {QStringLiteral("unanswered"),
                         QStringLiteral("Never answers this command; may be given again."),
                         QStringLiteral("command")}});
    // Ends the process by itself on --help or an unknown option, so nothing below has to deal with
    // either.
    options.process(application);

    PracticeServer server(options.value(QStringLiteral("folder")));
    server.hasOtherHabits = options.isSet(QStringLiteral("other-habits"));
    server.pages.asksCaptcha = options.isSet(QStringLiteral("captcha"));
    // Goes through the known commands, not the given names: a name that isn't in the table is
    // passed over in silence, and one given twice counts once.
    for (const CommandEntry &entry : commandTable) {
        if (options.values(QStringLiteral("unanswered")).contains(QLatin1String(entry.name)))
            server.leaveUnanswered(Command(entry.code));
    }
    const bool isRequired = options.isSet(QStringLiteral("required"));
    if (options.isSet(QStringLiteral("maintenance")))
        server.portal.maintenance = {options.value(QStringLiteral("maintenance")), isRequired};
    if (options.isSet(QStringLiteral("update"))) {
        server.portal.newVersion = {QStringLiteral("Đã có phiên bản mới của game"), isRequired,
                                    options.value(QStringLiteral("update"))};
    }
    // toUShort gives 0 for a text that is no number or lies above 65535, so "70000" arrives here
    // as port 0.
    if (!server.start(options.value(QStringLiteral("port")).toUShort(),
                      options.value(QStringLiteral("content-port")).toUShort()))
        qFatal("A port is taken: is a practice server running already?");
    // std::endl flushes, so a program that reads this through a pipe gets the line at once.
    std::cout << "The practice server is ready on port " << server.port() << ", its content on port "
              << server.content.port() << std::endl;
    return application.exec();
}
