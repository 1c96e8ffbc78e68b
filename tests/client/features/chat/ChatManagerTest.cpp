// What the chat takes in, says and tells the player.

#include <functional>

#include "client/core/util/DevicePrefs.h"
#include "client/platform/options/VantaOptions.h"
#include "engine/base/Files.h"
#include "tests/client/features/chat/ChatWorld.h"

namespace vanta {
namespace {

// Shows looks at what the chat keeps of a line it receives, and Said at what it has sent to the
// server.
class ChatManagerTest : public ChatWorld {
protected:
    // All that it shows of another player's line on that channel.
    bool Shows(eChattingType type) {
        // The sender bears the player's own id under another name. A line near the player is
        // dropped if its sender is not in sight, so an invented id would hide it whatever the
        // switches say.
        Hear({.type = type, .context = "hark", .senderName = "Bob", .senderCharId = MyId()});
        bool isShown = HasLine("hark");
        // Otherwise the text would be found again when the next channel is asked.
        Chat().ClearMessage();
        return isShown;
    }
    // Takes the sent packets of one kind and writes each as type and text, such as "Near:Run!",
    // with a blank between two of them. Packets that have been taken are not reported again, so a
    // test calls TakeSent first to drop earlier ones.
    template <Packet T>
    std::string Said() {
        std::vector<std::string> lines;
        for (const T& packet : TakeSent<T>()) {
            const ChatInfoPacket& line = packet.chatInfo;
            lines.push_back(Format("{0}:{1}", line.type, line.context.Value()));
        }
        return Join(lines, " ");
    }
};

TEST_F(ChatManagerTest, TheNoticeOfTheGuildIsThereFromTheStart) {
    EXPECT_TRUE(HasLine("We meet at the lake tonight."));
}

// A switch that has been turned off stays off, so more and more channels are silent as the loop
// goes on. ServerGroup is not in the table and has to come through each time.
TEST_F(ChatManagerTest, EachSwitchHidesItsChannel) {
    struct {
        eChattingType type;
        eChatDisplayFilter option;
    } channels[] = {
        {eChattingType::Near, eChatDisplayFilter::CF_General},
        {eChattingType::Zone, eChatDisplayFilter::CF_All},
        {eChattingType::Guild, eChatDisplayFilter::CF_Guild},
        {eChattingType::Party, eChatDisplayFilter::CF_Party},
        {eChattingType::System, eChatDisplayFilter::CF_System},
        {eChattingType::Whisper, eChatDisplayFilter::CF_Whisper},
    };
    for (auto [type, option] : channels) {
        EXPECT_TRUE(Shows(type)) << Format("{0}", type);
        Chat().SetChatDisplayOption(option, false);
        EXPECT_FALSE(Shows(type)) << Format("{0}", type);
        EXPECT_TRUE(Shows(eChattingType::ServerGroup));
    }
    // Two whispers came from Bob, one before the switch was turned off and one after. His
    // conversation holds just the first, and Shows has not removed it by clearing the messages.
    EXPECT_EQ(Chat().GetWhispers().at(0).msgQueue.size(), 1) << "a hidden whisper is not kept either";
    Me().Wait(0.1);
    // Six switches were turned, but the one for lines near the player has a packet of its own,
    // which leaves five here.
    EXPECT_EQ(TakeSent<CS_ChangeDisplayFilter>().size(), 5);
    EXPECT_EQ(TakeSent<CS_ChangeNearFilter>().back().filter & static_cast<uint64_t>(eChatDisplayFilter::CF_General), 0);

    std::string key = Format("{0}_{1}_Chatting_DisplayOption", MyName(), MyId());
    // The setting is stored as a decimal number under a key with the player's name and id. It
    // starts with 63 bits set and loses one for each of the six switches, 315 in all.
    EXPECT_EQ(DevicePrefs::GetString(key), std::to_string(0x7FFFFFFFFFFFFFFF & ~uint64_t{1 + 2 + 8 + 16 + 32 + 256}));
    // This is no number. Init has to cope with it, and lines near the player, which were switched
    // off, stay hidden.
    DevicePrefs::SetString(key, "abc");
    Chat().Init();
    EXPECT_FALSE(Chat().IsChatToShowByOption(eChattingType::Near));
}

// The setting concerns only lines with the subtype of the notice: while it is off, an ordinary
// line of the guild still shows. Shows also empties the chat, so the last check can find only the
// notice that came after the setting was on again.
TEST_F(ChatManagerTest, TheSettingsSilenceNewsOfTheGuildsMembers) {
    ChatInfoPacket comrade{.type = eChattingType::Guild, .context = "here", .senderName = "Bob"};
    comrade.subType = eChatSubType::STGuildNotification_Push;
    VantaOptions::notify.AlramGuildMemberConnect = false;
    Hear(comrade);
    EXPECT_FALSE(HasLine("here"));
    EXPECT_TRUE(Shows(eChattingType::Guild));
    VantaOptions::notify.AlramGuildMemberConnect = true;
    Hear(comrade);
    EXPECT_TRUE(HasLine("here"));
}

// The first sender's id belongs to nobody in the zone, so the line is dropped although its channel
// is on.
TEST_F(ChatManagerTest, KeepsTheLastLinesOfThoseInSight) {
    Hear({.type = eChattingType::Near, .context = "from afar", .senderName = "Bob", .senderCharId = 12345});
    EXPECT_FALSE(HasLine("from afar"));
    size_t most = Chat().MaxChatCount();
    // The loop adds one line more than the chat holds, "0" up to the limit. The oldest, "0", falls
    // out and "1" becomes the first.
    for (size_t i = 0; i <= most; ++i) Chat().AddCustomSystemMessage(std::to_string(i));
    EXPECT_EQ(Chat().GetChats().size(), most);
    EXPECT_EQ(Chat().GetChats().front().message, "1");
    EXPECT_EQ(Chat().GetChats().back().message, std::to_string(most));
}

// The limit is 60 UTF-16 units. An emoji takes two, so behind 56 dots there is room for two of the
// three, and four blanks are sent in their place. The fifth blank in the expected text is the one
// that Said puts between lines.
TEST_F(ChatManagerTest, CutsALineThenMasksIt) {
    TakeSent<CS_ChattingNear>();
    std::string line(56, '.');
    Chat().SendChat(eChattingType::Near, line + "😀😀😀");
    Chat().SendChat(eChattingType::Near, "What a moron");
    // This line has 61 characters. The cut takes the exclamation mark, and the five letters that
    // are left fill the line to 60 and are masked.
    Chat().SendChat(eChattingType::Near, std::string(55, ' ') + "moron!");
    Chat().SendChat(eChattingType::Zone, "far");
    // A whisper without a partner and a line to a party that does not exist are held back, so the
    // zone's line is the only one in CS_Chatting. The player is told about the missing partner.
    Chat().SendChat(eChattingType::Whisper, "to nobody");
    Chat().SendChat(eChattingType::Party, "to no party");
    Me().Wait(0.1);
    EXPECT_EQ(Said<CS_ChattingNear>(),
              Format("Near:{0}     Near:What a ***** Near:{1}*****", line, std::string(55, ' ')));
    EXPECT_EQ(Said<CS_Chatting>(), "Zone:far");
    AwaitText("UIPK_NotFoundWhisperTarget");
}

// Refusals reach the player by different ways: events for the first three, a mark on the line
// itself for a whisper, and a line or a popup for limits and bans.
TEST_F(ChatManagerTest, TellsWhyALineWasRefused) {
    // Both callbacks write into the same list of notes, so the test sees which event came as well
    // as their order. The check of a whisper's partner has its own event because it also has to
    // say whose name was refused.
    Subscription failures =
        Chat().OnCSPacketFail.Subscribe([](Result result, const auto&) { Note(Format("{0}", result)); });
    Subscription checks = Chat().OnWhisperCheckResult.Subscribe(
        [](Result result, const ChatInfoPacket& line) { Note(Format("{0}:{1}", line.targetName.Value(), result)); });
    Hear({.type = eChattingType::Zone, .context = "a"}, Result::NotFoundChatGuildUser);
    Hear({.type = eChattingType::Near, .context = "b"}, Result::InvalidChatProcess);
    Hear({.type = eChattingType::WhisperCheck, .targetName = "Bob"}, Result::NotFoundWhisperTarget);
    EXPECT_EQ(Happened(), "NotFoundChatGuildUser InvalidChatProcess Bob:NotFoundWhisperTarget");

    // A refused whisper is still shown, unlike the other refused lines. Its result is kept on the
    // line, so a window can tell that it did not arrive.
    Hear(To("Bob", "psst"), Result::CannotWhisperBlockCharacter);
    ASSERT_TRUE(HasLine("psst"));
    EXPECT_EQ(Chat().GetChats().back().result, Result::CannotWhisperBlockCharacter);

    Hear({.type = eChattingType::Near, .context = "c"}, Result::ChatCountLimitOver, 42);
    EXPECT_TRUE(HasLine(Localization::Format("SystemMessage_ChatBlock_Notice", 42)));
    Hear({.type = eChattingType::Zone, .context = "d"}, Result::ChatBlockUser, 90);
    AwaitText("UI_Chatting_Ban_Title");
    EXPECT_FALSE(HasLine("a") || HasLine("b") || HasLine("c") || HasLine("d"));
    // The notes were emptied when they were read before. That none came since shows that the
    // whisper, the limit and the ban are not told a second time through the events.
    EXPECT_EQ(Happened(), "");
}

// Only what a successful reply marks as changed is taken over, except for a full list, which
// replaces what was known.
TEST_F(ChatManagerTest, KnowsWhomThePlayerHasBlocked) {
    using enum eChatBlockActionType;
    using Flag = eChatUserDirtyFlag;
    // One digit for each of the players 1 and 2: "10" means that the first is blocked and the
    // second is not.
    auto blocked = [] { return Format("{0}{1}", int{Chat().IsBlockUser(1)}, int{Chat().IsBlockUser(2)}); };
    Tell(SC_ChatBlockAction{Result::Success, {{1, "Ann", Flag::Insert}, {2, "Bob", Flag::None}}, Block});
    EXPECT_EQ(blocked(), "10");
    // The entry says Insert, but the reply as a whole failed, so Bob stays unblocked.
    Tell(SC_ChatBlockAction{Result::FullChattingBlockCount, {{2, "Bob", Flag::Insert}}, Block});
    EXPECT_EQ(blocked(), "10");
    // InfoAll carries the complete list. Bob counts as blocked although his flag is None, and Ann
    // is no longer blocked because she is not in it.
    Tell(SC_ChatBlockAction{Result::Success, {{2, "Bob", Flag::None}}, InfoAll});
    EXPECT_EQ(blocked(), "01");
    Tell(SC_ChatBlockAction{Result::Success, {{2, "Bob", Flag::Delete}}, UnBlock});
    EXPECT_EQ(blocked(), "00");

    // The list is changed on the server first. Init then asks for it, and the wait gives the reply
    // time to arrive.
    ServerPlayer().Hero().chatBlocks = {{1, "Ann"}};
    Chat().Init();
    Me().Wait(0.1);
    EXPECT_EQ(blocked(), "10") << "whom it had blocked before it entered the game";
}

// Whether a macro is set, removed or read from a damaged file, there remain ten slots with the ids
// 0 to 9.
TEST_F(ChatManagerTest, MacrosHaveTenSlotsWhateverTheirFileHolds) {
    std::string file = Format("{0}/chatmacro_{1}.dat", home.path, MyId());
    // Writes the id of each slot followed by its text. In "12Hi3" slot 1 is empty, slot 2 holds
    // "Hi" and slot 3 is empty.
    auto ids = [] {
        std::string text;
        for (const ChatMacroData& macro : Chat().GetChatMacro()) text += std::to_string(macro.id) + macro.msg;
        return text;
    };
    Chat().SetMacro({.id = 2, .msg = "Hi"});
    EXPECT_EQ(ids(), "0안녕하세요 (임시)12Hi3456789") << "the others were lost";
    // The file no longer holds macros, so loading returns to the defaults: a greeting in slot 0
    // and nine empty slots. The "Hi" is gone with the old file.
    Files::Write(file, "\x05 no macros");
    Chat().LoadMacro();
    EXPECT_EQ(ids(), "0안녕하세요 (임시)123456789");
    Chat().SetMacro({.id = 3, .msg = "Run!", .iconID = 2, .actionID = 7});
    // A removed slot is emptied and moves to the end. So 2, 3 and 4 come first, followed by the
    // others in the order of their removal. The file is read again before the check, which shows
    // that it keeps this order too.
    for (int id : {0, 1, 5, 6, 7, 8, 9}) Chat().RemoveMacro(id);
    Chat().LoadMacro();
    EXPECT_EQ(ids(), "23Run!40156789");

    TakeSent<CS_ChattingNear>();
    Chat().SetMacroHandler([] { Note("wait"); }, [] { Note("ready"); });
    // The argument of at is a place in the list and not an id: after the removals, place 1 holds
    // the macro with id 3.
    Chat().UseMacro(Chat().GetChatMacro().at(1));
    // The first handler is called when a macro is used, the second when the wait is over. After
    // 9.9 seconds there is only "wait", and at 10.1 seconds "ready" has come.
    Me().Wait(9.9);
    EXPECT_EQ(Said<CS_ChattingNear>(), "Near:Run!");
    EXPECT_EQ(Happened(), "wait");
    Me().Wait(0.2);
    EXPECT_EQ(Happened(), "ready");
}

// Counted from the loss, the chat is still away after 29 seconds and back after 31.
TEST_F(ChatManagerTest, ReturnsThirtySecondsAfterTheServerWasLost) {
    auto isConnected = [] { return NetworkManager::Instance().IsChatConnected(); };
    servers->game.Disconnect(eClientSessionType::chat);
    Me().Wait(1);
    EXPECT_TRUE(HasLine(Localization::Get("UI_Chatting_ServerLost")));
    Me().Wait(28);
    EXPECT_FALSE(isConnected());
    Me().Wait(2);
    EXPECT_TRUE(isConnected());
    EXPECT_TRUE(HasLine(Localization::Get("UI_Chatting_ServerConnect")));

    // Drops the requests made so far, so that the later count covers only the return after the
    // refusal. Exactly one is expected there.
    TakeSent<CS_GetChattingServerInfo>();
    servers->game.Notify(SC_LoginChattingServer{Result::FailedLogin}, eClientSessionType::chat);
    Me().Wait(1);
    EXPECT_FALSE(isConnected()) << "whoever was refused has not joined";
    Me().Wait(31);
    EXPECT_TRUE(isConnected());
    EXPECT_EQ(TakeSent<CS_GetChattingServerInfo>().size(), 1) << "with a new key";

    // Reconnecting the game brings the chat back with it, and the thirty seconds do not apply.
    Reconnect();
    EXPECT_TRUE(isConnected()) << "with the game, without a wait";
}

// The news that the chat is back is owed to a player who was told of the loss. It has to survive a
// reconnect and a change of zone, but not a return to the lobby, after which a new game begins.
TEST_F(ChatManagerTest, TellsWhoeverHasReadOfTheLossThatItIsOver) {
    struct {
        const char* name;
        std::function<void()> happen;
        bool isTold;
    } cases[] = {
        {"the game reconnects, too", [&] { Reconnect(); }, true},
        {"a journey", [&] { GoToTheCave(); }, true},
        {"another game",
         [&] {
             Me().ReturnToLobby();
             EnterZone();
         },
         false},
    };
    for (const auto& [name, happen, isTold] : cases) {
        SCOPED_TRACE(name);
        servers->game.Disconnect(eClientSessionType::chat);
        Me().Wait(1);
        EXPECT_TRUE(HasLine(Localization::Get("UI_Chatting_ServerLost")));
        happen();
        // The limit of 40 seconds leaves room for the ordinary wait of thirty, in case the event
        // does not bring the chat back sooner.
        Me().Await("the chat server", [] { return NetworkManager::Instance().IsChatConnected(); }, 40);
        Me().Wait(1);
        EXPECT_EQ(HasLine(Localization::Get("UI_Chatting_ServerConnect")), isTold);
        // Otherwise the lines of this case would still be there and answer the checks of the next.
        Chat().ClearMessage();
    }
}

TEST_F(ChatManagerTest, WhatIsSaidJustBeforeAJourneyIsHeardOrThePlayerIsTold) {
    // The delay opens a gap between the request to leave the zone and the loading screen, in which
    // the player can still type.
    servers->network.delay = 0.3;
    Controller().SendTeleport(eTeleportType::Fixed, 4);
    Me().Await("the departure", [&] { return !TakeSent<CS_ZoneLeave>().empty(); }, 5);
    // Makes sure that the lines below fall into that gap and are not typed while the screen is
    // loading.
    EXPECT_FALSE(LoadingManager::Instance().isLoading());
    Chat().SendChat(eChattingType::Guild, "Wait for me!");
    Chat().SendChat(eChattingType::Near, "Farewell!");
    Me().AwaitZone();
    // The line to the guild does arrive. The one to those nearby does not, and this message tells
    // the player so.
    AwaitText("SystemMessage_5008");
    EXPECT_TRUE(HasLine("Wait for me!"));
    EXPECT_FALSE(HasLine("Farewell!"));
}

TEST_F(ChatManagerTest, SaysOnlyOnceThatWhoeverIsRefusedHasNoChat) {
    Chat().ClearMessage();
    // The server must not answer the login by itself, so that the test can refuse each attempt.
    Conditions().ignored = {ePacketId::CS_LoginChattingServer};
    servers->game.Disconnect(eClientSessionType::chat);
    for (int attempt = 0; attempt < 2; ++attempt) {
        Me().Await("the next attempt", [] { return NetworkManager::Instance().IsChatConnected(); }, 40);
        servers->game.Notify(SC_LoginChattingServer{Result::FailedLogin}, eClientSessionType::chat);
        Me().Wait(1);
    }
    // Two refused attempts later there is still one line, that of the loss. It is not repeated,
    // and no line claims that the chat is back.
    EXPECT_EQ(Chat().GetChats().size(), 1);
    EXPECT_TRUE(HasLine(Localization::Get("UI_Chatting_ServerLost")));
}

}
}
