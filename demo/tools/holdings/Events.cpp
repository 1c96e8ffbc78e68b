/*
 * Compares the running events, the purchases in the store and the event tickets. For events and
 * purchases the server's records name what is looked at, and the client is asked for its
 * counterpart. Tickets come from the table of event pages instead, and there each side writes its
 * line by its own condition.
 */
#include "demo/server/Events.h"

#include <array>
#include <utility>

#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderEventHubPage.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/features/attendance/AttendanceCheckContents.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/events/EventPopupContents.h"
#include "demo/server/Purchases.h"
#include "demo/tools/holdings/Holding.h"

namespace vanta {
namespace {

const Holding events("events", [](demo::Player& player, Lines& client, Lines& server) {
    const EventPopupContents& known = EventPopupContents::Instance();
    auto add = [](Lines& lines, UserEventPacket event) {
        // Time goes on since the last check.
        if (event.eventType == UserEventType::LoginKeep) {
            // Turns the pair of time and count into the moment at which the count was 0. A check
            // at 12:00:30 with a count of 30 and one at 12:00:50 with 50 both become 12:00:00 with
            // 0, so the sides agree even if they checked at different times. The event is a copy,
            // so the original keeps its count.
            event.lastCheckTime = event.lastCheckTime - TimeSpan::FromSeconds(std::exchange(event.currentCount, 0));
        }
        lines.Add("event", event);
    };
    for (const UserEventPacket& kept : demo::Events(player).AllRunning()) {
        bool isAttendance = kept.eventType == UserEventType::Attend;
        // Attendance is kept by a class of its own, which hands out a reference; the other events
        // are looked up and may be absent.
        const UserEventPacket* event = isAttendance ? &AttendanceCheckContents::Instance().userAttendancePacket()
                                                    : known.GetUserEventPacket(kept.eventType, kept.eventId);
        if (event) add(client, *event);
        // Written even if the client has no such event, so that its absence shows as a difference.
        add(server, kept);
    }
});

// The client asks for the counts of what it shows.
const Holding purchases("purchases", [](demo::Player& player, Lines& client, Lines& server) {
    const BMStoreContents& known = BMStoreContents::Instance();
    for (const auto* records : {&player.Hero().storePurchases, &player.Household().storePurchases}) {
        for (const auto& [id, record] : *records) {
            Row<BMStoreData> product = DataManager::Get<LoaderBMStoreData>().GetBMStoreData(id);
            if (!known.IsCountKnown(*product)) continue;
            client.Add("bought", std::array{id, known.GetSalesCountForProduct(id)});
            // The record only supplies the id; the number comes from CountOf.
            server.Add("bought", std::array{id, demo::Purchases(player).CountOf(*product).buyCount});
        }
    }
    for (const EventHubPageInfo& page : DataManager::Get<LoaderEventHubPage>().GetEventDatas()) {
        Row<BMStoreData> ticket = DataManager::Get<LoaderBMStoreData>().GetBMStoreData(page.BMStoreID);
        // A page can name a product that has no row, and the ticket is dereferenced below.
        if (!ticket) continue;
        if (known.HasEventData(ticket->ID)) client.Add("ticket", ticket->ID);
        if (demo::Purchases(player).CountOf(*ticket).buyCount > 0) server.Add("ticket", ticket->ID);
    }
});

}
}
