// What death takes, and what brings it back.

#include <vector>

#include <gmock/gmock.h>

#include "client/protocol/LossList.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/Losses.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using demo::Losses;
using Result = ePacketCommonResult;
using Way = ePkDropCurrencyType;
using testing::ElementsAre;

namespace {

constexpr int32_t RecruitSword = 111;
constexpr int32_t GuardSword = 131;
constexpr int32_t CaptainBlade = 121;
constexpr int32_t WolfFang = 143;
constexpr int32_t ReturnStone = 762;
constexpr int32_t Chaotic = 1;
constexpr double Day = 86'400;

class LossesTest : public HeroWorld {
protected:
    // The veteran starts with losses of his own, which would disturb the counts below.
    LossesTest() { Hero().losses = {}; }

    SC_PkDropItemInfo List() { return ann.Ask<SC_PkDropItemInfo>(CS_PkDropItemInfo()); }
    SC_PkDropItemAction Restore(int64_t serial, Way way) {
        return ann.Ask<SC_PkDropItemAction>(CS_PkDropItemAction{serial, way});
    }
    // Puts a loss straight into the list as if it had happened that many seconds ago, and returns
    // the serial by which it can be restored.
    int64_t Keep(const ItemPacket& loss, double age = 0) { return Losses(Ann()).Keep(loss, age).serial; }
    int64_t Amount(eItemType currency) { return demo::Goods(Ann()).Amount(currency); }
};

}

TEST_F(LossesTest, AMonsterTakesExperienceAndAPlayerAlsoASpareItem) {
    int64_t experience = Amount(eItemType::Exp);
    // Leaves a sword, a guard sword, a fang and a worn item. The new list is made of copies before
    // the old one is replaced, so the references that Spare returns are still good when they are
    // read.
    Items() = {Spare(RecruitSword), Spare(GuardSword), Spare(WolfFang), *std::ranges::find_if(Items(), demo::IsWorn)};
    // The items keep the slots of the old bag otherwise. Each now gets its index in the new list.
    for (ItemPacket& item : Items()) item.slotIndex = static_cast<int32_t>(&item - Items().data());
    Items()[1].isLocked = true;
    ItemPacket fang = Items()[2];
    Hero().info.charProfile.propensityGradeId = Chaotic;

    // Her own id as the killer stands for a death without another player. It costs experience and
    // no item, even with a chaotic grade.
    demo::Die(Ann().CurrentZone(), Ann().Body(), Ann().Body().zId);
    EXPECT_EQ(Items().size(), 4u);
    std::vector<ItemPacket> lost = List().itemList;
    ASSERT_EQ(lost.size(), 1u);
    EXPECT_EQ(lost[0].itemId, demo::ExperienceItem);
    EXPECT_EQ(lost[0].charLevel, 5);
    // Lost experience is kept as an item whose count is the amount. The news of the death gives
    // the same amount with a minus sign.
    EXPECT_EQ(lost[0].count, experience - Amount(eItemType::Exp));
    EXPECT_EQ(ann.Take<SC_DeadInfo>().value().dropExp, -lost[0].count);

    Traveller ben(run, server->Port());
    ben.Enter(8);
    // Now another player is the killer, and one item goes with the experience: the fang, not the
    // locked sword or the worn item.
    demo::Die(Ann().CurrentZone(), Ann().Body(), PlayerOf(8).place.zId);
    run.Run(0.1);
    SC_DeadInfo news = ann.Take<SC_DeadInfo>().value();
    ASSERT_EQ(news.dropItemIds.size(), 1u);
    EXPECT_EQ(news.dropItemIds[0].serial, fang.serial);
    EXPECT_EQ(CountOf(WolfFang), 0);
    // All else is safe.
    for (int i = 0; i < 5; ++i) demo::Die(Ann().CurrentZone(), Ann().Body(), PlayerOf(8).place.zId);
    // Five more deaths take nothing from the three that are left.
    EXPECT_EQ(Items().size(), 3u);

    EXPECT_EQ(Restore(fang.serial, Way::Free).result, Result::Success);
    // The very same item returns, with its serial, its enchantment and its options, and not a new
    // one of its kind.
    EXPECT_EQ(Spare(WolfFang).serial, fang.serial);
    EXPECT_EQ(Spare(WolfFang).enchantLevel, 5);
    EXPECT_THAT(Spare(WolfFang).optionStatList, ElementsAre(601, 602, 0));
    ExpectRefusal<SC_PkDropItemAction>(Result::DuplicatedItemByPkDrop, CS_PkDropItemAction{fang.serial, Way::Free});
}

