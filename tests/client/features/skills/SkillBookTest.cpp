/*
 * Drives the skill book by touches and direct calls, then reads back what it lists, what is
 * selected and which marks its cards show. The fixture opens the book while it is constructed, and
 * the helpers go from the book to its scroll list and on to the cards, so they need it to exist.
 * Learned skills and cooldowns come from SkillInfoManager, while the skills of worn items follow a
 * change of equipment that the server has to answer.
 */
#include "client/combat/SkillInfoManager.h"
#include "client/features/skills/UICardSkillSlot.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/features/skills/UIWidgetSkillDetail.h"
#include "client/protocol/Inventory.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "tests/client/features/inventory/BagWorld.h"
#include "tests/client/features/quickslots/AutoSlots.h"

namespace vanta {
namespace {

class SkillBookTest : public BagWorld {
protected:
    static constexpr int32_t ShieldBash = 1011;
    static constexpr int32_t Guard = 1014;
    static constexpr int32_t Oath = 1015;
    static constexpr int32_t FirstLight = 9001;
    static constexpr int32_t WolfBite = 9002;

    SkillBookTest() { Open(); }

    void Open() {
        UIManager::Instance().ShowUI<UIWidgetSkill>();
        Me().Wait(0.5);
    }
    static UIWidgetSkill& Book() { return *UIManager::Instance().GetUI<UIWidgetSkill>(); }
    static ReusableScrollRect& List() { return *Book().Element<ReusableScrollRect>("skillscrollview"); }

    // Read from the data behind the list, so a skill counts even if no card on the screen shows
    // it.
    static std::string Listed() {
        std::string ids;
        for (const ListData& skill : List().GetDataList()) ids += Format("{0} ", skill.Get<SkillBaseData>()->SkillId);
        return ids;
    }
    // Card objects are shared among the rows, and an inactive one may keep the id of an earlier
    // skill. A missing card throws with its id, so callers get a valid reference.
    static UICardSkillSlot& Card(int32_t skillId) {
        for (const auto& card : List().reusableContent().GetSlotObjectList<UICardSkillSlot>()) {
            if (card->IsActive() && card->SkillBaseID() == skillId) return *card;
        }
        throw std::runtime_error(Format("there is no card of {0}", skillId));
    }
    static bool Shows(int32_t skillId, std::string_view mark) { return Card(skillId).Element(mark)->IsActive(); }

