/*
 * Sets up a looping list whose items show their real index, and scrolls it to fixed places by key.
 */
#include "client/tools/cheat/UITest.h"

#include <string>

#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"

namespace vanta {

REGISTER_KIND(UITest);

void UITest::OnStarted() {
    LoopScroll->OnItemUpdateEvent = OnUpdateData;
    LoopScroll->SetBaseItem(item);
    LoopScroll->Resize(ItemCount, true);
}

void UITest::OnFrame() {
    constexpr int Rounds = 5;
    const Input& input = Input::Instance();
    if (input.WentDown(Key::Q)) LoopScroll->ScrollTo(0, 0);
    if (input.WentDown(Key::W)) LoopScroll->ScrollTo(10, 0);
    // The last item of the fifth round: with 20 items this is index 99, well past ItemCount, which
    // tries the looping.
    if (input.WentDown(Key::E)) LoopScroll->ScrollTo(ItemCount * Rounds - 1, 5);
}

void UITest::OnUpdateData(int /*index*/, int realIndex, SceneObject& item) {
    item.Find<Label>(Search::WithInactive)->SetText(std::to_string(realIndex));
}

}
