#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/quickslots/QuickslotAutoUse.h"
#include "client/ui/UIBase.h"

namespace vanta {

class InstanceItem;
class UIQuickslotConsumeItem;

// The two health potions: the chosen one in front, which is drunk automatically, and the other behind it. A touch
// swaps them. The choice is an option of the player, and is stored for each character.
class UIHUDPotionSlot : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    // By the player's options.
    void SetPotionSlotData();
    // Items of the bag have changed.
    void OnUpdateCount(const std::vector<std::shared_ptr<InstanceItem>>& items);
    // The character may have reached the level for the greater potion.
    void CheckMiddlePotionOpen();
    // With `bClick` the player is told if it is not.
    static bool IsHPMiddlePotionOpenLevel(bool bClick);

    // The chosen one, or with `inverse` the other one.
    static int32_t GetHPPotionID(bool inverse) { return QuickslotAutoUse::GetHPPotionID(inverse); }
    // 1 for the small potion, 2 for the greater one.
    static int GetHPPotionSize(int32_t potionId);
    // Stores the player's choice. SetPotionSlotData shows it.
    static void Choose(bool isSmall);

protected:
    void Init() override;
    void OnShow() override;

private:
    void RefreshDisabled();
    void ChangePotion();
    Routine CoAnimation();
    // As it is between two swaps.
    void Rest();

    Ref<UIQuickslotConsumeItem> _consumeFrontItem;
    Ref<UIQuickslotConsumeItem> _consumeBackItem;
    RoutineHandle _coAni;
};

}
