/*
 * Lets an element be dragged down by at most a fixed length and reports when it is let go at the
 * very bottom. Drags before Ready are ignored, as the two end positions are not known yet.
 */
#include "client/features/tutorial/DragTutorialComponent.h"

#include <algorithm>

#include "client/core/sound/SoundManager.h"
#include "engine/ui/Rectangle.h"

namespace vanta {

REGISTER_KIND(DragTutorialComponent);

void DragTutorialComponent::Ready() {
    constexpr float PullLength = 10;
    _normalPosition = Element().AnchoredPosition();
    _autoPosition = _normalPosition - Vector2{0, PullLength};
    _isReady = true;
}

void DragTutorialComponent::OnDrag(PointerEvent& event) {
    if (!_isReady) return;
    float down = Element().FromScreen(event.pressPosition).y - Element().FromScreen(event.position).y;
    // From a y of 50, a pull of 4 gives 46 and one of 25 stops at 40; pulling up leaves it at 50.
    Element().SetAnchoredPosition(
        {_normalPosition.x, std::clamp(_normalPosition.y - down, _autoPosition.y, _normalPosition.y)});
}

void DragTutorialComponent::OnDragEnd(PointerEvent&) {
    constexpr int AutoUseSound = 100018;
    if (!_isReady) return;
    // Exact comparison works because the clamp returns the lower bound itself.
    bool isPulled = Element().AnchoredPosition() == _autoPosition;
    // So that the player can try again.
    Element().SetAnchoredPosition(_normalPosition);
    if (!isPulled) return;
    onEndDrag(true);
    SoundManager::PlaySound(AutoUseSound);
}

}
