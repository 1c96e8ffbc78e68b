/*
 * Exercises the account and the character of the client by setting state or applying server data
 * and reading it back. Listeners write what they hear into notes, which Happened returns and
 * empties, so each check covers what came since the last one. Later steps build on the state that
 * earlier ones left, so their order matters.
 */
#include "client/core/CharacterInfo.h"
#include "client/core/CurrencyHelper.h"
#include "client/core/util/BitFlag.h"
#include "client/core/util/ServerTime.h"
#include "client/data/records/Constant.h"
#include "client/data/records/Social.h"
#include "tests/client/GameWorld.h"

using namespace vanta;
using AccountTest = GameWorld<>;

TEST_F(AccountTest, ListenersHearThePresentAmountsAndEveryChange) {
    auto listen = [](const char* name) {
        return Client::Account().AddOnCashGoldChangeDel([name](int64_t cash, int64_t gold, eItemFromType from) {
            Note(Format("{0}:{1},{2},{3}", name, cash, gold, from));
        });
    };
    Client::Account().SetInfo({.gold = 7, .dia = 50, .mileage = 2});
    Subscription first = listen("a");
    Subscription second = listen("b");
    Subscription mileage = Client::Account().AddOnMileageChangeDel([](int64_t now) { Note(std::to_string(now)); });
    EXPECT_EQ(Happened(), "a:50,7,None b:50,7,None 2");
    // Only b leaves. From here a alone reports the money: 50 + 100 = 150 cash, then 3 gold with
    // its source.
    second.Leave();
    CurrencyHelper::AddCash(100);
    CurrencyHelper::SetGold(3, eItemFromType::Drop);
    CurrencyHelper::AddMileage(5);
    EXPECT_EQ(Happened(), "a:150,7,None a:150,3,Drop 7");
}

TEST_F(AccountTest, ListsOfTheServerLoseTheDeletedAndKeepTheLastOfAnId) {
    AccountInfo account;
    account.SetServerGroups({{2, "old"}, {1, "one"}, {2, "two"}});
    // Id 2 came twice: the later name wins, yet the entry still stands in front of id 1.
    EXPECT_EQ(account.ServerGroups().begin()->second.name, "two");
    account.SetCharacterInfos({{{.charId = 9}}});
    // This list replaces the one holding 9. Character 2 is dropped as Deleted, and of the two
    // entries for 1 the last stays. Cash is the sum of both kinds, 30 + 12.
    account.SetUserInfo({.userInfo = {.paidCash = 30, .freeCash = 12},
                         .characterInfoList = {{{.level = 1, .charId = 1}, eCharacterState::ReserveDelete},
                                               {{.charId = 2}, eCharacterState::Deleted},
                                               {{.level = 5, .charId = 1}}}});
    EXPECT_EQ(account.Currency().Cash, 42);
    EXPECT_EQ(account.CharInfos().Size(), 1);
    EXPECT_EQ(account.CharInfos().At(1).charProfile.level, 5);
    EXPECT_EQ(account.CurrentSelectCharacterID(), 0);
}

TEST_F(AccountTest, ACharacterTakesOverOnlyWhatTheFlagNames) {
    DateTime now(2025, 5, 1);
    TroskUtil::SetServerTime(now);
    tables.Set<ConstantConfig>({{.Parameter = "PropensityPointRange"}});
    tables.Load<PropensityGradeData>({{.Id = 3, .PropensityType = ePropensityType::Chaotic}});
    CharacterInfo character;
    character.OnCharacterInfoChangeDel.Add([](auto&, auto flag) { Note(std::to_string(static_cast<int>(flag))); });
    UserActorPacket change{.duelstateTime = now + TimeSpan::FromSeconds(10),
                           .propensityGradeId = 3,
                           .guildInfo = {.id = 8},
                           .propensityValue = -40};
    // None names no field, so no listener is called.
    character.CheckCharacterInfoChange(change, eUserActorDirtyFlag::None);
    auto flag = eUserActorDirtyFlag::Levelup;
    character.CheckCharacterInfoChange(change, flag);
    EXPECT_FALSE(character.IsPurple());
    EXPECT_EQ(character.GetPropensityType(), ePropensityType::Neutral);

    // 4 | 392 is 396, and taking Levelup (4) away leaves 392. No bit in it names the propensity
    // points, so -40 is ignored and the value stays 0.
    BitFlag::Set(flag, 8 | 128 | 256);
    BitFlag::Reset(flag, eUserActorDirtyFlag::Levelup);
    character.CheckCharacterInfoChange(change, flag);
    EXPECT_EQ(Happened(), "4 392");
    EXPECT_EQ(character.GetPropensityType(), ePropensityType::Chaotic);
    EXPECT_EQ(character.GetGuildInfo().id, 8);
    EXPECT_EQ(character.PropensityValue(), 0);
    // 7.5 of the 10 seconds pass, then the rest; at the exact end the state is already over.
    Clock::StepReal(7.5);
    EXPECT_EQ(character.RemainPurpleTime(), 2.5);
    Clock::StepReal(2.5);
    EXPECT_FALSE(character.IsPurple());

    // Clear must also cut off the listeners, or the level-up would still be noted.
    character.Clear();
    character.NotifyLevelup();
    EXPECT_EQ(Happened(), "");
}
