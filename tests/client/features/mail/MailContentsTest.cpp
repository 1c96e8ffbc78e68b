// The mailbox's state, against the server.

#include <algorithm>
#include <string>
#include <vector>

#include "client/core/BlockContents.h"
#include "client/features/mail/MailContents.h"
#include "client/features/mail/MailWindow.h"
#include "client/features/mail/UIMailPopup.h"
#include "client/features/mail/UIMailRecievedItemPopup.h"
#include "client/protocol/enums/Mail.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "demo/server/Mailbox.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using enum eMailState;

constexpr int Potion = 401;
constexpr int Stone = 402;

// The packets carry states and types as plain integers, so the tests convert their enums before
// writing to or comparing with them.
int Number(auto value) {
    return static_cast<int>(value);
}

// With an empty mailbox.
class MailContentsTest : public BagWorld {
protected:
    // The badge is kept apart from the mails, so emptying the mailbox does not put it out. Both
    // are reset here, since the badge tests start from none.
    MailContentsTest() {
        Record().mailbox.mails.clear();
        RedDotManager::Instance().RemoveDirty(eRedDotFlag::Mail);
    }

    static MailContents& Mailbox() { return MailContents::Instance(); }
    static bool HasBadge() { return RedDotManager::Instance().IsDirty(eRedDotFlag::Mail); }

    // The mail goes straight into the server's mailbox. The client learns of it when it next
    // fetches the list. An item id of 0 makes a letter with nothing attached.
    void Receive(int itemId = 0, int64_t count = 0, eMailType type = eMailType::System) {
        demo::Mailbox(ServerPlayer())
            .Add({.fromCharName = "Odile",
                  .title = "Hello",
                  .attachedItemId = itemId,
                  .attachedItemCount = count,
                  .mailType = Number(type)});
    }
    // The wait lets the reply arrive before the list is read. The entries returned stay tied to
    // the mailbox, so a test can keep them and see their State() change after later requests.
    MailContents::Mails List() {
        Mailbox().ReqReceiveMailList();
        Me().Wait(0.2);
        return Mailbox().mailList();
    }
    void Take(const MailContents::Mails& mails) {
        Mailbox().GetItem(mails);
        Me().Wait(0.5);
    }
    // As the server has them, in the order in which they came.
    std::vector<int> StatesOnServer() {
        // 0 is unread, 1 read and 2 taken. A deleted mail leaves the server's list altogether, so
        // it shortens the result instead of adding a number.
        std::vector<int> states;
        for (const MailPacket& mail : Record().mailbox.mails) states.push_back(mail.state);
        return states;
    }
};

}

TEST(InstanceMailTest, ItsStateSaysWhatIsNewAndWhatComesFirst) {
    struct Case {
        int itemId;
        eMailState state;
        bool isNew, isDone;
        int order;
    };
    // A lower order comes first: 0 is unread with an item, 1 is read with the item still to take,
    // 2 is an unread letter, and 3 is whatever needs nothing more. A letter without an item is
    // done once read, while a deleted mail is neither new nor done.
    const Case cases[] = {
        {Potion, UnRead, true, false, 0},
        {Potion, Read, true, false, 1},
        {Potion, ReceivedAttachItem, false, true, 3},
        {Potion, Deleted, false, false, 3},
        {0, UnRead, true, false, 2},
        {0, Read, false, true, 3},
    };
    for (const Case& item : cases) {
        SCOPED_TRACE(Format("{0} {1}", item.itemId, item.state));
        InstanceMail mail({.state = static_cast<int32_t>(item.state), .attachedItemId = item.itemId});
        EXPECT_EQ(mail.IsNew(), item.isNew);
        EXPECT_EQ(mail.bReceivedItem(), item.isDone);
        EXPECT_EQ(mail.sortOrder(), item.order);
        // UnRead is the lowest state, so a packet that carries it must not take a mail back, for
        // instance from ReceivedAttachItem.
        mail.UpdateState(Number(UnRead));
        EXPECT_EQ(mail.State(), item.state) << "it only rises";
    }
}

