/*
 * Scrolls a label by moving it left while a copy, placed one loop length to its right, follows.
 * SetText and Fit measure the text and decide whether it needs to scroll, UseCustomWidth sets the
 * loop length and places the copy, and Play starts the routine only if the text is too wide. As
 * SetText and Fit stop the scrolling, Play has to come after them.
 */
#include "client/ui/widgets/UITextInfiniteAutoScrollHelper.h"

#include "client/core/Waiters.h"
#include "engine/base/Clock.h"
#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(UITextInfiniteAutoScrollHelper);

bool UITextInfiniteAutoScrollHelper::SetText(std::string_view text, bool useCustomWidth) {
    if (!FindText() || _targetText->Text() == text) return false;
    _targetText->SetText(text);
    Fit();
    // Otherwise the caller has to call UseCustomWidth itself, as Fit leaves the widths of both
    // labels and the copy's position as they were.
    if (!useCustomWidth) UseCustomWidth(0);
    return true;
}

void UITextInfiniteAutoScrollHelper::Fit() {
    Stop();
    if (!FindText()) return;
    float width = _targetText->PreferredWidth();
    _needScroll = Element().Width() > 0 && width > Element().Width();
    _textWidth = _needScroll ? width + Spacing : width;
    _cloneText->SetText(_needScroll ? _targetText->Text() : "");
}

void UITextInfiniteAutoScrollHelper::UseCustomWidth(float width) {
    if (!FindText()) return;
    if (width == 0) width = _textWidth;
    _targetText->Element().SetSize(Axis::Horizontal, width);
    _cloneText->Element().SetSize(Axis::Horizontal, width);
    _cloneText->Element().SetAnchoredPosition({width, 0});
}

void UITextInfiniteAutoScrollHelper::SetTextColor(const Color& color) {
    if (!FindText()) return;
    _targetText->SetColor(color);
    _cloneText->SetColor(color);
}

void UITextInfiniteAutoScrollHelper::Play(bool restart) {
    if (IsPlaying() && !restart) return;
    Stop();
    if (_needScroll) StartRoutine(_doAutoScroll, AutoScroll());
}

void UITextInfiniteAutoScrollHelper::Stop() {
    _doAutoScroll.Stop();
    MoveText(0);
}

bool UITextInfiniteAutoScrollHelper::FindText() {
    if (_targetText) return true;
    _targetText = Object().Find<Label>(Search::WithInactive);
    if (!_targetText) return false;
    // Anchored before the copy is made, so that both have the same anchor.
    _targetText->Element().SetAnchor(Anchor::FillLeft);
    SceneObject& text = _targetText->Object();
    _cloneText = SceneObject::Copy(&text, &text)->Get<Label>();
    _cloneText->SetText("");
    return true;
}

void UITextInfiniteAutoScrollHelper::MoveText(float offset) {
    if (_targetText) _targetText->Element().SetAnchoredPosition({-offset, 0});
}

Routine UITextInfiniteAutoScrollHelper::AutoScroll() {
    co_await Waiters::Seconds(0.3f);
    while (true) {
        for (int loop = 0; loop < ScrollCount; ++loop) {
            // A text 200 wide with a spacing of 30 gives a loop of 230. At that offset the copy
            // stands where the text began, so the jump back to 0 does not show.
            for (float offset = 0; offset < _targetText->Element().Width(); offset += ScrollSpeed * Clock::FixedStep) {
                MoveText(offset);
                co_await NextFrame();
            }
        }
        MoveText(0);
        if (!AutoRestartFlag) co_return;
        co_await Waiters::Seconds(AutoRestartPauseSecond);
    }
}

}
