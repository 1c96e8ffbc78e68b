/*
 * Keeps the server silent about events and empties what the client knows of them, so that a test
 * decides through TellEvents what there is. Tests of the window call OpenHub first, since Cards
 * and Choose look into the open hub without checking that it is there. Choose relies on the menu
 * showing its cards in the order of GetAllActivateEvents.
 */
#pragma once

#include <algorithm>
#include <cstdint>
#include <string_view>
#include <utility>
#include <vector>

#include "client/core/util/ServerTime.h"
#include "client/features/events/EventPopupContents.h"
#include "client/features/events/EventUtil.h"
#include "client/features/events/UICardEventMenu.h"
#include "client/features/events/UIEventListPopup.h"
#include "client/protocol/UserEvent.h"
#include "client/ui/UIManager.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {

// A player in the village. The server answers nothing that concerns events, and says what the test tells it to.
class EventWorld : public BagWorld {
protected:
    using Result = ePacketCommonResult;

    // The sample's events.
    enum Event : int32_t { HarvestHome = 1, WardensRoad, HarvestWeeks, Hearth, Market, GoodDays };

    EventWorld() {
        using enum ePacketId;
        Conditions().ignored = {CS_UserEventList,         CS_GetBattlePassReward,   CS_BuyBattlePassStep,
                                CS_AttendReceiveReward,   CS_GetLoginKeepReward,    CS_GetDailyMissionReward,
                                CS_GetEventMissionReward, CS_GetEventExchangeReward};
        // Comes after the server is silenced, so that no answer to a later request fills the data
        // again.
        Events().ClearEventData();
    }

    static EventPopupContents& Events() { return EventPopupContents::Instance(); }

    // As of now, if they have no date.
    void TellEvents(std::vector<UserEventPacket> list) {
        for (UserEventPacket& event : list) {
            if (event.lastCheckTime == DateTime()) event.lastCheckTime = TroskUtil::ServerTime();
        }
        Tell(SC_UserEventList{std::move(list)});
    }

    static Ref<UIEventListPopup> FindHub() { return UIManager::Instance().GetActiveUI<UIEventListPopup>(); }
    void OpenHub() {
        Events().OpenEventPopupUI();
        Me().Await("the events", [] { return static_cast<bool>(FindHub()); }, 5);
        Me().Wait(0.5);
    }
    // Those of that kind that the window shows.
    template <class Card>
    static std::vector<Ref<Card>> Cards() {
        std::vector<Ref<Card>> cards = FindHub()->Object().FindAll<Card>();
        // Hidden cards are dropped, or the index of a card would not match its place in the menu.
        std::erase_if(cards, [](const Ref<Card>& card) { return !card->IsActive(); });
        return cards;
    }
    void Touch(UIBase& card, std::string_view element = "button") {
        Me().Tap(*card.Element<Rectangle>(element));
        Me().Wait(0.3);
    }
    // In the menu.
    void Choose(Event event) {
        RowList<EventHubPageInfo> menu = EventUtil::GetAllActivateEvents();
        // The event must be running: otherwise the search ends past the last entry, and at()
        // throws because there is no such card.
        auto place = std::ranges::find(menu, event, [](Row<EventHubPageInfo> row) { return row->EventId; });
        Touch(*Cards<UICardEventMenu>().at(place - menu.begin()), "tgl_menu");
    }
};

}
