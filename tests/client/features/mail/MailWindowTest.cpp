// The mailbox and the form for a mail, against a server that answers as the tests say.

#include "client/core/Client.h"
#include "client/core/CurrencyHelper.h"
#include "client/core/util/ServerTime.h"
#include "client/features/mail/MailText.h"
#include "client/features/mail/MailWindow.h"
#include "client/features/mail/UIMailPopup.h"
#include "client/protocol/CharacterSearch.h"
#include "client/protocol/Contents.h"
#include "client/protocol/Guild.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/text/Markup.h"
#include "engine/ui/InputField.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;
using enum eMailState;
using enum eMailType;

// The server ignores the requests that the mailbox and its form send, so each test plays the
// replies itself with Tell(). That lets a test hold a reply back, send it late or send one that
// nobody asked for. What the client sent is read with TakeSent(), which also empties the record,
// so a later count covers only what came after.
class MailWindowTest : public PlayWorld {
protected:
    static constexpr int32_t Potion = 401;
    // The price of the day's first mail. It doubles with each mail the server has counted that
    // day: 100, 200, 400, 800.
    static constexpr int32_t Fee = 100;

    MailWindowTest() {
        Conditions().ignored = {ePacketId::CS_MailList,
                                ePacketId::CS_MailRead,
                                ePacketId::CS_MailAction,
                                ePacketId::CS_MailSend,
                                ePacketId::CS_SearchOfflineCharacterName,
                                ePacketId::CS_SearchGuildName};
    }

    // The id is also the mail's age in days, so among mails of equal rank the lower id is the
    // newer and comes first. The five extra minutes keep the remaining time from slipping below
    // the whole number of days while a test runs.
    static MailPacket Mail(int64_t id, eMailType type, eMailState state = UnRead, int32_t item = 0, int days = 5) {
        DateTime now = TroskUtil::ServerTime();
        return {.mailId = id,
                .fromCharName = "Odile",
                .state = static_cast<int32_t>(state),
                .title = "Hello",
                .message = "How are you?",
                .attachedItemId = item,
                .attachedItemCount = 1,
                .mailType = static_cast<int32_t>(type),
                .regDate = now - TimeSpan::FromDays(id),
                .expireDate = now + TimeSpan::FromDays(days) + TimeSpan::FromMinutes(5)};
    }

    // The window has to be shown before the list is told, because a list that arrives without a
    // window is not kept for the next one.
    void Open(std::vector<MailPacket> mails) {
        UIManager::Instance().ShowUI<MailWindow>();
        Tell(SC_MailList{Result::Success, std::move(mails)});
        Me().Wait(0.5);
    }
    static MailWindow& Window() { return *UIManager::Instance().GetActiveUI<MailWindow>(); }
    static ReusableScrollRect& List(std::string_view key) { return *Window().Element<ReusableScrollRect>(key); }
    // Reads the list's data and not its cards, so mails scrolled out of sight are included. The
    // order is that of the display.
    static std::vector<int64_t> Listed(std::string_view key) {
        std::vector<int64_t> ids;
        for (const ListData& entry : List(key).GetDataList()) ids.push_back(entry.Get<InstanceMail>()->mailId);
        return ids;
    }
    static bool IsFormOpen() { return Newcomer::Sees("mailWrite"); }

    // Opens the form if need be and otherwise overwrites the one that is open, so a test can
    // change the receiver halfway.
    void Compose(std::string receiver) {
        if (!IsFormOpen()) Me().Push("btnMailWrite");
        Me().Write("inputUserName", std::move(receiver));
        Me().Write("inputTitle", "Tomorrow");
        Me().Write("inputContents", "At nine?");
    }
    // Up to the question whether it is the right one.
    void Find(std::string_view name) {
        // The search has to go out before its answer is told. The name in the answer is the one
        // the player is asked to confirm, and it may differ from what was typed.
        Me().Push("btnSendMail");
        Tell(SC_SearchOfflineCharacterName{
            .result = Result::Success, .name = name, .characterClass = eCharacterClass::Archer});
        Me().Await("btn_yes");
    }
};

