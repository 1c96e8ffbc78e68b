// What the player asks of the server, and what it replies.

#include "client/core/GameSteps.h"
#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/dungeon/LoaderDungeonData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/dungeon/UIDungeonTime.h"
#include "client/features/dungeon/UIWindowDungeon.h"
#include "client/features/dungeon/popups/UIPopupDungeonMessage.h"
#include "client/features/dungeon/popups/UIPopupDungeonResult.h"
#include "client/features/events/EventUtil.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/LateWindow.h"
#include "client/ui/UIManager.h"
#include "client/zone/ZoneManager.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

// Counted from when the result popup is filled, so the popup about the return comes on top of a
// result already seen.
constexpr float SecondsUntilMessage = 0.3f;

// Whoever has not seen the dungeons yet asks on doing so.
const Renew::Step renewDungeons(Renew::Dungeons, [] {
    DungeonContents* dungeons = DungeonContents::Existing();
    // Existing can give null, and then there is nothing to renew. If the daily list has not come
    // or is of an earlier day, neither list is asked for here.
    if (!dungeons || dungeons->IsInvalid_DailyDungeonList()) return;
    dungeons->Request_TimeLimitDungeonList();
    dungeons->Request_DailyDungeonList();
});

// False, and the player is told why, if there is no way in.
bool MayEnter(Result result) {
    // The two results about the bag have texts of their own; any other failure gets the common
    // message for its code.
    UIManager& ui = UIManager::Instance();
    if (result == Result::TakeFailByWeightOver) {
        ui.ShowSystemMessageLocalized("SystemMessage_Inventory_Penalty_NotIn");
    } else if (result == Result::InventoryFull) {
        ui.ShowSystemMessageLocalized("SystemMessage_Inventory_Slot_NotIn");
    } else if (result != Result::Success) {
        ui.ShowPacketResultMessage(result);
    } else {
        // Only a successful entry stops auto play. After a refusal it goes on as it was.
        ZonePlayer::Instance().AutoPlay().ClearAutoPlay(false, true, true);
    }
    return result == Result::Success;
}

// Unless the player is back by now.
void TellReturn(DateTime returnTime) {
    // Checked when the delay has passed and not when the result came, as the player may have
    // changed zones in between.
    if (!DungeonContents::IsDailyDungeonZone(SceneLoader::Instance().CurrentZoneId())) return;
    UIManager::Instance().ShowUI<UIPopupDungeonMessage>([returnTime](UIPopupDungeonMessage& message) {
        // The rest is worked out when the popup is filled, so time spent on opening it is already
        // taken off.
        message.UiShow(Localization::Get("UI_Dungeon_TimeOut"), returnTime - TroskUtil::ServerTime(), true);
    });
}

}

const PacketHandlers<DungeonContents> DungeonContents::Handlers = {
    &DungeonContents::Process_SC_DungeonTimeLimitList,  &DungeonContents::Process_SC_DungeonTimeLimitNotify,
    &DungeonContents::Process_SC_DungeonTimeLimitEnter, &DungeonContents::Process_SC_DailyDungeonList,
    &DungeonContents::Process_SC_EnterDailyDungeon,     &DungeonContents::Process_SC_DailyDungeonMissionState,
    &DungeonContents::Process_SC_DailyDungeonResult,    &DungeonContents::Process_SC_DailyDungeBuyTicket,
};

// Each request raises its flag, and the handler of its list lowers it. The window is shown only
// after both are down, and nothing is asked if CheckOpen refuses.
void DungeonContents::OpenDungeonUI() {
    if (!UIManager::Instance().CheckOpen(eContentsType::Dungeon)) return;
    UIManager::Instance().ShowLate({
        .requests = {[this] { return Request_TimeLimitDungeonList(); }, [this] { return Request_DailyDungeonList(); }},
        .isTold = [this] { return !_isRequestedSpecialDungeonList && !_isRequestedDailyDungeonList; },
        .loadIcons = [this] { return LoadIcons(); },
        .show =
            [this](const CachedIcons& icons) {
                // Kept before the window is shown, since it reads them through Icons().
                _icons = icons;
                UIManager::Instance().ShowUI<UIWindowDungeon>(nullptr);
            },
    });
}

