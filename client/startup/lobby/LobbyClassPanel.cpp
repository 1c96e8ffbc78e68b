/*
 * Fills the class description of the creation window from the class tables. SetInfoClass writes
 * the fixed texts and then offers the tiers and strengths as toggles, each with a function that
 * shows its details. Offer runs the first choice's function at once, so the detail fields match
 * the new class before the player touches a toggle. Init has to come first, since the other
 * methods reach their elements through the window it stores.
 */
#include "client/startup/lobby/LobbyClassPanel.h"

#include "client/core/sound/SoundManager.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/character/LoaderLobbyClassData.h"
#include "client/startup/lobby/LobbyStrings.h"
#include "client/ui/UIManager.h"
#include "engine/ui/Toggle.h"

namespace vanta {

void LobbyClassPanel::Init(UIBase& window) {
    _window = &window;
    _panel = {window, "_group", "_CreateBG"};
}

void LobbyClassPanel::SetInfoClass(int32_t characterBaseId) {
    eCharacterClass type = ClassOfCharacter(characterBaseId);
    _window->SetText("txtDiscription", LobbyStrings::GetDescriptionLocalKey(type));
    _window->SetText("txtUseWeapon", LobbyStrings::GetUseWeaponLocalKey(type));
    // The graph picture is named after the base class, so the tiers of one line share a picture.
    eCharacterClass base = ClassOfCharacter(DataManager::Get<LoaderClassData>().GetBaseClassId(characterBaseId));
    ShowLobbySprite(_window->Element<Image>("imgStatus"), "chcreate_graph_" + ToLower(EnumName(base)));
    if (Row<LobbyClassData> row = DataManager::Get<LoaderLobbyClassData>().GetLobbyClassData(type)) {
        _window->SetText("lbl_StatTitle", Localization::Get(row->StatTitle));
        _window->SetText("lbl_StatDesc", Localization::Get(row->StatDesc));
    }
    ShowTiers(characterBaseId);
    ShowAbillities(type);
}

void LobbyClassPanel::FadeIn() {
    _panel.FadeIn(1);
    _window->Element<Toggle>("job_toggle_0")->SetOn(true);
}

void LobbyClassPanel::ShowTiers(int32_t characterBaseId) {
    // The row is found by its base class. For an id that is no base class the toggles stay as they
    // were.
    Row<ClassData> row =
        DataManager::Get<LoaderClassData>().GetClassData().First(&ClassData::BaseClassId, characterBaseId);
    if (!row) return;
    const int32_t tiers[MaxUpgradeJobCount] = {row->BaseClassId, row->FirstClassId, row->SecondClassId};
    for (int i = 0; i < MaxUpgradeJobCount; ++i) {
        auto show = [this, type = ClassOfCharacter(tiers[i])] {
            ShowLobbySprite(_window->Element<Image>("charIcon"), LobbyStrings::GetClassIconPath(type));
            _window->SetText("txt_classname", LobbyStrings::GetClassName(type));
        };
        // A tier id of 0 or less means there is no such tier. The empty function makes Offer hide
        // the toggle.
        Offer("job_toggle_{0}", i, tiers[i] > 0 ? show : std::function<void()>());
    }
}

void LobbyClassPanel::ShowAbillities(eCharacterClass type) {
    int index = 0;
    for (const auto& info : DataManager::Get<LoaderLobbyClassData>().GetIconInfo(type)) {
        UIManager::Instance().LoadIconSpriteAsync(info.icon,
                                                  _window->Element<Image>(Format("abillity_icon_{0}", index)));
        // The index goes up only here, after the icon above has used it, so that icon and toggle
        // carry the same number.
        Offer("abillity_obj_{0}", index++, [this, info] {
            _window->SetText("abillity_name_title", Localization::Get(info.title));
            _window->SetText("abillity_name_desc", Localization::Get(info.desc));
        });
    }
}

void LobbyClassPanel::Offer(std::string_view keyPattern, int index, std::function<void()> show) {
    Ref<Toggle> toggle = _window->Element<Toggle>(Format(keyPattern, index));
    toggle->Object().SetActive(show != nullptr);
    if (!show) return;
    UIBaseFunction::SetToggleChangeHandler(toggle, [this, show](bool on) {
        // Changing the choice also switches the old toggle off, and that change must not show
        // anything.
        if (!on) return;
        // While the panel is hidden its toggles are set by code, and no sound should be heard.
        if (IsShowing()) SoundManager::PlaySound(LobbyChoiceSound);
        show();
    });
    if (index != 0) return;
    toggle->SetOnSilently(true);
    // Called directly rather than through the handler, so the details are filled in without the
    // choice sound.
    show();
}

}
