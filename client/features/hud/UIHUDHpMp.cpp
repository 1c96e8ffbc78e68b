/*
 * Draws health and mana from the character's stat events. Refresh draws once and then subscribes,
 * and OnStatUpdate passes the numbers to the two gauges, which skip what they already show.
 * SetStatDirty makes them forget it, so that the next update writes everything.
 */
#include "client/features/hud/UIHUDHpMp.h"

#include "client/core/util/BitFlag.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIHUDHpMp, "UI/HUD/UIHUDHpMp.prefab");

void UIHUDHpMp::Refresh() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc || !IsActiveAndEnabled()) return;
    OnStatUpdate(pc->CharacterStatus);
    _stats = pc->CharacterStatus.OnPCStatEvent.Subscribe(
        Guarded([this](const CharacterStatus& status) { OnStatUpdate(status); }));
}

void UIHUDHpMp::SetStatDirty() {
    // No real value is -1, so the next Show cannot take its numbers for unchanged.
    for (Gauge* gauge : {&_hp, &_mp}) gauge->value = gauge->maximum = -1;
}

void UIHUDHpMp::OnClickCharacterDetail() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // A copy in another window has that window's draw type and stops here, as does a dead
    // character.
    if (!pc || pc->Dead() || _canvasDrawType != eUIDrawType::HUD) return;
    UIManager::Instance().ToggleUI<UIWidgetStatEquips>();
}

void UIHUDHpMp::Init() {
    _hp = {.fill = Element<Image>("img_hp"), .text = Element<Label>("text_hp")};
    _mp = {.fill = Element<Image>("img_mp"), .text = Element<Label>("text_mp")};
    SetButtonClickHandler(TutorialPanel, [this] { OnClickCharacterDetail(); });
}

void UIHUDHpMp::OnStatUpdate(const CharacterStatus& status) {
    if (!ZonePlayer::FindPC()) return;
    bool hasNumbers = BitFlag::Is(VantaOptions::showing.ShowingFlag, eShowingFlag::Showing_MyInfo);
    for (const Gauge* gauge : {&_hp, &_mp}) gauge->text->Object().SetActive(hasNumbers);
    // While this flag is set, the current health is kept from the player, but the maximum stays
    // visible.
    if (ZonePlayer::Instance().HasAbnormalFlag(eBuffConfig::HpUIShow)) {
        _hp.Hide(status.MaxHP());
    } else {
        _hp.Show(status.HP(), status.MaxHP());
    }
    _mp.Show(status.MP(), status.MaxMP());
}

void UIHUDHpMp::Gauge::Show(int32_t newValue, int32_t newMaximum) {
    // The maximum can change alone, so both are compared.
    if (value == newValue && maximum == newMaximum) return;
    value = newValue;
    maximum = newMaximum;
    text->SetText(Format("{0} / {1}", value, maximum));
    // 150 of 200 fills 0.75. A maximum of 0 leaves the bar empty instead of dividing by zero.
    fill->SetFill(maximum > 0 ? static_cast<float>(value) / static_cast<float>(maximum) : 0);
}

void UIHUDHpMp::Gauge::Hide(int32_t newMaximum) {
    // Makes the next Show write again, even if health is the same as before it was hidden.
    value = -1;
    text->SetText(Format("??? / {0}", newMaximum));
    fill->SetFill(0);
}

}
