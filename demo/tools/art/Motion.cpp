/*
 * Turns a list of timed postures into a clip, frame by frame, and then lets a simulated cloak hang
 * from the moving body. At blends the two postures around a time by a cubic curve whose slopes
 * come from their neighbours on both sides. Play samples it at the clip's frame rate and has the
 * figure turn each pose into placements of bones. HangCloak must come after that, as it reads the
 * finished rows, steps the Cloth through them in order and writes the turns of the three cloak
 * bones back.
 */
#include "demo/tools/art/Motion.h"

#include <algorithm>
#include <bit>

namespace engine::art {

using Numbers = std::array<float, sizeof(Pose) / sizeof(float)>;

// Postures stay in the order of the calls and are not sorted, so the times must rise from call to
// call: At looks for its place by walking forward.
Motion& Motion::Key(float time, const Pose& pose) {
    _postures.push_back({time, pose});
    return *this;
}

// How steeply a curve passes a point between two others: not at all where it turns back, so that it never overshoots.
static float Slope(float before, float value, float after, float timeBefore, float timeAfter) {
    // The last two parameters are lengths of time, not moments, and divide here, so neither may be
    // zero.
    float in = (value - before) / timeBefore, out = (after - value) / timeAfter;
    if (in * out <= 0) return 0;
    // The weights are crossed, so the nearer neighbour counts more. With values 0, 1, 3 and a
    // second on both sides, in is 1, out is 2 and the slope 1.5, well below the limit of 3.
    float middle = (in * timeAfter + out * timeBefore) / (timeBefore + timeAfter);
    float limit = 3 * std::min(std::abs(in), std::abs(out));
    return std::clamp(middle, -limit, limit);
}

// Needs at least one posture. A loop folds the time into its length, also from below: with a
// length of 1, -0.1 becomes 0.9, which Play relies on for hands that lag behind.
Pose Motion::At(float time) const {
    int count = static_cast<int>(_postures.size());
    if (count == 1) return _postures[0].pose;
    if (_loops)
        time -= std::floor(time / _length) * _length;
    else
        time = std::clamp(time, _postures[0].time, _postures.back().time);

    // A loop goes on before its first posture and after its last one.
    auto timeOf = [&](int i) {
        if (!_loops) return _postures[std::clamp(i, 0, count - 1)].time;
        // Indices run from -2 to count + 1, and a step past either end moves the time by a whole
        // length so that differences stay positive.
        return _postures[(i + count) % count].time + (i < 0 ? -_length : i >= count ? _length : 0);
    };
    auto numbersOf = [&](int i) {
        i = _loops ? (i + count) % count : std::clamp(i, 0, count - 1);
        return std::bit_cast<Numbers>(_postures[i].pose);
    };
    int start = 0;
    while (start + 1 < count && _postures[start + 1].time <= time) start++;
    if (time < _postures[0].time) start = -1;
    // At the very end of a motion that doesn't loop, this picks the last stretch with t = 1
    // instead of one without length, which would divide by zero.
    if (!_loops) start = std::min(start, count - 2);

    float from = timeOf(start), length = timeOf(start + 1) - from, t = (time - from) / length;
    // Past the ends of a motion without loop both times are the same, as they are in a loop with
    // postures at 0 and at its full length. The floor keeps Slope from dividing by zero; equal
    // values then give slope 0.
    float before = std::max(from - timeOf(start - 1), 1e-3f);
    float after = std::max(timeOf(start + 2) - from - length, 1e-3f);
    Numbers a = numbersOf(start - 1), b = numbersOf(start), c = numbersOf(start + 1), d = numbersOf(start + 2), blended;
    // Each number of the pose is blended by itself, so Pose has to consist of floats alone. Slopes
    // are per second, and times length they fit t, which runs from 0 to 1. Halfway, b and c weigh
    // 0.5 each, the slopes 0.125 and -0.125.
    for (size_t i = 0; i < blended.size(); i++) {
        float leaves = Slope(a[i], b[i], c[i], before, length) * length;
        float arrives = Slope(b[i], c[i], d[i], length, after) * length;
        float squared = t * t, cubed = squared * t;
        blended[i] = (2 * cubed - 3 * squared + 1) * b[i] + (cubed - 2 * squared + t) * leaves +
                     (3 * squared - 2 * cubed) * c[i] + (cubed - squared) * arrives;
    }
    return std::bit_cast<Pose>(blended);
}

Clip Motion::Play(const Figure& figure, float handsBehind, float speed) const {
    Clip clip{_name, _loops, {}};
    int frames = static_cast<int>(std::lround(_length * Clip::FramesPerSecond));
    // Both ends get a row: one second makes 31. In a loop the last row repeats the first.
    for (int i = 0; i <= frames; i++) {
        float time = static_cast<float>(i) / Clip::FramesPerSecond;
        Pose pose = At(time);
        if (handsBehind > 0) pose.hands = At(time - handsBehind).hands;
        clip.frames.push_back(figure.Take(pose));
    }
    HangCloak(figure, clip, speed);
    return clip;
}

namespace {

// Three pieces of cloth in a row, pulled by what holds them, by their weight and by the air.
class Cloth {
public:
    Cloth(Vector3 top, std::array<Vector3, 3> pieces) {
        _points[0] = top;
        for (size_t i = 0; i < 3; i++) {
            _points[i + 1] = _points[i] + pieces[i];
            _lengths[i] = pieces[i].Length();
        }
        _before = _points;
    }

