#include "engine/world/Renderer.h"

#include <algorithm>

#include "engine/world/WorldDrawing.h"

namespace engine {

ShaderValues& Renderer::PartOverrides(size_t part) {
    if (part >= _partOverrides.size()) _partOverrides.resize(part + 1);
    return _partOverrides[part];
}

bool Renderer::HasOverrides() const {
    return !overrides.Empty() || std::any_of(_partOverrides.begin(), _partOverrides.end(),
                                             [](const ShaderValues& values) { return !values.Empty(); });
}

void Renderer::OnEnabled() {
    WorldDrawing* drawing = WorldDrawing::Existing();
    if (drawing && !std::exchange(_isListed, true)) drawing->_renderers.push_back(this);
}

}
