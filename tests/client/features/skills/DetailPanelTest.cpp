// What the panel beside the skill book says of a skill, and the popup after a change of the class.

#include <string>
#include <utility>
#include <vector>

#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/features/skills/UIClassUpPopup.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/features/skills/UIWidgetSkillDetail.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class DetailPanelTest : public BagWorld {
protected:
    enum { Oath = 1015, BloodPrice = 1016, ShieldMastery = 1021, WolfBite = 9002 };
    static constexpr int32_t WolfFang = 143;

    // Panel() dereferences what GetUI returns, so the book has to be open before a test asks for
    // the panel.
    void SetUp() override {
        Me().Push("btn_menu_Skill");
        Me().Await("obj_skillwindowtitle");
    }
    static UIWidgetSkillDetail& Panel() { return *UIManager::Instance().GetUI<UIWidgetSkillDetail>(); }

    static SkillInfo Find(int32_t id) {
        return SkillInfo(DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(id));
    }
    // The cards that are seen, each with its texts.
    std::vector<std::string> Read(const SkillInfo& skill) {
        // The skill goes straight to the panel, past the book's selection. That way a skill
        // without a card in the book, or one made up by the test, can be read too.
        Panel().UpdateSkillData(skill);
        Me().Wait(0.2);
        std::vector<std::string> cards;
        for (const Ref<SceneObject>& card : Panel().Element("contents")->Children()) {
            // Cards are kept and used again, so a hidden one may still hold the texts of an
            // earlier skill.
            if (!card->IsActive()) continue;
            std::vector<std::string> texts;
            for (const Ref<Label>& label : card->FindAll<Label>()) texts.push_back(label->Text());
            // A card with a title and a value reads "title: value"; one with a single label has no
            // colon.
            cards.push_back(Join(texts, ": "));
        }
        return cards;
    }
};

TEST_F(DetailPanelTest, EachSkillHasItsCards) {
    EXPECT_THAT(Read(Find(Oath)),
                ElementsAre("선택한 대상에게 세 가지 서약을 겁니다. 스킬을 두 번 누르면 자신에게 겁니다.",
                            "선행 스킬: 바위 방어", "대상: 아군 / 자신",
                            "효과: 방어력이 증가합니다.\n공격력이 증가합니다.\nHP와 회복력이 증가합니다.",
                            "재사용 대기시간 공유: 수호자의 서약\n여명의 빛", "자동 사용: 불가",
                            "소모: MP 12\n영혼석 1\n서약의 인장 1"));
    // The cooldown is not among the cards of "contents", so it is read by its own label.
    EXPECT_EQ(TextOf("cooltime_text"), "30초");
    // A card is used again for another purpose.
    EXPECT_THAT(Read(Find(ShieldMastery)), ElementsAre("방패를 다뤄 온 세월만큼 방어력이 영구적으로 증가합니다.",
                                                       "효과: 물리 방어력\n마법 방어력: 5\n3"));
    // The dash has to replace the 30 seconds that Oath left there.
    EXPECT_EQ(TextOf("cooltime_text"), "-");

    // The player is quicker than the cards.
    Panel().UpdateSkillData(Find(Oath));
    // No frame passes between these updates and the one in Read. Cards of the two earlier skills
    // must not turn up among those of the last.
    Panel().UpdateSkillData(Find(ShieldMastery));
    EXPECT_THAT(Read(Find(BloodPrice)),
                ElementsAre("HP를 바쳐 잠시 동안 공격 속도를 높입니다.", "대상: 자신", "효과: 공격 속도가 증가합니다.",
                            "퀵슬롯에 등록할 수 없습니다.", "자동 사용: 불가", "소모: HP 40"));
}

