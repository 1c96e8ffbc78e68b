/*
 * Draws a pet's grade, name and ownership and, below them, its level with a progress bar. Show
 * draws both parts from the pet's own packet, while ShowLevel takes level and experience apart
 * from it, so that a caller can draw a level on the way there without altering the pet.
 */
#include "client/features/pets/PetHeader.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(PetHeader);

namespace {

const Color HaveColor = *Color::Parse("#E86A5A");
const Color NotHaveColor = *Color::Parse("#5A6374");
const Color MaxLevelColor = *Color::Parse("#FF9F1E");

}

void PetHeader::Show(const PetUIData& pet) {
    ShowName(pet);
    ShowLevel(pet, pet.pk.level, pet.pk.exp);
}

void PetHeader::ShowName(const PetUIData& pet) {
    eItemRank rank = pet.petData->PetRank;
    SetText("lbl_grade", UIUtil::ToItemGradeString(rank));
    SetImageColor("img_grade", UIUtil::GetPetGradeColor(rank));
    SetText("lbl_name", pet.Name());
    SetImageColor("img_hearticon", pet.isRegist ? HaveColor : NotHaveColor);
    SetText("txt_ishavepet", Localization::Get(pet.isRegist ? "UI_Pet_Get" : "UI_Pet_NotGet"));
    SetActive("obj_awaken", pet.pk.isAwakening);
}

void PetHeader::ShowLevel(const PetUIData& pet, int level, int64_t exp) {
    // Without a level group the pet stands at 1 of 1 with a full bar, and the return keeps it from
    // the level table.
    if (!pet.HasLevels()) {
        SetText("lbl_petlevel", Localization::Format("UI_Pet_MinMaxLv", 1, 1));
        SetText("lbl_petexp", Localization::Get("UI_Btn_Max"));
        return Element<Image>("slr_exp")->SetFill(1);
    }
    std::string shown = Format("{0}", level);
    int maxLevel = pet.GetMaxLevel();
    // An unknown maximum of 0 also passes this test, but the coloured text is then left unused
    // below.
    if (level >= maxLevel) shown = UIUtil::ParseColorTag(shown, MaxLevelColor);
    // The table may not know its level.
    SetText("lbl_petlevel",
            maxLevel > 0 ? Localization::Format("UI_Pet_MinMaxLv", shown, maxLevel) : Localization::Get("UI_Pet_Lv"));
    PetProgress progress(pet, level, exp);
    SetText("lbl_petexp", progress.text);
    Element<Image>("slr_exp")->SetFill(progress.rate);
}

}
