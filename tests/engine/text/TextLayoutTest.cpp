/*
 * Checks how text is broken into lines, aligned, shrunk, searched for caret positions and drawn. A
 * layout is made from text and style, then placed in a rectangle, and after that asked for its
 * lines, positions or glyphs. The first tests use boxes of a fixed width instead of a font, so
 * their numbers can be worked out by hand; TextWithFonts reads real fonts and draws through an
 * atlas.
 */
#include <cmath>
#include <random>
#include <string>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/base/Unicode.h"
#include "engine/text/FallbackFonts.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/GlyphPage.h"
#include "engine/text/Markup.h"
#include "engine/text/TextLayout.h"

namespace engine {
namespace {

using testing::ElementsAre;

Asset<Font> ReadFont(const std::string& name) {
    return Font::Decode(*Files::Read("client/resources/Font/" + name + ".ttf"), "Font/" + name);
}

// Without any font, each letter of size 10 is a box that takes 6 units, and each line takes 12.
const TextStyle Boxes = {.size = 10};

// Lines begin and end at UTF-16 positions, not at bytes, so the text has to be cut through
// Utf16View.
std::vector<std::string> Lines(std::string_view text, float width, TextStyle style = Boxes, float height = 100) {
    TextLayout layout(text, style);
    layout.Place({0, 0, width, height});
    std::vector<std::string> lines;
    for (const TextLayout::Line& line : layout.Lines()) {
        lines.emplace_back(Utf16View(text).Sub(line.start, line.end - line.start));
    }
    return lines;
}

TEST(TextLayout, LinesEndBetweenWords) {
    // 48 units hold eight letters: "one two " fills them, and the next word moves down whole.
    EXPECT_THAT(Lines("one two three", 48), ElementsAre("one two ", "three"));
    EXPECT_THAT(Lines("one two     three", 42), ElementsAre("one two     ", "three")) << "blanks may stand out";
    EXPECT_THAT(Lines("first\n\nlast\n", 100), ElementsAre("first", "", "last", ""));
    // A word longer than a line begins a new one and is then cut wherever the line is full, here
    // after seven letters.
    EXPECT_THAT(Lines("a verylongword b", 42), ElementsAre("a ", "verylon", "gword b"));
    EXPECT_THAT(Lines("안녕하세요, 여러분!", 48), ElementsAre("안녕하세요, ", "여러분!"));
    // Four letters fit, but the comma may not begin a line, so the letter before it moves down
    // with it.
    EXPECT_THAT(Lines("諸位皆様、今晩和!", 24), ElementsAre("諸位皆", "様、今晩", "和!"));
    EXPECT_THAT(Lines("金(銀)銅", 18), ElementsAre("金", "(銀)", "銅"));
    // An opening bracket may not end a line, nor closing marks begin one. The fourth place of the
    // first line therefore stays empty.
    EXPECT_THAT(Lines("他說：「走吧。」", 24), ElementsAre("他說：", "「走", "吧。」"));
    EXPECT_THAT(Lines("位階57剣士", 18), ElementsAre("位階", "57剣", "士"));
    EXPECT_THAT(Lines("one two three", 0.5f, {.size = 10, .wrap = false}), ElementsAre("one two three"));
    EXPECT_THAT(Lines("", 10), ElementsAre(""));
}

TEST(TextLayout, SizesAreThoseOfTheLines) {
    TextLayout layout("one two\nthree", Boxes);
    EXPECT_FLOAT_EQ(layout.PreferredWidth(), 42);
    EXPECT_FLOAT_EQ(layout.PreferredHeight(42), 24);
    EXPECT_FLOAT_EQ(layout.PreferredHeight(layout.PreferredWidth()), 24);
    EXPECT_FLOAT_EQ(layout.PreferredHeight(41), 36);
    // The first line takes 12 and each further one 12 * 1.5 = 18, which makes 48. Below, the
    // largest letter sets the height of its line: 24 + 12 = 36.
    EXPECT_FLOAT_EQ(TextLayout("a\nb\nc", {.size = 10, .lineSpacing = 1.5f}).PreferredHeight(100), 48);
    EXPECT_FLOAT_EQ(TextLayout("a<size=20>b</size>\nc", Boxes).PreferredHeight(100), 36);
    EXPECT_FLOAT_EQ(TextLayout("", Boxes).PreferredHeight(100), 0);
}

TEST(TextLayout, EscapedMarkupLooksLikeWhatItIsMadeOf) {
    const std::string tags = "<b>a</b> <color=#FF0000>b</color> 1 < 2";
    for (const char* name : {"NanumBarunGothic", "NanumSquareB", "NanumSquareR"}) {
        TextStyle style{.font = ReadFont(name), .size = 20};
        TextLayout escaped(EscapeMarkup(tags), style);
        style.markup = false;
        EXPECT_FLOAT_EQ(escaped.PreferredWidth(), TextLayout(tags, style).PreferredWidth()) << name;
    }
}

TEST(TextLayout, TextLiesWhereItIsAligned) {
    const Rect rectangle = {100, 200, 60, 50};
    const Vector2 places[] = {{100, 250}, {127, 250}, {154, 250}, {100, 231}, {127, 231},
                              {154, 231}, {100, 212}, {127, 212}, {154, 212}};
    for (int i = 0; i < 9; ++i) {
        TextLayout layout("x", {.size = 10, .alignment = static_cast<Alignment>(i)});
        layout.Place(rectangle);
        EXPECT_FLOAT_EQ(layout.Lines()[0].left, places[i].x) << i;
        EXPECT_FLOAT_EQ(layout.Lines()[0].top, places[i].y) << i;
    }
}

TEST(TextLayout, TextThatIsTooLongIsCutOrShrinks) {
    EXPECT_THAT(Lines("a\nb\nc", 100, {.size = 10, .truncate = true}, 30), ElementsAre("a", "b"));
    // The first line stays even where there is no room for it.
    EXPECT_THAT(Lines("a\nb\nc", 100, {.size = 10, .truncate = true}, 5), ElementsAre("a"));

    struct Case {
        const char* text;
        Vector2 room;
        float size;
    };
    // Nine letters of size 11 take 9 * 6.6 = 59.4 of 60 units; size 12 would need 64.8. In the
    // third case two lines of size 10 take just the 24 units of height.
    const Case cases[] = {
        {"short", {100, 50}, 20},    // As large as it may be.
        {"ninechars", {60, 50}, 11}, // No word is cut.
        {"one two three", {60, 24}, 10},
        {"one two three", {6, 6}, 5}, // As small as it may be.
    };
    for (const Case& c : cases) {
        TextLayout layout(c.text, {.size = 20, .leastSize = 5.0f});
        layout.Place({0, 0, c.room.x, c.room.y});
        const TextLayout::Line& line = layout.Lines()[0];
        EXPECT_FLOAT_EQ(line.top - line.bottom, c.size * 1.2f) << c.text;
    }
}

TEST(TextLayout, CaretStandsBetweenLetters) {
    // An emoji is two units, the accent belongs to its letter, tags count but take no room.
    const std::string text = "a😀b\ne\u0301<b>x</b> wrapped";
    TextLayout layout(text, Boxes);
    layout.Place({0, 0, 30, 100});
    EXPECT_EQ(layout.CaretAt(0), (Rect{0, 88, 0, 12}));
    EXPECT_EQ(layout.CaretAt(3), (Rect{12, 88, 0, 12}));
    EXPECT_EQ(layout.CaretAt(4), (Rect{18, 88, 0, 12}));
    EXPECT_EQ(layout.CaretAt(5), (Rect{0, 76, 0, 12}));
    EXPECT_EQ(layout.CaretAt(1000).y, layout.Lines().back().bottom);

    EXPECT_EQ(layout.PositionAt({8, 95}), 1u);
    // 10 is nearer to 12, the end of the emoji, than to 6. Position 2 would split its two units.
    EXPECT_EQ(layout.PositionAt({10, 95}), 3u) << "not within a pair";
    EXPECT_EQ(layout.PositionAt({-50, 500}), 0u);
    EXPECT_EQ(layout.PositionAt({500, 95}), 4u) << "before the line break";
    EXPECT_EQ(layout.PositionAt({500, -500}), Utf16View(text).Length());
    // Where a line was wrapped, its start is also the end of the line before; a point on the lower
    // line must still find it.
    for (const TextLayout::Line& line : layout.Lines()) {
        EXPECT_EQ(layout.PositionAt({line.left, line.baseline}), line.start);
    }
}

class TextWithFonts : public testing::Test {
protected:
    std::vector<GlyphQuad> Draw(std::string_view text, TextStyle style = {}, float pixelsPerUnit = 1) {
        TextLayout layout(text, style);
        layout.Place({0, 0, 500, 500});
        std::vector<GlyphQuad> quads;
        for (const GlyphBatch& batch : layout.Draw(atlas, pixelsPerUnit, {1, 1, 1, 0.5f})) {
            quads.insert(quads.end(), batch.quads.begin(), batch.quads.end());
        }
        return quads;
    }

