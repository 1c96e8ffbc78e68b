#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Scenery.h"
#include "engine/base/Random.h"

// What is in the air. It is thin, and seen from the south.
namespace engine::art {

using namespace palette;

namespace {

// Drops or grains that fly down. They repeat every 8 units, so that moving them by that goes on for ever.
Model Shower(const char* name, int count, float length, float width, Color color) {
    constexpr float Period = 8;
    Random random(7);
    Solid streaks;
    for (int i = 0; i < count; ++i) {
        Vector3 foot{random.Between(-9.0f, 9.0f), random.Between(-Period / 2, Period / 2), random.Between(3.0f, 10.0f)};
        float high = length * random.Between(0.6f, 1.2f);
        for (float above : {-Period, 0.0f, Period}) {
            Vector3 at = foot + Vector3{0, above, 0};
            streaks.Face({at, at + Vector3{0, high, 0}, at + Vector3{width, high, 0}, at + Vector3{width, 0, 0}},
                         color);
        }
    }
    Model model(name);
    model.castsShadow = false;
    model.Add("Streaks", {.name = "streaks", .shines = true, .blends = true}, streaks);
    return model;
}

}

std::vector<Model> MakeWeather() {
    return {Shower("Rain", 500, 0.55f, 0.012f, {0.85f, 0.92f, 1, 0.3f}),
            Shower("Sand", 900, 0.3f, 0.02f, {0.87f, 0.7f, 0.42f, 0.5f})};
}

Model MakeMote() {
    Model mote("Mote");
    mote.castsShadow = false;
    mote.Add("Mote", {.name = "glow", .shines = true}, Turned({{0, -0.02f}, {0.02f, 0}, {0, 0.02f}}, 6, PaleGold));
    return mote;
}

}