// Covers the charge items, the currencies and the pictures of both kinds of dungeon. It reads
// _chargings, so OnReset must have run.
CachedIcons DungeonContents::LoadIcons() const {
    const auto& dungeons = DataManager::Get<LoaderDungeonData>();
    CachedIcons icons;
    auto preloadCurrency = [&icons](eItemType currency) {
        icons.Preload(CellOf(GetCurrencyItemInfo(currency).item, &ItemData::IconId));
    };
    for (const auto& [group, charging] : _chargings) {
        for (Row<ItemData> item : charging.items) icons.Preload(item->IconId);
    }
    preloadCurrency(eItemType::Gold);
    preloadCurrency(eItemType::Dia);
    for (const DungeonData& dungeon : dungeons.GetDungeonDataList()) {
        icons.Preload(dungeon.CartegoryBG);
        icons.Preload(dungeon.DungeonBG);
        // Each dungeon names its own currency for entering, which need not be gold or diamonds.
        preloadCurrency(dungeon.EnterCurrency);
    }
    for (Row<DailyDungeon> dungeon : dungeons.ToDailyDungeonDataList()) icons.Preload(dungeon->IconData);
    return icons;
}

AwaitedReply DungeonContents::Request_TimeLimitDungeonList() {
    _isRequestedSpecialDungeonList = true;
    // Both requests write _listReply, so it follows whichever was sent last. The flags are what
    // tell the two lists apart.
    return _listReply = NetworkManager::Instance().Send(CS_DungeonTimeLimitList());
}

AwaitedReply DungeonContents::Request_DailyDungeonList() {
    _isRequestedDailyDungeonList = true;
    return _listReply = NetworkManager::Instance().Send(CS_DailyDungeonList());
}

void DungeonContents::FollowDay() {
    // The awaited reply keeps repeated calls from sending the requests again before _listTime has
    // moved on.
    if (EventUtil::IsTodayPacket(_listTime) || _listReply.IsAwaited()) return;
    Request_TimeLimitDungeonList();
    // Sent last, so that _listReply belongs to the daily list, the one whose handler sets
    // _listTime.
    Request_DailyDungeonList();
}

// Process_SC_DungeonTimeLimitEnter takes the answer, and either shows why not or starts the
// countdown.
void DungeonContents::Request_EnterTimelimitDungeon(int32_t dungeonId) {
    ZoneManager::Instance().Depart(CS_DungeonTimeLimitEnter{dungeonId});
}

void DungeonContents::Request_EnterDailyDungeon(int32_t dailyDungeonId) {
    ZoneManager::Instance().Depart(CS_EnterDailyDungeon{dailyDungeonId});
}

void DungeonContents::Request_BuyDailyDungeonTicket(int32_t dailyDungeonId) {
    if (IsBuyingTicket()) return;
    _ticketReply = NetworkManager::Instance().Send(CS_DailyDungeonBuyTicket{dailyDungeonId});
    // Raised after _ticketReply is set, so that listeners already find IsBuyingTicket true.
    OnChanged();
}

void DungeonContents::Request_UseSpecialDungeonTimeChargeItem(int32_t itemId) {
    InventoryManager& bag = InventoryManager::Instance();
    bag.UseItem(bag.GetNextToUse(itemId), false);
}

void DungeonContents::Request_ExitDailyDungeon(int32_t dailyDungeonId) {
    Row<DailyDungeon> dungeon = DataManager::Get<LoaderDungeonData>().GetDailyDungeonData(dailyDungeonId);
    // A request for a dungeon that the player has already left would otherwise teleport them out
    // of some other zone.
    if (!dungeon || dungeon->ZoneSettingDataID != SceneLoader::Instance().CurrentZoneId()) return;
    Row<ZoneSettingData> zone = DataManager::Get<LoaderZoneSettingData>().GetZoneData(dungeon->ZoneSettingDataID);
    if (zone) ZonePlayer::Instance().SendTeleport(eTeleportType::DungeonDie, zone->ExitTeleportId);
}

void DungeonContents::Process_SC_DungeonTimeLimitList(const SC_DungeonTimeLimitList& packet) {
    // Lowered before OnChanged, so that listeners see the list as told.
    _isRequestedSpecialDungeonList = false;
    for (const DungeonTimeLimitPacket& group : packet.infoList) UpdateDungeonTimeLimitInfo(group);
    OnChanged();
}

