/*
 * Checks what the screen makes of the hero's buffs: the strip with its icons, their blinking, and
 * the tooltip of events. Bear and Lose change the buffs directly in the hero's buff control, with
 * times chosen by the test, and the icons are then read back from the interface. Only the last
 * case uses items, so that the server knows the buffs when the character changes zones.
 */
#include <algorithm>

#include <gmock/gmock.h>

#include "client/features/buffs/UIBuffTooltip.h"
#include "client/features/buffs/UIHUDBuffContainer.h"
#include "client/features/buffs/UIWidgetBuff.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/ui/FadeGroup.h"
#include "engine/ui/Label.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::FloatNear;
using testing::IsEmpty;

class BuffStripTest : public BagWorld {
protected:
    static constexpr int32_t Blinded = 18;
    static constexpr int32_t Blessing = 22;
    static constexpr int32_t Festival = 34;
    static constexpr int32_t Mastery = 61;

    static UIHUDBuffContainer& Strip() { return *UIManager::Instance().GetUI<UIHUDBuffContainer>(); }
    // The ids come in the order of the icons in the line, which the tests compare as well.
    static std::vector<int32_t> IconsIn(std::string_view line) {
        std::vector<int32_t> buffs;
        for (const Ref<UIHUDBuffIcon>& icon : Strip().Element(line)->FindAll<UIHUDBuffIcon>()) {
            buffs.push_back(icon->Shown()->buffId);
        }
        return buffs;
    }
    // Bearing a buff again does not add a second one but sets its time anew, which the test of the
    // blinking relies on.
    static void Bear(int32_t buffId, float seconds) {
        Hero().seControl.AddSkillBuff({.buffId = buffId, .remainApplyTime = seconds});
    }
    static void Lose(int32_t buffId) { Hero().seControl.RemoveSkillBuff({.buffId = buffId}); }

    // The least and the greatest alpha of the first icon within a second.
    std::pair<float, float> AlphasOfASecond() {
        std::vector<float> alphas;
        // Thirty looks, a thirtieth of a second apart, so the call itself uses up a second of the
        // buff's time.
        for (int i = 0; i < 30; ++i) {
            Me().Wait(1.0 / 30);
            // There has to be at least one icon in the upper line, as the first is taken without
            // asking.
            alphas.push_back(Strip().Element("obj_buff")->FindAll<DynamicIcon>().front()->GetColor().a);
        }
        auto [least, most] = std::ranges::minmax(alphas);
        return {least, most};
    }
};

TEST_F(BuffStripTest, ShowsBuffsAboveDebuffsAndLeavesEventsToTheMap) {
    EXPECT_TRUE(Strip().Element("img_empty")->IsActive());
    for (int32_t buff : {Blessing, Blinded, Festival, Mastery}) Bear(buff, 60);
    // The festival was given too but is missing here, because events have their own button.
    EXPECT_THAT(IconsIn("obj_buff"), ElementsAre(Blessing, Mastery));
    EXPECT_THAT(IconsIn("obj_debuff"), ElementsAre(Blinded));
    EXPECT_FALSE(Strip().Element("img_empty")->IsActive());
    Me().Tap(Strip().Element("obj_debuff")->FindAll<UIHUDBuffIcon>().front()->RectTransform());
    Me().Wait(0.5);
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIWidgetBuff>());

    // What changes while it is hidden is seen afterwards.
    Strip().Object().SetActive(false);
    Lose(Blessing);
    Lose(Blinded);
    Bear(Blessing, 60);
    Strip().Object().SetActive(true);
    // Blessing now stands behind Mastery: it was lost and came back, so it joins the end of the
    // line. The debuff's icon has gone as well, although the strip was hidden when it ended.
    EXPECT_THAT(IconsIn("obj_buff"), ElementsAre(Mastery, Blessing));
    EXPECT_THAT(IconsIn("obj_debuff"), IsEmpty());
}

