#pragma once

#include <cstdint>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/core/item/ItemUtil.h"
#include "client/features/dungeon/DailyDungeonInfo.h"
#include "client/features/dungeon/SpecialDungeonGroupInfo.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/ui/CachedIcons.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The dungeons that the player enters from their window, as the server tells of them. Special ones come in groups with
// a limited time; daily ones have a mission, and can be entered a few times a day. Each is a zone of its own.
class DungeonContents : public ContentsBase<DungeonContents> {
public:
    // What adds to the time of a group, and the items that do.
    struct Charging {
        Row<DungeonStayTimeCharging> row;
        RowList<ItemData> items;
    };
    struct CurrencyItem {
        Row<ItemData> item;
        int64_t amount = 0;
    };

    static constexpr ContentsType Type = ContentsType::Dungeon;
    static const PacketHandlers<DungeonContents> Handlers;

    // Times, entries, or what is under way.
    Event<> OnChanged;
    // The server has told how much of a mission is done.
    Event<const DailyDungeonInfo&> OnMissionChanged;

    // By group.
    const OrderedMap<int32_t, SpecialDungeonGroupInfo>& SpecialDungeonGroupInfos() const { return _groups; }
    const OrderedMap<int32_t, Charging>& DungeonGroupChargeItems() const { return _chargings; }
    // By the ids of their rows.
    const OrderedMap<int32_t, DailyDungeonInfo>& DailyDungeonInfos() const { return _dailies; }
    bool IsInvalid_DailyDungeonList() const;
    // Of the window, which opens when they have loaded, and clears them when it closes.
    CachedIcons& Icons() { return _icons; }

    // The window opens when the server has told of all dungeons.
    void OpenDungeonUI();
    AwaitedReply Request_TimeLimitDungeonList();
    AwaitedReply Request_DailyDungeonList();
    // Asks for both lists if a day has begun since they came.
    void FollowDay();
    static void Request_EnterTimelimitDungeon(int32_t dungeonId);
    static void Request_EnterDailyDungeon(int32_t dailyDungeonId);
    void Request_BuyDailyDungeonTicket(int32_t dailyDungeonId);
    // Until its reply has come no other entry is bought.
    bool IsBuyingTicket() const { return _ticketReply.IsAwaited(); }
    // Ignored unless the bag has one.
    static void Request_UseSpecialDungeonTimeChargeItem(int32_t itemId);
    // Ignored unless the player is there.
    static void Request_ExitDailyDungeon(int32_t dailyDungeonId);

    static bool IsSpecialDungeonZone(int32_t zoneId);
    static bool IsDailyDungeonZone(int32_t zoneId);
    static bool IsDungeonZone(int32_t zoneId) { return IsSpecialDungeonZone(zoneId) || IsDailyDungeonZone(zoneId); }
    // These are null if the zone is no such dungeon.
    static const SpecialDungeonGroupInfo* TryGetSpecialDungeonInfo(int32_t zoneId);
    static const DailyDungeonInfo* TryGetDailyDungeonInfo(int32_t zoneId);
    // That of the daily dungeon in which the player is, or null.
    static const DailyMissionInfo* CurrentMission();

    // By the type of a currency: what stands for it, and how much of it the player has.
    static CurrencyItem GetCurrencyItemInfo(eItemType currency);
    // What the monsters of the zone can drop, each once.
    static ItemUtil::Items CollectDungeonDropItems(int32_t zoneId);
    // The order of rewards: the rare ones first, and then those that the player's class cannot use.
    static bool CompareTo_DungeonRewardItem(const std::shared_ptr<InstanceItem>& a,
                                            const std::shared_ptr<InstanceItem>& b);

protected:
    void OnReset() override;

private:
    CachedIcons LoadIcons() const;
    void UpdateDungeonTimeLimitInfo(const DungeonTimeLimitPacket& packet);

    void Process_SC_DungeonTimeLimitList(const SC_DungeonTimeLimitList& packet);
    void Process_SC_DungeonTimeLimitNotify(const SC_DungeonTimeLimitNotify& packet);
    void Process_SC_DungeonTimeLimitEnter(const SC_DungeonTimeLimitEnter& packet);
    void Process_SC_DailyDungeonList(const SC_DailyDungeonList& packet);
    void Process_SC_EnterDailyDungeon(const SC_EnterDailyDungeon& packet);
    void Process_SC_DailyDungeonMissionState(const SC_DailyDungeonMissionState& packet);
    void Process_SC_DailyDungeonResult(const SC_DailyDungeonResult& packet);
    void Process_SC_DailyDungeBuyTicket(const SC_DailyDungeBuyTicket& packet);

    OrderedMap<int32_t, SpecialDungeonGroupInfo> _groups;
    OrderedMap<int32_t, Charging> _chargings;
    OrderedMap<int32_t, DailyDungeonInfo> _dailies;
    CachedIcons _icons;
    // A reply is awaited.
    bool _isRequestedSpecialDungeonList = false;
    bool _isRequestedDailyDungeonList = false;
    // To the last request for either list.
    AwaitedReply _listReply;
    // When the daily ones came.
    DateTime _listTime;
    AwaitedReply _ticketReply;
};

}
