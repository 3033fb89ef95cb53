#pragma once

#include <QString>

// Other people's text as markup for a label: shown as it stands, but its web addresses are links.
// What the label reports in linkClicked() is for GameUtil::openPage().
QString linkText(const QString &text);