TEST_F(MailWindowTest, EachTabListsItsMailsAndFirstWhatNeedsAttention) {
    Open({Mail(1, System, ReceivedAttachItem, Potion), Mail(2, User, Read), Mail(3, System), Mail(4, GM, Read, Potion),
          Mail(5, Guild), Mail(6, System, UnRead, Potion), Mail(7, User, UnRead, Potion), Mail(8, System, Deleted),
          Mail(9, System)});
    // System and GM mails share this tab. 6 is unread with an item, 4 is read with its item still
    // there, 3 and 9 are unread letters with the newer first, and 1 is done. The deleted 8 is not
    // listed.
    EXPECT_EQ(Listed("mailListsystem"), (std::vector<int64_t>{6, 4, 3, 9, 1}));
    EXPECT_FALSE(Window().Element<Button>("btnMailWrite")->IsInteractable());
    Me().Push("btnAllGet");
    auto taken = TakeSent<CS_MailAction>();
    ASSERT_EQ(taken.size(), 1);
    // Mails 6 and 4. The item of mail 1 has been taken already, and 3 and 9 have none.
    ASSERT_EQ(taken[0].actionList.size(), 2) << "only what is left to take";

    Me().Tap("tab_menu1");
    EXPECT_EQ(Listed("mailList"), (std::vector<int64_t>{7, 5, 2}));
    EXPECT_TRUE(Window().Element<Button>("btnMailWrite")->IsInteractable());
    EXPECT_TRUE(Window().Element("tab_rdt1")->IsActive());
    // Mail 7 is now done and falls to the same rank as 2, which is newer and so comes first. Mail
    // 5 disappears. With that nothing in the tab is new or left to take, so its red dot and the
    // button for taking everything go off.
    Tell(SC_MailAction{{{7, static_cast<int32_t>(ReceivedAttachItem)}, {5, static_cast<int32_t>(Deleted)}}});
    Me().Push("btn_yes");
    EXPECT_EQ(Listed("mailList"), (std::vector<int64_t>{2, 7}));
    EXPECT_FALSE(Window().Element("tab_rdt1")->IsActive());
    EXPECT_FALSE(Window().Element<Button>("btnAllGet")->IsInteractable());
}

TEST_F(MailWindowTest, ATapOpensItsMailThoughAListArrivesMeanwhile) {
    std::vector<MailPacket> mails = {Mail(1, System), Mail(2, System)};
    Open(mails);
    auto tapFirstDuring = [&](std::vector<MailPacket> next) {
        // The finger goes down before the new list arrives and up after it, so the cards are
        // filled anew in the middle of the tap.
        Me().Press(*List("mailListsystem").GetSlot(0)->Object().Get<UIBase>()->Element<Rectangle>("btnReadMail"));
        Tell(SC_MailList{Result::Success, std::move(next)});
        Me().Release();
        Me().Wait(0.1);
        return TakeSent<CS_MailRead>().size();
    };
    EXPECT_EQ(tapFirstDuring(mails), 1);
    // Mail 1 has gone and the first card now shows mail 2. The finger went down on mail 1, so
    // nothing may be opened.
    EXPECT_EQ(tapFirstDuring({Mail(2, System)}), 0) << "that was another mail";
}

TEST_F(MailWindowTest, AListThatIsLateIsMissedAndStillShown) {
    UIManager::Instance().ShowUI<MailWindow>();
    // The time allowed for a reply lies between 1.8 and 2.2 seconds. Until it is over the window
    // shows that it is loading, and does not claim that the mailbox is empty.
    Me().Wait(1.8);
    EXPECT_TRUE(Me().Sees("logo"));
    EXPECT_FALSE(Me().Sees("txt_nomailsystem"));
    Me().Wait(0.4);
    EXPECT_FALSE(Me().Sees("logo"));
    EXPECT_EQ(TextOf("mailLoadingText"), Localization::Get("SystemMessage_Mail_CallFail"));
    // A late list still counts while the window is open, and replaces the message about the
    // failure.
    Tell(SC_MailList{Result::Success});
    EXPECT_FALSE(Me().Sees("mailLoading"));
    EXPECT_TRUE(Me().Sees("txt_nomailsystem"));
    Me().Hit(Key::Escape);
    EXPECT_FALSE(Me().Sees("MailWindow"));

    // Told while no window is open. Opening the window afterwards must start from an empty list
    // and not from this one.
    Tell(SC_MailList{Result::Success, {Mail(1, System)}});
    UIManager::Instance().ShowUI<MailWindow>();
    EXPECT_EQ(Listed("mailListsystem"), std::vector<int64_t>()) << "it may be another character's";
}

