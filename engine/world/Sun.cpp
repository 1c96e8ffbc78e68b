/*
 * Lists a sun with WorldDrawing while it is enabled; the first one lights cameras without a light
 * of their own.
 */
#include "engine/world/Sun.h"

#include "engine/world/WorldDrawing.h"

namespace engine {

REGISTER_KIND(Sun);

void Sun::OnEnabled() {
    if (WorldDrawing* drawing = WorldDrawing::Existing()) drawing->_suns.push_back(this);
}

void Sun::OnDisabled() {
    if (WorldDrawing* drawing = WorldDrawing::Existing()) std::erase(drawing->_suns, this);
}

}
