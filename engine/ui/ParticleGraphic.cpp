/*
 * Draws the particles of the system on the same object as quads of a canvas graphic. OnFrame marks
 * the shape stale while particles live, and BuildShape then brings the system up to date and adds
 * one quad for each particle, tinted with the graphic's colour.
 */
#include "engine/ui/ParticleGraphic.h"

#include <utility>

#include "engine/object/SceneObject.h"
#include "engine/particles/SoftDot.h"

namespace engine {

REGISTER_KIND(ParticleGraphic);

void ParticleGraphic::OnEnabled() {
    _system = Object().Get<ParticleSystem>();
    Graphic::OnEnabled();
}

void ParticleGraphic::OnFrame() {
    bool isAlive = _system && _system->IsActiveAndEnabled() && _system->IsAlive();
    // Once more after the last.
    if (std::exchange(_wasAlive, isAlive) || isAlive) MarkShapeStale();
}

void ParticleGraphic::BuildShape(Shape& shape) {
    if (!_system || !_system->IsActiveAndEnabled()) return;
    _system->CatchUp();
    // They move by less than a pixel, so their corners are not to be snapped to whole ones.
    shape.PixelsPerUnit();
    shape.Use(_sprite ? _sprite->GetTexture() : SoftDot());
    Rect uv = _sprite ? _sprite->UvArea() : Rect{0, 0, 1, 1};
    _system->ForEach({}, [&](Vector3 center, Vector3 right, Vector3 up, ColorBytes color) {
        auto corner = [&](float x, float y) {
            Vector3 place = center + right * x + up * y;
            // Corners run from -1 to 1 around the center, so x = -1 gives the left edge of the uv
            // area and x = 1 its right edge.
            return Shape::Corner{{place.x, place.y}, {uv.x + uv.width * (x + 1) / 2, uv.y + uv.height * (y + 1) / 2}};
        };
        shape.Add({corner(-1, -1), corner(-1, 1), corner(1, 1), corner(1, -1)}, color.Tinted(GetColor()));
    });
}

}
