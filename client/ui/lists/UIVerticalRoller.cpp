/*
 * Moves the content of an endless list from one line to another over time, in a coroutine of which
 * one runs at a time. SetEntries repeats the list so that a roll has enough lines to pass, and
 * indices refer to that repeated list.
 */
#include "client/ui/lists/UIVerticalRoller.h"

#include <cmath>

#include "client/core/Waiters.h"
#include "engine/base/Clock.h"

namespace vanta {

UIVerticalRoller::UIVerticalRoller(Ref<ReusableScrollRect> scroll) : _scroll(scroll) {
    scroll->reusableContent().infiniteLoop = true;
    scroll->movement = ScrollMovement::Endless;
    scroll->vertical = false;
}

void UIVerticalRoller::Clear() {
    Stop();
    _scroll->reusableContent().SetData({});
}

While UIVerticalRoller::Roll(const Spin& spin) {
    _processRoll.Target()->Start(Run(spin));
    return _processRoll.Target()->WaitForFinish();
}

void UIVerticalRoller::SetTarget(int index) {
    Stop();
    MoveTo(static_cast<float>(Clamp(index)));
}

int UIVerticalRoller::GetCurrentIndex() const {
    float line = std::abs(_scroll->Content()->AnchoredPosition().y / _scroll->reusableContent().cellSize.y);
    // With cells 100 high, an offset of 250 gives 2.5, rounded up to 3, then wrapped by the count.
    // A cell height of zero gives no finite line, hence index 0.
    return Count() == 0 || !std::isfinite(line) ? 0 : static_cast<int>(std::ceil(line)) % Count();
}

void UIVerticalRoller::SetEntries(const std::vector<ListData>& list, int addCycle) {
    if (list.empty()) return;
    _cycle = std::max(0, addCycle);
    std::vector<ListData> repeated;
    for (int i = 0; i <= _cycle; ++i) repeated.insert(repeated.end(), list.begin(), list.end());
    _scroll->reusableContent().SetData(std::move(repeated));
}

Routine UIVerticalRoller::Run(Spin spin) {
    int start = Clamp(spin.startIndex.value_or(GetCurrentIndex()));
    if (spin.delay > 0) co_await Waiters::Seconds(spin.delay);
    // The list may have been destroyed or emptied during the delay.
    if (!_scroll || Count() == 0) co_return;
    int stop = Clamp(spin.stopIndex);
    int way = Count() * _cycle;
    auto from = static_cast<float>(start + (IsReverse ? way : 0));
    auto to = static_cast<float>(stop + (IsReverse ? 0 : way));
    EasingFunction::Function ease = EasingFunction::GetEasingFunction(spin.easing);

    MoveTo(from);
    Show(start, spin.replaceAllSlots);
    if (OnStart) OnStart();
    // Without an easing function or a duration the loop is skipped, which also avoids dividing by
    // zero, and the roll jumps to its end.
    for (float elapsed = 0; ease && elapsed < spin.duration; elapsed += Clock::FrameTime()) {
        MoveTo(ease(from, to, elapsed / spin.duration));
        co_await NextFrame();
        if (!_scroll) co_return;
    }
    // Frames seldom end exactly at the duration, so the final line is set explicitly.
    MoveTo(to);
    Show(stop, spin.replaceAllSlots);
    if (OnFinish) OnFinish(ListData(_scroll->GetDataList().at(stop)));
}

void UIVerticalRoller::MoveTo(float line) {
    ReusableContent& content = _scroll->reusableContent();
    content.Element().SetAnchoredPosition({0, line * content.cellSize.y});
    content.FollowView();
}

void UIVerticalRoller::Show(int index, bool inAllSlots) {
    if (!inAllSlots) return _scroll->UpdateData(index);
    for (const Ref<IReusableItem>& slot : _scroll->reusableContent().GetSlotObjectList()) {
        slot->UpdateItemData(_scroll->GetDataList().at(index));
    }
}

}
