#pragma once

namespace engine {

// A rectangle of an image or of the screen, in pixels from the bottom left.
struct PixelArea {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;

    constexpr bool operator==(const PixelArea&) const = default;
};

}
