// What stands in quick slots and beside them: skills, consumables and the two health potions.

#include "client/combat/SkillInfoManager.h"
#include "client/core/Client.h"
#include "client/core/util/DevicePrefs.h"
#include "client/core/util/ServerTime.h"
#include "client/features/quickslots/QuickslotContents.h"
#include "client/features/quickslots/UIHUDPotionSlot.h"
#include "client/features/quickslots/UIQuickslotConsumeItem.h"
#include "client/features/quickslots/UIQuickslotSkill.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/PlayerInfo.h"
#include "client/protocol/Battle.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

constexpr int32_t ShieldBash = 1011;
constexpr int32_t Oath = 1015;
constexpr int BookOfOath = 431;

class ViewsTest : public BagWorld {
protected:
    static constexpr int Potion = 401;
    static constexpr int GreaterPotion = 404;

    static SkillInfoManager& Skills() { return SkillInfoManager::Instance(); }

    // In a place of its own, as a slot would be.
    template <class T>
    Ref<T> Place(float x) {
        // The place is 76 wide and stands at x, so a second view put at 100 does not cover the one
        // at 0 and taps reach the right one.
        Ref<SceneObject> place = SceneObject::Create("place", UIManager::Instance().GetCanvas(eUIDrawType::HUD));
        place->Add<Rectangle>()->SetSizeDelta({76, 76});
        place->Get<Rectangle>()->SetAnchoredPosition({x, 0});
        Ref<T> view;
        // The callback writes to the local variable, so the wait below has to come before the
        // return; otherwise a late load would write to a variable that is gone.
        UIManager::Instance().PopPoolObjectAsync<T>({.parent = place}, [&view](T& loaded) { view = &loaded; });
        Me().Await("the view", [&view] { return static_cast<bool>(view); });
        return view;
    }
    static bool Shows(const Ref<UIBase>& view, std::string_view key) { return view->Element(key)->IsActive(); }
    static std::string Text(const Ref<UIBase>& view, std::string_view key) {
        // A hidden label reads as empty, so an expected text also proves that its element is
        // shown.
        return Shows(view, key) ? view->Element<Label>(key)->Text() : "";
    }
};

TEST_F(ViewsTest, ASkillWaitsForItsTargetAndIsAimedAtThePlayerByASecondTouch) {
    // The hero learns the skill by using the book. The assertion stops the test if that fails,
    // since the skill is dereferenced right after it.
    Use(First(BookOfOath));
    ASSERT_TRUE(Skills().GetPlayerSkill(Oath));
    Ref<UIQuickslotSkill> view = Place<UIQuickslotSkill>(0);
    view->SetData(*Skills().GetPlayerSkill(Oath));
    Me().Wait(0.1);
    Me().Tap(view->RectTransform());
    EXPECT_TRUE(Shows(view, "selftext"));
    EXPECT_TRUE(Me().Sees("btn_pick_target"));
    EXPECT_FALSE(Skills().HasReservedSkill());

    // Death and the clearing of requests end the choice of a target. The next touch must count as
    // a first one again.
    Controller().CommandDead();
    Skills().ClearRequests();
    EXPECT_FALSE(Shows(view, "selftext")) << "nothing waits for a character that has died";
    EXPECT_TRUE(Me().Sees("btn_attack"));
    Me().Wait(0.5);

    // The first touch starts a new choice, and the second, on the same slot, aims the skill at the
    // hero.
    Me().Tap(view->RectTransform());
    Me().Tap(view->RectTransform());
    EXPECT_FALSE(Shows(view, "selftext"));
    Me().Await("the server's reply", [] { return Skills().GetPlayerSkill(Oath)->IsCoolTime(); });
    // This takes what was sent since the test began. Exactly one event means that the choice
    // broken off by death sent nothing.
    std::vector<CS_BattleEvent> sent = TakeSent<CS_BattleEvent>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].targetZid, Hero().zId);

    // The result tells whether the slot holds the skill with that id, so a cooldown can be offered
    // to a slot that has nothing to do with it.
    EXPECT_FALSE(view->SetCooldown(ShieldBash));
    EXPECT_TRUE(view->SetCooldown(Oath));
    EXPECT_EQ(Text(view, "cooldowntext"), "30");
    Me().Tap(view->RectTransform());
    EXPECT_FALSE(Shows(view, "selftext")) << "it cools down";
}

TEST_F(ViewsTest, CooldownsCountDownToTenths) {
    Ref<UIQuickslotSkill> skill = Place<UIQuickslotSkill>(0);
    skill->SetData(*Skills().GetPlayerSkill(ShieldBash));
    EXPECT_FALSE(Shows(skill, "cooldown"));
    SkillInfo& bash = *Skills().GetPlayerSkill(ShieldBash);
    // The total is 10 seconds and 2.5 of them are left, so the fill is 2.5 / 10 = 0.25. Had the
    // buff's tenth gone into the divisor, 2.5 / 9 would give 0.28, which is outside the tolerance.
    bash.InitCoolTime(10);
    skill->SetCooldown(ShieldBash);
    bash.ApplyCoolTimeBuff(0.1f);
    bash.ReComputeCoolTime(2.5f);
    Me().Wait(0.01);
    EXPECT_EQ(Text(skill, "cooldowntext"), "3");
    EXPECT_NEAR(skill->Element<Image>("cooldown")->Fill(), 0.25f, 0.01f) << "of the time that it began with";
    // From 2.5 seconds, 0.01 and 1.8 have passed; the 0.69 left is shown in tenths. Another 0.8
    // goes past zero and hides the cooldown.
    Me().Wait(1.8);
    EXPECT_EQ(Text(skill, "cooldowntext"), "0.7");
    Me().Wait(0.8);
    EXPECT_FALSE(Shows(skill, "cooldown"));

    Ref<UIQuickslotConsumeItem> potion = Place<UIQuickslotConsumeItem>(100);
    potion->SetData(Bag().GetOrCreateStackcountItemData(Potion));
    // The limit is set on the item itself, so the view is told by hand. The 95 seconds read as one
    // minute, without the 35 left over.
    First(Potion)->SetLimitCooltime(TroskUtil::ServerTime() + TimeSpan::FromSeconds(95), 100);
    potion->OnItemChanged(*First(Potion));
    EXPECT_EQ(Text(potion, "cooldowntext"), "1분");
    // 95 - 89.5 leaves 5.5 seconds, shown as 5, whereas the skill above shows 2.49 as 3. After 4.8
    // more, 0.7 is left and tenths appear.
    Me().Wait(89.5);
    EXPECT_EQ(Text(potion, "cooldowntext"), "5");
    Me().Wait(4.8);
    EXPECT_EQ(Text(potion, "cooldowntext"), "0.7");
}

