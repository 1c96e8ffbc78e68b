/*
 * Builds two bridges and a jetty from short slices that follow a profile, a function giving the
 * height at each place along z. Span cuts one slice between two such places, and Above lifts a
 * profile, so walls, beams and rails run along with the deck. Neighbouring slices read the profile
 * at the same place and therefore meet. MakeBridges collects the models and takes them out of the
 * baked light.
 */
#include <algorithm>
#include <functional>

#include "demo/tools/art/Carpentry.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Scenery.h"

// They lead along z. What one walks on has no gaps, so that feet find it everywhere.
namespace engine::art {

using namespace palette;

namespace {

using Profile = std::function<float(float along)>;

// The piece of a long body between two places along it, `width` wide around `aside`.
Solid Span(float from, float to, const Profile& low, const Profile& high, float aside, float width, Color color) {
    // The outline has its places negated because the quarter turn about y carries x to -z: a piece
    // from 1 to 2 is drawn at -2 to -1 and ends up at z 1 to 2. The profiles are read at the two
    // ends only, with straight lines between.
    Solid span = Slice({{-to, low(to)}, {-from, low(from)}, {-from, high(from)}, {-to, high(to)}}, width, color);
    return span.Place({}, {0, 90, 0}).Place({aside, 0, 0});
}

// Captures by value, so the result holds its own copy of the profile and may outlive the one
// passed in.
Profile Above(const Profile& profile, float height) {
    return [=](float along) { return profile(along) + height; };
}

Model StoneBridge() {
    constexpr float Half = 9.5f, Width = 5, Arch = 5.2f;
    constexpr int Steps = 20;
    // A quarter of a sine from each end to the middle: -0.2 at 9.5, about 0.93 at 4.75 and 1.4 at
    // the crown. The clamp holds the height at -0.2 beyond the ends.
    Profile deck = [](float along) {
        float share = std::clamp(1 - std::abs(along) / Half, 0.0f, 1.0f);
        return -0.2f + 1.6f * std::sin(share * Pi / 2);
    };
    // An arch within 5.2 of the middle, 0.6 high at its top, and a flat -2.6 outside it, where the
    // root would have no value. The min keeps 0.5 of stone under the deck.
    Profile below = [&](float along) {
        float share = 1 - along * along / (Arch * Arch);
        return share <= 0 ? -2.6f : std::min(-1.6f + 2.2f * std::sqrt(share), deck(along) - 0.5f);
    };
    Solid bridge;
    for (int i = 0; i < Steps; i++) {
        // Twenty steps of 0.95 lead from -9.5 to 9.5.
        float from = Half * (2.0f * static_cast<float>(i) / Steps - 1), to = from + 2 * Half / Steps;
        for (int stone = 0; stone < 3; stone++) {
            float aside = (static_cast<float>(stone) - 1) * Width / 3;
            Color tone = Varied(Rgb(0xB5AE9E), {aside * 3, 0, from * 2}, 0.14f);
            bridge.Add(Span(from, to, below, deck, aside, Width / 3, tone));
        }
        for (float side : {-1.0f, 1.0f}) {
            Color tone = Varied(Stone, {side, 2, from * 2}, 0.14f);
            // Centred at 2.6 and 0.42 wide, the wall reaches in to 2.39 and so overlaps the deck,
            // which ends at 2.5. Starting 0.3 below the deck closes the seam from the side too.
            bridge.Add(Span(from, to, Above(deck, -0.3f), Above(deck, 0.72f), side * (Width / 2 + 0.1f), 0.42f, tone));
            bridge.Add(Span(from, to, Above(deck, 0.72f), Above(deck, 0.86f), side * (Width / 2 + 0.1f), 0.58f,
                            Rgb(0xC7C1B1)));
        }
    }
    for (float end : {-1.0f, 1.0f}) {
        for (float side : {-1.0f, 1.0f}) {
            // Pillar, slab and knob are stacked by hand: from -1 up 2.3 to 1.3, then 0.2 to 1.5,
            // which is the offset of 2.5 used for the knob.
            Vector3 foot{side * (Width / 2 + 0.1f), -1, end * (Half - 0.4f)};
            bridge.Add(Box(foot, {0.9f, 2.3f, 0.9f}, Stone, {}, 0.04f));
            bridge.Add(Box(foot + Vector3{0, 2.3f, 0}, {1.1f, 0.2f, 1.1f}, Rgb(0xC7C1B1), {}, 0.04f));
            bridge.Add(Turned({{0.3f, 0}, {0.36f, 0.2f}, {0.2f, 0.5f}, {0, 0.58f}}, 6, Stone)
                           .Place(foot + Vector3{0, 2.5f, 0}));
        }
    }
    return Standing("StoneBridge", std::move(bridge), 1);
}

// Planks on beams, with posts to the sides.
Solid Planks(float from, float to, const Profile& deck, float width) {
    constexpr float Plank = 0.45f;
    Solid planks;
    // Only whole planks are laid: 12.2 gives 27 of them, ending at 12.15.
    int count = static_cast<int>((to - from) / Plank);
    for (int i = 0; i < count; i++) {
        float at = from + Plank * static_cast<float>(i);
        // The beam pieces touch each other and lie 0.05 under the deck, so they close the slits of
        // 0.04 between the planks. The sine moves each plank a little aside to make the edge
        // uneven.
        planks.Add(Span(at, at + Plank, Above(deck, -0.3f), Above(deck, -0.05f), 0, width - 0.3f, Beam));
        planks.Add(Span(at + 0.02f, at + Plank - 0.02f, Above(deck, -0.07f), deck, 0.04f * std::sin(at * 9), width,
                        Varied(Wood, {at * 2, 0, 0}, 0.2f)));
    }
    return planks;
}

Solid Posts(float from, float to, float step, const Profile& deck, float aside, float height) {
    Solid posts;
    // The slack of 0.01 keeps the last pair when the summed steps land a hair past the end.
    for (float at = from; at <= to + 0.01f; at += step) {
        for (float side : {-1.0f, 1.0f}) {
            posts.Add(Box({side * aside, -3, at}, {0.2f, deck(at) + 3 + height, 0.2f}, Beam, {}, 0.03f));
        }
    }
    return posts;
}

Model FootBridge() {
    constexpr float Half = 8.5f, Width = 2.6f, PostStep = 2.83f;
    Profile deck = [](float along) { return 0.05f + 0.75f * std::cos(along / Half * Pi / 2); };
    Solid bridge = Planks(-Half, Half, deck, Width);
    bridge.Add(Posts(-Half, Half, PostStep, deck, Width / 2 + 0.05f, 1));
    // Six steps of 2.83 bring the last posts to 8.48. The limit of 8.4 ends the rails there, where
    // a further piece would stick out past the bridge.
    for (float at = -Half; at < Half - 0.1f; at += PostStep) {
        for (float side : {-1.0f, 1.0f}) {
            for (float height : {0.45f, 0.85f}) {
                bridge.Add(Span(at, at + PostStep, Above(deck, height), Above(deck, height + 0.1f),
                                side * (Width / 2 + 0.05f), 0.08f, Wood));
            }
        }
    }
    return Standing("FootBridge", std::move(bridge), 0.6f);
}

Model Jetty() {
    // Rises from 0.1 at the start to 0.4 at 2 and stays level from there; the max holds it at 0.1
    // before the start.
    Profile deck = [](float along) { return along < 2 ? Lerp(0.1f, 0.4f, std::max(along, 0.0f) / 2) : 0.4f; };
    Solid jetty = Planks(0, 12.2f, deck, 2.4f);
    jetty.Add(Posts(2, 12, 3.33f, deck, 1.2f, 0.35f));
    return Standing("Jetty", std::move(jetty), 0.6f);
}

}

std::vector<Model> MakeBridges() {
    std::vector<Model> bridges;
    for (auto make : {StoneBridge, FootBridge, Jetty}) {
        bridges.push_back(make());
        // They have no part in the light maps, which only props get.
        bridges.back().takesBakedLight = false;
    }
    return bridges;
}

}
