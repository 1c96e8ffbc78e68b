// The player's own condition: its gauges, its alignment, its class and what it gains; and a moment of blindness.

#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/UITopStateBar.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/tools/tour/Tour.h"
#include "engine/device/Device.h"

namespace vanta {
namespace {

const Tour gauges(
    "gauges",
    [](Guide& guide) {
        // One reference serves the whole tour, since the character stays in the zone throughout.
        ZoneCharacterPC& pc = *ZonePlayer::Instance().PC();
        guide.Reach("village", 2);
        guide.Push("btn_chaotic");
        guide.Reach("alignment", 0.5);
        // Alignment, health and mana are set on the client's own character, without asking the
        // server.
        pc.CharacterInfo.SetPropensityGradeId(1);
        pc.CharacterInfo.SetPropensityValue(-12500);
        pc.CharacterStatus.SetHP(pc.CharacterStatus.MaxHP() / 3);
        pc.CharacterStatus.SetMP(pc.CharacterStatus.MaxMP() / 2);
        // Called once after both gauges are set, so that those who listen see the two new values
        // together.
        pc.CharacterStatus.Notify();
        PlayerInfo::Instance().SetAP(3, true);
        guide.Push("btn_chaotic");
        guide.Reach("chaotic", 0.5);

        // Network and battery belong to the shared device and are not set back here, so they hold
        // for the later stages too.
        Device::Instance().network = NetworkKind::Carrier;
        Device::Instance().battery = {.level = 0.35f, .isCharging = true};
        guide.Wait(3);
        guide.Push("btn_character");
        guide.Reach("badge", 0.3);
        // Both gains are raised without a wait between them, so that one stage shows them
        // together.
        ZonePlayer::Instance().Rewards().ExpGoldText(eItemType::Exp, 1250);
        ZonePlayer::Instance().Rewards().ExpGoldText(eItemType::Gold, 380);
        guide.Reach("gains", 0.6);

        constexpr int32_t Blinded = 18;
        pc.seControl.AddSkillBuff({.buffId = Blinded});
        guide.Reach("blind", 1);

        // The bar need not be active at this point, hence GetUI and not GetActiveUI; it is then
        // switched on by hand, without its menu.
        UITopStateBar& bar = *UIManager::Instance().GetUI<UITopStateBar>();
        bar.Object().SetActive(true);
        bar.SetActive("obj_menu", false);
        bar.SetTitle(ScreenContentsType::Collection);
        guide.Reach("bar", 5);
    },
    Tour::Begin::InZone);

}
}
