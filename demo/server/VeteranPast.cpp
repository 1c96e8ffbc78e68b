#include "demo/server/VeteranPast.h"

#include <utility>
#include <vector>

#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/dungeon/LoaderDungeonData.h"
#include "client/data/loaders/pet/LoaderPetLevelData.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "demo/server/Achievements.h"
#include "demo/server/Collections.h"
#include "demo/server/Events.h"
#include "demo/server/Goods.h"
#include "demo/server/Morphs.h"
#include "demo/server/Pets.h"
#include "demo/server/Purchases.h"
#include "demo/server/Quests.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// The oath of its class is spoken, and the trial has begun.
constexpr int32_t Oath = 201;
constexpr int32_t Trial = 202;
constexpr int32_t DailySlimes = 303;
constexpr int32_t MonthlyLord = 306;
// Two sub quests, and those of a guild and of the festival.
constexpr int32_t OtherQuests[] = {101, 102, 401, 402, 403, 501, 502};

// A reward waits for a mission, and one for all missions of the month.
void GiveQuests(World& world, CharacterRecord& character) {
    Quests quests(world, character);
    quests.Update();
    for (int32_t quest : OtherQuests) quests.Give(quest);
    quests.Close(Oath);
    quests.Give(Trial);
    quests.EndTalk(Trial);
    quests.Fulfil(DailySlimes);
    quests.Close(MonthlyLord);
}

constexpr int32_t ReachedLevel2 = 100001;
constexpr int32_t TenEnchants = 100011;
constexpr int32_t TenKills = 200001;
constexpr int32_t WolfBane = 200011;
constexpr int32_t ThirtyPotions = 400001;
constexpr int32_t FirstPet = 500001;
constexpr int32_t RarePet = 500003;
constexpr int32_t LegendaryPet = 500004;
constexpr int32_t FiveHundredGold = 400004;
constexpr int32_t Slime = 1001;
constexpr int32_t MushroomCave = 3;

// Some are under way, for some the reward waits, and those that are over have earned the first count reward.
void GiveAchievements(World& world, HouseholdRecord& household, CharacterRecord& character) {
    Achievements achievements(world, household, character);
    achievements.Update();
    for (int32_t achievement : {ReachedLevel2, TenKills, FiveHundredGold, TenEnchants}) achievements.Close(achievement);
    for (int32_t achievement : {WolfBane, ThirtyPotions, FirstPet, RarePet, LegendaryPet}) {
        achievements.Fulfil(achievement);
    }
    achievements.Count({{eSubType::AllKillMonster}}, 64);
    achievements.Count({{eSubType::KillMonster, Slime}}, 12);
    achievements.Count({{eSubType::DungeonTimeClear, MushroomCave}}, 4 * 3600);
    achievements.Count({{eSubType::AcquireType, static_cast<int32_t>(eItemCategory::ETC)}}, 31);
    achievements.Count({{eSubType::UseCurrencyItem, static_cast<int32_t>(eItemType::Gold)}}, 7200);
}

// Its limits at NPCs and in the cash store that are used up.
constexpr int32_t BoughtFromNpcs[] = {14, 213};
constexpr int32_t BoughtInStore[] = {6, 22};
constexpr int32_t StorageGift = 26;

// Some limits are used up, and two products wait in the storage.
void GivePurchases(World& world, HouseholdRecord& household, CharacterRecord& character) {
    Purchases purchases(world, household, character);
    for (int32_t id : BoughtFromNpcs) {
        const ShopItemData& product = *Tables::Get<LoaderShopItemData>().GetShopItemData(id);
        purchases.Add(product, product.LimitedAbleCount);
    }
    for (int32_t id : BoughtInStore) {
        const BMStoreData& product = *Tables::Get<LoaderBMStoreData>().GetBMStoreData(id);
        purchases.Add(product, product.SalesLimit);
    }
    for (int i = 0; i < 2; ++i)
        household.storeStorage.push_back({++world.realm.lastStoreEntry, StorageGift, world.now});
}

// A recipe whose limit is used up.
constexpr int32_t BagExtension = 510104;

struct Collected {
    int32_t collectionId;
    std::vector<int32_t> itemIds;
    int32_t enchantLevel = 0;
};

// The first two are complete, and the next lacks only what its owner can craft.
const Collected Collections[] = {
    {1001, {111, 112, 113, 114, 115, 116}},
    {1202, {517, 518, 519}},
    {1003, {505, 420}},
    {1002, {203, 205}},
    {1103, {206}},
    {1501, {423}},
    {1601, {122}, 3},
};

void GiveCrafts(CharacterRecord& character) {
    const CraftingData& recipe = *Tables::Get<LoaderCraftingData>().GetCraftingData(BagExtension);
    character.crafts.GetOrAdd(recipe.Id) = recipe.CraftingCount;
    for (const auto& [collectionId, itemIds, enchantLevel] : Collections) {
        const CollectionData& collection = *Tables::Get<LoaderCollectionData>().GetCollectionData(collectionId);
        for (int32_t itemId : itemIds) {
            Collect(character, collection, {.itemId = itemId, .enchantLevel = enchantLevel});
        }
    }
}

