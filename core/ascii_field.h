#pragma once

#include <QString>

#include <algorithm>

// Names and codes travel in a narrow field. A letter that it can't carry would arrive as another one.
inline bool fitsAsciiField(const QString &text)
{
    constexpr int Longest = 255;
    const auto isPlain = [](QChar letter) { return letter.unicode() < 128; };
    return text.size() <= Longest && std::all_of(text.begin(), text.end(), isPlain);
}

// As names and passwords are. An answer that is read like a push has none where its sender should stand.
inline bool isPrintable(const QString &text)
{
    return !text.isEmpty() && std::all_of(text.begin(), text.end(),
                                          [](QChar letter) { return letter >= u' ' && letter <= u'~'; });
}
