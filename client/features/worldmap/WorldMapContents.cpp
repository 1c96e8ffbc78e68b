/*
 * Keeps two kinds of places: way points, which the server holds, and bookmarks, which lie in the
 * options of the client. The Req methods for way points just send a packet; the list changes when
 * the answer reaches a Process method, which then tells the listeners. A bookmark changes at once
 * in ToggleBookMark, which also saves it. Both kinds are fetched when the player enters the game.
 */
#include "client/features/worldmap/WorldMapContents.h"

#include "client/core/GameSteps.h"
#include "client/core/item/ItemUtil.h"
#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/party/PartyManager.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "engine/base/Lists.h"
#include "engine/base/Unicode.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const ContentsManager::Registered<WorldMapContents> worldMapContents;
const EnterGame::Step loadPlaces(EnterGame::WayPoints, [] {
    WorldMapContents::ReqWayPointList();
    WorldMapContents::Instance().LoadBookMark();
});
// Bookmarks need no such step, as the server does not hold them.
const Renew::Step renewWayPoints(Renew::WayPoints, WorldMapContents::ReqWayPointList);

// Rows of the table of system messages.
constexpr int TooManyBookMarks = 2061;

int Constant(std::string_view name) {
    return DataManager::Get<LoaderConstantConfig>().Expect(name).Value1;
}

std::string_view TitleOf(std::string_view name) {
    // Cut by UTF-16 units, not bytes, so the limit is the same for letters of any script. The
    // result is a view into the name, which must outlive it.
    return Utf16View(name).Sub(0, WorldMapContents::MostTitleLetters);
}

}

const PacketHandlers<WorldMapContents> WorldMapContents::Handlers = {
    &WorldMapContents::Process_SC_TeleportList,      &WorldMapContents::Process_SC_AddTeleportPos,
    &WorldMapContents::Process_SC_RemoveTeleportPos, &WorldMapContents::Process_SC_UpdateTeleportPos,
    &WorldMapContents::Process_SC_WorldMapSync,
};

WayPoint WorldMapContents::FindWayPoint(int64_t idx) const {
    auto* found = FindBy(_wayPoints, idx, [](const WayPoint& place) { return place->idx; });
    // The caller shares the place with the list: what it changes there, as
    // Process_SC_UpdateTeleportPos does with the title, changes in the list too. Null if there is
    // none.
    return found ? *found : nullptr;
}

void WorldMapContents::ClearRedDot() {
    for (const WayPoint& place : _wayPoints) place->IsNew = false;
}

void WorldMapContents::ReqWayPointList() {
    NetworkManager::Instance().Send(CS_TeleportList());
}

void WorldMapContents::ReqSaveWayPoint(int32_t zoneId, std::string_view name, Vector2 point) {
    // The character may have moved on since the first of two touches.
    if (_saving.IsAwaited()) return;
    UIManager& ui = UIManager::Instance();
    // Refused as soon as the limit is reached: with a limit of 10, the tenth place is still saved
    // and the eleventh is not.
    if (std::ssize(_wayPoints) >= Constant("RememberPlaceMaxCount")) {
        return ui.ShowSystemMessageLocalized("SystemMessage_RememberPlace_FullRegistration");
    }
    Row<AreaSettingData> area = ZonePlayer::Instance().GetAreaSettingData();
    // An unknown area counts as one where nothing can be saved.
    if (!area || !area->CanRemember) {
        return ui.ShowSystemMessageLocalized("SystemMessage_RememberPlace_RegistrationImpossibleArea");
    }
    // The casts drop the fraction towards zero: 12.9 becomes 12 and -3.7 becomes -3. _saving holds
    // the request, so that a second touch is ignored until it is answered.
    _saving = NetworkManager::Instance().Send(
        CS_AddTeleportPos{zoneId, static_cast<int32_t>(point.x), static_cast<int32_t>(point.y), TitleOf(name)});
}

void WorldMapContents::ReqModifyWayPoint(int64_t idx, std::string_view name) {
    NetworkManager::Instance().Send(CS_UpdateTeleportPos{idx, TitleOf(name)});
}

void WorldMapContents::ReqDeleteWayPoint(int64_t idx) {
    NetworkManager::Instance().Send(CS_RemoveTeleportPos{idx});
}

bool WorldMapContents::ReqCustomTeleport(int64_t idx) const {
    if (!FindWayPoint(idx)) return false;
    if (InventoryManager::Instance().GetItemStackCount(Constant("RememberPlaceMoveItemId")) < 1) {
        UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_RememberPlace_NotEnoughMoveItem");
        return false;
    }
    // The item has only been counted here, not taken. True means that the departure was asked for,
    // not that the character has arrived.
    ZonePlayer::Instance().Depart(eTeleportType::Custom, idx);
    return true;
}

