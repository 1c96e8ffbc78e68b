#pragma once

#include <vector>

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasMesh.h"
#include "engine/ui/FadeGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/Surrounding.h"

namespace engine {

// The draw list of a canvas, from back to front.
class CanvasPicture {
public:
    // Traverses the elements of a canvas, stopping at nested canvases.
    void Collect(Canvas& canvas);
    // For the parts of the element that is being visited. Masks and groups act on all of it and on its descendants.
    void Add(Graphic& graphic) { _items.push_back({.graphic = &graphic}); }
    void Within(RectMask& mask) { OwnFilter().mask = &mask; }
    void Within(FadeGroup& group) { OwnFilter().group = &group; }

    Ref<SceneObject> HitTest(Vector2 screenPoint) const;

    // Builds what Draw draws. False when something moves, and this has to be done again in the next frame.
    bool Build(const Surrounding& surrounding);
    const Surrounding& BuiltFor() const { return _filters.front().result; }
    void Draw(const ShaderValues& frame);

private:
    // The first one holds the state inherited from outside the canvas.
    struct Filter {
        int above = -1;
        Ref<RectMask> mask;
        Ref<FadeGroup> group;
        Surrounding result;
    };
    // A graphic, or another canvas.
    struct Item {
        Ref<Graphic> graphic;
        Ref<Canvas> canvas;
        int filter = 0;
    };
    // A canvas in its place among the draw calls of this one.
    struct Nested {
        Ref<Canvas> canvas;
        Surrounding surrounding;
        int drawCallsBefore;
    };

    void Visit(const SceneObject& object, int filter);
    // Returns the filter that applies to the children.
    int AskParts(const Rectangle& element, int filter);
    Filter& OwnFilter();
    void Apply(Filter& filter) const;
    bool IsOpen(int filter, Vector2 screenPoint) const;
    bool AddToMesh(Graphic& graphic, const Surrounding& surrounding);

    Ref<Canvas> _canvas;
    std::vector<Filter> _filters;
    std::vector<Item> _items;
    std::vector<Nested> _nested;
    // Of the element that is being visited, and of its parent.
    int _filter = 0;
    int _filterAbove = 0;
    CanvasMesh _mesh;
};

}
