// What the server does for several clients, with its file, and with bad input. The clients speak the protocol alone.

#include <optional>

#include <gmock/gmock.h>

#include "client/protocol/Account.h"
#include "client/protocol/Chat.h"
#include "client/protocol/Lobby.h"
#include "client/protocol/Login.h"
#include "client/protocol/ZoneEntry.h"
#include "demo/server/Requests.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "tests/demo/server/ServerWorld.h"
#include "tests/demo/server/Visitor.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::UnorderedElementsAre;

namespace {

// Clients never send this packet, so no subject handles it.
std::function<void(demo::Player&)> probeWork;
// Answers Success unless the work throws. The packet type serves as request and reply at once, and
// with no work set the probe does nothing else.
SC_LeaveLobby RunProbe(demo::Player& player, const SC_LeaveLobby&) {
    if (probeWork) probeWork(player);
    return {Result::Success};
}
const demo::Requests probeRequests = {{demo::Stage::SignedIn, RunProbe}};

// A global, because the tick below is made before any test runs and so cannot capture anything of
// a fixture.
std::function<void(demo::World&)> tickWork;
// The hook is read anew on each tick, so a test can set and clear its work while the server runs.
const demo::Tick probeTick([](demo::World& world) {
    if (tickWork) tickWork(world);
});

// Tests run the server step by step and look at it from both sides: through clients made by
// Connect, and through the hooks above, which do their work inside a request or a tick.
class PlayersTest : public ServerWorld {
protected:
    static constexpr int32_t Dawn = 1;
    static constexpr int32_t Dusk = 2;

    // The hooks outlive the fixture. Work left in one would run in the server of the next test,
    // and its captures might be gone by then.
    ~PlayersTest() override {
        probeWork = nullptr;
        tickWork = nullptr;
    }

    // The port is asked for on each call, so after StartServer a new visitor reaches the new
    // server.
    Visitor Connect() { return {run, server->Port()}; }
};

}

TEST_F(PlayersTest, EachAccountHasAVeteranOnOneServerAndNothingOnTheOther) {
    Visitor ann = Connect();
    Visitor bob = Connect();
    ann.SignIn(7);
    bob.SignIn(8);
    EXPECT_THAT(ann.Names(Dawn), ElementsAre());
    // The number in the name is not the account's: 7 gets Veteran1 and 8 gets Veteran2.
    EXPECT_THAT(ann.Names(Dusk), ElementsAre("Veteran1"));
    EXPECT_THAT(bob.Names(Dusk), ElementsAre("Veteran2"));

    // With an empty list, at() throws and fails the test instead of reading past the end.
    lobbyCharacterInfo veteran = bob.Ask<SC_UserInfo>(CS_UserInfo()).characterInfoList.at(0);
    EXPECT_EQ(veteran.charProfile.level, 5);
    std::vector<int32_t> worn;
    for (const OtherItemPacket& item : veteran.viewItemList) worn.push_back(item.itemId);
    EXPECT_THAT(worn, UnorderedElementsAre(121, 150, 201, 202, 301));
}

TEST_F(PlayersTest, ASecondSignInSendsTheFirstAway) {
    Visitor first = Connect();
    SC_Login login = first.SignIn(7);
    // Asking for the names takes the first client on into the lobby, so it is sent away from there
    // and not just after its sign-in.
    first.Names(Dusk);
    Visitor second = Connect();
    EXPECT_EQ(second.SignIn(7).result, Result::Success);

    std::optional<SC_UserKick> notice = first.Take<SC_UserKick>();
    ASSERT_TRUE(notice);
    EXPECT_THAT(notice->notifyMessage.Value(), HasSubstr("signed in elsewhere"));
    // The connection can still ask and gets a reply, but counts as signed out.
    EXPECT_EQ(first.Ask<SC_UserInfo>(CS_UserInfo()).result, Result::InvalidUserState);
    // The key is from the first sign-in. The second one has ended its use, so the client that was
    // sent away cannot push its way back.
    CS_OrrinLogin again{.loginType = eLoginType::FastLobbyLogin, .player_id = 7, .playerToken = "token", .uId = 7};
    again.visitorKey = login.visitorKey;
    EXPECT_EQ(first.Ask<SC_Login>(again).result, Result::FailedFastLogin);
    // The refused attempt must not have disturbed the client that now holds the account.
    EXPECT_THAT(second.Names(Dusk), ElementsAre("Veteran1"));
}

