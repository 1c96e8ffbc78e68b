/*
 * Flattens the hierarchy below a canvas into a list of items in draw order, each pointing to a
 * filter that combines the masks and fade groups around it. Collect fills both lists and has to
 * run before Build, which writes the inherited state into the first filter, resolves the others
 * and fills the mesh. Draw then replays the mesh and draws nested canvases in between. HitTest
 * needs only what Collect gathered, and goes through it from the front.
 */
#include "engine/ui/CanvasPicture.h"

#include "engine/object/SceneObject.h"

namespace engine {

void CanvasPicture::Collect(Canvas& canvas) {
    _canvas = &canvas;
    _filters.assign(1, {});
    _items.clear();
    Visit(canvas.Object(), 0);
}

void CanvasPicture::Visit(const SceneObject& object, int filter) {
    // An object without one only holds others together.
    if (const Rectangle* element = object.Get<Rectangle>().Get()) {
        // The subtree of another canvas stays with that canvas and takes a single item here.
        if (element->_canvas && element->_canvas != _canvas) {
            _items.push_back({.canvas = element->_canvas, .filter = filter});
            return;
        }
        filter = AskParts(*element, filter);
    }
    for (size_t i = 0; i < object.ChildCount(); ++i) {
        const SceneObject& child = *object.Child(i);
        if (child.IsActive()) Visit(child, filter);
    }
}

int CanvasPicture::AskParts(const Rectangle& element, int filter) {
    size_t first = _items.size();
    // Being equal, they tell OwnFilter that this element has no filter yet.
    _filter = _filterAbove = filter;
    for (const Ref<CanvasPart>& part : element._parts) {
        if (!part) continue;
        part->_canvas = _canvas;
        part->Join(*this);
    }
    // A mask may join after a graphic of the same element, so the items get their filter once all
    // parts have been asked.
    for (size_t i = first; i < _items.size(); ++i) _items[i].filter = _filter;
    return _filter;
}

// The first mask or group of an element adds a filter; a second one shares it. Elements without
// either use that of their parent. The reference holds only until the next filter is added.
CanvasPicture::Filter& CanvasPicture::OwnFilter() {
    if (_filter == _filterAbove) {
        _filter = static_cast<int>(_filters.size());
        _filters.push_back({.above = _filterAbove});
    }
    return _filters[_filter];
}

Ref<SceneObject> CanvasPicture::HitTest(Vector2 screenPoint) const {
    for (size_t i = _items.size(); i-- > 0;) {
        const Item& item = _items[i];
        if (item.canvas) {
            if (!IsOpen(item.filter, screenPoint)) continue;
            if (Ref<SceneObject> hit = item.canvas->HitTest(screenPoint)) return hit;
        } else if (item.graphic && item.graphic->IsTouchedAt(screenPoint) && IsOpen(item.filter, screenPoint)) {
            return &item.graphic->Object();
        }
    }
    return {};
}

bool CanvasPicture::IsOpen(int filter, Vector2 screenPoint) const {
    for (; filter >= 0; filter = _filters[filter].above) {
        const auto& [above, mask, group, result] = _filters[filter];
        if (group && !group->touchable) return false;
        if (mask && !mask->Element().Contains(screenPoint)) return false;
    }
    return true;
}

bool CanvasPicture::Build(const Surrounding& surrounding) {
    _filters.front().result = surrounding;
    // Those above come first.
    for (size_t i = 1; i < _filters.size(); ++i) Apply(_filters[i]);
    _mesh.Clear();
    _nested.clear();
    bool rests = true;
    for (const Item& item : _items) {
        if (item.canvas) {
            // With 3 draw calls before a nested canvas and 5 in all, Draw shows the first 3, then
            // that canvas, then the other 2.
            _nested.push_back({item.canvas, _filters[item.filter].result, _mesh.Cut()});
        } else if (item.graphic) {
            // Unlike &&, this still adds the graphics that follow a moving one.
            rests &= AddToMesh(*item.graphic, _filters[item.filter].result);
        }
    }
    _mesh.Finish();
    return rests;
}

void CanvasPicture::Apply(Filter& filter) const {
    filter.result = _filters[filter.above].result;
    // Alphas multiply on the way down: 0.5 inside 0.5 gives 0.25.
    if (filter.group) filter.result.alpha *= filter.group->Alpha();
    if (!filter.mask) return;
    Rect area = ScreenPlace(filter.mask->Object().World()).Around(filter.mask->Element().CurrentArea());
    filter.result.open = filter.result.open.Common(area);
}

bool CanvasPicture::AddToMesh(Graphic& graphic, const Surrounding& surrounding) {
    Color tint = graphic.Factor();
    tint.a *= surrounding.alpha;
    bool isSeen = graphic.GetMaterial() || tint.a * graphic.GetColor().a > 0;
    // One that fades in from an alpha of 0 is not drawn yet, but has to ask for another frame, or
    // it would never appear.
    if (!isSeen || graphic.IsBlank()) return !graphic.IsFading();
    ScreenPlace place(graphic.Object().World());
    bool rests = graphic.UpdateShape(place, surrounding.pixelsPerUnit);
    _mesh.Add(graphic._shape, place, {tint, graphic.GetMaterial(), surrounding.open, rests});
    return rests && !graphic.IsFading();
}

void CanvasPicture::Draw(const ShaderValues& frame) {
    int drawn = 0;
    for (const Nested& nested : _nested) {
        _mesh.Draw(drawn, nested.drawCallsBefore, frame);
        drawn = nested.drawCallsBefore;
        if (nested.canvas) nested.canvas->Draw(nested.surrounding, frame);
    }
    _mesh.Draw(drawn, _mesh.Cut(), frame);
}

}
