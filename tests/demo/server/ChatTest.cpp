// Who hears what, what the server makes of what clients send, and how players who are not wanted are kept out.

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/protocol/Chat.h"
#include "client/protocol/Party.h"
#include "client/protocol/ZoneNotice.h"
#include "demo/server/Travel.h"
#include "engine/base/Format.h"
#include "engine/base/Unicode.h"
#include "tests/demo/server/ServerWorld.h"
#include "tests/demo/server/Traveller.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::ElementsAre;
using testing::IsEmpty;
using enum eChattingType;

namespace {

// The number of a server group, under which an account keeps a household. Cave, in contrast, is
// the number of a zone.
constexpr int32_t Dawn = 1;
constexpr int32_t Cave = 3;

// A player in the village, with its connection to the chat server.
struct Talker {
    // The game comes first, since signing in to the chat needs the token from the player's record
    // in the server's world.
    Talker(SteppedRun& run, demo::DemoServer& server, int64_t playerId) : game(run, server.Port()) {
        game.Enter(playerId);
        SignInToChat(run, server, playerId);
    }
    // Separate from the constructor so that a test can sign in a second time. The emplace destroys
    // a connection still held in chat, so whoever wants to watch the old one must move it out
    // beforehand. All bits of the filter are set, so at first no channel is hidden.
    void SignInToChat(SteppedRun& run, demo::DemoServer& server, int64_t playerId) {
        chat.emplace(run, server.ChatPort());
        int64_t token = server.world.players.at(playerId).visitorKey;
        CS_LoginChattingServer request{.uId = playerId, .filter = ~uint64_t{0}, .token = token};
        EXPECT_EQ(chat->Ask<SC_LoginChattingServer>(request).result, Result::Success);
    }

    // Sends one line and returns the server's reply to the speaker. Near travels over the game
    // connection with packets of its own, everything else over the chat connection; the near reply
    // is repacked so that tests handle one type. Lines of others arrive in the same packet type as
    // replies, so everything waiting is thrown away first, and a later call of Heard on the
    // speaker tells only what came after.
    SC_Chatting Say(eChattingType channel, std::string_view text, std::string_view partner = {}) {
        // What has come before is no reply.
        Heard();
        ChatInfoPacket line{.type = channel, .context = text, .targetName = partner};
        if (channel != Near) return chat->Ask<SC_Chatting>(CS_Chatting{line});
        auto reply = game.Ask<SC_ChattingNear>(CS_ChattingNear{line});
        return {reply.result, reply.remainLimitSecond, reply.chatInfo};
    }
    Result Block(eChatBlockActionType action, std::string_view name) {
        return game.Ask<SC_ChatBlockAction>(CS_ChatBlockAction{action, name}).result;
    }
    std::vector<std::string> Blocked() {
        std::vector<std::string> names;
        // Listing uses the same request as blocking, with an action that needs no name.
        auto list = game.Ask<SC_ChatBlockAction>(CS_ChatBlockAction{eChatBlockActionType::InfoAll, ""});
        for (const UserChatBlockPacket& user : list.resultList) names.push_back(user.charName);
        return names;
    }
    // Since it was last asked, apart from who has come online.
    std::vector<std::string> Heard() {
        // Empties both connections, near lines first. The order between a near line and one from
        // the chat server is therefore lost, while the order within each connection is kept.
        std::vector<std::string> heard;
        while (auto told = game.Take<SC_ChattingNear>()) heard.push_back(told->chatInfo.context);
        while (auto told = chat->Take<SC_Chatting>()) {
            // Guild notices of who has come online have another subtype. They are taken from the
            // queue as well, but not reported, so players who enter during a test do not disturb
            // its expectations.
            if (told->chatInfo.subType == eChatSubType::STNone) heard.push_back(told->chatInfo.context);
        }
        return heard;
    }

    Traveller game;
    std::optional<Visitor> chat;
};

// Two players are always present: ann is player 7, called Veteran1, and bob is player 8, called
// Veteran2. Player 9, whom some tests add, is Veteran3. Unless a test changes the start state,
// those who enter belong to the same guild. Tests let simulated seconds pass with run, which also
// makes the limit on lines said in a short time run out.
class ChatTest : public ServerWorld {
protected:
    Talker Enter(int64_t playerId) { return {run, *server, playerId}; }
    // So that they can say more.
    void Pause() { run.Run(11); }

    Talker ann = Enter(7);
    Talker bob = Enter(8);
};

}

