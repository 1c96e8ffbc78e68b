#pragma once

#include <functional>
#include <optional>

#include "client/features/pets/PetUIData.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A pet on the background of its grade, wherever one is shown.
class UICardPetSlot : public UICard, public IReusableItem {
public:
    std::function<void(UICardPetSlot&)> onClick;
    // For a list: it shows a pet now, or the same one anew.
    std::function<void(UICardPetSlot&)> onUpdated;

    // What it tells of the pet: in the lists of the pet window all that matters there, elsewhere only what it is. For
    // PetFavorite also its level, and whether it is out.
    void SetType(PetUIMenu listType) { _listType = listType; }
    // Without one the card is an empty place.
    void SetPet(std::optional<PetUIData> pet);
    // A PetUIData.
    void UpdateItemData(const ListData& data) override;
    const std::optional<PetUIData>& Pet() const { return _pet; }
    // All its marks again.
    void UpdateUI();

    void SetSelect(bool isSelected) { SetActive("obj_select", isSelected); }
    // Dims it, or not, whatever its type says.
    void SetDisabled(bool isDisabled) { SetActive("obj_disable", isDisabled); }
    // How many copies are left, in place of those that the player has.
    void SetStack(int count);

protected:
    void Init() override;

private:
    bool IsListed() const { return _listType < PetUIMenu::PetCombine; }
    bool HasRedDot() const;
    bool IsDisabled() const;
    void ShowLevel();

    PetUIMenu _listType = PetUIMenu::PetInfo;
    std::optional<PetUIData> _pet;
};

}