TEST_F(ViewsTest, AConsumableCountsAllStacksAndStaysWhenItIsUsedUp) {
    Ref<UIQuickslotConsumeItem> view = Place<UIQuickslotConsumeItem>(0);
    constexpr int Tonic = 405;
    view->SetData(Bag().GetOrCreateStackcountItemData(Tonic));
    EXPECT_EQ(Text(view, "txt_count"), "10");
    Me().Wait(0.1);
    Me().Tap(view->RectTransform());
    Me().Wait(0.1);
    // This pointer is kept because the view is told of the item again after it has left the bag.
    ItemPtr tonic = First(Tonic);
    view->OnItemChanged(*tonic);
    EXPECT_EQ(Text(view, "txt_count"), "9");
    EXPECT_TRUE(Shows(view, "cooldown"));

    InventoryManager::ItemDelete(tonic, tonic->count);
    Me().Wait(0.1);
    view->OnItemChanged(*tonic);
    EXPECT_EQ(Text(view, "txt_count"), "0");
    EXPECT_TRUE(Shows(view, "img_onempty"));
    EXPECT_FALSE(Shows(view, "cooldown"));
    // The request of the earlier tap is thrown away, so that the next look finds just what Use()
    // sends for an empty slot.
    TakeSent<CS_UseItem>();
    view->Use();
    EXPECT_TRUE(TakeSent<CS_UseItem>().empty());
}

TEST_F(ViewsTest, ATouchSwapsThePotionsOnceTheGreaterOneIsOpen) {
    const AccountInfo& account = Client::Account();
    std::string key = Format("HUDPotionSlot__{0}_{1}", account.UID(), account.CurrentSelectCharacterID());
    // Without a stored choice the slot starts with the smaller potion and stores "true", although
    // the option was set to false just above.
    DevicePrefs::DeleteKey(key);
    VantaOptions::control.UseSmallHPPotion = false;
    // The greater potion opens at 3, so 2 is one level short of it.
    PlayerInfo::Instance().TopLevel = 2;
    // Automatic use has to run for the drinking further down, where nobody touches the slot.
    QuickslotContents::Instance().AutoUse().StartUpdate();
    Ref<UIHUDPotionSlot> slot = UIManager::Instance().CreateUI<UIHUDPotionSlot>(false);
    auto front = slot->Element<UIQuickslotConsumeItem>("img_potion");
    auto back = slot->Element<UIQuickslotConsumeItem>("img_back_potion");
    slot->SetPotionSlotData();
    EXPECT_EQ(front->GetItemID(), Potion) << "nobody has chosen yet";
    EXPECT_EQ(DevicePrefs::GetString(key), "true");
    EXPECT_TRUE(Shows(slot, "img_back_disable"));
    Me().Wait(0.1);
    Me().Tap(front->RectTransform());
    Me().Wait(1);
    EXPECT_EQ(front->GetItemID(), Potion) << "the greater one is for higher levels";

    PlayerInfo::Instance().TopLevel = 3;
    // If the touch during the swap counted, the two would cancel out and the smaller potion would
    // be in front again.
    Me().Tap(front->RectTransform());
    Me().Tap(front->RectTransform());
    Me().Wait(1);
    EXPECT_EQ(front->GetItemID(), GreaterPotion) << "the second touch came during the swap";
    EXPECT_EQ(back->GetItemID(), Potion);
    EXPECT_EQ(DevicePrefs::GetString(key), "false");
    EXPECT_TRUE(Shows(slot, "img_backHP"));
    VantaOptions::control.Cancel();
    EXPECT_FALSE(VantaOptions::control.UseSmallHPPotion) << "it is no change that a window could take back";
    // Older requests are dropped, so the one counted below comes from the 0.6 seconds at 1 HP. Its
    // serial shows that automatic use follows the swap as well as the picture does.
    TakeSent<CS_UseItem>();
    Hero().CharacterStatus.SetHP(1);
    Me().Wait(0.6);
    std::vector<CS_UseItem> drunk = TakeSent<CS_UseItem>();
    ASSERT_EQ(drunk.size(), 1u);
    EXPECT_EQ(drunk[0].serial, First(GreaterPotion)->serial);

    ItemPtr left = First(GreaterPotion);
    InventoryManager::ItemDelete(left, left->count);
    Me().Wait(0.1);
    // The slot keeps the greater potion in front at a count of 0 and does not fall back to the
    // smaller one.
    slot->OnUpdateCount({left});
    EXPECT_TRUE(Shows(slot, "img_disable"));
    EXPECT_EQ(Text(front, "txt_count"), "0");
}

}
}
