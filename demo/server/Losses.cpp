/*
 * Takes experience and equipment from a character who dies and keeps them in two lists, from which
 * they can be restored until their time is over. LoseByDeath removes them from the player first,
 * then clears old entries with Update and files each loss with Keep, which gives it a deadline
 * and, if it has none, a serial. Losses holds no data of its own: it works directly on the
 * character's record, so instances for the same character share the same lists.
 */
#include "demo/server/Losses.h"

#include <algorithm>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderCharacterExp.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemNotLossData.h"
#include "demo/server/Gear.h"
#include "demo/server/Goods.h"
#include "demo/server/Propensity.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

// Of the experience between the character's level and the next. No level is lost.
constexpr double ExperienceShare = 0.02;
// Chances in the tables are in ten thousandths.
constexpr double WholeChance = 10'000;

// Takes 2% of what the current level spans, but no more than the character has gained since that
// level began. If the level spans 10,000 points, the loss is 200; with only 50 gained so far, it
// is 50.
int64_t LoseExperience(Player& player) {
    const ProfilePacket& profile = player.Hero().info.charProfile;
    const auto& levels = Tables::Get<LoaderCharacterExp>();
    int32_t group = Tables::Get<LoaderCharacterBase>().GetCharacterBaseData(profile._tableId)->LevelGroupId;
    int64_t start = CellOf(levels.GetExpData(group, profile.level - 1), &CharacterExp::AccumulateExp);
    auto loss = static_cast<int64_t>(static_cast<double>(levels.GetLevelExp(group, profile.level)) * ExperienceShare);
    Goods goods(player);
    loss = std::clamp<int64_t>(loss, 0, std::max<int64_t>(0, goods.Amount(eItemType::Exp) - start));
    goods.Pay(eItemType::Exp, loss);
    return loss;
}

// The details of an item tell the player the same.
bool CanBeLost(const ItemPacket& item) {
    Row<ItemData> row = Tables::Get<LoaderItemData>().GetItemData(item.itemId);
    return row && VantaCommon::IsEquipment(row->ItemCategory) && row->TimePeriodType != eTimePeriodType::EndTime &&
           !item.isLocked && !IsWorn(item) && !Tables::Get<LoaderItemNotLossData>().IsItemNotLossData(row->ItemId);
}

// The worse its name, the more a character has to fear for its bag.
std::vector<ItemPacket> LoseItems(Player& player) {
    const CharacterRecord& hero = player.Hero();
    const PropensityGradeData& grade = *GradeOf(hero.info.charProfile);
    std::vector<ItemPacket> lost;
    // With a rate of 2,500, something is lost when the share drawn is below 0.25.
    if (player.world.dice.Share() * WholeChance >= grade.ItemLossRate) return lost;
    Goods goods(player);
    while (std::ssize(lost) < grade.ItemLossCount) {
        // Collected anew each round, as an item already taken must not be drawn again. If the
        // candidates run out, fewer are lost than the grade allows.
        std::vector<int64_t> serials;
        for (const ItemPacket& item : hero.items) {
            if (CanBeLost(item)) serials.push_back(item.serial);
        }
        if (serials.empty()) break;
        ItemPacket& item = goods.Find(serials.at(player.world.dice.Below(static_cast<int>(serials.size()))));
        // Copied before Take changes the item that the reference points to.
        lost.push_back(item);
        goods.Take(item, item.count);
    }
    return lost;
}

}

Losses::Kind Losses::KindOf(const ItemPacket& loss) {
    return RowOf(loss).ItemType == eItemType::Exp ? Kind::Exp : Kind::Item;
}

const ConstantConfig& Losses::RuleOf(Kind kind, std::string_view name) {
    return Tables::Get<LoaderConstantConfig>().Expect(Format("{0}Loss{1}", EnumName(kind), name));
}

LossListRecord& Losses::Of(Kind kind) const {
    return kind == Kind::Exp ? _character.losses.experience : _character.losses.items;
}

// The pointer leads into the list itself, so it must not be used after Keep, Remove or Update has
// changed that list.
const ItemPacket* Losses::Find(int64_t serial) const {
    for (Kind kind : {Kind::Exp, Kind::Item}) {
        const std::vector<ItemPacket>& kept = Of(kind).kept;
        if (auto* loss = FindBy(kept, serial, &ItemPacket::serial)) return loss;
    }
    return nullptr;
}

ItemPacket Losses::Keep(ItemPacket loss, double age) const {
    Kind kind = KindOf(loss);
    const ConstantConfig& time = RuleOf(kind, "KeepTimeSec");
    if (loss.serial == 0) loss.serial = ++_world.realm.lastItemSerial;
    // With values of 3,000 and 600 and an age of 100 seconds, 3,500 seconds are left.
    loss.limitCooltime = _world.now + TimeSpan::FromSeconds(time.Value1 + time.Value2 - age);
    loss.charLevel = _character.info.charProfile.level;

    LossListRecord& list = Of(kind);
    list.kept.push_back(loss);
    int32_t slots = RuleOf(kind, "List").Value1 + list.moreSlots;
    // The entry with the earliest deadline goes first. If the age is great enough, that can be the
    // new loss itself, which is returned all the same.
    while (std::ssize(list.kept) > slots)
        list.kept.erase(std::ranges::min_element(list.kept, {}, &ItemPacket::limitCooltime));
    return loss;
}

void Losses::Remove(int64_t serial) const {
    for (Kind kind : {Kind::Exp, Kind::Item}) {
        std::erase_if(Of(kind).kept, [serial](const ItemPacket& loss) { return loss.serial == serial; });
    }
}

void Losses::Update() const {
    DateTime today = _world.now.Date();
    // The stored day is replaced here, so IsNewDay has to be asked before Update; afterwards it is
    // false until the date changes.
    bool isNewDay = std::exchange(_character.losses.day, today) < today;
    for (Kind kind : {Kind::Exp, Kind::Item}) {
        LossListRecord& list = Of(kind);
        std::erase_if(list.kept, [this](const ItemPacket& loss) { return loss.limitCooltime <= _world.now; });
        if (isNewDay) list.freeRestores = 0;
    }
}

bool Losses::IsNewDay() const {
    DateTime day = _character.losses.day;
    // An empty day means that no day has been stored yet, so there is no earlier one to tell of.
    return day != DateTime() && day < _world.now.Date();
}

std::vector<ItemPacket> LoseByDeath(Player& player, const Actor* killer) {
    std::vector<ItemPacket> lost;
    int32_t firstLevel = Tables::Get<LoaderConstantConfig>().Expect("LossMinLevel").Value1;
    if (player.Hero().info.charProfile.level < firstLevel) return lost;
    // A player who kills its own character loses only experience.
    bool isByPlayer = killer && killer->IsPlayer() && killer->profile.uId != player.uId;
    if (isByPlayer) lost = LoseItems(player);
    if (int64_t experience = LoseExperience(player); experience > 0) {
        lost.push_back({.itemId = ExperienceItem, .count = experience});
    }
    Losses losses(player);
    losses.Update();
    // The copy from Keep replaces the loss, so the caller gets its serial and deadline too.
    for (ItemPacket& loss : lost) loss = losses.Keep(loss);
    return lost;
}

}
