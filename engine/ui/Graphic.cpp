#include "engine/ui/Graphic.h"

#include <algorithm>

#include "engine/base/Clock.h"

namespace engine {
namespace {

Color Between(const Color& a, const Color& b, float share) {
    return {Lerp(a.r, b.r, share), Lerp(a.g, b.g, share), Lerp(a.b, b.b, share), Lerp(a.a, b.a, share)};
}

}

void Graphic::SetColor(const Color& color) {
    if (_color == color) return;
    _color = color;
    MarkShapeStale();
}

void Graphic::FadeTo(const Color& factor, float seconds) {
    _fadeStart = Factor();
    _factor = factor;
    _fadeBegan = Clock::RealTime();
    _fadeSeconds = seconds;
    MarkCanvasStale();
}

Color Graphic::Factor() const {
    if (!(_fadeSeconds > 0)) return _factor;
    float share = static_cast<float>(Clock::RealTime() - _fadeBegan) / _fadeSeconds;
    return share >= 1 ? _factor : Between(_fadeStart, _factor, share);
}

void Graphic::SetMaterial(Asset<Material> material) {
    if (_material == material) return;
    _material = std::move(material);
    MarkCanvasStale();
}

void Graphic::MarkShapeStale() {
    MarkCanvasStale();
}

}
