/*
 * Lays a gauge over an element and fills it in step with a press. It stays full at the end, and
 * closing it is left to the caller.
 */
#include "client/ui/popups/UIProgressBar.h"

#include "engine/base/Clock.h"

namespace vanta {

REGISTER_KIND(UIProgressBar, "UI/Popup/UIProgressBar.prefab");

void UIProgressBar::PlaceOver(const Rectangle& element) {
    std::array<Vector3, 4> corners = element.Corners();
    // Corners are measured with scale and the size is not: 300 across at a scale of 1.5 needs a
    // size of 200.
    RectTransform().SetSize(Axis::Horizontal, (corners[2].x - corners[0].x) / Object().Scale().x);
    Object().SetPosition((corners[1] + corners[2]) / 2);
    Object().SetLast();
}

Routine UIProgressBar::Progressing(float start, float duration) {
    Ref<Image> gauge = Element<Image>("gauge");
    float fill = start / duration;
    if (start <= 0) {
        SetActive("root", false);
        co_await Seconds(HiddenTime);
        // A press of 1 second is hidden for 0.3 and then fills in 0.7, so it still ends on time.
        // From a start of 0 the duration has to be longer than HiddenTime.
        duration -= HiddenTime;
    }
    SetActive("root", true);
    for (; fill < 1; fill += Clock::FrameTime() / duration) {
        gauge->SetFill(fill);
        co_await NextFrame();
    }
    gauge->SetFill(1);
}

}
