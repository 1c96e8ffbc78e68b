/*
 * Finds the character that a touch means. Each candidate gets a rectangle on the screen from
 * PickObj, and among those that contain the point the nearest is kept, separately for the living,
 * the dead and dead monsters. The choice between these three is made only after all characters
 * have been seen.
 */
#include "client/player/input/PickObject.h"

#include <cmath>
#include <limits>

#include "client/tools/cheat/DebugPickObject.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/visual/ModelBase.h"
#include "engine/device/Device.h"

namespace vanta {
namespace {

struct Nearest {
    Ref<ZoneCharacter> character;
    // Of the touch from the middle of its body.
    float distance = std::numeric_limits<float>::max();

    void Offer(const Ref<ZoneCharacter>& candidate, float itsDistance) {
        // Only a greater distance loses, so of two equal ones the later offer replaces the
        // earlier.
        if (itsDistance > distance) return;
        character = candidate;
        distance = itsDistance;
    }
};

}

Ref<ZoneCharacter> PickObject::PickScreenPosZcc(Vector2 screenPoint) {
    Ref<Camera> camera = UIManager::Instance().worldCam();
    if (!camera) return {};
    Nearest living;
    Nearest dead;
    Nearest deadMonster;
    for (auto& [zId, character] : ZoneObjectManager::Instance().ZCCDictionary()) {
        if (!character || !character->IsActiveAndEnabled() || character->IsMyPC) continue;
        // Without a model or its data, radius and height both count as 1.
        Row<CharacterModel> model = character->Model() ? character->Model()->ModelData() : nullptr;
        float radius = model ? model->ModelScale : 1;
        float height = model ? model->NamePlateHeight : 1;
        Vector3 position = character->Object().Position();
        if (!PickObj(*camera, position, screenPoint, radius, height)) continue;
        // Things lie flat on the ground, where the legs of others are seen.
        float middleHeight = character->IsDropObject() ? 0.2f : height / 2;
        // The distance is in pixels, divided by the height: 90 pixels from the middle of a
        // character 3 high count as 30, as much as 30 pixels from one that is 1 high.
        Vector3 middle = camera->WorldToScreen(position + Vector3{0, middleHeight, 0});
        // By its height, so that a boss is not lost among people.
        float distance = (Vector2{middle.x, middle.y} - screenPoint).Length() / height;
        (character->Dead() ? dead : living).Offer(character, distance);
        if (character->Dead() && character->IsMonster()) deadMonster.Offer(character, distance);
    }
    if (!living.character) return dead.character;
    // With a living player at 40 and a dead monster at 25, the monster is taken; a living monster
    // at 40 would keep the touch. If no dead monster was hit, its distance is still the greatest
    // float and the test fails.
    bool isMonsterMeant = living.character->IsPC() && deadMonster.distance < living.distance;
    return isMonsterMeant ? deadMonster.character : living.character;
}

bool PickObject::PickObj(const Camera& camera, Vector3 position, Vector2 screenPoint, float radius, float height) {
    Vector3 seen = camera.WorldToViewport(position + Vector3{0, height / 2, 0});
    // What lies behind the camera is left out here, which also keeps the divisions by depth below
    // from meeting zero.
    if (seen.z <= 0) return false;
    Vector2 screen = Device::Instance().screen.Size();
    Matrix lens = camera.Projection();
    // The diagonal of a perspective projection holds the reciprocal tangents of the half angles,
    // so these lines recover the angles of view.
    float halfAngleAcross = std::atan(1 / lens.m[0][0]);
    float angleUpwards = 2 * std::atan(1 / lens.m[1][1]);
    // 1 for a camera that looks straight ahead, 0 for one that looks down.
    float level = camera.Object().Up().y;
    // The sine, being smaller than the tangent, widens the area. For a screen 1000 wide, radius 1,
    // depth 10 and a half angle of 30 degrees this gives 100 pixels; the exact projection would
    // give about 87.
    float halfWidth = screen.x * radius / (seen.z * std::sin(halfAngleAcross)) / 2;
    float tall = Lerp(radius, height, level) * screen.y / (seen.z * std::sin(angleUpwards));
    // The projected middle does not halve the rectangle: with `tall` at 100 it reaches from 70
    // below that y value to 30 above it.
    Vector2 corner{seen.x * screen.x - halfWidth, seen.y * screen.y - 0.7f * tall};
    Rect area{corner.x, corner.y, 2 * halfWidth, tall};
    if (DebugPickObject* display = DebugPickObject::Existing()) display->AddRectList(area);
    return area.Contains(screenPoint);
}

}
