#pragma once

#include <string>

#include "client/data/DataManager.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "client/features/shop/NpcShopContents.h"
#include "client/features/shop/UIWindowShop.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/UIManager.h"
#include "demo/server/Tables.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {

// A player among merchants. A test can change what the tables say about products, for itself and the server.
class ShopWorld : public BagWorld {
protected:
    // The first one sells, the other one buys.
    static constexpr int Grocer = 2002;
    static constexpr int Buyer = 2013;
    // Of the grocer.
    static constexpr int Potions = 1;
    static constexpr int Potion = 401;

    ShopWorld() { VantaOptions::npcShop.SetDefault(); }

    static NpcShopContents& Shop() { return NpcShopContents::Instance(); }
    static Ref<UIWindowShop> Window() { return UIManager::Instance().GetActiveUI<UIWindowShop>(); }

    void SetProduct(int id, int32_t ShopItemData::* column, int32_t value) {
        tables.Set((*DataManager::Get<LoaderShopItemData>().GetShopItemData(id)).*column, value);
        tables.Set((*demo::Tables::Get<LoaderShopItemData>().GetShopItemData(id)).*column, value);
    }

    // The bag has only this, and the player can carry 1000.
    void Carry(float ballast, int potions = 0) {
        constexpr int Sword = 111;
        Record().items.clear();
        InventoryManager::AskInventoryData();
        SetItem(Sword, &ItemData::ItemWeight, ballast);
        Give(Sword);
        if (potions > 0) Give(Potion, potions);
        auto most = static_cast<int64_t>(InventoryManager::MaxWeight());
        Hero().CharacterStatus.StatTotal.AddStatValueTmp(eStatType::MaxWeight, 1000 - most);
    }

    void Visit(int merchant = Grocer) {
        Controller().CommandInteraction(FindByRow(merchant), true, false);
        Me().Await("the shop", [] { return static_cast<bool>(Window()); });
        Me().Wait(0.5);
    }
    void Close() {
        Me().Hit(Key::Escape);
        Me().Wait(0.3);
    }
    // The world around it has buttons of the same names.
    void Push(std::string_view key) {
        Me().Tap(*Window()->Element<Rectangle>(key));
        Me().Wait(0.3);
    }
    void Trade() {
        Push("btn_execute");
        Me().Push("btn_yes");
        Me().Wait(0.3);
    }
    // The entries of the open shop's cart, as it shows them.
    static std::string Cart() {
        std::string text;
        for (const Ref<UICardItemSlot>& card : Window()->Element("obj_cart")->FindAll<UICardItemSlot>()) {
            text += Format("{0}x{1} ", card->Item()->itemId, card->Item()->count);
        }
        return text;
    }
};

}
