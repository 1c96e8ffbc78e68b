// The places that the veteran has saved: it saves one more, gives it a name, deletes another, and travels by a
// waystone.

#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/features/worldmap/places/UIPopupMapAreaInfo.h"
#include "client/features/worldmap/waypoints/UICardTeleportSpot.h"
#include "client/features/worldmap/waypoints/UIPopupWayPointEdit.h"
#include "client/features/worldmap/waypoints/UIPopupWayPointMove.h"
#include "client/features/worldmap/waypoints/UIWidgetTeleportSave.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

constexpr int32_t Waystone = 545;
constexpr int32_t LinkToLake = 7;
constexpr int Cave = 3;

// Waits for the window itself, so it works whether the button or the waystone has opened the list.
// The title must match exactly.
Rectangle& FindPlace(Guide& guide, std::string_view title) {
    auto isMeant = [title](const WayPointEntry& entry) { return entry.place->title == title; };
    return guide.ScrollToEntry<WayPointEntry>(guide.AwaitWindow<UIWidgetTeleportSave>(), "scroll_places", isMeant);
}

// Leaves the list open, as sorting, renaming and deleting take place in it.
void SavePlace(Guide& guide) {
    guide.Push("btn_waypoint");
    guide.AwaitWindow<UIWidgetTeleportSave>();
    guide.Reach("places", 0.5);
    guide.Push("btn_save");
    guide.Reach("saved", 0.5);
}

void SortPlaces(Guide& guide) {
    guide.Push("btn_drop");
    guide.Reach("orders", 0.5);
    // Closes only the choice of orders; the list beneath it stays for RenamePlace.
    guide.Hit(Key::Escape);
}

void RenamePlace(Guide& guide) {
    // The touch selects the place, and the edit button then acts on the selection.
    guide.Tap(FindPlace(guide, "Wolf hunt"));
    guide.Push("btn_edit");
    // Hangul and angle brackets together: the picture shows whether the brackets, which rich text
    // uses for tags, appear as typed.
    guide.Write("InputField", "늑대 <사냥터>");
    guide.Reach("rename", 0.5);
    guide.Push("btn_yes");
    guide.Reach("renamed", 0.5);
}

void DeletePlace(Guide& guide) {
    // Touches no place first, so it deletes whatever the list has selected after the renaming.
    guide.Push("btn_delete");
    guide.Reach("delete", 0.5);
    guide.Push("btn_yes");
    guide.Reach("deleted", 0.5);
    guide.Push("btnClose");
    guide.Wait(3);
}

// The game opens the first two nowhere.
void ShowOtherPopups(Guide& guide) {
    const TeleportLinkData& lake = *DataManager::Get<LoaderTeleportLinkData>().GetTeleportLinkData(LinkToLake);
    // Shown and filled by hand, without the steps of a player. The row of the link to the lake
    // serves this popup and the last one.
    UIManager::Instance().ShowUI<UIPopupWayPointMove>()->SetData(lake);
    guide.Reach("price", 0.5);
    guide.Push("btn_no");
    // Needs at least one saved place, which SavePlace has seen to. Answering no leaves its name as
    // it is.
    UIManager::Instance().ShowUI<UIPopupWayPointEdit>()->SetData(*WorldMapContents::Instance().LstWayPoints().at(0));
    guide.Reach("other-name", 0.5);
    guide.Push("btn_no");
    UIManager::Instance().ShowUI<UIPopupMapAreaInfo>()->SetData(lake);
    guide.Reach("area", 0.5);
    guide.Push("btnClose");
}

void Travel(Guide& guide) {
    guide.Push("btn_menu_Inventory");
    guide.AwaitWindow<UIWidgetInventory>();
    // Using the stone opens the list of places once more, this time to travel.
    guide.Use(guide.FindInBag(Waystone));
    Rectangle& cave = FindPlace(guide, "버섯 동굴");
    guide.Reach("waystone", 0.5);
    // Like an item in the bag, the place takes two touches: the journey that AwaitArrival waits
    // for starts only after the second.
    guide.Tap(cave);
    guide.Tap(cave);
    guide.AwaitArrival(Cave);
    guide.Reach("cave", 2);
}

// DeletePlace closes the list before the popups are shown and the inventory is opened. The journey
// comes last, because it leaves the zone in which the other parts take place.
const Tour wayPoints(
    "waypoints",
    [](Guide& guide) {
        SavePlace(guide);
        SortPlaces(guide);
        RenamePlace(guide);
        DeletePlace(guide);
        ShowOtherPopups(guide);
        Travel(guide);
    },
    Tour::Begin::InZone);

}
}
