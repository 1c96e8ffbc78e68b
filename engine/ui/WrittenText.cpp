/*
 * Draws the marks of an edited text as a child of its label, and scrolls that label inside a
 * masking frame. Of() sets this up once per label and finds it again later. Show() sets the text
 * first, because scrolling needs the caret's place in the new layout, and then has the shape
 * rebuilt from the stored marks. Places and lines are read from the label's layout and share its
 * coordinates.
 */
#include "engine/ui/WrittenText.h"

#include <algorithm>

#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectMask.h"

namespace engine {

REGISTER_KIND(WrittenText);

namespace {

constexpr float LineWidth = 2;

struct Extent {
    float start;
    float end;
};

// How far to move a text so that its caret lies within the room, and none of that is left empty.
float Scrolled(float now, Extent room, Extent text, Extent caret) {
    // The caret counts as text, so that one standing beyond the last letter can be scrolled into
    // view as well.
    text = {std::min(text.start, caret.start), std::max(text.end, caret.end)};
    if (text.end - text.start <= room.end - room.start) return 0;
    // The caret comes first: in a room from 0 to 100, a caret from 130 to 132 turns a shift of 0
    // into -32. A caret larger than the room shows its start.
    now = std::max(std::min(now, room.end - caret.end), room.start - caret.start);
    // Then the gaps: a text from 0 to 200 allows shifts from -100 to 0, so -32 stays.
    return std::max(std::min(now, room.start - text.start), room.end - text.end);
}

// Puts the label into a frame of its size, beyond which it is not seen.
void Frame(Label& label) {
    SceneObject& object = label.Object();
    Rectangle& place = label.Element();
    Ref<SceneObject> frame = SceneObject::Create("frame", object.Parent());
    frame->SetOrder(object.Order());
    frame->Add<RectMask>();
    // Copied before the label's own anchors are overwritten below, so that the frame stands where
    // the label stood.
    frame->Get<Rectangle>()->CopyFrom(place);
    object.SetParent(frame, Placing::KeepLocal);
    place.SetAnchor(Anchor::Fill);
    place.SetAnchoredPosition({});
}

}

Ref<WrittenText> WrittenText::Of(Label& label) {
    // Inactive marks are found too; otherwise hidden ones would get a second frame and a second
    // set.
    if (Ref<WrittenText> found = label.Object().Find<WrittenText>(Search::WithInactive)) return found;
    Frame(label);
    Ref<WrittenText> added = SceneObject::Create("marks", &label.Object())->Add<WrittenText>();
    added->Element().SetAnchor(Anchor::Fill);
    // The marks cover the whole label and must not take touches themselves.
    added->touchable = false;
    return added;
}

void WrittenText::Show(const std::string& text, const Marks& marks) {
    _marks = marks;
    Text().SetText(text);
    Scroll();
    MarkShapeStale();
}

void WrittenText::ShowCaret(bool shown) {
    // Only a change costs a new shape, so repeating the same state is cheap.
    if (std::exchange(_caretShown, shown) != shown) MarkShapeStale();
}

size_t WrittenText::PositionAt(Vector2 screenPoint) const {
    return Text().Placed().PositionAt(Text().Element().FromScreen(screenPoint));
}

size_t WrittenText::PositionBeside(size_t position, Vector2 distance) const {
    Rect caret = Text().Placed().CaretAt(position);
    // Measured from the middle of the caret's height, so that an offset of one line lands well
    // inside the neighbouring line, not on its edge.
    return Text().Placed().PositionAt(Vector2{caret.x, caret.y + caret.height / 2} + distance);
}

float WrittenText::LineHeight() const {
    return Text().Placed().CaretAt(0).height;
}

Rect WrittenText::CaretPlace() const {
    Rect caret = Text().Placed().CaretAt(_marks.caret);
    const Matrix& world = Text().Object().World();
    // Two opposite corners are converted, so that the label's scale goes into the size as well as
    // the place.
    Vector3 foot = world.Point({caret.x, caret.y, 0});
    Vector3 head = world.Point({caret.x + LineWidth, caret.y + caret.height, 0});
    return {foot.x, foot.y, head.x - foot.x, head.y - foot.y};
}

void WrittenText::BuildShape(Shape& shape) {
    // Later quads cover earlier ones, so the selection comes first and the caret last.
    for (const Rect& line : Cover(_marks.selected)) shape.Add(line, {}, GetColor());
    for (const Rect& line : Cover(_marks.composed)) {
        shape.Add({line.x, line.y, line.width, LineWidth}, {}, Text().GetColor());
    }
    if (!_caretShown) return;
    Rect caret = Text().Placed().CaretAt(_marks.caret);
    shape.Add({caret.x, caret.y, LineWidth, caret.height}, {}, Text().GetColor());
}

Label& WrittenText::Text() const {
    // Looked up at each call; there has to be a label above, which Of() provides.
    return *Object().FindAbove<Label>();
}

void WrittenText::Scroll() {
    Rectangle& place = Text().Element();
    // The label fills its frame, so its own area has the size of the visible room.
    Rect room = place.Area();
    Rect caret = Text().Placed().CaretAt(_marks.caret);
    const std::vector<TextLayout::Line>& lines = Text().Placed().Lines();
    // Starts at the caret and grows to the widest line on either side.
    Extent width{caret.x, caret.x};
    for (const TextLayout::Line& line : lines) {
        width = {std::min(width.start, line.left), std::max(width.end, line.left + line.width)};
    }
    // The y axis points up, so the last line's bottom is the start. The layout must have at least
    // one line.
    Extent height{lines.back().bottom, lines.front().top};

    Vector2 moved = place.AnchoredPosition();
    moved.x = Scrolled(moved.x, {room.x, room.x + room.width}, width, {caret.x, caret.x + LineWidth});
    moved.y = Scrolled(moved.y, {room.y, room.y + room.height}, height, {caret.y, caret.y + caret.height});
    // A single line stands where its alignment wants it, even if the room is too low.
    if (lines.size() == 1) moved.y = 0;
    place.SetAnchoredPosition(moved);
}

std::vector<Rect> WrittenText::Cover(const Range& range) const {
    std::vector<Rect> covered;
    const TextLayout& layout = Text().Placed();
    for (const TextLayout::Line& line : layout.Lines()) {
        // The first test skips an empty range and lines that end before the range; the second
        // skips lines that begin after it.
        if (range.start >= std::min(range.end, line.end) || line.start >= range.end) continue;
        // The caret at the end of a line that is broken stands on the next one.
        bool endsHere = range.end < line.end || &line == &layout.Lines().back();
        float left = range.start <= line.start ? line.left : layout.CaretAt(range.start).x;
        float right = endsHere ? layout.CaretAt(range.end).x : line.left + line.width;
        covered.push_back({left, line.bottom, right - left, line.top - line.bottom});
    }
    return covered;
}

}
