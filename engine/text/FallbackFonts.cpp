/*
 * Keeps an ordered list of fonts without nulls, in which the preferred font, if there is one,
 * comes first.
 */
#include "engine/text/FallbackFonts.h"

#include <utility>

namespace engine {

FallbackFonts::FallbackFonts(std::vector<Asset<Font>> fonts) : _fonts(std::move(fonts)) {
    std::erase(_fonts, nullptr);
}

void FallbackFonts::Prefer(Asset<Font> font) {
    if (_hasPreferred) _fonts.erase(_fonts.begin());
    _hasPreferred = font != nullptr;
    if (font) _fonts.insert(_fonts.begin(), std::move(font));
}

}