TEST_F(MailContentsTest, WhatIsTakenTogetherIsShownTogether) {
    Receive(Potion, 5);
    Receive();
    Receive(Stone, 1);
    Receive(Potion, 7);
    MailContents::Mails mails = List();
    int64_t potions = Bag().GetItemStackCount(Potion);
    // Empties the record of sent requests, so that at(0) below is the one that Take causes.
    TakeSent<CS_MailAction>();
    Take(mails);
    EXPECT_EQ(TakeSent<CS_MailAction>().at(0).actionList.size(), 3u) << "one has no item";
    EXPECT_EQ(Bag().GetItemStackCount(Potion), potions + 12);
    // The letter without an item was left out of the request and so stays unread, though it was in
    // the list handed over.
    EXPECT_EQ(StatesOnServer(), (std::vector{2, 0, 2, 2}));
    auto popup = UIManager::Instance().GetActiveUI<UIMailRecievedItemPopup>();
    ASSERT_TRUE(popup);
    std::vector<std::string> shown;
    for (const Ref<UICardItemSlot>& slot : popup->Object().FindAll<UICardItemSlot>()) {
        // Slots without an item are skipped. The two potion mails must share one slot, 5 + 7 = 12,
        // although they came as separate mails with a stone between them.
        if (slot->Item()) shown.push_back(Format("{0}x{1}", slot->Item()->itemId, slot->Item()->count));
    }
    EXPECT_EQ(Join(shown, " "), "401x12 402x1");
}

TEST_F(MailContentsTest, AFullBagTakesNothingAndSaysWhy) {
    Receive(Potion, 5);
    // This item has no stack in the bag to join, so it needs a free slot, unlike the potions.
    Receive(111, 1);
    MailContents::Mails mails = List();
    while (std::ssize(Record().items) < demo::Goods(ServerPlayer()).SlotCount()) Give(302);
    Take(mails);
    EXPECT_EQ(StatesOnServer(), (std::vector{2, 0})) << "there is room on a stack";
    // The client's copy must stay unread too, or the mail would look taken while its item is still
    // on the server.
    EXPECT_EQ(mails.at(1)->State(), UnRead);
    AwaitText("UIPK_InventoryFull");

    // This time the client itself refuses: the message is a different one, and no request may
    // leave. The record is emptied first because the earlier Take did send one.
    Give(502, 5000);
    TakeSent<CS_MailAction>();
    Take(mails);
    AwaitText("SystemMessage_3101");
    EXPECT_TRUE(TakeSent<CS_MailAction>().empty());
}

TEST_F(MailContentsTest, AnOpenMailChangesOnlyWithItself) {
    Receive(Potion, 1);
    Receive(Stone, 1);
    MailContents::Mails mails = List();
    // Opening the first mail raises it to 1 on the server. The second mail, asked for below, keeps
    // its 0 because its reply is never shown: asking for a mail does not by itself mark it as
    // read.
    Mailbox().ReqMailRead(mails.at(0)->mailId);
    Me().Wait(0.5);
    ASSERT_TRUE(Mailbox().readingMail());
    EXPECT_EQ(StatesOnServer(), (std::vector{1, 0}));
    // The other one's reply is dropped while this one is open.
    Mailbox().ReqMailRead(mails.at(1)->mailId);
    Me().Wait(0.5);
    EXPECT_EQ(Mailbox().readingMail()->mailId, mails.at(0)->mailId);
    EXPECT_EQ(StatesOnServer(), (std::vector{1, 0}));

    // Taking the other mail's item must not touch the open one. Its state is checked both in the
    // open mail and in the list's entry, and rises only once its own item is taken.
    Take({mails.at(1)});
    EXPECT_EQ(Mailbox().readingMail()->State(), Read);
    EXPECT_EQ(mails.at(0)->State(), Read);
    Take({mails.at(0)});
    EXPECT_EQ(Mailbox().readingMail()->State(), ReceivedAttachItem);
}

TEST_F(MailContentsTest, DeletingAsksOnlyWhenSomethingWouldBeLost) {
    for (int i = 0; i < 3; ++i) Receive();
    // Set on the server before the list is fetched, so the client sees one read letter and two
    // unread ones. The read one has nothing left to lose and goes without a question.
    Record().mailbox.mails.at(0).state = Number(Read);
    MailContents::Mails mails = List();
    Mailbox().DeleteMail({mails.at(0)});
    Me().Wait(0.2);
    EXPECT_EQ(mails.at(0)->State(), Deleted);
    EXPECT_EQ(StatesOnServer(), (std::vector{0, 0}));

    // The first round answers no, and the check at the top of the second round proves that nothing
    // was deleted. The second round answers yes, and both mails go.
    for (const char* answer : {"btn_no", "btn_yes"}) {
        EXPECT_EQ(StatesOnServer(), (std::vector{0, 0}));
        Mailbox().DeleteMail({mails.at(1), mails.at(2)});
        Me().Wait(0.5);
        Me().Push(answer);
    }
    Me().Wait(0.2);
    EXPECT_TRUE(StatesOnServer().empty());
}

