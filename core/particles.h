#pragma once

#include "engine/element.h"

#include <QColor>
#include <QImage>

// Small pictures that fly: raining coins, sparkles, confetti. They start anywhere in the element,
// live for a while and go on when the game's time stands still. No two are quite alike.
class Particles : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double rate READ rate WRITE setRate) // of new ones per second
    Q_PROPERTY(double lifetime MEMBER m_lifetime)
    // Units and degrees, per second where they change; 0 flies to the right and 90 up.
    Q_PROPERTY(double direction MEMBER m_direction)
    Q_PROPERTY(double spread MEMBER m_spread)
    Q_PROPERTY(double speed MEMBER m_speed)
    Q_PROPERTY(double gravity MEMBER m_gravity)
    Q_PROPERTY(double spin MEMBER m_spin)
    Q_PROPERTY(double size MEMBER m_size)
    Q_PROPERTY(double growth MEMBER m_growth) // to so many times its size
    // Each one has a colour of these and takes on the last one while it lives.
    Q_PROPERTY(QVariantList colors MEMBER m_colors)
    Q_PROPERTY(QColor endColor MEMBER m_endColor)
    // Its picture is a row of square frames. It shows them one after the other, in so many cycles.
    Q_PROPERTY(QString source MEMBER m_source)
    Q_PROPERTY(int frames MEMBER m_frames)
    Q_PROPERTY(double cycles MEMBER m_cycles)

public:
    explicit Particles(QQuickItem *parent = nullptr);

    double rate() const { return m_rate; }
    void setRate(double rate);
    Q_INVOKABLE void burst(int count);

protected:
    void becameHidden() override;
    void step(double seconds) override;
    QSGNode *updatePaintNode(QSGNode *node, UpdatePaintNodeData *) override;

private:
    struct Particle {
        QPointF at;
        QPointF velocity;
        double turn;
        double spin;
        double size;
        double lifetime;
        QColor color;
        double age = 0;
    };

    double m_rate = 0;
    double m_lifetime = 1;
    double m_direction = 90;
    double m_spread = 0;
    double m_speed = 0;
    double m_gravity = 0;
    double m_spin = 0;
    double m_size = 50;
    double m_growth = 1;
    QVariantList m_colors{QColor(Qt::white)};
    QColor m_endColor;
    QString m_source;
    int m_frames = 1;
    double m_cycles = 1;

    std::vector<Particle> m_particles;
    double m_due = 0;
    QImage m_picture;
};
