#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"

namespace engine {

// A shape in a font that represents one or several characters.
struct Glyph {
    // 0 is the box shown for missing characters.
    uint16_t id = 0;
    // The first of its characters.
    uint32_t letter = 0;
    float advance = 0;
    float x = 0;
    float y = 0;
};

// How a glyph is drawn.
struct GlyphLook {
    // In pixels.
    float size = 0;
    // The subpixel offset to the right, 0..1.
    float shift = 0;
    bool bold = false;
    bool italic = false;
};

// A glyph's coverage bitmap, row after row from the bottom left.
struct GlyphPicture {
    // The offset of that corner from the glyph's origin on the baseline, in pixels.
    int left = 0;
    int bottom = 0;
    int width = 0;
    int height = 0;
    std::vector<uint8_t> coverage;
};

// A typeface. Its metrics are for a font size of 1, so that a text has the same shape at every scale of the screen.
class Font {
public:
    // From a TrueType or OpenType file. Throws a DataError when it is corrupt.
    static Asset<Font> Decode(std::string bytes, const std::string& address);
    // An empty font, which shows only boxes.
    Font();
    ~Font();

    // "NanumSquareB"
    const std::string& Name() const { return _name; }
    // Unique within the process.
    uint32_t Id() const { return _id; }

    // Whether its glyphs are bold already, and need no synthetic bold.
    bool IsBold() const;
    // The extra advance of synthetic bold.
    static constexpr float BoldAdvance = 1 / 24.0f;

    // How far glyphs reach above and below the baseline, and from one line to the next.
    float Ascent() const { return _ascent; }
    float Descent() const { return _descent; }
    float LineHeight() const { return _lineHeight; }

    bool Has(char32_t letter) const;
    // The glyphs of a piece of text, from left to right.
    void Shape(std::u32string_view letters, std::vector<Glyph>& glyphs) const;
    GlyphPicture Draw(uint16_t glyph, const GlyphLook& look) const;

private:
    struct Face;

    std::unique_ptr<Face> _face;
    std::string _name;
    uint32_t _id;
    float _ascent = 0.8f;
    float _descent = 0.2f;
    float _lineHeight = 1.2f;
};

}
