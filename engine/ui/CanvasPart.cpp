#include "engine/ui/CanvasPart.h"

#include "engine/ui/Canvas.h"

namespace engine {

void CanvasPart::MarkCanvasStale() {}
void CanvasPart::OnEnabled() {}
void CanvasPart::OnDisabled() {}

}
