#pragma once

#include <cstdint>
#include <vector>

#include "client/data/records/Item.h"
#include "client/protocol/Goods.h"
#include "client/protocol/enums/Goods.h"
#include "client/protocol/enums/PacketResult.h"
#include "demo/server/Player.h"

namespace vanta::demo {

constexpr int32_t ExperienceItem = 101;
constexpr int32_t HealingPotion = 401;

// Where a gain comes from, and for a box the box.
struct Origin {
    eItemFromType type{};
    int32_t itemId = 0;
};

// Throws a Refusal if the tables have no such item any more.
const ItemData& RowOf(const ItemPacket& item);
// Of all that the character carries.
double WeightOf(const CharacterRecord& character);

// The only code that changes what a character has of items, money and experience. One notice tells the player of all of
// it when the object is destroyed: before the reply that a handler returns, but after one that it has sent itself.
class Goods {
public:
    // Of a character, who shares some currencies with others. Its player may be away, and is not told.
    Goods(World& world, HouseholdRecord& household, CharacterRecord& character)
        : _world(world), _household(household), _character(character) {}
    // Of the one that the player plays. All gains have the same origin.
    explicit Goods(Player& player, Origin origin = {});
    ~Goods() { Tell(); }
    Goods(const Goods&) = delete;
    Goods& operator=(const Goods&) = delete;

    // Money and experience are items too. Throws std::invalid_argument if there is no such item. It is given even if
    // the bag has no slot for it.
    void Give(int32_t itemId, int64_t count = 1) { Give({.itemId = itemId, .count = count}); }
    // As many like this one, with its enchantment and options. It keeps its serial, if it has one and fills up no
    // stack.
    void Give(const ItemPacket& like);
    // What no item stands for, too.
    void AddCurrency(eItemType type, int64_t count);
    // All of them or, if the bag has no room for that or gets too heavy, none: then the result says why.
    ePacketCommonResult GiveAll(const std::vector<ItemPacket>& items);
    // Whether GiveAll would give them. What has been taken since this object was made counts: a bag that is lighter for
    // it all is never too heavy.
    ePacketCommonResult CheckRoom(const std::vector<ItemPacket>& items) const;
    // Into the warehouse, which the characters share. Throws a Refusal if that is full.
    void Store(const ItemPacket& like);

    int64_t Amount(eItemType currency) const { return AmountOf(currency); }
    // False if there is less of that currency; then nothing is taken.
    bool Pay(eItemType currency, int64_t amount);
    // Throws a Refusal if there is less.
    void Charge(eItemType currency, int64_t amount);

    // Where a place can be named, it is the bag or the warehouse.
    using Place = eItemState;

    // Throws a Refusal if there is no such item. The reference is valid until items are given or taken.
    ItemPacket& Find(int64_t serial, Place place = Place::Inventory) const;
    // Throws a Refusal if there are fewer.
    void Take(ItemPacket& item, int64_t count, Place place = Place::Inventory);
    // Of any stacks that are neither locked nor worn. False if there are fewer; then none is taken.
    bool TakeAny(int32_t itemId, int64_t count);
    // Of all changes up to now. Whoever lets others give something meanwhile calls it first, since notices name totals.
    void Tell();
    // Tells of an item of the bag in which the caller has changed something.
    void TellChange(const ItemPacket& item) { Note(item, eNotifyItemStatus::Update); }
    // The same for its enchant level, which may be the one that a collection wants.
    void TellLevel(const ItemPacket& item);

    int32_t SlotCount(Place place = Place::Inventory) const;
    // The bag has no free slot.
    bool IsFull() const { return std::ssize(_character.items) >= SlotCount(); }
    void AddSlots(int32_t count, Place place = Place::Inventory);
    // The new slots of some items, by serial. False, without any change, if two would share one.
    bool Arrange(const OrderedMap<int64_t, int32_t>& slots, Place place = Place::Inventory);
    // The character puts on one of these that it wears in no set yet, in place of what it wears there.
    void Wear(int32_t itemId);

private:
    int64_t& AmountOf(eItemType currency) const;
    void RaiseLevel(int64_t exp);
    std::vector<ItemPacket>& ItemsAt(Place place) const;
    void AddItems(const ItemData& item, ItemPacket like, Place place);
    int32_t FreeSlot(Place place) const;
    void FillSlots();
    void Note(const ItemPacket& item, eNotifyItemStatus status, Place place = Place::Inventory, Origin origin = {});
    void NoteCurrency(eItemType type, eNotifyCurrencyStatus status);

    World& _world;
    HouseholdRecord& _household;
    CharacterRecord& _character;
    Player* _player = nullptr;
    Origin _origin;
    SC_NotifyGoods _notice;
    // Some of the news is for a collection.
    bool _isForCollection = false;
    // Of the bag, by all that has come and gone.
    double _weightChange = 0;
};

}
