// What is drunk by itself, and how often the server is asked for it.

#include <algorithm>
#include <array>
#include <string>
#include <utility>
#include <vector>

#include <gmock/gmock.h>

#include "client/combat/SkillInfoManager.h"
#include "client/features/morphs/MorphContents.h"
#include "client/features/pets/PetContents.h"
#include "client/features/quickslots/QuickslotContents.h"
#include "client/net/NetworkManager.h"
#include "client/net/SentRequests.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/Battle.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/QuickSlot.h"
#include "demo/server/Buffs.h"
#include "demo/server/Goods.h"
#include "demo/server/StartState.h"
#include "demo/server/Travel.h"
#include "engine/base/Clock.h"
#include "tests/client/features/inventory/BagWorld.h"
#include "tests/client/features/quickslots/AutoSlots.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Result = ePacketCommonResult;

constexpr int32_t Potion = 401;
constexpr int32_t GreaterPotion = 404;
constexpr int32_t Tonic = 405;
constexpr int32_t GreatTonic = 406;
constexpr int32_t ManaPotion = 419;
constexpr int32_t Guard = 1014;
constexpr int32_t TonicBuff = 31;
constexpr int32_t TonicGroup = 31;

class AutoUseTest : public BagWorld {
protected:
    // The options are shared by the whole program, so they are set again for every test of this
    // class, and a test may change them without spoiling the next one.
    explicit AutoUseTest(std::string startState = "veteran") : BagWorld(std::move(startState)) {
        VantaOptions::control.AutoBuffWithControl = false;
        VantaOptions::control.UseAutoHPPotion = true;
    }

    static QuickslotAutoUse& AutoUse() { return QuickslotContents::Instance().AutoUse(); }

    static void Automate(const std::vector<int32_t>& items) { FillAutoSlots(eQuickSlotEntityType::ConsumeItem, items); }
    // What the server says when the player has turned a slot on.
    void TurnOn(int32_t slot, eQuickSlotEntityType type, int32_t id) {
        servers->game.Notify(SC_QuickSlotAction{.result = Result::Success,
                                                .slotIndex = slot,
                                                .entityId = id,
                                                .entityType = type,
                                                .removedSlotIndex = -1,
                                                .actionType = eQuickSlotActionType::AutoOn});
    }
    // The items that the server was asked for since the last call.
    std::vector<int32_t> Asked() {
        // The requests are taken out, so calling this and dropping the result starts a new count.
        // The serial is looked up in the bag as it is now: a stack that was used up after its
        // request counts as 0 and not as its item.
        std::vector<int32_t> items;
        for (const CS_UseItem& request : TakeSent<CS_UseItem>()) {
            ItemPtr item = Bag().GetItem(request.serial);
            items.push_back(item ? item->itemId : 0);
        }
        return items;
    }
    std::vector<int32_t> AskedAfter(double seconds) {
        Me().Wait(seconds);
        return Asked();
    }
    static bool IsSaid(std::string_view key) {
        auto textOf = [](const Ref<Label>& label) { return label->Text(); };
        return std::ranges::count(Scenes::FindAllLive<Label>(), Localization::Get(key), textOf) > 0;
    }
    void EndBuff(int32_t group) {
        // The buff ends on the server, and the client hears of it during the wait. What it asks
        // for in those 0.2 s is found by the next Asked(), so a test need not wait again.
        demo::EndBuffsOfGroup(ServerPlayer().CurrentZone(), ServerPlayer().Body(), group);
        Me().Wait(0.2);
    }
};

TEST_F(AutoUseTest, APotionIsDrunkWhenHealthIsLow) {
    VantaOptions::control.AutoSmallHPPotionRate = 50;
    Automate({ManaPotion});
    // The limit itself is not low enough. With a maximum of 1001 it is 1001 * 50 / 100 = 500 in
    // whole numbers: nothing is drunk at 500, and a potion is at 499.
    int32_t limit = Hero().CharacterStatus.MaxHP() * 50 / 100;
    Hero().CharacterStatus.SetHP(limit);
    EXPECT_THAT(AskedAfter(3), IsEmpty());
    Hero().CharacterStatus.SetHP(limit - 1);
    EXPECT_THAT(AskedAfter(0.6), ElementsAre(Potion));

    for (const ItemPtr& item : Bag().GetItemsByItemID(Potion)) item->isLocked = true;
    Hero().CharacterStatus.SetHP(1);
    EXPECT_THAT(AskedAfter(3), IsEmpty());
    QuickslotAutoUse::ChooseHPPotion(false);
    EXPECT_THAT(AskedAfter(0.6), ElementsAre(GreaterPotion));
    VantaOptions::control.UseAutoHPPotion = false;
    Hero().CharacterStatus.SetHP(1);
    EXPECT_THAT(AskedAfter(3), IsEmpty());
}

