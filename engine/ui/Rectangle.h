#pragma once

#include <array>
#include <functional>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Event.h"
#include "engine/object/ComponentKind.h"
#include "engine/ui/Axis.h"

namespace engine {

class Arranger;
class Canvas;
class CanvasPart;

// Anchor presets. The last seven stretch with the parent: across its middle, along one of its sides, or as a whole.
DECLARE_ENUM(Anchor, int32_t, BottomLeft, Bottom, BottomRight, Left, Center, Right, TopLeft, Top, TopRight, FillWidth,
             FillBottom, FillTop, Fill, FillHeight, FillLeft, FillRight);

// The transform of a UI element: a rectangle that is tied to its parent's by anchors. Lengths are UI units, y goes up.
// The object's position is the pivot.
//
// Reading a size or a corner first runs any pending text and layout work, so the result reflects what was set a line
// earlier.
class Rectangle : public Component, public Placer {
public:
    static constexpr bool ForWholeTree = true;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("anchor", &Rectangle::SetAnchor);
        member("anchorMin", &Rectangle::AnchorMin, &Rectangle::SetAnchorMin);
        member("anchorMax", &Rectangle::AnchorMax, &Rectangle::SetAnchorMax);
        member("pivot", &Rectangle::Pivot, &Rectangle::SetPivot);
        member("position", &Rectangle::AnchoredPosition, &Rectangle::SetAnchoredPosition);
        member("size", &Rectangle::SizeDelta, &Rectangle::SetSizeDelta);
        member("margins", &Rectangle::SetMargins);
        member("arranged", &Rectangle::IsArranged, &Rectangle::SetArranged);
    }

    // Two points of the parent, as fractions of its size.
    Vector2 AnchorMin() const { return _anchorMin; }
    Vector2 AnchorMax() const { return _anchorMax; }
    void SetAnchorMin(Vector2 share) { Set(_anchorMin, share); }
    void SetAnchorMax(Vector2 share) { Set(_anchorMax, share); }
    bool Stretches(Axis axis) const { return Along(_anchorMin, axis) != Along(_anchorMax, axis); }
    // The point of this rectangle that its position refers to, as a fraction of its size.
    Vector2 Pivot() const { return _pivot; }
    void SetPivot(Vector2 share) { Set(_pivot, share); }
    // Anchors and pivot in one, as most elements need them. Where it stretches it fills its parent from edge to edge.
    void SetAnchor(Anchor anchor);

    // The pivot's offset from its reference point between the anchors.
    Vector2 AnchoredPosition() const { return _position; }
    void SetAnchoredPosition(Vector2 position) { Set(_position, position); }
    // With z, the depth behind its parent.
    Vector3 AnchoredPosition3D() const { return {_position.x, _position.y, _depth}; }
    void SetAnchoredPosition3D(Vector3 position);
    // How much larger it is than the space between its anchors.
    Vector2 SizeDelta() const { return _sizeDelta; }
    void SetSizeDelta(Vector2 delta) { Set(_sizeDelta, delta); }
    // The offset of the lower left corner from the lower anchor, and of the upper right corner from the upper one.
    Vector2 OffsetMin() const;
    Vector2 OffsetMax() const;
    void SetOffsetMin(Vector2 offset);
    void SetOffsetMax(Vector2 offset);
    // How far the edges lie inside the anchors.
    void SetMargins(Edges margins);
    void CopyFrom(const Rectangle& other);
    // Whether a parent with a layout includes this one.
    bool IsArranged() const { return _isArranged; }
    void SetArranged(bool arranged);

    // The actual size.
    Vector2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    // Sets the width or the height; the anchors stay.
    void SetSize(Axis axis, float size);
    // Relative to the pivot.
    Rect Area() const;
    // In screen pixels, from the bottom left: the bottom left corner, then top left, top right and bottom right.
    std::array<Vector3, 4> Corners() const;
    bool Contains(Vector2 screenPoint) const;
    // Converts a screen point to local coordinates, relative to the pivot.
    Vector2 FromScreen(Vector2 screenPoint) const;
    // Where the other one is, in the same coordinates.
    Rect AreaOf(const Rectangle& other) const;

    // Notifies that the size has changed, once per frame, when the layout has settled.
    [[nodiscard]] Subscription OnResized(std::function<void()> listener);

    // Without running pending layout; for use by the layout itself.
    Vector2 CurrentSize() const;
    Rect CurrentArea() const;

protected:
    void OnMoved() override;
    void OnChildrenChanged() override { TellCanvas(); }

private:
    friend class Arranger;
    friend class Canvas;
    friend class CanvasPart;
    friend class CanvasPicture;
    friend class Layout;
    friend class ScreenCanvas;

    Vector3 PlaceInParent() override;
    void MoveInParent(Vector3 position) override;
    void Set(Vector2& value, Vector2 to);
    const Rectangle* Above() const;
    // Something in this element was added, removed or reordered.
    void TellCanvas() const;
    // Where the pivot is at position 0, from the parent's pivot.
    Vector2 Origin() const;
    void Measure() const;

    Vector2 _anchorMin{0.5f, 0.5f};
    Vector2 _anchorMax{0.5f, 0.5f};
    Vector2 _pivot{0.5f, 0.5f};
    Vector2 _position;
    Vector2 _sizeDelta{100, 100};
    float _depth = 0;
    bool _isArranged = true;

    mutable bool _measured = false;
    mutable Vector2 _size;
    mutable Vector2 _origin;

    Event<> _resized;
    Vector2 _toldSize;
    // What is active on this element.
    std::vector<Arranger*> _arrangers;
    std::vector<Ref<CanvasPart>> _parts;
    Ref<Canvas> _canvas;
};

}
