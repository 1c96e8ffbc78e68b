/*
 * Paints shapes into a grid of colours and turns the grid into PNG bytes. Fill, Glow and Clip
 * visit the pixels through Each and ask the shape for its distance there, which is negative
 * inside. The first two blend through Cover, while Clip scales the alpha. Place and Lay go row by
 * row through another drawing instead. They all return the drawing itself for chaining, and order
 * matters: a Glow after a Fill tints the filled inside too.
 */
#include "demo/tools/art/Drawing.h"

#include <algorithm>
#include <cstdint>

#include <png.h>

#include "demo/tools/art/Solid.h"

namespace engine::art {

// The size is widened before the multiplication, so that a large picture does not overflow an int.
Drawing::Drawing(int width, int height, float pixels)
    : _width(width),
      _height(height),
      _pixels(pixels),
      _colors(static_cast<size_t>(width) * height, Color{0, 0, 0, 0}) {}

// Calls `pixel` with the centre of a pixel, in units from the middle of the picture with y
// upwards, and with its colour to change. In a 4 by 4 picture with one pixel to the unit, the
// first point is (-1.5, 1.5). Rows run from the top and each from the left, an order on which Fill
// relies.
template <class Pixel>
void Drawing::Each(Pixel pixel) {
    for (int y = 0; y < _height; y++) {
        for (int x = 0; x < _width; x++) {
            Vector2 point{static_cast<float>(x) + 0.5f - static_cast<float>(_width) / 2,
                          static_cast<float>(_height) / 2 - static_cast<float>(y) - 0.5f};
            pixel(point / _pixels, _colors[static_cast<size_t>(y) * _width + x]);
        }
    }
}

// Since colours are not multiplied by alpha, the new one weighs by its part of the joint alpha.
// Half clear over half clear gives 0.75 in all, of which the new colour has two thirds. Over a
// clear pixel its part is 1, so the old colour leaves no trace.
static void Cover(Color& under, Color over, float share) {
    float alpha = over.a * share, all = alpha + under.a * (1 - alpha);
    if (all <= 0) return;
    float part = alpha / all;
    under = {Lerp(under.r, over.r, part), Lerp(under.g, over.g, part), Lerp(under.b, over.b, part), all};
}

Drawing& Drawing::Fill(const Shape& shape, const Paint& paint) {
    // How far the shape reaches up and down, for the change of colour.
    float low = 1e9f, high = -1e9f;
    // Kept from the first walk, so that the second need not ask the shape again for the same
    // points.
    std::vector<float> distances;
    Each([&](Vector2 point, Color&) {
        distances.push_back(shape(point));
        if (distances.back() > 0) return;
        low = std::min(low, point.y);
        high = std::max(high, point.y);
    });
    // Half a pixel in units. It also keeps the division below from zero when a shape covers a
    // single row.
    float step = 0.5f / _pixels;
    // `next` moves on before any return, else distances and pixels would fall out of step.
    Each([&, next = distances.begin()](Vector2 point, Color& color) mutable {
        float distance = *next++;
        // The edge is softened over one pixel: a centre right on it is covered by half, one a
        // quarter of a pixel inside by 0.75.
        float share = std::clamp(0.5f - distance * _pixels, 0.0f, 1.0f);
        if (share <= 0) return;
        Color own = Lerp(paint.bottom, paint.top, std::clamp((point.y - low) / std::max(high - low, step), 0.0f, 1.0f));
        if (paint.bevel > 0 && distance > -paint.bevel) {
            // The distance grows outwards, so its slope points away from the shape, and edges that
            // face up and left get the light.
            Vector2 slope{shape(point + Vector2{step, 0}) - shape(point - Vector2{step, 0}),
                          shape(point + Vector2{0, step}) - shape(point - Vector2{0, step})};
            float light = Dot(slope / std::max(slope.Length(), 1e-6f), {-0.45f, 0.89f});
            // Full strength at the edge, none at the depth of the bevel. The minimum holds for
            // centres just outside, where the sum exceeds 1.
            light *= std::min(1.0f, 1 + distance / paint.bevel) * paint.shine;
            own = light > 0 ? Lerp(own, {1, 0.98f, 0.92f, own.a}, light)
                            : Lerp(own, {0.05f, 0.05f, 0.12f, own.a}, -light);
        }
        Cover(color, own, share);
    });
    return *this;
}

Drawing& Drawing::Fill(const Shape& shape, const std::function<Color(Vector2)>& colorAt) {
    constexpr int Samples = 4;
    Each([&](Vector2 point, Color& color) {
        float share = std::clamp(0.5f - shape(point) * _pixels, 0.0f, 1.0f);
        if (share <= 0) return;
        Color mean;
        // Takes the mean of 16 places spread over the pixel. The first has weight 1 and replaces
        // whatever `mean` held, the second 1/2, the third 1/3. Near an edge, `colorAt` is also
        // asked for points outside the shape.
        for (int i = 0; i < Samples * Samples; i++) {
            Vector2 offset =
                Vector2{static_cast<float>(i % Samples) + 0.5f, static_cast<float>(i / Samples) + 0.5f} / Samples -
                Vector2{0.5f, 0.5f};
            mean = Lerp(mean, colorAt(point + offset / _pixels), 1 / static_cast<float>(i + 1));
        }
        Cover(color, mean, share);
    });
    return *this;
}

Drawing& Drawing::Glow(const Shape& shape, Color glow, float width) {
    Each([&](Vector2 point, Color& color) {
        // Squared below, so the light drops quickly at first: halfway out a quarter is left.
        // `width` divides and must be above zero.
        float share = std::clamp(1 - shape(point) / width, 0.0f, 1.0f);
        Cover(color, glow, share * share);
    });
    return *this;
}

Drawing& Drawing::Clip(const Shape& shape, float width) {
    Each([&](Vector2 point, Color& color) {
        float distance = shape(point);
        color.a *= std::clamp(width > 0 ? 1 - distance / width : 0.5f - distance * _pixels, 0.0f, 1.0f);
    });
    return *this;
}

// Rows count from the top but y from the bottom: with heights 100 and 20 and y = 10, the first row
// goes to 70. Alpha is replaced as well. The other drawing has to fit inside entirely, as nothing
// is cut off.
Drawing& Drawing::Place(const Drawing& other, int x, int y) {
    for (int row = 0; row < other._height; row++) {
        auto from = other._colors.begin() + static_cast<ptrdiff_t>(row) * other._width;
        std::copy_n(from, other._width,
                    _colors.begin() + static_cast<ptrdiff_t>(_height - y - other._height + row) * _width + x);
    }
    return *this;
}

Drawing& Drawing::Lay(const Drawing& other, int x, int y) {
    for (int row = 0; row < other._height; row++) {
        auto from = other._colors.begin() + static_cast<ptrdiff_t>(row) * other._width;
        auto to = _colors.begin() + static_cast<ptrdiff_t>(_height - y - other._height + row) * _width + x;
        for (int column = 0; column < other._width; column++) Cover(*to++, *from++, 1);
    }
    return *this;
}

// What lies just outside a shape takes its colour, else the edge would darken when the picture is scaled.
void Drawing::SpreadColors() {
    for (int pass = 0; pass < 2; pass++) {
        // Reading from a copy lets colour travel one pixel in a pass. Otherwise it would run on
        // along the row.
        std::vector<Color> before = _colors;
        for (int y = 1; y + 1 < _height; y++) {
            for (int x = 1; x + 1 < _width; x++) {
                size_t at = static_cast<size_t>(y) * _width + x;
                if (before[at].a > 0 || before[at].r + before[at].g + before[at].b > 0) continue;
                for (size_t next : {at - 1, at + 1, at - _width, at + _width}) {
                    Color color = before[next];
                    if (color.r + color.g + color.b > 0) _colors[at] = {color.r, color.g, color.b, 0};
                }
            }
        }
    }
}

std::string Drawing::ToPng() const {
    Drawing spread = *this;
    spread.SpreadColors();
    std::vector<uint8_t> bytes;
    for (Color color : spread._colors) {
        // The order has to match PNG_FORMAT_RGBA below.
        for (float share : {color.r, color.g, color.b, color.a}) {
            bytes.push_back(static_cast<uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f));
        }
    }
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(_width);
    image.height = static_cast<png_uint_32>(_height);
    image.format = PNG_FORMAT_RGBA;
    // The first call only tells the size.
    png_alloc_size_t size = 0;
    png_image_write_to_memory(&image, nullptr, &size, 0, bytes.data(), 0, nullptr);
    std::string png(size, '\0');
    png_image_write_to_memory(&image, png.data(), &size, 0, bytes.data(), 0, nullptr);
    png.resize(size);
    return png;
}

}