TEST_F(AutoUseTest, ALockedStackIsLeftForAnother) {
    // One locked potion is left and 20 more come. The total of 21 falls to 20 when one is drunk,
    // and the locked one cannot be it. The short wait lets the lock take effect before the new
    // ones arrive.
    Lose(First(Potion), First(Potion)->count - 1);
    InventoryManager::ItemLock(First(Potion), true);
    Me().Wait(0.1);
    Give(Potion, 20);
    Hero().CharacterStatus.SetHP(1);
    EXPECT_THAT(AskedAfter(0.6), ElementsAre(Potion));
    EXPECT_EQ(Bag().GetItemStackCount(Potion), 20);
}

TEST_F(AutoUseTest, LateRepliesMakeItAskForNothingThatCoolsDown) {
    servers->network.delay = 0.4;
    Automate({Tonic});
    // They cool down together.
    Bag().UseItem(First(GreaterPotion), false);
    // A hundred steps of 0.1 s make ten seconds. Health is put back to 1 in each, since a potion
    // raises it, and the text is looked for each time because it may be gone by the end.
    for (int i = 0; i < 100; ++i) {
        Hero().CharacterStatus.SetHP(1);
        Me().Wait(0.1);
        ASSERT_FALSE(IsSaid("SystemMessage_306")) << i;
    }
    std::vector<int32_t> asked = Asked();
    // The potion drunk by hand is in this list as a GreaterPotion and is not counted. A single
    // Tonic is right, as its buff outlasts the ten seconds. Four potions show that the shared
    // cooldown delays them but does not stop them.
    EXPECT_EQ(std::ranges::count(asked, Tonic), 1);
    EXPECT_GE(std::ranges::count(asked, Potion), 4);
    servers->network.delay = 0;
}

TEST_F(AutoUseTest, APotionThatComesTooLateIsNotMentioned) {
    servers->network.delay = 0.8;
    Hero().CharacterStatus.SetHP(1);
    // The server kills the hero at once, but the client hears of it late and still asks for a
    // potion at 1 health. The refusal then concerns a dead hero, and its text must not appear.
    demo::ChangeHealth(ServerPlayer().CurrentZone(), ServerPlayer().Body(), -9999, 0, 0);
    for (int i = 0; i < 30; ++i) {
        Me().Wait(0.1);
        ASSERT_FALSE(IsSaid("UIPK_CannotUseItemByUncontrolled")) << i;
    }
    EXPECT_THAT(Asked(), ElementsAre(Potion));
    EXPECT_TRUE(Hero().Dead());
    servers->network.delay = 0;
}

TEST_F(AutoUseTest, ABuffIsRenewedByTheBestOfItsGroup) {
    Automate({Tonic});
    // Thirty seconds bring a single request, as the buff still runs. A better item of the same
    // group does not replace it either: GreatTonic has its turn when the buff ends.
    EXPECT_THAT(AskedAfter(30), ElementsAre(Tonic));
    Automate({Tonic, GreatTonic});
    EXPECT_THAT(AskedAfter(5), IsEmpty());
    EndBuff(TonicGroup);
    EXPECT_THAT(Asked(), ElementsAre(GreatTonic));
    // Both cool down now, or have their buff.
    EndBuff(TonicGroup);
    EXPECT_THAT(AskedAfter(0.3), IsEmpty());
    EXPECT_THAT(AskedAfter(20), ElementsAre(Tonic));
}

TEST_F(AutoUseTest, AStrongerBuffIsNotReplaced) {
    Automate({Tonic});
    EXPECT_THAT(AskedAfter(15), ElementsAre(Tonic));
    Use(First(GreatTonic));
    EXPECT_THAT(AskedAfter(15), ElementsAre(GreatTonic));
}

