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

    // Puts the font of a language before the others, in place of the one before it. Null for none.
    void Prefer(Asset<Font> font);

private:
    std::vector<Asset<Font>> _fonts;
    bool _hasPreferred = false;
};

}
