/*
 * Drives the life of the game's features: how they are made, told of zones and of entering and
 * leaving the game, scheduled, and blocked by the server. Noter turns a feature's hooks and
 * triggers into notes, so a test can compare their order as one string from Happened. Steps of
 * EnterGame, LeaveGame and the like are replaced by ones that note or count, which shows where a
 * step falls among the hooks. Tests move time on themselves with run.Run.
 */
#include "client/core/BlockContents.h"
#include "client/core/CharacterInfo.h"
#include "client/core/CommonContents.h"
#include "client/core/GameSteps.h"
#include "client/core/Waiters.h"
#include "tests/client/net/ServedWorld.h"

using namespace vanta;

namespace {

// Notes its hooks by their names, and its triggers with a "!".
template <ContentsType Kind>
class Noter : public ContentsBase<Noter<Kind>> {
public:
    static constexpr ContentsType Type = Kind;

protected:
    void OnCreate() override {
        Tell("Create");
        for (auto trigger : EnumValues<ContentsScheduleTrigger>()) {
            // The this-> is needed because the base depends on the template parameter, so a plain
            // Scheduler would not be looked up in it.
            this->Scheduler().Add(trigger, [trigger] { Tell(Format("!{0}", trigger)); });
        }
    }
    void OnReset() override { Tell("Reset"); }
    void OnEnterGame() override { Tell("EnterGame"); }
    void OnReadyZone() override {
        Tell(Format("Ready{0}",
                    ContentsManager::Instance().Message<ContentsManager::OnReadyZone>()->ZoneSettingTableID));
    }
    void OnExitGame() override { Tell("ExitGame"); }
    void OnCleanup() override {
        // The base's own cleanup must still run, as this override takes its place.
        ContentsBase<>::OnCleanup();
        Tell("Cleanup");
    }

    static void Tell(const std::string& what) { Note(Format("{0}.{1}", Kind, what)); }
};

using Mail = Noter<ContentsType::Mail>;
using Collection = Noter<ContentsType::Collection>;
using Punitive = Noter<ContentsType::Punitive>;

class ContentsTest : public ServedWorld<MemoryNetwork> {
protected:
    ContentsManager& contents = ContentsManager::Instance();
};

}

TEST_F(ContentsTest, FeaturesAreMadeAndToldInTheirOrder) {
    const ContentsManager::Registered<Mail> mail;
    const ContentsManager::Registered<Collection> collection;
    const ContentsManager::Registered<Punitive> punitive;
    // Whispers is replaced first but runs last: a step's place comes from its name, not from when
    // it was filled.
    const EnterGame::Replaced whispers(EnterGame::Whispers, Noting("whispers"));
    const EnterGame::Replaced currency(EnterGame::Currency, Noting("currency"));
    contents.ResetAllContents();
    EXPECT_EQ(contents.Get(ContentsType::Invalid), nullptr);
    EXPECT_EQ(Mail::Existing(), nullptr);

    contents.EnterGame();
    // Mail is not made until the steps are done, just before the triggers, so it misses the
    // EnterGame hook this time yet hears OnEnterGame. On the second entry it exists and gets both
    // the reset and the hook.
    EXPECT_EQ(Happened(),
              "Punitive.Create Collection.Create Collection.Reset Punitive.Reset Punitive.EnterGame "
              "Collection.EnterGame currency whispers "
              "Mail.Create Mail.Reset Mail.!OnEnterGame Collection.!OnEnterGame Punitive.!OnEnterGame "
              "Mail.!OnEnterZone Collection.!OnEnterZone Punitive.!OnEnterZone");
    contents.EnterGame();
    // Resets go Mail, Collection, Punitive, and the EnterGame hooks go the other way round.
    EXPECT_THAT(Happened(), testing::StartsWith("Mail.Reset Collection.Reset Punitive.Reset Punitive.EnterGame "
                                                "Collection.EnterGame Mail.EnterGame currency"));
}

TEST_F(ContentsTest, AZoneIsLeftBeforeTheGameAndClearedLast) {
    const ContentsManager::Registered<Collection> collection;
    const LeaveGame::Replaced messages(LeaveGame::Messages, Noting("messages"));
    const LeaveGame::Replaced weather(LeaveGame::Weather, Noting("weather"));
    const ClearZone::Replaced clear(ClearZone::Effects, [](eZoneChangeType) { Note("clear"); });
    Client::EventScheduler().Add(ClientStateTrigger::OnExitGame, Noting("client"));
    // The 100 seconds outlast the test, so this executor stays busy until something stops it, and
    // the pool must hand out another meanwhile.
    Executor busy = Collection::Instance().GetCoroutineFromPool();
    busy->Start(WaitAndDo(Seconds(100), nullptr));
    EXPECT_NE(Collection::Instance().GetCoroutineFromPool(), busy);
    contents.ReadyZone();
    EXPECT_EQ(Happened(), "Collection.Create Collection.Reset Collection.Ready7 Collection.!OnReadyZone");

    // A resurrection leaves the zone but not the game, so the feature's coroutine goes on and
    // neither ExitGame nor Cleanup is called.
    Client::Instance().ZoneLeave(eZoneChangeType::Resurrection);
    EXPECT_EQ(Happened(), "Collection.!OnExitZone clear");
    EXPECT_TRUE(busy->IsRunning());
    Client::Instance().ZoneLeave(eZoneChangeType::GotoLobby);
    EXPECT_EQ(Happened(),
              "Collection.!OnExitZone weather client Collection.!OnExitGame Collection.ExitGame Collection.Cleanup "
              "messages clear");
    // Getting the same executor back shows that leaving for the lobby ended its wait early.
    EXPECT_EQ(Collection::Instance().GetCoroutineFromPool(), busy);
}

