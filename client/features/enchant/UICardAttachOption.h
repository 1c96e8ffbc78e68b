#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/core/CoroutineManager.h"
#include "client/core/item/EnchantUtil.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/UIVerticalRoller.h"

namespace vanta {

// An option of an item, which may come on a reel: that passes what else it could have become, and stops on it.
class UICardAttachOption : public UICard, public PoolableUI {
public:
    using Option = EnchantUtil::AttachableOption;

    static constexpr int EqualizeRollCount = 20;
    // In seconds.
    static constexpr float RollingDelay = 1;
    static constexpr float RollingDuration = 4;
    static constexpr float RollingEffectDelay = 2;

    // Without a reel. `fixedMode`: nothing is left of the effects of an earlier one.
    void UiSetFixedData(int32_t statGroupTableID, bool fixedMode);
    // Starts the reel of an item's slot, whose first one has the step 1. It begins with the option that was there: 0
    // was none, and nullopt is unknown. Nothing moves if this material cannot give the new one.
    void UiSetRollData(eItemType equipment, eItemType material, std::optional<int32_t> previous, int32_t next,
                       int step);
    bool IsRolling() const { return _processRoll.Target()->IsRunning(); }
    // Of the option at the end of the last reel; None if that did not move.
    eStatColorType RolledColor() const { return _rolledColor; }
    void ClearAllRollEffects();

    void OnPush() override;

protected:
    void Init() override;

private:
    Routine ProcessRolling(std::vector<Option> options, float delay);
    Routine ProcessRollingEffect(float delay);
    // The best ones keep glowing.
    void ShowColor(const Option& option);

    std::optional<UIVerticalRoller> _roller;
    eStatColorType _rolledColor{};
    Disposer<CoroutineExecutor> _processRoll = CoroutineManager::Create();
    Disposer<CoroutineExecutor> _processRollEffect = CoroutineManager::Create();
};

}
