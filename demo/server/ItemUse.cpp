/*
 * Uses up an item and carries out its effect. UseItem checks the user, the cooldowns and the
 * amount before it changes anything, then takes the item, starts its cooldowns and lets Apply
 * choose the effect by item type. What cannot be done is thrown as a Refusal, except a running
 * cooldown, which gets a normal reply. One Goods object takes the item and receives what a box
 * gives, and its Tell comes before the reply.
 */
#include "demo/server/ItemUse.h"

#include <algorithm>
#include <array>
#include <optional>
#include <vector>

#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemBoxClassHub.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemGroupDelayData.h"
#include "client/data/loaders/reward/LoaderRewardConfirm.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/protocol/Teleport.h"
#include "demo/server/Buffs.h"
#include "demo/server/Characters.h"
#include "demo/server/Deeds.h"
#include "demo/server/Drops.h"
#include "demo/server/Dungeons.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/Morphs.h"
#include "demo/server/Pets.h"
#include "demo/server/Requests.h"
#include "demo/server/Skills.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "demo/server/Tutorial.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

// The order decides which reason the player gets when several apply: the lock first, then the
// state of the body, then the class.
void CheckUser(const Player& player, const ItemPacket& item, const ItemData& row) {
    const Actor& body = player.Body();
    if (item.isLocked) throw Refusal(Result::CannotDoItByItemLock);
    if (!player.IsPlaying() || body.IsDead() || IsKeptFrom(body, eBuffConfig::ItemUse)) {
        throw Refusal(Result::CannotUseItemByUncontrolled);
    }
    if (!Tables::Get<LoaderItemData>().IsEnableUse(row.ItemId, body.body->CharacterClass)) {
        throw Refusal(Result::NotMatchClassType);
    }
}

// Only the three kinds of boxes can be used several at a time. Anything else is limited to 1, so
// effects other than Open need not look at the count.
int32_t MostAtOnce(const ItemData& item) {
    bool isBox = Contains(std::array{eItemType::RandomBox, eItemType::PackageBox, eItemType::SelectBox}, item.ItemType);
    return isBox ? Tables::Get<LoaderConstantConfig>().Expect("OpenBoxAtOnceLimit").Value1 : 1;
}

int32_t GroupDelayOf(const ItemData& item) {
    return CellOf(Tables::Get<LoaderItemGroupDelayData>().GetItemGroupDelayData(item.GroupDelay),
                  &ItemGroupDelayData::GroupDelay);
}

// One that would last longer than it can was saved before the device got an earlier date.
bool IsRunning(const DateTime* end, DateTime now, int32_t seconds) {
    // With a delay of 30 seconds, an end 20 seconds ahead is running, but one an hour ahead is
    // ignored. A delay of 0 can never be running, since the end would have to be both after now
    // and not after it.
    return end && now < *end && *end <= now + TimeSpan::FromSeconds(seconds);
}

Result CheckCooldowns(const CharacterRecord& hero, const ItemData& item, DateTime now) {
    // The item's own cooldown is looked at first, so it is the one reported when both are running.
    if (IsRunning(hero.itemCooldowns.Find(item.ItemId), now, item.UseDelay)) return Result::CannotUseItemByCooltime;
    bool rests = IsRunning(hero.groupCooldowns.Find(item.GroupDelay), now, GroupDelayOf(item));
    return rests ? Result::CannotUseItemByGroupCooltime : Result::Success;
}

// Returns when the item itself can be used again, or nothing.
DateTime CoolDown(CharacterRecord& hero, const ItemData& item, DateTime now) {
    // Group 0 stands for no group, so nothing is stored that unrelated items would share.
    if (item.GroupDelay != 0) {
        hero.groupCooldowns.Set(item.GroupDelay, now + TimeSpan::FromSeconds(GroupDelayOf(item)));
    }
    if (item.UseDelay == 0 && item.GroupDelay == 0) return {};
    // An item with a group delay alone gets an end equal to now, which IsRunning takes as over.
    // The group's entry is what holds it back.
    return hero.itemCooldowns.Set(item.ItemId, now + TimeSpan::FromSeconds(item.UseDelay));
}

