/*
 * Runs a particle emitter on two clocks. OnFrame just advances `_time`; CatchUp, called by those
 * who show the particles, brings `_simulated` up to it in steps. A step moves the swarm first,
 * then adds the burst and the steady flow that fall into it. Play resets both clocks and samples
 * the curves over life into tables, which drawing and LargestSize read.
 */
#include "engine/particles/ParticleSystem.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(ParticleSystem);

namespace {

// What a template may ask for; beyond it, and for what is no number, the nearest counts.
constexpr float MostSeconds = 3600;
constexpr float LeastSeconds = 0.01f;
constexpr float MostUnits = 10'000;
constexpr int MostParticles = 50'000;
// What has not been seen for a while passes in steps of that length, or in that many.
constexpr double LongestStep = 0.05;
constexpr double MostSteps = 100;

// NaN gives the least.
float Within(float value, float least, float most) {
    return value > least ? std::min(value, most) : least;
}

float Units(float value) {
    return Within(value, -MostUnits, MostUnits);
}

// All systems share this one sequence with its fixed seed, so what one draws depends on the draws
// before it.
Random& Dice() {
    static Random random(1);
    return random;
}

float Pick(RandomRange range) {
    // A range of one value uses up no draw.
    return range.least == range.most ? range.most : Dice().Between(range.least, range.most);
}

float LongestOf(RandomRange life) {
    return Within(std::max(life.least, life.most), LeastSeconds, MostSeconds);
}

float Largest(RandomRange range) {
    return std::max(std::abs(Units(range.least)), std::abs(Units(range.most)));
}

// Within a shape whose size is 1 on each axis.
Vector3 PointIn(ParticleShape shape) {
    Random& dice = Dice();
    if (shape == ParticleShape::Point) return {};
    if (shape == ParticleShape::Box) {
        return {dice.Between(-0.5f, 0.5f), dice.Between(-0.5f, 0.5f), dice.Between(-0.5f, 0.5f)};
    }
    float turn = dice.Between(0.0f, 2 * Pi);
    float height = shape == ParticleShape::Sphere ? dice.Between(-1.0f, 1.0f) : 0;
    Vector3 edge = Vector3{std::cos(turn), 0, std::sin(turn)} * std::sqrt(1 - height * height) + Vector3{0, height, 0};
    // The root spreads points evenly: in a disc a share of 0.25 gives half the radius, which
    // encloses a quarter of the area. A sphere needs the cube root for its volume.
    float share = dice.Between(0.0f, 1.0f);
    float distance = shape == ParticleShape::Ring   ? 1
                     : shape == ParticleShape::Disc ? std::sqrt(share)
                                                    : std::cbrt(share);
    return edge * (distance / 2);
}

// Within an angle of straight up.
Vector3 UpwardsWithin(float degrees) {
    if (!(degrees > 0)) return {0, 1, 0};
    // Even heights give even directions over the cap. At 90 degrees they run from 0 to 1, the
    // upper half.
    float height = Dice().Between(std::cos(std::min(degrees, 180.0f) * DegreesToRadians), 1.0f);
    float turn = Dice().Between(0.0f, 2 * Pi);
    float aside = std::sqrt(1 - height * height);
    return {std::cos(turn) * aside, height, std::sin(turn) * aside};
}

}

void ParticleSystem::Play() {
    _swarm.Clear();
    _time = _simulated = 0;
    _stopped = INFINITY;
    _begun = 0;
    for (int i = 0; i <= Ages; ++i) {
        float age = static_cast<float>(i) / Ages;
        _sizes[i] = Within(sizeOverLife.At(age), 0, MostUnits);
        _colors[i] = colorOverLife.At(age);
    }
    _stretch = Within(stretch, 0, MostUnits);
}

void ParticleSystem::Stop() {
    // An earlier stop stands, so a second call changes nothing.
    _stopped = std::min(_stopped, _time);
}

bool ParticleSystem::IsAlive() const {
    // A loop that was not stopped has an infinite end and stays alive.
    return _time < EmissionEnd() + LongestOf(life);
}

float ParticleSystem::Length() const {
    // A delay of 1, duration of 2 and life of 3 give 6 with a rate, 4 with a burst alone, and 3
    // when looping.
    return Start() + (loops ? Round() : (rate > 0 ? Round() : 0) + LongestOf(life));
}

double ParticleSystem::EmissionEnd() const {
    return loops ? _stopped : std::min<double>(_stopped, Start() + (rate > 0 ? Round() : 0));
}

float ParticleSystem::Start() const {
    return Within(delay, 0, MostSeconds);
}

float ParticleSystem::Round() const {
    return Within(duration, LeastSeconds, MostSeconds);
}

void ParticleSystem::OnFrame() {
    _time += Clock::SmoothedFrameTime() * Within(speed, 0, 100);
}

