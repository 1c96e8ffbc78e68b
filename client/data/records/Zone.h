/*
 * Declares the records for zones, their areas, the teleports between them and the events that take
 * place there. They refer to each other by plain int32_t ids, and nothing here checks that an id
 * leads to a row. The one nesting is in ZoneSettingData, which gathers its areas in a map that
 * Members leaves out, so it has to be filled apart from the visited fields. AreaSettingData is
 * declared first because that map names it. In each record Members numbers the fields from 1
 * without gaps, in the order of their declaration.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/data/Lookup.h"
#include "client/protocol/enums/Server.h"
#include "client/protocol/enums/Teleport.h"
#include "client/protocol/enums/Zone.h"
#include "engine/base/Text.h"

namespace vanta {

// A named part of a zone.
struct AreaSettingData {
    // This is a number apart from AreaId. A zone's AreaSettings goes by AreaId, so index is no use
    // for a search there.
    int32_t index = 0;
    int32_t ZoneId = 0;
    // The key within one zone's map. As each zone has a map of its own, two zones may both have an
    // area 1, and ZoneId is needed to tell them apart.
    int32_t AreaId = 0;
    // A list of numbers, not a flag; it starts empty, so code that takes its first entry must
    // check the size.
    std::vector<int32_t> ReturnToBase;
    eAreaType AreaType{};
    bool CanRemember = false;
    std::vector<int32_t> MainBGM;
    std::vector<int32_t> BattleBGM;
    Text AreaNameKey;
    Text AreaNotifyKey;
    eWeatherType WeatherType{};
    eWeatherConfig WeatherConfig{};
    int32_t WaveMonsterGroupId = 0;
    int32_t AreaEventID = 0;
    // A bool in spite of "Type" in its name, so it tells two cases apart and no more.
    bool SearchViewType = false;
    bool EventApply = false;

    // Sixteen calls for sixteen fields. The pointers have several types, from int32_t to lists and
    // enums, so the visitor needs a generic call operator or enough overloads.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "index", &AreaSettingData::index);
        member(2, "ZoneId", &AreaSettingData::ZoneId);
        member(3, "AreaId", &AreaSettingData::AreaId);
        member(4, "ReturnToBase", &AreaSettingData::ReturnToBase);
        member(5, "AreaType", &AreaSettingData::AreaType);
        member(6, "CanRemember", &AreaSettingData::CanRemember);
        member(7, "MainBGM", &AreaSettingData::MainBGM);
        member(8, "BattleBGM", &AreaSettingData::BattleBGM);
        member(9, "AreaNameKey", &AreaSettingData::AreaNameKey);
        member(10, "AreaNotifyKey", &AreaSettingData::AreaNotifyKey);
        member(11, "WeatherType", &AreaSettingData::WeatherType);
        member(12, "WeatherConfig", &AreaSettingData::WeatherConfig);
        member(13, "WaveMonsterGroupId", &AreaSettingData::WaveMonsterGroupId);
        member(14, "AreaEventID", &AreaSettingData::AreaEventID);
        member(15, "SearchViewType", &AreaSettingData::SearchViewType);
        member(16, "EventApply", &AreaSettingData::EventApply);
    }
};

// A zone.
struct ZoneSettingData {
    int32_t Id = 0;
    Text SpawnerName;
    Text NavMeshName;
    Text SceneName;
    Text ZoneNameKey;
    // The enums of this record start at zero through the empty braces, even if an enum gives zero
    // no name.
    eZoneType ZoneType{};
    eServerType ServerType{};
    int32_t ServerGroup = 0;
    int32_t TeleportLinkId = 0;
    eZoneDisposeType ZoneDisposeType{};
    int32_t MaxUser = 0;
    int32_t DisableOnLight = 0;
    // Several ids may stand here, while ExitTeleportId below has room for one.
    std::vector<int32_t> VisitEventId;
    int32_t ExitTeleportId = 0;
    eZoneUIMapType ZoneUIMapType{};
    // A bool, unlike the ZoneUIMapType and ZoneMapType around it, which are enums.
    bool ZoneUIMapViewType = false;
    eZoneMapType ZoneMapType{};
    Text RecommendLevelKey;
    bool OutCost = false;
    int32_t EntryLevel = 0;
    int32_t EntryCompleteQuestId = 0;
    // Also a bool, despite its name.
    bool ExitType = false;
    bool RandomTeleport = false;
    // The capital letter keeps this apart from the keyword; in small letters it would not compile.
    bool Return = false;
    // This and RestricItem are spelt without a final t in the field and in the string for the
    // visitor. A visitor that matches by name depends on the string, so correcting the spelling
    // can change what it finds.
    std::vector<int32_t> RestricSkill;
    std::vector<int32_t> RestricItem;
    bool EventApply = false;

    // Not in the table: its rows of the sheet of areas, by AreaId.
    RowMap<int32_t, AreaSettingData> AreaSettings;

    // AreaSettings has no call, so visiting a zone covers its 27 own fields and none of its areas.
    // After a record has been filled through Members the map is still as it was before.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ZoneSettingData::Id);
        member(2, "SpawnerName", &ZoneSettingData::SpawnerName);
        member(3, "NavMeshName", &ZoneSettingData::NavMeshName);
        member(4, "SceneName", &ZoneSettingData::SceneName);
        member(5, "ZoneNameKey", &ZoneSettingData::ZoneNameKey);
        member(6, "ZoneType", &ZoneSettingData::ZoneType);
        member(7, "ServerType", &ZoneSettingData::ServerType);
        member(8, "ServerGroup", &ZoneSettingData::ServerGroup);
        member(9, "TeleportLinkId", &ZoneSettingData::TeleportLinkId);
        member(10, "ZoneDisposeType", &ZoneSettingData::ZoneDisposeType);
        member(11, "MaxUser", &ZoneSettingData::MaxUser);
        member(12, "DisableOnLight", &ZoneSettingData::DisableOnLight);
        member(13, "VisitEventId", &ZoneSettingData::VisitEventId);
        member(14, "ExitTeleportId", &ZoneSettingData::ExitTeleportId);
        member(15, "ZoneUIMapType", &ZoneSettingData::ZoneUIMapType);
        member(16, "ZoneUIMapViewType", &ZoneSettingData::ZoneUIMapViewType);
        member(17, "ZoneMapType", &ZoneSettingData::ZoneMapType);
        member(18, "RecommendLevelKey", &ZoneSettingData::RecommendLevelKey);
        member(19, "OutCost", &ZoneSettingData::OutCost);
        member(20, "EntryLevel", &ZoneSettingData::EntryLevel);
        member(21, "EntryCompleteQuestId", &ZoneSettingData::EntryCompleteQuestId);
        member(22, "ExitType", &ZoneSettingData::ExitType);
        member(23, "RandomTeleport", &ZoneSettingData::RandomTeleport);
        member(24, "Return", &ZoneSettingData::Return);
        member(25, "RestricSkill", &ZoneSettingData::RestricSkill);
        member(26, "RestricItem", &ZoneSettingData::RestricItem);
        member(27, "EventApply", &ZoneSettingData::EventApply);
    }
};

// An event of an area.
struct AreaEvent {
    // Written ID in capitals here and in the string below, where the other records of zones use Id
    // or index.
    int32_t ID = 0;
    int32_t AreaBuffValue = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "ID", &AreaEvent::ID);
        member(2, "AreaBuffValue", &AreaEvent::AreaBuffValue);
    }
};

// A place that players can be sent to, and its price.
struct TeleportLinkData {
    // Id, TeleportKey and ZoneId are three numbers of the same type, so the compiler will not
    // notice if one is passed for another.
    int32_t Id = 0;
    int32_t TeleportKey = 0;
    int32_t ZoneId = 0;
    eMovePointUiType MovePointUiType{};
    Text AreaPreName;
    Text TeleportAreaName;
    // The kind of price and its amount are separate fields; CostValue says nothing without
    // MoveCostType.
    eMoveCostType MoveCostType{};
    int32_t CostValue = 0;
    eUseTeleportAreaType UseTeleportAreaType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &TeleportLinkData::Id);
        member(2, "TeleportKey", &TeleportLinkData::TeleportKey);
        member(3, "ZoneId", &TeleportLinkData::ZoneId);
        member(4, "MovePointUiType", &TeleportLinkData::MovePointUiType);
        member(5, "AreaPreName", &TeleportLinkData::AreaPreName);
        member(6, "TeleportAreaName", &TeleportLinkData::TeleportAreaName);
        member(7, "MoveCostType", &TeleportLinkData::MoveCostType);
        member(8, "CostValue", &TeleportLinkData::CostValue);
        member(9, "UseTeleportAreaType", &TeleportLinkData::UseTeleportAreaType);
    }
};

// Items that drop in a zone for a while.
struct ZoneDropEvent {
    int32_t Id = 0;
    Text ZoneDropEventName;
    int32_t ZoneDropEventZoneId = 0;
    int32_t ZoneDropEventRewardId = 0;
    eNoticeType NoticeType{};
    // Dates and times are kept as four texts and are not parsed or checked here. Whoever compares
    // them with a clock has to turn them into times first, pairing StartDate with StartTime and
    // EndDate with EndTime.
    Text StartDate;
    Text EndDate;
    Text StartTime;
    Text EndTime;
    bool Repetition = false;
    int32_t DropLimitLv = 0;
    int32_t ZoneDropEventIconId = 0;

    // Names keep the long prefix of the fields, such as "ZoneDropEventZoneId", while the dates and
    // times go without it.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ZoneDropEvent::Id);
        member(2, "ZoneDropEventName", &ZoneDropEvent::ZoneDropEventName);
        member(3, "ZoneDropEventZoneId", &ZoneDropEvent::ZoneDropEventZoneId);
        member(4, "ZoneDropEventRewardId", &ZoneDropEvent::ZoneDropEventRewardId);
        member(5, "NoticeType", &ZoneDropEvent::NoticeType);
        member(6, "StartDate", &ZoneDropEvent::StartDate);
        member(7, "EndDate", &ZoneDropEvent::EndDate);
        member(8, "StartTime", &ZoneDropEvent::StartTime);
        member(9, "EndTime", &ZoneDropEvent::EndTime);
        member(10, "Repetition", &ZoneDropEvent::Repetition);
        member(11, "DropLimitLv", &ZoneDropEvent::DropLimitLv);
        member(12, "ZoneDropEventIconId", &ZoneDropEvent::ZoneDropEventIconId);
    }
};

// Monsters that invade a zone.
struct InvasionEventData {
    int32_t Id = 0;
    int32_t EventZoneId = 0;
    // The event has one zone but a list of areas, and area ids are looked up within that zone.
    std::vector<int32_t> EventAreaId;
    // A bool too, despite "Type" in the name.
    bool ClimaxApplyType = false;
    int32_t EventNotifyMessageId = 0;
    // A list of floats, where ReJoinDelayTime is a single one. The record states no unit for
    // either, so check with the code that reads them before changing a value.
    std::vector<float> ClearLimitedTime;
    int32_t ClearQuestId = 0;
    int32_t WaveGroupId = 0;
    bool JoinUseable = false;
    float ReJoinDelayTime = 0;
    bool InTeleportUseable = false;
    std::vector<int32_t> TeleportSpotId;
    // Success and failure have their own reward ids, and both start at 0.
    int32_t SuccessRewardConfirmId = 0;
    int32_t FailRewardConfirmId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &InvasionEventData::Id);
        member(2, "EventZoneId", &InvasionEventData::EventZoneId);
        member(3, "EventAreaId", &InvasionEventData::EventAreaId);
        member(4, "ClimaxApplyType", &InvasionEventData::ClimaxApplyType);
        member(5, "EventNotifyMessageId", &InvasionEventData::EventNotifyMessageId);
        member(6, "ClearLimitedTime", &InvasionEventData::ClearLimitedTime);
        member(7, "ClearQuestId", &InvasionEventData::ClearQuestId);
        member(8, "WaveGroupId", &InvasionEventData::WaveGroupId);
        member(9, "JoinUseable", &InvasionEventData::JoinUseable);
        member(10, "ReJoinDelayTime", &InvasionEventData::ReJoinDelayTime);
        member(11, "InTeleportUseable", &InvasionEventData::InTeleportUseable);
        member(12, "TeleportSpotId", &InvasionEventData::TeleportSpotId);
        member(13, "SuccessRewardConfirmId", &InvasionEventData::SuccessRewardConfirmId);
        member(14, "FailRewardConfirmId", &InvasionEventData::FailRewardConfirmId);
    }
};

}
