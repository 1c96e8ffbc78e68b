#pragma once

#include <array>
#include <optional>

#include "client/features/pets/PetHeader.h"
#include "client/features/pets/PetStatList.h"
#include "client/features/pets/UIPetSubPanel.h"
#include "client/features/pets/tabs/PetLevelButton.h"
#include "client/net/AwaitedReply.h"

namespace vanta {

// Raises a pet's level by food, and awakens it when it has grown.
class UISubPanel_PetLevel : public UIPetSubPanel {
public:
    void UpdateUI(const PetUIData* pet) override;
    void UpdateItems() override;

protected:
    void Init() override;
    void OnHide() override { _pet.reset(); }

private:
    void ShowGrowth(bool isSamePet);
    // Another one than the pet's while the bar is still on its way there.
    void ShowLevel(int level, int64_t exp);
    // Fills the bar up to what the pet has learnt, once for each level.
    Routine Rise();
    void ShowAwakening();
    void UpdateButtonState();
    bool HasFoodForLevel() const;

    AwaitedReply Feed(const PetFood& food, int64_t count);
    void OnClickAutoLevelUp();
    void OnClickAwaken();

    std::optional<PetUIData> _pet;
    Ref<PetHeader> _header;
    std::array<Ref<PetLevelButton>, 3> _buttons;
    std::optional<PetStatList> _stats;
    std::optional<PetStatList> _awakenedStats;

    // What the bar shows.
    int _level = 0;
    // How many times it fills in a second.
    float _expSpeed = 1;
    RoutineHandle _rising;
};

}
