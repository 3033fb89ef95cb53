#pragma once

#include "engine/picture.h"
#include "engine/routine.h"

// The symbols of a slot, in cells that are numbered column by column, each from the top. How they
// change is up to those who derive from it: on reels, or behind a curtain.
class SlotCells : public Element {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("There are several kinds")
    Q_PROPERTY(int columns MEMBER m_columns NOTIFY shaped)
    Q_PROPERTY(int rows MEMBER m_rows NOTIFY shaped)
    // The folder of their pictures, which are named 1.svg, 2.svg and so on, and how many there are.
    Q_PROPERTY(QString art MEMBER m_art NOTIFY shaped)
    Q_PROPERTY(int symbols MEMBER m_symbols NOTIFY shaped)
    // The last columns may multiply what the others win. Their symbols follow those.
    Q_PROPERTY(int factorColumns MEMBER m_factorColumns NOTIFY shaped)
    Q_PROPERTY(int factors MEMBER m_factors NOTIFY shaped)

public:
    using Element::Element;

    // The player waits for the result from now on.
    virtual void turn() = 0;
    // Ends when all of them stand and the result can be told.
    virtual Routine stopOn(QList<int> symbols) = 0;
    // Stands still at once.
    virtual void rest() = 0;

    int rows() const { return m_rows; }
    // One for each cell, whatever the server has sent: cells that it left out keep theirs.
    QList<int> completed(const QList<int> &symbols);
    Q_INVOKABLE QString face(int symbol) const; // or a stand-in for one without a picture

    // These win and the others are dimmed, but for factors; without any, all are as always.
    void light(const QList<int> &cells);
    virtual Picture *cell(int number) const = 0;

Q_SIGNALS:
    void shaped();
    void columnStopped(int column);

protected:
    QList<int> symbolsOf(int column) const;

    int m_columns = 5;
    int m_rows = 3;
    int m_symbols = 1;

private:
    int lineColumns() const { return m_columns - m_factorColumns; }

    int m_factorColumns = 0;
    int m_factors = 0;
    QString m_art;
    QList<int> m_newest;
};
