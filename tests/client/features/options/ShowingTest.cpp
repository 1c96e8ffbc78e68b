// What is shown of characters, and on the screen, by the player's choice.

#include "client/combat/action/ShowEvents.h"
#include "client/core/util/StringHash.h"
#include "client/features/hud/UIHUDHpMp.h"
#include "client/features/hud/nameplates/UIDamageTextBase.h"
#include "client/protocol/Battle.h"
#include "tests/client/features/options/OptionWorld.h"

namespace vanta {
namespace {

// Checks what the two pages of the Showing tab hide or show, by provoking the thing itself: a gain
// of experience, a missed blow, a camera shake. Effects in the world are probed through
// InTheWorld, which leaves the window for the probe and comes back to the same page, so that
// ExpectKept finds its toggles again. The other probes read the HUD or the hero directly.
class OptionShowingTest : public OptionWorld {
protected:
    // What happens in the world is not seen behind the window.
    std::function<bool()> InTheWorld(int page, std::function<bool()> happens) {
        // Captured by value, since the returned function is stored in a Setting and called long
        // after this one has returned. The result is taken before the page is opened again, and
        // the page must be the one ExpectKept is working on.
        return [=, this] {
            CloseWindow();
            bool result = happens();
            OpenPage(eOptionUIMenu::Showing, page);
            return result;
        };
    }
    static bool AreNumbersInBar() {
        Ref<UIHUDHpMp> gauges = UIManager::Find<UITopStateBar>()->Element<UIHUDHpMp>("prefab_hpmp");
        return gauges->Element("text_hp")->IsActive();
    }
    bool IsGainShown() {
        Controller().Rewards().ExpGoldText(eItemType::Exp, 70);
        Me().Wait(0.3);
        bool result = Me().Sees("lbl_exp");
        // Clears the queue, so that this gain is not still on show when the next probe looks.
        Controller().Rewards().CleanupQueueAndExecuteNewHUD();
        return result;
    }
    bool IsMissShown() {
        constexpr int32_t Zid = 90001;
        // The blow needs a sender in the world, so the slime is summoned under the id that the
        // event names.
        Summon(Slime, Hero().Position() + Vector3{2, 0, 0}, Zid);
        Tell(SC_BattleEvent{ePacketCommonResult::Success,
                            {{.actionDataHash = TroskUtil::GetCrcHashCode("Attack1"),
                              .actionType = eBattleActionType::Damage,
                              .senderZid = Zid,
                              .receiverZid = Hero().zId,
                              .hpValue = Hero().CharacterStatus.HP(),
                              .flag = static_cast<int32_t>(eBattleDamageActionFlag::Miss)}}});
        Me().Wait(0.6);
        // There may be no damage text at all, or one that exists but is inactive. Both count as
        // not shown.
        return Scenes::FindLive<UIDamageTextBase>() && Scenes::FindLive<UIDamageTextBase>()->Object().IsActive();
    }
};

TEST_F(OptionShowingTest, EachLastsARestart) {
    // Most rows turn something off, hence the negated probes: `acts` must be false before the
    // press and true after it.
    ExpectKept(eOptionUIMenu::Showing, 0,
               {{.press = "tgl_0_MyInfo", .acts = [] { return !AreNumbersInBar(); }},
                {.press = "tgl_0_MyName", .acts = [] { return !Hero().Nameplate; }},
                {.press = "tgl_0_ExpGoldEffect", .acts = InTheWorld(0, [this] { return !IsGainShown(); })},
                {.press = "tgl_0_OtherEffect"},
                {.press = "tgl_1_ShowPet"}});
}

TEST_F(OptionShowingTest, EachOfTheScreenLastsARestart) {
    // The shake lasts 0.2 seconds and is measured at 0.1, in the middle. The further 0.2 seconds
    // let it run out, so a later probe cannot mistake it for its own.
    auto shakes = [this] {
        FrameEventCameraShake shake;
        shake._fTime = 0.2f;
        Hero().BattleControl()->ExecuteFrameEvent(shake);
        Me().Wait(0.1);
        bool result = CameraManager::Instance().currentCamera()->Object().Get<CameraNoise>()->Amplitude() > 0;
        Me().Wait(0.2);
        return result;
    };
    // `shakes` is copied into the function, which keeps it valid wherever the setting is stored.
    ExpectKept(eOptionUIMenu::Showing, 1,
               {{.press = "tgl_0_CameraShake", .acts = InTheWorld(1, [=] { return !shakes(); })},
                {.press = "tgl_0_DamageFont", .acts = InTheWorld(1, [this] { return !IsMissShown(); })}});
}

}
}
