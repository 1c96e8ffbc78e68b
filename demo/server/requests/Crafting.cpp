// Making items of others, and taking them apart.

#include "client/protocol/Crafting.h"

#include <algorithm>
#include <array>
#include <map>
#include <vector>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"
#include "client/data/loaders/item/LoaderItemDisassembleData.h"
#include "client/protocol/Warehouse.h"
#include "demo/server/Chance.h"
#include "demo/server/Deeds.h"
#include "demo/server/Gear.h"
#include "demo/server/Goods.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/Tutorial.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

using Place = Goods::Place;

// The returned row belongs to the table, so callers may keep the reference while they change the
// player.
const CraftingData& RecipeOf(int32_t id) {
    Row<CraftingData> recipe = Tables::Get<LoaderCraftingData>().GetCraftingData(id);
    if (!recipe) throw Refusal(Result::InvalidCraftingId);
    return *recipe;
}

// Where it stands how often recipes with that limit have been used. Null if nobody counts that, or has used one yet.
OrderedMap<int32_t, int32_t>* FindUses(Player& player, eLimitedType limit) {
    switch (limit) {
        using enum eLimitedType;
        case World:
            return &player.world.realm.crafts;
        case Sever:
            // A group gets its counts with its first craft, so this is null until then. The other
            // three are there from the start.
            return player.world.realm.groupCrafts.Find(player.place.groupId);
        case Account:
            return &player.Household().crafts;
        case Character:
            return &player.Hero().crafts;
        default:
            return nullptr;
    }
}

// For a recipe that is not counted, 0 means that there is no number to tell, not that it is used
// up. That is why CheckUse asks IsCounted before it compares.
int32_t RemainingUses(Player& player, const CraftingData& recipe) {
    if (!LoaderCraftingData::IsCounted(recipe)) return 0;
    const auto* counts = FindUses(player, recipe.LimitedType);
    const int32_t* uses = counts ? counts->Find(recipe.Id) : nullptr;
    // Never below 0, even if more uses are on record than the table allows: a limit of 10 with 12
    // uses leaves 0.
    return std::max(recipe.CraftingCount - (uses ? *uses : 0), 0);
}

void CountUses(Player& player, const CraftingData& recipe, int32_t count) {
    if (!LoaderCraftingData::IsCounted(recipe)) return;
    // FindUses does not add a group, so the group has to be there before its result is
    // dereferenced below. For the same reason, a recipe that IsCounted accepts must have one of
    // the four limits that FindUses knows.
    if (recipe.LimitedType == eLimitedType::Sever) player.world.realm.groupCrafts.GetOrAdd(player.place.groupId);
    FindUses(player, recipe.LimitedType)->GetOrAdd(recipe.Id) += count;
}

WarehouseItemPacket Describe(const ItemPacket& item) {
    return {item.serial, item.itemId, item.enchantLevel, item.count};
}

// What is locked is no material.
SC_WarehousePartialInfo TellMaterials(Player& player, const CS_WarehousePartialInfo&) {
    SC_WarehousePartialInfo reply{.result = Result::Success};
    for (const ItemPacket& item : player.Household().warehouse) {
        if (!item.isLocked) reply.itemList.push_back(Describe(item));
    }
    return reply;
}

SC_CraftingLimit TellLimit(Player& player, const CS_CraftingLimit& request) {
    const CraftingData& recipe = RecipeOf(request.craftingId);
    return {Result::Success, recipe.Id, RemainingUses(player, recipe)};
}

// Changes nothing, and has to run before CountUses, which would lower the remaining uses by the
// very crafts that are being checked.
void CheckUse(Player& player, const CraftingData& recipe, int32_t count) {
    bool isPossible = count > 0 && Tables::Get<LoaderCraftingData>().CheckCraftingMaxCount(recipe.Id, count);
    if (!isPossible) throw Refusal(Result::CannotCraftingItemOverCount);
    // The dates bind recipes with a limit only, so they are not looked at for others.
    if (recipe.LimitedType == eLimitedType::None) return;
    DateTime now = player.world.now;
    bool isOpen = now >= recipe.CraftStartDate && !LoaderCraftingData::IsOver(recipe, now);
    if (!isOpen) throw Refusal(Result::NotEnableLimitCraftingPeriod);
    if (LoaderCraftingData::IsCounted(recipe) && count > RemainingUses(player, recipe)) {
        throw Refusal(Result::NotEnoughLimitedCraftRemainCount);
    }
}