TEST_F(ChatTest, EachChannelReachesItsListeners) {
    Talker far = Enter(9);
    // Ten units beyond the range at which sight is lost, but still in the same zone: out of reach
    // for Near, within reach for Zone.
    PlayerOf(9).Body().JumpTo(PlayerOf(7).Body().position + Vector2{demo::Sight::LossRange + 10, 0}, 0);
    Talker caver = Enter(10);
    demo::EnterZone(PlayerOf(10), {Cave, {}});
    Talker stranger = Enter(11);
    demo::Player& other = PlayerOf(11);
    // The household is copied under the other group before the player is moved there, so that it
    // has one in its new group. The player stays within sight of ann and differs from her by the
    // group alone.
    other.Account().households.At(Dawn) = other.Household();
    other.place.groupId = Dawn;
    run.Run(0.2);

    struct {
        eChattingType channel;
        // far, caver, stranger
        std::vector<int> counts;
    } cases[] = {{Near, {0, 0, 1}}, {Zone, {1, 0, 1}}, {ServerGroup, {1, 1, 0}}};
    // For Zone, the counts {1, 0, 1} mean that the distant player and the one of the other group
    // hear the line, while the one in the cave does not. bob is near, in the zone and in the
    // group, so he hears all three. The speaker gets nothing beyond the reply that Say has already
    // taken.
    for (const auto& [channel, counts] : cases) {
        EXPECT_EQ(ann.Say(channel, "Hello!").result, Result::Success);
        EXPECT_THAT(ann.Heard(), IsEmpty());
        EXPECT_THAT(bob.Heard(), ElementsAre("Hello!"));
        std::vector<int> heard;
        for (Talker* talker : {&far, &caver, &stranger}) heard.push_back(static_cast<int>(talker->Heard().size()));
        EXPECT_EQ(heard, counts) << EnumName(channel);
    }
}

TEST_F(ChatTest, APartyTalksAmongItself) {
    Talker cid = Enter(9);
    EXPECT_EQ(ann.Say(Party, "Anyone?").result, Result::NotFoundChatPartyUser);
    // The party is formed directly in the server's world, without the packets of clients. The
    // invitation has to exist before it can be answered.
    demo::Parties& parties = server->world.parties;
    parties.Invite(PlayerOf(7), PlayerOf(8).place.charId);
    parties.Answer(PlayerOf(8), PlayerOf(7).place.charId, ePartyResponseType::Accept);
    EXPECT_EQ(ann.Say(Party, "Ready?").result, Result::Success);
    EXPECT_THAT(bob.Heard(), ElementsAre("Ready?"));
    EXPECT_THAT(cid.Heard(), IsEmpty());
}

TEST_F(ChatTest, AGuildTalksAmongItself) {
    // Applies to those who enter from now on. ann and bob came in earlier and keep their guild.
    server->world.conditions.startState = "guildless";
    Talker cid = Enter(9);
    EXPECT_EQ(cid.Say(Guild, "Anyone?").result, Result::NotFoundChatGuildUser);
    EXPECT_EQ(ann.Say(Guild, "Ready?").result, Result::Success);
    EXPECT_THAT(bob.Heard(), ElementsAre("Ready?"));
    // Only those who lead it give orders.
    EXPECT_EQ(bob.Say(Order, "Go!").result, Result::NoPermissionGuildAction);
    EXPECT_EQ(ann.Say(Order, "Come!").result, Result::Success);
    EXPECT_THAT(bob.Heard(), ElementsAre("Come!"));
    EXPECT_THAT(cid.Heard(), IsEmpty());
}

TEST_F(ChatTest, AGuildLearnsWhoOfItHasComeOnline) {
    Talker cid = Enter(9);
    // Read from the connection itself, because Heard would drop a notice of this subtype.
    SC_Chatting notice = bob.chat->Take<SC_Chatting>().value();
    EXPECT_EQ(notice.chatInfo.subType, eChatSubType::STGuildNotification_Push);
    EXPECT_EQ(notice.chatInfo.type, Guild);
    EXPECT_EQ(notice.chatInfo.senderName, "Veteran3");
    // The newcomer is not told of its own arrival.
    EXPECT_FALSE(cid.chat->Take<SC_Chatting>());
    server->world.conditions.startState = "guildless";
    Talker dan = Enter(10);
    // A player without a guild is announced to nobody in it. The earlier notice has been taken, so
    // a second one would show up here.
    EXPECT_FALSE(bob.chat->Take<SC_Chatting>());
}