    // `back` points away from the body, whose back lies at `from`.
    void Step(Vector3 top, Vector3 from, Vector3 back, Vector3 wind) {
        // Moves the cloth on by one frame in four parts. Speed isn't stored but follows from the
        // last two places of a point, so _before must be set before the point moves.
        constexpr int Parts = 4;
        constexpr float Time = 1.0f / Clip::FramesPerSecond / Parts;
        Vector3 start = _points[0];
        for (int part = 1; part <= Parts; part++) {
            _points[0] = Lerp(start, top, static_cast<float>(part) / Parts);
            for (size_t i = 1; i < 4; i++) {
                Vector3 speed = (_points[i] - _before[i]) / Time;
                Vector3 pull = Vector3{0, -9.8f, 0} + (wind - speed) * 3.5f;
                _before[i] = _points[i];
                _points[i] += speed * Time + pull * (Time * Time);
            }
            for (int pass = 0; pass < 4; pass++) {
                // Each correction upsets the others, hence the passes. Length comes last, so the
                // pieces keep it exactly, even if a point then dips slightly into the back or the
                // ground.
                for (size_t i = 1; i < 4; i++) {
                    float inside = Dot(from - _points[i], back);
                    if (inside > 0) _points[i] += back * inside;
                    _points[i].y = std::max(_points[i].y, 0.02f);
                    _points[i] = _points[i - 1] + (_points[i] - _points[i - 1]).Normalized() * _lengths[i - 1];
                }
            }
        }
    }

    Vector3 Piece(size_t i) const { return _points[i + 1] - _points[i]; }

private:
    std::array<Vector3, 4> _points;
    std::array<Vector3, 4> _before;
    std::array<float, 3> _lengths{};
};

}

void Motion::HangCloak(const Figure& figure, Clip& clip, float speed) const {
    std::array<Vector3, 3> rest{figure.at[Cloak + 1] - figure.at[Cloak], figure.at[Cloak + 2] - figure.at[Cloak + 1]};
    // No bone follows the third piece to measure it by, so it takes the second one's shape.
    rest[2] = rest[1];
    Cloth cloth(figure.at[Cloak], rest);
    int count = static_cast<int>(clip.frames.size()) - 1;
    // Every call moves the cloth on by a frame, so the rows must be given in order and once each.
    // The warm-up below is timed to end just before row 0: with a count of 40 it starts at row 30,
    // and step 90 would be row 0.
    auto hang = [&](std::vector<Placement> body) {
        std::vector<Matrix> places = figure.PlacesOf(body);
        Vector3 back = places[Hips].Direction({0, -0.1f, -1}).Normalized();
        Vector3 from = places[Hips].Position() + back * (0.16f * figure.build.girth);
        cloth.Step(places[Cloak].Position(), from, back, {0, 0, -0.7f * speed});

        Quaternion above;
        for (int bone = Chest; bone >= 0; bone = figure.bones[bone].parent) above = body[bone].rotation * above;
        Vector3 right = above * Vector3{1, 0, 0};
        std::array<Quaternion, 3> turns;
        for (int piece = 0; piece < 3; piece++) {
            Quaternion turn =
                Quaternion::Look(cloth.Piece(piece), right) * Quaternion::Look(rest[piece], {1, 0, 0}).Inverse();
            // The turn is meant for the whole model, while a bone's rotation counts from its
            // parent. So what the bones above already turn is taken out, and each piece becomes
            // the parent of the next.
            turns[piece] = above.Inverse() * turn;
            above = turn;
        }
        return turns;
    };
    // Before the clip begins, the cloak comes into its swing or to rest.
    for (int i = 0; i < 90; i++) hang(clip.frames[_loops ? (count - 90 % count + i) % count : 0]);
    std::vector<std::array<Quaternion, 3>> before;
    for (int i = 0; _loops && i <= count; i++) before.push_back(hang(clip.frames[i % count]));
    for (int i = 0; i <= count; i++) {
        // The last step of the round before has already brought the cloth to row 0, so it isn't
        // stepped there again. The first row takes before[count] and the last one blends fully
        // into it, which closes the loop.
        std::array<Quaternion, 3> turns = _loops && i == 0 ? before[count] : hang(clip.frames[i]);
        for (int piece = 0; piece < 3; piece++) {
            // A loop ends as it has begun, by going over to the round before.
            Quaternion turn = turns[piece];
            if (_loops) turn = Slerp(turn, before[i][piece], static_cast<float>(i) / static_cast<float>(count));
            clip.frames[i][Cloak + piece].rotation = turn;
        }
    }
}

}