TEST_F(MailWindowTest, OnlyTheGameWritesMarkup) {
    auto isRed = [](const Ref<SceneObject>& card, std::string_view key) {
        // Looks at the pieces that the markup is read into, not at the raw text. Tags that were
        // made harmless stay in the text but colour no piece.
        for (const MarkupPiece& piece : ReadMarkup(card->Get<UIBase>()->Element<Label>(key)->Text())) {
            if (piece.color == Color::FromBytes(255, 0, 0)) return true;
        }
        return false;
    };
    auto card = [](std::string_view list) { return Ref(&List(list).GetSlot(0)->Object()); };
    std::vector<MailPacket> mails = {Mail(1, System), Mail(2, User), Mail(3, Guild)};
    // Each text that a sender could fill in carries the same tag, so the type of the mail alone
    // decides whether it takes effect.
    for (MailPacket& mail : mails) {
        for (Text* text : {&mail.fromCharName, &mail.fromGuildName, &mail.title, &mail.message}) {
            *text = "<color=#FF0000>Free gold</color>";
        }
    }
    Open(mails);
    EXPECT_TRUE(isRed(card("mailListsystem"), "txt_title"));
    Me().Tap("tab_menu1");
    for (auto key : {"txt_charactername", "txt_guildname", "txt_title", "txt_shortmaintext"}) {
        EXPECT_FALSE(isRed(card("mailList"), key)) << key;
    }
    for (const MailPacket& mail : mails) {
        Tell(SC_MailRead{Result::Success, mail});
        Me().Await("mailContents");
        for (auto key : {"recievedMailSender", "recievedMailTitle", "recievedMailMessage"}) {
            // Mail 1 is the System one, so only its tags may colour the text. The User and the
            // Guild mail must show theirs as plain text in the popup as well.
            EXPECT_EQ(isRed(SceneObject::FindActive("UIMailPopup"), key), mail.mailId == 1) << key;
        }
        // Closed before the next turn, because the reply for another mail is dropped while one is
        // open.
        Me().Push("btnClose");
    }
}

TEST_F(MailWindowTest, AMailGoesToWhomThePlayerHasConfirmed) {
    Open({});
    Me().Tap("tab_menu1");
    // Typed in small letters. The mail must go to the name as the server's answer spells it.
    Compose("odile");
    Find("Odile");
    Me().Push("btn_yes");
    // A second touch while the mail is still unanswered. It may neither send the mail again nor
    // start a second search, which the two counts below check.
    Me().Tap("btnSendMail");
    auto sent = TakeSent<CS_MailSend>();
    ASSERT_EQ(sent.size(), 1);
    EXPECT_EQ(sent[0].receiveName, "Odile");
    EXPECT_EQ(sent[0].message, "At nine?");
    EXPECT_EQ(TakeSent<CS_SearchOfflineCharacterName>().size(), 1) << "one at a time";
    Tell(SC_MailSend{Result::Success});
    EXPECT_FALSE(IsFormOpen());
    Me().Push("btnMailWrite");
    EXPECT_EQ(TextOf("txtNeedSendCost"), std::to_string(2 * Fee));
}

TEST_F(MailWindowTest, TheNextMailWaitsUntilTheFeeOfTheLastIsKnown) {
    Open({});
    Me().Tap("tab_menu1");
    Compose("Odile");
    Find("Odile");
    Me().Push("btn_yes");
    // The form closes before the server has answered, so the client cannot know yet whether the
    // mail counted, nor what the next one costs.
    Me().Hit(Key::Escape);
    Me().Wait(0.5);
    ASSERT_FALSE(IsFormOpen());
    Compose("Odile");
    auto canSend = [] { return SceneObject::FindActive("btnSendMail")->Get<Button>()->IsInteractable(); };
    EXPECT_FALSE(canSend());
    // This answers the earlier mail. It sets the new price, 2 * 100 = 200, and frees the button,
    // but must not close the form that was opened since.
    Tell(SC_MailSend{Result::Success});
    EXPECT_TRUE(canSend());
    EXPECT_EQ(TextOf("txtNeedSendCost"), std::to_string(2 * Fee));
}

