/*
 * Checks the list of buffs and the window that details the touched one by comparing the texts they
 * show. Buffs reach the client in three ways: the demo server gives them, a packet brings them, or
 * a test puts one straight into the hero's control. The tests then let some time pass, touch a row
 * and read the rows and details back as one string each. The fixture opens the list before a test
 * begins, and rows are counted from 0 in the order shown.
 */
#include "client/combat/SkillBuffControl.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/features/buffs/BuffContents.h"
#include "client/features/buffs/UICardBuff.h"
#include "client/features/buffs/UIWidgetBuff.h"
#include "client/features/buffs/UIWidgetBuffDetail.h"
#include "client/protocol/Collection.h"
#include "client/protocol/GuildSkill.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "demo/server/Buffs.h"
#include "demo/server/Player.h"
#include "demo/server/Tables.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// Keys of rows in the SkillBuff table. The tests rely on what these rows say: the three oaths
// share one line in the list, and Crushed has no time limit.
constexpr int32_t Crushed = 6;
constexpr int32_t Rage = 14;
constexpr int32_t WellFed = 33;
constexpr int32_t OathOfStone = 51;
constexpr int32_t OathOfSteel = 52;
constexpr int32_t OathOfLife = 53;

class BuffWindowsTest : public PlayWorld {
protected:
    // A guild would bring buffs of its own.
    BuffWindowsTest() : PlayWorld("guildless") {
        // The bonuses of the veteran's collections are listed, too.
        Tell(SC_CollectionInfo{ePacketCommonResult::Success});
        // The empty collection info has been told before, so the list opens without bonus rows.
        UIManager::Instance().ShowUI<UIWidgetBuff>();
    }

    static ReusableScrollRect& List() {
        return *UIManager::Instance().GetUI<UIWidgetBuff>()->Element<ReusableScrollRect>("scrollbuff");
    }
    // Goes through the server, so the client learns of the buffs over the network; the wait leaves
    // time for that. Each id must exist in the server's table, since the row is dereferenced
    // unchecked.
    void Give(std::initializer_list<int32_t> buffIds) {
        demo::Player& me = ServerPlayer();
        for (int32_t id : buffIds) {
            demo::GiveBuff(me.CurrentZone(), me.Body(), *demo::Tables::Get<LoaderSkillBuff>().GetSkillBuff(id));
        }
        Me().Wait(0.3);
    }
    void Touch(int row) {
        Me().Tap(*List().GetSlot(row));
        Me().Wait(0.3);
    }

    // The names, with the time that is left. The selected ones are in brackets.
    static std::string Rows() {
        std::string rows;
        // Slots are reused by the list, so inactive ones are skipped; they hold no current row.
        for (const Ref<UICardBuff>& card : List().reusableContent().GetSlotObjectList<UICardBuff>()) {
            if (!card->IsActive()) continue;
            bool isSelected = card->Element("obj_select")->IsActiveSelf();
            rows += (rows.empty() ? "" : ", ") + (isSelected ? "[" + HeadOf(*card) + "]" : HeadOf(*card));
        }
        return rows;
    }
    // Serves both the cards of the list and the detail window. A buff without a time limit has
    // obj_active switched off and gives its name alone; the others give name, space and time. When
    // the time is empty the space remains.
    static std::string HeadOf(UIBuffSummary& view) {
        if (!view.Element("obj_active")->IsActiveSelf()) return view.Element<Label>("lbl_passivebuffname")->Text();
        return view.Element<Label>("lbl_activebuffname")->Text() + " " + view.Element<Label>("lbl_time")->Text();
    }
    static std::string Details() {
        Ref<UIWidgetBuffDetail> detail = UIManager::Instance().GetActiveUI<UIWidgetBuffDetail>();
        if (!detail) return "(none)";
        std::string text = HeadOf(*detail) + ":";
        // Every label in the grid is one line of the explanation, joined in the order in which it
        // is found.
        for (const Ref<Label>& label : detail->Element("gridContents")->FindAll<Label>()) text += " " + label->Text();
        return text;
    }
};