TEST_F(BuffStripTest, ABuffBlinksInItsLastThreeSeconds) {
    Bear(Blessing, 60);
    // The time that counts is the last one that the server has told.
    Bear(Blessing, 5);
    // Runs from five seconds left to four, so nothing blinks yet. After one more second of
    // waiting, the next measurement covers the time from three to two.
    EXPECT_EQ(AlphasOfASecond(), std::pair(1.0f, 1.0f));
    Me().Wait(1);
    auto [least, most] = AlphasOfASecond();
    // The looks may miss the exact turning points of the blinking, hence the tolerance around 0.25
    // and 1.
    EXPECT_THAT(least, FloatNear(0.25f, 0.05f));
    EXPECT_THAT(most, FloatNear(1, 0.05f));
    Bear(Blessing, 60);
    // A longer time ends the blinking, and the icon must not stay at the faint alpha it happened
    // to have.
    EXPECT_EQ(AlphasOfASecond(), std::pair(1.0f, 1.0f));
}

TEST_F(BuffStripTest, TheTooltipOfAnEventFadesByItselfOrOnATouchBesideIt) {
    // Gives -1 when there is no tooltip at all, which differs from one that has faded to 0.
    auto alpha = [] {
        Ref<UIBuffTooltip> tooltip = UIManager::Instance().GetUI<UIBuffTooltip>();
        return tooltip ? tooltip->Object().Get<FadeGroup>()->Alpha() : -1;
    };
    Bear(Festival, 60);
    Me().Push("btn_evntbuff");
    Me().Wait(0.2);
    Ref<UIBuffTooltip> tooltip = UIManager::Instance().GetUI<UIBuffTooltip>();
    // Names and values are two labels, matched line by line: the first name belongs to 20%, the
    // second to +2.
    EXPECT_EQ(tooltip->Element<Label>("lbl_tooltip")->Text(), "경험치 획득량\nHP 회복");
    EXPECT_EQ(tooltip->Element<Label>("lbl_tooltipvalue")->Text(), "20%\n+2");
    Me().Wait(1.5);
    // Asked for again, it stays as long as at first.
    Me().Push("btn_evntbuff");
    // By now 3.4 seconds have passed since the first press but only 1.7 since the second. The
    // tooltip is still fully visible, so the second press has started its time afresh; a second
    // later it is gone.
    Me().Wait(1.7);
    EXPECT_EQ(alpha(), 1);
    Me().Wait(1);
    EXPECT_EQ(alpha(), -1);

    Me().Push("btn_evntbuff");
    Me().Wait(0.5);
    // The touch comes half a second after the press. When the tooltip is looked for, just one
    // second has passed, too early for it to have faded by itself.
    Me().Tap({FreeSpot.x, FreeSpot.y});
    Me().Wait(0.5);
    EXPECT_EQ(alpha(), -1);
    Lose(Festival);
    EXPECT_FALSE(SceneObject::FindActive("btn_evntbuff"));
}

TEST_F(BuffStripTest, GoesAlongToOtherZonesButNotToAnotherCharacter) {
    Give(405);
    Give(423);
    Use(First(405));
    Use(First(423));
    GoToTheCave();
    Me().Wait(3);
    EXPECT_EQ(SceneLoader::Instance().CurrentZoneId(), 3);
    // Buff 31 comes from item 405 and has survived the change of zone. The festival is found on
    // its button again.
    EXPECT_THAT(IconsIn("obj_buff"), ElementsAre(31));
    EXPECT_TRUE(Me().Sees("btn_evntbuff"));
    Me().ReturnToLobby();
    // The buffs belong to the character, so both lists have to be empty in the lobby, before
    // another one is chosen.
    EXPECT_THAT(BuffContents::Instance().GetIntegratedBuff(), IsEmpty());
    EXPECT_THAT(BuffContents::Instance().GetEventBuff(), IsEmpty());
}

}
}
