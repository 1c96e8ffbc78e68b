/*
 * Loads a font from memory, turns text into placed glyphs with HarfBuzz and draws single glyphs
 * with FreeType. Decode opens the file and records which letters it can really show; Shape gives
 * glyph ids and measures as fractions of the font size, and Draw makes a coverage picture of one
 * id at a given size. Id 0 stands for a box in both, and a font without a face yields nothing
 * else. Shape and Draw are const but reuse the face's buffer and glyph slot, so calls on one font
 * must not overlap.
 */
#include "engine/text/Font.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <limits>

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb-ot.h>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"

namespace engine {
namespace {

// The box for letters without a glyph: as high as a capital.
constexpr float BoxAdvance = 0.6f;
// Leaves (0.6 - 0.48) / 2 = 0.06 of the size free on either side.
constexpr float BoxWidth = 0.48f;
constexpr float BoxHeight = 0.7f;

// A point 10 above the baseline moves 2 to the right.
constexpr float ItalicSlant = 0.2f;

// Damaged outlines can reach anywhere.
constexpr FT_Pos LargestSide = 1024;

// Atomic because fonts may be made on several threads at once. The first id is 1.
std::atomic<uint32_t> lastFontId = 0;

// Other letters may be blanks or signs that are never seen.
bool IsAlwaysSeen(char32_t letter) {
    return (letter > ' ' && letter < 0x7F) || (letter >= 0x3400 && letter < 0xFB00);
}

bool LoadOutline(FT_Face face, FT_UInt glyph) {
    return FT_Load_Glyph(face, glyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) == 0 &&
           face->glyph->format == FT_GLYPH_FORMAT_OUTLINE;
}

FT_Pos Bottom(const FT_Outline& outline) {
    FT_BBox box;
    FT_Outline_Get_CBox(&outline, &box);
    return box.yMin;
}

// At size 32 the box is 15 wide and 22 high, with a stroke of 2 and a left margin of 2. The least
// side of 3 with a stroke of 1 still leaves a hole in the middle.
GlyphPicture DrawBox(float size) {
    GlyphPicture picture;
    int stroke = std::max(1, static_cast<int>(size / 16));
    picture.width = std::max(3, static_cast<int>(size * BoxWidth));
    picture.height = std::max(3, static_cast<int>(size * BoxHeight));
    picture.left = static_cast<int>(std::lround(size * (BoxAdvance - BoxWidth) / 2));
    picture.coverage.resize(static_cast<size_t>(picture.width * picture.height));
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            int toEdge = std::min({x, y, picture.width - 1 - x, picture.height - 1 - y});
            if (toEdge < stroke) picture.coverage[static_cast<size_t>(y * picture.width + x)] = 255;
        }
    }
    return picture;
}

}

// One library measures and shapes, the other one draws. Both read the file where it lies in memory. A library of its
// own for each font lets fonts be made on any thread.
struct Font::Face {
    Face() = default;
    // Also runs after an Open that threw halfway, when some handles are still null, which these
    // calls accept. Closing the library frees `drawn` with it. `bytes` is a member and so outlives
    // them all.
    ~Face() {
        hb_buffer_destroy(buffer);
        hb_font_destroy(shaped);
        FT_Done_FreeType(library);
    }
    Face(const Face&) = delete;

    // Both libraries keep pointers into `bytes`, so it must be filled before this and not change
    // afterwards.
    void Open() {
        const auto* start = reinterpret_cast<const FT_Byte*>(bytes.data());
        if (FT_Init_FreeType(&library) != 0 ||
            FT_New_Memory_Face(library, start, static_cast<FT_Long>(bytes.size()), 0, &drawn) != 0 ||
            !FT_IS_SCALABLE(drawn)) {
            throw DataError("not a TrueType or OpenType font");
        }
        hb_blob_t* blob = hb_blob_create(bytes.data(), static_cast<unsigned>(bytes.size()), HB_MEMORY_MODE_READONLY,
                                         nullptr, nullptr);
        hb_face_t* face = hb_face_create(blob, 0);
        // The face holds its own reference to the blob, as the font does to the face below. Giving
        // up ours leaves `shaped` as the owner of both.
        hb_blob_destroy(blob);
        unitsPerEm = static_cast<float>(hb_face_get_upem(face));
        // A new font is scaled to its units per em, so HarfBuzz answers in font units, which are
        // divided by `unitsPerEm` wherever they are used.
        shaped = hb_font_create(face);
        hb_font_make_immutable(shaped);
        hb_face_destroy(face);
        buffer = hb_buffer_create();
        FindLetters();
    }