TEST_F(MailWindowTest, TheFeeFollowsWhatTheServerHasCounted) {
    UIManager::Instance().ShowUI<MailWindow>();
    Me().Tap("tab_menu1");
    Me().Push("btnMailWrite");
    Me().Await("mailWrite");
    EXPECT_EQ(TextOf("txtNeedSendCost"), std::to_string(Fee));
    // Two mails counted today make the next one cost 100 * 2 * 2 = 400. The form is open already
    // and has to follow.
    Tell(SC_MailList{.result = Result::Success, .dailyMailCount = 2});
    EXPECT_EQ(TextOf("txtNeedSendCost"), std::to_string(4 * Fee));
    // One whose form was closed before the reply.
    Tell(SC_MailSend{Result::Success});
    EXPECT_EQ(TextOf("txtNeedSendCost"), std::to_string(8 * Fee));

    // Clears the request made on opening. The two quiet seconds that follow show that the list is
    // not simply fetched at intervals.
    TakeSent<CS_MailList>();
    Me().Wait(2);
    EXPECT_TRUE(TakeSent<CS_MailList>().empty());
    // The count of mails belongs to a day, so when the server's day changes the client has to ask
    // for it again, exactly once.
    TroskUtil::SetServerTime(TroskUtil::ServerTime() + TimeSpan::FromDays(1));
    Me().Wait(2);
    EXPECT_EQ(TakeSent<CS_MailList>().size(), 1) << "the day has begun while the form is open";
    Tell(SC_MailList{Result::NotFoundCharacter});
    Me().Wait(3);
    EXPECT_TRUE(TakeSent<CS_MailList>().empty()) << "a refusal holds for the day";
}

TEST_F(MailWindowTest, BlanksAreNoText) {
    Open({});
    Me().Tap("tab_menu1");
    Compose(" Odile ");
    for (auto key : {"inputTitle", "inputContents", "inputUserName"}) {
        InputField& input = *SceneObject::FindActive(key)->Get<InputField>();
        input.SetText(" ");
        Me().Push("btnSendMail");
        EXPECT_TRUE(TakeSent<CS_SearchOfflineCharacterName>().empty()) << key;
        // Puts a proper text back, so that the next turn finds its own field as the only blank
        // one.
        input.SetText(" Odile ");
    }
    Me().Push("btnSendMail");
    // The blanks around the name are cut off before the search.
    EXPECT_EQ(TakeSent<CS_SearchOfflineCharacterName>().at(0).findCharName, "Odile");
}

TEST_F(MailWindowTest, AMailNeedsGoldAndDecentWords) {
    Open({});
    Me().Tap("tab_menu1");
    Compose("Odile");
    // 99 gold, one less than the first mail costs, so the search is not even sent. With exactly
    // 100 the test can go on.
    CurrencyHelper::SetGold(Fee - 1, eItemFromType::None);
    Me().Push("btnSendMail");
    EXPECT_TRUE(TakeSent<CS_SearchOfflineCharacterName>().empty());
    CurrencyHelper::SetGold(Fee, eItemFromType::None);
    for (auto key : {"inputTitle", "inputContents"}) {
        InputField& input = *SceneObject::FindActive(key)->Get<InputField>();
        input.SetText("You moron");
        Me().Push("btnSendMail");
        // Answers a search whether or not one was sent, so that the question would appear if the
        // words had been let through.
        Tell(SC_SearchOfflineCharacterName{.result = Result::Success, .name = "Odile"});
        Me().Wait(0.3);
        EXPECT_FALSE(Me().Sees("btn_yes")) << key;
        input.SetText("Hello");
    }
    AwaitText("UI_GuildFound_naming_Swearing");
    // With decent words back in both fields the same form reaches the question, so the refusals
    // have not left it locked.
    Find("Odile");
}

