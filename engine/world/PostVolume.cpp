/*
 * Keeps each volume in the list of the world drawing while it is enabled, if there is such a
 * drawing.
 */
#include "engine/world/PostVolume.h"

#include "engine/world/WorldDrawing.h"

namespace engine {

REGISTER_KIND(PostVolume);

void PostVolume::OnEnabled() {
    if (WorldDrawing* drawing = WorldDrawing::Existing()) drawing->_postVolumes.push_back(this);
}

void PostVolume::OnDisabled() {
    if (WorldDrawing* drawing = WorldDrawing::Existing()) std::erase(drawing->_postVolumes, this);
}

}
