// The veteran walks about the village, meets others, and travels to the cave and back.

#include <algorithm>
#include <limits>
#include <vector>

#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

constexpr int32_t Elder = 2001;
constexpr int32_t VillageGuide = 2003;
constexpr int32_t CaveGuide = 2007;

ZonePlayer& Controller() {
    return ZonePlayer::Instance();
}

void AwaitStand(Guide& guide) {
    // Standing still is not enough: the controller must also be back in its waiting state before
    // the next order.
    auto stands = [] { return Controller().PC()->Loco.IsStop() && Controller().IsWaitState(); };
    guide.Await("the end of the way", stands, 20);
}

// Beside the character, where nobody stands in the way of a finger.
Guide::Place FindFreeGround(Vector3 start) {
    // A spot counts as free by its distance on the screen to the nearest other character: with
    // others 40 and 90 away it is 40. If nobody else is there, all spots tie at the largest float,
    // and the first one is taken.
    auto clearance = [](Guide::Place spot) {
        float least = std::numeric_limits<float>::max();
        for (const auto& [zid, character] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
            // One unit above the feet, about where a finger would hit the body.
            Vector2 other = Guide::OnScreen(character->Position() + Vector3{0, 1, 0}).point;
            if (!character->IsMyPC) least = std::min(least, (other - spot.point).Length());
        }
        return least;
    };
    std::vector<Guide::Place> spots;
    // These are about 4.2, 4 and 4 away, so that whichever is chosen, the walk there exceeds the 2
    // that Walk expects.
    for (Vector3 way : {Vector3{3, 0, -3}, {0, 0, -4}, {4, 0, 0}}) spots.push_back(Guide::OnScreen(start + way));
    return *std::ranges::max_element(spots, {}, clearance);
}

void Walk(Guide& guide) {
    Vector3 start = Controller().PC()->Position();
    guide.Hold(Key::S, 2);
    guide.Reach("keys", 0);
    Guide::Expect("the keys lead on", DistanceXZ(start, Controller().PC()->Position()) > 5);

    guide.Press("joystick_bg");
    // Small steps, as a finger makes them, which add up to {80, 30}.
    for (int i = 0; i < 5; ++i) guide.Move({16, 6});
    guide.Wait(1.5);
    // Taken while the finger is still down, since the joystick is in use only until the release.
    guide.Reach("joystick", 0);
    guide.Release();

    // Measured anew, or the way made with the keys and the joystick would count for the touch as
    // well.
    start = Controller().PC()->Position();
    guide.Tap(FindFreeGround(start));
    guide.Reach("touched", 0.5);
    AwaitStand(guide);
    Guide::Expect("a touch on the ground leads there", DistanceXZ(start, Controller().PC()->Position()) > 2);
}

void LookAround(Guide& guide) {
    // Starts on free ground, so that the finger does not come down on a character.
    guide.Drag(FindFreeGround(Controller().PC()->Position()), {400, 0});
    guide.Reach("turned", 1);
    guide.Push("btn_camera");
    guide.Reach("from-above", 1.5);
    guide.Push("btn_camera");
    guide.Reach("near", 1.5);
    // No touch leads here: it is what the near view has turned into after seven more seconds.
    guide.Reach("full-shot", 7);
    guide.Push("btn_camera");
    guide.Wait(1.5);
}

void Meet(Guide& guide) {
    const ZoneCharacter& elder = Guide::FindCharacter(Elder);
    const auto distance = [&] { return DistanceXZ(elder.Position(), Controller().PC()->Position()); };
    // A touch may meet someone who passes in front of the Elder.
    for (int touches = 0; touches < 10 && distance() > 5; ++touches) {
        // The place on the screen is worked out for each touch, because the view moves along with
        // the player.
        guide.Tap(Guide::OnScreen(elder.Object().Position() + Vector3{0, 1, 0}));
        guide.Wait(1);
    }
    // The loop also ends after ten touches in vain; this tells the two ends apart.
    Guide::Expect("a touch leads to the Elder", distance() <= 5);
    AwaitStand(guide);
    guide.Reach("elder");
}

// The guide of that row asks whether the player wants to go.
void Travel(Guide& guide, int32_t guideRow, int zoneId, const std::string& name) {
    // Hands the character to the controller directly, so that nobody standing in front can catch
    // the touch.
    Controller().Picking(&Guide::FindCharacter(guideRow));
    guide.Await("btn_yes");
    // For "cave" the stages are "to-the-cave" and, after the arrival, "cave".
    guide.Reach("to-the-" + name, 0.5);
    guide.Push("btn_yes");
    guide.AwaitArrival(zoneId);
    guide.Reach(name, 3);
    // Until the zone's name has faded.
    guide.Wait(3);
}

// The second journey needs the first: FindCharacter throws unless the guide of that row is in the
// present zone. It also brings the player back to the village before the lobby.
const Tour walk(
    "walk",
    [](Guide& guide) {
        guide.Reach("village", 1);
        Meet(guide);
        Walk(guide);
        LookAround(guide);
        Travel(guide, VillageGuide, 3, "cave");
        Travel(guide, CaveGuide, 1, "village");
        guide.ReturnToLobby();
        guide.Reach("lobby", 1);
    },
    Tour::Begin::InZone);

}
}
