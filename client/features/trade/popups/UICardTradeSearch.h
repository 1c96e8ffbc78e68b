#pragma once

#include <functional>

#include "client/features/trade/Autocomplate.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A name that the player may mean.
class UICardTradeSearch : public UICard, public IReusableItem {
public:
    std::function<void(const AutocomplateObject&)> onSelect;

    // An AutocomplateObject.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    ListData _name;
};

}