TEST_F(LossesTest, EachWayHasItsPriceAndItsTime) {
    using enum eItemType;
    // Enough of both means of payment for the cases below, so that a refusal could not come from a
    // lack of them.
    demo::Goods(Ann()).AddCurrency(RestoreExpPoint, 10);
    demo::Goods(Ann()).Give(ReturnStone, 10);
    const ItemPacket experience{.itemId = demo::ExperienceItem, .count = 1000};
    const ItemPacket blade{.itemId = CaptainBlade, .count = 1};
    const ItemData& row = demo::RowOf(blade);
    // The columns after the age are what is paid in gold, diamonds, points and stones, and the
    // experience regained. A row with no gain is about an item. Gold returns 700 of 1000
    // experience for 4000, diamonds return it whole for 10, and the recovery way takes a point for
    // experience but a stone for an item.
    struct Case {
        ItemPacket loss;
        Way way;
        double age;
        int64_t gold, diamonds, points, stones, gain;
    } cases[] = {
        {experience, Way::Free, 0, 0, 0, 0, 0, 1000},
        {experience, Way::Gold, 0, 4000, 0, 0, 0, 700},
        {experience, Way::Dia, 0, 0, 10, 0, 0, 1000},
        {experience, Way::Dia, 2 * Day, 0, 10, 0, 0, 1000},
        {experience, Way::PkLossRecoveryItem, 2 * Day, 0, 0, 1, 0, 1000},
        {blade, Way::Gold, 0, row.GoldRestoreCost, 0, 0, 0, 0},
        {blade, Way::Dia, 2 * Day, 0, row.DiaRestoreCost, 0, 0, 0},
        {blade, Way::PkLossRecoveryItem, 2 * Day, 0, 0, 0, 1, 0},
    };
    for (const Case& test : cases) {
        int64_t gold = Amount(Gold), diamonds = Amount(Dia), points = Amount(RestoreExpPoint), exp = Amount(Exp);
        int64_t stones = CountOf(ReturnStone), blades = CountOf(CaptainBlade);
        // The loss is put in the list first, with its age, and restored by the serial that Keep
        // returns.
        SC_PkDropItemAction reply = Restore(Keep(test.loss, test.age), test.way);
        EXPECT_EQ(reply.result, Result::Success);
        EXPECT_EQ(reply.isFreeRestore, test.way == Way::Free);
        EXPECT_EQ(gold - Amount(Gold), test.gold);
        EXPECT_EQ(diamonds - Amount(Dia), test.diamonds);
        EXPECT_EQ(points - Amount(RestoreExpPoint), test.points);
        EXPECT_EQ(stones - CountOf(ReturnStone), test.stones);
        EXPECT_EQ(Amount(Exp) - exp, test.gain);
        // Experience must not bring a blade, and a restored blade must be exactly one.
        EXPECT_EQ(CountOf(CaptainBlade) - blades, test.gain == 0 ? 1 : 0);
    }
    EXPECT_TRUE(List().itemList.empty());

    auto refuse = [this](Result result, int64_t serial, Way way) {
        ExpectRefusal<SC_PkDropItemAction>(result, CS_PkDropItemAction{serial, way});
    };
    // After two days gold and the free way are closed, while diamonds would still do, as the cases
    // show. Refusals leave the loss in place, so the same serial serves until the end.
    int64_t late = Keep(blade, 2 * Day);
    refuse(Result::InvaildPkDropItem, late, Way::Gold);
    refuse(Result::InvaildPkDropItem, late, Way::Free);
    refuse(Result::InvaildPkDropItem, late, static_cast<Way>(9));
    refuse(Result::TimeOverPkDropItem, Keep(blade, 3 * Day), Way::Dia);
    refuse(Result::NotFoundPkDropItem, 1'000'000, Way::Dia);
    // With no diamonds left, the loss that could be restored a moment ago fails by its price
    // alone.
    demo::Goods(Ann()).Pay(Dia, Amount(Dia));
    refuse(Result::NotEnoughMoneyForPkDrop, late, Way::Dia);
}

