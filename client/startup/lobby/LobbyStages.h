#pragma once

#include <vector>

#include "client/Namespace.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/world/Camera.h"
#include "engine/world/CameraView.h"

// The components in the scenes of the lobby's two stages.
namespace vanta {

// A touch target on a stage. On the selection stage the key is a 1-based slot, and the first descendant with a
// ClipPlayer marks the slot as locked; on the creation stage it is a row of CharacterBase.
class LobbyCharacterIdentify : public Component {
public:
    using Needs = CapsuleCollider;

    int Key = 0;

    // The one that the player has touched in this frame, outside the UI; or null.
    static Ref<LobbyCharacterIdentify> Touched(const Camera& camera);

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("Key", &LobbyCharacterIdentify::Key);
    }
};

// Each of these two makes its camera the lobby's, and opens its window instead of the other's.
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
    // Where the camera starts.
    Ref<SceneObject> initCamera;
    // By class, starting with Knight. The object of each base director is the model.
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
