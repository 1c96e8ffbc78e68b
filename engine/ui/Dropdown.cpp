/*
 * Keeps an index into a list of texts, and builds the open list anew each time from inactive
 * originals. Open puts a cover on a canvas further up, and on it a copy of the list with one
 * toggle for each entry. A choice closes the list before it sets the value. The cover also serves
 * as the mark of being open, so Close may be called at any time.
 */
#include "engine/ui/Dropdown.h"

#include <algorithm>
#include <utility>

#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScreenCanvas.h"
#include "engine/ui/Toggle.h"

namespace engine {

REGISTER_KIND(Dropdown);

namespace {

// The outermost canvas on that of the screen, so that the list covers its window, but nothing on canvases in front.
Ref<SceneObject> CanvasFor(const SceneObject& object) {
    Ref<SceneObject> outermost;
    for (Ref<SceneObject> above = object.Parent(); above; above = above->Parent()) {
        Ref<Canvas> canvas = above->Get<Canvas>();
        if (!canvas) continue;
        // The nearest canvas is taken first, and one further up replaces it unless that is a
        // ScreenCanvas. From a window's canvas on the screen canvas, the window's is returned.
        if (!outermost || !dynamic_cast<ScreenCanvas*>(canvas.Get())) outermost = above;
    }
    return outermost;
}

}

void Dropdown::SetEntries(std::vector<std::string> entries) {
    // An open list would still show the old entries.
    Close();
    _entries = std::move(entries);
    SetValueSilently(_value);
}

void Dropdown::SetValue(int index) {
    int before = _value;
    SetValueSilently(index);
    // Compared after clamping: with three entries and a value of 2, setting 9 raises nothing.
    if (_value != before) Changed(_value);
}

void Dropdown::SetValueSilently(int index) {
    // Without entries the upper bound would be -1, below the lower one, which clamp does not
    // allow; so it is at least 0.
    _value = std::clamp(index, 0, std::max(static_cast<int>(_entries.size()) - 1, 0));
    if (caption) caption->SetText(_entries.empty() ? "" : _entries[static_cast<size_t>(_value)]);
}

void Dropdown::Open() {
    Ref<SceneObject> canvas = CanvasFor(Object());
    if (IsOpen() || !list || !canvas || _entries.empty() || !IsActiveAndEnabled()) return;
    _cover = SceneObject::Create("dropdown", canvas);
    _cover->SetLayer(Object().Layer());
    // A plain Graphic draws nothing but takes touches, here over the whole canvas.
    _cover->Add<Graphic>()->Element().SetAnchor(Anchor::Fill);
    _cover->Add<Button>()->Clicked.Add([this] { Close(); });

    _openList = SceneObject::Copy(&list->Object(), _cover)->Get<Rectangle>();
    Ref<Toggle> original = _openList->Object().Find<Toggle>(Search::WithInactive);
    for (size_t i = 0; original && i < _entries.size(); ++i) AddEntry(*original, static_cast<int>(i));
    _openList->Object().SetActive(true);
    PlaceList();
}

void Dropdown::Close() {
    if (Ref<SceneObject> cover = std::exchange(_cover, nullptr)) cover->Destroy();
}

void Dropdown::OnClick(PointerEvent&) {
    if (IsInteractable()) Open();
}

void Dropdown::OnEarlyFrame() {
    if (IsOpen() && Input::Instance().TakeKey(Key::Escape)) Close();
}

void Dropdown::OnLateFrame() {
    if (IsOpen()) PlaceList();
}

void Dropdown::OnDisabled() {
    // The cover hangs below the canvas, not below this control, and would stay when the control
    // goes.
    Close();
    Control::OnDisabled();
}

void Dropdown::AddEntry(Toggle& original, int index) {
    Ref<Toggle> entry = SceneObject::Copy(&original.Object(), original.Object().Parent())->Get<Toggle>();
    if (Ref<Label> label = entry->Object().Find<Label>(Search::WithInactive)) {
        label->SetText(_entries[static_cast<size_t>(index)]);
    }
    // Set before the handler is added, and silently, so that marking the current entry is not
    // taken for a choice.
    entry->SetOnSilently(index == _value);
    entry->Changed.Add([this, index](bool) {
        Close();
        SetValue(index);
    });
    entry->Object().SetActive(true);
    if (onShowEntry) onShowEntry(entry->Object(), index);
}

// Below the control, as wide as that; above it where there is no room below, and over it where there is none either.
void Dropdown::PlaceList() {
    const Rectangle& cover = *_cover->Get<Rectangle>();
    Rect area = cover.Area();
    Rect control = cover.AreaOf(Element());
    float above = control.y + control.height;
    _openList->SetSize(Axis::Horizontal, control.width);
    bool fitsBelow = control.y - _openList->Height() >= area.y;
    bool fitsAbove = above + _openList->Height() <= area.y + area.height;
    // The pivot is the list's upper edge when it hangs below, else its lower one. With a cover
    // from -300 to 300, a control from -250 to -210 and a list 120 high, -370 is too low, so the
    // list stands on -210 and ends at -90.
    _openList->SetPivot({0.5f, fitsBelow ? 1.0f : 0.0f});
    _openList->SetAnchoredPosition({control.x + control.width / 2, fitsBelow ? control.y : fitsAbove ? above : area.y});
}

}