TEST_F(ChatTest, TheServerSaysWhoSpeaksAndCleansTheLine) {
    // One letter more than the 60 that are kept. The letters are all alike, so the case checks the
    // length of what remains.
    const std::string letters(61, 'a');
    // Control characters become spaces, and the one at the end disappears altogether. Markup and
    // braces pass unchanged, and a byte that is not valid UTF-8 arrives as the replacement
    // character. The first literal is split in two because the c would otherwise be read as
    // another digit of the hexadecimal escape.
    struct {
        std::string typed;
        std::string told;
    } cases[] = {{"a\nb\x7F"
                  "c\x1B",
                  "a b c"},
                 {letters, letters.substr(1)},
                 {"<b>{0}</b>", "<b>{0}</b>"},
                 {"\xFF", "\uFFFD"}};
    for (const auto& [typed, told] : cases) {
        // Built by hand and not with Say, which would leave the fields of the sender empty.
        // Whatever a client claims about name, character, number or subtype has to be replaced by
        // what the server knows.
        CS_Chatting forged{{.type = Zone, .context = typed, .subType = eChatSubType::STGuildNotification_Push}};
        forged.chatInfo.senderName = "Captain";
        forged.chatInfo.senderCharId = 1234;
        forged.chatInfo.idx = 77;
        ann.chat->Send(forged);
        ChatInfoPacket line = bob.chat->Take<SC_Chatting>().value().chatInfo;
        EXPECT_EQ(line.context, told);
        EXPECT_EQ(line.senderName, "Veteran1");
        EXPECT_EQ(line.senderCharId, PlayerOf(7).place.charId);
        // Clients mark friends and foes by it.
        EXPECT_EQ(line.guildName, "Evenfall");
        EXPECT_EQ(line.guildId, PlayerOf(7).Hero().guild.id);
        EXPECT_EQ(line.IconNum, PlayerOf(7).Hero().guild.crestId);
        EXPECT_EQ(line.subType, eChatSubType::STNone);
        // The number is the server's own, still small after a few lines, and not the 77 that was
        // sent.
        EXPECT_LT(line.idx, 10);
    }
    Pause();
    struct {
        eChattingType channel;
        Result result;
    } refusals[] = {{Party, Result::NotFoundChatPartyUser},
                    {System, Result::CannotUseChatType},
                    {eChattingType(99), Result::CannotUseChatType}};
    for (const auto& [channel, result] : refusals) EXPECT_EQ(ann.Say(channel, "Hello!").result, result);
    // Nothing is left of this line once the white space is trimmed, so it is refused and not sent
    // empty.
    EXPECT_EQ(ann.Say(Zone, " \t ").result, Result::InvalidChatProcess);
    EXPECT_THAT(bob.Heard(), IsEmpty());
}

TEST_F(ChatTest, AWhisperReachesItsPartnerAlone) {
    Talker cid = Enter(9);
    // A check delivers no text. Its reply describes the partner in the fields that otherwise
    // describe the sender, whereas the echo of a real whisper names the speaker there.
    SC_Chatting check = ann.Say(WhisperCheck, "", "Veteran2");
    EXPECT_EQ(check.result, Result::Success);
    EXPECT_EQ(check.chatInfo.senderCharId, PlayerOf(8).place.charId);
    EXPECT_EQ(check.chatInfo.guildName, "Evenfall");
    // One partner, however the name is typed.
    EXPECT_EQ(ann.Say(WhisperCheck, "", "veteran2").chatInfo.targetName, "Veteran2");

    SC_Chatting echo = ann.Say(Whisper, "Psst", "veteran2");
    EXPECT_EQ(echo.result, Result::Success);
    EXPECT_EQ(echo.chatInfo.targetName, "Veteran2");
    EXPECT_EQ(echo.chatInfo.senderName, "Veteran1");
    EXPECT_THAT(bob.Heard(), ElementsAre("Psst"));
    EXPECT_THAT(cid.Heard(), IsEmpty());

    // On the way to another zone it is still heard, back in the lobby no longer.
    PlayerOf(8).place.isLeaving = true;
    // On the move between zones the player's connection to the chat server stays open, and
    // whispers go on arriving there.
    bob.game.Leave(eZoneChangeType::ZoneMove);
    EXPECT_EQ(ann.Say(Whisper, "Psst", "Veteran2").result, Result::Success);
    bob.game.Arrive();
    PlayerOf(8).place.isLeaving = true;
    bob.game.Leave(eZoneChangeType::GotoLobby);
    // Losing the chat connection is enough to become unreachable, even though this player is still
    // in the game. The short run lets the server notice it.
    cid.chat->Disconnect();
    run.Run(0.1);
    // In the lobby, without chat, the speaker itself, unknown, and no name at all: each gives the
    // same result. Every pass says two lines, so without the pause the limit of five would be
    // reached in the third.
    for (std::string_view name : {"Veteran2", "Veteran3", "Veteran1", "Nobody", ""}) {
        Pause();
        SC_Chatting refusal = ann.Say(WhisperCheck, "", name);
        EXPECT_EQ(refusal.result, Result::NotFoundWhisperTarget) << name;
        EXPECT_EQ(refusal.chatInfo.type, WhisperCheck);
        EXPECT_EQ(ann.Say(Whisper, "Psst", name).result, Result::NotFoundWhisperTarget) << name;
    }
}