TEST_F(ContentsTest, TimeSchedulesRunOnceAFrameWhileAZoneIsReady) {
    int runs = 0;
    CommonContents::Instance().Scheduler().Add(0.0f, [&] { ++runs; }, EventTimeSchedule::Infinity);
    run.Run(1);
    contents.ReadyZone();
    contents.MoveArea();
    EXPECT_EQ(runs, 0);
    run.Run(1);
    contents.ExitZone();
    run.Run(1);
    // An interval of 0 means once a frame, and one second holds 30 frames. The seconds before
    // ReadyZone and after ExitZone add nothing.
    EXPECT_EQ(runs, 30);
}

TEST_F(ContentsTest, ATimeScheduleThatFailsStopsNoOther) {
    EventScheduler& scheduler = CommonContents::Instance().Scheduler();
    // A run that throws still uses up its count: 2 runs give 2 logged errors, and the schedule
    // behind it gets all of its 3.
    scheduler.Add(0.0f, [] { throw std::runtime_error("broken"); }, 2);
    scheduler.Add(0.0f, Noting("behind"), 3);
    contents.ReadyZone();
    run.Run(1);
    EXPECT_EQ(Happened(), "behind behind behind");
    EXPECT_THAT(logged, testing::ElementsAre("broken", "broken"));
}

TEST_F(ContentsTest, TheClientStartsOnceAndTicksInFixedSteps) {
    int ticks = 0;
    const InitializeClient::Replaced start(InitializeClient::ZoneObjects, Noting("start"));
    const TickWorld::Replaced tick(TickWorld::Projectiles, [&] { ++ticks; });
    Client::Instance().Initialize();
    Client::Instance().Initialize();
    run.Run(1);
    EXPECT_EQ(Happened(), "start");
    // One second in fixed steps of 0.02 gives 50 ticks, whatever the frame rate of 30.
    EXPECT_EQ(ticks, 50);
    EXPECT_FALSE(device.screenMaySleep);
}

TEST_F(ContentsTest, AStepOrANeighbourThatIsFilledTwiceIsAnErrorAndKeepsTheFirst) {
    const TickWorld::Replaced first(TickWorld::Projectiles, Noting("first"));
    EXPECT_THROW(TickWorld::Step(TickWorld::Projectiles, Noting("second")), std::logic_error);
    TickWorld::Run();
    EXPECT_EQ(Happened(), "first");

    EXPECT_THROW(GameScenes::Provided<TestScenes>(), std::logic_error);
    EXPECT_EQ(&GameScenes::Get(), &scenes);
}

struct OrderOfNobody {
    // Count is the number of steps, here 1. As nothing fills Forgotten, running the order must
    // throw.
    enum Name { Forgotten, Count };
};
struct NeighbourOfNobody : Neighbour<NeighbourOfNobody> {};

TEST_F(ContentsTest, AStepOrANeighbourThatIsMissingIsAnError) {
    EXPECT_THROW(GameSteps<OrderOfNobody>::Run(), std::logic_error);
    EXPECT_THROW(NeighbourOfNobody::Get(), std::logic_error);
}

TEST_F(ContentsTest, ANewTopLevelShowsWhatItUnlocksOnlyInAReadyZone) {
    CharacterInfo hero;
    player.character = &hero;
    tables.Load<UIConfig>({{.UILockType = eUILockType::Level, .UILockTypeValue = 10, .UILockDesc = "Pets"}});
    auto reach = [&](int level) {
        player.topLevel = level;
        hero.NotifyMaxLevelup();
        return Happened();
    };
    contents.ReadyZone();
    // A second ReadyZone must not listen twice, or Pets would be announced two times below.
    contents.ReadyZone();
    EXPECT_EQ(reach(9), "");
    EXPECT_EQ(reach(10), "unlocked:Pets");
    contents.ExitZone();
    EXPECT_EQ(reach(10), "");
}

TEST_F(ContentsTest, TheServerSwitchesContentsOffForOneGroup) {
    GoToLobby();
    Client::Account().SetServerInfo(1, "Dawn");
    // The notice comes before anyone has asked for the feature.
    server.Notify(SC_BlockContentsNotify{
        {{eContentsType::MailBox, 1, 7}, {eContentsType::Trade, 2, 1}, {eContentsType::Dungeon, 1, 1}}});
    // A later notice changes just what it lists: Dungeon opens again while MailBox stays blocked.
    server.Notify(SC_BlockContentsNotify{{{eContentsType::Dungeon, 1, 0}}});
    // A failed answer shows its error and refreshes no menu, hence two menu notes for three
    // messages.
    server.Notify(SC_BlockContentsInfo{.result = ePacketCommonResult::InternalError});
    run.Run(0.1);
    EXPECT_EQ(Happened(), "menu menu toast:InternalError");
    BlockContents& blocks = BlockContents::Instance();
    EXPECT_FALSE(blocks.IsOpenContentsMenu(eMenuType::Post));
    for (eMenuType menu : {eMenuType::Trade, eMenuType::Dungeon, eMenuType::BMStore, eMenuType::Inventory}) {
        EXPECT_TRUE(blocks.IsOpenContentsMenu(menu));
    }

    // The block from the lobby must not outlive entering the game.
    contents.EnterGame();
    run.Run(0.1);
    EXPECT_TRUE(blocks.IsOpen(eContentsType::MailBox));
}
