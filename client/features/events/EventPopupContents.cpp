/*
 * Stores the packets of event progress by type and id, and works out from them which running
 * events have something to collect. A request for the list empties the store, and its reply fills
 * it through SetUserEventList, which renews the red dots before it raises OnChanged. Replies to
 * reward requests leave the store alone: they report a failure and wake the listeners. Once the
 * first list has arrived, a routine works out the dots again every second, since login time grows
 * without a packet. Requests whose state matters to the pages are kept as awaited replies.
 */
#include "client/features/events/EventPopupContents.h"

#include <algorithm>

#include "client/core/CoroutineManager.h"
#include "client/core/GameSteps.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderEventLoginKeep.h"
#include "client/data/loaders/event/LoaderEventMissionData.h"
#include "client/features/attendance/AttendanceCheckContents.h"
#include "client/features/events/EventMissions.h"
#include "client/features/events/EventUtil.h"
#include "client/features/events/UIEventListPopup.h"
#include "client/features/events/pass/PassProgress.h"
#include "client/net/NetworkManager.h"
#include "client/ui/LateWindow.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

const ContentsManager::Registered<EventPopupContents> eventPopupContents;

const LeaveGame::Step clearEvents(LeaveGame::EventPopup, [] {
    // The step may run when no instance exists, and then there is nothing to clear.
    if (EventPopupContents* events = EventPopupContents::Existing()) events->ClearEventData();
});

const Renew::Step renewEvents(Renew::Events, [] { EventPopupContents::Instance().ReqEventList(); });

Row<EventExchangeData> OffersOf(int32_t eventId) {
    return DataManager::Get<LoaderEventMissionData>().GetEventExchangeData(eventId);
}

bool IsLimited(const ExchangeElement& offer) {
    // A maximum of 0 or less stands for an offer without a limit.
    return offer.exchangeMaxCount > 0;
}

// Also true if nothing is limited.
bool IsAllLimitedSoldOut(const EventExchangeData& offers, const UserEventPacket& exchange) {
    return std::ranges::all_of(offers.exchangeList, [&](const ExchangeElement& offer) {
        return !IsLimited(offer) || EventUtil::IsSoldOut(offer, exchange);
    });
}

template <class T>
void Send(const T& request) {
    NetworkManager::Instance().Send(request);
}

}

const PacketHandlers<EventPopupContents> EventPopupContents::Handlers = {
    &EventPopupContents::Process_SC_UserEventList,
    &EventPopupContents::Process_SC_GetLoginKeepReward,
    &EventPopupContents::OnRewardReply<SC_GetBattlePassReward>,
    &EventPopupContents::OnRewardReply<SC_BuyBattlePassStep>,
    &EventPopupContents::OnRewardReply<SC_GetEventExchangeReward>,
    &EventPopupContents::OnRewardReply<SC_GetDailyMissionReward>,
    &EventPopupContents::OnRewardReply<SC_GetEventMissionReward>,
};

void EventPopupContents::OpenEventPopupUI() {
    UIManager::Instance().ShowLate({
        .loadIcons =
            [this] {
                // The set is emptied first, so that it holds just the pictures of the events that
                // run at this moment.
                _icons.Clear();
                LoadIcons();
                return _icons;
            },
        .show = [](const CachedIcons&) { UIManager::Instance().ShowUI<UIEventListPopup>(nullptr); },
    });
}

Until EventPopupContents::LoadIcons() {
    for (Row<EventHubPageInfo> event : EventUtil::GetAllActivateEvents()) _icons.Preload(event->BG);
    return _icons.Wait();
}

const EventPopupContents::UserEvents& EventPopupContents::GetUserEventList(UserEventType type) const {
    // The result is a reference, so the empty list has to outlive the call.
    static const UserEvents none;
    auto events = _userEventPacketDic.find(type);
    return events == _userEventPacketDic.end() ? none : events->second;
}

