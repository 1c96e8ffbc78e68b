// The hunt goes on in the dark.

#include <cmath>

#include "client/features/hud/LockUIBatterySaving.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/Player.h"
#include "demo/server/Zone.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Opens the battery saving screen from the menu, lets the hunt run behind it, and shows gains, a
// hit and death on it. Loot and death come from the demo server, while the hit is told to the
// window directly. TurnDial only presses and moves, so each caller must release the finger; the
// gap between lets the tour show a turn that is still held.
constexpr int32_t Tonic = 405;

// Round the middle of the dial.
void TurnDial(Guide& guide, const char* key, int degrees) {
    constexpr float Radius = 60;
    constexpr int Step = 10;
    // Angle 0 lies at (0, -60) from the middle and 90 at (-60, 0).
    auto at = [](int angle) {
        float radians = static_cast<float>(angle) * DegreesToRadians;
        return Vector2{-std::sin(radians), -std::cos(radians)} * Radius;
    };
    Guide::Place middle(key);
    Vector2 start = middle.point + at(0);
    guide.Press({start.x, start.y});
    // Move gets the difference between two neighbouring points, not a position. A turn of 240
    // makes 24 such moves. Use multiples of 10: 245 would end at 240 as well.
    for (int angle = Step; angle <= degrees; angle += Step) guide.Move(at(angle) - at(angle - Step));
}

const Tour battery(
    "battery",
    [](Guide& guide) {
        demo::Player& me = guide.ServerPlayer();
        InventoryManager& bag = InventoryManager::Instance();
        bag.UseItem(bag.GetItemsByItemID(Tonic).at(0), false);
        guide.OpenFromMenu("BatterySaving");
        guide.Await("obj_alive");
        guide.Reach("begin", 1);
        {
            demo::Goods goods(me);
            for (int item : {401, 501, 502, 503, 504, 121, 505, 506, 507, 141}) goods.Give(item);
            goods.Give(1, 12'345);
            goods.Give(demo::ExperienceItem, 55);
        }
        ZonePlayer::Instance().AutoPlay().StartAutoBattle();
        guide.Reach("gains", 70);
        // In the demo no other player strikes.
        UIManager::Find<LockUIBatterySaving>()->OnDamaged();
        guide.Reach("hit", 0.2);
        TurnDial(guide, "obj_circle", 240);
        guide.Reach("turn", 0.1);
        guide.Release();
        demo::Actor& body = me.Body();
        // Set an hour ahead before the blow, so that no recovery falls due while the dead
        // character is shown.
        body.nextRecovery = guide.server.now + TimeSpan::FromHours(1);
        // The change is the whole health with its sign turned, which leaves exactly zero.
        demo::ChangeHealth(me.CurrentZone(), body, -body.HP, 0, body.zId);
        guide.Reach("dead", 3);
        TurnDial(guide, "obj_circle_dead", 360);
        guide.Release();
        guide.Reach("unlocked", 1);
    },
    Tour::Begin::InZone);

}
}
