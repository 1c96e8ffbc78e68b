#pragma once

#include <array>
#include <cmath>

#include "engine/base/Enum.h"
#include "engine/base/Gradient.h"
#include "engine/graphics/ColorBytes.h"
#include "engine/object/ComponentKind.h"
#include "engine/particles/RandomRange.h"
#include "engine/particles/Swarm.h"

namespace engine {

// Where particles appear. A disc lies flat, and a ring is its edge.
DECLARE_ENUM(ParticleShape, int32_t, Point, Disc, Ring, Sphere, Box);

// Emits particles: sparks, smoke, an aura, rain. It begins whenever it is enabled. A ParticleRenderer on the same
// object shows them in the world, a ParticleGraphic within a canvas, where a unit is one of the UI.
class ParticleSystem : public Component {
public:
    // How fast its time runs.
    float speed = 1;
    // Whether it begins anew after each `duration`.
    bool loops = false;
    // Before the first particle, in seconds.
    float delay = 0;
    // How long it emits.
    float duration = 1;
    // Particles per second, and how many come at once when it begins.
    float rate = 0;
    int burst = 0;
    // No more than these live at a time.
    int most = 1000;

    ParticleShape shape = ParticleShape::Point;
    // Of the shape, along each axis.
    Vector3 extent{1, 1, 1};

    // Seconds.
    RandomRange life = 1;
    // Upwards, within this angle of it, as the object stands;
    RandomRange startSpeed;
    float spread = 0;
    // and away from the middle of the shape, or towards it below 0.
    RandomRange outwardSpeed;
    // Downwards, and the share of the speed that is lost in a second.
    float gravity = 0;
    float drag = 0;

    RandomRange size = 1;
    // Over a particle's life. These two and `stretch` are read when it begins.
    Gradient<float> sizeOverLife = 1;
    Gradient<Color> colorOverLife = Color();
    // Degrees, and degrees in a second.
    RandomRange angle;
    RandomRange spin;
    // It is longer along its way by what it flies in so many seconds.
    float stretch = 0;

    // From the beginning, without the particles that are there.
    void Play();
    // Emits no more. Those that are there live on to their end.
    void Stop();
    // Something is still to be seen, or to come.
    bool IsAlive() const;
    // From the beginning to the end of the last particle, at a speed of 1; the delay included. Of a system that loops,
    // one round.
    float Length() const;

    // For those who show it. Time that nobody has seen passes here.
    void CatchUp();
    size_t Living() const { return _swarm.Living(); }
    float LargestSize() const;
    // What they can reach, in world space.
    Box Bounds() const;

    // How the particles lie: `right` and `up` have a length of 1.
    struct View {
        Matrix place;
        float scale = 1;
        Vector3 right{1, 0, 0};
        Vector3 up{0, 1, 0};
    };
    // Calls `show(Vector3 center, Vector3 right, Vector3 up, ColorBytes color)`, with half its width and height, for
    // each living particle, the oldest first.
    template <class Show>
    void ForEach(const View& view, Show show) const;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("speed", &ParticleSystem::speed);
        member("loops", &ParticleSystem::loops);
        member("delay", &ParticleSystem::delay);
        member("duration", &ParticleSystem::duration);
        member("rate", &ParticleSystem::rate);
        member("burst", &ParticleSystem::burst);
        member("most", &ParticleSystem::most);
        member("shape", &ParticleSystem::shape);
        member("extent", &ParticleSystem::extent);
        member("life", &ParticleSystem::life);
        member("startSpeed", &ParticleSystem::startSpeed);
        member("spread", &ParticleSystem::spread);
        member("outwardSpeed", &ParticleSystem::outwardSpeed);
        member("gravity", &ParticleSystem::gravity);
        member("drag", &ParticleSystem::drag);
        member("size", &ParticleSystem::size);
        member("sizeOverLife", &ParticleSystem::sizeOverLife);
        member("colorOverLife", &ParticleSystem::colorOverLife);
        member("angle", &ParticleSystem::angle);
        member("spin", &ParticleSystem::spin);
        member("stretch", &ParticleSystem::stretch);
    }

protected:
    void OnEnabled() override { Play(); }
    void OnFrame() override;

private:
    // A particle's life in so many steps.
    static constexpr int Ages = 128;

    void StepTo(double time);
    void Emit(int count, float seconds);
    Particle MakeParticle() const;
    // How often it has begun by then.
    double Bursts(double time) const;
    double EmissionEnd() const;
    // `delay` and `duration`, when they are sound.
    float Start() const;
    float Round() const;

    Swarm _swarm;
    // Since it began, and up to where the particles have moved.
    double _time = 0;
    double _simulated = 0;
    double _stopped = INFINITY;
    // The part of the next particle.
    float _begun = 0;
    std::array<float, Ages + 1> _sizes{};
    std::array<ColorBytes, Ages + 1> _colors;
    float _stretch = 0;
};

template <class Show>
void ParticleSystem::ForEach(const View& view, Show show) const {
    const float* x = _swarm.All(Swarm::X);
    const float* y = _swarm.All(Swarm::Y);
    const float* z = _swarm.All(Swarm::Z);
    const float* ages = _swarm.All(Swarm::Age);
    const float* diameters = _swarm.All(Swarm::Diameter);
    const float* angles = _swarm.All(Swarm::Angle);
    size_t count = _swarm.Size();
    // As locals they stay in registers, whatever `show` writes.
    Vector3 viewRight = view.right;
    Vector3 viewUp = view.up;
    Vector3 acrossX = view.place.Direction({1, 0, 0});
    Vector3 acrossY = view.place.Direction({0, 1, 0});
    Vector3 acrossZ = view.place.Direction({0, 0, 1});
    Vector3 origin = view.place.Position();
    float scale = view.scale / 2;
    float length = _stretch;
    for (size_t i = 0; i < count; ++i) {
        if (!(ages[i] < 1)) continue;
        auto age = static_cast<int>(ages[i] * Ages);
        float half = diameters[i] * _sizes[age] * scale;
        Vector3 right = viewRight * half;
        Vector3 up = viewUp * half;
        if (length > 0) {
            Vector3 velocity = view.place.Direction(
                {_swarm.All(Swarm::VelocityX)[i], _swarm.All(Swarm::VelocityY)[i], _swarm.All(Swarm::VelocityZ)[i]});
            // As it is seen.
            Vector2 way{Dot(velocity, viewRight), Dot(velocity, viewUp)};
            if (float speedSeen = way.Length(); speedSeen > 0) {
                way = way / speedSeen;
                right = (viewRight * way.y - viewUp * way.x) * half;
                up = (viewRight * way.x + viewUp * way.y) * (half + speedSeen * length / 2);
            }
        } else if (angles[i] != 0) {
            float cosine = std::cos(angles[i]);
            float sine = std::sin(angles[i]);
            Vector3 turned = right * cosine + up * sine;
            up = up * cosine - right * sine;
            right = turned;
        }
        show(origin + acrossX * x[i] + acrossY * y[i] + acrossZ * z[i], right, up, _colors[age]);
    }
}

}
