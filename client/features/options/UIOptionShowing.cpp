/*
 * Ties the toggle rows of this page to `VantaOptions::showing`. A choice is written there at once,
 * and what depends on it is refreshed where needed: the player's own nameplate, the pets or the
 * top bar. ApplyOptions later applies the object as a whole. The name has a field of its own and
 * the pets take two flags, while each of the other rows stands for one flag.
 */
#include "client/features/options/UIOptionShowing.h"

#include "client/core/util/BitFlag.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"

namespace vanta {
namespace {

bool IsShown(eShowingFlag flag) {
    return BitFlag::Is(VantaOptions::showing.ShowingFlag, flag);
}

// Of the rows that stand for one flag.
eShowingFlag ShowingFlagOf(eShowingToggleOption option) {
    using enum eShowingFlag;
    switch (option) {
        using enum eShowingToggleOption;
        case MyInfo:
            return Showing_MyInfo;
        case ExpGoldEffect:
            return Showing_ExpGoldEffect;
        case OtherEffect:
            return Showing_OtherEffect;
        case CameraShake:
            return Showing_CameraShake;
        // MyName and ShowPet must be handled before this is called, or they would be taken for the
        // damage font.
        default:
            return Showing_DamageFont;
    }
}

}

void ShowingToggleContainer::SetInitValue() {
    using enum eShowingToggleOption;
    using enum eShowingFlag;
    if (option == MyName) return InitToggleState(VantaOptions::showing.ShowingMyName);
    // The sum of the two flags is the index of the toggle: 0 for no pets, 1 for the player's own,
    // 2 for those of others too.
    if (option == ShowPet) return InitToggleState(IsShown(Showing_ShowMyPet) + IsShown(Showing_ShowOtherPet));
    InitToggleState(IsShown(ShowingFlagOf(option)));
}

void ShowingToggleContainer::OnChangedToggle(int index, bool isOn) {
    using enum eShowingToggleOption;
    if (!isOn) return;
    Setting_ShowingOptions& options = VantaOptions::showing;
    if (option == MyName) {
        options.ShowingMyName = index > 0;
        if (Ref<ZoneCharacterPC> own = ZonePlayer::FindPC()) own->SetNameplate();
    } else if (option == ShowPet) {
        // Index 0 clears both flags, 1 sets only the first, 2 sets both.
        options.SetShowingFlag(eShowingFlag::Showing_ShowMyPet, index > 0);
        options.SetShowingFlag(eShowingFlag::Showing_ShowOtherPet, index > 1);
        for (const auto& [zid, character] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
            // Characters that are not players fail the cast and are passed over.
            if (auto* player = dynamic_cast<ZoneCharacterPC*>(character.Get())) player->RefreshPet();
        }
    } else {
        options.SetShowingFlag(ShowingFlagOf(option), index > 0);
        Ref<UITopStateBar> bar = UIManager::Find<UITopStateBar>();
        if (option == MyInfo && bar) bar->Refresh();
    }
}

void UIOptionShowing::Init() {
    FindPages<eShowingSubMenu>("showing");
    if (!UIOptionWindow::CanApply()) return;
    for (int i = 0; ShowingToggleContainer & row : showingToggleContainer) {
        auto option = eShowingToggleOption(i++);
        row.Init(*OwnerUI(), option, option == eShowingToggleOption::ShowPet ? 3 : 2);
    }
}

void UIOptionShowing::ApplyOptions() {
    VantaOptions::showing.Apply();
}

}
