// A hidden boss is killed in its zone; volunteers gather for a subjugation, which fails.

#include "client/features/bosses/PunitiveContents.h"
#include "client/features/bosses/UIHiddenBossPopup.h"
#include "client/features/bosses/UIPunitivePopup.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/Punitive.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/server/Health.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Plays two boss events from their announcement to their end: a hidden boss that is summoned and
// killed, and a subjugation that is lost. The demo server starts each event, and the tour answers
// on the client by opening the popup and entering. MeetHiddenBoss ends with the return home, so
// JoinSubjugation starts outside the boss's zone.
constexpr int32_t HomeOfHeroes = 1;
constexpr int32_t PaleThrone = 51;
constexpr int32_t EmberSiege = 52;
constexpr int32_t PaleWarden = 1102;
constexpr Vector3 BeforeTheGate{104, 0, 114};
constexpr Vector3 BeforeTheKing{116, 0, 126};

void KillThere(Guide& guide, int32_t bossId) {
    demo::Player& hero = guide.ServerPlayer();
    // Looks through the actors of the hero's present zone, so the hero must have arrived there
    // first. If none has this id nothing dies, and the wait for the success sign is not met.
    for (auto& [zid, actor] : hero.CurrentZone().actors) {
        if (actor.body->Id == bossId) demo::Die(hero.CurrentZone(), actor, hero.Body().zId);
    }
}

void MeetHiddenBoss(Guide& guide) {
    guide.server.hiddenBoss.Summon();
    guide.Await("message_text");
    guide.Reach("hidden-boss-appears", 1);
    guide.Push("btn_HiddenBoss");
    auto& popup = guide.AwaitWindow<UIHiddenBossPopup>();
    guide.Reach("hidden-boss", 1);
    guide.PushIn(popup, "btn_enter");
    guide.AwaitArrival(PaleThrone);
    guide.Reach("throne", 4);
    KillThere(guide, PaleWarden);
    guide.Await("success");
    guide.Reach("victory", 1);
    guide.Await("remaintime_text");
    guide.Reach("way-back", 1);
    constexpr int MostOfTheCount = 50;
    // Most of the countdown passes in this plain wait, so AwaitArrival has only the rest to cover.
    guide.Wait(MostOfTheCount);
    guide.AwaitArrival(HomeOfHeroes);
}

// False if there is no way.
bool TryWalkTo(Guide& guide, Vector3 place) {
    ZoneCharacterPC& hero = *ZonePlayer::Instance().PC();
    // Without a path there is nothing to wait for. Otherwise the call returns once the hero has
    // stopped.
    if (!hero.MoveDest(place, ePathfindMethod::PathFindByLinePath)) return false;
    guide.Await("the end of the way", [&] { return hero.Loco.IsStop(); });
    return true;
}

void JoinSubjugation(Guide& guide) {
    guide.server.subjugation.Announce(200);
    guide.Await("message_text");
    guide.Reach("call", 1);
    guide.Push("btn_Punitive");
    auto& popup = guide.AwaitWindow<UIPunitivePopup>();
    guide.Reach("subjugation", 1);
    guide.PushIn(popup, "enter_button");
    guide.AwaitArrival(EmberSiege);
    // The same place is tried twice: now no path may lead there, and after the fight has begun
    // there must be one. The walk to the gate in between is only for the picture, so its result is
    // not used.
    Guide::Expect("the gate is closed", !TryWalkTo(guide, BeforeTheKing));
    TryWalkTo(guide, BeforeTheGate);
    guide.Reach("gate", 1);
    // A second announcement with 14 in place of 200 brings the count on soon.
    guide.server.subjugation.Announce(14);
    guide.Await("count");
    guide.Reach("count", 1);
    // The gate is tried again only when the client itself has reached the battle, not merely when
    // the count is seen.
    guide.Await("the fight",
                [] { return PunitiveContents::Instance().State() == PunitiveContents::PunitiveState::BattleUpdate; });
    guide.Reach("fight", 1);
    Guide::Expect("the gate is open", TryWalkTo(guide, BeforeTheKing));
    // It would last for minutes.
    guide.ServerPlayer().Send(SC_PunitiveResultNotify{false, 1, guide.server.now + TimeSpan::FromSeconds(15)});
    guide.Await("fail");
    guide.Reach("defeat", 1);
}

const Tour bosses(
    "bosses",
    [](Guide& guide) {
        MeetHiddenBoss(guide);
        JoinSubjugation(guide);
    },
    Tour::Begin::InZone);

}
}
