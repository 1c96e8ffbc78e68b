/*
 * Declares the tab on which a pet draws its skills: it holds a copy of the pet, a fixed set of
 * cards, and the last outcome, which is dropped on hiding.
 */
#pragma once

#include <array>
#include <optional>

#include "client/features/pets/UIPetSubPanel.h"
#include "client/features/pets/tabs/UICardPetSkill.h"
#include "client/ui/HiddenOutcome.h"

namespace vanta {

// Gives a pet another skill. Which one is up to chance.
class UISubPanel_PetSkill : public UIPetSubPanel {
public:
    void UpdateUI(const PetUIData* pet) override;
    void UpdateItems() override { UpdateRuneCount(); }

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override { _outcome = {}; }

private:
    // Init looks up obj_skillslot0 to obj_skillslot3 by this number.
    static constexpr int MaxSkillCount = 4;

    void ShowSkills();
    // Tells what it does.
    void OnSelectSkill(int32_t buffId);
    void UpdateRuneCount();
    void OnClickSkillUp();

    std::optional<PetUIData> _pet;
    std::array<Ref<UICardPetSkill>, MaxSkillCount> _cards;
    HiddenOutcome _outcome;
};

}