// Takes the materials of a craft, first out of the bag, and then out of the warehouse. What has options goes last.
class MaterialCost {
public:
    // Keeps references to both, so it must not outlive them. Use one for a whole craft: Remains
    // then covers all lines of the recipe.
    MaterialCost(Player& player, Goods& goods) : _player(player), _goods(goods) {}

    // Of any of these two items. Equipment has to have that enchant level. Throws a Refusal if there are not so many.
    void Take(const LoaderCraftingMaterial::Pair& items, int32_t level, int64_t count) {
        // Four passes share one count. If 10 are needed, the bag has 4 plain ones and the
        // warehouse 3, the last 3 come from those with options. So a plain item in the warehouse
        // goes before one with options in the bag.
        for (bool hasOptions : {false, true}) {
            for (Place place : {Place::Inventory, Place::Warehouse}) {
                count = TakeFrom(place, items, level, hasOptions, count);
            }
        }
        // By now some may have been taken, so the caller must let the Refusal through and not go
        // on with the same Goods.
        if (count > 0) throw Refusal(Result::NotEnoughItemCount);
    }

    // What has changed in the warehouse.
    std::vector<WarehouseItemPacket> Remains() const {
        std::vector<WarehouseItemPacket> remains;
        for (const auto& [serial, item] : _remains) remains.push_back(item);
        return remains;
    }

private:
    // Returns how many are still missing, which the next pass takes over.
    int64_t TakeFrom(Place place, const LoaderCraftingMaterial::Pair& items, int32_t level, bool hasOptions,
                     int64_t count) {
        while (count > 0) {
            auto fits = [&](const ItemPacket& item) {
                // Either item of the pair will do, and the two may be mixed. The enchant level
                // matters for equipment only; locked and worn items are never used.
                bool isMeant = item.itemId == items.first || item.itemId == items.second;
                return isMeant && !item.isLocked && !IsWorn(item) && item.optionStatList.empty() != hasOptions &&
                       (!VantaCommon::IsEquipment(RowOf(item).ItemCategory) || item.enchantLevel == level);
            };
            std::vector<ItemPacket>& all =
                place == Place::Inventory ? _player.Hero().items : _player.Household().warehouse;
            // Searched anew in each round, since taking an item may change the list and leave old
            // pointers invalid.
            auto* item = FindIf(all, fits);
            if (!item) break;
            int64_t taken = std::min(count, item->count);
            if (place == Place::Warehouse) {
                // Written before Take, after which the item may be gone. A stack of 50 that gives
                // 20 is noted with 30. If a later line takes these too, the same entry is
                // overwritten and ends with 0, which tells the client that the stack is used up.
                WarehouseItemPacket& rest = _remains[item->serial] = Describe(*item);
                rest.count -= taken;
            }
            _goods.Take(*item, taken, place);
            count -= taken;
        }
        return count;
    }

    Player& _player;
    Goods& _goods;
    // By serial, so that each item is told once, in its latest state.
    std::map<int64_t, WarehouseItemPacket> _remains;
};

// The item that the player has chosen for a line of the recipe. Each choice is for one line.
void TakeMaterials(MaterialCost& cost, const CraftingData& recipe, int32_t count, std::vector<int32_t> choices) {
    // The choices are a copy of the request's list, because each one is struck out when a line
    // uses it. If two lines both accept item 5, the client has to name 5 twice, or the second line
    // is refused.
    for (Row<CraftingMaterial> line :
         Tables::Get<LoaderCraftingMaterial>().GetMaterialItemList(recipe.MaterialGroupId)) {
        auto pairs = LoaderCraftingMaterial::PairsOf(*line);
        // Changes the choices when it says yes, so the search must stop at the first match. A pair
        // without an item has an id of 0 or less and cannot be chosen.
        auto isChosen = [&](const LoaderCraftingMaterial::Pair& pair) {
            auto choice = std::ranges::find(choices, pair.ItemId());
            if (pair.ItemId() <= 0 || choice == choices.end()) return false;
            choices.erase(choice);
            return true;
        };
        auto* pair = FindIf(pairs, isChosen);
        if (!pair) throw Refusal(Result::NotEnoughItemCount);
        // The line's enchant level is asked of its first pair only. Equipment from another pair
        // has to be at level 0.
        int32_t level = pair == &pairs.front() ? line->EnchantValue : 0;
        // A line that needs 3, crafted 4 times, takes 12.
        cost.Take(*pair, level, int64_t{line->MaterialIdCount} * count);
    }
}

