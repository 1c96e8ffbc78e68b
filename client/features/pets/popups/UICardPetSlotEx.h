#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "client/features/pets/PetUIData.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/UIVerticalRoller.h"

namespace vanta {

// A pet that the player may pick, or one that lies face down: behind its back a reel of pets turns, and stops on it.
class UICardPetSlotEx : public UICard, public PoolableUI {
public:
    std::function<void(UICardPetSlotEx&)> onClick;
    // A pet that lay face down is seen.
    std::function<void()> onEnd;

    // Face up. `isExclusion`: one that is picked is crossed out.
    void SetSelectableCard(const PetData& pet, bool isExclusion);
    void SetSelected(bool isSelected);

    // Face down. `rank` is that of the pets of which it has come.
    void PrepareSlotMachine(const PetData& pet, eItemRank rank);
    // Turns it over and starts its reel.
    void SetOpenCardEffect();
    // Shows the pet after so many seconds, without its reel or in the middle of it.
    void EndAfter(float delay);

    int32_t PetId() const { return _pet->Id; }
    PetRollStep RollStep() const { return _rollStep; }

    void OnPush() override { EffectClear(); }

protected:
    void Init() override;

private:
    // The lines of the reel. It stops on the first one.
    std::vector<PetUIData> GetSlotItems(eItemRank rank) const;
    Routine RollSlot();
    Routine EndEffect(float delay);
    void SetEffectEnd();
    void EffectClear();
    void ShowPet();

    Row<PetData> _pet;
    bool _isExclusion = false;
    // Its rank is higher than that of the pets of which it has come.
    bool _upgradeCard = false;
    PetRollStep _rollStep = PetRollStep::End;
    std::optional<UIVerticalRoller> _roller;
    RoutineHandle _rolling;
    RoutineHandle _ending;
};

}
