#pragma once

#include <algorithm>
#include <iterator>
#include <set>
#include <string>
#include <type_traits>
#include <vector>

#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/inventory/InventoryManager.h"
#include "demo/server/Goods.h"
#include "demo/server/Stats.h"
#include "demo/server/Tables.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "tests/client/TableChanges.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {

// A player in the village, whose bag the server knows as well.
class BagWorld : public PlayWorld {
protected:
    using PlayWorld::PlayWorld;
    using ItemPtr = InventoryManager::ItemPtr;

    static InventoryManager& Bag() { return InventoryManager::Instance(); }
    // The first one of that id, which has to be there.
    static ItemPtr First(int itemId) { return Bag().GetItemsByItemID(itemId).at(0); }

    demo::CharacterRecord& Record() { return ServerPlayer().Hero(); }
    void Give(int itemId, int64_t count = 1) {
        demo::Goods(ServerPlayer()).Give(itemId, count);
        Me().Wait(0.1);
    }
    // The server takes so many.
    void Lose(const ItemPtr& item, int64_t count = 1) {
        {
            demo::Goods goods(ServerPlayer());
            goods.Take(goods.Find(item->serial), count);
        }
        Me().Wait(0.2);
    }
    // What a touch does, and the reply.
    void Use(const ItemPtr& item) {
        Bag().UseItem(item, false);
        Me().Wait(0.1);
    }

    // For the client and the server, until the test ends.
    template <class Value>
    void SetItem(int id, Value ItemData::* column, std::type_identity_t<Value> value) {
        tables.Set((*DataManager::Get<LoaderItemData>().GetItemData(id)).*column, value);
        tables.Set((*demo::Tables::Get<LoaderItemData>().GetItemData(id)).*column, value);
    }

    // The bag, and what follows from it, are what the server has.
    void ExpectTheServersBag() {
        std::set<std::string> mine;
        for (const auto& [serial, item] : Bag().Backpack()) mine.insert(Describe(*item));
        std::set<std::string> theirs;
        for (const ItemPacket& item : Record().items) theirs.insert(Describe(item));
        EXPECT_EQ(Without(mine, theirs), Without(theirs, mine));
        EXPECT_EQ(Bag().equipSet(), Record().equipSet);
        ExpectTheServersStats();
        EXPECT_TRUE(Hero().GetCompareChangeEquipItemList(Record().info.viewItemList).empty()) << "what it looks like";
    }
    void ExpectTheServersStats() {
        // The server looks only now and then at what it wears.
        Me().Wait(0.3);
        demo::Stats stats(ServerPlayer().Body());
        for (eStatType stat : {eStatType::MaxHP, eStatType::MaxMP, eStatType::PhysicalDefense, eStatType::WeaponDamage,
                               eStatType::MaxWeight}) {
            EXPECT_EQ(Hero().CharacterStatus.WholeStat(stat), stats[stat]) << EnumName(stat);
        }
    }

    TableChanges tables;

private:
    static std::string Without(const std::set<std::string>& lines, const std::set<std::string>& others) {
        std::vector<std::string> rest;
        std::ranges::set_difference(lines, others, std::back_inserter(rest));
        return Join(rest, "\n");
    }
    static std::string Describe(const ItemPacket& item) {
        return Format("{0}: {1} x {2} +{3}, slot {4}, worn at {5} and {6}{7}", item.serial, item.itemId, item.count,
                      item.enchantLevel, item.slotIndex, item.equipSlot.at(0), item.equipSlot.at(1),
                      item.isLocked ? ", locked" : "");
    }
};

}
