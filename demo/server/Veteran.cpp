#include <string>
#include <string_view>
#include <vector>

#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/dungeon/LoaderDungeonData.h"
#include "client/data/loaders/pet/LoaderPetLevelData.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "demo/server/Achievements.h"
#include "demo/server/Acquaintances.h"
#include "demo/server/Champions.h"
#include "demo/server/Characters.h"
#include "demo/server/Collections.h"
#include "demo/server/Gear.h"
#include "demo/server/Goods.h"
#include "demo/server/Letters.h"
#include "demo/server/Losses.h"
#include "demo/server/Morphs.h"
#include "demo/server/PastFights.h"
#include "demo/server/Pets.h"
#include "demo/server/Purchases.h"
#include "demo/server/Quests.h"
#include "demo/server/SampleGuilds.h"
#include "demo/server/Stalls.h"
#include "demo/server/StartState.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "demo/server/Tutorial.h"
#include "demo/server/World.h"
#include "engine/base/Format.h"

namespace vanta::demo {
namespace {

constexpr int32_t Village = 1;
constexpr int32_t Gold = 1;
constexpr int32_t Dia = 2;
constexpr int32_t CaptainBlade = 121;
constexpr int32_t Dawnbringer = 141;
constexpr int32_t BrokenDawnbringer = 142;
constexpr int32_t WolfFang = 143;
constexpr int32_t LeatherArmor = 201;
constexpr int32_t LeatherBoots = 202;
constexpr int32_t HunterRing = 301;
// Those of the other classes follow.
constexpr int32_t KnightsBook = 432;

struct Gift {
    int32_t itemId;
    int64_t count = 1;
    int32_t enchantLevel = 0;
    int32_t renewedId = 0;