TEST_F(AutoUseTest, WhatCoolsDownIsTriedAgainAfterwards) {
    Automate({Tonic});
    Me().Wait(1);
    EndBuff(TonicGroup);
    // The first request falls into the first second. After 1 + 0.2 + 8 = 9.2 s it is still alone,
    // and by 11.2 s the second has come, so the need is remembered until the cooldown ends.
    EXPECT_THAT(AskedAfter(8), ElementsAre(Tonic));
    EXPECT_THAT(AskedAfter(2), ElementsAre(Tonic));
}

TEST_F(AutoUseTest, NothingIsUsedForAnotherCharacterOrBelowAHiddenHUD) {
    Automate({Tonic});
    Me().Wait(1);
    EndBuff(TonicGroup);
    // The buff is gone while Tonic still cools down, so its renewal is pending. Replacing the
    // slots, as a change of character does, must drop it. The 15 s below are longer than the
    // cooldown.
    Me().Wait(0.6);
    Asked();
    Automate({});
    EXPECT_THAT(AskedAfter(15), IsEmpty()) << "it had been reserved";

    // It waits for an active player.
    VantaOptions::control.AutoBuffWithControl = true;
    Automate({Tonic});
    UIManager::Instance().ShowHUD(false);
    VantaOptions::control.AutoBuffWithControl = false;
    Hero().CharacterStatus.SetHP(1);
    EXPECT_THAT(AskedAfter(3), IsEmpty());
}

TEST_F(AutoUseTest, BuffsWaitForAnActivePlayerIfThatIsWanted) {
    VantaOptions::control.AutoBuffWithControl = true;
    Automate({Tonic});
    EXPECT_THAT(AskedAfter(3), IsEmpty());
    Me().Hold(Key::W, 1);
    EXPECT_THAT(Asked(), ElementsAre(Tonic));
}

TEST_F(AutoUseTest, NoAnswerMakesItAskMoreOftenThanTwiceASecond) {
    TurnOn(25, eQuickSlotEntityType::ConsumeItem, Tonic);
    TurnOn(3, eQuickSlotEntityType::Skill, Guard);
    // The server keeps silent about these two, so the replies in the checks below are the ones
    // that the test sends itself. The first requests are thrown away, or the first check would
    // count them.
    Conditions().ignored = {ePacketId::CS_UseItem, ePacketId::CS_BattleEvent};
    Me().Wait(1);
    Asked();
    TakeSent<CS_BattleEvent>();
    auto check = [&](const char* what, auto trouble) {
        double start = Clock::GameTime();
        // Trouble comes about every 0.05 s, some 200 times in all. Two requests a second make 20,
        // and one more at the start gives the limit of 21. At least one is demanded, or a client
        // that had stopped asking would pass.
        while (!Clock::HasReached(start + 10)) {
            Hero().CharacterStatus.SetHP(1);
            trouble();
            Me().Wait(0.05);
        }
        std::vector<int32_t> asked = Asked();
        for (int32_t item : {Potion, Tonic}) {
            EXPECT_THAT(std::ranges::count(asked, item), testing::AllOf(testing::Ge(1), testing::Le(21)))
                << what << " " << item;
        }
        EXPECT_THAT(TakeSent<CS_BattleEvent>().size(), testing::AllOf(testing::Ge(1u), testing::Le(21u))) << what;
    };
    auto refuse = [&](Result reason) {
        for (int32_t item : {Potion, Tonic}) servers->game.Notify(SC_UseItem{reason, First(item)->serial});
    };
    check("refusals", [&] {
        refuse(Result::CannotUseItemByUncontrolled);
        // Only this check refuses the skill as well. In the others its requests go unanswered, and
        // still at least one must go out in ten seconds.
        servers->game.Notify(SC_BattleEvent{.result = Result::FailedSkillUseByMp});
    });
    check("cooldowns", [&] { refuse(Result::CannotUseItemByCooltime); });
    check("a buff that comes and goes", [&] {
        refuse(Result::CannotUseItemByUncontrolled);
        Hero().seControl.AddSkillBuff({.buffId = TonicBuff});
        Hero().seControl.RemoveSkillBuff({.buffId = TonicBuff});
    });
    check("new items", [&] {
        refuse(Result::CannotUseItemByUncontrolled);
        First(Tonic)->newItem = true;
        AutoUse().OnUpdateItem({First(Tonic)});
    });
    // Without any, it waits until the request is given up, and asks once more.
    Me().Wait(1);
    Asked();
    EXPECT_THAT(AskedAfter(3), IsEmpty());
    // The second before this takes up what the last refusals caused. The requests then stay open
    // for more than three seconds and are given up within the next seven. The two may be renewed
    // in either order.
    EXPECT_THAT(AskedAfter(7), testing::UnorderedElementsAre(Potion, Tonic));
}

