#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "client/core/item/InstanceItem.h"
#include "client/protocol/enums/Inventory.h"
#include "engine/base/Color.h"

namespace vanta {

// The rules for one kind of losses, experience or items, from the constants. A loss can be restored for a time that has
// two steps; in each of them other currencies pay for it.
class LossRules {
public:
    // For gold only so much of the experience comes back.
    static constexpr float GoldShare = 0.7f;

    explicit LossRules(eLossListItemType kind);
    static eLossListItemType KindOf(const InstanceItem& loss);

    // 0 once it is over.
    static double SecondsLeft(const InstanceItem& loss);
    // 1 or 2.
    int StepOf(const InstanceItem& loss) const { return IsInFirstStep(loss) ? 1 : 2; }
    Color ColorOf(const InstanceItem& loss) const;

    // Free stands for one of the free restorations. Nothing pays for a loss whose time is over.
    bool Allows(const InstanceItem& loss, ePkDropCurrencyType currency) const;
    int64_t PriceOf(const InstanceItem& loss, ePkDropCurrencyType currency) const;
    // What the player has of a currency.
    int64_t Balance(ePkDropCurrencyType currency) const;
    int IconOf(ePkDropCurrencyType currency) const;

    // Tells players of them.
    std::string GetGuide() const;

    // 0 if no item pays for a restoration.
    int restoreItemId = 0;
    // The places of its list, without and with all extensions.
    int slots = 0;
    int mostSlots = 0;
    // In diamonds.
    int extensionPrice = 0;
    int freeRestorations = 0;

private:
    bool IsInFirstStep(const InstanceItem& loss) const { return SecondsLeft(loss) > _keepTime[1]; }

    eLossListItemType _kind;
    int _restoreItemCount = 0;
    // Of each step, in seconds.
    std::array<int, 2> _keepTime{};
    // In each step: a bit for each ePkDropCurrencyType.
    std::array<int, 2> _currencies{};
};

}
