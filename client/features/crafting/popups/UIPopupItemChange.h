#pragma once

#include <functional>
#include <optional>

#include "client/features/crafting/CraftMaterial.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// An item that will do for a material, with buttons to use it or, if there is too little, to make it.
class UICardItemChange : public UICard {
public:
    std::function<void()> onSelect;
    std::function<void(int recipeId)> onLink;

    void SetData(const CraftMaterial& material, const CraftStock& stock, int crafts, bool isSelected);

protected:
    void Init() override;

private:
    int _changeMaterialLinkCraftingDataId = 0;
};

// Lets the player choose among the items that will do for a material.
class UIPopupItemChange : public UIBase {
public:
    std::function<void(const CraftMaterial&)> onSelect;
    std::function<void(int recipeId)> onLink;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    void SetData(const CraftMaterial& material, const CraftStock& stock, int crafts);

protected:
    void Init() override;

private:
    std::optional<CachedCards<UICardItemChange>> _cards;
};

}
