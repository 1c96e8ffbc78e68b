#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/graphics/ColorBytes.h"

namespace engine {

// An image in CPU memory, row after row from the bottom left.
class Picture {
public:
    static constexpr int LargestSide = 8192;

    Picture() = default;
    Picture(int width, int height, ColorBytes color = {});

    // From PNG.
    static Asset<Picture> Decode(std::string bytes, const std::string& address);
    // Whether these bytes begin with an image's signature.
    static bool IsPicture(std::string_view bytes);
    std::string ToPng() const;

    int Width() const { return _width; }
    int Height() const { return _height; }
    ColorBytes& At(int x, int y) { return _pixels.at(static_cast<size_t>(y) * _width + x); }
    const ColorBytes& At(int x, int y) const { return _pixels.at(static_cast<size_t>(y) * _width + x); }

    std::vector<ColorBytes>& Pixels() { return _pixels; }
    const std::vector<ColorBytes>& Pixels() const { return _pixels; }

private:
    int _width = 0;
    int _height = 0;
    std::vector<ColorBytes> _pixels;
};

}
