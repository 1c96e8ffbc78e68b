// The dungeons: their window, one with a limited time, daily ones that end well and badly, and the trial.

#include "client/features/dungeon/DungeonContents.h"
#include "client/features/dungeon/UIWindowDungeon.h"
#include "client/features/dungeon/views/UICardDailyDungeon.h"
#include "client/features/dungeon/views/UICardDungeonTop.h"
#include "client/features/dungeon/views/UICardSpecialDungeonGroup.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/popups/LockProgressScreenForNonPacket.h"
#include "demo/server/Health.h"
#include "demo/server/Player.h"
#include "demo/server/Zone.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

constexpr int Vale = 1;
constexpr int DeepTrial = 5;
constexpr int Gloomdeep = 31;
constexpr int SlimeFlood = 41;
constexpr int BoneHunt = 43;
// A link for SendTeleport, not a zone. It has the same number as Gloomdeep but nothing to do with
// it: it leads to the zone DeepTrial.
constexpr int LinkToTrial = 31;

// The server's own record, by reference, so a change to it counts at once without any packet from
// the client.
demo::DungeonRecord& Record(Guide& guide) {
    return guide.ServerPlayer().Hero().dungeons;
}

// Waits for the dungeon window and pushes a button on one card of the given type. The index counts
// only cards of that type, from 0, and at() throws beyond the last one.
template <class Card>
void PushCard(Guide& guide, int index, std::string_view button) {
    UIWindowDungeon& window = guide.AwaitWindow<UIWindowDungeon>();
    guide.PushIn(*window.Object().FindAll<Card>().at(index), button);
    guide.Wait(0.3);
}

// Pushes the button, confirms the question and waits until the player stands in the zone. An empty
// stage means that no picture of the question is taken.
void Enter(Guide& guide, std::string_view button, int zoneId, std::string_view stage) {
    guide.Push(std::string(button));
    if (!stage.empty()) guide.Reach(stage, 0.5);
    guide.Push("btn_yes");
    guide.AwaitArrival(zoneId);
}

void EnterDaily(Guide& guide, int index, int zoneId) {
    guide.OpenFromMenu("Dungeon");
    PushCard<UICardDailyDungeon>(guide, index, "daily_button");
    Enter(guide, "enter_button2", zoneId, "");
}

// Shows the window while its request gets no answer. Two things have to end before the tour goes
// on: the lock over the screen, and then the request itself, which lasts longer.
void WaitForSlowServer(Guide& guide) {
    guide.server.conditions.ignored = {ePacketId::CS_DungeonTimeLimitList};
    guide.OpenFromMenu("Dungeon");
    guide.Reach("no-answer", 1.5);
    guide.server.conditions.ignored.clear();
    guide.Await("the end of the lock", [] { return !LockProgressScreenForNonPacket::IsActiveLock(); });
    // It is not sent again before.
    guide.Await("the end of the request", [] { return !NetworkManager::Instance().AwaitsReplies(); }, 70);
}

// Ends with the window open on the special dungeons, which is where SpendTimeInGloomdeep goes on.
void LookAround(Guide& guide) {
    guide.OpenFromMenu("Dungeon");
    guide.AwaitWindow<UIWindowDungeon>();
    guide.Reach("daily", 0.5);
    // The fifth card, a dungeon that is still locked for this player.
    PushCard<UICardDailyDungeon>(guide, 4, "daily_button");
    guide.Reach("locked", 0.3);
    guide.Push("reward_popup_button2");
    guide.Reach("rewards", 0.5);
    guide.Push("info_button");
    guide.Reach("details", 0.5);
    guide.Hit(Key::Escape);
    guide.Push("confirm_button");
    PushCard<UICardDungeonTop>(guide, 1, "top_button");
    guide.Reach("special", 0.5);
}

// Opens no window of its own but uses the one LookAround has left open. Time is charged first, so
// that the entry has a charge to count.
void SpendTimeInGloomdeep(Guide& guide) {
    PushCard<UICardSpecialDungeonGroup>(guide, 0, "charge_button");
    guide.Reach("charge", 0.5);
    guide.Push("btn_yes");
    guide.Reach("charged", 0.5);
    Enter(guide, "enter_button1", Gloomdeep, "enter");
    guide.Reach("gloomdeep", 1);
    DungeonTimeLimitPacket& time = *Record(guide).times.Find(1);
    // The used time counts upwards to the limit and the charge together. With 3600 and 600 it
    // would be set to 4195, which leaves five.
    time.processTime = time.limitTime + time.chargeTime - 5;
    // No exit is pushed: the end of the time alone brings the player back.
    guide.AwaitArrival(Vale);
    guide.Reach("time-over", 0.5);
}

void ClearSlimeFlood(Guide& guide) {
    EnterDaily(guide, 0, SlimeFlood);
    guide.Reach("mission", 1);
    // Puts the mission close to its end on the server, so that a short fight is enough. The last
    // kills are real ones.
    Record(guide).missions.Find(1)->count = 14;
    guide.Push("btn_attack");
    guide.Await("success2");
    guide.Reach("cleared", 1);
    guide.Push("exit_button");
    guide.AwaitArrival(Vale);
}

void DieInBoneHunt(Guide& guide) {
    EnterDaily(guide, 2, BoneHunt);
    // The name of the place has gone by then.
    guide.Wait(3);
    demo::Player& me = guide.ServerPlayer();
    // Takes exactly the health that is left, so the result is 0 whatever the player had. The
    // player's own id stands as the source of the damage.
    demo::ChangeHealth(me.CurrentZone(), me.Body(), -me.Body().HP, 0, me.Body().zId);
    guide.Await("fail1");
    guide.Reach("failed", 1);
    // Unlike after a success, nothing is pushed here; the player is sent back without it.
    guide.AwaitArrival(Vale);
    guide.Reach("sent-back", 0.5);
}

const Tour dungeons(
    "dungeons",
    [](Guide& guide) {
        WaitForSlowServer(guide);
        LookAround(guide);
        SpendTimeInGloomdeep(guide);
        ClearSlimeFlood(guide);
        DieInBoneHunt(guide);
        // The trial is entered by a teleport and not through the window.
        ZonePlayer::Instance().SendTeleport(eTeleportType::Fixed, LinkToTrial);
        guide.AwaitArrival(DeepTrial);
        guide.Reach("trial", 2);
    },
    Tour::Begin::InZone);

}
}