TEST_F(MailWindowTest, WhatCouldNotBeSentStaysInTheForm) {
    auto closeMailbox = [this](uint8_t isOff) {
        Tell(SC_BlockContentsNotify{{{eContentsType::MailBox, Client::Account().ServerGroupId(), isOff}}});
    };
    Open({});
    Me().Tap("tab_menu1");
    Compose("Odile");

    Find("Odile");
    Me().Push("btn_yes");
    // The server refuses. Find() works again right after without Compose(), which shows that the
    // form kept its texts.
    Tell(SC_MailSend{Result::OverflowMailCount});
    AwaitText("UIPK_OverflowMailCount");

    Find("Odile");
    // The mailbox closes between the question and the answer, so the check has to be made again
    // when the mail is about to go.
    closeMailbox(true);
    Me().Push("btn_yes");
    AwaitText("UIPK_BlockContents");
    closeMailbox(false);

    // No answer comes at all.
    Me().Push("btnSendMail");
    // Gives up the search that never got its answer. Without this step the form would still be
    // waiting, and the button would start nothing.
    GiveUpReplies();
    // Drops the mail that was refused earlier, so the count below covers the last attempt alone.
    TakeSent<CS_MailSend>();
    Find("Odile");
    Me().Push("btn_yes");
    auto sent = TakeSent<CS_MailSend>();
    ASSERT_EQ(sent.size(), 1);
    EXPECT_EQ(sent[0].title, "Tomorrow");
    Tell(SC_MailSend{Result::CannotSendMailToChatBlockUser});
    AwaitText("SystemMessage_Mail_SendToBlacklist");
    EXPECT_TRUE(IsFormOpen());
    // None of the attempts was accepted, so the next mail is still the day's first and costs 100.
    EXPECT_EQ(TextOf("txtNeedSendCost"), std::to_string(Fee));

    // With this tab the name is looked up among guilds. The message has to name the guild as it
    // was typed, since the answer brings no name.
    Me().Push("TabGuild");
    Compose("Iron Oath");
    Me().Push("btnSendMail");
    Tell(SC_SearchGuildName{Result::Mail_NotFoundGuild});
    AwaitText(Localization::Format("UIPK_Mail_NotFoundGuild", "Iron Oath"));
}

TEST_F(MailWindowTest, AReplyKeepsItsTextsWhileItsReceiverChanges) {
    MailPacket mail = Mail(1, User, Read);
    // A reply can go to the sender or to the sender's guild, and the tab chooses between them. The
    // title must survive the change, as it belongs to the mail and not to the receiver.
    mail.fromGuildName = "Iron Oath";
    Open({mail});
    Tell(SC_MailRead{Result::Success, mail});
    Me().Push("btnReceiveMail");
    Me().Write("inputTitle", "Re: Hello");
    EXPECT_EQ(TextOf("txt_receiver"), "Odile");
    Me().Push("TabGuild");
    EXPECT_EQ(TextOf("txt_receiver"), "Iron Oath");
    EXPECT_EQ(TextOf("txt_mailTitle"), "Re: Hello");
}

TEST_F(MailWindowTest, OnlyTheMailThatIsShownCountsAsRead) {
    Open({Mail(1, System), Mail(2, System)});
    // Both replies are on their way before the popup is awaited. The first one opens, and the
    // second is dropped and must not be reported to the server as read.
    for (int64_t id : {1, 2}) servers->game.Notify(SC_MailRead{Result::Success, Mail(id, System)});
    Me().Await("mailContents");
    auto sent = TakeSent<CS_MailAction>();
    ASSERT_EQ(sent.size(), 1);
    EXPECT_EQ(sent[0].actionList.at(0).mailId, 1);
    // This button deletes. The mail was unread when the list came, but showing it has settled
    // that, so the request goes out without a question.
    Me().Push("btnRememberPlace");
    EXPECT_EQ(TakeSent<CS_MailAction>().size(), 1) << "the player has just read it";
}

TEST_F(MailWindowTest, AnOpenMailFollowsWhatIsDoneToIt) {
    std::vector<MailPacket> mails = {Mail(1, System, UnRead, Potion), Mail(2, System, UnRead, Potion)};
    Open(mails);
    Tell(SC_MailRead{Result::Success, mails[0]});
    Me().Await("btnGetMail");
    // The reference is kept across the replies below, so it also relies on the popup staying open
    // until its own mail is deleted.
    Button& take = *SceneObject::FindActive("btnGetMail")->Get<Button>();
    Tell(SC_MailAction{{{2, static_cast<int32_t>(Deleted)}}});
    EXPECT_TRUE(take.IsInteractable()) << "that was another mail";
    Tell(SC_MailAction{{{1, static_cast<int32_t>(ReceivedAttachItem)}}});
    EXPECT_FALSE(take.IsInteractable());
    Me().Push("btn_yes");
    // The open mail itself is gone now, so both the popup and its entry in the list must
    // disappear.
    Tell(SC_MailAction{{{1, static_cast<int32_t>(Deleted)}}});
    EXPECT_FALSE(Me().Sees("mailContents"));
    EXPECT_EQ(Listed("mailListsystem"), std::vector<int64_t>());
}

