// The window of events: a page for each of them, the next day, and a time when most are over.

#include "client/core/util/ServerTime.h"
#include "client/features/events/UICardEventMenu.h"
#include "demo/tools/tour/EventPage.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

constexpr double SecondsOfDay = 24 * 60 * 60;

// The window is looked up anew on each call, so after a stay in the lobby the tour gets the one
// that is open now and not a reference from before.
UIEventListPopup& OpenEvents(Guide& guide) {
    guide.Push("btn_menu_EventPopup");
    return guide.AwaitWindow<UIEventListPopup>();
}

// The value of the page is the place of its entry in the menu: Exchange is 4, so the fifth entry
// is touched. With fewer entries than that, at() throws.
void Choose(Guide& guide, UIEventListPopup& events, EventPage page) {
    guide.PushIn(*events.Object().FindAll<UICardEventMenu>().at(static_cast<size_t>(page)), "tgl_menu");
}

void LookAtThePages(Guide& guide, const std::string& day) {
    UIEventListPopup& events = OpenEvents(guide);
    // These names have to stay in the order of EventPage, since only the counter ties them
    // together: "time" comes third and so gets EventPage(2), which is Time.
    for (int page = 0; const char* name : {"pass", "attendance", "time", "missions", "exchange", "days"}) {
        Choose(guide, events, EventPage(page++));
        guide.Reach(day + name, 0.5);
    }
}

void CollectForTime(Guide& guide) {
    // Needs the window that LookAtThePages has left open; nothing here opens it.
    Choose(guide, guide.AwaitWindow<UIEventListPopup>(), EventPage::Time);
    guide.Push("btn_AllReceived");
    guide.Reach("confirmation", 0.5);
    guide.Push("btn_yes");
    guide.Reach("collected", 0.5);
}

// Spends so many days in the lobby.
void Rest(Guide& guide, double days) {
    guide.ReturnToLobby();
    Clock::StepReal(days * SecondsOfDay);
    guide.EnterZone();
}

const Tour events(
    "events",
    [](Guide& guide) {
        // The prefix keeps the stages of both rounds apart: "pass" now, "next-day-pass" after the
        // rest.
        LookAtThePages(guide, "");
        CollectForTime(guide);
        Rest(guide, 1);
        LookAtThePages(guide, "next-day-");
        // That is 36525 days, or 3155760000 seconds, which a 32-bit integer could not hold but a
        // double does exactly.
        Rest(guide, 365.25 * 100);
        guide.Expect("one event has no end", OpenEvents(guide).Object().FindAll<UICardEventMenu>().size() == 1);
        guide.Reach("a-hundred-years-later", 0.5);
    },
    Tour::Begin::InZone);

}

UIEventListPopup& OpenEvent(Guide& guide, EventPage page) {
    UIEventListPopup& events = OpenEvents(guide);
    Choose(guide, events, page);
    return events;
}

}