void DungeonContents::Process_SC_DungeonTimeLimitNotify(const SC_DungeonTimeLimitNotify& packet) {
    // Stored first, because the countdown below takes its end from the entry in _groups and not
    // from the packet.
    UpdateDungeonTimeLimitInfo(packet.info);
    const SpecialDungeonGroupInfo* group = _groups.Find(packet.info.dungeonGroup);
    if (!group) return;
    // Items also add time to a dungeon from elsewhere, where another countdown may be running.
    bool isThere = Contains(group->ZoneTableIDList(), SceneLoader::Instance().CurrentZoneId());
    if (isThere) UIDungeonTime::ShowTime_SpecialDungeon(*group);
    OnChanged();
}

void DungeonContents::Process_SC_DungeonTimeLimitEnter(const SC_DungeonTimeLimitEnter& packet) {
    if (!MayEnter(packet.result)) return;
    Row<DungeonData> dungeon = DataManager::Get<LoaderDungeonData>().GetDungeonData(packet.dungeonId);
    const SpecialDungeonGroupInfo* group = _groups.Find(CellOf(dungeon, &DungeonData::DungeonGroup));
    // This packet brings no times. The countdown uses what the last list or notice has left in the
    // group.
    if (group) UIDungeonTime::ShowTime_SpecialDungeon(*group);
}

void DungeonContents::UpdateDungeonTimeLimitInfo(const DungeonTimeLimitPacket& packet) {
    // The whole entry is replaced, and its constructor looks up the table rows again. A group that
    // OnReset did not create is ignored, so packets cannot add one.
    if (_groups.Has(packet.dungeonGroup)) _groups.Set(packet.dungeonGroup, SpecialDungeonGroupInfo(packet));
}

void DungeonContents::Process_SC_DailyDungeonList(const SC_DailyDungeonList& packet) {
    _isRequestedDailyDungeonList = false;
    // Set even if the list is empty, as FollowDay measures the day by it.
    _listTime = TroskUtil::ServerTime();
    for (const DailyDungeonPacket& record : packet.dungeonList) {
        // Ids without a table row are skipped, and dungeons that the packet leaves out keep what
        // they had.
        if (DailyDungeonInfo* dungeon = _dailies.Find(record.id)) dungeon->SetData(record);
    }
    OnChanged();
}

void DungeonContents::Process_SC_EnterDailyDungeon(const SC_EnterDailyDungeon& packet) {
    // Only the result matters here. The countdown starts with Process_SC_DailyDungeonMissionState,
    // which brings the time at which the mission began.
    MayEnter(packet.result);
}

void DungeonContents::Process_SC_DailyDungeonMissionState(const SC_DailyDungeonMissionState& packet) {
    DailyDungeonInfo* dungeon = _dailies.Find(packet.dungeonId);
    if (!dungeon) return;
    DailyMissionInfo& mission = dungeon->MissionInfo;
    mission.CurrentCount = packet.missionCurrentCount;
    mission.StartTime = packet.missionStartTime;
    // The server sends only the start, and the length comes from the table: a LimitTime of 300
    // ends the mission five minutes after it began. It must be set before ShowTime_DailyDungeon,
    // which reads it.
    mission.EndTime =
        VantaCommon::AddTime(mission.StartTime, TimeSpan::FromSeconds(dungeon->DailyDungeonTableData->LimitTime));
    UIDungeonTime::ShowTime_DailyDungeon(*dungeon);
    OnMissionChanged(*dungeon);
}

// What the player gets is shown first, and then how long it takes to be sent back.
void DungeonContents::Process_SC_DailyDungeonResult(const SC_DailyDungeonResult& packet) {
    ItemUtil::Items rewards;
    for (const ItemIdCountPacket& reward : packet.rewardList) {
        rewards.push_back(std::make_shared<InstanceItem>(reward.itemId, reward.count));
    }
    // The fight is over, so its countdown must not run on behind the result.
    UIManager::Instance().CloseUI<UIDungeonTime>();
    // The packet and the rewards are captured by value, as the popup may be filled after this
    // handler has returned.
    UIManager::Instance().ShowUI<UIPopupDungeonResult>([packet, rewards](UIPopupDungeonResult& result) {
        result.UiShow(packet.dungeonId, packet.isSuccess, rewards);
        result.CallLater("Message", SecondsUntilMessage, [returnTime = packet.returnTime] { TellReturn(returnTime); });
    });
}

// The new counts come with the next list.
void DungeonContents::Process_SC_DailyDungeBuyTicket(const SC_DailyDungeBuyTicket& packet) {
    if (packet.result == Result::Success) return;
    UIManager::Instance().ShowPacketResultMessage(packet.result);
    OnChanged();
}

}
