/*
 * Feeds a pet to raise its level and awakens it once it has grown far enough. UpdateUI keeps a
 * copy of the pet and picks one of three states: no pet, growing, or ready for the awakening.
 * Feeding sends a request through PetContents; the level shown moves on only when UpdateUI brings
 * the pet again, and for the same pet the bar then climbs in the routine Rise instead of jumping.
 * Meanwhile _level is what the bar shows and can lag behind the level in _pet. ShowGrowth,
 * ShowLevel and UpdateButtonState read _pet unchecked, so their callers have to make sure there is
 * one.
 */
#include "client/features/pets/tabs/UISubPanel_PetLevel.h"

#include <algorithm>
#include <ranges>

#include "client/core/PopupParam.h"
#include "client/core/text/Localization.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/PetMaterial.h"
#include "client/features/pets/UICardPetSlot.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UISubPanel_PetLevel);

void UISubPanel_PetLevel::Init() {
    _header = Element<PetHeader>("obj_header");
    _stats.emplace(Element("levelStatGroup"));
    _awakenedStats.emplace(Element("awakenStatLayoutGroup"));
    for (int i = 0; i < std::ssize(_buttons); ++i) {
        _buttons[i] = Element<PetLevelButton>(Format("obj_levelupmaterial{0}", i));
        _buttons[i]->SetFood(i + 1);
        _buttons[i]->onFeed = [this](const PetFood& food) { return Feed(food, 1); };
    }
    SetButtonClickHandler("btn_autolevelup", [this] { OnClickAutoLevelUp(); });
    SetButtonClickHandler("btn_awaken", [this] { OnClickAwaken(); });
}

void UISubPanel_PetLevel::UpdateUI(const PetUIData* pet) {
    // Compared before _pet is overwritten. OnHide empties _pet, so the first update after hiding
    // shows the true level without a climb.
    bool isSamePet = pet && _pet && _pet->PetId() == pet->PetId();
    _pet = pet ? std::optional(*pet) : std::nullopt;
    // A climb for the previous data must end first, as Rise reads _pet anew on each pass and would
    // go on with another pet or none.
    _rising.Stop();
    SetActive("eff_level_fill", false);
    bool isGrown = _pet && _pet->CanAwaken() && _pet->IsMaxLevel();
    SetActive("obj_leveldisable", !_pet);
    SetActive("obj_levelenable", _pet && !isGrown);
    SetActive("obj_petawaken", isGrown);
    onShowModel(isGrown);
    if (!_pet) return;
    if (isGrown) ShowAwakening();
    // After the awakening its levels go on from there.
    ShowGrowth(isSamePet && !isGrown);
}

void UISubPanel_PetLevel::ShowGrowth(bool isSamePet) {
    Ref<UICardPetSlot> card = Element<UICardPetSlot>("obj_levelcard");
    card->SetType(PetUIMenu::PetPopupResult);
    card->SetPet(_pet);
    _header->ShowName(*_pet);
    _stats->ShowNext(*_pet, false);
    // _level and the bar keep their old values here, since Rise starts from them.
    if (isSamePet && _pet->HasLevels()) return StartRoutine(_rising, Rise());
    SetActive("obj_levelupeffect", false);
    ShowLevel(_pet->pk.level, _pet->pk.exp);
}

void UISubPanel_PetLevel::ShowLevel(int level, int64_t exp) {
    _level = level;
    _header->ShowLevel(*_pet, level, exp);
    UpdateButtonState();
}

Routine UISubPanel_PetLevel::Rise() {
    Ref<Image> bar = _header->Element<Image>("slr_exp");
    float goal = PetProgress(*_pet, _pet->pk.level, _pet->pk.exp).rate;
    SetActive("eff_level_fill", true);
    // From level 3 at 0.8 to level 5 at 0.4 the bar fills up, shows level 4 from nothing, fills up
    // again, shows level 5 and stops at 0.4. The goal counts only once _level has caught up, so a
    // goal below the current fill does not end the climb early.
    while (true) {
        bar->SetFill(bar->Fill() + Clock::FrameTime() * _expSpeed);
        if (_level >= _pet->pk.level && bar->Fill() >= goal) break;
        if (bar->Fill() >= 1) {
            ShowLevel(_level + 1, 0);
            // Switched off and on again so that the effect restarts with each level.
            SetActive("obj_levelupeffect", false);
            SetActive("obj_levelupeffect", true);
        }
        co_await NextFrame();
    }
    SetActive("eff_level_fill", false);
    // The last frame can carry the bar past the goal, so the exact values are set at the end.
    ShowLevel(_pet->pk.level, _pet->pk.exp);
}

