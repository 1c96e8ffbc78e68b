// The events of missions, of days with missions, and of time in the game.

#include "client/features/events/pages/UICardDailyRewardCard.h"
#include "client/features/events/pages/UICardEventMission.h"
#include "client/features/events/pages/UICardStayConnected.h"
#include "demo/server/Events.h"
#include "demo/server/Player.h"
#include "demo/tools/tour/EventPage.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

// An item id, while the two below are ids of missions that both count the use of this potion.
constexpr int PotionForMissions = 401;
constexpr int PotionMission = 1003;
constexpr int DailyPotionMission = 2032;
constexpr int HearthEvent = 4;

// As if the player had come that far.
void SetCount(Guide& guide, UserEventType type, int32_t id, int32_t count) {
    // Changes the progress on the server and sends it to the client as well, so that both go on
    // from the same count.
    demo::Player& player = guide.ServerPlayer();
    UserEventPacket& progress = demo::Events(player).Find(type, id);
    progress.currentCount = count;
    progress.lastCheckTime = player.world.now;
    player.Send(SC_UserEventList{{progress}});
}

// Claims the reward of the first completed card of that type and returns, so several rewards take
// several calls. Cards in other states are passed over.
template <class Card>
void Claim(Guide& guide) {
    for (const Ref<Card>& card : guide.AwaitWindow<UIEventListPopup>().Object().FindAll<Card>()) {
        if (card->GetState() != Card::State::Completed) continue;
        guide.PushIn(*card, "button");
        // Not every reward asks a question first.
        if (Newcomer::Sees("btn_yes")) guide.Push("btn_yes");
        return guide.Await("the reward", [&] { return card->GetState() == Card::State::Rewarded; });
    }
    throw std::runtime_error("nothing can be claimed");
}

// Both counts are set one short of the goal, so a single potion takes them to 10 and 5. The event
// mission is claimed here, the daily one in FinishADay.
void FinishMissions(Guide& guide) {
    SetCount(guide, UserEventType::EventMission, PotionMission, 9);
    SetCount(guide, UserEventType::DailySubMission, DailyPotionMission, 4);
    OpenEvent(guide, EventPage::Missions);
    guide.Reach("missions", 0.5);
    guide.Hit(Key::Escape);
    guide.Push("btn_menu_Inventory");
    guide.Wait(0.5);
    guide.Use(guide.FindInBag(PotionForMissions));
    guide.Hit(Key::Escape);
    OpenEvent(guide, EventPage::Missions);
    guide.Reach("finished", 0.5);
    Claim<UICardQuestMissionList>(guide);
    guide.Reach("claimed", 0.5);
    guide.Hit(Key::Escape);
}

void FinishADay(Guide& guide) {
    OpenEvent(guide, EventPage::Days);
    guide.Reach("day", 0.5);
    // Each call finds the next mission, as the one before is no longer in the state Completed.
    // After the third the reward of the day itself can be claimed.
    for (int mission = 0; mission < 3; ++mission) Claim<UICardDailyquestList>(guide);
    guide.Reach("day-finished", 0.5);
    Claim<UICardDailyRewardCard>(guide);
    guide.Reach("day-claimed", 0.5);
    constexpr double Day = 24 * 60 * 60;
    // Moves the real clock on by 86400 seconds, so the page has to change to the next day while it
    // is open.
    Clock::StepReal(Day);
    guide.Wait(2);
    guide.Reach("next-day", 0.5);
    guide.Hit(Key::Escape);
}

void StayForAWhile(Guide& guide) {
    constexpr int Minute = 60;
    // 30 minutes less 3 seconds, which is 1797. The rest passes for real during the wait of 3
    // seconds below.
    SetCount(guide, UserEventType::LoginKeep, HearthEvent, 30 * Minute - 3);
    OpenEvent(guide, EventPage::Time);
    guide.Reach("time", 0.5);
    guide.Reach("time-due", 3);
    // Takes all the rewards of the page together, so Claim is not needed here.
    guide.Push("btn_AllReceived");
    guide.Push("btn_yes");
    guide.Reach("all-received", 0.5);
}

// FinishMissions comes first, because its potion also completes one of the daily missions that
// FinishADay claims.
const Tour eventMissions(
    "eventmissions",
    [](Guide& guide) {
        FinishMissions(guide);
        FinishADay(guide);
        StayForAWhile(guide);
    },
    Tour::Begin::InZone);

}
}
