/*
 * Keeps a renderer's overrides for single parts and ties it to WorldDrawing: enabling puts it on
 * the drawing list once, and the number of the last frame that showed it tells whether it is seen.
 */
#include "engine/world/Renderer.h"

#include <algorithm>

#include "engine/world/WorldDrawing.h"

namespace engine {

ShaderValues& Renderer::PartOverrides(size_t part) {
    // A part that was looked for in vain has the number -1.
    _partOverrides.resize(std::max(_partOverrides.size(), part + 1));
    // For part -1, `part + 1` wraps to 0: the list keeps its size and at() throws.
    return _partOverrides.at(part);
}

bool Renderer::HasOverrides() const {
    return !overrides.Empty() || std::any_of(_partOverrides.begin(), _partOverrides.end(),
                                             [](const ShaderValues& values) { return !values.Empty(); });
}

bool Renderer::IsSeen() const {
    WorldDrawing* drawing = WorldDrawing::Existing();
    return !drawing || _seenInFrame == drawing->_drawnFrames;
}

void Renderer::MarkSeen() {
    if (WorldDrawing* drawing = WorldDrawing::Existing()) _seenInFrame = drawing->_drawnFrames;
}

void Renderer::OnEnabled() {
    MarkSeen();
    WorldDrawing* drawing = WorldDrawing::Existing();
    // The flag stays set until WorldDrawing drops the renderer, so enabling it again before that
    // does not list it twice.
    if (drawing && !std::exchange(_isListed, true)) drawing->_renderers.push_back(this);
}

}
