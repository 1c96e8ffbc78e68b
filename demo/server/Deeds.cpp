/*
 * Reports what a player does to those who keep count of it: quests, the tutorial and dungeons
 * directly, achievements and events through Count. Who hears of a deed differs from method to
 * method, and so can the id by which they know it. Several names in one call of Count describe a
 * single act, from the general to the particular, and share one count.
 */
#include "demo/server/Deeds.h"

#include "demo/server/Achievements.h"
#include "demo/server/Actor.h"
#include "demo/server/Dungeons.h"
#include "demo/server/Events.h"
#include "demo/server/Quests.h"
#include "demo/server/Tutorial.h"
#include "demo/server/World.h"

namespace vanta::demo {

void Deeds::Kill(const Actor& victim) {
    Quests(_player).CountKill(victim);
    // A kill of body 7 fits a goal for any monster as well as one for 7, but not one for 8.
    Count({{eSubType::AllKillMonster}, {eSubType::KillMonster, victim.body->Id}});
    Tutorial(_player).Count(eTutorialMissionType::Kill, victim.body->Id);
    Dungeons(_player).CountKill(victim);
}

void Deeds::Use(int32_t itemId, int32_t count) {
    Quests(_player).CountDeed(eSubType::ItemUse, itemId, count);
    Count({{eSubType::ItemUse, itemId}}, count);
    // The tutorial is not told the count: using 5 at once reaches the others as 5, but is a single
    // call here.
    Tutorial(_player).Count(eTutorialMissionType::UseItem, itemId);
}

void Deeds::PickUp(const ItemData& item, int64_t count) {
    int32_t type = static_cast<int32_t>(item.ItemType);
    // Currency counts under this one name and returns, so it never appears as an acquired item.
    if (item.ItemCategory == eItemCategory::Currency) return Count({{eSubType::GoldItemTake, type}}, count);
    // An item that fits no slot gets the zero value in place of the equipment name, which keeps
    // the list at three entries.
    eSubType asEquipment = item.EquipSlotType == eEquipSlotType::None ? eSubType{} : eSubType::EquipmentTake;
    Count({{eSubType::ItemType, type}, {eSubType::AcquireType, static_cast<int32_t>(item.ItemCategory)}, {asEquipment}},
          count);
}

void Deeds::Spend(eItemType currency, int64_t amount) {
    // The amount is the count: spending 300 counts as 300, not as one purchase.
    Count({{eSubType::UseCurrencyItem, static_cast<int32_t>(currency)}}, amount);
}

void Deeds::Buy(int32_t itemId, int32_t count) {
    Quests(_player).CountDeed(eSubType::BuyItem, itemId, count);
}

void Deeds::BuyInStore(int32_t productId) {
    // The tutorial knows store purchases by product, not by the item inside.
    Tutorial(_player).Count(eTutorialMissionType::ShopBuyItem, productId);
}

void Deeds::Wear(int32_t itemId) {
    Tutorial(_player).Count(eTutorialMissionType::Equip, itemId);
}

void Deeds::Learn(int32_t skillId) {
    Tutorial(_player).Count(eTutorialMissionType::UseSkillBook, skillId);
}

void Deeds::Enchant(bool hasSucceeded) {
    // Success and failure have separate names and no common one, whereas the tutorial counts
    // either attempt.
    Count({{hasSucceeded ? eSubType::ItemEnchant : eSubType::ItemEnchantFail}});
    Tutorial(_player).Count(eTutorialMissionType::Enchant);
}

void Deeds::Craft(int32_t recipeId, int32_t itemId, int32_t count) {
    Quests(_player).CountDeed(eSubType::ItemCrafting, itemId, count);
    Count({{eSubType::ItemCrafting, itemId}}, count);
    // Quests and achievements go by the item that was made, the tutorial by the recipe.
    Tutorial(_player).Count(eTutorialMissionType::Crafting, recipeId);
}

void Deeds::TakeApart(int32_t itemId) {
    Quests(_player).CountDeed(eSubType::ItemResolve, itemId, 1);
    Count({{eSubType::ItemResolve, itemId}});
}

void Deeds::GainPet(eItemRank rank) {
    Count({{eSubType::PetAcquisition}, {eSubType::GetGradedPet, static_cast<int32_t>(rank)}});
}

void Deeds::SummonPet() {
    Tutorial(_player).Count(eTutorialMissionType::PetSummon);
}

void Deeds::RaisePet(int32_t levels) {
    Count({{eSubType::PetLevel}}, levels);
}

void Deeds::CombinePets(eItemRank rank, int32_t count) {
    Quests(_player).CountDeed(eSubType::PetMix, 0, count);
    Count({{eSubType::PetMix}, {eSubType::GradePetSynthetic, static_cast<int32_t>(rank)}}, count);
}

void Deeds::JoinGuild() {
    Count({{eSubType::GuildJoin}});
}

void Deeds::DonateToGuild() {
    Quests(_player).CountDeed(eSubType::GuildDonation, 0, 1);
    Count({{eSubType::GuildDonation}});
}

void Deeds::Rise() {
    // No deed is counted here; quests and achievements are only told to update themselves.
    Quests(_player).Update();
    Achievements(_player).Update();
}

void Deeds::Stay() {
    constexpr int64_t Minute = 60;
    // TimeSpan takes ticks, hence the conversion from seconds. Calls that come within a minute of
    // the last count do nothing.
    if (_player.world.now < _player.countedTime + TimeSpan(Minute * TimeSpan::TicksPerSecond)) return;
    _player.countedTime = _player.world.now;
    // Exactly 60 seconds are credited, to the zone where the player is now. If the call comes
    // after 75 seconds, the other 15 are not carried over, as the next minute starts from now.
    Count({{eSubType::DungeonTimeClear, _player.place.zoneId}}, Minute);
    Events(_player).Step();
}

void Deeds::Count(std::initializer_list<Deed> deeds, int64_t count) {
    // Both get the whole list at once, so each can see that the names belong to one act.
    Achievements(_player).Count(deeds, count);
    Events(_player).Count(deeds, count);
}

}
