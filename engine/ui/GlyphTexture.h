#pragma once

#include <memory>

namespace engine {

class GlyphPage;
class Texture;

// The texture that shows a page with all glyphs that are on it by now. It holds a share of the page.
std::shared_ptr<Texture> TextureOf(const std::shared_ptr<GlyphPage>& page);

}