TEST_F(ChatTest, WhoeverIsBetweenTwoZonesCannotSpeakToThoseAroundIt) {
    demo::Parties& parties = server->world.parties;
    parties.Invite(PlayerOf(7), PlayerOf(8).place.charId);
    parties.Answer(PlayerOf(8), PlayerOf(7).place.charId, ePartyResponseType::Accept);
    // The flag is set on the server before the client leaves, and the pause afterwards keeps the
    // limit on lines out of the results.
    auto leave = [&](eZoneChangeType change) {
        PlayerOf(7).place.isLeaving = true;
        ann.game.Leave(change);
        Pause();
    };
    // Tells whether a system message has reached the game connection, giving the server a moment
    // to send one. It takes that message, so each is counted once.
    auto isTold = [&] {
        run.Run(0.2);
        return ann.game.Take<SC_SystemMessage>().has_value();
    };
    // Whisper, Party, Guild and ServerGroup do not depend on where the speaker is and work on the
    // way. Near and Zone need a place in a zone and are refused. The explanation for the refusal
    // is held back during the journey and is shown only after the arrival, and the loop checks
    // both moments.
    for (eChattingType channel : {Whisper, Party, Guild, ServerGroup, Near, Zone}) {
        leave(eZoneChangeType::ZoneMove);
        bool isHeard = channel != Near && channel != Zone;
        Result result = isHeard ? Result::Success : Result::NotFoundAcotrInZone;
        EXPECT_EQ(ann.Say(channel, "Hello!", "Veteran2").result, result) << EnumName(channel);
        EXPECT_EQ(bob.Heard().size(), isHeard ? 1u : 0u) << EnumName(channel);
        EXPECT_FALSE(isTold()) << "nothing is seen on a journey";
        ann.game.Arrive();
        EXPECT_EQ(isTold(), !isHeard) << EnumName(channel);
    }
    leave(eZoneChangeType::ZoneMove);
    ann.Say(Near, "Hello!");
    // The player still sees the last zone, and nobody sees it in the next one.
    ann.game.Ask<SC_ZoneEnter>(CS_ZoneEnter{.charName = "Veteran1"});
    EXPECT_EQ(ann.Say(Zone, "Hello!").result, Result::NotFoundAcotrInZone);
    EXPECT_THAT(bob.Heard(), IsEmpty());
    ann.game.Spawn();
    ann.game.Ask<SC_ZonePlayReady>(CS_ZonePlayReady());
    EXPECT_TRUE(isTold());
    leave(eZoneChangeType::ZoneMove);
    ann.Say(Near, "Hello!");
    ann.game.Arrive();
    leave(eZoneChangeType::GotoLobby);
    // On the way to the lobby even a channel that works between zones is refused, and with a
    // different result.
    EXPECT_EQ(ann.Say(Guild, "Hello!").result, Result::InvalidUserState);
    ann.game.Arrive();
}

