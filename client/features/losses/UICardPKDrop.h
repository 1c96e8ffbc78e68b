#pragma once

#include <cstdint>
#include <functional>

#include "client/core/item/InstanceItem.h"
#include "client/features/losses/PKDropContents.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A place in the list of losses.
struct LossEntry {
    // Null if the place is free.
    PKDropContents::Loss loss;
    // In which the player is about to pay.
    ePkDropCurrencyType currency{};
    bool isSelected = false;

    int64_t ListKey() const { return loss ? loss->serial : 0; }
};

// A loss, with the time that is left to restore it, and the price for that.
class UICardPKDrop : public UICard, public IReusableItem {
public:
    // The player has touched it.
    std::function<void(int64_t serial)> onSelect;

    // A LossEntry.
    void UpdateItemData(const ListData& data) override;
    // What changes with the time.
    void ShowTime();

protected:
    void Init() override;

private:
    void ShowLoss();
    void ShowPrice();

    LossEntry _entry;
};

}
