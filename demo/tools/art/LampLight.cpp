/*
 * Makes a lamp's glow from six faint nested shells in one blended mesh that casts no shadow.
 */
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Scenery.h"

namespace engine::art {

using namespace palette;

Model MakeLampLight() {
    Solid light;
    // One in another, so that it is brightest in the middle.
    for (float radius : {0.2f, 0.29f, 0.38f, 0.48f, 0.59f, 0.72f}) {
        // Each outline starts and ends at x = 0, which closes the shell, and 0.7 approximates the
        // cosine of 45 degrees.
        light.Add(Turned(
            {{0, -radius}, {radius * 0.7f, -radius * 0.7f}, {radius, 0}, {radius * 0.7f, radius * 0.7f}, {0, radius}},
            10, {1, 1, 1, 0.1f}));
    }
    Model model("LampLight");
    model.castsShadow = false;
    Material material = surfaces::Flames;
    material.color = Rgb(0xFFB45C);
    material.blends = true;
    model.Add("Light", material, std::move(light));
    return model;
}

}