TEST_F(ChatTest, WhoeverIsBlockedIsNotHeardAndDoesNotLearnOfIt) {
    using enum eChatBlockActionType;
    // The block works on delivery. ann still gets Success on the open channels, so nothing in
    // those replies tells her that bob no longer hears her. A whisper is the exception: it has a
    // result of its own, and its text is still echoed.
    EXPECT_EQ(bob.Block(Block, "Veteran1"), Result::Success);
    for (eChattingType channel : {Near, Zone, ServerGroup}) {
        EXPECT_EQ(ann.Say(channel, "Hello!").result, Result::Success);
    }
    SC_Chatting echo = ann.Say(Whisper, "Psst", "Veteran2");
    EXPECT_EQ(echo.result, Result::CannotWhisperBlockCharacter);
    EXPECT_EQ(echo.chatInfo.context, "Psst");
    EXPECT_THAT(bob.Heard(), IsEmpty());

    EXPECT_EQ(bob.Block(Block, "Veteran1"), Result::AlreadyBlockedChatState);
    EXPECT_EQ(bob.Block(Block, "Veteran2"), Result::CannotBlockChatSelf);
    EXPECT_EQ(bob.Block(Block, "Nobody"), Result::NotFoundChatBlockUser);
    EXPECT_EQ(bob.Block(UnBlock, "Nobody"), Result::NotFoundBlockedUserChat);
    EXPECT_EQ(bob.Block(None, "Veteran1"), Result::InvalidBlockType);
    // Fills the list up to 50 entries behind the one for Veteran1, so the next block hits the
    // limit. Shrinking it to one entry afterwards leaves just the real one.
    PlayerOf(8).Hero().chatBlocks.resize(50, {-1, "Someone"});
    EXPECT_EQ(bob.Block(Block, "Brannon"), Result::FullChattingBlockCount);
    PlayerOf(8).Hero().chatBlocks.resize(1);

    EXPECT_THAT(bob.Blocked(), ElementsAre("Veteran1"));
    // As with whispers, upper and lower case make no difference to the name.
    EXPECT_EQ(bob.Block(UnBlock, "veteran1"), Result::Success);
    EXPECT_THAT(bob.Blocked(), IsEmpty());
    Pause();
    ann.Say(Zone, "Hello!");
    EXPECT_THAT(bob.Heard(), ElementsAre("Hello!"));
}

TEST_F(ChatTest, ClientsGetOnlyTheChannelsThatTheyShow) {
    // Sets the channels that bob's client shows, as a mask of bits, over the chat connection.
    auto show = [&](eChatDisplayFilter filter) {
        bob.chat->Ask<SC_ChangeDisplayFilter>(CS_ChangeDisplayFilter{8, static_cast<uint64_t>(filter)});
    };
    // Despite its name, this value does not let everything through: Zone is still heard, but Near
    // is not, and a whisper is refused with a result that tells the sender. The five lines of this
    // test just fit into the limit, so a sixth would need a pause.
    show(eChatDisplayFilter::CF_All);
    ann.Say(Near, "near");
    ann.Say(Zone, "zone");
    // It has no switch.
    ann.Say(ServerGroup, "group");
    EXPECT_EQ(ann.Say(Whisper, "whisper", "Veteran2").result, Result::NotReceiveWhisper);
    EXPECT_THAT(bob.Heard(), ElementsAre("zone", "group"));
    // Near has a switch of its own on the game connection, and setting it brings the near lines
    // back without touching the chat filter.
    bob.game.Ask<SC_ChangeNearFilter>(CS_ChangeNearFilter{static_cast<uint64_t>(eChatDisplayFilter::CF_General)});
    ann.Say(Near, "near");
    EXPECT_THAT(bob.Heard(), ElementsAre("near"));
}

TEST_F(ChatTest, WhoeverSaysTooMuchIsSilentForAWhile) {
    // Three lines go to Near and two to Zone, over different connections. The sixth is refused, so
    // both must count towards one limit.
    for (int i = 0; i < 5; ++i) EXPECT_EQ(ann.Say(i % 2 == 0 ? Near : Zone, "Hello!").result, Result::Success);
    SC_Chatting refusal = ann.Say(Zone, "Hello!");
    EXPECT_EQ(refusal.result, Result::ChatCountLimitOver);
    EXPECT_EQ(refusal.remainLimitSecond, 60);
    run.Run(30);
    // Trying again during the silence does not start it anew: after 30 of the 60 seconds about 30
    // remain, and after 30 more the player can speak.
    EXPECT_NEAR(ann.Say(Near, "Hello!").remainLimitSecond, 30, 1);
    run.Run(30);
    EXPECT_EQ(ann.Say(Near, "Hello!").result, Result::Success);

    // A ban is separate from the limit. It applies on both connections and has its own result,
    // with the whole remaining time.
    server->world.conditions.chatBanSeconds = 3600;
    for (eChattingType channel : {Near, Zone}) {
        SC_Chatting ban = ann.Say(channel, "Hello!");
        EXPECT_EQ(ban.result, Result::ChatBlockUser);
        EXPECT_EQ(ban.remainLimitSecond, 3600);
    }
}

