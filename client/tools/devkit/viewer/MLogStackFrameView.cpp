/*
 * Draws a call stack as indented blocks in a scroll area, each deeper frame further to the right.
 * Draw passes on whether the area is being dragged, and DrawFrame lays out one block by moving the
 * drawing position, ending below it for the next frame. Unfolded frames are remembered by depth,
 * so this state suits one stack only.
 */
#include "client/tools/devkit/viewer/MLogStackFrameView.h"

#include <algorithm>

#include "engine/base/Format.h"

namespace vanta {

void MLogStackFrameView::Draw(const std::vector<std::shared_ptr<const MLogStackData>>& stack) {
    Gui::Scroll scroll("stack", {}, _scrollPosition, VArevorSkinManager::Style("StackFrameBox").background);
    bool isDrag = scroll.IsDragged();
    for (int depth = 0; depth < std::ssize(stack); ++depth) {
        // The blocks' buttons share one name, so the depth sets them apart.
        Gui::Id id(depth);
        DrawFrame(*stack[depth], depth, isDrag);
    }
}

void MLogStackFrameView::Toggle(int depth) {
    if (_unfolded.erase(depth) == 0) _unfolded.insert(depth);
}

void MLogStackFrameView::DrawFrame(const MLogStackData& frame, int depth, bool isDrag) {
    using Skin = VArevorSkinManager;
    constexpr float Height = 38;
    constexpr float Indent = 15;
    constexpr float IconSize = 12;
    const GuiStyle name = Skin::Style("WhiteBoldLabel");
    const GuiStyle fullName = Skin::Style("LogLabelGray");

    float left = Indent * static_cast<float>(depth);
    // At depth 2, left is 30 and the text starts at 30 + 12 + 6 = 48; depth 0 has no arrow and
    // starts at 6.
    float textLeft = left + (depth == 0 ? 0 : IconSize) + 6;
    Vector2 corner = Gui::Position();
    // At least the space left, but wider when a name needs it; the short one also needs room for
    // the fold icon.
    float width = std::max({Gui::SpaceLeft().x - left, textLeft - left + Gui::Measure(frame.fullMethodName, fullName).x,
                            textLeft - left + Gui::Measure(frame.shortMethodName, name).x + 2 * IconSize});
    Gui::MoveTo({left, corner.y});
    GuiStyle block = Skin::Style("Button").With(depth == 0 ? Skin::SelectedGreenBoxColor : Skin::brightGrayColor);
    bool isPressed = Gui::ImageButton("frame", nullptr, {width, Height}, {}, block);
    if (depth > 0) {
        Gui::MoveTo({left + 4, corner.y + (Height - IconSize) / 2});
        Gui::Image(Skin::Icon("leftArrow"), {IconSize, IconSize}, Skin::ButtonColor);
    }
    Gui::MoveTo({textLeft, corner.y + 1});
    Gui::Label(frame.shortMethodName, name);
    Gui::MoveTo({textLeft + name.padding - fullName.padding, corner.y + Height / 2});
    Gui::Label(frame.fullMethodName, fullName);
    if (!frame.sourceCode.empty()) {
        bool isUnfolded = _unfolded.contains(depth);
        Gui::MoveTo({textLeft + Gui::Measure(frame.shortMethodName, name).x, corner.y + 4});
        Gui::Image(Skin::Icon(isUnfolded ? "extend_arrow_open" : "extend_arrow_close"), {IconSize, IconSize});
        // Letting go after a drag is scrolling, and must not unfold a frame.
        if (isPressed && !isDrag) Toggle(depth);
    }
    Gui::MoveTo({0, corner.y + Height + 2});
    if (_unfolded.contains(depth)) {
        Gui::MoveTo({textLeft, corner.y + Height + 2});
        Gui::Label(Format("{0}\n{1}", frame.filePath, frame.sourceCode), Skin::Style("LogLabelGray"));
    }
}

}
