// Mailboxes by their requests.

#include <algorithm>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/protocol/CharacterSearch.h"
#include "client/protocol/Contents.h"
#include "client/protocol/Goods.h"
#include "client/protocol/Guild.h"
#include "client/protocol/Mail.h"
#include "client/protocol/enums/Mail.h"
#include "demo/server/Characters.h"
#include "demo/server/Goods.h"
#include "demo/server/Mailbox.h"
#include "engine/base/Unicode.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;
using enum eMailState;

namespace {

constexpr int32_t Sword = 111;
constexpr int32_t Potion = 401;
constexpr int32_t Gold = 1;

class MailTest : public HeroWorld {
protected:
    // The veteran has mail from the start. Without it the tests can count from an empty box.
    MailTest() { Mails().clear(); }

    std::vector<MailPacket>& Mails() { return Hero().mailbox.mails; }
    int64_t Receive(int32_t itemId = 0, int64_t count = 0) {
        // Goes straight into her mailbox, past the checks and the fee of a player's letter. New
        // mail is added at the end, which is how its id is found.
        demo::Mailbox(Ann()).Add({.title = "Hello",
                                  .attachedItemId = itemId,
                                  .attachedItemCount = count,
                                  .mailType = static_cast<int32_t>(eMailType::System)});
        return Mails().back().mailId;
    }
    // Hides the one of HeroWorld and returns an amount instead of a reference, so a test cannot
    // change the gold by it.
    int64_t GoldOf(demo::Player& player) { return demo::Goods(player).Amount(eItemType::Gold); }

    static std::vector<int64_t> Ids(const std::vector<MailActionData>& entries) {
        std::vector<int64_t> ids;
        for (const MailActionData& entry : entries) ids.push_back(entry.mailId);
        return ids;
    }
    SC_MailAction Act(eMailState state, const std::vector<int64_t>& mails) {
        CS_MailAction request;
        // Gives the same state to each mail of the request. Ids are passed on as they are,
        // repeated ones too.
        for (int64_t mail : mails) request.actionList.push_back({mail, static_cast<int32_t>(state)});
        return ann.Ask<SC_MailAction>(request);
    }
    static CS_MailSend Letter(std::string_view to, std::string_view title = "Title",
                              std::string_view message = "Text") {
        return {
            .receiveName = to, .title = title, .message = message, .mailType = static_cast<int32_t>(eMailType::User)};
    }
};

}

TEST_F(MailTest, ItemsAreTakenOnceAndAsManyAsTheBagHolds) {
    int64_t gold = GoldOf(Ann());
    int64_t potions = CountOf(Potion);
    // Potions, a mail with nothing in it, a sword and gold: two that fit into a full bag and two
    // that must fail, for different reasons.
    std::vector<int64_t> mails = {Receive(Potion, 5), Receive(), Receive(Sword, 1), Receive(Gold, 300)};
    while (std::ssize(Items()) < demo::Goods(Ann()).SlotCount()) demo::Goods(Ann()).Give(302);
    // Counted once the bag is full, so the comparison below shows that no sword got in.
    int64_t swords = CountOf(Sword);

    SC_MailAction taken = Act(ReceivedAttachItem, mails);
    // One failure does not stop the rest: the gold comes last and is still taken. The potions need
    // no free slot, while the sword does.
    EXPECT_THAT(Ids(taken.successMailList), testing::ElementsAre(mails[0], mails[3]));
    EXPECT_THAT(taken.failedMailIds, testing::ElementsAre(mails[1], mails[2]));
    // Two mails fail for two reasons, but there is one result, and it is that of the empty mail.
    EXPECT_EQ(taken.result, Result::InvalidMailItemCount);
    EXPECT_TRUE(ann.Take<SC_NotifyGoods>());
    SC_MailAction full = Act(ReceivedAttachItem, {mails[2], mails[2]});
    EXPECT_EQ(full.result, Result::InventoryFull);
    EXPECT_THAT(full.failedMailIds, testing::ElementsAre(mails[2])) << "each costs time, and a request holds thousands";
    // What has been taken cannot be taken again, so the potions have grown by 5 and no more.
    EXPECT_EQ(Act(ReceivedAttachItem, {mails[0], mails[0]}).result, Result::InvalidMailItemCount);
    EXPECT_EQ(CountOf(Potion), potions + 5);
    EXPECT_EQ(CountOf(Sword), swords);
    EXPECT_EQ(GoldOf(Ann()), gold + 300);
    // Reading it afterwards does not bring the item back.
    Act(Read, {mails[0]});
    // Taken outranks read. If reading changed the state back, the item could be claimed a second
    // time.
    EXPECT_EQ(ann.Ask<SC_MailRead>(CS_MailRead{mails[0]}).mailPacketData.state, static_cast<int>(ReceivedAttachItem));
}

