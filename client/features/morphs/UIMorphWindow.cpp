/*
 * Shows the morphs of the player's class in a grid, filtered by grade, with the name, stats and
 * model of the chosen one. A grade tab or the order button leads to ListMorphs, which filters,
 * sorts and pads the list and gives it to the base class. That calls ShowSelected here, which
 * extends the base version with the details. Changed cards only renew the views, so the grid keeps
 * its order until it is listed again.
 */
#include "client/features/morphs/UIMorphWindow.h"

#include <algorithm>
#include <tuple>

#include "client/combat/StatUtil.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/features/morphs/MorphContents.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "client/zone/objects/ZoneCharacterView.h"

namespace vanta {

REGISTER_KIND(UIMorphWindow, "UI/Morph/UIMorphWindow.prefab");

namespace {

// The list shows so many places, and whole lines.
constexpr size_t LeastPlaces = 9;
// Has to match the number of cards in a line of the grid, since ListMorphs fills lines up by it.
constexpr size_t PlacesInLine = 3;

}

void UIMorphWindow::Init() {
    // The base sets up the list that SetMorphs fills, so it comes first.
    UIMorphPicker::Init();
    IsUseBackButton = true;
    _preview = Element<ModelPreview>("render");
    _stats.emplace(Element("stat_contents"));
    _grades = Element<GradeTabs>("menuContents");
    _grades->onChoose = [this](eItemRank) { ListMorphs(); };
    for (std::string_view key : {"btn_sortinc", "btn_sortdec"}) {
        SetButtonClickHandler(key, [this] { TurnOrder(); });
    }
    SetButtonClickHandler("btn_morph", [this] {
        TakeSelected();
        Close();
    });
    SetButtonClickHandler("btn_morphcancel", [this] {
        EndMorph();
        Close();
    });
    SetToggleChangeHandler("toggle_morph", [this](bool isOn) { MarkSelected(eFavoritesType::FirstFavorites, isOn); });
    SetToggleChangeHandler("toggle_favorites", [this](bool isOn) { MarkSelected(eFavoritesType::Favorites, isOn); });
}

void UIMorphWindow::SetTopBar() {
    UITopStateBar::SetMenu(ScreenContentsType::Morph, {Localization::Get("모프")}, this, nullptr,
                           [] { UITopStateBar::SetCurrentMenu(0, false); });
}

void UIMorphWindow::OnShow() {
    SetTopBar();
    UIMorphPicker::OnShow();
    _preview->TurnBack();
}

// Before the server's list has come, CurrentMorphID gives 0 as well, so IsListed is asked first.
// Otherwise closing the window early would stop the scrolls although a morph may be fixed.
void UIMorphWindow::OnHide() {
    MorphContents* morphs = MorphContents::Existing();
    // There is none that a scroll could take by itself.
    if (morphs && morphs->IsListed() && morphs->CurrentMorphID() == 0) StopAutoUse();
}

void UIMorphWindow::ListMorphs() {
    eItemRank rank = _grades->Rank();
    // Within a single grade the order by grade has no effect, so its buttons are hidden.
    SetActive("obj_sort", rank == eItemRank::None);
    std::vector<InstanceMorphUI> morphs = MorphContents::Instance().Morphs();
    // Filtering and sorting read morphData directly, so both must come before the empty places are
    // added.
    std::erase_if(morphs, [rank](const InstanceMorphUI& morph) {
        return rank != eItemRank::None && morph.morphData->MorphRank != rank;
    });
    std::ranges::sort(morphs, {}, [this](const InstanceMorphUI& morph) {
        int grade = static_cast<int>(morph.morphData->MorphRank);
        // False sorts before true, so owned morphs lead in either order. With the best first,
        // grades 2 and 4 become -2 and -4, which puts 4 ahead. The Id settles the order within a
        // grade.
        return std::tuple(!morph.isRegist, _isBestFirst ? -grade : grade, morph.morphData->Id);
    });
    // Rounds up to whole lines and then to the least number of places. Ten morphs give (10 + 2) /
    // 3 = 4 lines and 12 places; four give 2 lines and 6 places, raised to 9. The added places
    // have no row and show as empty cards.
    size_t lines = (morphs.size() + PlacesInLine - 1) / PlacesInLine;
    morphs.resize(std::max(lines * PlacesInLine, LeastPlaces));
    SetMorphs(std::move(morphs));
}

void UIMorphWindow::TurnOrder() {
    _isBestFirst = !_isBestFirst;
    SetActive("btn_sortinc", _isBestFirst);
    SetActive("btn_sortdec", !_isBestFirst);
    ListMorphs();
}

void UIMorphWindow::ShowSelected() {
    UIMorphPicker::ShowSelected();
    ShowMark("toggle_favorites", eFavoritesType::Favorites);
    SetActive("obj_infocontent", Selected().has_value());
    // Nothing has been chosen yet, and the three calls below read the chosen row without asking.
    if (!Selected()) return;
    ShowName();
    ShowStats();
    CreateModel();
}

void UIMorphWindow::ShowName() {
    const MorphData& row = *Selected()->morphData;
    Row<CharacterBase> character = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(row.CharacterBaseId);
    Color color = UIUtil::GetItemGradeColor(row.MorphRank);
    SetText("lbl_grade", UIUtil::ToItemGradeString(row.MorphRank), color);
    SetText("lbl_name", Localization::Get(CellOf(character, &CharacterBase::CharacterName)), color);
    SetImageColor("spr_cardGrade", color);
    Element<DynamicIcon>("spr_cardtype")->SetIcon(row.MorphTypeIconId);
    SetText("lbl_cardtype", Localization::Get(row.MorphType == eMorphType::ShortType ? "근접형" : "원거리형"));
    SetActive("img_regist", Selected()->isRegist);
    SetText("lbl_regist", Localization::Get(Selected()->isRegist ? "UI_Morph_Owned" : "UI_Morph_NotOwned"));
}

void UIMorphWindow::ShowStats() {
    const StatOptions& stats = StatUtil::StatsOfBuff(Selected()->morphData->StatusEffectId);
    _stats->OnReloaded = [&stats](int index, UICardSEModule& card) { card.Set(stats[index]); };
    _stats->Reload(static_cast<int>(stats.size()));
}

// Runs on every ShowSelected, even when only the bag has changed. One model object is made on
// first need and reused, and a character that it already shows is not spawned again. Without a
// character row the stage is hidden.
void UIMorphWindow::CreateModel() {
    const MorphData& row = *Selected()->morphData;
    Row<CharacterBase> character = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(row.CharacterBaseId);
    _preview->Stage().SetActive(static_cast<bool>(character));
    if (!character) return;
    if (!_model) _model = SceneObject::Create("Morph", &_preview->Stage())->Add<ZoneCharacterView>();
    if (_model->CompareTableId(row.CharacterBaseId)) return;
    _model->Object().SetLocalScale(Vector3{1, 1, 1} * row.UIModelScale);
    _model->Spawn(row.CharacterBaseId);
}

}
