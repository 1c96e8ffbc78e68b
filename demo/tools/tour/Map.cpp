// The corner with the map: the area's name and its NPCs, who are walked to from the village and in the cave; and the
// older view of the map with its panel.

#include "client/features/hud/map/UIMapMenu.h"
#include "client/features/hud/map/UIMapNpcList.h"
#include "client/features/hud/map/UIMinimap.h"
#include "client/features/hud/map/UIMinimap_V2.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Walks and travels by touching cards in the map's NPC list, then shows the separate list and the
// older map, which are opened through UIManager. A card is chosen by its index in gridContents, so
// what it means depends on the area: card 0 is the Elder in the village and the miner in the cave.
// The list is opened once, on the way to the Elder, and the later steps count on it still being
// there.
void TouchNpc(Guide& guide, size_t card) {
    guide.ChooseCard("gridContents", card);
    guide.Wait(0.5);
}

// The question is left open for the caller, who answers it: yes to the guide, no to the miner.
void AwaitQuestion(Guide& guide, const std::string& stage) {
    guide.Await("btn_yes");
    guide.Reach(stage, 0.5);
}

void ShowMap(Guide& guide) {
    guide.Push("btn_minimap");
    guide.Reach("map", 1);
    guide.Hold(Key::W, 2);
    guide.Reach("up", 0.5);
    guide.Hold(Key::D, 4);
    guide.Reach("right", 0.5);
}

void WalkToElder(Guide& guide) {
    guide.Push("btn_npclist");
    TouchNpc(guide, 0);
    guide.Reach("on-the-way");
    // Both must hold, a chosen target and a player who stands waiting; the target alone would not
    // tell that the walk is over.
    guide.Await("the Elder", [] { return ZonePlayer::Instance().curEnemy() && ZonePlayer::Instance().IsWaitState(); });
    guide.Await("btn_skip");
    guide.Reach("elder", 1);
    guide.Push("btn_skip");
    guide.Wait(0.5);
}

void TravelToTheCave(Guide& guide) {
    TouchNpc(guide, 2);
    AwaitQuestion(guide, "guide");
    guide.Push("btn_yes");
    // The cave's list can be touched only after the arrival; before it the cards are still those
    // of the village.
    guide.AwaitArrival(3);
    guide.Reach("cave", 5);
    TouchNpc(guide, 0);
    AwaitQuestion(guide, "miner");
    guide.Push("btn_no");
}

// The game opens neither this list nor the older map.
void ShowNpcList(Guide& guide) {
    UIManager& windows = UIManager::Instance();
    // The data are those of the area where the player is now, so after the journey the list shows
    // the cave.
    windows.ShowUI<UIMapNpcList>()->SetData(ZonePlayer::Instance().GetAreaSettingData());
    guide.Reach("list", 0.5);
    windows.CloseUI<UIMapNpcList>();
}

void ShowOlderMap(Guide& guide) {
    // Both newer windows go first: btn_minimap is the name of a button in the newer map as well as
    // in the older one, and the push must find the latter.
    UIManager::Instance().CloseUI<UIMapMenu>();
    UIManager::Instance().CloseUI<UIMinimap_V2>();
    UIManager::Instance().ShowUI<UIMinimap>();
    guide.Push("btn_minimap");
    guide.Await("btn_lock");
    guide.Push("magLevel2");
    guide.Reach("older", 1);
}

// The older map comes last, because it closes the windows that the other steps use.
const Tour map(
    "map",
    [](Guide& guide) {
        ShowMap(guide);
        WalkToElder(guide);
        TravelToTheCave(guide);
        ShowNpcList(guide);
        ShowOlderMap(guide);
    },
    Tour::Begin::InZone);

}
}