void ParticleSystem::CatchUp() {
    if (!IsAlive()) {
        _swarm.Clear();
        _simulated = _time;
    }
    // What came before has gone again.
    if (_time - _simulated > LongestOf(life)) {
        _swarm.Clear();
        // With a longest life of 2 seconds, a minute unseen costs the last 2 seconds of
        // simulation.
        _simulated = _time - LongestOf(life);
    }
    // One second behind takes 20 steps of 0.05; ten seconds take 100 steps of 0.1.
    double step = std::max((_time - _simulated) / MostSteps, LongestStep);
    while (_simulated < _time) StepTo(std::min(_simulated + step, _time));
}

void ParticleSystem::StepTo(double time) {
    double from = std::exchange(_simulated, time);
    auto seconds = static_cast<float>(time - from);
    // Must come before Emit, which gives new particles their own part of this step; afterwards
    // they would move twice.
    if (_swarm.Size() > 0) _swarm.Step(seconds, {0, -Units(gravity), 0}, Within(drag, 0, MostUnits));
    double to = std::min(time, _stopped);
    // The difference tells whether a round began in this step: with rounds of 1 second, from 0.98
    // to 1.03 the count goes from 1 to 2. Several rounds in one step still give one burst.
    if (from < _stopped) Emit(static_cast<int>(std::min(Bursts(to) - Bursts(from), 1.0)) * burst, 0);
    // The overlap of this step with the time of emission, 0 or less when they do not meet.
    auto emitting = static_cast<float>(std::min(to, EmissionEnd()) - std::max<double>(from, Start()));
    if (!(emitting > 0 && rate > 0)) return;
    // Carries the fraction over: a rate of 10 in steps of 0.05 adds 0.5, so a particle comes every
    // second step. The cap keeps the conversion to int in range.
    _begun += std::min(rate * emitting, static_cast<float>(MostParticles));
    Emit(static_cast<int>(_begun), emitting);
    _begun -= std::floor(_begun);
}

double ParticleSystem::Bursts(double time) const {
    if (!(time > Start())) return 0;
    // Rounding up counts a round as soon as it has begun.
    return loops ? std::ceil((time - Start()) / Round()) : 1;
}

void ParticleSystem::Emit(int count, float seconds) {
    // Below 0 when `most` was lowered under the number living; then nothing is added.
    int room = std::clamp(most, 0, MostParticles) - static_cast<int>(_swarm.Living());
    count = std::min(count, room);
    if (count <= 0) return;
    for (int i = 0; i < count; ++i) {
        Particle particle = MakeParticle();
        // They come one after the other, and the first is already on its way.
        float since = seconds * (static_cast<float>(count - i) - 0.5f) / static_cast<float>(count);
        particle.place += particle.velocity * since;
        // Below 1, because Swarm::Add counts no dead and Living would include this one.
        particle.age = std::min(since * particle.ageing, 0.99f);
        _swarm.Add(particle);
    }
}

// Works in the object's own space. Ageing is the inverse of the life: 2 seconds give 0.5 per
// second.
Particle ParticleSystem::MakeParticle() const {
    Vector3 place = Scale(PointIn(shape), {Units(extent.x), Units(extent.y), Units(extent.z)});
    return {
        .place = place,
        .velocity = UpwardsWithin(spread) * Units(Pick(startSpeed)) + place.Normalized() * Units(Pick(outwardSpeed)),
        .ageing = 1 / Within(Pick(life), LeastSeconds, MostSeconds),
        .size = Within(Pick(size), 0, MostUnits),
        .angle = Units(Pick(angle)) * DegreesToRadians,
        .spin = Units(Pick(spin)) * DegreesToRadians};
}

float ParticleSystem::LargestSize() const {
    // The table is all zero until Play has filled it, and so is the result.
    return Largest(size) * *std::max_element(_sizes.begin(), _sizes.end());
}

Box ParticleSystem::Bounds() const {
    float seconds = LongestOf(life);
    float fastest = Largest(startSpeed) + Largest(outwardSpeed);
    // The speed gained by falling. Gravity 10 over 2 seconds gives 20, and the box grows by 20 * 2
    // / 2 = 20 on the side of the fall.
    float fall = std::abs(Units(gravity)) * seconds;
    float half = fastest * seconds + LargestSize() / 2 + _stretch * (fastest + fall) / 2;
    Vector3 low = Vector3{std::abs(Units(extent.x)), std::abs(Units(extent.y)), std::abs(Units(extent.z))} / -2;
    if (shape == ParticleShape::Point) low = {};
    low = low - Vector3{half, half, half};
    Vector3 high = -low;
    (gravity > 0 ? low : high).y += (gravity > 0 ? -fall : fall) * seconds / 2;
    return Box::Between(low, high).Moved(Object().World());
}

}