const UserEventPacket* EventPopupContents::GetUserEventPacket(UserEventType type, int32_t id) const {
    return GetUserEventList(type).Find(id);
}

// Decides on one event whether its red dot is lit. An event the server has not told of gives
// false, as does a type without a case here.
bool EventPopupContents::CanReceiveReward(const EventHubPageInfo& event) const {
    auto find = [&](UserEventType type) { return GetUserEventPacket(type, event.EventId); };
    switch (event.EventType) {
        case eEventType::EventPass:
            if (const UserEventPacket* pass = find(UserEventType::BattlePass)) {
                PassProgress progress(event, *pass);
                return progress.CanTake() || progress.CanTakePremium();
            }
            return false;
        case eEventType::EventCheck: {
            const UserEventPacket* attendance = find(UserEventType::AttendEvent);
            // For attendance, clearCount lists the days whose reward waits, unlike the other types
            // here, where it lists what has been taken. Entries of 0 do not count as days.
            return attendance && std::ranges::any_of(attendance->clearCount, [](int32_t day) { return day != 0; });
        }
        case eEventType::EventLoginKeep: {
            const UserEventPacket* loginKeep = find(UserEventType::LoginKeep);
            // The steps come from the table and the time from the packet; one step that is due and
            // not yet taken is enough.
            const auto& steps = DataManager::Get<LoaderEventLoginKeep>().GetEventLoginKeepListByEventId(event.EventId);
            return loginKeep && std::ranges::any_of(steps, [loginKeep](Row<EventLoginKeep> step) {
                       return EventUtil::CanTakeReward(*step, *loginKeep);
                   });
        }
        case eEventType::EventExchange: {
            const UserEventPacket* exchange = find(UserEventType::EventExchange);
            return exchange && CanExchange(*exchange);
        }
        case eEventType::EventMission:
            return CanReceiveMissionReward(event.EventId);
        case eEventType::EventDailyMission:
            return CanReceiveDailyReward(event.EventId);
        default:
            return false;
    }
}

bool EventPopupContents::CanReceiveMissionReward(int32_t eventId) const {
    return std::ranges::any_of(DataManager::Get<LoaderEventMissionData>().GetEventMissionList(eventId),
                               [this](Row<EventMission> row) {
                                   // Missions have packets of their own, stored under the id of
                                   // the mission row and not under that of the event.
                                   auto mission = GetUserEventPacket<InstanceQuestMissionEvent>(row->Id);
                                   return mission && mission->IsCompleted() && !mission->IsRewarded();
                               });
}

bool EventPopupContents::CanReceiveDailyReward(int32_t eventId) const {
    auto days = GetUserEventPacket<InstanceDailyMissionEvent>(eventId);
    // Taking the day's reward ends the day, so its missions are not looked at any more. An event
    // without days ends here too: its index of -1 is below a premiumCount of 0.
    if (!days || days->IsRewarded()) return false;
    return days->IsCompleted() ||
           std::ranges::any_of(days->EventDailyMissionInfoTableDataList(), [&](Row<EventDailyMissionInfo> mission) {
               // The progress of a mission is in its own DailySubMission packet, while the packet
               // of the event knows whether its reward has been taken. Both are needed: a goal of
               // 3 with a count of 3 lights the dot until the mission's id is in the clearCount of
               // the event.
               const UserEventPacket* progress = GetUserEventPacket(UserEventType::DailySubMission, mission->Id);
               return progress && EventUtil::IsReached(progress->currentCount, mission->MissionCompleteCount) &&
                      !days->IsRewardedMission(mission->Id);
           });
}