    Asset<Font> regular = ReadFont("NanumSquareR");
    Asset<Font> complete = ReadFont("NanumBarunGothic");
    // The null entry is passed over. The regular font comes first, and the complete one stands in
    // for letters it lacks.
    FallbackFonts fallbacks{{nullptr, regular, complete}};
    GlyphAtlas atlas;
};

TEST_F(TextWithFonts, OtherFontsShowWhatOneHasNot) {
    EXPECT_TRUE(regular->Has(U'가'));
    // These the font lists, but leaves empty.
    for (char32_t letter : {U'갂', U'漢'}) {
        EXPECT_FALSE(regular->Has(letter));
        EXPECT_EQ(TextLayout::Advance(letter, {}), TextLayout::Advance(letter, {.font = complete}));
    }
    float box = 0.6f * 20;
    EXPECT_FLOAT_EQ(TextLayout::Advance(U'😀', {}), box);
    EXPECT_EQ(Draw("\xFF😀").size(), 2u) << "boxes";
    // The height follows the first font, though one of the letters comes from another.
    EXPECT_FLOAT_EQ(TextLayout("갂가", {}).PreferredHeight(500), 20 * regular->LineHeight());
}

TEST(Font, DamagedFilesAreRefused) {
    std::string whole = *Files::Read("client/resources/Font/NanumSquareR.ttf");
    for (size_t length : {0, 100, 50'000}) {
        EXPECT_THROW(Font::Decode(whole.substr(0, length), "Font/Damaged"), DataError) << length;
    }
}

TEST_F(TextWithFonts, MarkupColorsTakeTheTextsAlpha) {
    std::vector<GlyphQuad> quads = Draw("a <color=red>b</color>");
    // The blank takes room but gives no quad.
    ASSERT_EQ(quads.size(), 2u);
    EXPECT_EQ(quads[0].color, (Color{1, 1, 1, 0.5f}));
    EXPECT_EQ(quads[1].color, (Color{1, 0, 0, 0.5f}));
}

TEST_F(TextWithFonts, GlyphsLieOnWholePixelsAtEveryScale) {
    for (float scale : {0.7f, 1.0f, 1.5f}) {
        for (const GlyphQuad& quad : Draw("Sharp 글자\n둘째 줄", {.size = 17}, scale)) {
            EXPECT_NEAR(quad.place.x * scale, std::round(quad.place.x * scale), 0.001f);
            EXPECT_NEAR(quad.place.y * scale, std::round(quad.place.y * scale), 0.001f);
            // Place is in units and area in shares of a page. In pixels both must be equally wide,
            // or the glyph would be stretched and blurred.
            EXPECT_NEAR(quad.place.width * scale, quad.area.width * GlyphPage::Side, 0.001f);
        }
    }
}

TEST_F(TextWithFonts, AnyBytesCanBeShown) {
    const char* parts[] = {"<b>",  "</b>", "<size=40>", "</size>", "<color=red>", "</color>", "<",  ">",
                           "\n",   " ",    "한",        "ab",      "\u0301",      "\u1161",   "😀", "\u05D0",
                           "\xE0", "\x80", "\t",        "\u200D",  "\uFE0F",      "!",        "(",  "\u202E"};
    // The fixed seed makes the same texts in each run, so a failure can be repeated.
    std::minstd_rand random(1);
    for (int i = 0; i < 2000; ++i) {
        std::string text;
        for (size_t count = random() % 20; count > 0; --count) text += parts[random() % std::size(parts)];
        TextStyle style{.wrap = i % 3 != 0, .truncate = i % 5 == 0};
        if (i % 2) style.leastSize = 4;
        TextLayout layout(text, style);
        layout.Place({0, 0, static_cast<float>(random() % 100), static_cast<float>(random() % 100)});
        layout.Draw(atlas, 1, {});
        size_t length = Utf16View(text).Length();
        ASSERT_LE(layout.PositionAt({50, 50}), length) << text;
        // Without truncation no letter may be lost: the last line ends where the text does.
        if (!style.truncate) ASSERT_EQ(layout.Lines().back().end, length) << text;
        // Runs up to the length itself, the place after the last letter, and also over positions
        // within tags and pairs.
        for (size_t position = 0; position <= length; ++position) layout.CaretAt(position);
    }
}

}
}
