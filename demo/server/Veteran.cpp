/*
 * Defines the start states that a player can begin with, each a name and a function that adds
 * characters to the player's household. Three of them share CreateVeteran, which fills one
 * character from the tables above it, and differ only in the guild it ends up in. The other two
 * add one character for each of the first classes, either at the start of the tutorial or equipped
 * for a fight. Equipment is given before it is worn, and a set is chosen before it is filled.
 */
#include <string>
#include <string_view>

#include "demo/server/Acquaintances.h"
#include "demo/server/Champions.h"
#include "demo/server/Characters.h"
#include "demo/server/Gear.h"
#include "demo/server/Goods.h"
#include "demo/server/Letters.h"
#include "demo/server/Losses.h"
#include "demo/server/PastFights.h"
#include "demo/server/SampleGuilds.h"
#include "demo/server/Stalls.h"
#include "demo/server/StartState.h"
#include "demo/server/Travel.h"
#include "demo/server/Tutorial.h"
#include "demo/server/VeteranPast.h"
#include "demo/server/World.h"
#include "engine/base/Format.h"

namespace vanta::demo {
namespace {

// Ids of zones and items. The tables below often give the bare number instead, so a 141 there is
// also a Dawnbringer.
constexpr int32_t Village = 1;
constexpr int32_t Cave = 3;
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

// A short way to write an item in the tables: what is left out is one piece without enchantment.
// So {418} is a single 418, {131, 1, 3} is one 131 at enchant level 3, and {216, 1, 4, 13} also
// has the renewedId 13.
struct Gift {
    int32_t itemId;
    int64_t count = 1;
    int32_t enchantLevel = 0;
    int32_t renewedId = 0;

