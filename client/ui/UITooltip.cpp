/*
 * Shows one shared tooltip next to a target and takes it away when the target no longer fits. A
 * request goes through the UI manager, which hands over the tooltip; the Show routine then waits a
 * frame unseen, places the box and may start the closing timer. Meanwhile OnFrame compares the
 * target with what was recorded at the request. Visibility is a matter of alpha, so the tooltip
 * can be active and still unseen.
 */
#include "client/ui/UITooltip.h"

#include <algorithm>

#include "client/ui/NewTouch.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "engine/input/Input.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

REGISTER_KIND(UITooltip, "UI/Inventory/UITooltip.prefab");

namespace {

constexpr float AutoCloseDealyTime = 3;

// A target that is no item slot passes; a slot needs an item that has its data.
bool HasSomethingToTell(const Ref<Rectangle>& target) {
    if (!target) return false;
    Ref<UICardItemSlot> slot = target->Object().Get<UICardItemSlot>();
    return !slot || (slot->Item() && slot->Item()->itemData());
}

// 0 unless it is the slot of one.
int ItemIdOn(const Rectangle& target) {
    Ref<UICardItemSlot> slot = target.Object().Get<UICardItemSlot>();
    return slot && slot->Item() ? slot->Item()->itemId : 0;
}

}

void UITooltip::ShowTooltip(std::string text, Ref<Rectangle> target, PosType posType, bool inScreen, bool autoClose) {
    if (!IsActiveShowAndHide || !UIManager::Existing()) return;
    UIManager::Instance().CreateUIAsync<UITooltip>([=, text = std::move(text)](UITooltip& tooltip) {
        // Checked here and not at the request, because the slot may have been emptied by the time
        // the tooltip is ready.
        if (!HasSomethingToTell(target)) return HideTooltip();
        tooltip._target = target;
        tooltip._itemId = ItemIdOn(*target);
        tooltip.SetText("lbl_tooltip", text);
        tooltip.Object().SetLast();
        tooltip.Object().SetActive(true);
        tooltip.StartRoutine(tooltip._processTooltip, tooltip.Show(posType, inScreen, autoClose));
    });
}

void UITooltip::HideTooltip() {
    Ref<UITooltip> tooltip = UIManager::Find<UITooltip>();
    if (IsActiveShowAndHide && tooltip) tooltip->Close();
}

bool UITooltip::IsVisibleTooltip() {
    Ref<UITooltip> tooltip = UIManager::Find<UITooltip>();
    return tooltip && tooltip->IsActive() && tooltip->Object().Get<FadeGroup>()->Alpha() != 0;
}

void UITooltip::Init() {
    _box = Element<Rectangle>("obj_bg");
    // Also adds the FadeGroup whose alpha IsVisibleTooltip reads.
    SetVisible(false);
}

void UITooltip::OnFrame() {
    if (!_target || !_target->Object().IsActive() || ItemIdOn(*_target) != _itemId) return HideTooltip();
    // The touch that has just asked for it does not count.
    bool isLeft = NewTouch::IsBeside(*_box) && IsVisibleTooltip();
    if (isLeft || Input::Instance().WentDown(Key::Escape)) HideTooltip();
}

Routine UITooltip::Show(PosType posType, bool inScreen, bool autoClose) {
    SetVisible(false);
    // Until the target stands where it will.
    co_await NextFrame();
    // The target may have gone during the frame just waited for.
    if (!_target) co_return;
    Vector2 position = CalculatePosition(posType, inScreen);
    _box->Object().SetPosition({position.x, position.y, 0});
    SetVisible(true);
    if (!autoClose) co_return;
    co_await Seconds(AutoCloseDealyTime);
    HideTooltip();
}

Vector2 UITooltip::CalculatePosition(PosType posType, bool inScreen) const {
    std::array<Vector3, 4> target = _target->Corners();
    std::array<Vector3, 4> box = _box->Corners();
    // Corner 0 is the lower left and corner 2 the upper right. For a target from (100, 200) to
    // (180, 240) and a 60 by 20 box, half is (30, 10), so Top gives (140, 250) and Bottom (140,
    // 190).
    Vector3 half = (box[2] - box[0]) / 2;
    float middle = (target[0].x + target[2].x) / 2;
    Vector3 at = posType == PosType::Top      ? Vector3{middle, target[2].y + half.y}
                 : posType == PosType::Bottom ? Vector3{middle, target[0].y - half.y}
                                              : target[3];
    if (inScreen) {
        std::array<Vector3, 4> screen = RectTransform().Corners();
        // Keeps the whole box inside by holding its centre half a box from the edges. The lower
        // left limit is applied last, so it wins if the box is larger than the screen.
        at = Max(screen[0] + half, Min(at, screen[2] - half));
    }
    return {at.x, at.y};
}

void UITooltip::SetVisible(bool visible) {
    Object().GetOrAdd<FadeGroup>()->SetAlpha(visible ? 1 : 0);
}

}
