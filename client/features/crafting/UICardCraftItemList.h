#pragma once

#include <functional>

#include "client/features/crafting/InstanceCraftingData.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A recipe, with a star unless it is limited. What the player lacks something for is dimmed.
class UICardCraftItemList : public UICard, public IReusableItem {
public:
    std::function<void(const CraftingData&)> onClick;
    // The star has been switched.
    std::function<void(const CraftingData&, bool isMarked)> onBookmark;
    // It shows another recipe now: the place for its marks.
    std::function<void(UICardCraftItemList&)> onUpdated;

    const CraftingData& Recipe() const { return *_craftData.craftingData; }

    void SetData(const InstanceCraftingData& recipe);
    void UpdateItemData(const ListData& data) override;
    void ShowSelect(bool isSelected) { SetActive("obj_select", isSelected); }
    void ShowBookmark(bool isMarked) { Element<Toggle>("tgl_bookmark")->SetOnSilently(isMarked); }

protected:
    void Init() override;

private:
    InstanceCraftingData _craftData;
};

}