TEST_F(AutoUseTest, AnItemThatIsUsedUpIsTurnedOffUntilTheServerAgrees) {
    TurnOn(25, eQuickSlotEntityType::ConsumeItem, Tonic);
    EXPECT_THAT(AskedAfter(1), ElementsAre(Tonic));
    demo::Goods(ServerPlayer()).TakeAny(Tonic, 9);
    EXPECT_THAT(TakeSent<CS_QuickSlotAction>(), IsEmpty()) << "its buff is still active";

    Conditions().ignored = {ePacketId::CS_QuickSlotAction};
    EndBuff(TonicGroup);
    AwaitText(" 아이템이 모두 소진되어 퀵슬롯 자동 사용이 취소됩니다.");
    Me().Wait(4);
    std::vector<CS_QuickSlotAction> requests = TakeSent<CS_QuickSlotAction>();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests.at(0).slotIndex, 25);
    EXPECT_EQ(requests.at(0).actionType, eQuickSlotActionType::AutoOff);

    Conditions().ignored.clear();
    GiveUpReplies();
    Me().Wait(1);
    TakeSent<CS_QuickSlotAction>();
    Me().Wait(5);
    EXPECT_THAT(TakeSent<CS_QuickSlotAction>(), IsEmpty());
}

TEST_F(AutoUseTest, WithoutAConnectionNothingIsSaidToBeTurnedOff) {
    TurnOn(25, eQuickSlotEntityType::ConsumeItem, Tonic);
    EXPECT_THAT(AskedAfter(1), ElementsAre(Tonic));
    demo::Goods(ServerPlayer()).TakeAny(Tonic, 9);
    Me().Wait(0.2);
    servers->game.Disconnect();
    Me().Wait(0.2);
    // The server can no longer end the buff, so it is taken away in the client. The text would
    // announce a change that no request can bring about.
    Hero().seControl.RemoveSkillBuff({.buffId = TonicBuff});
    Me().Wait(2);
    EXPECT_FALSE(ShowsText(" 아이템이 모두 소진되어 퀵슬롯 자동 사용이 취소됩니다."));
}

constexpr int32_t Cave = 3;
constexpr Vector2 AmongSkeletons{36, 47};

// Without potions it lasts for a minute there.
const demo::StartState hunter("hunter in the cave", [](demo::Player& player) {
    demo::StartState::Find("veteran")(player);
    demo::CharacterRecord& hero = player.Household().characters.back();
    demo::Goods goods(player.world, player.Household(), hero);
    goods.Give(Potion, 900);
    goods.Give(Tonic, 5);
    // Tonic is the one item that stays, beside the skills. Potion is drunk from the bag without
    // being in a slot, so the 900 above are enough.
    std::erase_if(hero.quickSlots, [](const QuickSlotPacket& slot) {
        return slot.entityType == eQuickSlotEntityType::ConsumeItem && slot.entityId != Tonic;
    });
    for (QuickSlotPacket& slot : hero.quickSlots) slot.isAuto = true;
    demo::KeepPlace(hero, {Cave, AmongSkeletons});
});

class AutoHuntTest : public AutoUseTest {
protected:
    AutoHuntTest() : AutoUseTest("hunter in the cave") {}

    int64_t Exp() { return demo::Goods(ServerPlayer()).Amount(eItemType::Exp); }
};

