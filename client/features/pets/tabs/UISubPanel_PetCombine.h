#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "client/features/pets/UIPetSubPanel.h"

namespace vanta {

class UICardPetSynthesisList;

// Makes one pet of three, up to nine times at once. All of them have the same grade.
class UISubPanel_PetCombine : public UIPetSubPanel {
public:
    void UpdateUI(const PetUIData*) override { Refresh(); }
    void OnChangeGradeMenu(eItemRank rank) override { _rank = rank; }

    // One copy of it is to be combined.
    void OnClickSlot(int32_t petId);
    // How many copies of it are to be combined.
    int GetRegistPetCount(int32_t petId) const;

protected:
    void Init() override;
    void OnShow() override;

private:
    void Refresh() override;
    // What the player gains by combining again and again.
    void RefreshCombineReward();

    bool AddCard(int32_t petId);
    void OnClickCancel(size_t unit, size_t place);
    void OnClickAuto();
    void OnClickCombine();
    void OnClickACCReward() const;
    // The lowest one, or the one whose pets are listed, if there are enough of them.
    eItemRank FindCombinableGrade() const;

    eItemRank _rank{};
    // None is empty.
    std::vector<PetCompositeUnit> _units;
    std::array<Ref<UICardPetSynthesisList>, 9> _cards;
};

}