TEST_F(PlayersTest, AClientThatResumesKeepsItsPlaceAndItsChat) {
    // Optional, so that the connection can be dropped and made again within the test. emplace
    // destroys the old visitor before it makes the new one.
    std::optional<Visitor> game(std::in_place, run, server->Port());
    Visitor chat(run, server->ChatPort());
    SC_Login login = game->SignIn(7);
    game->Names(Dusk);
    game->Ask<SC_Select_Character>(CS_Select_Character{1});
    game->Ask<SC_ZoneEnter>(CS_ZoneEnter{.charName = "Veteran1"});
    // The chat server is a second connection on its own port, and the key from the game's sign-in
    // serves as its token.
    CS_LoginChattingServer toChat{.uId = 7, .token = login.visitorKey};
    EXPECT_EQ(chat.Ask<SC_LoginChattingServer>(toChat).result, Result::Success);

    game.emplace(run, server->Port());
    CS_OrrinLogin again{.loginType = eLoginType::FastZoneLogin, .player_id = 7, .playerToken = "token", .uId = 7};
    again.visitorKey = login.visitorKey;
    EXPECT_EQ(game->Ask<SC_Login>(again).result, Result::Success);
    EXPECT_GT(game->Take<SC_ZonePlayReadyForFastLogin>().value().curHp, 0);
    // The chat was never connected again: losing the game connection for a moment must not end it.
    EXPECT_TRUE(chat.IsConnected());

    game.reset();
    // Run counts in seconds, so this is six minutes without a game connection. The very request
    // that succeeded above is then refused, because the place is no longer kept.
    run.Run(6 * 60);
    game.emplace(run, server->Port());
    EXPECT_EQ(game->Ask<SC_Login>(again).result, Result::FailedFastLogin);
}

TEST_F(PlayersTest, WhatCannotBeSavedIsRefusedAndHasNotHappened) {
    // The file is replaced by way of this one.
    auto fillDisk = [&] { Files::CreateFolder(file + ".new"); };
    // While a folder has the name of the new file, that file cannot be written, so every save
    // fails. Removing the folder lets saves succeed again.
    auto freeDisk = [&] { std::filesystem::remove(file + ".new"); };
    Visitor ann = Connect();
    fillDisk();
    EXPECT_EQ(ann.SignIn(7).result, Result::FailUpdateDB);
    // A refused sign-in leaves the client signed out, although its connection stays usable for the
    // next attempt.
    EXPECT_EQ(ann.Ask<SC_UserInfo>(CS_UserInfo()).result, Result::InvalidUserState);
    freeDisk();
    EXPECT_EQ(ann.SignIn(7).result, Result::Success);

    auto create = [&] { return ann.Ask<SC_Create_Character>(CS_Create_Character{"Ann", eCharacterClass::Cleric}); };
    fillDisk();
    // Only looking at a server needs no save, so this works while the file is blocked. It also
    // puts the client where it can create a character.
    EXPECT_THAT(ann.Names(Dawn), ElementsAre());
    EXPECT_EQ(create().result, Result::FailUpdateDB);
    // Had the character stayed in memory after the failed save, it would be listed here and lost
    // at the next start.
    EXPECT_THAT(ann.Names(Dawn), ElementsAre());
    freeDisk();
    EXPECT_EQ(create().result, Result::Success);

    fillDisk();
    run.Run(1);
    ann.Ask<SC_Select_Character>(CS_Select_Character{2});
    // Entering the zone fails while nothing can be saved, and the next line shows that the
    // character is still listed afterwards.
    EXPECT_EQ(ann.Ask<SC_ZoneEnter>(CS_ZoneEnter{.charName = "Ann"}).result, Result::NotFoundCharacter);
    EXPECT_THAT(ann.Names(Dawn), ElementsAre("Ann"));
    EXPECT_THAT(warnings.Take(), HasSubstr("characters"));
    freeDisk();

    // The new server knows only what the file holds, so this tells what was really saved from what
    // was merely in memory.
    StartServer();
    Visitor back = Connect();
    back.SignIn(7);
    EXPECT_THAT(back.Names(Dawn), ElementsAre("Ann"));
    EXPECT_THAT(back.Names(Dusk), ElementsAre("Veteran1"));
}

