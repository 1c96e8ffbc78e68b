#pragma once

#include <string_view>
#include <type_traits>
#include <vector>

#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"
#include "client/features/crafting/UIScreenCraft.h"
#include "client/ui/UIManager.h"
#include "demo/server/Gear.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {

// A player who crafts. Besides what is worn, the bag and the warehouse have only what the test puts there, and it can
// change recipes, for itself and the server.
class CraftWorld : public BagWorld {
protected:
    // Rows of ItemData.
    static constexpr int Potion = 401;
    static constexpr int Herb = 503;
    // Of these, five potions of one herb and 10 gold.
    static constexpr int PotionRecipe = 410101;

    CraftWorld() { Empty(); }

    void Empty() {
        std::erase_if(Record().items, [](const ItemPacket& item) { return !demo::IsWorn(item); });
        Warehouse().clear();
        InventoryManager::AskInventoryData();
        Me().Wait(0.1);
    }
    std::vector<ItemPacket>& Warehouse() { return ServerPlayer().Household().warehouse; }

    static Ref<UIScreenCraft> Window() { return UIManager::Instance().GetActiveUI<UIScreenCraft>(); }

    template <class Value>
    void SetRecipe(int id, Value CraftingData::* column, std::type_identity_t<Value> value) {
        tables.Set((*DataManager::Get<LoaderCraftingData>().GetCraftingData(id)).*column, value);
        tables.Set((*demo::Tables::Get<LoaderCraftingData>().GetCraftingData(id)).*column, value);
    }
    // Of one of the recipe's materials.
    void SetMaterial(int recipeId, int index, int32_t CraftingMaterial::* column, int32_t value) {
        auto set = [&](const LoaderCraftingData& recipes, const LoaderCraftingMaterial& materials) {
            int group = recipes.GetCraftingData(recipeId)->MaterialGroupId;
            tables.Set((*materials.GetMaterialItemList(group).at(index)).*column, value);
        };
        set(DataManager::Get<LoaderCraftingData>(), DataManager::Get<LoaderCraftingMaterial>());
        set(demo::Tables::Get<LoaderCraftingData>(), demo::Tables::Get<LoaderCraftingMaterial>());
    }

    void Open() {
        UIManager::Instance().ShowUI<UIScreenCraft>(nullptr);
        Me().Await("the crafting screen", [] { return static_cast<bool>(Window()); });
        Me().Wait(0.5);
    }
    // As if the player had followed a link to it.
    void Open(int recipeId) {
        if (!Window()) Open();
        Window()->ShowLinkCraft(recipeId);
        Me().Wait(0.3);
    }
    static std::vector<Ref<UICardCraftMaterial>> Cards() {
        return Window()->Element("obj_materialcontent")->FindAll<UICardCraftMaterial>();
    }
    static std::string CountOf(size_t material) { return Cards().at(material)->Element<Label>("txt_count")->Text(); }
    // The world around it may have elements of the same names.
    void Push(std::string_view key) {
        Me().Tap(*Window()->Element<Rectangle>(key));
        Me().Wait(0.3);
    }
    // Until the results are there.
    void Craft() {
        Push("btn_craftingbutton");
        Me().Await("btn_resultOk");
        Me().Wait(0.5);
    }
};

}
