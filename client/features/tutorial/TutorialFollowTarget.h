#pragma once

#include <functional>

#include "client/Namespace.h"
#include "engine/object/ComponentKind.h"
#include "engine/ui/ElementPart.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

// Keeps a guide's highlight on a control of another window, wherever that goes, and the hole in the guide's backdrop
// with it. Invisible until there is one to follow; when that disappears, it stays where it was.
class TutorialFollowTarget : public ElementPart {
public:
    // Asked anew for each frame and each touch: a slot of a list may show something else by now.
    using Finder = std::function<Ref<SceneObject>()>;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("adjustImageSize", &TutorialFollowTarget::AdjustImageSize);
        member("useRectangleImage", &TutorialFollowTarget::UseRectangleImage);
        member("isTransBG", &TutorialFollowTarget::IsTransBG);
    }

    // It takes the target's size; otherwise it keeps its own, around the target's centre.
    bool AdjustImageSize = true;
    // The hole is a rectangle; otherwise an ellipse.
    bool UseRectangleImage = true;
    // There is a hole.
    bool IsTransBG = true;

    void SetTarget(Finder find);
    // Null if there is none, or only a hidden one.
    Ref<SceneObject> Target() const;

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    void Follow(const Rectangle& target);
    // The player can use the guides among its children from now on.
    void ReadyGuides();

    Finder _find;
    Ref<FadeGroup> _group;
    bool _isReady = false;
};

}
