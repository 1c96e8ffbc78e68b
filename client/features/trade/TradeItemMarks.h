#pragma once

#include "client/features/trade/TradeItems.h"
#include "client/ui/UIBase.h"

namespace vanta {

class InstanceItem;

// Parts of the exchange's cards, each with a frame of its own.

// For whom an item is.
class TradeItemClasses : public UICard {
public:
    void SetData(Row<ItemData> item);
};

// The options that are attached to an item. The first one is in the last of their texts, which stands at the top.
class TradeItemOptions : public UICard {
public:
    void SetData(const TradeItemPacket& item);
};

// Of a broken item: whether it is known what would restore it, and what that is.
class TradeItemAppraisal : public UICard {
public:
    void SetData(const InstanceItem& item);
};

}
