#pragma once

#include <functional>

#include "client/features/crafting/CraftMaterial.h"
#include "client/ui/UIBase.h"

namespace vanta {

// What a recipe takes of one material, and what the player has. Its button opens a group of others, which closes by
// itself: to make the material, to take a substitute, or to buy it.
class UICardCraftMaterial : public UICard {
public:
    std::function<void(int recipeId)> onLink;
    std::function<void(const CraftMaterial&)> onChange;
    std::function<void(int itemId)> onExchange;
    // The group is about to open.
    std::function<void()> onOpenGroup;

    void SetData(const CraftMaterial& material, const CraftStock& stock, int crafts);
    void SetGold(int64_t needed);
    void CloseButtonGroup();

protected:
    void Init() override;
    void OnHide() override { CloseButtonGroup(); }

private:
    void ShowItem(int itemId, int64_t count, int enchantLevel);
    void OnBtnButtonGroup();
    void OnButton(std::string_view key, std::function<void()> action);

    CraftMaterial _material;
};

}
