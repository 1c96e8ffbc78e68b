/*
 * Follows a character's health and switches on the one screen that fits it. SetPC subscribes to
 * the status event and draws the current state at once; later events and each new show end in
 * UpdateHP, which picks the screen.
 */
#include "client/features/hud/UIWidgetDeadScreenMask.h"

#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIWidgetDeadScreenMask, "UI/HUD/UIWidgetDeadScreenMask.prefab");

namespace {

// Shares of the whole health, from which on the screens are shown.
constexpr float MaskGrades[] = {0.25f, 0.15f, 0.05f};

}

void UIWidgetDeadScreenMask::ShowForPC() {
    UIManager::Instance().ShowUI<UIWidgetDeadScreenMask>([](UIWidgetDeadScreenMask& mask) { mask.SetPC(); });
}

void UIWidgetDeadScreenMask::SetPC() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    auto update = Guarded([this](const CharacterStatus& status) { UpdateHP(status); });
    _health = pc->CharacterStatus.OnPCStatEvent.Subscribe(update);
    UpdateHP(pc->CharacterStatus);
}

void UIWidgetDeadScreenMask::Init() {
    for (size_t i = 0; i < _screens.size(); ++i) {
        _screens[i] = Element(Format("obj_screen_{0}", i));
        _screens[i]->SetActive(false);
    }
}

void UIWidgetDeadScreenMask::OnShow() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (pc && _health.Active()) UpdateHP(pc->CharacterStatus);
}

void UIWidgetDeadScreenMask::UpdateHP(const CharacterStatus& status) {
    int grade = -1;
    // Counts the thresholds reached: at a rate of 0.1, both 0.25 and 0.15 count, so the grade goes
    // from -1 to 1, the middle screen. Above 0.25 it stays -1 and no screen is active.
    for (float least : MaskGrades) grade += status.HPRate() <= least;
    for (int i = 0; i < std::ssize(_screens); ++i) _screens[i]->SetActive(i == grade);
    if (grade >= 0) Object().SetActive(true);
}

}