    void Touch(int32_t skillId) {
        Me().Tap(Card(skillId).RectTransform());
        Me().Wait(0.3);
    }
    void Push(const char* key) {
        Me().Push(key);
        Me().Wait(0.2);
    }
    // The switch goes through the server; the wait gives the reply time to change the worn items.
    void SwitchEquipment(eEquipSetType set) {
        NetworkManager::Instance().Send(CS_EquipSwitching{.setType = set});
        Me().Wait(0.5);
    }
};

TEST_F(SkillBookTest, ItListsTheSkillsOfEachOwnerAndRank) {
    EXPECT_EQ(Listed(), "1011 1012 1013 1014 1015 1016 1021 ");
    Push("tab_Rank_Rare");
    EXPECT_EQ(Listed(), "1015 1016 ");
    // The first skill of the new list is selected by itself; 0 below stands for no selection.
    EXPECT_EQ(Book().SelectedSkill(), Oath);
    Push("tab_Rank_Myth");
    EXPECT_EQ(Listed(), "");
    EXPECT_EQ(Book().SelectedSkill(), 0);
    EXPECT_TRUE(Book().Element("item_skill_empty_text")->IsActive());
    Push("tab_Class_Common");
    EXPECT_EQ(Listed(), "9101 9102 ");
    EXPECT_FALSE(Book().Element("item_skill_empty_text")->IsActive());

    // A new class keeps the skills of the former one.
    Book().Close();
    Controller().ClassChange(11);
    Open();
    EXPECT_EQ(Listed(), "1011 1012 1013 1014 1015 1016 1021 ");
}

TEST_F(SkillBookTest, ASecondTouchUsesALearnedSkill) {
    Touch(Guard);
    EXPECT_EQ(Book().SelectedSkill(), Guard);
    EXPECT_TRUE(Shows(Guard, "obj_select"));
    EXPECT_FALSE(Shows(ShieldBash, "obj_select"));
    // The first touch must select and nothing else, so no cooldown may have begun.
    EXPECT_FALSE(SkillInfoManager::Instance().GetPlayerSkill(Guard)->IsCoolTime());
    Touch(Guard);
    Me().Wait(1);
    EXPECT_TRUE(SkillInfoManager::Instance().GetPlayerSkill(Guard)->IsCoolTime());
    EXPECT_TRUE(Shows(Guard, "spr_cooldown"));

    // The frame tells that it is used by itself, but only when it can be.
    FillAutoSlots(eQuickSlotEntityType::Skill, {Guard, ShieldBash});
    // Guard is still cooling down from the touches above and gets the plain frame; ShieldBash is
    // ready and gets the one for use.
    for (int32_t skillId : {Guard, ShieldBash}) {
        Book().SelectSkill(skillId);
        EXPECT_TRUE(Shows(skillId, "spr_auto"));
        EXPECT_EQ(Shows(skillId, "obj_use"), skillId == ShieldBash);
        EXPECT_EQ(Shows(skillId, "obj_select"), skillId == Guard);
    }

    Touch(Oath);
    // The second touch would use a learned skill; with a locked one nothing may be reserved.
    Touch(Oath);
    EXPECT_TRUE(Shows(Oath, "spr_locked"));
    EXPECT_FALSE(SkillInfoManager::Instance().HasReservedSkill());
    SkillInfoManager::Instance().AddSkill(Oath, 1);
    // The manager has learned the skill, and the open book takes it over with this update.
    Book().UpdateUI();
    EXPECT_FALSE(Shows(Oath, "spr_locked"));
    EXPECT_TRUE(Shows(Oath, "obj_reddot"));
    // Closing the book counts as having seen the new skill, which clears its red dot.
    Book().Close();
    EXPECT_FALSE(RedDotManager::Instance().IsDirtySkill(Oath));
}

TEST_F(SkillBookTest, ItFollowsTheSkillsOfWornItems) {
    Push("tab_Class_Item");
    EXPECT_EQ(Listed(), "");
    SwitchEquipment(eEquipSetType::Set_2);
    EXPECT_EQ(Listed(), "9001 ");
    // Loot leaves the choice alone.
    Book().SetAllDeselect();
    Give(401);
    EXPECT_EQ(Book().SelectedSkill(), 0);
    SwitchEquipment(eEquipSetType::Set_1);
    EXPECT_EQ(Listed(), "");
}

TEST_F(SkillBookTest, OthersLeadToASkill) {
    SwitchEquipment(eEquipSetType::Set_2);
    Book().ShowItemSkillDetaillInfo(FirstLight);
    EXPECT_EQ(Book().SelectedSkill(), FirstLight);
    // It is not worn.
    Book().ShowItemSkillDetaillInfo(WolfBite);
    EXPECT_NE(Book().SelectedSkill(), WolfBite);

    Ref<UICardSkillSlot> card = Book().GetSkillCard(9102);
    ASSERT_TRUE(card);
    EXPECT_EQ(card->SkillBaseID(), 9102);
    // Looking for the card switches to the tab that has it, but selects nothing.
    EXPECT_EQ(Book().SelectedSkill(), 0);
    EXPECT_FALSE(Book().GetSkillCard(123456));
}

TEST_F(SkillBookTest, DetailsThatComeLateTellOfASkillThoughNoneIsSelectedAnyMore) {
    // With the panel gone, it has to be loaded anew, and it comes after the selection was cleared.
    UIManager::Instance().DeleteUI(UIManager::IdOf<UIWidgetSkillDetail>());
    ASSERT_TRUE(Book().GetSkillCard(9102));
    Me().Wait(0.5);
    Ref<UIWidgetSkillDetail> detail = UIManager::Instance().GetActiveUI<UIWidgetSkillDetail>();
    ASSERT_TRUE(detail);
    ASSERT_TRUE(detail->CurSkillInfo());
    // 9101 is the first skill of that tab, not the 9102 that was asked for.
    EXPECT_EQ(detail->CurSkillInfo()->SkillBaseId(), 9101);
}

}
}
