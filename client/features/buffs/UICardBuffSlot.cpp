/*
 * Draws a buff's icon, frame and stack count; UpdateUI may run each second, so the frame is loaded
 * only when it changes.
 */
#include "client/features/buffs/UICardBuffSlot.h"

#include <utility>

#include "client/features/buffs/IntegratedBuff.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardBuffSlot, "UI/Buff/UICardBuffSlot.prefab");

namespace {

std::string_view FrameOf(const IntegratedBuff& buff) {
    // Time goes before harm: a debuff that ends by itself gets the active frame.
    if (buff.IsTimed()) return "buff_slot_active";
    return buff.IsHarmful() ? "buff_slot_debuff" : "buff_slot_passive";
}

}

void UICardBuffSlot::UpdateUI(const IntegratedBuff& buff) {
    Element<DynamicIcon>("spr_icon")->SetIcon(buff.icon);
    ShowFrame(FrameOf(buff));
    bool isStack = CellOf(buff.seData, &SkillBuff::OverlappedType) == eOverlappedType::OverlappedStackTrue;
    // A stackable buff with a count of 0 shows no number.
    SetActive("txt_stack", isStack && buff.stack > 0);
    if (isStack) SetText("txt_stack", Format("X{0}", buff.stack));
}

void UICardBuffSlot::ShowFrame(std::string_view sprite) {
    // The view may be kept because the names from FrameOf are literals, which outlive the slot.
    if (std::exchange(_frame, sprite) == sprite) return;
    auto show = Guarded([this](Asset<Sprite> frame) { SetImage("spr_slot", std::move(frame)); });
    UIManager::Instance().LoadSpriteFromAtlas(eAtlasTypes::Common, std::string(sprite), show);
}

}