TEST_F(MailTest, WhatIsDeletedOrHasExpiredIsGone) {
    std::vector<int64_t> mails = {Receive(), Receive(), Receive()};
    EXPECT_EQ(Ids(Act(Deleted, {mails[0]}).successMailList), std::vector{mails[0]});
    // The first mail has been erased, so this is mails[1]. Its time is up as of now, and the list
    // below leaves it out.
    Mails().at(0).expireDate = server->world.now;
    SC_MailList list = ann.Ask<SC_MailList>(CS_MailList());
    ASSERT_EQ(list.mailPacketList.size(), 1u);
    EXPECT_EQ(list.mailPacketList[0].mailId, mails[2]);
    for (int64_t gone : {mails[0], mails[1]}) {
        EXPECT_EQ(ann.Ask<SC_MailRead>(CS_MailRead{gone}).result, Result::AlreadyDeletedMail);
        EXPECT_EQ(Act(ReceivedAttachItem, {gone}).result, Result::AlreadyDeletedMail);
        // Its client still shows it.
        EXPECT_EQ(Act(Deleted, {gone}).result, Result::Success);
    }
}

TEST_F(MailTest, PlayersWriteToEachOtherForARisingFee) {
    Traveller bob(run, server->Port());
    bob.Enter(8);
    std::string bobsName = PlayerOf(8).Hero().info.charProfile.name.Value();
    // Drops what Bob was told on entering, so that the notice taken later is about Ann's letters.
    while (bob.Take<SC_ContentNotify>()) {
    }
    int64_t gold = GoldOf(Ann());
    // The fee doubles from 100 and stops at 1000. Six letters cost 3500 in all, and gold keeps the
    // running rest.
    for (int64_t fee : {100, 200, 400, 800, 1000, 1000}) {
        EXPECT_EQ(ann.Ask<SC_MailSend>(Letter(ToLower(bobsName), "<b>안녕", "{0} \r\n\nBye\n")).result,
                  Result::Success);
        EXPECT_EQ(GoldOf(Ann()), gold -= fee);
    }
    EXPECT_EQ(ann.Ask<SC_MailList>(CS_MailList()).dailyMailCount, 6);
    // Moves the last letter to yesterday, which sets the count of the day to 0 and the fee back to
    // 100.
    Hero().mailbox.lastSent = Hero().mailbox.lastSent - TimeSpan::FromDays(1);
    EXPECT_EQ(ann.Ask<SC_MailList>(CS_MailList()).dailyMailCount, 0);
    ann.Ask<SC_MailSend>(Letter(bobsName));
    EXPECT_EQ(GoldOf(Ann()), gold - 100);

    EXPECT_EQ(bob.Take<SC_ContentNotify>().value().notifyInfoList.at(0).type, eContentNotifyType::MailReceived);
    StartServer();
    Traveller again(run, server->Port());
    again.Enter(8);
    // Entering again tells him of the mail as well, so it has outlasted the server that delivered
    // it.
    EXPECT_EQ(again.Take<SC_ContentNotify>().value().notifyInfoList.at(0).type, eContentNotifyType::MailReceived);
    // Seven letters were sent, so the first of them stands seven places before the end, behind
    // whatever Bob had before.
    MailPacket mail =
        again.Ask<SC_MailList>(CS_MailList()).mailPacketList.at(PlayerOf(8).Hero().mailbox.mails.size() - 7);
    EXPECT_EQ(mail.title, "<b>안녕");
    // The carriage return, the space before it and the line break at the end are gone, but the
    // empty line stays. Tags and "{0}" are kept as plain text.
    EXPECT_EQ(mail.message, "{0}\n\nBye");
    EXPECT_EQ(mail.fromCharName, "Veteran1");
    EXPECT_EQ(mail.fromTableId, static_cast<int>(eCharacterClass::Knight));
    EXPECT_EQ((mail.expireDate - mail.regDate).TotalHours(), 7 * 24);
}

