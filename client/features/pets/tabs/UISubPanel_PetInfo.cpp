/*
 * Shows one pet's details on a tab: header, stats, current skill and the buttons that summon it.
 * UpdateUI takes a copy of the pet and passes it on to the widgets that Init has looked up, so
 * Init has to run first. ShowSkill reads that copy and may be called only while there is a pet.
 */
#include "client/features/pets/tabs/UISubPanel_PetInfo.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/features/pets/PetSummonButtons.h"
#include "client/features/pets/UIPopupPetFavorite.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UISubPanel_PetInfo);

void UISubPanel_PetInfo::Init() {
    _header = Element<PetHeader>("obj_header");
    _stats.emplace(Element("levelStatLayoutGroup"));
    SetButtonClickHandler("btn_manange", OnClickPetManage);
}

void UISubPanel_PetInfo::UpdateUI(const PetUIData* pet) {
    _pet = pet ? std::optional(*pet) : std::nullopt;
    SetActive("obj_infocontent", _pet.has_value());
    // An id of 0 stands for no pet to summon, both when none is given and when the given one has
    // isRegist unset.
    Element<PetSummonButtons>("obj_summon")->SetPet(_pet && _pet->isRegist ? _pet->PetId() : 0);
    if (!_pet) return;
    _header->Show(*_pet);
    _stats->Show(*_pet);
    ShowSkill();
}

void UISubPanel_PetInfo::UpdateItems() {
    Element<PetSummonButtons>("obj_summon")->Refresh();
}

void UISubPanel_PetInfo::ShowSkill() {
    Row<SkillBuff> skill = DataManager::Get<LoaderSkillBuff>().GetSkillBuff(_pet->pk.selectedBuffId);
    SetActive("obj_petskillcontain", static_cast<bool>(skill));
    if (!skill) return;
    SetText("lbl_petskillname", Localization::Get(skill->skillBuffName));
    SetText("lbl_petskilldesc", Localization::Get(skill->Desc));
    Element<DynamicIcon>("img_petskillicon")->SetIcon(skill->BuffIconId);
}

void UISubPanel_PetInfo::OnClickPetManage() {
    UIManager::Instance().ShowUI<UIPopupPetFavorite>(nullptr);
}

}
