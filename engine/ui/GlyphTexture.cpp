#include "engine/ui/GlyphTexture.h"

#include <algorithm>
#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/text/GlyphPage.h"

namespace engine {

std::shared_ptr<Texture> TextureOf(const std::shared_ptr<GlyphPage>& page) {
    if (!page->texture) {
        page->texture = std::make_shared<Texture>(GlyphPage::Side, GlyphPage::Side, TextureFormat::Alpha8);
    }
    auto* texture = static_cast<Texture*>(page->texture.get());
    if (std::optional<PageArea> changed = page->TakeChanged()) {
        // Both begin with their first row, whichever way up they call it.
        std::vector<uint8_t> pixels(static_cast<size_t>(changed->width) * changed->height);
        for (int y = 0; y < changed->height; ++y) {
            auto row = page->Pixels().begin() + (changed->y + y) * GlyphPage::Side + changed->x;
            std::copy_n(row, changed->width, pixels.begin() + static_cast<size_t>(y) * changed->width);
        }
        texture->Write({changed->x, changed->y, changed->width, changed->height}, pixels.data());
    }
    return {page, texture};
}

}
