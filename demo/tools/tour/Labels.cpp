// What developers see of the characters around: the client's view beside the server's.

#include "client/features/hud/HUDSet.h"
#include "client/features/interaction/UIPickingInterection.h"
#include "client/player/ZonePlayer.h"
#include "client/tools/cheat/CharacterInfoManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/tools/SampleCheatData.h"
#include "demo/tools/tour/Stranger.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

CheatPacketData DataOfAll() {
    CheatPacketData data{.pvpPoint = 120};
    for (const auto& [zid, character] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
        AddCheatData(data, *character);
    }
    return data;
}

// The server has it elsewhere, looking elsewhere.
void Displace(CharacterPacket& packet, Vector3 way) {
    packet.position = {packet.position.Position() + way, packet.position.Angle() + 40};
}

void ShowMoveMarks(Guide& guide, CharacterInfoManager& manager, Vector3 middle) {
    for (float step = 0; step < 5; ++step) {
        std::vector<MoveSyncPacket> moves;
        for (auto [zid, x] : {std::pair{1, -2.0f}, {2, 2.0f}}) {
            moves.push_back({.zId = zid, .position = {middle + Vector3{x, 0, step - 1}, 0}});
        }
        manager.ShowSyncMovePacket(moves);
    }
    guide.Reach("movement-marks", 0.2);
}

const Tour labels(
    "labels",
    [](Guide& guide) {
        CharacterInfoManager& manager = CharacterInfoManager::Instance();
        ZoneCharacterPC& hero = *ZonePlayer::Instance().PC();
        Ref<ZoneBattleCharacter> ada = Stranger{.name = "Ada", .place = {4, 5}}.Appear();
        hero.seControl.AddSkillBuff({.buffId = 12, .remainApplyTime = 90});
        guide.Wait(2);
        ShowHUDCanvases(false);

        CheatPacketData data = DataOfAll();
        Displace(data.characterInfoList.At(ada->zId), {1.5f, 0, 1});
        // Nobody whom the client knows.
        constexpr int32_t Unseen = 70;
        data.characterInfoList.Add(Unseen, {.zId = Unseen, .position = {hero.Position() + Vector3{-3, 0, 2}, 0}});
        manager.DrawTargets(data);
        guide.Reach("own-texts", 0.2);

        ZonePlayer::Instance().Picking(ada);
        // What the player can do with her is of no interest here. In a fight she stays picked without her menu.
        ZonePlayer::Instance().Battles().OnBlowBegun(ada->zId);
        UIPickingInterection::ActivePickingMenu(nullptr, false);
        data.targetContributionDic = {{ada->zId, {{hero.zId, 340}, {Unseen, 12}}}};
        CheatBattleInfoPacketData& battle = data.characterBattleInfoDic.At(hero.zId);
        battle.statValueDic.Set(eStatType::STR, 99);
        battle.statValueDic.Remove(eStatType::MaxWeight);
        manager.DrawTargets(data);
        guide.Reach("target-and-different-stats", 0.2);

        data.characterInfoList.Remove(hero.zId);
        manager.DrawTargets(data);
        guide.Reach("target-only", 0.2);

        manager.DrawTargets(CheatPacketData());
        ShowMoveMarks(guide, manager, hero.Position());
    },
    Tour::Begin::InZone, "fighters");

}
}
