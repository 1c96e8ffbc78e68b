/*
 * Turns what an MObject shows into lines of text, draws these as rows and opens a further window
 * for a touched one. Refresh rebuilds the lines, and ItemCount and DrawItem rely on its result.
 * Members get a line each unless the style hides them, while a collection gets lines just for the
 * entries around the scroll position, with _firstLine to map rows to lines. A line keeps texts and
 * a path to its part, since the value itself is only valid while it is visited.
 */
#include "client/tools/devkit/inspector/MMemberScrollView.h"

#include <algorithm>
#include <iterator>
#include <limits>
#include <memory>
#include <utility>

#include "client/tools/devkit/inspector/MEditWindow.h"
#include "client/tools/devkit/inspector/MInstanceMemberInfoEditItem.h"
#include "client/tools/devkit/inspector/MInstanceWindow.h"
#include "engine/base/Unicode.h"
#include "engine/object/ComponentKind.h"
#include "engine/text/Markup.h"

namespace vanta {
namespace {

using Skin = VArevorSkinManager;

constexpr float MemberHeight = 26;
constexpr float MemberNameWidth = 150;
constexpr float MemberIconSize = 16;
constexpr float MemberIconGap = 4;

// Scene objects show them apart.
constexpr std::string_view ComponentsMember = "Components";

// Gathers the field names of the other kinds that fit the component. For anything but a component
// the result is empty, so nothing counts as inherited there. A name that the component's own kind
// shares with one of those kinds does count.
std::set<std::string, std::less<>> FindInherited(const MObject& object) {
    std::set<std::string, std::less<>> names;
    auto* component = dynamic_cast<Component*>(object.Object().Get());
    if (!component) return names;
    for (const ComponentKind* kind : ComponentKind::All()) {
        if (kind->Type() == component->Kind().Type() || !kind->Fits(*component)) continue;
        for (const auto& field : kind->Fields()) names.insert(field->Name());
    }
    return names;
}

// As plain text. A longer one would not fit on any screen.
std::string ShownValue(AnyValue value) {
    constexpr size_t Most = 300;
    std::string text = ValueText(value);
    // Cut before escaping, so that the cut cannot split an escaped character.
    if (text.size() > Most) text = Utf16View(text).Sub(0, Most);
    return EscapeMarkup(text);
}

}

MMemberScrollView::MMemberScrollView(const MInstanceItem& item)
    : MDragableScrollView(MemberHeight, Skin::darkGrayColor), _item(item) {}

void MMemberScrollView::Refresh() {
    constexpr int MostInView = 100;
    _lines.clear();
    _firstLine = 0;
    if (IsCollection(_item.instance.Type())) {
        // With rows 26 high and a scroll position of 5200, row 200 is at the top, so entries 150
        // to 349 get lines. Near the start the lower bound is held at 0.
        _firstLine = std::max(static_cast<int>(scrollPosition.y / itemHeight) - MostInView / 2, 0);
        AddEntries(_item.instance, _firstLine, _firstLine + 2 * MostInView);
    } else {
        AddMembers();
    }
}

void MMemberScrollView::AddMembers() {
    std::vector<Line> fields;
    std::vector<Line> properties;
    _item.instance.VisitMembers([&](const MMember& member) {
        // Two lists are filled first, as the visit may mix fields and properties, which are shown
        // under separate headings.
        if (IsShown(member)) (member.isProperty ? properties : fields).push_back(MakeLine(_item.instance, member));
    });
    for (auto [heading, members] : {std::pair("Fields", &fields), std::pair("Properties", &properties)}) {
        if (members->empty()) continue;
        _lines.push_back({.value = heading});
        std::ranges::move(*members, std::back_inserter(_lines));
    }
    if (_item.instance.Type() != ObjectType::SCENE_OBJECT) return;
    _lines.push_back({.value = std::string(ComponentsMember)});
    // All components get a line, so _firstLine can stay 0 and ItemCount can go by the number of
    // lines.
    AddEntries(_item.instance.Part(ComponentsMember), 0, std::numeric_limits<int>::max());
}

void MMemberScrollView::AddEntries(const MObject& list, int first, int end) {
    _entryCount = 0;
    list.VisitMembers([&](const MMember& entry) {
        // Entries outside the range are counted too, because ItemCount needs the full number for a
        // collection.
        int index = _entryCount++;
        if (index < first || index >= end) return;
        // The part is made from the bare index or key, which its path needs. The brackets are
        // added afterwards and are for display alone.
        Line& line = _lines.emplace_back(MakeLine(list, entry));
        line.name = "[" + line.name + "]";
    });
}

MMemberScrollView::Line MMemberScrollView::MakeLine(const MObject& owner, const MMember& member) {
    Line line{.name = std::string(member.name),
              .value = ShownValue(member.value),
              .part = owner.Part(member.name),
              .isProperty = member.isProperty};
    // A kind that can be read from text opens the editor, even if this member cannot be changed.
    // Others open an inspector if they refer to an object or have parts of their own. A null
    // reference does neither and stays Ignored.
    const ValueKind& kind = *member.value.kind;
    if (kind.read) {
        line.touch = member.change ? Touch::Edits : Touch::Reads;
    } else if (kind.target(member.value.value) || (kind.shape != ValueShape::Single && line.value != "null")) {
        line.touch = Touch::Inspects;
    }
    return line;
}

bool MMemberScrollView::IsShown(const MMember& member) {
    const MInstanceWindowStyle& style = _item.instanceWindowStyle;
    // AddMembers appends the components under their own heading, so the member itself is left out.
    if (member.name == ComponentsMember && _item.instance.Type() == ObjectType::SCENE_OBJECT) return false;
    if (!_inherited) _inherited = FindInherited(_item.instance);
    if (style.visibleDeclareOnly && _inherited->contains(member.name)) return false;
    // The toggle for public members affects fields alone; properties are shown either way.
    return member.isProperty || style.visiblePublic;
}

int MMemberScrollView::ItemCount() const {
    return IsCollection(_item.instance.Type()) ? _entryCount : static_cast<int>(_lines.size());
}

void MMemberScrollView::DrawItem(int index, Rect area) {
    // With _firstLine at 150, row 160 is place 10. Rows without a line, above or below the range,
    // stay blank.
    size_t place = static_cast<size_t>(index - _firstLine);
    if (index < _firstLine || place >= _lines.size()) return;
    const Line& line = _lines[place];
    area.height -= 2;
    if (line.name.empty()) return Gui::Label(line.value, Skin::Style("WhiteBoldLabel"), {area.width, area.height});
    const GuiStyle style = Skin::Style("LogLabel");
    bool isPressed = false;
    if (line.touch == Touch::Ignored) {
        Gui::Fill(area, Skin::grayColor);
    } else {
        // The button spans the whole row and is drawn first, so that the icons and texts lie on
        // top of it.
        isPressed =
            Gui::ImageButton(line.name, nullptr, {area.width, area.height}, {}, style.With(Skin::lightGrayColor));
        Gui::MoveTo({area.width - MemberIconSize - MemberIconGap, area.y + MemberIconGap});
        Gui::Image(TouchIcon(line.touch), {MemberIconSize, MemberIconSize}, Skin::ButtonColor);
    }
    Gui::MoveTo({MemberIconGap, area.y + MemberIconGap});
    Gui::Image(Skin::Icon(line.isProperty ? "Property" : "PublicField"), {MemberIconSize, MemberIconSize},
               Skin::SkyColor);
    constexpr float NameLeft = MemberIconSize + 2 * MemberIconGap;
    Gui::MoveTo({NameLeft, area.y});
    Gui::Label(line.name, style, {MemberNameWidth, area.height});
    constexpr float ValueLeft = NameLeft + MemberNameWidth;
    Gui::MoveTo({ValueLeft, area.y});
    Gui::Label(line.value, style, {area.width - ValueLeft - NameLeft, area.height});
    // Handled after the row is drawn, and not during a drag, so that scrolling with a finger on a
    // row opens nothing.
    if (isPressed && !isDrag()) Press(line);
}

std::shared_ptr<Texture> MMemberScrollView::TouchIcon(Touch touch) {
    return Skin::Icon(touch == Touch::Edits ? "pen" : touch == Touch::Reads ? "eye_on" : "magnifire_on");
}

void MMemberScrollView::Press(const Line& line) {
    if (line.touch == Touch::Inspects) {
        // Target follows a reference to its object, so the new inspector no longer depends on the
        // path that led there. Lists and records keep their path.
        MInstanceWindow::ShowWindow(
            {.instance = line.part.Target(), .alias = _item.alias, .instanceWindowStyle = _item.instanceWindowStyle});
    } else {
        MEditWindow::ShowWindow(std::make_unique<MInstanceMemberInfoEditItem>(line.part));
    }
}

}
