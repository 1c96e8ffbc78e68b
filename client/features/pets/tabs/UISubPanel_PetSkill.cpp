/*
 * Shows the skills a pet can draw, lets the player read about them, and sends the request to draw
 * one. Init wires the cards and the button, UpdateUI copies the pet and fills them, and
 * UpdateRuneCount decides whether the button can be pressed. Picking a card changes the texts and
 * the highlight and sends nothing. The result comes back through PetContents::OnSkillDrawn, heard
 * while the panel is shown, and its outcome is held until the panel hides.
 */
#include "client/features/pets/tabs/UISubPanel_PetSkill.h"

#include <algorithm>

#include "client/core/PopupParam.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/PetHeader.h"
#include "client/features/pets/PetMaterial.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UISubPanel_PetSkill);

namespace {

// Before that it learns nothing.
constexpr int SkillLevel = 10;

}

void UISubPanel_PetSkill::Init() {
    for (int i = 0; i < MaxSkillCount; ++i) {
        _cards[i] = Element<UICardPetSkill>(Format("obj_skillslot{0}", i));
        _cards[i]->onClick = [this](int32_t buffId) { OnSelectSkill(buffId); };
    }
    SetButtonClickHandler("btn_skillup", [this] { OnClickSkillUp(); });
}

void UISubPanel_PetSkill::OnShow() {
    ListenWhileShown(PetContents::Instance().OnSkillDrawn, [this](int32_t petId, const HiddenOutcome& outcome) {
        // The player may have turned to another pet since asking, and that one must not get this
        // outcome.
        if (!_pet || _pet->PetId() != petId) return;
        _outcome = outcome;
        _outcome.OnSeen();
    });
}

void UISubPanel_PetSkill::UpdateUI(const PetUIData* pet) {
    _pet = pet ? std::optional(*pet) : std::nullopt;
    SetActive("obj_skilldisable", !_pet);
    SetActive("obj_skillenable", _pet.has_value());
    if (!_pet) return;
    Element<PetHeader>("obj_header")->Show(*_pet);
    // A pet with isRegist unset is told so whatever its level; otherwise level 9 still reads as
    // unable and level 10 as usable.
    SetText("lbl_petskillbutton", Localization::Get(!_pet->isRegist               ? "UI_Pet_NotGet"
                                                    : _pet->pk.level < SkillLevel ? "UI_PetLevelUP_PopUP_Btn_Unable"
                                                                                  : "UI_Skill_Btn_Use"));
    bool canLearn = _pet->petData->SkillNeedItemId > 0;
    SetActive("obj_skillinfobg", canLearn);
    UpdateRuneCount();
    if (canLearn) ShowSkills();
}

void UISubPanel_PetSkill::ShowSkills() {
    const std::vector<int32_t>& skills = _pet->petData->PetSkill;
    // With two skills the cards 0 and 1 are filled and 2 and 3 hidden; skills past the last card
    // are not shown.
    for (size_t i = 0; i < _cards.size(); ++i) {
        _cards[i]->Object().SetActive(i < skills.size());
        if (i < skills.size()) _cards[i]->SetData(skills[i], skills[i] == _pet->pk.selectedBuffId);
    }
    if (skills.empty()) return;
    // Comes after the cards have their data, as OnSelectSkill finds the one to highlight by its
    // buff id. A pet whose selected buff is not in the list starts on the first.
    OnSelectSkill(Contains(skills, _pet->pk.selectedBuffId) ? _pet->pk.selectedBuffId : skills.front());
}

void UISubPanel_PetSkill::OnSelectSkill(int32_t buffId) {
    Row<SkillBuff> skill = DataManager::Get<LoaderSkillBuff>().GetSkillBuff(buffId);
    if (!skill) return;
    SetText("lbl_skillname", Localization::Get(skill->skillBuffName));
    SetText("lbl_skilldesc", Localization::Get(skill->Desc));
    for (const Ref<UICardPetSkill>& card : _cards) card->SetSelect(card->PetSkillStatusEffectId() == buffId);
}

void UISubPanel_PetSkill::UpdateRuneCount() {
    if (!_pet) return;
    const PetData& row = *_pet->petData;
    bool hasItems = Element<PetMaterial>("obj_skillitem")->Show(row.SkillNeedItemId, row.SkillNeedItemCount);
    UIUtil::Interactable(Element<Button>("btn_skillup"),
                         hasItems && _pet->pk.level >= SkillLevel && !PetContents::Instance().IsGiving());
}

void UISubPanel_PetSkill::OnClickSkillUp() {
    bool hasSkill = _pet->pk.selectedBuffId > 0;
    UIManager::Instance().ShowPopup(
        PopupYesNoParam{.title = "UI_Pet_SkillResult_PopupTitle",
                        .body = hasSkill ? "UI_SystemPopUp_Pet_Beyond_2" : "UI_SystemPopUp_Pet_Beyond_1",
                        .yes = "UI_Btn_Confirm",
                        .no = "UI_Btn_Cancel",
                        .onYes = Guarded([this, row = _pet->petData] {
                            // _pet may be gone by the time of the answer, so the row travels with
                            // the question and UpdateRuneCount tests _pet itself.
                            PetContents::Instance().SendPetSkillUp(*row);
                            UpdateRuneCount();
                        })});
}

}