struct Companion {
    int32_t petId;
    int32_t copies = 0;
    int32_t level = 1;
    int32_t favoritePos = 0;
    int32_t skill = 0;
};

// Those of one collection are among them. One has a cake to go to its next level, and one is ready to be awakened.
constexpr Companion Companions[] = {
    {11001, 30},
    {13002, 6, 5},
    {11004, 4},
    {11002, 2},
    {12001, 7},
    {12003, 2},
    {12004, 3, 14, 1},
    {13003, 4, 10, 3, 922},
    {13004, 5, 12, 0, 925},
    {14004, 3, 15, 4, 925},
    {14002, 1},
    {15001, 0, 8},
};

struct Drawn {
    int32_t petId;
    int32_t redraws = 0;
    double days = 7;
};
// One has just come, one can be chosen, and the time of one is almost over.
constexpr Drawn DrawnPets[] = {{13001}, {14001, 5, 5}, {14003, 2, 0.02}};
constexpr int32_t StoneGuardian = 1;
constexpr int32_t Shadow = 2;

// The next combination of rare pets earns a pick.
void GivePets(World& world, CharacterRecord& character) {
    Pets pets(world, character);
    for (const auto& [petId, copies, level, favoritePos, skill] : Companions) {
        PetPacket& pet = pets.Add(petId);
        pet.stack = copies;
        pet.favoritePos = favoritePos;
        pet.selectedBuffId = skill;
        int32_t group = Pets::RowOf(petId).PetLevelGroupId;
        pets.Raise(pet, CellOf(Tables::Get<LoaderPetLevelData>().GetLevelData(group, level - 1),
                               &PetLevelData::AccumulateExp));
    }
    for (const auto& [petId, redraws, days] : DrawnPets) {
        PetChangePacket& exchange = pets.AddExchange(petId);
        exchange.redrawCount = redraws;
        exchange.expireDate = world.now + TimeSpan::FromSeconds(days * 24 * 3600);
    }
    character.pets.rareMixes = 19;
    for (int32_t morph : {StoneGuardian, Shadow}) AddMorph(character, morph);
    character.morphs.At(Shadow).favoritesType = static_cast<int32_t>(eFavoritesType::FirstFavorites);
}

// It has been in the first of them today.
void GiveDungeonTime(const World& world, CharacterRecord& character) {
    constexpr int32_t Gloomdeep = 1;
    constexpr int32_t Minute = 60;
    int32_t limit = Tables::Get<LoaderDungeonData>().GetDungeonChargeDataByGroupId(Gloomdeep)->StayTimeValue;
    character.dungeons.times.Set(Gloomdeep, {Gloomdeep, 25 * Minute, limit, 0, world.now});
}

// Events, and some of what is in them.
constexpr int32_t WardensRoad = 2;
constexpr int32_t HarvestWeeks = 3;
constexpr int32_t Hearth = 4;
constexpr int32_t HarvestMarket = 5;
constexpr int32_t SevenDays = 6;
constexpr int32_t DearestOffer = 4001;
constexpr int32_t CraftMission = 1004;

// It has come by for a while. In each event something waits, something is done, and something is still to do.
void GiveEvents(World& world, HouseholdRecord& household, CharacterRecord& character) {
    using enum UserEventType;
    Events events(world, household, character);
    DateTime yesterday = world.now - TimeSpan::FromDays(1);
    auto set = [&events](UserEventType type, int32_t id, int32_t count, int32_t premium, std::vector<int32_t> clear,
                         DateTime time) {
        UserEventPacket& packet = events.Find(type, id);
        packet = {id, type, count, std::move(clear), premium, 0, time};
    };
    set(Attend, 0, 9, 12, {}, yesterday);
    set(AttendEvent, HarvestWeeks, 3, 22, {}, yesterday);
    set(DailyMission, SevenDays, 2, 2, {}, yesterday);
    events.Step();
    set(BattlePass, WardensRoad, 480, 0, {2}, world.now);
    set(LoginKeep, Hearth, 32 * 60, 0, {5}, world.now);
    set(EventExchange, HarvestMarket, 0, 0, {DearestOffer, DearestOffer + 1}, world.now);
    events.Count({{eSubType::AllKillMonster}}, 27);
    events.Count({{eSubType::ItemUse, HealingPotion}}, 10);
    events.Count({{eSubType::ItemCrafting}}, 3);
    events.Count({{eSubType::DungeonTimeClear}}, 4000);
    events.Find(EventMission, CraftMission).clearCount = {CraftMission};
}

}

void GivePast(Player& player, CharacterRecord& character) {
    World& world = player.world;
    HouseholdRecord& household = player.Household();
    GiveQuests(world, character);
    GiveAchievements(world, household, character);
    GivePurchases(world, household, character);
    GiveCrafts(character);
    GivePets(world, character);
    GiveDungeonTime(world, character);
    GiveEvents(world, household, character);
}

}
