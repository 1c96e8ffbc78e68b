#pragma once

#include <vector>

#include "engine/base/Module.h"
#include "engine/text/Font.h"

namespace engine {

// The fonts for characters that a text's own font lacks, in this order. A text without a font uses the first one.
class FallbackFonts : public Module<FallbackFonts> {
public:
    // Null entries are skipped.
    explicit FallbackFonts(std::vector<Asset<Font>> fonts);

    const std::vector<Asset<Font>>& Fonts() const { return _fonts; }

private:
    std::vector<Asset<Font>> _fonts;
};

}