TEST_F(ChatTest, OnlyItsPlayerSignsInToTheChat) {
    Visitor forger(run, server->ChatPort());
    // The second is a scripted player.
    for (auto [uId, token] : {std::pair(8, 5), {-1, 0}}) {
        // Makes sure that both players exist, so that the refusals come from the tokens and not
        // from unknown ids.
        ASSERT_TRUE(server->world.players.contains(uId));
        EXPECT_EQ(forger.Ask<SC_LoginChattingServer>(CS_LoginChattingServer{.uId = uId, .token = token}).result,
                  Result::FailedLogin);
    }
    forger.Send(CS_Chatting{{.type = Zone, .context = "Hello!"}});
    EXPECT_EQ(forger.Take<SC_Chatting>().value().result, Result::InvalidUserState);

    // Its second connection replaces the first.
    std::optional<Visitor> first = std::move(bob.chat);
    // The old connection was moved out before this call. Otherwise it would be destroyed here by
    // the client, and its end would say nothing about what the server does.
    bob.SignInToChat(run, *server, 8);
    ann.Say(Zone, "Hello!");
    EXPECT_THAT(bob.Heard(), ElementsAre("Hello!"));
    EXPECT_FALSE(first->IsConnected());
}

TEST_F(ChatTest, OtherPlayersCanBeReported) {
    auto report = [&](std::string_view name) {
        return ann.chat->Ask<SC_ChattingReport>(CS_ChattingReport{.reportChatIdx = 1, .chatCharName = name}).result;
    };
    EXPECT_EQ(report("Veteran2"), Result::Success);
    EXPECT_EQ(report("Veteran1"), Result::InvalidChatReportInfo);
    EXPECT_EQ(report("Nobody"), Result::InvalidChatReportInfo);
    // With the first report this makes five that are accepted, and the sixth is refused. The two
    // invalid reports in between have not used up any of the five.
    for (int i = 0; i < 4; ++i) EXPECT_EQ(report("Veteran2"), Result::Success);
    EXPECT_EQ(report("Veteran2"), Result::ChatCountLimitOver);
}

TEST_F(ChatTest, ScriptedPlayersAnswerInTheLanguageInWhichTheyAreAsked) {
    // Looks for the byte that begins the UTF-8 form of the characters U+C000 to U+CFFF, which hold
    // a good part of the Korean syllables. The first syllable of the greeting below, U+C548, is
    // one of them. It is enough for telling these answers from English ones, but not a general
    // test.
    auto isKorean = [](std::string_view text) { return text.find("\xEC") != std::string_view::npos; };
    EXPECT_EQ(ann.Say(WhisperCheck, "", "Odile").result, Result::Success);
    ann.Say(Whisper, "Hello!", "Odile");
    // The answer is not there at once; it comes within the next three seconds.
    EXPECT_THAT(ann.Heard(), IsEmpty());
    run.Run(3);
    EXPECT_THAT(ann.Heard(), ElementsAre(testing::ResultOf(isKorean, false)));
    ann.Say(Whisper, "안녕하세요", "Odile");
    run.Run(3);
    EXPECT_THAT(ann.Heard(), ElementsAre(testing::ResultOf(isKorean, true)));

    // A word now and then; neither silence nor chatter.
    run.Run(600);
    // In ten minutes without being asked anything, between 6 and 59 lines are to be heard. The
    // wide range leaves room for chance.
    EXPECT_THAT(ann.Heard(), testing::SizeIs(testing::AllOf(testing::Gt(5u), testing::Lt(60u))));
}

TEST_F(ChatTest, ScriptedPlayersTalkToTheirParty) {
    for (int64_t other : {-1, -2}) {
        ann.game.Send(CS_PartyAction{ePartyActionType::Create, PlayerOf(other).place.charId,
                                     ePartyDistributionType::Free, eItemRank::Normal});
    }
    // Long enough for both to accept and to say one line each.
    run.Run(6);
    EXPECT_THAT(ann.Heard(), testing::SizeIs(2));
    EXPECT_EQ(ann.Say(Party, "Hello!").result, Result::Success);
    run.Run(3);
    // Only one of the two answers a line said to the party.
    EXPECT_THAT(ann.Heard(), testing::SizeIs(1));
    EXPECT_THAT(bob.Heard(), IsEmpty());
}