TEST_F(MailContentsTest, AMailThatIsGoneBringsTheListAgain) {
    Receive();
    Receive();
    MailContents::Mails mails = List();
    // Removed behind the client's back, so its list still holds an id that the server no longer
    // knows.
    Record().mailbox.mails.erase(Record().mailbox.mails.begin());
    Mailbox().ReqMailRead(mails.at(0)->mailId);
    AwaitText("SystemMessage_Mail_AlreadyDeleted");
    Me().Wait(0.5);
    EXPECT_FALSE(Mailbox().readingMail());
    // The test has not asked for the list again. The client did so itself on learning that the
    // mail was gone.
    EXPECT_EQ(Mailbox().mailList().size(), 1u);

    Receive(Potion, 1);
    mails = List();
    Mailbox().ReqMailRead(mails.at(1)->mailId);
    Me().Await("btnGetMail");
    // The same while the mail is open: its item can no longer be taken, so the list must shrink to
    // one and the open mail must close.
    Record().mailbox.mails.pop_back();
    Me().Push("btnGetMail");
    Me().Wait(0.5);
    EXPECT_EQ(Mailbox().mailList().size(), 1u);
    EXPECT_FALSE(Me().Sees("btnGetMail"));
}

TEST_F(MailContentsTest, TheBadgeStaysUntilNothingIsNew) {
    EXPECT_FALSE(HasBadge());
    Receive();
    Receive(Potion, 1, eMailType::User);
    MailContents::Mails mails = List();
    EXPECT_TRUE(HasBadge());
    // One new mail among the given types is enough. Here it is the User mail, as there is none
    // from a guild or a GM.
    EXPECT_TRUE(Mailbox().IsNewMailByType({eMailType::Guild, eMailType::User}));
    EXPECT_FALSE(Mailbox().IsNewMailByType({eMailType::Guild, eMailType::GM}));
    // This settles the potion mail, but the letter is still unread and keeps the badge until it is
    // opened.
    Take(mails);
    EXPECT_TRUE(HasBadge());
    Mailbox().ReqMailRead(mails.at(0)->mailId);
    Me().Wait(0.5);
    EXPECT_FALSE(Mailbox().IsNewMail());
    EXPECT_FALSE(HasBadge());

    Receive();
    // The letter already read goes while a new one remains. Clear() forgets the list before the
    // reply comes, so the badge must not be judged by the emptied list.
    Mailbox().DeleteMail({List().at(0)});
    Mailbox().Clear();
    Me().Wait(0.2);
    EXPECT_TRUE(HasBadge()) << "the window was closed before the reply";
    Record().mailbox.mails.clear();
    List();
    EXPECT_FALSE(HasBadge()) << "they have expired";

    Receive(Potion, 1);
    // The opposite case: the one mail left is settled by this request, so the badge must go out
    // even though the list has been forgotten.
    Mailbox().GetItem(List());
    Mailbox().Clear();
    Me().Wait(0.5);
    EXPECT_FALSE(HasBadge()) << "nothing is left, though the window was closed before the reply";
}

TEST_F(MailContentsTest, TheBadgeCountsAMailThatCameMeanwhile) {
    Receive(Potion, 1);
    UIManager::Instance().ShowUI<MailWindow>();
    Me().Wait(0.5);
    // Comes after the window has fetched its list, so Take below knows of one mail. Two are listed
    // afterwards, which shows that taking brings the list up to date.
    Receive();
    Take(Mailbox().mailList());
    EXPECT_EQ(Mailbox().mailList().size(), 2u);
    EXPECT_TRUE(HasBadge());
}

TEST_F(MailContentsTest, TakingTwiceIsNoError) {
    Receive(Potion, 1);
    Mailbox().ReqMailRead(List().at(0)->mailId);
    Me().Await("btnGetMail");
    // The reply to the first request was lost.
    Record().mailbox.mails.at(0).state = Number(ReceivedAttachItem);
    // The client still believes that the item is there and asks again. The server's refusal must
    // bring no toast, and the open mail must simply catch up.
    Me().Push("btnGetMail");
    Me().Wait(0.5);
    EXPECT_EQ(TextOf("txt_toast1"), "(none)");
    EXPECT_EQ(Mailbox().readingMail()->State(), ReceivedAttachItem);
}

TEST_F(MailContentsTest, AClosedMailboxSendsNothing) {
    Receive(Potion, 1);
    // Fetched while the mailbox is still open, so that there are mails to ask for once it is
    // closed.
    MailContents::Mails mails = List();
    Tell(SC_BlockContentsNotify{
        {{.contentsType = eContentsType::MailBox, .serverGroupId = ServerPlayer().place.groupId, .isOff = 1}}});
    TakeSent<CS_MailAction>();
    Take(mails);
    AwaitText("UIPK_BlockContents");
    Mailbox().ReqMailRead(mails.at(0)->mailId);
    Me().Wait(0.5);
    // Neither kind of request may leave: the client checks for the closed mailbox before sending,
    // not after a refusal.
    EXPECT_TRUE(TakeSent<CS_MailAction>().empty());
    EXPECT_TRUE(TakeSent<CS_MailRead>().empty());
}

}