TEST_F(BuffWindowsTest, TheTouchedBuffStaysMarkedAndTellsAll) {
    EXPECT_TRUE(Newcomer::Sees("objEmpty"));
    Give({Rage, OathOfStone, OathOfSteel, OathOfLife});
    EXPECT_FALSE(Newcomer::Sees("objEmpty"));
    EXPECT_EQ(Rows(), "격노 15초, 수호자의 서약 1분");
    Touch(1);
    EXPECT_EQ(Rows(), "격노 15초, [수호자의 서약 1분]");
    EXPECT_EQ(Details(), "수호자의 서약 1분: 물리 방어력 +6 마법 방어력 +6 공격력 +5 최대 HP +60 HP 회복 +3");
    Touch(0);
    EXPECT_EQ(Details(), "격노 14초: 공격 속도 30%");

    // The oath is marked again while it is in row 1. Once Rage has run out it moves up to row 0,
    // and the mark must move with the buff instead of staying at the row.
    Touch(1);
    Give({WellFed});
    Me().Wait(15);
    EXPECT_EQ(Rows(), "[수호자의 서약 1분], 포만감 2분");
    // This tab takes the lasting entries; the buffs that run out are not in it. With no
    // collection, guild skill or penalty it is empty.
    Me().Push("tap_DeBuff");
    EXPECT_EQ(Rows(), "");
    EXPECT_TRUE(Newcomer::Sees("objEmpty"));
}

TEST_F(BuffWindowsTest, DetailsFollowTheBuffToItsEndAndBeyond) {
    Give({WellFed});
    Touch(0);
    Give({WellFed});
    Me().Wait(1);
    Ref<UIWidgetBuffDetail> detail = UIManager::Instance().GetUI<UIWidgetBuffDetail>();
    // The second helping adds to the stack of the same buff, and the open details have to follow.
    EXPECT_EQ(detail->Element<Label>("txt_stack")->Text(), "X2");
    Me().Wait(130);
    EXPECT_EQ(Details(), "포만감 49초: HP 회복 +2 공격력 +1");
    // Longer than the 49 seconds left. The row disappears, but the details stay open with an empty
    // time, hence the space before the colon below.
    Me().Wait(60);
    EXPECT_EQ(Rows(), "");
    EXPECT_EQ(Details(), "포만감 : HP 회복 +2 공격력 +1");
}

TEST_F(BuffWindowsTest, WhatCollectionsAddIsListedAsSoonAsTheyAreComplete) {
    // Rows of CollectionData.
    constexpr int32_t PlateArmor = 1201;
    constexpr int32_t BrokenArmor = 1602;
    // Collections have no time limit, so they are looked for in this tab. It is opened first to
    // show that the rows appear in a list already on screen.
    Me().Push("tap_DeBuff");
    EXPECT_EQ(Rows(), "");
    Tell(SC_CollectionInfo{.result = ePacketCommonResult::Success,
                           .completedCollectionIdList = {PlateArmor, BrokenArmor}});
    Me().Wait(0.3);
    EXPECT_EQ(Rows(), "아이템 컬렉션, 파괴 컬렉션");
    Touch(0);
    EXPECT_EQ(Details(), "아이템 컬렉션: 최대 HP +80 물리 방어력 +6");
}

TEST_F(BuffWindowsTest, WhatTheGuildLearnsIsListedAtOnce) {
    Me().Push("tap_DeBuff");
    Tell(SC_GuildSkillInfo{ePacketCommonResult::Success, {{.guildSkillId = 1, .enchantLevel = 3}}});
    Me().Wait(0.3);
    EXPECT_EQ(Rows(), "길드 스킬");
}

TEST_F(BuffWindowsTest, LastingHarmIsRedAndExplained) {
    Me().Push("tap_DeBuff");
    // The server gives it only to those who carry too much.
    Row<SkillBuff> crushed = DataManager::Get<LoaderSkillBuff>().GetSkillBuff(Crushed);
    // Handed straight to the client's control, so the demo server knows nothing of this buff.
    Hero().seControl.OnSkillBuff({.id = Crushed, .seData = crushed}, eOnSkillBuffType::addNew);
    Touch(0);
    EXPECT_EQ(Rows(), "[무게 페널티 3단계]");
    EXPECT_EQ(Details(), "무게 페널티 3단계: 더는 가방을 짊어질 수 없어 공격할 수 없습니다.");
    Ref<UIWidgetBuffDetail> detail = UIManager::Instance().GetUI<UIWidgetBuffDetail>();
    // The passive label is the one in use here, as the penalty has no time to show.
    EXPECT_EQ(detail->Element<Label>("lbl_passivebuffname")->GetColor(), Color::FromBytes(0xF0, 0x8A, 0x7A));
}

}
}