// While something limited is left, only that counts.
bool EventPopupContents::CanExchange(const UserEventPacket& exchange) const {
    Row<EventExchangeData> offers = OffersOf(exchange.eventId);
    if (!offers) return false;
    // Unlimited offers count under two conditions: RefreshOtherReddot has noted the event, and the
    // limited ones are still sold out now. Say a limited offer with a maximum of 2 has been taken
    // twice and an unlimited one costs 10. With 30 to pay, the dot stays dark until the event is
    // noted, and is lit from then on.
    bool countsUnlimited =
        _unlimitedBuyableReddots.contains(exchange.eventId) && IsAllLimitedSoldOut(*offers, exchange);
    int64_t payment = EventUtil::GetPayment(*offers);
    return std::ranges::any_of(offers->exchangeList, [&](const ExchangeElement& offer) {
        return (countsUnlimited || IsLimited(offer)) && !EventUtil::IsSoldOut(offer, exchange) &&
               payment >= offer.eventItemExchangeCount;
    });
}

void EventPopupContents::ReqEventList() {
    // Clearing comes before sending, so that no old progress is shown as current while the reply
    // is awaited.
    ClearEventData();
    _list = NetworkManager::Instance().Send(CS_UserEventList());
}

void EventPopupContents::ClearEventData() {
    _userEventPacketDic.clear();
    // The dots are derived from the store and must go with it. There may be no manager, for this
    // also runs when the game is left.
    if (RedDotManager* dots = RedDotManager::Existing()) dots->SetEventsWithRewards({});
}

void EventPopupContents::SetUserEventList(const std::vector<UserEventPacket>& list) {
    for (const UserEventPacket& packet : list) _userEventPacketDic[packet.eventType].Set(packet.eventId, packet);
    // The dots are brought up to date first, so listeners of OnChanged already find them right.
    RefreshRedDots();
    OnChanged();
}

// Once all that is limited is sold out, and the player has got more to pay with, the rest is worth a red dot.
void EventPopupContents::RefreshOtherReddot(const std::vector<std::shared_ptr<InstanceItem>>& items) {
    bool isPayment = false;
    for (Row<EventHubPageInfo> event : EventUtil::GetAllActivateEvents()) {
        Row<EventExchangeData> offers = OffersOf(event->EventId);
        // Goes on if the event is no exchange, or if the item it is paid with is not among the
        // changed ones.
        if (!offers || !FindBy(items, offers->eventItemId, &InstanceItem::itemId)) continue;
        isPayment = true;
        const UserEventPacket* exchange = GetUserEventPacket(UserEventType::EventExchange, event->EventId);
        // An event is noted when its payment item changes after the limited offers have run out.
        // The note stays until OnReset, and CanExchange tests the offers again each time.
        if (exchange && IsAllLimitedSoldOut(*offers, *exchange)) _unlimitedBuyableReddots.insert(event->EventId);
    }
    // Changes of other items have no effect on exchanges, so the dots and the listeners are left
    // in peace.
    if (!isPayment) return;
    RefreshRedDots();
    OnChanged();
}

void EventPopupContents::ReqBattlePassReward(int32_t eventId, int32_t level, bool isPremium) {
    Send(CS_GetBattlePassReward{eventId, level, isPremium});
}

void EventPopupContents::ReqBuyBattlePassTicket(int32_t eventId, int32_t level) {
    _stepPurchase = NetworkManager::Instance().Send(CS_BuyBattlePassStep{eventId, level});
    // Raised right after sending, so that listeners can see IsBuyingSteps before the reply.
    OnChanged();
}

void EventPopupContents::ReqBattleEventAttendReward(int32_t eventId, int32_t attendId) {
    Send(CS_AttendReceiveReward{eventId, attendId});
}

void EventPopupContents::ReqGetLoginKeepReward(int32_t eventId, int32_t countTime) {
    // The key keeps claims of different steps apart, so several can be awaited at once. The
    // request also carries a flag of its own for a claim of all steps, set when countTime is 0.
    _loginKeepClaims[{eventId, countTime}] =
        NetworkManager::Instance().Send(CS_GetLoginKeepReward{eventId, countTime == 0, countTime});
}

