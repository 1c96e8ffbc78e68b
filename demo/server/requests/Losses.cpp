// What death has taken, and what it costs to get it back.

#include "demo/server/Losses.h"

#include <algorithm>
#include <iterator>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderCharacterExp.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/protocol/LossList.h"
#include "demo/server/Goods.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

using Kind = Losses::Kind;
using Way = ePkDropCurrencyType;

// Prices of experience are those of its level in this group, whatever the class.
constexpr int32_t PriceGroup = 1;
// What is left of experience that is restored for gold.
constexpr float GoldShare = 0.7f;

// For rows that hold both kinds side by side: Value1 is for experience, Value2 for items. The
// number of free restores and the price of a slot are read this way.
int32_t ValueFor(Kind kind, const ConstantConfig& values) {
    return kind == Kind::Exp ? values.Value1 : values.Value2;
}

// Brings the losses up to date before it reads them. Both kinds share one list in the reply,
// experience first and items after it, while the counts stay apart. It serves the request as well
// as the tick below.
SC_PkDropItemInfo ListLosses(Player& player) {
    Losses losses(player);
    losses.Update();
    const LossListRecord& experience = losses.Of(Kind::Exp);
    const LossListRecord& items = losses.Of(Kind::Item);
    SC_PkDropItemInfo reply{.result = Result::Success,
                            .itemList = experience.kept,
                            .curExpLossFreeRestoreCount = experience.freeRestores,
                            .curItemLossFreeRestoreCount = items.freeRestores,
                            .expLossListExtendCount = experience.moreSlots,
                            .itemLossListExtendCount = items.moreSlots};
    std::ranges::copy(items.kept, std::back_inserter(reply.itemList));
    return reply;
}

SC_PkDropItemInfo TellLosses(Player& player, const CS_PkDropItemInfo&) {
    return ListLosses(player);
}

// Sends the list without being asked when a new day has come for a player. The tests for being
// connected and playing come first, so that the losses of others aren't looked at.
const Tick renewFreeRestores([](World& world) {
    for (auto& [uId, player] : world.players) {
        if (player.IsConnected() && player.IsPlaying() && Losses(player).IsNewDay()) player.Send(ListLosses(player));
    }
});

// Throws unless this way is open for the loss right now. The time that a loss is kept has two
// steps, and each step has its own set of ways.
void CheckWay(const Player& player, const ItemPacket& loss, Way way) {
    Kind kind = Losses::KindOf(loss);
    TimeSpan left = loss.limitCooltime - player.world.now;
    if (left.Ticks() <= 0) throw Refusal(Result::TimeOverPkDropItem);
    // If Value2 is 3600, a loss with 5000 seconds left is in the first step, and one with 3600 or
    // fewer is in the second.
    bool isFirstStep = left.TotalSeconds() > Losses::RuleOf(kind, "KeepTimeSec").Value2;
    const ConstantConfig& steps = Losses::RuleOf(kind, "RestoreType");
    // There is a bit for each way.
    int32_t ways = isFirstStep ? steps.Value1 : steps.Value2;
    // The way comes from the client, so its range is tested before it is used as a shift. If ways
    // is 5, binary 101, a way numbered 2 is open and one numbered 1 is not.
    bool isPossible = way >= Way::Gold && way <= Way::Free && (ways >> static_cast<int>(way) & 1) != 0;
    if (!isPossible) throw Refusal(Result::InvaildPkDropItem);
}

// Counts it among the free ones if there is one left.
void RestoreFree(const Player& player, Kind kind) {
    // The reference outlives the temporary Losses, so it has to lead into the hero's own record
    // for the count to last.
    int32_t& used = Losses(player.world, player.Hero()).Of(kind).freeRestores;
    int32_t most = ValueFor(kind, Tables::Get<LoaderConstantConfig>().Expect("LossFreeRestoreCount"));
    if (used >= most) throw Refusal(Result::InvaildPkDropItem);
    ++used;
}

// Another item than money may be in the bag.
bool PayWithItem(Goods& goods, const ConstantConfig& price) {
    // The row of the price names the item in Value1 and the amount in Value2. A packet with
    // nothing but the id is enough to look up the item's data.
    const ItemData& item = RowOf({.itemId = price.Value1});
    return VantaCommon::IsCurrencyType(item.ItemType) ? goods.Pay(item.ItemType, price.Value2)
                                                      : goods.TakeAny(item.ItemId, price.Value2);
}