TEST_F(PlayersTest, AFileThatIsDamagedOrInUseIsNamedAndLeftAlone) {
    // Makes an account, so that there is something in the file. The visitor is a temporary and
    // disconnects at the end of the statement.
    Connect().SignIn(7);
    // The fixture's server has the file in use. Without this, the first server below would be the
    // one refused.
    server.reset();
    {
        // Two servers would overwrite each other's characters.
        SteppedServer first(0, 0, file);
        EXPECT_THAT([&] { SteppedServer(0, 0, file); }, testing::ThrowsMessage<std::runtime_error>(HasSubstr(file)));
    }
    const std::string whole = Files::Read(file).value();
    std::string changed = whole;
    // Flips a single bit in the middle. The length stays the same, so only a check of the content
    // can notice it.
    changed.at(whole.size() / 2) ^= 1;
    // An empty file counts as damaged too, and not as a fresh start without accounts.
    for (const std::string& damaged : {changed, whole.substr(0, whole.size() / 2), std::string()}) {
        folder.Write("characters", damaged);
        EXPECT_THAT([&] { StartServer(); }, testing::ThrowsMessage<std::runtime_error>(HasSubstr(file)));
        // A failed start must not write to the file, or what could still be rescued from it would
        // be gone.
        EXPECT_EQ(Files::Read(file), damaged);
    }
    folder.Write("characters", whole);
    // The refusals have left nothing behind that keeps a server from using the file once it is
    // whole.
    StartServer();
}

TEST_F(PlayersTest, ARefusalTakesBackWhatWasDoneBeforeIt) {
    Visitor ann = Connect();
    ann.SignIn(7);
    ann.Names(Dusk);
    // Touches three kinds of state before it refuses: the saved record, the player's place and the
    // packets to be sent. The result inside the refusal becomes that of the reply.
    probeWork = [](demo::Player& player) {
        player.Household().characters.clear();
        player.place.stage = demo::Stage::Zone;
        player.Send(SC_UserKick());
        throw demo::Refusal(Result::InventoryFull);
    };
    EXPECT_EQ(ann.Ask<SC_LeaveLobby>(SC_LeaveLobby()).result, Result::InventoryFull);
    // Packets are held back until the request has succeeded, so the kick never reaches the client.
    EXPECT_FALSE(ann.Take<SC_UserKick>());
    EXPECT_EQ(ann.Ask<SC_UserInfo>(CS_UserInfo()).characterInfoList.size(), 1u);
}

TEST_F(PlayersTest, WhatATickChangesIsSavedAndAFaultInItIsLogged) {
    Connect().SignIn(7);
    tickWork = [](demo::World& world) {
        // Unlike a refused request, a tick that throws keeps what it had changed by then.
        world.realm.accounts.At(7).households.At(Dusk).characters.clear();
        throw std::runtime_error("a broken tick");
    };
    run.Step();
    EXPECT_THAT(warnings.Take(), HasSubstr("a broken tick"));
    // Otherwise the ticks of the next server would run the broken work as well.
    tickWork = nullptr;
    StartServer();
    Visitor ann = Connect();
    ann.SignIn(7);
    EXPECT_THAT(ann.Names(Dusk), ElementsAre());
}

TEST_F(PlayersTest, TheWorldsTimeGoesOnWhenTheDeviceGetsAnotherDate) {
    run.Run(1);
    DateTime before = server->world.now;
    double passed = Clock::RealTime();
    Clock::UseSteppedTime(DateTime(2020, 1, 1).Ticks());
    // Only the date is meant to jump. Stepping by the time that had passed brings the real time
    // back to where it was.
    Clock::StepReal(passed);
    run.Run(1);
    // One second from Run, and nothing of the jump to 2020.
    EXPECT_NEAR((server->world.now - before).TotalSeconds(), 1, 0.1);
}

