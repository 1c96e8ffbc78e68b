#pragma once

#include <memory>

namespace engine {

class Texture;

// What particles look like unless they have a texture: white, and clear towards the edge.
const std::shared_ptr<Texture>& SoftDot();

}