TEST_F(LossesTest, SomeRestoresAreFreeEachDay) {
    auto lose = [this] { return Keep({.itemId = CaptainBlade, .count = 1}); };
    EXPECT_EQ(Restore(lose(), Way::Free).result, Result::Success);
    EXPECT_EQ(List().curItemLossFreeRestoreCount, 1);
    // One free restore of an item a day is the limit here. The new loss is made while the request
    // is built, before ExpectRefusal copies the realm.
    ExpectRefusal<SC_PkDropItemAction>(Result::InvaildPkDropItem, CS_PkDropItemAction{lose(), Way::Free});
    // Makes the count look like yesterday's, so the next update starts it again and sends the list
    // unasked.
    Hero().losses.day = Hero().losses.day - TimeSpan::FromDays(1);
    run.Run(0.1);
    EXPECT_EQ(ann.Take<SC_PkDropItemInfo>().value().curItemLossFreeRestoreCount, 0) << "the client may show them";
    EXPECT_EQ(Restore(lose(), Way::Free).result, Result::Success);
}

TEST_F(LossesTest, AFullListForgetsItsOldestLoss) {
    // Ten have room. The ages fall from 100 seconds to 89, except for the loss of 6, which is a
    // day old. The eleventh loss pushes that one out, and the twelfth the loss of 1, so the list
    // begins with 2. The age decides, not the order in which they were added.
    for (int i = 0; i < 12; ++i) Keep({.itemId = demo::ExperienceItem, .count = i + 1}, i == 5 ? Day : 100 - i);
    std::vector<ItemPacket> kept = List().itemList;
    ASSERT_EQ(kept.size(), 10u);
    EXPECT_EQ(kept.front().count, 2);
    EXPECT_EQ(std::ranges::count(kept, 6, &ItemPacket::count), 0);

    const CS_LossListExpand more{eLossListExpandCurrencyType::Dia, eLossListItemType::Exp};
    int64_t diamonds = Amount(eItemType::Dia);
    // Each purchase adds one place, up to ten, and together they cost 500 diamonds.
    for (int i = 1; i <= 10; ++i) EXPECT_EQ(ann.Ask<SC_LossListExpand>(more).currentLossListCount, i);
    EXPECT_EQ(diamonds - Amount(eItemType::Dia), 500);
    ExpectRefusal<SC_LossListExpand>(Result::MaxExpandLossList, more);
    for (int i = 0; i < 12; ++i) Keep({.itemId = demo::ExperienceItem, .count = 1});
    // The ten that were kept and twelve more make 22, but the list now ends at 10 + 10.
    EXPECT_EQ(List().itemList.size(), 20u);
    demo::Goods(Ann()).Pay(eItemType::Dia, Amount(eItemType::Dia));
    // Asks for the list of items, which has not been extended yet, so the price is the reason and
    // not the limit.
    ExpectRefusal<SC_LossListExpand>(Result::NotEnoughCashForLossListExpand,
                                     CS_LossListExpand{eLossListExpandCurrencyType::Dia, eLossListItemType::Item});
}