void WorldMapContents::ReqFixedTeleport(int32_t linkId) {
    Row<TeleportLinkData> link = DataManager::Get<LoaderTeleportLinkData>().GetTeleportLinkData(linkId);
    if (!link) return;
    auto [currency, amount] = LoaderTeleportLinkData::PriceOf(*link);
    if (ItemUtil::GetCurrency(currency) >= amount) return ZonePlayer::Instance().Depart(eTeleportType::Fixed, linkId);
    UIManager& ui = UIManager::Instance();
    // Before the next popup opens, so that this one is not closed along with the others.
    ui.ClosePopupUI();
    // Any currency other than Dia is treated as gold.
    currency == eItemType::Dia ? ui.ShowCashReqPopup(amount) : ui.ShowGoldReqPopup();
}

bool WorldMapContents::IsBookMarked(const TeleportLinkData& link) const {
    const RowList<TeleportLinkData>* ofZone = _bookmarks.Find(link.ZoneId);
    return ofZone && FindRow(*ofZone, &TeleportLinkData::Id, link.Id);
}

int WorldMapContents::TotalBookMarkCount() const {
    int count = 0;
    for (const auto& [zoneId, links] : _bookmarks) count += static_cast<int>(links.size());
    return count;
}

void WorldMapContents::ToggleBookMark(const TeleportLinkData& link) {
    RowList<TeleportLinkData>& ofZone = _bookmarks.GetOrAdd(link.ZoneId);
    // Removing is tried first, so that a mark can be taken away even when the limit is reached. If
    // the new one is refused, an empty list may stay behind for the zone, which adds nothing to
    // the count.
    bool isRemoved = std::erase_if(ofZone, [&](Row<TeleportLinkData> other) { return other->Id == link.Id; }) > 0;
    if (!isRemoved && TotalBookMarkCount() >= Constant("AreaBookMarkMaxCount")) {
        return UIManager::Instance().ShowSystemMessage(TooManyBookMarks);
    }
    // The address is kept and not a copy, so the link must be a row that lasts, not a local value.
    if (!isRemoved) ofZone.push_back(&link);
    SaveBookMark();
    OnBookMarksChanged();
}

void WorldMapContents::LoadBookMark() {
    _bookmarks = VantaOptions::worldmap.GetBookMark();
}

void WorldMapContents::SaveBookMark() const {
    VantaOptions::worldmap.SetBookMark(_bookmarks);
    VantaOptions::worldmap.Apply();
}

void WorldMapContents::Process_SC_TeleportList(const SC_TeleportList& packet) {
    if (packet.result != Result::Success) return;
    // Every place becomes a new object. A WayPoint that someone still holds from before no longer
    // belongs to the list, and changes to it do not show there.
    _wayPoints.clear();
    for (const TeleportPacket& place : packet.teleportList) {
        _wayPoints.push_back(std::make_shared<InstanceTeleport>(InstanceTeleport{place}));
    }
    OnWayPointsChanged();
}

void WorldMapContents::Process_SC_AddTeleportPos(const SC_AddTeleportPos& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    _wayPoints.push_back(std::make_shared<InstanceTeleport>(InstanceTeleport{packet.teleportInfo, true}));
    OnWayPointAdded(_wayPoints.back());
    UIManager::Instance().ShowSystemMessage(Localization::Format("SystemMessage_RememberPlace_Function_NewPlaceSave",
                                                                 PlainText(packet.teleportInfo.title)));
}

void WorldMapContents::Process_SC_RemoveTeleportPos(const SC_RemoveTeleportPos& packet) {
    if (packet.result != Result::Success) return;
    // FindWayPoint returns its own pointer and not a reference into the list, so the value stays
    // whole while std::erase moves the elements. For an unknown place it is null, which matches
    // nothing, as the list is filled with objects from make_shared.
    std::erase(_wayPoints, FindWayPoint(packet.teleportIdx));
    OnWayPointsChanged();
    UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_RememberPlace_SelectPlaceDelete");
}

void WorldMapContents::Process_SC_UpdateTeleportPos(const SC_UpdateTeleportPos& packet) {
    if (packet.result != Result::Success) return;
    // An unknown place is passed over, but the listeners are told all the same.
    if (WayPoint place = FindWayPoint(packet.teleportIdx)) place->title = packet.title;
    OnWayPointsChanged();
    UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Featured_Teleport_Modify");
}

void WorldMapContents::Process_SC_WorldMapSync(const SC_WorldMapSync& packet) {
    if (packet.result != Result::Success) return;
    // The open map listens here and takes the positions for its icons; the party manager gets the
    // same list after it.
    OnPartyPlaces(packet.actorList);
    PartyManager::Instance().On_SC_WorldMapSync(packet.actorList);
}

}
