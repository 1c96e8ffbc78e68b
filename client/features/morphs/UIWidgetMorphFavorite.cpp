/*
 * Lets the player pick a morph without leaving the game view. It lists all morphs of the class
 * without filter or empty places and leaves choice and buttons to the picker. Unlike the window,
 * it stays open after turning and sorts anew when marks change.
 */
#include "client/features/morphs/UIWidgetMorphFavorite.h"

#include <algorithm>
#include <tuple>

#include "client/features/morphs/MorphContents.h"
#include "client/features/morphs/UIMorphWindow.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIWidgetMorphFavorite, "UI/Morph/UIWidgetMorphFavorite.prefab");

void UIWidgetMorphFavorite::Init() {
    UIMorphPicker::Init();
    SetCloseButton("btn_close");
    SetButtonClickHandler("btn_morph", [this] { TakeSelected(); });
    SetButtonClickHandler("btn_morphcancel", [] { EndMorph(); });
    SetToggleChangeHandler("toggle_morph", [this](bool isOn) {
        MarkSelected(eFavoritesType::FirstFavorites, isOn);
        // With no morph fixed any more, scrolls must not go on being used by themselves.
        if (!isOn) StopAutoUse();
    });
    SetButtonClickHandler("btn_delfavorite", [this] { MarkSelected(eFavoritesType::Favorites, false); });
    SetButtonClickHandler("btn_openui", [this] {
        // Closes only once the window is there.
        UIManager::Instance().ShowUI<UIMorphWindow>(Guarded([this](UIMorphWindow&) { Close(); }));
    });
}

void UIWidgetMorphFavorite::ListMorphs() {
    std::vector<InstanceMorphUI> morphs = MorphContents::Instance().Morphs();
    std::ranges::sort(morphs, {}, [](const InstanceMorphUI& morph) {
        int grade = static_cast<int>(morph.morphData->MorphRank);
        // Owned morphs come first, then those with the higher mark value, then the better grades.
        // The Id settles what is still equal.
        return std::tuple(!morph.isRegist, -morph.pk.favoritesType, -grade, morph.morphData->Id);
    });
    SetMorphs(std::move(morphs));
}

void UIWidgetMorphFavorite::ShowSelected() {
    UIMorphPicker::ShowSelected();
    UIUtil::Interactable(Element<Button>("btn_delfavorite"), Selected() && Selected()->Is(eFavoritesType::Favorites));
}

}
