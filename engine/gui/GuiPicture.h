#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/graphics/Mesh.h"

namespace engine {

class Texture;

// Draws what the library has made of the latest frame.
class GuiPicture {
public:
    // For the library, which knows textures by their addresses. Keeps it until it is taken.
    void* Use(const std::shared_ptr<Texture>& texture);
    // To be held until the next frame is drawn, so that whoever uses the same again need not load it anew.
    std::vector<std::shared_ptr<Texture>> TakeTextures() { return std::exchange(_textures, {}); }

    void Draw();

private:
    Mesh _mesh{Mesh::Use::Rewritten};
    std::vector<std::shared_ptr<Texture>> _textures;
};

}
