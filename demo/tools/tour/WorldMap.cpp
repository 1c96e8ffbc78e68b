// The world map: the places of the vale and what can be done with them, the model of the world, the map of another
// zone, a member of the party and an enemy of the guild.

#include <algorithm>

#include "client/features/guild/GuildManager.h"
#include "client/features/party/PartyManager.h"
#include "client/features/worldmap/UIWorldMapWindow.h"
#include "client/features/worldmap/places/UICardMapPlace.h"
#include "client/features/worldmap/places/UIPopupMapAreaInfo.h"
#include "client/protocol/CharacterSearch.h"
#include "demo/server/Player.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Their rows in the table.
constexpr int Village = 1;
constexpr int Ruin = 5;
constexpr int Lake = 7;
constexpr int SouthMeadow = 29;

// Looks the window up anew on each call and dereferences the result unchecked, so the map must be
// open whenever a step uses it.
UIWorldMapWindow& Map() {
    return *UIManager::Instance().GetActiveUI<UIWorldMapWindow>();
}

void OpenMap(Guide& guide) {
    guide.OpenFromMenu("WorldMap");
    guide.AwaitWindow<UIWorldMapWindow>();
    guide.Wait(1);
}

// Finds the icon by the id in its link data. The expectation stands before the tap because an
// absent place leaves the iterator at the end, which must not be dereferenced.
void TouchOnMap(Guide& guide, int place) {
    std::vector<Ref<UIMapPointIcon>> icons = Map().Object().FindAll<UIMapPointIcon>();
    auto icon = std::ranges::find(icons, place, [](const auto& shown) { return shown->LinkData()->Id; });
    Guide::Expect("the place is on the map", icon != icons.end());
    guide.Tap((*icon)->RectTransform());
    guide.Wait(1.2);
}

// Goes by the entry's id and not its position, so sorting or filtering the list doesn't change
// which place is meant. The tap goes to what the scrolling returns.
void TouchInList(Guide& guide, std::string_view list, int place) {
    auto isMeant = [place](const TeleportLinkData& entry) { return entry.Id == place; };
    guide.Tap(guide.ScrollToEntry<TeleportLinkData>(Map(), list, isMeant));
    guide.Wait(1.2);
}

void PushOnCard(Guide& guide, std::string_view button) {
    guide.PushIn(guide.AwaitWindow<UICardMapPlace>(), button);
}

// Ends with the map open and its list showing, since TravelByMap carries on from there without
// opening either.
void LookAtPlaces(Guide& guide) {
    OpenMap(guide);
    guide.Reach("vale");
    TouchOnMap(guide, Village);
    guide.Reach("place");
    TouchInList(guide, "scrollview_list", SouthMeadow);
    PushOnCard(guide, "btn_info");
    UIPopupMapAreaInfo& info = guide.AwaitWindow<UIPopupMapAreaInfo>();
    guide.Reach("monsters", 0.5);
    guide.PushIn(info, "btnClose");
    TouchInList(guide, "scrollview_list", Ruin);
    PushOnCard(guide, "btn_bookmark");
    guide.Reach("edge");
    guide.PushIn(Map(), "btn_filter_Field");
    guide.Reach("filtered", 0.5);
    // The same button a second time, to take the filter off again before the bookmarks are shown.
    guide.PushIn(Map(), "btn_filter_Field");
    guide.PushIn(Map(), "tab_BookMark");
    guide.Reach("bookmarks", 0.5);
    guide.PushIn(Map(), "tab_List");
    guide.PushIn(Map(), "btn_list_close");
    guide.Drag(*Map().Element<Rectangle>("img_slr_scale"), {0, -200});
    guide.Reach("whole", 0.5);
    guide.PushIn(Map(), "btn_list_open");
}

// Needs the map and list that LookAtPlaces leaves open. The teleport is asked for on the card, but
// the trip starts only after the price is confirmed.
void TravelByMap(Guide& guide) {
    TouchInList(guide, "scrollview_list", SouthMeadow);
    PushOnCard(guide, "btn_teleport");
    guide.Reach("price", 0.5);
    guide.Push("btn_yes");
    guide.AwaitArrival(1);
    guide.Reach("travelled", 2);
}

// Opens the map itself, unlike TravelByMap, so it doesn't depend on a window that was open before
// the trip.
void WalkToTheLake(Guide& guide) {
    OpenMap(guide);
    TouchInList(guide, "scrollview_list", Lake);
    PushOnCard(guide, "btn_move");
    guide.Reach("walking", 2);
}

// Its name floats over it.
void TouchZone(Guide& guide, size_t zone) {
    // The index counts the icons in the order they are found and is no zone id; at() throws if
    // there are too few. A name at (400, 300) leads to a tap at (400, 240).
    Vector2 name = Player::Place(Map().Object().FindAll<UIWorldAreaIcon>().at(zone)->RectTransform()).point;
    guide.Tap({name.x, name.y - 60});
    guide.Wait(0.3);
}

// Entering a zone leaves the view of the world, so btn_world is pushed again before the second
// zone is touched.
void LookAtTheWorld(Guide& guide) {
    OpenMap(guide);
    guide.PushIn(Map(), "btn_world");
    guide.Reach("world", 1.5);
    TouchZone(guide, 1);
    guide.Reach("mountain");
    guide.Push("btn_enter");
    guide.Reach("cave", 1.5);
    guide.PushIn(Map(), "btn_world");
    TouchZone(guide, 2);
    guide.Push("btn_enter");
    guide.Reach("trial", 1.5);
    guide.PushIn(Map(), "btn_findmypivot");
    guide.Reach("back", 1.5);
}

// He accepts after two seconds, and stands in the village.
void FindCompanion(Guide& guide) {
    // The id comes from the server's own record of the player, and the same id tells below when
    // the party has him.
    const demo::Player& companion = guide.server.players.at(demo::Brannon);
    PartyManager::Instance().Invite(companion.place.charId, "Brannon", eCharacterClass::Knight, 5);
    guide.Await("the companion", [&] { return PartyManager::Instance().IsPartyMember(companion.place.charId); });
    guide.Reach("party", 4);
}

// As the guild's window finds it.
void FindEnemy(Guide& guide) {
    // The map has to be open still, as its own button closes it. The answer is then handed to the
    // manager directly, with a zone already filled in, so no search in the guild's window comes
    // before it.
    guide.PushIn(Map(), "btn_close");
    GuildManager::Instance().TellWhereEnemyIs({ePacketCommonResult::Success, {.zoneId = 3}}, true);
    guide.Reach("enemy", 4);
}

// The order of the steps is part of the tour: several of them start from the window or the place
// in which the one before has ended.
const Tour worldMap(
    "worldmap",
    [](Guide& guide) {
        LookAtPlaces(guide);
        TravelByMap(guide);
        WalkToTheLake(guide);
        LookAtTheWorld(guide);
        FindCompanion(guide);
        FindEnemy(guide);
    },
    Tour::Begin::InZone);

}
}
