#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/content/Asset.h"

namespace engine {

// Pixels in memory: red, green, blue and alpha, a byte each, row after row from the bottom left.
class Picture {
public:
    static constexpr int LargestSide = 16384;

    Picture() = default;
    Picture(int width, int height, Color color = {});

    // PNG and JPEG.
    static Asset<Picture> Decode(std::string bytes, const std::string& address);
    // Whether these bytes begin like a picture's.
    static bool IsPicture(std::string_view bytes);
    std::string ToPng() const;

    int Width() const { return _width; }
    int Height() const { return _height; }
    Color Pixel(int x, int y) const;
    void SetPixel(int x, int y, Color color);

    std::vector<uint8_t>& Bytes() { return _bytes; }
    const std::vector<uint8_t>& Bytes() const { return _bytes; }

private:
    int _width = 0;
    int _height = 0;
    std::vector<uint8_t> _bytes;
};

}
