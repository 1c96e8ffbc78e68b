/*
 * Cuts two fonts down to a few letters to get sound inputs, then decodes any bytes as a font,
 * shapes the same letters with it and draws each glyph that results.
 */
#include <hb-subset.h>

#include "engine/base/DataError.h"
#include "engine/text/Font.h"
#include "tests/fuzz/Fuzzing.h"

namespace vanta {
namespace {

// Both halves use these letters, so a sound input has glyphs for what is shaped. In many fonts
// "AV" is kerned and "fi" becomes a ligature.
constexpr std::u32string_view Letters = U"AVfi 1가각";

}

// A font with a few letters, since a whole one is large.
std::vector<std::string> SoundInputs() {
    std::vector<std::string> fonts;
    for (const char* path : {"client/resources/Font/NanumSquareR.ttf", "client/resources/Font/NanumBarunGothic.ttf"}) {
        hb_blob_t* file = hb_blob_create_from_file(path);
        hb_face_t* whole = hb_face_create(file, 0);
        hb_subset_input_t* kept = hb_subset_input_create_or_fail();
        for (char32_t letter : Letters) hb_set_add(hb_subset_input_unicode_set(kept), letter);
        hb_face_t* part = hb_subset_or_fail(whole, kept);
        hb_blob_t* bytes = hb_face_reference_blob(part);
        unsigned size = 0;
        const char* start = hb_blob_get_data(bytes, &size);
        // The start points into the blob, so the bytes are copied before the blob is destroyed
        // below. The size is passed because font data has zero bytes in it.
        fonts.emplace_back(start, size);
        hb_blob_destroy(bytes);
        hb_face_destroy(part);
        hb_subset_input_destroy(kept);
        hb_face_destroy(whole);
        hb_blob_destroy(file);
    }
    return fonts;
}

void ReadInput(std::string_view bytes) {
    try {
        engine::Asset<engine::Font> font = engine::Font::Decode(std::string(bytes), "");
        std::vector<engine::Glyph> glyphs;
        font->Shape(Letters, glyphs);
        for (const engine::Glyph& glyph : glyphs) font->Draw(glyph.id, {.size = 20, .bold = true, .italic = true});
    } catch (const engine::DataError&) {
    }
}

}
