#pragma once

#include <vector>

#include "client/Namespace.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/world/Camera.h"
#include "engine/world/CameraView.h"

// What the scenes of the lobby's two stages carry.
namespace vanta {

// Where the player may touch a stage. On that of selection the key is a slot, from 1, and the first object below with a
// ClipPlayer marks the slot as locked; on that of creation it is a row of CharacterBase.
class LobbyCharacterIdentify : public Component {
public:
    using Needs = CapsuleCollider;

    int Key = 0;

    // The one that the player has touched in this frame, past the interface; or none.
    static Ref<LobbyCharacterIdentify> Touched(const Camera& camera);

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("Key", &LobbyCharacterIdentify::Key);
    }
};

// Each of these two makes its camera that of the lobby, and opens its window in place of the other's.
class LobbySelectComponent : public Component {
public:
    Ref<Camera> baseCamera;
    // For the character who enters the game.
    Ref<CameraView> fullShotView;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("baseCamera", &LobbySelectComponent::baseCamera);
        member("fullShotView", &LobbySelectComponent::fullShotView);
    }

protected:
    void OnCreated() override;
};

class LobbyCreateComponent : public Component {
public:
    Ref<Camera> baseCamera;
    // Where the camera begins.
    Ref<SceneObject> initCamera;
    // By class, from Knight on. The object of the first kind is the model.
    std::vector<Ref<TimelinePlayer>> baseClassDirectors;
    std::vector<Ref<TimelinePlayer>> standbyClassDirectors;
    Ref<TimelinePlayer> petWaiting;
    Ref<TimelinePlayer> petBackground;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("baseCamera", &LobbyCreateComponent::baseCamera);
        member("initCamera", &LobbyCreateComponent::initCamera);
        member("baseClassDirectors", &LobbyCreateComponent::baseClassDirectors);
        member("standbyClassDirectors", &LobbyCreateComponent::standbyClassDirectors);
        member("petWaiting", &LobbyCreateComponent::petWaiting);
        member("petBackground", &LobbyCreateComponent::petBackground);
    }

protected:
    void OnCreated() override;
};

}
