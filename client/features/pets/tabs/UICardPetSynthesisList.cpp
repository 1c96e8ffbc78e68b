/*
 * Draws one unit of pets that are to be combined, with the grades before and after. It keeps no
 * list of its own: the owner passes the pets to SetPets after each change, and learns through
 * OnCancel which place was touched.
 */
#include "client/features/pets/tabs/UICardPetSynthesisList.h"

#include <algorithm>

#include "client/features/pets/PetContents.h"
#include "client/features/pets/UICardPetSlot.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardPetSynthesisList);

void UICardPetSynthesisList::Init() {
    for (int i = 0; i < static_cast<int>(PetContents::PetsPerUnit); ++i) {
        Ref<UICardPetSlot> slot = Element<UICardPetSlot>(Format("obj_slot{0}", i));
        slot->SetType(PetUIMenu::PetCombineRegist);
        slot->onClick = [this, i](UICardPetSlot& card) {
            // An empty slot has nothing to cancel, so the place reported always held a pet when
            // the card was drawn.
            if (card.Pet() && OnCancel) OnCancel(i);
        };
    }
}

void UICardPetSynthesisList::SetPets(const std::vector<int32_t>& petIds) {
    Row<PetData> first = petIds.empty() ? nullptr : PetRow(petIds.front());
    for (int i = 0; i < static_cast<int>(PetContents::PetsPerUnit); ++i) {
        // Places past the end are cleared, so a shorter list leaves nothing behind from the longer
        // one before it.
        Row<PetData> row = i < std::ssize(petIds) ? PetRow(petIds[i]) : nullptr;
        Element<UICardPetSlot>(Format("obj_slot{0}", i))
            ->SetPet(row ? std::optional(PetContents::Instance().ViewOf(*row)) : std::nullopt);
        SetActive(Format("obj_lineeff{0}", i), static_cast<bool>(row));
    }
    // Only a full unit gets this effect. The grades come from the first pet alone, as the owner
    // lets only one grade in.
    SetActive("obj_eff", petIds.size() == PetContents::PetsPerUnit);
    SetActive("obj_grade", static_cast<bool>(first));
    if (first) ShowGrades(first->PetRank);
}

void UICardPetSynthesisList::ShowGrades(eItemRank rank) {
    // The highest grade has none above it, so Myth stands on both sides.
    eItemRank next = std::min(eItemRank{static_cast<int>(rank) + 1}, eItemRank::Myth);
    SetText("txt_leftgrade", UIUtil::ToItemGradeString(rank));
    SetText("txt_rightgrade", UIUtil::ToItemGradeString(next));
    SetImageColor("img_leftgrade", UIUtil::GetItemGradeColor(rank));
    SetImageColor("img_rightgrade", UIUtil::GetItemGradeColor(next));
}

}