// What may come of a craft.
struct Outcome {
    // The weight in the draw. The three of a recipe add up to 100.
    int32_t percent;
    int32_t itemId;
    int32_t itemCount;
    // How often it has.
    int32_t SC_ItemCraft::* times;

    // A failure may give nothing.
    std::vector<ItemPacket> Gains(int32_t crafts) const {
        // One packet for all crafts that ended this way: 3 crafts of 5 pieces give a count of 15.
        // No crafts give nothing.
        int64_t count = int64_t{itemCount} * crafts;
        if (itemId <= 0 || count <= 0) return {};
        return {{.itemId = itemId, .count = count}};
    }
};

std::array<Outcome, 3> OutcomesOf(const CraftingData& recipe) {
    // What the other two leave: with 10 for a great success and 60 for a success, a failure has
    // 30.
    int32_t failure = 100 - recipe.CraftingGreatProp - recipe.CraftingProp;
    return {{{recipe.CraftingGreatProp, recipe.GreatCraftingItemID, recipe.GreatCraftingItemCount,
              &SC_ItemCraft::greatSuccessCount},
             {recipe.CraftingProp, recipe.CraftingItemID, recipe.CraftingItemCount, &SC_ItemCraft::successCount},
             {failure, recipe.FailCraftingItemID, recipe.FailCraftingItemCount, &SC_ItemCraft::failCount}}};
}

// Call it before the dice fall: a refusal gives everything back, and players would try until they like the outcome.
void ExpectRoom(const Goods& goods, const std::vector<ItemPacket>& items, Result ifFull) {
    // The caller picks the result for a full bag, as its client expects. Others, such as for
    // weight, pass unchanged.
    Result result = goods.CheckRoom(items);
    if (result != Result::Success) throw Refusal(result == Result::InventoryFull ? ifFull : result);
}

SC_ItemCraft Craft(Player& player, const CS_ItemCraft& request) {
    const CraftingData& recipe = RecipeOf(request.craftingId);
    CheckUse(player, recipe, request.count);
    // Counted at once, so RemainingUses at the end already tells what is left after this craft.
    CountUses(player, recipe, request.count);
    Goods goods(player, {eItemFromType::Craft});
    goods.Charge(eItemType::Gold, int64_t{recipe.CraftingNeedGold} * request.count);
    MaterialCost cost(player, goods);
    TakeMaterials(cost, recipe, request.count, request.materialList);

    // Each outcome may need a slot of its own.
    int32_t slots = Tables::Get<LoaderCraftingData>().GetItemCraftingNeedInventCount(recipe.Id, request.count);
    // Checked after the materials are taken, so that slots they have emptied can be used. A single
    // craft has one outcome, for which the loop below is enough.
    if (request.count > 1 && std::ssize(player.Hero().items) + slots > goods.SlotCount()) {
        throw Refusal(Result::InventoryFull);
    }
    const auto outcomes = OutcomesOf(recipe);
    for (const Outcome& outcome : outcomes) {
        // Tested as if all crafts ended the same way, which is the most that one outcome can give.
        // Outcomes that cannot happen are skipped, or their items could block a craft for nothing.
        if (outcome.percent > 0) ExpectRoom(goods, outcome.Gains(request.count), Result::InventoryFull);
    }
    SC_ItemCraft reply{.result = Result::Success, .craftingId = recipe.Id};
    for (int32_t i = 0; i < request.count; ++i) {
        // Each craft is drawn by itself. The place drawn leads to the outcome, whose member
        // pointer says which counter of the reply goes up.
        ++(reply.*outcomes.at(DrawPlace(player.world.dice, outcomes, &Outcome::percent)).times);
    }
    // The counters now stand for the gains: with 5 crafts, 1 great success, 3 successes and 1
    // failure give up to three packets.
    for (const Outcome& outcome : outcomes) {
        for (const ItemPacket& gain : outcome.Gains(reply.*outcome.times)) goods.Give(gain);
    }
    reply.remainMaterialList = cost.Remains();
    reply.remainCraftingCount = RemainingUses(player, recipe);
    goods.Tell();
    // Counts the crafts that were tried, with the recipe's ordinary item, however the dice fell.
    Deeds(player).Craft(recipe.Id, recipe.CraftingItemID, request.count);
    return reply;
}

