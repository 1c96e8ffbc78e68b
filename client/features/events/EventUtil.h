#pragma once

#include "client/data/Row.h"
#include "client/data/records/Event.h"
#include "client/protocol/UserEvent.h"

namespace vanta {

struct EventExchangeData;
struct ExchangeElement;

// The rules of events that their pages, and the red dots, share.
struct EventUtil {
    // Those that run now, in the order of the menu.
    static RowList<EventHubPageInfo> GetAllActivateEvents();
    // It is on the present day. A day begins at five in the morning.
    static bool IsTodayPacket(DateTime time);

    // A goal of 0 is never reached.
    static bool IsReached(int count, int goal) { return goal > 0 && count >= goal; }
    // What is one in the count of a mission that a card shows: time counts in seconds, and long times show whole hours.
    static int GetCountUnit(eSubType type, int goal);

    // Of either attendance: the reward of a day is still to come, waits, or has been taken.
    static eStateDayCheckType GetDayState(const AttendCheckData& day, const UserEventPacket& attendance);
    // How long the player has been in the game.
    static TimeSpan GetLoginKeepTime(const UserEventPacket& loginKeep);
    // Its time has come, and the reward has not been taken.
    static bool CanTakeReward(const EventLoginKeep& step, const UserEventPacket& loginKeep);
    // How often the player has taken that offer.
    static int GetExchangeCount(const ExchangeElement& offer, const UserEventPacket& exchange);
    static bool IsSoldOut(const ExchangeElement& offer, const UserEventPacket& exchange);
    // How much of the event's item the player can give away: locked ones stay.
    static int64_t GetPayment(const EventExchangeData& event);

    // Says why there is no reward. Nothing is said of a success.
    static void ShowRewardFailure(ePacketCommonResult result);
};

}