void UISubPanel_PetLevel::ShowAwakening() {
    const PetData& row = *_pet->petData;
    Element<PetHeader>("obj_awakenheader")->Show(*_pet);
    Element<PetMaterial>("obj_awakenitem")->Show(row.TranscendNeedItemId, row.TranscendRequireCount);
    UIUtil::Interactable(Element<Button>("btn_awaken"), _pet->IsReadyToAwaken() && !PetContents::Instance().IsGiving());
    _awakenedStats->ShowNext(*_pet, true);
}

void UISubPanel_PetLevel::UpdateItems() {
    if (!_pet) return;
    for (const Ref<PetLevelButton>& button : _buttons) button->UpdateStock();
    UpdateButtonState();
    if (Element("obj_petawaken")->IsActive()) ShowAwakening();
}

void UISubPanel_PetLevel::UpdateButtonState() {
    bool isFinished = _pet->IsMaxLevel() || _pet->GetMaxLevel() == 0;
    bool canLearn = _pet->isRegist && !isFinished;
    SetText("lbl_levelup", Localization::Get(isFinished       ? "UI_UIScreenQuesttalkPortrait_Complete_Btn"
                                             : _pet->isRegist ? "UI_PetLevelUP_PopUP_Btn_LevelUP"
                                                              : "UI_Pet_NotGet"));
    // Beyond the usual levels it takes what there is, even if that does not complete one.
    bool isBeyond = _pet->pk.level >= _pet->GetMaxLevel(false) && _pet->petData->TranscendNeedItemId > 0;
    UIUtil::Interactable(Element<Button>("btn_autolevelup"),
                         canLearn && (isBeyond || HasFoodForLevel()) && !PetContents::Instance().IsGiving());
    for (const Ref<PetLevelButton>& button : _buttons) button->SetWanted(canLearn);
}

bool UISubPanel_PetLevel::HasFoodForLevel() const {
    int64_t exp = 0;
    for (const Ref<PetLevelButton>& button : _buttons) {
        for (const PetFood& food : button->Food()) exp += food.Stock() * food.exp;
    }
    return exp >= _pet->NeededExp();
}

AwaitedReply UISubPanel_PetLevel::Feed(const PetFood& food, int64_t count) {
    // The bar hurries where one item makes up half a level.
    _expSpeed = _pet->LevelSpan() < 2 * food.exp ? 2 : 1;
    AwaitedReply reply = PetContents::Instance().SendPetExpUp(_pet->PetId(), food.itemId, static_cast<int32_t>(count));
    UpdateButtonState();
    return reply;
}

// The best food comes first, and no more than the level takes.
void UISubPanel_PetLevel::OnClickAutoLevelUp() {
    if (_rising.Running()) return;
    int64_t needed = _pet->NeededExp();
    for (const Ref<PetLevelButton>& button : std::views::reverse(_buttons)) {
        for (const PetFood& food : button->Food()) {
            // Rounds up, so the last item may overshoot. With 250 needed and two items of 100 in
            // stock, both go and 50 are left; items of 30 then give (50 + 29) / 30 = 2 and leave
            // -10, after which further foods come to 0 or less and are skipped.
            int64_t count = std::min(food.Stock(), (needed + food.exp - 1) / food.exp);
            if (count <= 0) continue;
            needed -= count * food.exp;
            Feed(food, count);
        }
    }
}

void UISubPanel_PetLevel::OnClickAwaken() {
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = "UI_PetLevelUP_PopUP_Btn_Beyond",
                                                    .body = "UI_Pet_Popup_Transcend_desc",
                                                    .yes = "UI_Pet_Popup_Transcend_Ok",
                                                    .no = "UI_Pet_Popup_Transcend_Cancel",
                                                    .onYes = Guarded([this, row = _pet->petData] {
                                                        // The row is captured by itself, because the panel
                                                        // may have been hidden, and _pet emptied, while the
                                                        // question was open.
                                                        PetContents::Instance().SendPetAwaken(*row);
                                                        if (_pet) ShowAwakening();
                                                    })});
}

}