bool EventPopupContents::IsLoginKeepClaimed(const EventLoginKeep& step) const {
    return std::ranges::any_of(_loginKeepClaims, [&](const auto& claim) {
        auto [eventId, countTime] = claim.first;
        // Answered claims may remain in the map, so the one found must also still be awaited.
        // While a claim of event 7 with 0 is awaited, all its steps count as claimed; one with 60
        // covers the step of 60 minutes but not that of 30.
        return eventId == step.EventId && (countTime == 0 || countTime == step.CountTime) && claim.second.IsAwaited();
    });
}

void EventPopupContents::Request_DailyMissionEventReward(int32_t eventId, int32_t day) {
    // The same request serves days and single missions. Here it carries the event, the day and
    // true; for a mission it carries the mission's id, 0 and false.
    Send(CS_GetDailyMissionReward{eventId, day, true});
}

void EventPopupContents::Request_DailySubMissionEventReward(int32_t missionId) {
    Send(CS_GetDailyMissionReward{missionId, 0, false});
}

void EventPopupContents::Request_QuestMissionReward(int32_t missionId) {
    Send(CS_GetEventMissionReward{missionId});
}

void EventPopupContents::ReqGetEventExchangeReward(int32_t offerId, int32_t eventId, int32_t eventItemCount,
                                                   int32_t exchangeCount) {
    // A second call before the reply is dropped without a message.
    if (IsExchanging()) return;
    _exchange =
        NetworkManager::Instance().Send(CS_GetEventExchangeReward{offerId, eventId, eventItemCount, exchangeCount});
}

void EventPopupContents::OnCreate() {
    // The list is asked for again whenever this trigger fires, which also empties the store until
    // the reply.
    Scheduler().Add(ContentsScheduleTrigger::OnReadyZone, [this] { ReqEventList(); });
    // Only created here; the first list starts it, as there is no login time to follow before
    // that.
    _checkLoginKeepTime = CoroutineManager::Create();
}

void EventPopupContents::OnReset() {
    _unlimitedBuyableReddots.clear();
}

void EventPopupContents::OnCleanup() {
    // The routine has no end of its own, so it must be stopped here.
    _checkLoginKeepTime->Stop();
    ContentsBase::OnCleanup();
}

Routine EventPopupContents::EventLoginKeepTimeProcess() {
    while (true) {
        co_await RealSeconds(1);
        // Listeners are told just when the set of events with rewards differs, not every second.
        if (RefreshRedDots()) OnChanged();
    }
}

bool EventPopupContents::RefreshRedDots() const {
    std::set<int> rewarding;
    for (Row<EventHubPageInfo> event : EventUtil::GetAllActivateEvents()) {
        if (CanReceiveReward(*event)) rewarding.insert(event->EventId);
    }
    // Hands over the whole set, so events that have ended or have nothing left lose their dot. The
    // result tells the routine whether anything changed.
    return RedDotManager::Instance().SetEventsWithRewards(std::move(rewarding));
}

void EventPopupContents::Process_SC_UserEventList(const SC_UserEventList& packet) {
    SetUserEventList(packet.userEventPacketList);
    AttendanceCheckContents::Instance().SetUserEventList(packet.userEventPacketList);
    // Lists arrive repeatedly, and a second start would come on top of the running routine.
    if (!_checkLoginKeepTime->IsRunning()) _checkLoginKeepTime->Start(EventLoginKeepTimeProcess());
}

void EventPopupContents::Process_SC_GetLoginKeepReward(const SC_GetLoginKeepReward& packet) {
    if (packet.result == ePacketCommonResult::Success) {
        UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_GetLoginKeepReward");
    }
    // The shared part still has to run after a success, since it raises OnChanged.
    OnRewardReply(packet);
}

template <class Reply>
void EventPopupContents::OnRewardReply(const Reply& packet) {
    // Reached for successes too, for which nothing is shown. The listeners are woken either way,
    // as the request is no longer under way.
    EventUtil::ShowRewardFailure(packet.result);
    OnChanged();
}

}