TEST_F(DetailPanelTest, AnItemsSkillTellsItsChance) {
    SkillInfo bite = Find(WolfBite);
    // Without an owned item the chance is unknown, so the card with the description is missing and
    // the target comes first.
    EXPECT_THAT(Read(bite), ElementsAre("대상: 적", "효과: HP 증가: -3")) << "no item grants it";
    // The fang's enchant level adds 5.
    bite.ownedItemId = WolfFang;
    // 10% of the skill and 5 of the enchanted fang make 15%.
    EXPECT_EQ(Read(bite).front(), "공격이 적중하면 15% 확률로 출혈을 일으킵니다.");
    Give(WolfFang);
    // The fang just given is the last of its id. It is marked as worn on the client's own item,
    // without asking the server.
    ItemPtr plain = Bag().GetItemsByItemID(WolfFang).back();
    plain->SetEquip(eEquipSlotType::MainWeapon, eEquipSlotLR::LeftOrNone);
    EXPECT_EQ(Read(bite).front(), "공격이 적중하면 10% 확률로 출혈을 일으킵니다.") << "the worn one counts";
}

TEST_F(DetailPanelTest, RatesArePercentagesAndMissingRowsAreLeftOut) {
    constexpr int32_t Icon = 31011;
    constexpr int32_t Faster = 4;
    SkillBaseData passive{
        .SkillId = 1, .SkillIconId = Icon, .SkillType = eSkillType::PassiveSkill, .skillBuffSetID = Faster};
    // A passive skill has neither a target nor a card about automatic use; the buff's rate is
    // shown as a percentage.
    EXPECT_THAT(Read(SkillInfo(&passive)), ElementsAre("효과: 공격 속도: 30%"));

    constexpr int32_t Missing = 98765;
    // The prerequisite, the buff, the used item and the reuse group all point to a row that does
    // not exist. Their cards are dropped one by one, and the one about automatic use, which needs
    // no other row, stays.
    SkillBaseData broken{.SkillId = 2,
                         .SkillIconId = Icon,
                         .SkillType = eSkillType::ActiveSkill,
                         .LearningRequireSkillId = Missing,
                         .SetTableQuickSlot = true,
                         .skillBuffSetID = Missing,
                         .UseSkillitemID = Missing,
                         .ReuseGroupId = Missing};
    EXPECT_THAT(Read(SkillInfo(&broken)), ElementsAre("자동 사용: 불가"));
}

TEST_F(DetailPanelTest, ItClosesWithTheBook) {
    // First the book, then the panel; GetActiveUI finds a window only while it is shown.
    auto isOpen = [] {
        UIManager& ui = UIManager::Instance();
        return std::pair(ui.GetActiveUI<UIWidgetSkill>() != nullptr, ui.GetActiveUI<UIWidgetSkillDetail>() != nullptr);
    };
    EXPECT_EQ(isOpen(), std::pair(true, true));
    Me().Hit(Key::Escape);
    EXPECT_EQ(isOpen(), std::pair(false, false));
    // The close button is the second way out and has to take the panel along just as Escape does.
    Me().Push("btn_menu_Skill");
    Me().Push("btn_skillwindowtitle_close");
    EXPECT_EQ(isOpen(), std::pair(false, false));
}

TEST_F(DetailPanelTest, ClassesAreThoseThatComeAfterIt) {
    using enum eCharacterClass;
    // The class itself belongs to the answer: 1 gives two classes, 11 gives the later one alone,
    // and an id without a class gives none.
    EXPECT_THAT(UIWidgetSkillDetail::ToUseClassTypes(1), ElementsAre(Knight, TempleKnight));
    EXPECT_THAT(UIWidgetSkillDetail::ToUseClassTypes(11), ElementsAre(TempleKnight));
    EXPECT_THAT(UIWidgetSkillDetail::ToUseClassTypes(1001), IsEmpty());
}

TEST_F(DetailPanelTest, ANewClassIsAnnounced) {
    // The name of the place has gone by then.
    Me().Wait(3);
    Controller().ClassChange(static_cast<int32_t>(eCharacterClass::TempleKnight));
    Me().Wait(1);
    EXPECT_EQ(TextOf("lbl_classname"), "<color=white>성전 기사</color> 달성!");
    Me().Wait(4);
    // GetUI would also find a hidden popup, so this asks that it is gone altogether, without a
    // touch of the player.
    EXPECT_FALSE(UIManager::Instance().GetUI<UIClassUpPopup>());
}

}
}