// A buff with a duration is given to the body as a buff. One without is spent at once, as the sum
// of the HP and MP recovery in its stat group.
void Drink(Player& player, const SkillBuff& buff) {
    Zone& zone = player.CurrentZone();
    Actor& body = player.Body();
    if (buff.UseApplyTimeMax > 0) {
        // Only a higher level of the same buff group stands in the way. An equal or lower one
        // leaves the decision to GiveBuff.
        bool hasStronger = std::ranges::any_of(body.buffs, [&buff](const Buff& other) {
            return other.row->skillBuffGroupID == buff.skillBuffGroupID &&
                   other.row->skillBuffLevel > buff.skillBuffLevel;
        });
        if (hasStronger) throw Refusal(Result::CannotUseItem);
        return GiveBuff(zone, body, buff);
    }
    int32_t HP = 0;
    int32_t MP = 0;
    auto options = Tables::Get<LoaderStatGroupData>().GetStatListByGroupId(buff.StatGroupId);
    // A missing stat group counts as an empty one, so both sums stay 0.
    for (const StatOption& option : options ? *options : StatOptions()) {
        if (option.Data->StatType == eStatType::PotionRecoveryHP) HP += option.Value;
        if (option.Data->StatType == eStatType::PotionRecoveryMP) MP += option.Value;
    }
    ChangeHealth(zone, body, HP, MP, body.zId);
}

// Each group gives something; of a box with a choice only the chosen one.
void Open(Player& player, Goods& goods, const ItemData& box, const CS_UseItem& request) {
    const auto& classes = Tables::Get<LoaderUseClassData>();
    Row<ItemBoxClassHubData> hub = Tables::Get<LoaderItemBoxClassHub>().GetItemBoxClassHubData(box.ItemFunction);
    if (!hub) throw Refusal(Result::InvalidLinkDataTable);
    // The class group selects the rewards, so the same box can hold different things for different
    // classes.
    int confirmId = hub->GetRewardConfirmIdByClassGroup(classes.GetClassGroup(player.Body().body->CharacterClass));
    std::vector<int> groups = Tables::Get<LoaderRewardConfirm>().GetRewardGroupData(confirmId);
    if (box.ItemType == eItemType::SelectBox) {
        // The parameter is the id of a reward group, not a position in the list. An id that this
        // box does not have leaves nothing, and is refused before anything is drawn.
        std::erase_if(groups, [&](int group) { return group != request.parameter; });
        if (groups.empty()) throw Refusal(Result::CannotUseItem);
    }
    // The count goes into a single draw, so boxes opened together are also given together, with
    // one result for all.
    Result result = goods.GiveAll(DrawRewards(groups, request.count, player.world.dice));
    if (result != Result::Success) throw Refusal(result);
}

void DrinkElixir(GrowthRecord& growth, const ItemData& elixir) {
    const auto& constants = Tables::Get<LoaderConstantConfig>();
    // Checks before it counts, and throws before the caller hands out a point. With a limit of 5
    // the fifth elixir passes, as 4 have been drunk, and the sixth is refused.
    auto count = [&](int32_t& drunk, std::string_view limit) {
        if (drunk >= constants.Expect(limit).Value1) throw Refusal(Result::FailedBonusStatLimit);
        ++drunk;
    };
    if (elixir.ItemType == eItemType::StatLimitExceedElixir) {
        return count(growth.limitElixirs, "LimitElixirUseMaxCount");
    }
    if (elixir.ItemType == eItemType::StatPointElixir) {
        count(growth.pointElixirs, "ElixirUseMaxCount");
        ++growth.points;
        return;
    }
    Row<StatOptions> stats = Tables::Get<LoaderStatGroupData>().GetStatListByGroupId(elixir.ItemFunction);
    if (!stats || stats->empty()) throw Refusal(Result::InvalidLinkDataTable);
    // Only the stat of the first option matters. Its value is not used, as each elixir gives
    // exactly one point.
    eStatType stat = stats->front().Data->StatType;
    // The count is kept for each stat separately, so the limit holds per stat and not for all of
    // them together.
    count(growth.statElixirs.GetOrAdd(stat), "FixElixirUseMaxStat");
    // The point is now in both maps. TakePointsBack relies on that to tell points from elixirs
    // from those the player has spent.
    ++growth.given.GetOrAdd(stat);
}