TEST_F(PlayersTest, AClientThatSendsFasterThanItIsServedIsCutOff) {
    Visitor ann = Connect();
    ann.SignIn(7);
    PacketData frame;
    // 3 << 20 is 3,145,728, so one frame carries a name of 3 MiB.
    frame.Serialize(CS_Create_Character{.name = std::string(3 << 20, 'a')});
    ann.SendBytes(frame.GetBuffers());
    // One big frame alone is no reason to cut a client off.
    EXPECT_TRUE(ann.IsConnected());
    std::string flood;
    // Six frames make more than 18 MiB, sent in one go.
    for (int i = 0; i < 6; ++i) flood += frame.GetBuffers();
    ann.SendBytes(flood);
    EXPECT_FALSE(ann.IsConnected());
}

TEST_F(PlayersTest, AHandlerThatFailsChangesNothing) {
    // Setting up the new account fails within the handler. That is a fault and not a refusal, so
    // the client gets InternalError and the log the cause.
    server->world.conditions.startState = "no such state";
    Visitor ann = Connect();
    EXPECT_EQ(ann.SignIn(7).result, Result::InternalError);
    EXPECT_THAT(warnings.Take(), HasSubstr("no such state"));
    // The account had been begun when the handler failed, and must not remain half made.
    EXPECT_TRUE(server->world.realm.accounts.Empty());
    server->world.conditions.startState = "nobody";
    EXPECT_EQ(ann.SignIn(7).result, Result::Success);
}

TEST_F(PlayersTest, NothingThatAClientSendsEndsTheServer) {
    // Keeps the many expected warnings off the output. They are still collected, and checked at
    // the end.
    Log::PrintFrom(LogKind::Exception);
    // A fixed seed, so that a failure can be repeated.
    Random random(5);
    auto bytes = [&](int count) {
        std::string text;
        for (int i = 0; i < count; ++i) text += static_cast<char>(random.Below(256));
        return text;
    };
    // Each stage is reached through the ones before it, so the steps add up: Lobby means signing
    // in and then asking for the names.
    auto reach = [&](Visitor& visitor, demo::Stage stage) {
        if (stage >= demo::Stage::SignedIn) visitor.SignIn(7);
        if (stage >= demo::Stage::Lobby) visitor.Names(Dusk);
        if (stage < demo::Stage::Zone) return;
        visitor.Ask<SC_Select_Character>(CS_Select_Character{1});
        visitor.Ask<SC_ZoneEnter>(CS_ZoneEnter{.charName = "Veteran1"});
    };
    using enum demo::Stage;
    for (demo::Stage stage : {SignedOut, SignedIn, Lobby, Zone}) {
        std::optional<Visitor> visitor;
        for (ePacketId id : EnumValues<ePacketId>()) {
            // Empty; a field 1 that is a huge or a negative number, or text; noise.
            for (const std::string& body :
                 {std::string(), std::string("\x08\xFF\xFF\xFF\xFF\x07"),
                  std::string("\x08\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\x01"), "\x0A\x05" + bytes(5), bytes(40)}) {
                // The server may have cut the client off for the last packet, or the dice below
                // dropped it. Either way a new one goes back to the stage under test.
                if (!visitor || !visitor->IsConnected()) reach(visitor.emplace(run, server->Port()), stage);
                // The length counts the header as well and is always true, so the packet is cut
                // out properly and its body gets as far as being read.
                auto length = static_cast<int32_t>(PacketHeader::HEADER_SIZE + body.size());
                auto header = PacketHeader{length, id}.Bytes();
                visitor->SendBytes(std::string(header.begin(), header.end()) + body);
                // It may not wait for the reply.
                if (random.Below(10) == 0) visitor.reset();
            }
        }
    }
    // No handler has thrown.
    const std::string logged = warnings.Take();
    // Any other line, such as one about an exception in a handler, fails the test.
    for (std::string_view warning : Split(logged, "\n")) {
        EXPECT_THAT(std::string(warning), testing::ContainsRegex("has no handler for|is corrupt"));
    }
    Log::PrintFrom(LogKind::Info);
    EXPECT_EQ(Connect().SignIn(9).result, Result::Success);
}
