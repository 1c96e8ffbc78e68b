/*
 * Builds the library's font atlas from just the sizes and letters asked for. Find and Notice
 * record wishes during a frame and mark the atlas stale; Update then rebuilds all of it and makes
 * a new texture. Font pointers from Find therefore hold only until the next rebuild.
 */
#include "engine/gui/GuiFonts.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

#include <imgui.h>

#include "engine/base/Files.h"
#include "engine/base/Unicode.h"
#include "engine/graphics/Texture.h"

namespace engine {
namespace {

constexpr char32_t FirstBeyondAscii = 0x80;
constexpr char32_t LastOfPlane = 0xFFFF;
constexpr ImWchar WordJoiner = 0x2060;
constexpr int SmallestSize = 6;
constexpr int LargestSize = 96;

// A file that is missing or unreadable gives an empty string, which Add treats as no font.
std::string ReadFont(const std::string& path) {
    return path.empty() ? std::string() : Files::Read(path).value_or("");
}

}

GuiFonts::GuiFonts(const std::string& regular, const std::string& bold, const std::string& fallback)
    : _regular(ReadFont(regular)), _bold(ReadFont(bold)), _fallback(ReadFont(fallback)), _sizes{{false, 13}} {}

GuiFonts::~GuiFonts() = default;

// Needs one Update before it, so that `_fonts` is not empty. Sizes sort regular before bold: if 18
// regular is wanted and only 13 regular and 13 bold exist, the bold one stands in.
ImFont* GuiFonts::Find(float pixels, bool bold) {
    Size size{bold, std::clamp(static_cast<int>(std::lround(pixels)), SmallestSize, LargestSize)};
    if (_sizes.insert(size).second) _isStale = true;
    auto place = _fonts.lower_bound(size);
    return place == _fonts.end() ? _fonts.rbegin()->second : place->second;
}

void GuiFonts::Notice(std::string_view text) {
    while (!text.empty()) {
        char32_t letter = TakeLetter(text);
        // ASCII is in the ranges anyway, and a range entry has only 16 bits.
        if (letter < FirstBeyondAscii || letter > LastOfPlane) continue;
        if (_letters.insert(letter).second) _isStale = true;
    }
}

void GuiFonts::Update() {
    if (!_isStale) return;
    _isStale = false;
    // Pairs of first and last letter, closed by 0. With é noted, they are 0x20, 0x7E, 0xE9, 0xE9,
    // 0.
    _ranges = {' ', '~'};
    for (char32_t letter : _letters) _ranges.insert(_ranges.end(), 2, static_cast<unsigned short>(letter));
    _ranges.push_back(0);
    // Clearing the atlas destroys its fonts, so the pointers to them must go too.
    _fonts.clear();
    ImFontAtlas& atlas = *ImGui::GetIO().Fonts;
    atlas.Clear();
    for (Size size : _sizes) Add(size);
    unsigned char* pixels = nullptr;
    int width = 0;
    int height = 0;
    atlas.GetTexDataAsAlpha8(&pixels, &width, &height);
    _texture = std::make_shared<Texture>(width, height, TextureFormat::Alpha8);
    _texture->Write({0, 0, width, height}, pixels);
    atlas.SetTexID(_texture.get());
    // Only after Write, as this frees what `pixels` points to.
    atlas.ClearTexData();
}

void GuiFonts::Add(Size size) {
    ImFontAtlas& atlas = *ImGui::GetIO().Fonts;
    auto pixels = static_cast<float>(size.second);
    auto add = [&](std::string& file, bool merges) -> ImFont* {
        if (file.empty()) return nullptr;
        ImFontConfig settings;
        // The bytes belong to our strings; the atlas would otherwise free them itself.
        settings.FontDataOwnedByAtlas = false;
        settings.MergeMode = merges;
        return atlas.AddFontFromMemoryTTF(file.data(), static_cast<int>(file.size()), pixels, &settings,
                                          _ranges.data());
    };
    ImFont* font = add(size.first ? _bold : _regular, false);
    if (font) {
        // Merging extends the font added last, so this must directly follow it.
        add(_fallback, true);
    } else {
        ImFontConfig settings;
        settings.SizePixels = pixels;
        font = atlas.AddFontDefault(&settings);
    }
    // It stands in tags that are shown as they are (see EscapeMarkup), and no font needs to have it.
    atlas.AddCustomRectFontGlyph(font, WordJoiner, 1, 1, 0);
    _fonts[size] = font;
}

}