    // Not explicit, so that the loops can hand a Gift straight to Goods::Give and Goods::Store,
    // which take it as an ItemPacket.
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

constexpr Gift GoldenLeaves{546, 60};

// They add time in special dungeons.
constexpr Gift DungeonGoods[] = {{541, 2}, {542, 2}, {543}, {544}};

// Goes through Goods::Store instead of Give, so nothing here can be counted on for the two sets or
// the quick slots.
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
// Everything here has to be in the bag before it is worn. Dawnbringer is given by CreateVeteran
// itself, and the others are in Bag. 303 and 305 are worn twice, which is why Bag lists each of
// them twice.
constexpr int32_t SecondSet[] = {Dawnbringer, 151, 211, 212, 213, 214, 215, 206, 207, 303,
                                 303,         304, 305, 305, 306, 307, 308, 301, 309};

// The slots are numbered as in the tutorial, where the left side ends at 4 and the right one
// begins at 25. The table below leaves 4 and 29 empty.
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

// Those that a new character can have.
constexpr eCharacterClass FirstClasses[] = {eCharacterClass::Knight,   eCharacterClass::Warrior,
                                            eCharacterClass::Assassin, eCharacterClass::Archer,
                                            eCharacterClass::Cleric,   eCharacterClass::Wizard};

// Tied to the experience that a level takes: if that changes, this has to change too, or the next
// kill no longer brings a level.
constexpr int64_t FightersExperience = 7995;
constexpr Vector2 BesideTheSlimes{-12, 50};

// The name always gets a number, beginning with 1. The empty string forces the first pass, which
// makes Veteran1; if that is taken anywhere in the world, the next pass tries Veteran2, and so on.
// The same state can thus be set up for several players.
CharacterRecord& AddNamed(Player& player, std::string_view name, eCharacterClass type) {
    std::string free;
    for (int number = 1; free.empty() || IsNameTaken(player.world, free); ++number)
        free = Format("{0}{1}", name, number);
    return AddCharacter(player, free, type);
}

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

void GiveWayPoints(World& world, CharacterRecord& character) {
    for (const auto& [title, zoneId, x, z, daysAgo] : SavedPlaces) {
        // The index goes on from the character's last one, so no two of its places share one:
        // after 0 they are 1, 2 and 3. The dates count back from the world's present time, so the
        // places keep their age whenever the state is set up.
        character.wayPoints.push_back({.idx = ++character.lastWayPoint,
                                       .zoneId = zoneId,
                                       .posX = x,
                                       .posZ = z,
                                       .title = title,
                                       .regDate = world.now - TimeSpan::FromDays(daysAgo)});
    }
}

// The hours are how long ago it was lost.
struct Lost {
    ItemPacket loss;
    double hours = 0;
};

// Of each kind some from today, one that gold does not restore any longer, and one that is almost gone.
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

// Losses::Keep is given the age in seconds: 0.1 hours become 360, and 71.5 hours become 257,400.
void GiveLosses(World& world, CharacterRecord& character) {
    constexpr double Hour = 3600;
    for (const auto& [loss, hours] : LostBefore) Losses(world, character).Keep(loss, hours * Hour);
}

// Has what it takes to try every feature at once.
CharacterRecord& CreateVeteran(Player& player) {
    CharacterRecord& character = AddNamed(player, "Veteran", eCharacterClass::Knight);
    character.info.lastZoneId = Village;
    character.info.lastAreaId = 1;
    // Made from the household and the character, not from the player alone, because this character
    // has only just been added and is not the one being played.
    Goods goods(player.world, player.Household(), character);
    goods.Give(ExperienceItem, 2000);
    goods.Give(Gold, 1'000'000);
    goods.Give(Dia, 10'000);
    // Mileage and the points that restore experience are added by their type, while gold and dia
    // above are given as items by their id.
    goods.AddCurrency(eItemType::Mileage, 500);
    goods.AddCurrency(eItemType::RestoreExpPoint, 20);
    goods.AddSlots(MoreSlots);
    for (const Gift& gift : Bag) goods.Give(gift);
    // One has an option in each of its slots, the other a free slot.
    goods.Give({.itemId = Dawnbringer, .count = 1, .enchantLevel = 7, .optionStatList = {603, 602, 601}});
    goods.Give({.itemId = WolfFang, .count = 1, .enchantLevel = 5, .optionStatList = {601, 602, 0}});
    // An appraisal has told what would restore this one.
    goods.Give({.itemId = BrokenDawnbringer, .count = 1, .renewedId = 1});
    // Worn in the set that a new character has chosen. The blade and the boots are not in Bag, so
    // each piece is given here just before it is put on.
    for (int32_t item : FirstSet) {
        goods.Give(item);
        goods.Wear(item);
    }
    // Wear fills the set that is chosen at that moment, so the switch has to come before the loop.
    ChooseSet(character, eEquipSetType::Set_2);
    for (int32_t item : SecondSet) goods.Wear(item);
    // Without this the veteran would enter the game in its second set.
    ChooseSet(character, eEquipSetType::Set_1);
    // Comes after both sets are worn, since Wear is told only an item id. This table holds another
    // Dawnbringer at level 9, a 212 at level 4 and a 309 at level 6, and these are meant for the
    // forge, not for wearing.
    for (const Gift& gift : ForgeGoods) goods.Give(gift);
    for (const Gift& gift : PetGoods) goods.Give(gift);
    for (const Gift& gift : DungeonGoods) goods.Give(gift);
    goods.Give(GoldenLeaves);
    for (const Gift& gift : Warehouse) goods.Store(gift);
    // What the slots on the right refer to has been given by now: four kinds come from Bag, and
    // 721 and 722 from PetGoods.
    for (const QuickSlot& slot : QuickSlots) {
        character.quickSlots.push_back({.quickSlotIndex = slot.slot, .entityType = slot.type, .entityId = slot.id});
    }
    // Quests, achievements, purchases, crafts, pets, dungeon time and events. Part of it belongs
    // to the household: each veteran adds two more products to the storage that its characters
    // share.
    GivePast(player, character);
    GiveWayPoints(player.world, character);
    GiveLosses(player.world, character);
    SendSampleMails(player.world, character);
    GiveAcquaintances(player.world, character);
    GiveTrades(player.world, character);
    GivePastFights(player.world, character);
    // The caller gets the record so that it can still put the character into a guild.
    return character;
}

// Nothing else here refers to this constant or to the ones below. Creating it only hands over the
// name and the function, and the character is made when that function is called with a player.
const StartState veteran("veteran", [](Player& player) { GiveEvenfall(player.world, CreateVeteran(player)); });

// It can join one, or found its own.
const StartState guildless("guildless", [](Player& player) { CreateVeteran(player); });

// Of a guild in which it has no say.
const StartState guildMember("guild member", [](Player& player) {
    Guilds& guilds = player.world.guilds;
    // The guild has to be in the world before this state is set up, because what Find returns is
    // used directly.
    guilds.Add(*guilds.Find(AshenOath.id), CreateVeteran(player));
});

// One of each class, as their player has just created them.
const StartState newcomers("newcomers", [](Player& player) {
    // The Tutorial is made from the record, without a player, and lives only for this line. What
    // Begin sets, the first step and the place in its zone, stays in the record. The names come
    // from the classes, such as Knight1.
    for (eCharacterClass type : FirstClasses) Tutorial(player.world, AddNamed(player, EnumName(type), type)).Begin();
});

// One of each class, with all of its skills, beside the slimes. The next kill brings a level.
const StartState fighters("fighters", [](Player& player) {
    // The book moves on with the class, so FirstClasses has to keep the order of the book ids:
    // Knight gets 432, Warrior 433, and so on up to Wizard with 437. Another order would give
    // characters the books of other classes.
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