// False if the player has too little.
bool Pay(Goods& goods, const ItemPacket& loss, Way way) {
    Kind kind = Losses::KindOf(loss);
    if (way == Way::PkLossRecoveryItem) return PayWithItem(goods, Losses::RuleOf(kind, "CurrencyRestoreItemId"));
    // Restore handles Free by itself, so what is left here besides Gold is Dia.
    eItemType currency = way == Way::Gold ? eItemType::Gold : eItemType::Dia;
    if (kind == Kind::Item) {
        const ItemData& item = RowOf(loss);
        return goods.Pay(currency, way == Way::Gold ? item.GoldRestoreCost : item.DiaRestoreCost);
    }
    // The level is the one stored with the loss, not the one that the hero has now.
    Row<CharacterExp> level = Tables::Get<LoaderCharacterExp>().GetExpData(PriceGroup, loss.charLevel);
    return goods.Pay(currency,
                     CellOf(level, way == Way::Gold ? &CharacterExp::GoldRestoreCost : &CharacterExp::DiaRestoreCost));
}

// Checks the way, takes the loss off the list, settles the price and hands the loss over through
// Goods.
SC_PkDropItemAction Restore(Player& player, const CS_PkDropItemAction& request) {
    auto [serial, way] = request;
    Losses losses(player);
    const ItemPacket* found = losses.Find(serial);
    if (!found) {
        // A serial that isn't among the losses but is in the bag has been restored already, which
        // gets an answer of its own.
        bool isBack = std::ranges::count(player.Hero().items, serial, &ItemPacket::serial) > 0;
        throw Refusal(isBack ? Result::DuplicatedItemByPkDrop : Result::NotFoundPkDropItem);
    }
    // A copy, because found points into the list that Update and Remove change.
    ItemPacket loss = *found;
    Kind kind = Losses::KindOf(loss);
    CheckWay(player, loss, way);
    losses.Update();
    losses.Remove(serial);

    Goods goods(player);
    if (way == Way::Free) {
        RestoreFree(player, kind);
    } else if (!Pay(goods, loss, way)) {
        throw Refusal(Result::NotEnoughMoneyForPkDrop);
    }
    if (kind == Kind::Exp && way == Way::Gold) {
        // The fraction is cut off: 1000 becomes 700, and so does 1001. Items and the other ways of
        // paying give back the full count.
        loss.count = static_cast<int64_t>(static_cast<float>(loss.count) * GoldShare);
    }
    Result result = goods.GiveAll({loss});
    if (result != Result::Success) throw Refusal(result);
    return {Result::Success, serial, way == Way::Free};
}

SC_LossListExpand Extend(Player& player, const CS_LossListExpand& request) {
    Kind kind = request.lossListItemType;
    // The kind comes from the client and picks a list and a rule below, so others than these two
    // are turned away first.
    bool isKnown = kind == Kind::Exp || kind == Kind::Item;
    if (!isKnown || request.expandCurrencyType != eLossListExpandCurrencyType::Dia) {
        throw Refusal(Result::InvalidAmount);
    }
    LossListRecord& list = Losses(player).Of(kind);
    const ConstantConfig& slots = Losses::RuleOf(kind, "List");
    // Value1 is the number of slots at the start and Value2 the most there can be. With 10 and 15,
    // the fifth extra slot is the last.
    if (slots.Value1 + list.moreSlots >= slots.Value2) throw Refusal(Result::MaxExpandLossList);
    int32_t price = ValueFor(kind, Tables::Get<LoaderConstantConfig>().Expect("LossListExtendDiaCost"));
    if (!Goods(player).Pay(eItemType::Dia, price)) throw Refusal(Result::NotEnoughCashForLossListExpand);
    // Counted up after the payment and before it is copied, so the reply holds the new number.
    return {Result::Success, ++list.moreSlots, kind};
}

const Requests lossRequests = {
    {Stage::Zone, TellLosses},
    {Stage::Zone, Restore},
    {Stage::Zone, Extend},
};

}
}