TEST_F(MailTest, WhatIsRefusedCostsNothing) {
    auto refuse = [this](Result result, const CS_MailSend& mail) { ExpectRefusal<SC_MailSend>(result, mail); };
    std::string self = Hero().info.charProfile.name.Value();
    refuse(Result::NotFoundReceiveUser, Letter("Nobody"));
    refuse(Result::NotFoundReceiveUser, Letter(""));
    // A title of nothing but white space counts as empty and gets the same answer as one of 41
    // characters.
    refuse(Result::ExccedMailTitleLength, Letter(self, " \n"));
    refuse(Result::ExccedMailTitleLength, Letter(self, std::string(41, 'a')));
    refuse(Result::ExceedMailContentsLength, Letter(self, "Title", std::string(501, 'a')));
    // She writes to herself, so blocking herself is enough to test a receiver's list without
    // another player.
    Hero().chatBlocks.push_back({Hero().info.charProfile.charId});
    refuse(Result::CannotSendMailToChatBlockUser, Letter(self));
    Hero().chatBlocks.clear();
    CS_MailSend other = Letter(self);
    other.mailType = static_cast<int32_t>(eMailType::System);
    refuse(Result::InvalidMailType, other);
    // The letter names no guild, so the guild is what cannot be found.
    other.mailType = static_cast<int32_t>(eMailType::Guild);
    refuse(Result::Mail_NotFoundGuild, other);
    // Leaves 99, one less than the first letter of a day costs.
    demo::Goods(Ann()).Pay(eItemType::Gold, GoldOf(Ann()) - 99);
    refuse(Result::NotEnoughCurrencyAmount, Letter(self));
    for (int i = 0; i < 50; ++i) {
        demo::Mailbox(Ann()).Add({.title = "Hello", .mailType = static_cast<int32_t>(eMailType::User)});
    }
    // She still has just 99 gold, yet the answer is about the full box. The room is checked before
    // the fee.
    refuse(Result::OverflowMailCount, Letter(self));
    Receive();
    EXPECT_EQ(Mails().size(), 51u) << "what the system sends has room";
}

TEST_F(MailTest, ReceiversAreFoundByName) {
    auto find = [this](std::string_view name) {
        return ann.Ask<SC_SearchOfflineCharacterName>(CS_SearchOfflineCharacterName{name});
    };
    SC_SearchOfflineCharacterName found = find("brannon");
    EXPECT_EQ(found.result, Result::Success);
    // The search ignores case, and the reply gives the name as its owner spells it.
    EXPECT_EQ(found.name, "Brannon");
    EXPECT_EQ(found.characterClass, eCharacterClass::Warrior);
    EXPECT_EQ(find("Nobody").result, Result::NotFoundReceiveUser);
    EXPECT_EQ(ann.Ask<SC_SearchGuildName>(CS_SearchGuildName{.findGuildName = "Wolves"}).result,
              Result::Mail_NotFoundGuild);
}

TEST_F(MailTest, AGuildsMembersAllGetItsMail) {
    EXPECT_EQ(ann.Ask<SC_SearchGuildName>(CS_SearchGuildName{.findGuildName = "Evenfall"}).masterName,
              Hero().info.charProfile.name);
    int64_t gold = GoldOf(Ann());
    // The receiver stays empty because a guild's mail goes by the name of the guild.
    CS_MailSend mail = Letter("");
    mail.guildName = "Evenfall";
    mail.mailType = static_cast<int32_t>(eMailType::Guild);
    EXPECT_EQ(ann.Ask<SC_MailSend>(mail).result, Result::Success);
    EXPECT_EQ(GoldOf(Ann()), gold - 500);
    // The letter is read from the members' own mailboxes, where it must be the latest.
    for (const char* name : {"Maren", "Alaric"}) {
        const MailPacket& received = demo::FindCharacter(server->world, name)->mailbox.mails.back();
        EXPECT_EQ(received.title, "Title") << name;
        EXPECT_EQ(received.fromGuildName, "Evenfall");
    }
    SC_MailList own = ann.Ask<SC_MailList>(CS_MailList());
    // The sender gets no copy of her own letter.
    EXPECT_TRUE(own.mailPacketList.empty());
    EXPECT_EQ(own.dailyMailCount, 0);
    // Letters to a guild have a count of their own and leave that of ordinary letters at 0.
    EXPECT_EQ(own.dailyGuildMailCount, 1);
}
