/*
 * Builds the widgets on Dear ImGui, taking sizes in units that the current scale turns into
 * pixels. What applies to the coming widget is shared in "next", which the scope types change when
 * constructed and restore when destroyed, so they must end in the reverse order of their
 * beginning. A widget first calls GoOn to move to its place, then submits its item, and finally
 * marks the place as used, mostly through Note. Several helpers ask the library about the item
 * submitted last, so they have to follow it directly.
 */
#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include <imgui.h>
#include <imgui_internal.h>
#include <imgui_stdlib.h>

#include "engine/graphics/Texture.h"
#include "engine/gui/Gui.h"
#include "engine/gui/GuiFonts.h"
#include "engine/gui/GuiPicture.h"
#include "engine/gui/GuiText.h"

namespace engine {

const GuiStyle Gui::ButtonStyle{.background = {0.25f, 0.25f, 0.25f, 1}, .alignment = Alignment::Center};
const GuiStyle Gui::FieldStyle{.background = {0.2f, 0.2f, 0.2f, 1}};

namespace {

constexpr float DisabledOpacity = 0.5f;
constexpr ImGuiWindowFlags OverlayFlags = ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoBackground |
                                          ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoBringToFrontOnFocus |
                                          ImGuiWindowFlags_NoFocusOnAppearing | ImGuiWindowFlags_NoNav;

// What holds for the widget that comes next.
struct {
    // Pixels for each unit: at 1.5, a width of 4 becomes 6.
    float scale = 1;
    // Whether widgets follow each other to the right rather than downwards.
    bool isRow = false;
    // Its place is set already.
    bool isPlaced = true;
    // Widgets that are not enabled are drawn at half their opacity and do not react.
    bool isEnabled = true;
    // Whether the widgets stand on the overlay, where each one that takes touches has to add its
    // own cover.
    bool isOnOverlay = false;
} next;

ImVec2 ToPixels(Vector2 units) {
    return {units.x * next.scale, units.y * next.scale};
}
Vector2 ToUnits(ImVec2 pixels) {
    return {pixels.x / next.scale, pixels.y / next.scale};
}

// Brings in the opacity of a disabled widget: an alpha of 0.8 becomes 0.4.
ImU32 ToNumber(Color color) {
    float opacity = next.isEnabled ? 1 : DisabledOpacity;
    return ImGui::ColorConvertFloat4ToU32({color.r, color.g, color.b, color.a * opacity});
}

// Moves on to where the next widget stands.
void GoOn() {
    // The library itself goes on below, so a row has to ask for the same line. Not at a place
    // already set, though: SameLine would go back beside the previous item.
    if (next.isRow && !next.isPlaced) ImGui::SameLine();
    next.isPlaced = true;
}

// To be asked before the item is submitted, since that moves the cursor on.
Rect PlaceOf(ImVec2 size) {
    ImVec2 corner = ImGui::GetCursorScreenPos();
    return {corner.x, corner.y, size.x, size.y};
}

// Of the window that is being drawn, in pixels.
Rect WindowPlace() {
    ImVec2 corner = ImGui::GetWindowPos();
    ImVec2 size = ImGui::GetWindowSize();
    return {corner.x, corner.y, size.x, size.y};
}

void FillArea(Rect area, Color color) {
    if (color.a <= 0) return;
    ImVec2 end{area.x + area.width, area.y + area.height};
    ImGui::GetWindowDrawList()->AddRectFilled({area.x, area.y}, end, ToNumber(color), 2 * next.scale);
}

// Speaks of the item submitted last. With a grey of 0.25, a pressed one gets 0.175 and one under
// the pointer 0.3625. The press is looked at first, since the pointer is usually over a pressed
// item too.
Color StateOf(Color color, bool isOn) {
    constexpr Color White;
    constexpr Color Black{0, 0, 0, 1};
    float opacity = color.a;
    if (isOn) color = Lerp(color, {0.3f, 0.7f, 0.3f, 1}, 0.5f);
    if (ImGui::IsItemActive()) {
        color = Lerp(color, Black, 0.3f);
    } else if (ImGui::IsItemHovered()) {
        color = Lerp(color, White, 0.15f);
    }
    // The mixing has changed the alpha as well, so that a transparent background would become
    // visible.
    color.a = opacity;
    return color;
}

// Of the library's own widgets.
class OwnLook {
public:
    OwnLook(const GuiStyle& style, float height, GuiFonts& fonts) {
        float size = style.fontSize * next.scale;
        ImGui::PushFont(fonts.Find(size, style.bold));
        // The library makes a field as high as its font and both paddings, so these fill up the
        // wanted height: 30 units at a scale of 2, with a font of 26 pixels, leave 17 above and
        // below. A height smaller than the font leaves none.
        ImGui::PushStyleVar(ImGuiStyleVar_FramePadding,
                            ImVec2(style.padding * next.scale, std::max(height * next.scale - size, 0.0f) / 2));
        ImGui::PushStyleVar(ImGuiStyleVar_Alpha, next.isEnabled ? 1 : DisabledOpacity);
        ImGui::PushStyleColor(ImGuiCol_Text, ToNumber(style.text));
        ImGui::PushStyleColor(ImGuiCol_FrameBg, ToNumber(style.background));
    }
    ~OwnLook() {
        // The numbers must match what the constructor has pushed, or later widgets inherit this
        // look.
        ImGui::PopStyleColor(2);
        ImGui::PopStyleVar(2);
        ImGui::PopFont();
    }
};

}

// To be called right after the item, whose rectangle it reads. It records the text with its area
// in pixels, and makes the next widget move on.
void Gui::Note(std::string_view text, Touch touch) {
    ImVec2 corner = ImGui::GetItemRectMin();
    ImVec2 size = ImGui::GetItemRectSize();
    Rect area{corner.x, corner.y, size.x, size.y};
    Instance()._showing.push_back({std::string(text), area});
    if (touch == Touch::Taken && next.isOnOverlay) AddCover(area);
    next.isPlaced = false;
}

// Replaces the scale around it and does not multiply the two: 2 within 3 is 2. The library's
// spacing is in pixels and has to be set along with it.
Gui::Scale::Scale(float scale) : _before(std::exchange(next.scale, scale)) {
    constexpr Vector2 Spacing{4, 3};
    ImGui::PushStyleVar(ImGuiStyleVar_ItemSpacing, ImVec2(Spacing.x * scale, Spacing.y * scale));
}
Gui::Scale::~Scale() {
    ImGui::PopStyleVar();
    next.scale = _before;
}

Gui::Flow::Flow(Direction direction) : _wasRow(next.isRow) {
    // Comes before the direction changes, because the flow itself takes its place in the direction
    // of what is around it.
    GoOn();
    next.isRow = direction == Direction::Right;
}
Gui::Flow::~Flow() {
    next.isRow = _wasRow;
    // What follows has to step past the flow, even if nothing was put into it.
    next.isPlaced = false;
}

Gui::Row::Row() {
    // The library treats a group as a single item, so what comes next stands beside or below all
    // of it.
    ImGui::BeginGroup();
}
Gui::Row::~Row() {
    ImGui::EndGroup();
}

Gui::Column::Column() {
    ImGui::BeginGroup();
}
Gui::Column::~Column() {
    ImGui::EndGroup();
}

Gui::Window::Window(std::string_view title, Rect area, WindowKind kind, const GuiStyle& style) {
    // A fixed window is put back in every frame. The others get their place when they appear, and
    // the player may move them afterwards.
    ImGuiCond when = kind == WindowKind::Fixed ? ImGuiCond_Always : ImGuiCond_Appearing;
    ImGui::SetNextWindowPos(ToPixels({area.x, area.y}), when);
    ImGui::SetNextWindowSize(ToPixels({area.width, area.height}), when);
    ImGuiWindowFlags flags = ImGuiWindowFlags_NoCollapse | ImGuiWindowFlags_NoSavedSettings;
    if (kind != WindowKind::Titled) flags |= ImGuiWindowFlags_NoDecoration;
    if (kind == WindowKind::Fixed) flags |= ImGuiWindowFlags_NoMove;
    // An alpha of 0 counts as no background given, and gets the usual dark one.
    Color behind = style.background.a > 0 ? style.background : Color{0.09f, 0.09f, 0.09f, 0.95f};
    ImGui::PushStyleColor(ImGuiCol_WindowBg, ToNumber(behind));
    Instance()._fonts->Notice(title);
    // PushFont would belong to the window around it.
    ImFont* before = ImGui::GetFont();
    // Begin draws the title with whatever font is current, so this one is set for that call alone.
    ImGui::SetCurrentFont(Instance()._fonts->Find(style.fontSize * next.scale, true));
    ImGui::Begin(std::string(title).c_str(), nullptr, flags);
    ImGui::SetCurrentFont(before);
    ImGui::PopStyleColor();
    Rect place = WindowPlace();
    AddCover(place);
    // Where the window really is, in units, which differs from the requested area once the player
    // has moved it.
    _area = {place.x / next.scale, place.y / next.scale, place.width / next.scale, place.height / next.scale};
    next.isPlaced = true;
}
Gui::Window::~Window() {
    // The library wants an End for each Begin, even where Begin reports that nothing is visible.
    ImGui::End();
}

bool Gui::Window::IsDoubleClicked() const {
    return ImGui::IsWindowHovered() && ImGui::IsMouseDoubleClicked(ImGuiMouseButton_Left);
}

Gui::Overlay::Overlay() : _wasOverlay(std::exchange(next.isOnOverlay, true)) {
    // Covers the whole display but adds no cover for itself, unlike Window. Note does so for
    // single widgets instead, as long as isOnOverlay is set.
    ImGui::SetNextWindowPos({0, 0});
    ImGui::SetNextWindowSize(ImGui::GetIO().DisplaySize);
    ImGui::Begin("##overlay", nullptr, OverlayFlags);
    next.isPlaced = true;
}
Gui::Overlay::~Overlay() {
    ImGui::End();
    next.isOnOverlay = _wasOverlay;
}

Gui::Id::Id(int number) {
    ImGui::PushID(number);
}
Gui::Id::Id(const void* thing) {
    ImGui::PushID(thing);
}
Gui::Id::Id(std::string_view name) {
    // Both ends are given, since a view need not end with a zero.
    ImGui::PushID(name.data(), name.data() + name.size());
}
Gui::Id::~Id() {
    ImGui::PopID();
}

// Keeps the caller's position and the library's scrolling in step, whichever of them has changed.
// The position is held by reference and read again at the end, so it must outlive this object.
Gui::Scroll::Scroll(std::string_view name, Vector2 size, Vector2& position, Color background) : _position(position) {
    ImGui::PushStyleColor(ImGuiCol_ChildBg, ToNumber(background));
    // A finger moves its contents, and not the window around it.
    constexpr ImGuiWindowFlags Flags = ImGuiWindowFlags_HorizontalScrollbar | ImGuiWindowFlags_NoMove;
    ImGui::BeginChild(std::string(name).c_str(), ToPixels(size), false, Flags);
    ImGui::PopStyleColor();
    _size = ToUnits(ImGui::GetWindowSize());
    ImGuiStorage& kept = *ImGui::GetStateStorage();
    // Kept by the library with the child window, since this object lasts for a single frame. It
    // changes only on a new press, so a drag that began elsewhere does not scroll here.
    bool* isPressed = kept.GetBoolRef(ImGui::GetID("pressed"));
    if (ImGui::IsMouseClicked(ImGuiMouseButton_Left)) {
        // Not beneath another window, and not on its scroll bars.
        *isPressed = ImGui::IsWindowHovered(ImGuiHoveredFlags_AllowWhenBlockedByActiveItem) &&
                     ImGui::GetCurrentWindow()->InnerRect.Contains(ImGui::GetMousePos());
    }
    // Copied at once: adding another value to the storage may move it and leave the pointer
    // dangling.
    _isPressed = *isPressed;
    // What it was when the caller last saw it. If the caller has not changed it since, the player may have.
    float* left = kept.GetFloatRef(ImGui::GetID("left"));
    // The left value is read before the top one is looked up, for the same reason. Braces
    // guarantee that order.
    Vector2 seen{*left, *kept.GetFloatRef(ImGui::GetID("top"))};
    Vector2 now = ToUnits({ImGui::GetScrollX(), ImGui::GetScrollY()});
    // If the caller still has the 40 it last saw and the wheel has moved the library to 55, then
    // 55 holds. If the caller has set 0 meanwhile, 0 wins.
    if (position == seen) position = now;
    // The contents follow the finger: 8 pixels down at a scale of 2 take 4 units off the position.
    if (IsDragged()) position -= ToUnits(ImGui::GetIO().MouseDelta);
    Vector2 most = ToUnits({ImGui::GetScrollMaxX(), ImGui::GetScrollMaxY()});
    position = {std::clamp(position.x, 0.0f, most.x), std::clamp(position.y, 0.0f, most.y)};
    if (position != now) {
        // The library applies this when the child window begins the next time, so the contents
        // move one frame later.
        ImGui::SetScrollX(position.x * next.scale);
        ImGui::SetScrollY(position.y * next.scale);
    }
    next.isPlaced = true;
}
Gui::Scroll::~Scroll() {
    // Must come before EndChild, because the storage and the ids are those of the current window.
    ImGuiStorage& kept = *ImGui::GetStateStorage();
    kept.SetFloat(ImGui::GetID("left"), _position.x);
    kept.SetFloat(ImGui::GetID("top"), _position.y);
    ImGui::EndChild();
}

bool Gui::Scroll::IsDragged() const {
    constexpr float Threshold = 10;
    // Also in the frame in which the finger is lifted, or it would press what is below it.
    bool isDown = ImGui::IsMouseDown(ImGuiMouseButton_Left) || ImGui::IsMouseReleased(ImGuiMouseButton_Left);
    // In pixels, whatever the scale. The library remembers the farthest distance since the press,
    // so a finger that returns to where it began is still dragging.
    return _isPressed && isDown && ImGui::IsMouseDragPastThreshold(ImGuiMouseButton_Left, Threshold);
}

void Gui::Label(std::string_view text, const GuiStyle& style, Vector2 size) {
    GoOn();
    float padding = style.padding * next.scale;
    ImVec2 box = ToPixels(size);
    // The text is limited just where a width is given and the style asks for it: a box of 200
    // pixels with a padding of 6 leaves 188. Otherwise it is as wide as it likes.
    GuiText shown(text, style, *Instance()._fonts, next.scale,
                  box.x > 0 && (style.wraps || style.cuts) ? box.x - 2 * padding : 0);
    // A size of 0 in either direction is taken from the text.
    if (box.x <= 0) box.x = shown.Size().x + 2 * padding;
    if (box.y <= 0) box.y = shown.Size().y + 2 * padding;
    Rect area = PlaceOf(box);
    ImGui::Dummy(box);
    // Outside the visible part nothing is drawn, but the label still takes up its space and is
    // noted.
    if (ImGui::IsItemVisible()) {
        FillArea(area, style.background);
        shown.Draw({area.x + padding, area.y + padding, area.width - 2 * padding, area.height - 2 * padding},
                   style.alignment, next.isEnabled ? 1 : DisabledOpacity);
    }
    Note(text, Touch::Ignored);
}

bool Gui::PressButton(std::string_view text, const GuiStyle& style, Vector2 size, bool isOn) {
    GoOn();
    float padding = style.padding * next.scale;
    GuiText shown(text, style, *Instance()._fonts, next.scale);
    ImVec2 box = ToPixels(size);
    // Twice the padding of a label at each side: a text of 50 with a padding of 3 makes 62.
    if (box.x <= 0) box.x = shown.Size().x + 4 * padding;
    if (box.y <= 0) box.y = shown.Size().y + 2 * padding;
    Rect area = PlaceOf(box);
    ImGui::BeginDisabled(!next.isEnabled);
    // The text is the id, so two buttons with the same text in one window need an Id around each.
    // The prefix keeps the id from being empty, which the library does not accept.
    bool isPressed = ImGui::InvisibleButton(("#" + std::string(text)).c_str(), box);
    // Filled after the item is submitted, whose state decides the colour, and before the text,
    // which has to lie on top.
    FillArea(area, StateOf(style.background, isOn));
    ImGui::EndDisabled();
    shown.Draw({area.x + padding, area.y, area.width - 2 * padding, area.height}, style.alignment,
               next.isEnabled ? 1 : DisabledOpacity);
    Note(text, Touch::Taken);
    return isPressed;
}

bool Gui::Button(std::string_view text, const GuiStyle& style, Vector2 size) {
    return PressButton(text, style, size, false);
}

bool Gui::Toggle(std::string_view text, bool& isOn, const GuiStyle& style, Vector2 size) {
    if (!PressButton(text, style, size, isOn)) return false;
    // The button has been drawn with the old state already, so the new colour shows from the next
    // frame on.
    isOn = !isOn;
    return true;
}

bool Gui::TextField(std::string_view name, std::string& text, const GuiStyle& style, Vector2 size) {
    GoOn();
    GuiFonts& fonts = *Instance()._fonts;
    fonts.Notice(text);
    OwnLook look(style, size.y, fonts);
    ImGui::SetNextItemWidth(size.x * next.scale);
    // What follows "##" serves as an id and is not shown. A disabled field becomes read-only
    // instead of going through BeginDisabled.
    bool hasChanged = ImGui::InputText(("##" + std::string(name)).c_str(), &text,
                                       next.isEnabled ? ImGuiInputTextFlags_None : ImGuiInputTextFlags_ReadOnly);
    Note(name, Touch::Taken);
    return hasChanged;
}

bool Gui::Slider(std::string_view name, float& value, float lowest, float highest, Vector2 size) {
    GoOn();
    OwnLook look(FieldStyle, size.y, *Instance()._fonts);
    ImGui::SetNextItemWidth(size.x * next.scale);
    ImGui::BeginDisabled(!next.isEnabled);
    // The empty format keeps the library from writing the number onto the slider.
    bool hasChanged = ImGui::SliderFloat(("##" + std::string(name)).c_str(), &value, lowest, highest, "");
    ImGui::EndDisabled();
    Note(name, Touch::Taken);
    return hasChanged;
}

bool Gui::Choice(std::string_view name, int& selected, std::span<const std::string> entries, Vector2 size) {
    GoOn();
    GuiFonts& fonts = *Instance()._fonts;
    for (const std::string& entry : entries) fonts.Notice(entry);
    OwnLook look(FieldStyle, size.y, fonts);
    ImGui::SetNextItemWidth(size.x * next.scale);
    // A selection outside the entries, such as -1, is allowed and shows an empty field until one
    // is chosen.
    bool isAny = selected >= 0 && selected < static_cast<int>(entries.size());
    int before = selected;
    ImGui::BeginDisabled(!next.isEnabled);
    bool isOpen = ImGui::BeginCombo(("##" + std::string(name)).c_str(), isAny ? entries[selected].c_str() : "");
    if (isOpen) {
        // The open list is a window of its own and reaches beyond the field, so it adds its own
        // cover.
        AddCover(WindowPlace());
        for (int i = 0; i < static_cast<int>(entries.size()); ++i) {
            // Tells apart entries that have the same text.
            Id id(i);
            if (ImGui::Selectable(entries[i].c_str(), i == selected)) selected = i;
            Note(entries[i], Touch::Taken);
        }
        ImGui::EndCombo();
    }
    ImGui::EndDisabled();
    if (!isOpen) Note(name, Touch::Taken);
    // An open list without entries has noted nothing, so the place is marked as used here too.
    next.isPlaced = false;
    // Choosing the entry that was selected before does not count as a change.
    return selected != before;
}

void Gui::Image(const std::shared_ptr<Texture>& texture, Vector2 size, Color tint) {
    GoOn();
    if (texture) {
        // Its first row is the lowest.
        ImGui::Image(Instance()._picture->Use(texture), ToPixels(size), {0, 1}, {1, 0},
                     ImGui::ColorConvertU32ToFloat4(ToNumber(tint)));
    } else {
        // Without a texture the place stays empty but keeps its size, so that what follows does
        // not jump once there is one.
        ImGui::Dummy(ToPixels(size));
    }
    next.isPlaced = false;
}

bool Gui::ImageButton(std::string_view name, const std::shared_ptr<Texture>& texture, Vector2 size, Color tint,
                      const GuiStyle& style) {
    GoOn();
    Rect area = PlaceOf(ToPixels(size));
    ImGui::BeginDisabled(!next.isEnabled);
    bool isPressed = ImGui::InvisibleButton(("#" + std::string(name)).c_str(), ToPixels(size));
    FillArea(area, StateOf(style.background, false));
    ImGui::EndDisabled();
    if (texture) {
        // The picture is a square in the middle, sized by the shorter side: 120 by 80 with a
        // padding of 5 gives a side of 70, which starts 25 from the left and 5 from the top.
        float side = std::min(area.width, area.height) - 2 * style.padding * next.scale;
        ImVec2 corner{area.x + (area.width - side) / 2, area.y + (area.height - side) / 2};
        ImGui::GetWindowDrawList()->AddImage(Instance()._picture->Use(texture), corner,
                                             {corner.x + side, corner.y + side}, {0, 1}, {1, 0}, ToNumber(tint));
    }
    Note(name, Touch::Taken);
    return isPressed;
}

// The area counts from the window's contents and scrolls with them: at a scale of 2, an x of 20 in
// a window at 100 that is scrolled by 10 pixels lands at 130. It is no item, so the place of the
// next widget stays as it is.
void Gui::Fill(Rect area, Color color) {
    ImVec2 origin = ImGui::GetWindowPos();
    ImVec2 corner = ToPixels({area.x, area.y});
    ImVec2 size = ToPixels({area.width, area.height});
    FillArea({origin.x + corner.x - ImGui::GetScrollX(), origin.y + corner.y - ImGui::GetScrollY(), size.x, size.y},
             color);
}

void Gui::MoveTo(Vector2 position) {
    ImGui::SetCursorPos(ToPixels(position));
    next.isPlaced = true;
}

Vector2 Gui::Position() {
    // Moves on first, or in a row this would be the start of the line below. The widget that
    // follows does not move again.
    GoOn();
    return ToUnits(ImGui::GetCursorPos());
}

void Gui::Space(Vector2 size) {
    GoOn();
    ImGui::Dummy(ToPixels(size));
    next.isPlaced = false;
}

void Gui::AlignRight(float width) {
    GoOn();
    // The width is that of what comes next: with contents ending at 400 pixels, 50 units at a
    // scale of 2 start at 300.
    ImGui::SetCursorPosX(ImGui::GetContentRegionMax().x - width * next.scale);
}

Vector2 Gui::SpaceLeft() {
    GoOn();
    return ToUnits(ImGui::GetContentRegionAvail());
}

Vector2 Gui::Measure(std::string_view text, const GuiStyle& style) {
    // Measured without a limit, so lines are not wrapped. The result fits a label without a given
    // size, while such a button is two paddings wider.
    Vector2 size = GuiText(text, style, *Instance()._fonts, next.scale).Size();
    return {size.x / next.scale + 2 * style.padding, size.y / next.scale + 2 * style.padding};
}

// Replaces what holds around it: enabled within disabled is enabled.
Gui::Enabled::Enabled(bool enabled) : _before(std::exchange(next.isEnabled, enabled)) {}
Gui::Enabled::~Enabled() {
    next.isEnabled = _before;
}

bool Gui::IsEnabled() {
    return next.isEnabled;
}

}
