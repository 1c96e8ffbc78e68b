/*
 * Moves one frame onto the graphic it is given and fits it to that width, or hides it and moves it
 * back to the billboard canvas.
 */
#include "client/features/hud/nameplates/UINameplatePicking.h"

#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UINameplatePicking, "UI/Nameplate/UINameplatePicking.prefab");

void UINameplatePicking::AttachMark(Ref<Graphic> target, const Color& color) {
    if (!target) return;
    // A label counts by its text, since its rectangle may be wider: text 80 and extra 20 give a
    // frame of 100.
    Ref<Label> label = target->Object().Get<Label>();
    float width = label ? label->PreferredWidth() : target->Element().Width();
    Object().SetParent(&target->Object(), Placing::KeepLocal);
    RectTransform().SetAnchoredPosition(_offset);
    RectTransform().SetSizeDelta({width + _extraWidth, RectTransform().SizeDelta().y});
    _imgPicking->SetColor(color);
    Object().SetActive(true);
}

void UINameplatePicking::DetachMark() {
    // Leaves the target, so the frame does not go along with a plate that is reused.
    Object().SetParent(UIManager::Instance().GetBillboardCanvas(), Placing::KeepLocal);
    Object().SetActive(false);
}

void UINameplatePicking::Detach() {
    if (Ref<UINameplatePicking> mark = UIManager::Find<UINameplatePicking>()) mark->DetachMark();
}

void UINameplatePicking::Init() {
    _imgPicking = Element<Image>("imgPicking");
    if (Ref<UIEventObjectMeta> meta = GetUIEventObjectMeta("pickingdata")) {
        _offset = meta->metaVector2;
        _extraWidth = meta->metaFloat;
    }
}

}
