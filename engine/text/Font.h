#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"

namespace engine {

// A picture in a font that stands for one or several letters.
struct Glyph {
    // 0 is the box that stands for what the font cannot show.
    uint16_t id = 0;
    // The first of its letters.
    uint32_t letter = 0;
    float advance = 0;
    float x = 0;
    float y = 0;
};

// How a glyph is drawn.
struct GlyphLook {
    // In pixels.
    float size = 0;
    // How far right of a whole pixel it stands, 0..1.
    float shift = 0;
    bool bold = false;
    bool italic = false;
};

// How much of each pixel a glyph covers, row after row from the bottom left.
struct GlyphPicture {
    // Of that corner from the glyph's place on the baseline, in pixels.
    int left = 0;
    int bottom = 0;
    int width = 0;
    int height = 0;
    std::vector<uint8_t> coverage;
};

// A typeface. It measures letters as if their size were 1, so that a text has the same shape at every scale of the
// screen.
class Font {
public:
    // From a TrueType or OpenType file. Throws a DataError when it is damaged.
    static Asset<Font> Decode(std::string bytes, const std::string& address);
    // Without any letters: all that it shows are boxes.
    Font();
    ~Font();

    // "NanumSquareB"
    const std::string& Name() const { return _name; }
    // Tells fonts apart for as long as the process runs.
    uint32_t Id() const { return _id; }

    // Whether its letters are bold already, and need no thickening.
    bool IsBold() const;
    // What thickened letters need beyond their own advance.
    static constexpr float BoldAdvance = 1 / 24.0f;

    // How far letters reach above and below the baseline, and from one line to the next.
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
