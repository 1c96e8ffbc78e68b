#pragma once

#include <vector>

#include "client/Namespace.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/ElementPart.h"

namespace vanta {

// Keeps a message off windows, off what one touches in the HUD, and off the messages that were there before it. It is
// where its template puts it while nothing else is there, else at the nearest free place; over a full screen it is in
// the title bar, where only gauges are.
class MessagePlace : public ElementPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("moves", &MessagePlace::moves);
        member("yields", &MessagePlace::yields);
    }

    // If not, it stays, and all messages make room for it.
    bool moves = true;
    // Where windows leave no room for it, it is not seen at all.
    bool yields = false;

protected:
    void OnCreated() override { _home = Element().AnchoredPosition(); }
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    static constexpr Vector2 OutOfSight{0, 10000};

    Vector2 FindPlace() const;
    Vector2 WithoutRoom() const { return yields ? OutOfSight : InTitleBar(); }
    Vector2 InTitleBar() const;
    // `taken` collects what is found there, so that it need not be looked for at the next place.
    bool IsFree(Vector2 place, std::vector<Rect>& taken) const;
    float PixelsPerUnit() const { return Object().Parent()->Scale().x; }
    // In screen pixels, with the element at this place.
    Rect AreaAt(Vector2 place) const;
    Rect Area() const { return AreaAt(Element().AnchoredPosition()); }
    const MessagePlace* FindOther(const Rect& area) const;

    // Those that are shown: first what does not move, then the oldest.
    static std::vector<MessagePlace*> _shown;

    Vector2 _home;
    Vector2 _size;
    double _nextLook = 0;
};

}
