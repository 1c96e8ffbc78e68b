// The player's whispers: by partner, by character, and over restarts.

#include "client/features/chat/ChatFiles.h"
#include "demo/tools/QuickStart.h"
#include "engine/base/Files.h"
#include "engine/object/FrameLoop.h"
#include "tests/client/features/chat/ChatWorld.h"

namespace vanta {
namespace {

// Starts with several characters: the first one plays from the beginning and is slot 1 in the
// lobby, slot 2 is another.
class WhisperTest : public ChatWorld {
protected:
    WhisperTest() : ChatWorld("fighters") {}

    void Leave() { Me().ReturnToLobby(); }
    // Must be called in the lobby, so after Leave.
    void PlayAs(int slot) {
        Me().TouchStage(slot);
        EnterZone();
        AwaitChat();
    }
    // Ann whispers to it before its zone has loaded.
    void PlayAsOneWhoIsWelcomed(int slot) {
        Me().TouchStage(slot);
        Me().Push("btnJoin");
        // The server already has the character in the zone while the client has yet to finish
        // loading it. The whisper has to be sent between this wait and AwaitZone.
        Me().Await("its zone", [&] { return ServerPlayer().IsAt(demo::Stage::Zone); });
        Hear(From("Ann", "welcome"));
        Me().AwaitZone();
        AwaitChat();
    }
    void Restart() {
        LaunchEngine();
        QuickStart::EnterLobby(Me());
        EnterZone();
        AwaitChat();
    }
    // The name holds the id of the character in play, so each character has a file of its own.
    std::string File() const { return Format("{0}/chatwhisper_{1}.dat", home.path, MyId()); }
};

TEST_F(WhisperTest, AreKeptByPartnerUntilTheyAreDeleted) {
    Subscription stored = Chat().OnReceiveWhisper.Subscribe(
        [](const WhisperTargetInfo& partner, const ChatMessage& line) { Note(partner.name + ":" + line.message); });
    Subscription deleted = Chat().OnDeleteWhisper.Subscribe([](const std::string& partner) { Note("-" + partner); });
    Hear(To("Bob", "hi"));
    EXPECT_EQ(Whispers(), "Bob: hi");
    // To() carries the player's own id as the sender's, so Bob's is unknown until From() brings
    // it: 90000 + 'B' = 90066.
    EXPECT_EQ(Chat().GetChatWhisperData("Bob")->target.cid, 0) << "until the partner has written";
    Hear(From("Bob", "hello"));
    Hear(From("Ann", "hey"));
    Hear(To("Bob", "bye"));
    // Bob moves behind Ann because the player's answer counts as the latest line. Answering
    // doesn't take away his asterisk.
    EXPECT_EQ(Whispers(), "Ann*: hey, Bob*: hi hello bye");
    Chat().RemoveNewWhisper(IdOf("Bob"));
    EXPECT_TRUE(Chat().IsNewWhisper());
    // Deleting a partner without a conversation raises no event: there is no "-Nobody" among the
    // happenings below.
    Chat().DeleteChatWhisperData("Nobody");
    Chat().DeleteChatWhisperData("Ann");
    EXPECT_EQ(Whispers(), "Bob: hi hello bye");
    EXPECT_FALSE(Chat().IsNewWhisper()) << "the red dot could not be cleared";
    EXPECT_EQ(Happened(), "Bob:hi Bob:hello Ann:hey Bob:bye -Ann");
}

TEST_F(WhisperTest, TheOldestMakeRoom) {
    Subscription deleted = Chat().OnDeleteWhisper.Subscribe([](const std::string& partner) { Note("-" + partner); });
    std::string names = "ABCDEFGHIJ";
    // The names must fill the rooms exactly, so that K is the first one too many.
    ASSERT_EQ(names.size(), Chat().MaxChatRoom());
    for (char name : names) Hear(From(std::string(1, name), "1"));
    // The answer makes A the latest to speak and leaves B the oldest, so K pushes out B rather
    // than A.
    Hear(To("A", "2"));
    EXPECT_EQ(Happened(), "");
    Hear(From("K", "1"));
    EXPECT_EQ(Happened(), "-B");
    EXPECT_FALSE(Chat().IsNewWhisper(IdOf("B")));

    // K already has the line "1". With MaxChatLog more, from "0" upwards, there is one too many;
    // the first "1" goes and "0" is in front.
    for (size_t i = 0; i < Chat().MaxChatLog(); ++i) Hear(From("K", std::to_string(i)));
    const ChatWhisperData& conversation = *Chat().GetChatWhisperData("K");
    EXPECT_EQ(conversation.msgQueue.size(), Chat().MaxChatLog());
    EXPECT_EQ(conversation.msgQueue.front().message, "0");
}

TEST_F(WhisperTest, StayWithTheirCharacterThoughTheyComeLate) {
    Hear(From("Bob", "1"));
    // Built before leaving, because From() and To() take the name and id of the character in play.
    // Delivered later, they still belong to the first one.
    ChatInfoPacket late[] = {From("Bob", "2"), To("Bob", "3")};
    Leave();
    for (const ChatInfoPacket& line : late) Hear(line);
    PlayAs(2);
    EXPECT_EQ(Whispers(), "");
    EXPECT_FALSE(Chat().IsNewWhisper() || HasLine("2")) << "they are another character's";
    Hear(From("Ann", "4"));
    Leave();
    PlayAs(1);
    // The late lines were kept for this character while it was away. The conversation comes back
    // without an asterisk.
    EXPECT_EQ(Whispers(), "Bob: 1 2 3");
}

TEST_F(WhisperTest, ReachACharacterWhoseZoneIsStillLoading) {
    Leave();
    PlayAsOneWhoIsWelcomed(2);
    EXPECT_EQ(Whispers(), "Ann*: welcome");
    EXPECT_TRUE(HasLine("welcome"));
    Leave();
    PlayAs(1);
    EXPECT_EQ(Whispers(), "");
}

TEST_F(WhisperTest, AreHiddenOnlyFromACharacterThatHidesThem) {
    // The option belongs to the character in play: the one in slot 2 still gets its whisper, while
    // the one in slot 1 doesn't even store it.
    Chat().SetChatDisplayOption(eChatDisplayFilter::CF_Whisper, false);
    Leave();
    PlayAsOneWhoIsWelcomed(2);
    EXPECT_EQ(Whispers(), "Ann*: welcome");
    Leave();
    PlayAsOneWhoIsWelcomed(1);
    EXPECT_EQ(Whispers(), "");
}

TEST_F(WhisperTest, TheServersKnowWhatTheNextCharacterWantsToSeeAndAreFoundAgain) {
    auto isToldOf = [this](eChatDisplayFilter option, bool isOn) {
        // The filter is a set of bits, one of which is this option. The first packet sent is the
        // one examined.
        auto has = [&](const auto& sent) { return (sent.at(0).filter & static_cast<uint64_t>(option)) != 0; };
        EXPECT_EQ(has(TakeSent<CS_ChangeDisplayFilter>()), isOn);
        EXPECT_EQ(has(TakeSent<CS_ChangeNearFilter>()), isOn);
        EXPECT_EQ(Chat().IsOptionOn(option), isOn);
    };
    Chat().SetChatDisplayOption(eChatDisplayFilter::CF_Whisper, false);
    for (int slot : {2, 1}) {
        Leave();
        // Takes away what was sent before, so that isToldOf sees only what entering with the next
        // character sends.
        TakeSent<CS_ChangeDisplayFilter>();
        TakeSent<CS_ChangeNearFilter>();
        PlayAs(slot);
        isToldOf(eChatDisplayFilter::CF_Whisper, slot == 2);
    }

    // Nothing here asks for a new connection; the client has to make it by itself during the wait.
    servers->game.Disconnect(eClientSessionType::chat);
    Me().Wait(32);
    EXPECT_TRUE(NetworkManager::Instance().IsChatConnected());
}

TEST_F(WhisperTest, AreAllSavedWhenTheProgramGoesToTheBackground) {
    for (const char* line : {"1", "2", "3"}) Hear(From("Bob", line));
    FrameLoop::Pause(true);
    // Read while still paused, so the lines must be in the file by the time Pause returns. A
    // missing file reads as no conversations and stops the test at the size check.
    auto stored = ReadChatFile<ChatWhisperData>(Files::Read(File()).value_or(""));
    FrameLoop::Pause(false);
    ASSERT_EQ(stored.size(), 1u);
    EXPECT_EQ(stored[0].msgQueue.size(), 3u);
}

TEST_F(WhisperTest, OutliveTheProgramButNotADamagedFile) {
    Hear(From("Bob", "안녕"));
    Me().Await("the file", [&] { return Files::Exists(File()); });
    Restart();
    EXPECT_EQ(Whispers(), "Bob: 안녕");
    EXPECT_EQ(Chat().GetChatWhisperData("Bob")->target.cid, IdOf("Bob"));

    // The path is taken while the character is still known. The game ends before the file is
    // overwritten, so that it can't write its own conversation over the damaged text.
    std::string file = File();
    game.reset();
    Files::Write(file, "not a conversation");
    Restart();
    EXPECT_EQ(Whispers(), "");
    // The damaged file is removed, and a new conversation can then be saved under the same name.
    EXPECT_FALSE(Files::Exists(file));
    Hear(From("Ann", "hey"));
    Restart();
    EXPECT_EQ(Whispers(), "Ann: hey");
}

}
}