    void FindLetters() {
        hb_set_t* found = hb_set_create();
        hb_face_collect_unicodes(hb_font_get_face(shaped), found);
        // Indexed by the letter itself, hence one more than the highest: a font that ends at `z`
        // (122) gets 123 entries.
        letters.resize(hb_set_is_empty(found) ? 0 : hb_set_get_max(found) + 1);
        bool showsAny = false;
        // Starting from the invalid value makes hb_set_next return the first letter.
        for (hb_codepoint_t letter = HB_SET_VALUE_INVALID; hb_set_next(found, &letter);) {
            letters[letter] = !IsLeftEmpty(letter);
            showsAny |= letters[letter] && IsAlwaysSeen(letter);
        }
        hb_set_destroy(found);
        if (!showsAny) throw DataError("it shows no letters");
    }

    // Some fonts list syllables and Chinese letters that they have no picture of; damaged ones list any.
    bool IsLeftEmpty(hb_codepoint_t letter) const {
        // A space is rightly empty, so such letters are taken at the font's word.
        if (!IsAlwaysSeen(letter)) return false;
        hb_codepoint_t glyph = 0;
        hb_glyph_extents_t extents{};
        // False for a letter without any glyph: that one is missing, not empty.
        return hb_font_get_nominal_glyph(shaped, letter, &glyph) &&
               (!hb_font_get_glyph_extents(shaped, glyph, &extents) || extents.width == 0);
    }

    std::string bytes;
    FT_Library library = nullptr;
    FT_Face drawn = nullptr;
    hb_font_t* shaped = nullptr;
    hb_buffer_t* buffer = nullptr;
    float unitsPerEm = 0;
    std::vector<bool> letters;
};

Font::Font() : _id(++lastFontId) {}

Font::~Font() = default;

Asset<Font> Font::Decode(std::string bytes, const std::string& address) {
    auto font = std::make_shared<Font>();
    font->_name = AssetName(address);
    font->_face = std::make_unique<Face>();
    Face& face = *font->_face;
    face.bytes = std::move(bytes);
    face.Open();
    hb_font_extents_t extents{};
    if (!hb_font_get_h_extents(face.shaped, &extents)) throw DataError("the font has no line height");
    font->_ascent = static_cast<float>(extents.ascender) / face.unitsPerEm;
    // HarfBuzz gives the descender as negative below the baseline. With 1,000 units per em, 800
    // and -200 become 0.8 and 0.2, and the line height is 1 without a gap.
    font->_descent = static_cast<float>(-extents.descender) / face.unitsPerEm;
    font->_lineHeight = font->_ascent + font->_descent + static_cast<float>(extents.line_gap) / face.unitsPerEm;
    // Written as a negation so that a NaN is refused too.
    if (!(font->_lineHeight > 0.1f && font->_lineHeight < 10)) throw DataError("the font has no usable line height");
    return font;
}

bool Font::IsBold() const {
    constexpr float SemiBold = 600;
    return _face && hb_style_get_value(_face->shaped, HB_STYLE_TAG_WEIGHT) >= SemiBold;
}

bool Font::Has(char32_t letter) const {
    return _face && letter < _face->letters.size() && _face->letters[letter];
}

void Font::Shape(std::u32string_view letters, std::vector<Glyph>& glyphs) const {
    if (!_face) {
        for (uint32_t i = 0; i < letters.size(); ++i) glyphs.push_back({.letter = i, .advance = BoxAdvance});
        return;
    }
    hb_buffer_t* buffer = _face->buffer;
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_codepoints(buffer, reinterpret_cast<const hb_codepoint_t*>(letters.data()),
                             static_cast<int>(letters.size()), 0, static_cast<int>(letters.size()));
    // Guesses script and language from the letters, so it must follow their adding. The direction
    // is then set regardless of the guess, and glyphs come out from left to right.
    hb_buffer_guess_segment_properties(buffer);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    // Letters that melt into one would leave the caret no place between them.
    constexpr hb_feature_t NoLigatures = {HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START,
                                          HB_FEATURE_GLOBAL_END};
    hb_shape(_face->shaped, buffer, &NoLigatures, 1);

    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    float unit = 1 / _face->unitsPerEm;
    for (unsigned i = 0; i < count; ++i) {
        // After shaping, `codepoint` holds the glyph's index in the font, and `cluster` the index
        // in `letters` that it came from.
        Glyph glyph{.id = static_cast<uint16_t>(infos[i].codepoint), .letter = infos[i].cluster};
        char32_t letter = letters[glyph.letter];
        // Has is false both for letters that the font lacks and for empty ones. Only the empty
        // ones get the box here; a letter that shaping managed to show by other glyphs keeps them.
        if (glyph.id == 0 || (!Has(letter) && _face->IsLeftEmpty(letter))) {
            glyph.id = 0;
            glyph.advance = BoxAdvance;
        } else {
            glyph.advance = static_cast<float>(places[i].x_advance) * unit;
            glyph.x = static_cast<float>(places[i].x_offset) * unit;
            glyph.y = static_cast<float>(places[i].y_offset) * unit;
        }
        glyphs.push_back(glyph);
    }
}

