// The attendance: what waits is taken at once, or day by day if the bag was too heavy, and the last day brings a reward
// for all. An event has weeks of its own.

#include <algorithm>

#include "client/data/VantaConst.h"
#include "client/features/attendance/UIAttendance90Popup.h"
#include "client/features/events/pages/UICardEventAttendanceSlot.h"
#include "demo/server/Events.h"
#include "demo/server/Goods.h"
#include "demo/tools/tour/EventPage.h"

namespace vanta {
namespace {

// Plays the attendance window with real touches on the client while the server's record and goods
// are changed behind it. The parts share that server state and run in a fixed order: the calendar
// is looked at first, then the record is moved to its last days, then the rewards are taken one
// after another, and the event comes at the end. TakeWaiting serves both the calendar and the
// event, which differ in card type and in the name of the mark.
constexpr int32_t LastMonth = 13;
constexpr int32_t LastDays[] = {10088, 10089, 10090};
constexpr int32_t LastDaysPrize = 10093;
constexpr int32_t AllDaysPrize = VantaConst::ATTEND_FIXED_REWARD_ID;
constexpr int32_t HeavyStone = 502;
constexpr int32_t TooMany = 5000;

// Touches the first card of that kind whose reward waits.
template <class Card>
void TakeWaiting(Guide& guide, UIBase& window, std::string_view mark) {
    // The cards are searched anew at each call, so one whose mark went out after the last touch is
    // passed over.
    std::vector<Ref<Card>> cards = window.Object().FindAll<Card>();
    auto waits = std::ranges::find_if(cards, [=](Ref<Card> card) { return card->Element(mark)->IsActive(); });
    // Must come before the dereference below: without an active mark, waits is the end iterator.
    Guide::Expect("a reward waits", waits != cards.end());
    guide.PushIn(**waits, "button");
    guide.Wait(0.5);
}

void LookAtMonths(Guide& guide) {
    guide.OpenFromMenu("Attend");
    UIAttendance90Popup& calendar = guide.AwaitWindow<UIAttendance90Popup>();
    guide.Reach("all-taken", 0.5);
    guide.PushIn(calendar, "tgl0");
    guide.Reach("first-month", 3);
    guide.PushIn(calendar, "tgl2");
    guide.Reach("last-month", 0.5);
    guide.Push("btnClose");
    guide.Push("btn_menu_Close");
}

void ReachTheLastDay(Guide& guide) {
    // Held by reference, so that the edits stay in the object that Find returns, and the message
    // below is made from the same one.
    UserEventPacket& attendance =
        demo::Events(guide.ServerPlayer()).Find(UserEventType::Attend, VantaConst::ATTEND_SYSTEM_ID);
    attendance.premiumCount = LastMonth;
    attendance.currentCount = 28;
    // The assignment drops what the list held before. With the two prizes appended it has five
    // entries: 10088, 10089, 10090, 10093 and the fixed reward.
    attendance.clearCount = {std::begin(LastDays), std::end(LastDays)};
    attendance.clearCount.insert(attendance.clearCount.end(), {LastDaysPrize, AllDaysPrize});
    // The edits touch the server's side alone. The client learns of them from this message, and
    // has half a second to take it in before the window opens again.
    guide.ServerPlayer().Send(SC_UserEventList{{attendance}});
    guide.Wait(0.5);
}

void TakeDayByDay(Guide& guide) {
    // The weight has to be there before the window opens, for the stage shows an opening with a
    // bag that is too heavy. It is taken away again before the first card is touched.
    demo::Goods(guide.ServerPlayer()).Give(HeavyStone, TooMany);
    guide.OpenFromMenu("Attend");
    UIAttendance90Popup& calendar = guide.AwaitWindow<UIAttendance90Popup>();
    guide.Reach("too-heavy", 0.5);
    demo::Goods(guide.ServerPlayer()).TakeAny(HeavyStone, TooMany);
    TakeWaiting<UICardAttendanceSlot>(guide, calendar, "attendance");
    guide.Reach("one-taken", 0.5);
    // Each round takes one reward and looks again at the mark of the reward for all. Should the
    // cards run out before that mark appears, the check in TakeWaiting tells of it.
    while (!calendar.Element<UICardAttendanceReward>("fixedReward")->Element("attendance")->IsActive()) {
        TakeWaiting<UICardAttendanceSlot>(guide, calendar, "attendance");
    }
    guide.Reach("reward-for-all", 3);
    guide.PushIn(*calendar.Element<UICardAttendanceReward>("fixedReward"), "button");
    guide.Reach("reward-for-all-taken", 3);
    guide.Push("btnClose");
    guide.Push("btn_menu_Close");
}

void AttendAnEvent(Guide& guide) {
    UIEventListPopup& events = OpenEvent(guide, EventPage::Attendance);
    guide.Reach("first-week", 0.5);
    guide.Push("tgl1");
    guide.Reach("second-week", 0.5);
    // Unlike in the calendar, the touch only raises a question here, and the day is taken after
    // the yes.
    TakeWaiting<UICardEventAttendanceSlot>(guide, events, "obj_attendance");
    guide.Reach("question", 0.5);
    guide.Push("btn_yes");
    guide.Reach("day-taken", 0.5);
}

const Tour attendance(
    "attendance",
    [](Guide& guide) {
        LookAtMonths(guide);
        ReachTheLastDay(guide);
        TakeDayByDay(guide);
        AttendAnEvent(guide);
    },
    Tour::Begin::InZone);

}
}
