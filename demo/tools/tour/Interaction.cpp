// What the player can do with another one whom it picks in the world.

#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/server/Parties.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/tools/tour/Stranger.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

void Meet(Guide& guide, const Stranger& stranger) {
    Ref<ZoneBattleCharacter> character = stranger.Appear();
    guide.Wait(1);
    guide.Tap(Guide::OnScreen(character->Object().Position() + Vector3{0, 1, 0}));
    guide.Await("btnPrivateMessage");
}

// One whom the server plays, so that there are answers.
void PickVillager(Guide& guide) {
    for (const auto& [zid, zc] : ZoneObjectManager::Instance().ZCCDictionary()) {
        if (zc->CharacterInfo.Name == "Odile" && ZonePlayer::Instance().Picking(zc)) break;
    }
    guide.Await("btnIgnore");
}

void BefriendVillager(Guide& guide) {
    guide.Push("btnWarnningPlayer");
    guide.Reach("watched", Button::NoticeTime);
    guide.Push("btnWarnningPlayerClear");
    guide.Push("btnAddFriend");
    guide.Push("btnAddParty");
    guide.Reach("asked", 0.5);
    guide.server.parties.Answer(guide.server.players.at(demo::Odile), ZonePlayer::Instance().PC()->GetCharacterID(),
                                ePartyResponseType::Accept);
    guide.Await("btnGiveLeaderParty");
    guide.Reach("member", 0.5);
    guide.Push("btnGiveLeaderParty");
    guide.Reach("leader", 0.5);
    guide.Push("btn_no");
}

const Tour interaction(
    "interaction",
    [](Guide& guide) {
        Meet(guide, {.name = "Brannon", .place = {2, -1}, .propensityGrade = 3});
        guide.Reach("picked", 1);
        Meet(guide, {.zid = Stranger::FirstZid + 1,
                     .name = "나그네의긴이름열두자",
                     .place = {-2, -2},
                     .propensityGrade = 3,
                     .guild = {.id = 7, .name = "Wardens of the Old Mill"}});
        guide.Reach("guild", 1);
        guide.Push("btn_close");
        guide.Reach("closed", 0.5);

        PickVillager(guide);
        BefriendVillager(guide);
        guide.Push("btnIgnore");
        guide.Reach("blocked", Button::NoticeTime);
        guide.Push("btnIgnoreClear");
        guide.Push("btnPrivateMessage");
        guide.Reach("whisper", 1);
    },
    Tour::Begin::InZone);

}
}
