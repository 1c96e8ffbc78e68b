/*
 * Gathers the state of the player's own character into one block: items, quests, achievements,
 * currencies, stats and messages. It has no Info and so does not meet the Packet concept; it has
 * to travel inside a message that does. Members lists the fields for a visitor, and the entries of
 * the nested lists are types from other headers.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/Achievement.h"
#include "client/protocol/Item.h"
#include "client/protocol/Quest.h"
#include "client/protocol/QuickSlot.h"
#include "client/protocol/Tutorial.h"
#include "client/protocol/enums/Inventory.h"
#include "engine/base/Text.h"

namespace vanta {

// All that the player's own character has, as it enters a zone.
struct MyActorDetailInfoPacket {
    // Names the character within its zone, so a value kept from another zone says nothing here.
    int32_t myActorZid = 0;
    int32_t maxInventoryCount = 0;
    // Leaves out the items in overSlotList. Code that looks for everything the character owns has
    // to search both lists.
    std::vector<ItemPacket> inventoryList;
    // Items for which the inventory has no room.
    std::vector<ItemPacket> overSlotList;
    eEquipSetType equipSetType{};
    std::vector<QuickSlotPacket> quickSlotPacketList;
    int64_t exp = 0;
    int32_t mainQuestId = 0;
    std::vector<QuestPacket> questInfoPacketList;
    std::vector<AchievementPacket> achievementPacketList;
    std::vector<TutorialPacketData> tutorialPacketList;
    // The three balances are 64 bits wide, like exp. Storing one in an int32_t, as the stats use,
    // would lose anything above 2,147,483,647.
    int64_t gold = 0;
    int64_t dia = 0;
    int64_t mileage = 0;
    // Still to be given to stats.
    int32_t bonusStatPoint = 0;
    // Given to each stat, those from elixirs included.
    int32_t bonusStr = 0;
    // The bonus values already contain what elixirs gave. The elixir fields further down count
    // elixirs used, so adding them to these would count their effect twice.
    int32_t bonusDex = 0;
    int32_t bonusInt = 0;
    int32_t bonusCon = 0;
    int32_t bonusWis = 0;
    int32_t bonusFoc = 0;
    // How many elixirs were used: plain ones, those for one stat, and those that raise how far stats can grow.
    int32_t elixirStatPoint = 0;
    int32_t elixirStr = 0;
    int32_t elixirDex = 0;
    int32_t elixirInt = 0;
    int32_t elixirCon = 0;
    int32_t elixirWis = 0;
    int32_t elixirFoc = 0;
    int32_t elixirStatLimit = 0;
    int64_t achievementPoint = 0;
    // The last step whose reward has been taken.
    int64_t achievementStepPoint = 0;
    // What the character says when it has beaten another player, and when it is beaten.
    Text message_kill;
    Text message_death;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // The numbers begin at 2; 1 is not used in this list. A field that is added to the struct
        // but not listed here still compiles, and a visitor never sees it.
        member(2, "myActorZid", &MyActorDetailInfoPacket::myActorZid);
        member(3, "maxInventoryCount", &MyActorDetailInfoPacket::maxInventoryCount);
        member(4, "inventoryList", &MyActorDetailInfoPacket::inventoryList);
        member(5, "overSlotList", &MyActorDetailInfoPacket::overSlotList);
        member(6, "equipSetType", &MyActorDetailInfoPacket::equipSetType);
        member(7, "quickSlotPacketList", &MyActorDetailInfoPacket::quickSlotPacketList);
        member(8, "exp", &MyActorDetailInfoPacket::exp);
        member(9, "mainQuestId", &MyActorDetailInfoPacket::mainQuestId);
        member(10, "questInfoPacketList", &MyActorDetailInfoPacket::questInfoPacketList);
        member(11, "achievementPacketList", &MyActorDetailInfoPacket::achievementPacketList);
        member(12, "tutorialPacketList", &MyActorDetailInfoPacket::tutorialPacketList);
        // The numbers jump from 12 to 21. As each is written out, a new member can take one that
        // is still free, and the existing members keep theirs whatever their place in the list.
        member(21, "gold", &MyActorDetailInfoPacket::gold);
        member(22, "dia", &MyActorDetailInfoPacket::dia);
        member(23, "mileage", &MyActorDetailInfoPacket::mileage);
        member(24, "bonusStatPoint", &MyActorDetailInfoPacket::bonusStatPoint);
        member(25, "bonusStr", &MyActorDetailInfoPacket::bonusStr);
        member(26, "bonusDex", &MyActorDetailInfoPacket::bonusDex);
        member(27, "bonusInt", &MyActorDetailInfoPacket::bonusInt);
        member(28, "bonusCon", &MyActorDetailInfoPacket::bonusCon);
        member(29, "bonusWis", &MyActorDetailInfoPacket::bonusWis);
        member(30, "bonusFoc", &MyActorDetailInfoPacket::bonusFoc);
        member(31, "elixirStatPoint", &MyActorDetailInfoPacket::elixirStatPoint);
        member(32, "elixirStr", &MyActorDetailInfoPacket::elixirStr);
        member(33, "elixirDex", &MyActorDetailInfoPacket::elixirDex);
        member(34, "elixirInt", &MyActorDetailInfoPacket::elixirInt);
        member(35, "elixirCon", &MyActorDetailInfoPacket::elixirCon);
        member(36, "elixirWis", &MyActorDetailInfoPacket::elixirWis);
        member(37, "elixirFoc", &MyActorDetailInfoPacket::elixirFoc);
        member(38, "elixirStatLimit", &MyActorDetailInfoPacket::elixirStatLimit);
        member(39, "achievementPoint", &MyActorDetailInfoPacket::achievementPoint);
        member(40, "achievementStepPoint", &MyActorDetailInfoPacket::achievementStepPoint);
        member(41, "message_kill", &MyActorDetailInfoPacket::message_kill);
        member(42, "message_death", &MyActorDetailInfoPacket::message_death);
    }
};

}
