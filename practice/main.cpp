#include <QCoreApplication>
int main(int c, char **v) { QCoreApplication a(c, v); return a.exec(); }
