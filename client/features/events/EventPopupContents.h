#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <utility>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/data/records/Event.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/UserEvent.h"
#include "client/ui/CachedIcons.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

class InstanceItem;

// How far the player is in the events, as the server tells. Nothing changes by a request alone: when the server has
// granted a reward, it tells of the event again. The red dots show where something can be collected.
class EventPopupContents : public ContentsBase<EventPopupContents> {
public:
    // By event or mission.
    using UserEvents = OrderedMap<int32_t, UserEventPacket>;

    static constexpr ContentsType Type = ContentsType::EventPopup;
    static const PacketHandlers<EventPopupContents> Handlers;

    // How far the player is, what can be collected, or whether an exchange or a purchase is under way.
    Event<> OnChanged;

    // Their window opens when its pictures have loaded.
    void OpenEventPopupUI();
    // The pictures of the pages. LoadIcons, for a routine to await, loads those that are missing.
    const CachedIcons& Icons() const { return _icons; }
    Until LoadIcons();

    const UserEvents& GetUserEventList(UserEventType type) const;
    // Null if the server has not told of it.
    const UserEventPacket* GetUserEventPacket(UserEventType type, int32_t id) const;
    // As one of the classes in EventMissions.h.
    template <class T>
    std::optional<T> GetUserEventPacket(int32_t id) const {
        const UserEventPacket* packet = GetUserEventPacket(T::Type, id);
        return packet ? std::optional<T>(*packet) : std::nullopt;
    }
    bool CanReceiveReward(const EventHubPageInfo& event) const;

    // Nothing is known until the reply.
    void ReqEventList();
    bool IsListAwaited() const { return _list.IsAwaited(); }
    void ClearEventData();
    // Those that the list lacks stay as they are.
    void SetUserEventList(const std::vector<UserEventPacket>& list);
    // The bag has changed.
    void RefreshOtherReddot(const std::vector<std::shared_ptr<InstanceItem>>& items);

    static void ReqBattlePassReward(int32_t eventId, int32_t level, bool isPremium);
    // Pays for all steps up to that one.
    void ReqBuyBattlePassTicket(int32_t eventId, int32_t level);
    // Until its reply has come nobody knows what the steps after it cost.
    bool IsBuyingSteps() const { return _stepPurchase.IsAwaited(); }
    static void ReqBattleEventAttendReward(int32_t eventId, int32_t attendId);
    // By the minutes of a step; with 0, all that wait.
    void ReqGetLoginKeepReward(int32_t eventId, int32_t countTime);
    // The reward of that step has been asked for, alone or with all others, and the reply is still to come.
    bool IsLoginKeepClaimed(const EventLoginKeep& step) const;
    static void Request_DailyMissionEventReward(int32_t eventId, int32_t day);
    static void Request_DailySubMissionEventReward(int32_t missionId);
    static void Request_QuestMissionReward(int32_t missionId);
    void ReqGetEventExchangeReward(int32_t offerId, int32_t eventId, int32_t eventItemCount, int32_t exchangeCount);
    // Until its reply has come nothing else is exchanged.
    bool IsExchanging() const { return _exchange.IsAwaited(); }

protected:
    void OnCreate() override;
    void OnReset() override;
    void OnCleanup() override;

private:
    // Time in the game alone can bring a reward.
    Routine EventLoginKeepTimeProcess();
    // False if none has changed.
    bool RefreshRedDots() const;

    bool CanReceiveMissionReward(int32_t eventId) const;
    bool CanReceiveDailyReward(int32_t eventId) const;
    bool CanExchange(const UserEventPacket& exchange) const;

    void Process_SC_UserEventList(const SC_UserEventList& packet);
    void Process_SC_GetLoginKeepReward(const SC_GetLoginKeepReward& packet);
    template <class Reply>
    void OnRewardReply(const Reply& packet);

    std::map<UserEventType, UserEvents> _userEventPacketDic;
    // Exchanges whose unlimited offers have a red dot, too.
    std::set<int32_t> _unlimitedBuyableReddots;
    AwaitedReply _list;
    AwaitedReply _stepPurchase;
    AwaitedReply _exchange;
    // By event, and by the minutes of a step; 0 for all of them.
    std::map<std::pair<int32_t, int32_t>, AwaitedReply> _loginKeepClaims;
    CachedIcons _icons;
    Executor _checkLoginKeepTime;
};

}