// One of the weighted rows.
template <class T>
const T& Pick(Random& dice, const RowList<T>& rows) {
    // The rows must not be empty. Salvage makes sure of that when it is built.
    return *rows.at(DrawPlace(dice, rows, [](Row<T> row) { return row->Rate; }));
}

// What is left of an item that is taken apart: some of one material.
class Salvage {
public:
    // Copies what it needs and keeps no reference to the item, which TakeApart takes away before
    // anything is drawn.
    explicit Salvage(const ItemPacket& item) {
        const auto& table = Tables::Get<LoaderItemDisassembleData>();
        Row<ItemDisassemble> row = table.GetItemDisassembleData(RowOf(item).DisassembleId);
        if (!row) throw Refusal(Result::NoItemDisassembleData);
        _materials = table.GetDisassembleMateraiData(row->DisassembleMaterialGroupId);
        _counts = table.GetDisassembleCountGroupData(row->DisassembleCountGroupId);
        if (_materials.empty() || _counts.empty()) throw Refusal(Result::NoItemDisassembleData);
        // Added to each count that is drawn: a bonus of 2 at enchant level 5 makes 10 more pieces.
        _bonus = int64_t{row->DisassembleEnchantBonus} * item.enchantLevel;
    }

    // Material and count are drawn separately, so any material can come with any count.
    ItemPacket Draw(Random& dice) const {
        int32_t itemId = Pick(dice, _materials).DisassembleMaterialItemId;
        return {.itemId = itemId, .count = Pick(dice, _counts).Count + _bonus};
    }
    // The worst case for the check of room: the heaviest material in the greatest number. With
    // counts of 1 and 3 and a bonus of 10, that is 13 pieces. No draw can weigh more, so it can be
    // checked before the dice fall.
    ItemPacket Heaviest() const {
        auto weight = [](Row<DisassembleMaterialGroupData> material) {
            return RowOf({.itemId = material->DisassembleMaterialItemId}).ItemWeight;
        };
        auto count = [](Row<DisassembleCountGroupData> row) { return row->Count; };
        return {.itemId = std::ranges::max(_materials, {}, weight)->DisassembleMaterialItemId,
                .count = std::ranges::max(_counts, {}, count)->Count + _bonus};
    }

private:
    RowList<DisassembleMaterialGroupData> _materials;
    RowList<DisassembleCountGroupData> _counts;
    int64_t _bonus = 0;
};

SC_ResolveItem TakeApart(Player& player, const CS_ResolveItem& request) {
    Tutorial(player).ExpectOver();
    int32_t limit = Tables::Get<LoaderConstantConfig>().Expect("DisassembleSelectMaxCount").Value1;
    if (std::ssize(request.itemSerialList) > limit) throw Refusal(Result::ExceedItemCountForResolveItem);
    Goods goods(player, {eItemFromType::Resolve});
    std::vector<int32_t> itemIds;
    std::vector<Salvage> salvages;
    std::vector<ItemPacket> heaviest;
    // Reads all that is needed of an item before it is taken: its id for the deeds and its salvage
    // for the draws. After Take the reference may no longer be valid.
    for (int64_t serial : request.itemSerialList) {
        ItemPacket& item = goods.Find(serial);
        if (!VantaCommon::IsEquipment(RowOf(item).ItemCategory)) throw Refusal(Result::CannotResolveCategoryType);
        if (IsWorn(item)) throw Refusal(Result::CannotEquipedForResolveItem);
        if (item.isLocked) throw Refusal(Result::CannotDoItByItemLock);
        itemIds.push_back(item.itemId);
        heaviest.push_back(salvages.emplace_back(item).Heaviest());
        goods.Take(item, 1);
    }
    // All items are out of the bag by now, so their room counts as free, and nothing has been
    // drawn yet.
    ExpectRoom(goods, heaviest, Result::NotEnoughInventoryCapacity);
    SC_ResolveItem reply{.result = Result::Success};
    for (const Salvage& salvage : salvages) {
        // The reply lists one result for each item, in the order of the request, even if several
        // give the same material.
        reply.resultItemList.push_back(salvage.Draw(player.world.dice));
        goods.Give(reply.resultItemList.back());
    }
    goods.Tell();
    // Told last, when nothing can be refused for lack of room any more.
    for (int32_t itemId : itemIds) Deeds(player).TakeApart(itemId);
    return reply;
}

const Requests craftingRequests = {
    {Stage::Zone, TellMaterials}, {Stage::Zone, TellLimit}, {Stage::Zone, Craft}, {Stage::Zone, TakeApart}};

}
}
