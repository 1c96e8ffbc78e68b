#include "engine/ui/GlyphTexture.h"

#include "engine/graphics/Texture.h"
#include "engine/text/GlyphPage.h"

namespace engine {

std::shared_ptr<Texture> TextureOf(const std::shared_ptr<GlyphPage>& page) {
    if (!page->texture) {
        page->texture = std::make_shared<Texture>(GlyphPage::Side, GlyphPage::Side, TextureFormat::Alpha8);
    }
    auto* texture = static_cast<Texture*>(page->texture.get());
    if (std::optional<PageArea> changed = page->TakeChanged()) {
        // Both begin with their first row, whichever way up they call it. Whole rows lie in one piece already.
        texture->Write({0, changed->y, GlyphPage::Side, changed->height},
                       &page->Pixels()[static_cast<size_t>(changed->y) * GlyphPage::Side]);
    }
    return {page, texture};
}

}
