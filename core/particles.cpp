/*
 * Simulates particles and paints them with scene graph nodes. burst() and a positive rate switch
 * the stepping on; step() ages, moves, removes and adds particles, and switches it off when
 * nothing is left to do. updatePaintNode() then gives the nth particle the nth node, so a node may
 * serve another particle in the next frame and has all its values set anew.
 */
#include "core/particles.h"

#include "engine/game_window.h"
#include "engine/picture.h"
#include "engine/random.h"

#include <QSGImageNode>
#include <QSGTransformNode>
#include <QtMath>

namespace {

constexpr double Variety = 0.3;
constexpr int ColorSteps = 16;

double varied(double value)
{
    // Up to 30 percent either way: 2 becomes 1.4 to 2.6.
    return value * (1 + Variety * (2 * randomUnit() - 1));
}

QColor mixed(QColor from, QColor to, double progress)
{
    const auto part = [&](float a, float b) { return std::lerp(a, b, float(progress)); };
    return QColor::fromRgbF(part(from.redF(), to.redF()), part(from.greenF(), to.greenF()),
                            part(from.blueF(), to.blueF()), part(from.alphaF(), to.alphaF()));
}

// Holds the nodes of the particles, and their picture in the colours that it has taken on so far.
struct ParticlesNode : QSGTransformNode {
    std::map<QRgb, std::unique_ptr<QSGTexture>> textures;
};

// A particle is an image that can fade, in its place.
QSGNode *newNode(QQuickWindow *window)
{
    // The painting code finds its way by firstChild(): place, then fade, then image.
    auto *place = new QSGTransformNode;
    auto *fade = new QSGOpacityNode;
    auto *image = window->createImageNode();
    image->setFiltering(QSGTexture::Linear);
    fade->appendChildNode(image);
    place->appendChildNode(fade);
    return place;
}

} // namespace

Particles::Particles(QQuickItem *parent) : Element(parent)
{
    setFlag(ItemHasContents);
}

void Particles::becameHidden()
{
    m_particles.clear();
    update();
}

void Particles::setRate(double rate)
{
    m_rate = rate;
    // A rate of 0 doesn't stop the stepping here: particles in flight still live out their time,
    // and step() ends it.
    if (rate > 0)
        setStepping(true);
}

void Particles::burst(int count)
{
    for (int i = 0; i < count; ++i) {
        // The spread is the whole angle: direction 90 with spread 40 gives 70 to 110 degrees. The
        // sine is negated below because y grows downward.
        const double way = qDegreesToRadians(m_direction + m_spread * (randomUnit() - 0.5));
        const double speed = varied(m_speed);
        m_particles.push_back({
            .at = {randomUnit() * width(), randomUnit() * height()},
            .velocity = {speed * std::cos(way), -speed * std::sin(way)},
            .turn = m_spin != 0 ? 360 * randomUnit() : 0,
            .spin = m_spin * (2 * randomUnit() - 1),
            .size = varied(1),
            .lifetime = varied(m_lifetime),
            .color = m_colors[randomBelow(int(m_colors.size()))].value<QColor>(),
        });
    }
    setStepping(true);
}

void Particles::step(double)
{
    // The unscaled time replaces the argument, so a changed game speed doesn't touch the
    // particles.
    const double seconds = FrameClock::instance().unscaledFrameTime();
    for (Particle &particle : m_particles) {
        particle.age += seconds;
        particle.velocity.ry() += m_gravity * seconds;
        particle.at += particle.velocity * seconds;
        particle.turn += particle.spin * seconds;
    }
    std::erase_if(m_particles, [](const Particle &p) { return p.age >= p.lifetime; });
    // Fractions carry over: at 20 a second, a frame of 0.125 s makes 2.5 due, so 2 appear and 0.5
    // waits; the next frame has 3.
    m_due += m_rate * seconds;
    burst(int(m_due));
    m_due -= std::floor(m_due);
    // Must follow burst(), which switches the stepping on even for a count of 0.
    setStepping(m_rate > 0 || !m_particles.empty());
    update();
}

QSGNode *Particles::updatePaintNode(QSGNode *old, UpdatePaintNodeData *)
{
    if (m_picture.isNull() && !m_particles.empty()) {
        // Loaded once, sharp enough for the largest particle: size 20 and growth 1.5 need 20 * 1.5
        // * 1.3 = 39 units. With a growth below 1 the start is the largest.
        const double largest = m_size * std::max(1.0, m_growth) * (1 + Variety);
        const int pixels = int(std::ceil(largest * pixelsPerUnit(window())));
        m_picture = loadPicture(m_source, {m_frames * pixels, pixels});
    }
    if (m_picture.isNull()) {
        delete old;
        return nullptr;
    }
    auto *root = old ? static_cast<ParticlesNode *>(old) : new ParticlesNode;
    QSGNode *next = root->firstChild();
    for (const Particle &particle : m_particles) {
        const bool isNew = !next;
        auto *place = static_cast<QSGTransformNode *>(isNew ? newNode(window()) : next);
        // A new node has no sibling yet, so next stays null and the remaining particles get new
        // nodes too.
        next = place->nextSibling();
        auto *fade = static_cast<QSGOpacityNode *>(place->firstChild());
        auto *image = static_cast<QSGImageNode *>(fade->firstChild());

        QMatrix4x4 matrix;
        matrix.translate(float(particle.at.x()), float(particle.at.y()));
        matrix.rotate(float(-particle.turn), 0, 0, 1);
        place->setMatrix(matrix);

        const double progress = particle.age / particle.lifetime;
        QColor color = particle.color;
        // Steps limit the textures to 16 for each starting colour: progress 0.3 gives floor(4.8) /
        // 16 = 0.25.
        if (m_endColor.isValid())
            color = mixed(color, m_endColor, std::floor(progress * ColorSteps) / ColorSteps);
        fade->setOpacity(color.alphaF());
        // Alpha went into the opacity, so shades that differ only in it share a texture. The root
        // owns the textures; the image nodes borrow them.
        auto &texture = root->textures[color.rgb()];
        if (!texture)
            texture.reset(window()->createTextureFromImage(tinted(m_picture, color.rgb())));
        image->setTexture(texture.get());
        // With 4 frames and 2 cycles, progress 0.6 gives int(4.8) % 4 = 0, the first frame of the
        // second cycle.
        const int frame = int(progress * m_cycles * m_frames) % m_frames;
        image->setSourceRect(frame * m_picture.height(), 0, m_picture.height(), m_picture.height());
        const double size = m_size * particle.size * std::lerp(1, m_growth, progress);
        image->setRect(-size / 2, -size / 2, size, size);
        if (isNew) // the software painter asks for its picture at once
            root->appendChildNode(place);
    }
    // Nodes left over from particles that have died. The sibling is read before its node is
    // deleted.
    while (next)
        delete std::exchange(next, next->nextSibling());
    return root;
}
