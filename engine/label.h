#pragma once

#include "engine/element.h"

#include <QColor>

// A text. It is shown as it stands; only its markup takes tags, in a template of ours whose
// values are escaped with escaped().
class Label : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(LabelElement)
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY textChanged)
    Q_PROPERTY(QString markup READ text WRITE setMarkup NOTIFY textChanged)
    Q_PROPERTY(bool isMarkup READ isMarkup NOTIFY textChanged)
    Q_PROPERTY(QColor color READ color WRITE setColor NOTIFY colorChanged)
    Q_PROPERTY(int fontSize READ fontSize WRITE setFontSize NOTIFY fontSizeChanged)

public:
    using Element::Element;

    QString text() const { return m_text; }
    void setText(const QString &text) { set(text, false); }
    void setMarkup(const QString &markup) { set(markup, true); }
    bool isMarkup() const { return m_isMarkup; }

    QColor color() const { return m_color; }
    void setColor(QColor color);

    int fontSize() const { return m_fontSize; }
    void setFontSize(int units);

    // The size that the whole text would take.
    QSizeF preferredSize() const { return {implicitWidth(), implicitHeight()}; }

    // Styled text hands on the address of a link as it was escaped.
    Q_INVOKABLE void followLink(QString escapedLink);

Q_SIGNALS:
    void textChanged();
    void colorChanged();
    void fontSizeChanged();
    void linkClicked(const QString &link);

private:
    void set(const QString &text, bool isMarkup);

    QString m_text;
    QColor m_color = Qt::white;
    int m_fontSize = 32;
    bool m_isMarkup = false;
};

// A value as it stands in a marked-up template.
inline QString escaped(const QString &value) { return value.toHtmlEscaped(); }