GlyphPicture Font::Draw(uint16_t id, const GlyphLook& look) const {
    if (id == 0) return DrawBox(look.size);
    GlyphPicture picture;
    FT_Face face = _face->drawn;
    // FreeType counts in 64ths of a point, and at 72 dpi a point is a pixel: size 20 is passed as
    // 1,280. Any failure in this method returns an empty picture.
    if (FT_Set_Char_Size(face, 0, std::lround(look.size * 64), 72, 72) != 0) return picture;
    // Some fonts let periods hang below the digits, where they look like commas.
    FT_Pos leastBottom = std::numeric_limits<FT_Pos>::min();
    // The face has a single glyph slot, so the bottom of the zero must be measured before the
    // glyph itself is loaded over it.
    if (id == FT_Get_Char_Index(face, '.') && LoadOutline(face, FT_Get_Char_Index(face, '0'))) {
        leastBottom = Bottom(face->glyph->outline);
    }
    if (!LoadOutline(face, id)) return picture;
    FT_Outline* outline = &face->glyph->outline;
    // Only ever lifts: a period that reaches down to -64 rises by one pixel when the zero stands
    // at 0. For other glyphs the shift is zero.
    FT_Outline_Translate(outline, 0, std::max(leastBottom, Bottom(*outline)) - Bottom(*outline));
    if (look.bold) {
        FT_Pos strength = std::lround(look.size * BoldAdvance * 64);
        FT_Outline_Embolden(outline, strength);
        // Emboldening grows the outline upwards and to the right. Moving it down by half spreads
        // the growth evenly above and below.
        FT_Outline_Translate(outline, 0, -strength / 2);
    }
    if (look.italic) {
        // In 16.16 fixed point, where 0x10000 is 1. The slant turns about the baseline, so it
        // comes after the vertical moves.
        FT_Matrix slant = {0x10000, std::lround(ItalicSlant * 0x10000), 0, 0x10000};
        FT_Outline_Transform(outline, &slant);
    }
    FT_Outline_Translate(outline, std::lround(look.shift * 64), 0);

    FT_BBox box;
    FT_Outline_Get_CBox(outline, &box);
    // Rounds outwards to whole pixels: from -10 to 130 in 64ths, left is -1, the right edge 3 and
    // the width 4.
    FT_Pos left = box.xMin >> 6, bottom = box.yMin >> 6;
    FT_Pos width = ((box.xMax + 63) >> 6) - left, height = ((box.yMax + 63) >> 6) - bottom;
    // Blank glyphs such as the space end here. The limit also keeps a picture to 1,048,576 bytes
    // at most.
    if (width <= 0 || height <= 0 || width > LargestSide || height > LargestSide) return picture;
    // The bitmap's lower left corner is the origin. Moving by whole pixels keeps the fraction that
    // `look.shift` added.
    FT_Outline_Translate(outline, -left * 64, -bottom * 64);

    picture.left = static_cast<int>(left);
    picture.bottom = static_cast<int>(bottom);
    picture.width = static_cast<int>(width);
    picture.height = static_cast<int>(height);
    // Filled with zeros, which is needed because FreeType draws into the bitmap without clearing
    // it.
    picture.coverage.resize(static_cast<size_t>(width * height));
    FT_Bitmap bitmap{};
    bitmap.width = static_cast<unsigned>(width);
    bitmap.rows = static_cast<unsigned>(height);
    // The first row is the lowest one.
    bitmap.pitch = -picture.width;
    bitmap.buffer = picture.coverage.data();
    bitmap.num_grays = 256;
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    FT_Outline_Get_Bitmap(_face->library, outline, &bitmap);
    return picture;
}

}
