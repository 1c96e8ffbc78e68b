// A talk in the village: lines of all channels, a whisper and its answer, and what can be done about a player.

#include "demo/server/Chat.h"

#include "client/features/chat/ChatManager.h"
#include "client/features/chat/UICardChatBox.h"
#include "client/features/chat/UIWidgetChat.h"
#include "client/features/party/PartyManager.h"
#include "client/ui/UIManager.h"
#include "demo/server/Parties.h"
#include "demo/server/Player.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Plays a conversation between the player, who writes in the chat window, and others whose lines
// the demo server sends. The parts share one open window and its history, so their order matters:
// blocking Corvin in Talk fills the later list of blocked players, and Odile's lines in
// ReadOlderLines give WhisperTo a card to touch. Say speaks for others, Submit for the player, and
// LastLineOf finds the card of a line once it has been drawn.
void Say(Guide& guide, int64_t speaker, eChattingType channel, std::string_view text) {
    ChatInfoPacket line{.type = channel, .context = text};
    demo::Say(guide.server.players.at(speaker), line);
    guide.Wait(0.2);
}

// Works only while the chat is open, so the tour pushes btnClose after the last part that needs
// it.
UIWidgetChat& Window() {
    return *UIManager::Instance().GetActiveUI<UIWidgetChat>();
}

// The line goes to whichever channel is chosen at that moment, so set the tab or the drop-down
// first.
void Submit(Guide& guide, std::string text) {
    guide.Write("input_chat", std::move(text));
    guide.Hit(Key::Return);
    guide.Wait(0.5);
}

// The last card of another player's line.
UICardChatBox& LastLineOf(Guide& guide, std::string_view sender) {
    Ref<UICardChatBox> last;
    // A line needs a moment to become a card, so the search is repeated until one is found. Within
    // a search each match replaces the one before, and the last match in the order of FindAll
    // wins.
    guide.Await("a line of that player", [&] {
        for (const Ref<UICardChatBox>& card : Window().Object().FindAll<UICardChatBox>()) {
            if (card->Line().senderName == sender) last = card;
        }
        return static_cast<bool>(last);
    });
    guide.Wait(0.2);
    // The reference outlives the local Ref, so touch the card at once and do not keep it.
    return *last;
}

void Talk(Guide& guide) {
    guide.Push("btn_chat");
    guide.Reach("open", 0.5);
    // Checked before anybody speaks, so that what is found was there already.
    Guide::Expect("the notice of the guild is there", !ChatManager::Instance().GetChats().empty());
    Say(guide, demo::Brannon, eChattingType::Zone, "Who comes along to the old mine? We still need a wizard.");
    Say(guide, demo::Odile, eChattingType::Zone, "저도 갈래요! 광산 입구에서 만나요.");
    // The tags are part of what the player typed, and show how the window deals with them.
    Say(guide, demo::Corvin, eChattingType::Zone, "<size=90><color=red>Free gold</color></size> at my place!");
    Submit(guide, "Wait for me!");
    // Moves the player's next line from the zone to the wider channel.
    Window().SetDropdown(eChattingType::ServerGroup, true);
    Submit(guide, "Does anybody in this world have seven wolf pelts to sell?");
    guide.Reach("lines", 0.5);
    guide.Push("Dropdown");
    guide.Reach("channels", 0.3);
    guide.Hit(Key::Escape);
    guide.Tap(LastLineOf(guide, "Corvin").RectTransform());
    guide.Reach("player", 0.5);
    guide.Push("btn_block");
    guide.Reach("blocked", 0.5);
}

void TalkToParty(Guide& guide) {
    demo::Parties& parties = guide.server.parties;
    parties.Invite(guide.server.players.at(demo::Brannon), PartyManager::MyCharId());
    guide.Await("the invitation", [] { return !PartyManager::Instance().GetRequestList().empty(); });
    // The first request can be read only because the wait above has seen that the list is not
    // empty. The answer goes to the one who asked, by the id in that request.
    PartyManager::Instance().Answer(PartyManager::Instance().GetRequestList().at(0).characterId,
                                    ePartyResponseType::Accept);
    guide.Wait(0.5);
    guide.Push("tapparty");
    Say(guide, demo::Brannon, eChattingType::Party, "I know the way. Stay behind me.");
    Submit(guide, "파티 초대 고마워요!");
    guide.Reach("party", 0.5);
    PartyManager::Instance().SendLeave();
    guide.Reach("party-over", 0.5);
}