    operator ItemPacket() const {
        return {.itemId = itemId, .count = count, .enchantLevel = enchantLevel, .renewedId = renewedId};
    }
};

// Something of every kind.
constexpr Gift Bag[] = {
    {401, 100}, {402, 20}, {403, 3},    {404, 50}, {405, 10}, {406, 5},   {407, 10}, {409, 5},  {410, 5},  {411, 2},
    {412, 2},   {413, 3},  {414, 20},   {415, 3},  {416, 10}, {417, 10},  {418},     {419, 20}, {420, 12}, {421, 20},
    {422, 20},  {423, 3},  {431},       {432},     {438},     {439},      {440},     {111},     {122},     {131, 1, 3},
    {132},      {142},     {151, 1, 2}, {201},     {203},     {204},      {205},     {206},     {207},     {211},
    {212},      {213},     {214},       {215},     {301},     {302},      {303},     {303},     {304},     {305},
    {305},      {306},     {307},       {308},     {309},     {309},      {501, 37}, {502, 40}, {503, 30}, {504, 15},
    {505, 8},   {506, 30}, {507, 4},    {508, 2},  {509},     {525, 200}, {545, 12}, {711, 30}, {762, 10}};

// For the forge: scrolls of all kinds, runes and materials, and equipment that is at risk. Some of what has broken is
// appraised.
constexpr Gift ForgeGoods[] = {
    {602, 5},        {603, 10},   {604, 10},   {612, 5},    {613, 10},   {614, 10},
    {621, 10},       {622, 5},    {623, 10},   {624, 10},   {631, 10},   {632, 5},
    {633, 10},       {634, 10},   {641, 10},   {642, 5},    {643, 10},   {644, 10},
    {651, 10},       {652, 5},    {653, 10},   {654, 10},   {661, 100},  {662, 50},
    {671, 20},       {510, 16},   {511, 6},    {515, 6},    {516, 3},    {517, 8},
    {518, 5},        {519, 2},    {212, 1, 4}, {141, 1, 9}, {309, 1, 6}, {BrokenDawnbringer, 1, 5, 6},
    {216, 1, 4, 13}, {310, 1, 6},
};
constexpr int32_t MoreSlots = 60;

// For pets and morphs: all that calls, feeds and teaches them, and cards of each rank.
constexpr Gift PetGoods[] = {
    {701, 20}, {721, 300}, {722, 50}, {723, 10}, {731, 300}, {732, 200}, {733, 100}, {734, 100}, {735, 50},
    {736, 30}, {737, 30},  {738, 30}, {741, 5},  {742, 5},   {743, 3},   {744, 2},   {745},      {753},
};

// They add time in special dungeons.
constexpr Gift DungeonGoods[] = {{541, 2}, {542, 2}, {543}, {544}};

constexpr Gift Warehouse[] = {
    {112},      {113, 1, 1}, {114, 1, 3}, {115},      {116, 1, 2}, {121, 1, 4}, {133},       {134, 1, 7}, {135},
    {136},      {143, 1, 8}, {151},       {202},      {203, 1, 2}, {206},       {207, 1, 5}, {211, 1, 1}, {212, 1, 4},
    {213},      {214, 1, 3}, {215},       {302},      {304, 1, 2}, {306},       {308},       {142, 1, 8}, {310},
    {401, 999}, {401, 200},  {404, 300},  {405, 40},  {407, 25},   {414, 15},   {420, 60},   {433},       {434},
    {435},      {416, 80},   {417, 80},   {502, 999}, {502, 400},  {506, 75},   {507, 12},   {520, 2},    {510, 40},
    {511, 40},  {515, 40},   {516, 40},   {517, 40},  {518, 40},   {661, 250},
};

// The first set is what the veteran fights in.
constexpr int32_t FirstSet[] = {CaptainBlade, LeatherArmor, LeatherBoots, HunterRing};
constexpr int32_t SecondSet[] = {Dawnbringer, 151, 211, 212, 213, 214, 215, 206, 207, 303,
                                 303,         304, 305, 305, 306, 307, 308, 301, 309};

struct QuickSlot {
    int32_t slot;
    eQuickSlotEntityType type;
    int32_t id;
};

// Skills on the left, what is drunk on the right.
constexpr QuickSlot QuickSlots[] = {
    {0, eQuickSlotEntityType::Skill, 1011},       {1, eQuickSlotEntityType::Skill, 1012},
    {2, eQuickSlotEntityType::Skill, 1013},       {3, eQuickSlotEntityType::Skill, 1014},
    {25, eQuickSlotEntityType::ConsumeItem, 405}, {26, eQuickSlotEntityType::ConsumeItem, 419},
    {27, eQuickSlotEntityType::ConsumeItem, 402}, {28, eQuickSlotEntityType::ConsumeItem, 423},
    {30, eQuickSlotEntityType::ConsumeItem, 721}, {31, eQuickSlotEntityType::ConsumeItem, 722},
};

// The oath of its class is spoken, and the trial has begun.
constexpr int32_t Oath = 201;
constexpr int32_t Trial = 202;
constexpr int32_t DailySlimes = 303;
constexpr int32_t MonthlyLord = 306;
// Two sub quests, and those of a guild and of the festival.
constexpr int32_t OtherQuests[] = {101, 102, 401, 402, 403, 501, 502};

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
constexpr int32_t Cave = 3;

// Those that a new character can have.
constexpr eCharacterClass FirstClasses[] = {eCharacterClass::Knight,   eCharacterClass::Warrior,
                                            eCharacterClass::Assassin, eCharacterClass::Archer,
                                            eCharacterClass::Cleric,   eCharacterClass::Wizard};

// Its limits at NPCs and in the cash store that are used up.
constexpr int32_t BoughtFromNpcs[] = {14, 213};
constexpr int32_t BoughtInStore[] = {6, 22};
constexpr int32_t StorageGift = 26;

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

struct Lost {
    ItemPacket loss;
    double hours = 0;
};

// Of each kind some from today, one that gold does not restore any longer, and one that is
// almost gone.
const Lost LostBefore[] = {
    {{.itemId = ExperienceItem, .count = 1000}, 0.1},
    {{.itemId = ExperienceItem, .count = 340}, 7},
    {{.itemId = ExperienceItem, .count = 128}, 30},
    {{.itemId = ExperienceItem, .count = 96}, 71.5},
    {{.itemId = Dawnbringer, .count = 1, .enchantLevel = 4, .optionStatList = {602, 0, 0}}, 0.1},
    {{.itemId = HunterRing, .count = 1, .enchantLevel = 2}, 12},
    {{.itemId = LeatherArmor, .count = 1, .enchantLevel = 3}, 40},
    {{.itemId = WolfFang, .count = 1, .enchantLevel = 1}, 71.5},
};

struct SavedPlace {
    std::string_view title;
    int32_t zoneId;
    int32_t x;
    int32_t z;
    int daysAgo;
};
constexpr SavedPlace SavedPlaces[] = {{"Wolf hunt", Village, 52, 96, 9},
                                      {"버섯 동굴", Cave, -33, -29, 4},
                                      {"Lakeside, for a rest", Village, 64, -104, 1}};

constexpr int64_t FightersExperience = 7995;
constexpr Vector2 BesideTheSlimes{-12, 50};

CharacterRecord& AddNamed(Player& player, std::string_view name, eCharacterClass type) {
    std::string free;
    for (int number = 1; free.empty() || IsNameTaken(player.world, free); ++number)
        free = Format("{0}{1}", name, number);
    return AddCharacter(player, free, type);
}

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
    achievements.Count({{eSubType::DungeonTimeClear, Cave}}, 4 * 3600);
    achievements.Count({{eSubType::AcquireType, static_cast<int32_t>(eItemCategory::ETC)}}, 31);
    achievements.Count({{eSubType::UseCurrencyItem, static_cast<int32_t>(eItemType::Gold)}}, 7200);
}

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

void GiveWayPoints(World& world, CharacterRecord& character) {
    for (const auto& [title, zoneId, x, z, daysAgo] : SavedPlaces) {
        character.wayPoints.push_back({.idx = ++character.lastWayPoint,
                                       .zoneId = zoneId,
                                       .posX = x,
                                       .posZ = z,
                                       .title = title,
                                       .regDate = world.now - TimeSpan::FromDays(daysAgo)});
    }
}

void GiveLosses(World& world, CharacterRecord& character) {
    constexpr double Hour = 3600;
    for (const auto& [loss, hours] : LostBefore) Losses(world, character).Keep(loss, hours * Hour);
}

// It has been in the first of them today.
void GiveDungeonTime(const World& world, CharacterRecord& character) {
    constexpr int32_t Gloomdeep = 1;
    constexpr int32_t Minute = 60;
    int32_t limit = Tables::Get<LoaderDungeonData>().GetDungeonChargeDataByGroupId(Gloomdeep)->StayTimeValue;
    character.dungeons.times.Set(Gloomdeep, {Gloomdeep, 25 * Minute, limit, 0, world.now});
}

// Has what it takes to try every feature at once.
CharacterRecord& CreateVeteran(Player& player) {
    CharacterRecord& character = AddNamed(player, "Veteran", eCharacterClass::Knight);
    character.info.lastZoneId = Village;
    character.info.lastAreaId = 1;
    Goods goods(player.world, player.Household(), character);
    goods.Give(ExperienceItem, 2000);
    goods.Give(Gold, 1'000'000);
    goods.Give(Dia, 10'000);
    goods.AddCurrency(eItemType::Mileage, 500);
    goods.AddCurrency(eItemType::RestoreExpPoint, 20);
    goods.AddSlots(MoreSlots);
    for (const Gift& gift : Bag) goods.Give(gift);
    // One has an option in each of its slots, the other a free slot.
    goods.Give({.itemId = Dawnbringer, .count = 1, .enchantLevel = 7, .optionStatList = {603, 602, 601}});
    goods.Give({.itemId = WolfFang, .count = 1, .enchantLevel = 5, .optionStatList = {601, 602, 0}});
    // An appraisal has told what would restore this one.
    goods.Give({.itemId = BrokenDawnbringer, .count = 1, .renewedId = 1});
    for (int32_t item : FirstSet) {
        goods.Give(item);
        goods.Wear(item);
    }
    ChooseSet(character, eEquipSetType::Set_2);
    for (int32_t item : SecondSet) goods.Wear(item);
    ChooseSet(character, eEquipSetType::Set_1);
    for (const Gift& gift : ForgeGoods) goods.Give(gift);
    for (const Gift& gift : PetGoods) goods.Give(gift);
    for (const Gift& gift : DungeonGoods) goods.Give(gift);
    for (const Gift& gift : Warehouse) goods.Store(gift);
    for (const QuickSlot& slot : QuickSlots) {
        character.quickSlots.push_back({.quickSlotIndex = slot.slot, .entityType = slot.type, .entityId = slot.id});
    }
    GiveQuests(player.world, character);
    GiveAchievements(player.world, player.Household(), character);
    GivePurchases(player.world, player.Household(), character);
    GiveCrafts(character);
    GivePets(player.world, character);
    GiveWayPoints(player.world, character);
    GiveLosses(player.world, character);
    GiveDungeonTime(player.world, character);
    SendSampleMails(player.world, character);
    GiveAcquaintances(player.world, character);
    GiveTrades(player.world, character);
    GivePastFights(player.world, character);
    return character;
}

const StartState veteran("veteran", [](Player& player) { GiveEvenfall(player.world, CreateVeteran(player)); });

// It can join one, or found its own.
const StartState guildless("guildless", [](Player& player) { CreateVeteran(player); });

// Of a guild in which it has no say.
const StartState guildMember("guild member", [](Player& player) {
    Guilds& guilds = player.world.guilds;
    guilds.Add(*guilds.Find(AshenOath.id), CreateVeteran(player));
});

// One of each class, as their player has just created them.
const StartState newcomers("newcomers", [](Player& player) {
    for (eCharacterClass type : FirstClasses) Tutorial(player.world, AddNamed(player, EnumName(type), type)).Begin();
});

// One of each class, with all of its skills, beside the slimes. The next kill brings a level.
const StartState fighters("fighters", [](Player& player) {
    for (int32_t book = KnightsBook; eCharacterClass type : FirstClasses) {
        CharacterRecord& character = AddNamed(player, EnumName(type), type);
        Goods goods(player.world, player.Household(), character);
        goods.Give(ExperienceItem, FightersExperience);
        goods.Give(LeatherArmor);
        goods.Wear(LeatherArmor);
        goods.Give(book++);
        KeepPlace(character, {Village, BesideTheSlimes});
    }
});

}
}
