/*
 * Paints a small round alpha texture, fading smoothly from its middle to the edge, and shares that
 * one texture among all callers.
 */
#include "engine/particles/SoftDot.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/graphics/Texture.h"

namespace engine {

const std::shared_ptr<Texture>& SoftDot() {
    // Built on the first call and kept until the program ends.
    static const std::shared_ptr<Texture> dot = [] {
        constexpr int Side = 32;
        std::vector<uint8_t> pixels;
        for (int i = 0; i < Side * Side; ++i) {
            // Maps pixel centres to -1 to 1: pixel 0 gives -0.96875, pixel 31 gives 0.96875.
            auto fromMiddle = [](int pixel) { return (static_cast<float>(pixel) + 0.5f) * 2 / Side - 1; };
            float distance = std::hypot(fromMiddle(i % Side), fromMiddle(i / Side));
            // Corners lie further out than 1 and would go below 0.
            float share = std::max(1 - distance, 0.0f);
            pixels.push_back(static_cast<uint8_t>(255 * SmoothStep(share)));
        }
        auto texture = std::make_shared<Texture>(Side, Side, TextureFormat::Alpha8);
        texture->name = "SoftDot";
        texture->Write({0, 0, Side, Side}, pixels.data());
        return texture;
    }();
    return dot;
}

}