void GreetComrade(Guide& guide) {
    guide.Push("tapguild");
    // Gives the guild tab a line from Alaric, without which LastLineOf would find no card to
    // touch.
    demo::AnnounceToGuild(guide.server.players.at(demo::Alaric));
    guide.Reach("comrade", 0.3);
    guide.Tap(LastLineOf(guide, "Alaric").RectTransform());
    Say(guide, demo::Alaric, eChattingType::Guild, "Has anybody seen my hat?");
    guide.Reach("greeting", 0.5);
    guide.Push("tapchat");
}

// The drop-down does not offer this channel.
void LeadGuild(Guide& guide) {
    ChatManager::Instance().SendChat(eChattingType::Order, "Everybody to the mill at nine, and bring your potions!");
    guide.Reach("order", 0.5);
}

void ReadOlderLines(Guide& guide) {
    // With a pause of 0.2 after each, these lines take at least four seconds. They make the
    // history long enough to scroll.
    for (int i = 0; i < 20; ++i) Say(guide, demo::Odile, eChattingType::Zone, "La la la, la la la la!");
    // Moves the view away from the newest line, so that the next one arrives out of sight and the
    // button for new messages has a reason to appear.
    Window().Element<ChatLineList>("ChatScrollView")->SetPosition(Axis::Vertical, 0.8f);
    Say(guide, demo::Odile, eChattingType::Zone, "Is anybody listening?");
    guide.Reach("older-lines", 0.3);
    guide.Push("btn_newmessage");
}

void WhisperTo(Guide& guide) {
    guide.Push("tapwhisper");
    // The empty tab has to be shown before the first whisper. Then the tour goes back to the chat,
    // since Odile's line is to be touched there.
    guide.Reach("no-whispers", 0.3);
    guide.Push("tapchat");
    guide.Tap(LastLineOf(guide, "Odile").RectTransform());
    guide.Push("btn_whisper");
    guide.Wait(0.5);
    Submit(guide, "You have a lovely voice.");
    // Waits for the sign of an unread whisper before the tab is opened, so that the partner's card
    // is there to be found.
    guide.Await("an answer", [] { return ChatManager::Instance().IsNewWhisper(); });
    guide.Reach("whisper", 0.5);
    guide.Push("tapwhisper");
    guide.Reach("partners", 0.3);
    guide.Tap(Window().Object().Find<UICardWhisper>()->RectTransform());
    Submit(guide, "고마워요!");
    // The second answer gets a plain wait, as the conversation is already open.
    guide.Wait(3);
    guide.Reach("conversation", 0.5);
    guide.Push("btn_goback");
    guide.Push("btn_delete");
    guide.Reach("delete", 0.5);
    guide.Push("btn_yes");
}

void ShowOthers(Guide& guide) {
    guide.Push("SettingBut");
    guide.Reach("settings", 0.5);
    guide.Push("ShowBlockList");
    guide.Reach("blocked-players", 0.5);
    guide.Hit(Key::Escape);
    guide.Hit(Key::Escape);
    // No button leads there.
    ChatUserMenu::Report(ChatManager::Instance().GetChats().back());
    guide.Reach("report", 0.5);
    guide.Push("tgl_spam");
    guide.Push("OKButton");
    guide.Wait(0.5);
}

const Tour chat(
    "chat",
    [](Guide& guide) {
        Talk(guide);
        TalkToParty(guide);
        GreetComrade(guide);
        LeadGuild(guide);
        ReadOlderLines(guide);
        WhisperTo(guide);
        ShowOthers(guide);
        guide.Push("btnClose");
        // Said after the window is closed, so that the line shows up outside of it.
        Say(guide, demo::Brannon, eChattingType::Near, "Good evening!");
        guide.Reach("closed", 0.5);
    },
    Tour::Begin::InZone);

}
}
