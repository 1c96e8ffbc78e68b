#include "engine/text/FallbackFonts.h"

#include <utility>

namespace engine {

FallbackFonts::FallbackFonts(std::vector<Asset<Font>> fonts) : _fonts(std::move(fonts)) {
    std::erase(_fonts, nullptr);
}

}
