/*
 * Fills one card of a reusable list with a drawn pet and offers to accept or exchange it.
 * UpdateItemData keeps a copy of the change in _change and then draws the pet, the exchange button
 * and the details from it and the pet's row. The click handlers work from that copy, so they
 * concern the entry shown last. Accepting asks first and then sends the index, while exchanging
 * opens the result popup in one of two modes.
 */
#include "client/features/pets/tabs/UICardPetChange.h"

#include "client/core/PopupParam.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/pet/LoaderPetRedrawData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/UICardPetSlot.h"
#include "client/features/pets/popups/UIPopupPetResult.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/Countdown.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardPetChange, "UI/Pet/UICardPetChange.prefab");

void UICardPetChange::Init() {
    _stats.emplace(Element("statContents"));
    Element<UICardPetSlot>("obj_iconslot")->SetType(PetUIMenu::PetChange);
    SetButtonClickHandler("btn_detail", [this] { SetActive("obj_detail", true); });
    SetButtonClickHandler("btn_detailclose", [this] { SetActive("obj_detail", false); });
    SetButtonClickHandler("btn_petcomplited", [this] { OnClickComplited(); });
    SetButtonClickHandler("btn_petchange", [this] { OnClickChangePet(); });
}

void UICardPetChange::UpdateItemData(const ListData& data) {
    const PetChangeEntry* entry = data.Get<PetChangeEntry>();
    // A card without an entry is only hidden; _change and its contents stay until the next entry
    // overwrites them.
    Object().SetActive(entry != nullptr);
    if (!entry) return;
    // The row is used below without a check. UISubPanel_PetChange keeps this rule by listing only
    // changes whose pet has a row.
    Row<PetData> row = PetRow(entry->change.petId);
    // Must be compared before _change is overwritten. A refresh of the same change leaves open
    // details open, while a card that is reused for another change closes them.
    if (entry->change.idx != _change.idx) SetActive("obj_detail", false);
    _change = entry->change;
    ShowPet(*row);
    ShowChangeButton();
    ShowDetail(*row);
}

void UICardPetChange::ShowPet(const PetData& row) {
    Element<UICardPetSlot>("obj_iconslot")->SetPet(PetUIData(row));
    SetText("lbl_petname", Localization::Get(row.PetName));
    SetText("txt_petgrade", UIUtil::ToItemGradeString(row.PetRank));
    SetImageColor("img_petgrade", UIUtil::GetPetGradeColor(row.PetRank));
    int most = DataManager::Get<LoaderPetRedrawData>().GetPetRedrawMaxCount(static_cast<int>(row.PetRank));
    // What is left of the redraws that the grade allows: with a limit of 5 and 2 used, 3 are
    // shown.
    SetText("lbl_remaincount", Localization::Format("UI_Pet_Confirm_RemainCount", most - _change.redrawCount));
}

// In both modes the choice is what it leads to.
void UICardPetChange::ShowChangeButton() {
    // Special mode decides the text, and either mode is enough to show the button. In neither mode
    // it is hidden, and the pet can only be accepted.
    bool isSpecial = PetContents::PetChangeIsSpecialMode(_change);
    SetActive("btn_petchange", isSpecial || PetContents::PetChangeIsRedrawMode(_change));
    SetActive("obj_changetext", !isSpecial);
    SetActive("obj_changetext1", isSpecial);
    auto button = Element<Button>("btn_petchange");
    // Enabled anew each time, since the countdown of an earlier entry may have disabled the button
    // of this reused card.
    UIUtil::Interactable(button, true, Element("spr_disableChange"));
    // It can still be accepted then.
    Element<Countdown>("lbl_changeremaintime")->Start(_change.expireDate, [this, button] {
        UIUtil::Interactable(button, false, Element("spr_disableChange"));
    });
}

void UICardPetChange::ShowDetail(const PetData& row) {
    constexpr size_t MostSkills = 4;
    _stats->Show(PetUIData(row));
    // Goes through all four labels, not just the pet's skills, so that none is left over from the
    // pet shown before. With two skills, labels 0 and 1 are shown and 2 and 3 hidden. A skill
    // without a buff row is hidden too.
    for (size_t i = 0; i < MostSkills; ++i) {
        Row<SkillBuff> skill =
            i < row.PetSkill.size() ? DataManager::Get<LoaderSkillBuff>().GetSkillBuff(row.PetSkill[i]) : nullptr;
        std::string key = Format("lbl_skillname{0}", i);
        SetActive(key, static_cast<bool>(skill));
        if (skill) SetText(key, Localization::Get(skill->skillBuffName));
    }
}

void UICardPetChange::OnClickComplited() {
    // The index is copied into the handler, because the card may show another change by the time
    // the player says yes.
    UIManager::Instance().ShowPopup(
        PopupYesNoParam{.title = "UI_Pet_Confirm_Btn_Popup_Title",
                        .body = "UI_Pet_Confirm_Btn_Popup_Desc",
                        .yes = "UI_Pet_Confirm_Btn_Confirm",
                        .no = "UI_Pet_Popup_Transcend_Cancel",
                        .onYes = [idx = _change.idx] { PetContents::Instance().SendPetChangeCommand(idx); }});
}

void UICardPetChange::OnClickChangePet() const {
    // Takes the whole change by value, so the popup doesn't depend on what the card shows later.
    // In special mode it gets the grade of the drawn pet and the index of the change, which tells
    // it that this is an exchange and not the reward for combinations.
    UIManager::Instance().ShowUI<UIPopupPetResult>([change = _change](UIPopupPetResult& popup) {
        if (!PetContents::PetChangeIsSpecialMode(change)) return popup.SetChangeSelectResult(change);
        popup.SetSpecialChangePetSelectResult(CellOf(PetRow(change.petId), &PetData::PetRank), change.idx);
    });
}

}