TEST_F(MailWindowTest, AMailIsTakenFromItsCardAndDeletedWhereItIsRead) {
    // Writes the requests sent since the last call as "id:state " and empties the record, so each
    // check sees only its own step.
    auto asked = [this] {
        std::string text;
        for (const CS_MailAction& sent : TakeSent<CS_MailAction>()) {
            for (const auto& [mailId, state] : sent.actionList) text += Format("{0}:{1} ", mailId, eMailState{state});
        }
        return text;
    };
    MailPacket done = Mail(2, System, ReceivedAttachItem, Potion);
    Open({Mail(1, System, UnRead, Potion), done});
    // Row 0 is mail 1, whose item is still to be taken. The finished mail 2 ranks behind it.
    auto isGrey = [](int row) {
        return List("mailListsystem").GetSlot(row)->Object().Get<UIBase>()->Element("disabled")->IsActive();
    };
    EXPECT_FALSE(isGrey(0));
    EXPECT_TRUE(isGrey(1)) << "what it brought is taken";
    Me().Push("btn_getitem");
    EXPECT_EQ(asked(), "1:ReceivedAttachItem ");
    // Opening a mail whose item was taken must not report it as read, since that would be a step
    // back. Otherwise the text below would start with "2:Read ".
    Tell(SC_MailRead{Result::Success, done});
    Me().Push("btnRememberPlace");
    EXPECT_EQ(asked(), "2:Deleted ");
}

TEST_F(MailWindowTest, ItTellsHowLongAMailIsKeptAndWhetherThereIsRoomForMore) {
    struct Case {
        TimeSpan left;
        eMailState state;
        std::string text;
    };
    const std::string red = "<color=#FF0000>{0}</color>";
    // From a day upwards the colour depends on whether the mail was read. Below a day it is red in
    // either case: hours first, then minutes down to 10, and from 9 just the warning that it will
    // be deleted.
    for (const auto& [left, state, text] :
         {Case{TimeSpan::FromDays(2), UnRead, Localization::Format("UI_Mail_HoldingDay", 2)},
          Case{TimeSpan::FromDays(2), Read,
               Format("<color=#808080>{0}</color>", Localization::Format("UI_Mail_HoldingDay", 2))},
          Case{TimeSpan::FromHours(23), Read, Format(red, Localization::Format("UI_Mail_HoldingTime", 23))},
          Case{TimeSpan::FromMinutes(10), UnRead, Format(red, Localization::Format("UI_Mail_HourBelow", 10))},
          Case{TimeSpan::FromMinutes(9), UnRead, Format(red, Localization::Get("UI_Mail_ToDelete"))}}) {
        MailPacket mail = Mail(1, System, state);
        // The half minute covers the time that passes before the text is made. Ten minutes and 30
        // seconds still count as 10, while nine and 30 seconds already fall below the limit.
        mail.expireDate = TroskUtil::ServerTime() + left + TimeSpan::FromSeconds(30);
        EXPECT_EQ(MailText::RemainTime(InstanceMail(mail)), text);
    }

    std::vector<MailPacket> mails;
    // Fifty mails are the limit, so the number takes the warning colour. With 49 it must lose it
    // again, without the window being opened anew.
    for (int id = 1; id <= 50; ++id) mails.push_back(Mail(id, User));
    Open(mails);
    Me().Tap("tab_menu1");
    auto color = [] { return SceneObject::FindActive("txt_mail_quantity")->Get<Label>()->GetColor(); };
    EXPECT_EQ(color(), UIUtil::GetImpossibleColor());
    mails.pop_back();
    Tell(SC_MailList{Result::Success, mails});
    EXPECT_NE(color(), UIUtil::GetImpossibleColor());
}

}
}
