/*
 * Holds the shared calculations on event packets and table rows: which events run, how far a count
 * has come, what has been taken and what can be paid. The functions keep no state; they work on
 * their arguments, the server's time, the tables and the bag. The meaning of clearCount depends on
 * the type of event, so each function reads it in its own way.
 */
#include "client/features/events/EventUtil.h"

#include <algorithm>

#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/event/LoaderAttendCheckData.h"
#include "client/data/loaders/event/LoaderEventHubPage.h"
#include "client/data/loaders/event/LoaderEventMissionData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Lists.h"

namespace vanta {

RowList<EventHubPageInfo> EventUtil::GetAllActivateEvents() {
    DateTime now = TroskUtil::ServerTime();
    RowList<EventHubPageInfo> events =
        DataManager::Get<LoaderEventHubPage>().GetEventDatas().Where([now](const EventHubPageInfo& page) {
            // A period of 0 or less never ends. Otherwise the end itself still belongs to the
            // event: with a period of 7 it is over once the time is past the start plus 7 days.
            bool isOver = page.EventPeriod > 0 && now > VantaCommon::AddDays(page.EventStartDate, page.EventPeriod);
            return page.EventStartDate <= now && !isOver;
        });
    // The number is negated to put higher ones first, so 5 comes before 3; equal ones follow by
    // ascending EventId.
    std::ranges::stable_sort(
        events, {}, [](Row<EventHubPageInfo> page) { return std::pair(-page->CategoryTopNumber, page->EventId); });
    return events;
}

bool EventUtil::IsTodayPacket(DateTime time) {
    // A default DateTime means that no time was set, which is never today.
    if (time == DateTime()) return false;
    return LoaderAttendCheckData::GetDateKey(time) == LoaderAttendCheckData::GetDateKey(TroskUtil::ServerTime());
}

int EventUtil::GetCountUnit(eSubType type, int goal) {
    constexpr int Hour = 3600;
    // A goal of 7200 seconds is counted in units of 3600, so it shows as 2; one of 1800 keeps
    // single seconds.
    return type == eSubType::DungeonTimeClear && goal >= Hour ? Hour : 1;
}

eStateDayCheckType EventUtil::GetDayState(const AttendCheckData& day, const UserEventPacket& attendance) {
    // Must come first: a waiting day may also lie in the past, and would then pass for one already
    // taken.
    if (Contains(attendance.clearCount, day.Id)) return eStateDayCheckType::Attendance;
    // Here premiumCount is the current group and currentCount the day reached in it. With 2 and 3,
    // all days of group 1 and days 1 to 3 of group 2 are past, while day 4 of group 2 is still to
    // come.
    bool isPast = day.Group < attendance.premiumCount ||
                  (day.Group == attendance.premiumCount && day.DayCheckCount <= attendance.currentCount);
    return isPast ? eStateDayCheckType::Completed : eStateDayCheckType::None;
}

TimeSpan EventUtil::GetLoginKeepTime(const UserEventPacket& loginKeep) {
    TimeSpan counted = TimeSpan::FromSeconds(loginKeep.currentCount);
    // Without a date nobody knows since when the count has been standing.
    if (loginKeep.lastCheckTime == DateTime()) return counted;
    // The server's count stands still between packets, so the time since is added: 600 seconds
    // counted 5 minutes ago make 15 minutes now.
    return counted + (TroskUtil::ServerTime() - loginKeep.lastCheckTime);
}

bool EventUtil::CanTakeReward(const EventLoginKeep& step, const UserEventPacket& loginKeep) {
    // A step is known by its minutes, and clearCount holds the minutes of those taken. Reaching
    // the time exactly is enough.
    return GetLoginKeepTime(loginKeep) >= TimeSpan::FromMinutes(step.CountTime) &&
           !Contains(loginKeep.clearCount, step.CountTime);
}

int EventUtil::GetExchangeCount(const ExchangeElement& offer, const UserEventPacket& exchange) {
    // An offer's id is in the list once for each time it was taken: 4, 4, 9 gives 2 for offer 4.
    return static_cast<int>(std::ranges::count(exchange.clearCount, offer.id));
}

bool EventUtil::IsSoldOut(const ExchangeElement& offer, const UserEventPacket& exchange) {
    // Without a maximum above 0 an offer is never sold out, however often it was taken.
    return offer.exchangeMaxCount > 0 && GetExchangeCount(offer, exchange) >= offer.exchangeMaxCount;
}

int64_t EventUtil::GetPayment(const EventExchangeData& event) {
    return InventoryManager::Instance().GetItemStackCount(event.eventItemId, true);
}

void EventUtil::ShowRewardFailure(ePacketCommonResult result) {
    UIManager& windows = UIManager::Instance();
    switch (result) {
        using enum ePacketCommonResult;
        case Success:
            return;
        case TakeFailByWeightOver:
            return windows.ShowSystemMessageLocalized("SystemMessage_3101");
        // These results share one message; those not named here are left to the general one for
        // packet results.
        case InventoryFull:
        case NotEnoughInventoryCapacity:
        case Attend_NotReceiveFixedReward:
            return windows.ShowSystemMessageLocalized("SystemMessage_310");
        default:
            return windows.ShowPacketResultMessage(result);
    }
}

}