TEST_F(AutoHuntTest, PotionsAndBuffsLastThroughAnHourAmongSkeletons) {
    int64_t exp = Exp();
    Controller().AutoPlay().StartAutoBattle();
    Me().Wait(5);
    int buffed = 0;
    for (int second = 0; second < 3600; ++second) {
        Me().Wait(1);
        ASSERT_FALSE(Hero().Dead()) << "after " << second << " s";
        buffed += Hero().seControl.GetSkillBuffByGroupId(TonicGroup) != nullptr;
    }
    EXPECT_TRUE(Controller().AutoPlay().IsBattleAutoPlay());
    EXPECT_GT(Exp(), exp + 10'000);
    // There are 3600 samples, so the buff may be missing in at most 19 of them, spread over 12
    // renewals. One Tonic every 300 s makes 12 in the hour, and the first one makes 13.
    EXPECT_GT(buffed, 3580);
    std::vector<int32_t> asked = Asked();
    EXPECT_EQ(std::ranges::count(asked, Tonic), 13) << "one every five minutes";
    EXPECT_GT(std::ranges::count(asked, Potion), 300);
}

TEST_F(AutoHuntTest, ASkillThatRestsWithAnotherOneHoldsUpNoFight) {
    constexpr int32_t BookOfOath = 431;
    constexpr int32_t Oath = 1015;
    constexpr int32_t FirstLight = 9001;
    SkillInfoManager& skills = SkillInfoManager::Instance();
    Give(BookOfOath);
    Use(First(BookOfOath));
    for (int i = 0; i < 2; ++i) skills.TouchInstanceSkill(Oath);
    Me().Await("the oath", [&] { return skills.GetPlayerSkill(Oath)->IsCoolTime(); });
    // The sword of this set has a skill of the same group.
    NetworkManager::Instance().Send(CS_EquipSwitching{.setType = eEquipSetType::Set_2});
    Me().Await("the sword", [&] { return skills.IsLearnedSkill(FirstLight); });
    FillAutoSlots(eQuickSlotEntityType::Skill, {FirstLight});
    Controller().AutoPlay().StartAutoBattle();
    Me().Wait(3);
    for (bool isKnown : {true, false}) {
        // In the first round the client knows that FirstLight rests and must not ask for it. In
        // the second its cooldown is cleared in the client alone, so the client has to learn from
        // refusals, and two vain requests are allowed in eight seconds. Other skills must be used
        // in both. The order matters, as the clearing is not undone.
        if (!isKnown) skills.GetPlayerSkill(FirstLight)->SetCoolTimeZero();
        TakeSent<CS_BattleEvent>();
        Me().Wait(8);
        std::vector<CS_BattleEvent> requests = TakeSent<CS_BattleEvent>();
        auto inVain = std::ranges::count(requests, FirstLight, &CS_BattleEvent::skillId);
        EXPECT_LE(inVain, isKnown ? 0 : 2);
        EXPECT_GT(std::ssize(requests) - inVain, 0) << isKnown;
    }
}

class EntryTest : public FeatureWorld {};

TEST_F(EntryTest, ScrollsStayAutomaticIfTheServerDoesNotTellWhatThePlayerHas) {
    VantaOptions::control.AutoBuffWithControl = false;
    constexpr std::array<int32_t, 2> Scrolls = {721, 722};
    for (QuickSlotPacket& slot : ServerPlayer().Household().characters.at(0).quickSlots) {
        slot.isAuto = std::ranges::count(Scrolls, slot.entityId) > 0;
    }
    // A list that has not come is not an empty one. While the client does not know the pets and
    // morphs, it must not conclude that the scrolls are useless and turn them off. The wait is
    // longer than the longest time for a reply, so the requests have been given up by then.
    Conditions().ignored = {ePacketId::CS_PetInfo, ePacketId::CS_MorphInfo};
    EnterZone();
    Me().Wait(SentRequests::LongestReply + 3);
    const QuickslotContents& slots = QuickslotContents::Instance();
    for (int32_t scroll : Scrolls) {
        EXPECT_TRUE(slots.At(slots.Find(eQuickSlotEntityType::ConsumeItem, scroll)).isAuto) << scroll;
    }
    // It is asked again.
    Conditions().ignored.clear();
    Me().Await(
        "pets and morphs", [] { return PetContents::Instance().IsListed() && MorphContents::Instance().IsListed(); },
        SentRequests::LongestReply + 3);
}

}
}
