/*
 * Turns the state of a client or of a server's player into lines of text, so that the two can be
 * compared and their differences read. Both sides go through the same Add overloads, which give
 * equal things equal lines. The lines are kept sorted as they come in, so the order in which
 * either side lists its things does not matter. A change to what one side adds needs its match on
 * the other.
 */
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "client/features/inventory/InventoryManager.h"
#include "client/features/pets/PetContents.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quickslots/UIQuickslot.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/PlayerInfo.h"
#include "demo/server/MyInfo.h"
#include "demo/server/Player.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace vanta {

// What a player has in a zone: the bag, money, pets, quests, the step of the tutorial and the quick slots, one line
// each. As the client knows it, and as the server does, which is the same unless something is on its way.
class Holdings {
public:
    // Reads the client's singletons, so it tells of the one player that this client plays.
    static Holdings OfClient() {
        Holdings holdings;
        const InventoryManager& bag = InventoryManager::Instance();
        for (const auto& [serial, item] : bag.Backpack()) holdings.Add(*item);
        holdings.Add(eItemType::Gold, ItemUtil::GetCurrency(eItemType::Gold));
        holdings.Add(eItemType::Exp, PlayerInfo::Instance().Exp());
        const PetContents& pets = PetContents::Instance();
        holdings.Add(pets.DicPetInfoData(), pets.DicPetChangeData());
        for (const auto& quest : QuestManager::Instance().GetQuests()) holdings.Add(*quest);
        for (const auto& step : TutorialContents::Instance().GetTutorialList()) {
            // The server forgets those that are over.
            if (step->state != eTutorialState::Completed) holdings.Add(*step);
        }
        Ref<UIQuickslotManager> slots = UIQuickslotManager::Find();
        // Slot ids count up from 0 and the first one missing ends the loop. Without a manager no
        // slots are added, as when its screen is not there.
        for (int id = 0; slots && slots->FindSlot(id); ++id) {
            const UIQuickslot& slot = *slots->FindSlot(id);
            const QuickInfos& content = slot.Content();
            holdings.Add(QuickSlotPacket{id, content.entityType, content.itemSerial, content.entityId, slot.IsAuto()});
        }
        return holdings;
    }

    // Most of it comes from MyInfoOf, which also fills the reply when play begins in a zone. Pets
    // are read from the character's record.
    static Holdings OfServer(demo::Player& player) {
        Holdings holdings;
        MyActorDetailInfoPacket info = demo::MyInfoOf(player);
        for (const ItemPacket& item : info.inventoryList) holdings.Add(item);
        // The server tells of items in two lists, while the client's side reads a single backpack,
        // so both go in.
        for (const ItemPacket& item : info.overSlotList) holdings.Add(item);
        holdings.Add(eItemType::Gold, info.gold);
        holdings.Add(eItemType::Exp, info.exp);
        const demo::PetsRecord& pets = player.Hero().pets;
        holdings.Add(pets.owned, pets.exchanges);
        for (const QuestPacket& quest : info.questInfoPacketList) holdings.Add(quest);
        for (const TutorialPacketData& step : info.tutorialPacketList) holdings.Add(step);
        for (const QuickSlotPacket& slot : info.quickSlotPacketList) holdings.Add(slot);
        return holdings;
    }

    // Compares the lines one by one, which works only because both lists are sorted.
    bool operator==(const Holdings&) const = default;

    // The lines that the other has not.
    std::string Beside(const Holdings& other) const {
        std::vector<std::string> own;
        // Needs both lists sorted. Repeated lines count: with A, A, B here and A, B there, one A
        // is left. Calling it both ways round gives the whole difference.
        std::ranges::set_difference(_lines, other._lines, std::back_inserter(own));
        return Join(own, "; ");
    }

private:
    void Add(const ItemPacket& item) {
        std::string worn;
        // Slots are written in the order of the packet, so the same slots in another order make a
        // different line.
        for (int32_t slot : item.equipSlot) worn += Format(" {0}", slot);
        Add(Format("item {0}: {1} of {2}, level {3}, worn at{4}", item.serial, item.count, item.itemId,
                   item.enchantLevel, worn));
    }
    void Add(eItemType currency, int64_t amount) { Add(Format("{0} {1}", currency, amount)); }
    void Add(const OrderedMap<int32_t, PetPacket>& pets, const OrderedMap<int64_t, PetChangePacket>& drawn) {
        for (const auto& [id, pet] : pets) Add(Format("pet {0}, and {1} more", id, pet.stack));
        for (const auto& [idx, exchange] : drawn) Add(Format("drawn pet {0}: {1}", idx, exchange.petId));
    }
    void Add(const QuestPacket& quest) {
        std::string counts;
        for (int32_t count : quest.proceedingValueCountList) counts += Format(" {0}", count);
        Add(Format("quest {0} {1}:{2}", quest.questId, quest.state, counts));
    }
    void Add(const TutorialPacketData& step) {
        Add(Format("lesson {0} {1}: {2}", step.tutorialId, step.state, step.proceedingCount));
    }
    void Add(const QuickSlotPacket& slot) {
        // An empty slot makes no line, so it is equal to one that the other side does not list at
        // all.
        if (slot.entityType == eQuickSlotEntityType::None) return;
        Add(Format("slot {0}: {1} {2} {3}{4}", slot.quickSlotIndex, slot.entityType, slot.entityId, slot.itemSerial,
                   slot.isAuto ? ", automatic" : ""));
    }
    // Each line goes in at its sorted place, after any equal ones. `std::move` is only a cast
    // here, so the search still sees the whole text, whichever argument is evaluated first.
    void Add(std::string line) { _lines.insert(std::ranges::upper_bound(_lines, line), std::move(line)); }

    std::vector<std::string> _lines;
};

}