// What elixirs have given to a stat stays.
void TakePointsBack(GrowthRecord& growth) {
    for (auto& [stat, points] : growth.given) {
        int32_t ofElixirs = growth.statElixirs.GetOrAdd(stat);
        // Of 12 points in a stat with 3 from elixirs, 9 become free again and 3 remain.
        growth.points += points - ofElixirs;
        points = ofElixirs;
    }
}

void AddCharacterSlot(Player& player) {
    int32_t most = Tables::Get<LoaderConstantConfig>().GetMaxCharacterSlotCount();
    if (CharacterSlotCount(player) >= most) throw Refusal(Result::OverSlotCharacterCount);
    ++player.Household().moreCharacters;
}

// To the village, or out of the zone.
void ReturnHome(Player& player, const ItemData& stone) {
    Destination home = FindReturn(player, static_cast<eTeleportAreaType>(stone.ItemFunction));
    // Stands before Transport, so that a refusal by the tutorial leaves the player in place.
    Tutorial(player).CheckWay(home.zoneId);
    Transport(player, home);
}

// What ItemFunction means depends on the type: a buff for potions, a skill for books, a buff group
// for removers, and so on. Where the player has a choice, as with Summon and Morph, it comes from
// the request's parameter instead. PetDraw is handled by UseItem and would be refused here.
void Apply(Player& player, Goods& goods, const ItemData& item, const CS_UseItem& request) {
    switch (item.ItemType) {
        using enum eItemType;
        case Potion:
        case BuffPotion:
            return Drink(player, *Tables::Get<LoaderSkillBuff>().GetSkillBuff(item.ItemFunction));
        case SkillBook:
            return LearnSkill(player, item.ItemFunction);
        case StatusEffectRemove:
            return EndBuffsOfGroup(player.CurrentZone(), player.Body(), item.ItemFunction);
        case RandomBox:
        case PackageBox:
        case SelectBox:
            return Open(player, goods, item, request);
        case StatPointElixir:
        case FixStatElixir:
        case StatLimitExceedElixir:
            return DrinkElixir(player.Hero().growth, item);
        case StatResetScroll:
            return TakePointsBack(player.Hero().growth);
        case CharacterSlotExpansion:
            return AddCharacterSlot(player);
        case FixedTeleportStone:
            return ReturnHome(player, item);
        case DungeonStayTimeCharging:
            return Dungeons(player).Charge(item.ItemFunction);
        case PetCall:
            return Pets(player).Summon(request.parameter);
        case PetCallStone:
            Pets(player).Add(item.ItemFunction);
            return;
        case TurnIntoCall:
            return Morph(player, request.parameter);
        case TurnIntoCard:
            return AddMorph(player.Hero(), item.ItemFunction);
        default:
            throw Refusal(Result::CannotUseItem);
    }
}

}

void UseItem(Player& player, const CS_UseItem& request) {
    CharacterRecord& hero = player.Hero();
    DateTime now = player.world.now;
    ItemPacket& item = Goods(player).Find(request.serial);
    const ItemData& row = RowOf(item);
    // Worked out before Take changes the stack, because the reply at the end needs it.
    int64_t left = item.count - request.count;
    CheckUser(player, item, row);
    // The client tries again by itself, so it has to know with what.
    if (Result wait = CheckCooldowns(hero, row, now); wait != Result::Success)
        return player.Send(SC_UseItem{wait, request.serial, item.count});
    if (request.count > MostAtOnce(row)) throw Refusal(Result::InvalidAmount);

    Goods goods(player, {eItemFromType::Item, row.ItemId});
    goods.Take(item, request.count);
    DateTime end = CoolDown(hero, row, now);
    // Kept until the end, because the client is to get the drawn pets after the reply to its
    // request.
    std::optional<SC_PetDrawList> draw;
    if (row.ItemType == eItemType::PetDraw) {
        draw = Pets(player).Draw(row.ItemFunction);
        draw->drawItemId = row.ItemId;
    } else {
        Apply(player, goods, row, request);
    }
    goods.Tell();
    Deeds(player).Use(row.ItemId, request.count);
    // The end is a default DateTime for an item without any delay.
    player.Send(SC_UseItem{Result::Success, request.serial, left, end});
    if (draw) player.Send(*draw);
}

}
