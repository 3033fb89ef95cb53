#pragma once

#include <QString>

// Other people's text as markup for a label: shown as it stands, but its web addresses are links.
// What the label reports in linkClicked() is for GameUtil::openPage().
QString linkText(const QString &text);
// What a browser takes for an address, also where "www." is all that it begins with.
QString browserAddress(const QString &text);
