/*
 * Lists the stats of the given buffs beside a target element. SetData fills the one tooltip and
 * starts its time, and OnFrame may end it sooner. Both ways lead through CloseBuffTooltip, which
 * fades it out and only then closes it.
 */
#include "client/features/buffs/UIBuffTooltip.h"

#include "client/core/text/Localization.h"
#include "client/ui/NewTouch.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Strings.h"
#include "engine/input/Input.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

REGISTER_KIND(UIBuffTooltip, "UI/Buff/UIBuffTooltip.prefab");

void UIBuffTooltip::ShowBuffTooltip(Ref<Rectangle> target, BuffContents::Buffs buffs) {
    UIManager::Instance().CreateUIAsync<UIBuffTooltip>(
        [target, buffs = std::move(buffs)](UIBuffTooltip& tooltip) { tooltip.SetData(target, buffs); });
}

void UIBuffTooltip::Init() {
    _background = Element<Rectangle>("obj_bg");
}

void UIBuffTooltip::OnFrame() {
    // A tooltip that was given no target also counts as gone and starts to fade at the next frame.
    bool isTargetGone = !_target || !_target->Object().IsActive();
    bool isLeft = NewTouch::IsBeside(*_background) || Input::Instance().WentDown(Key::Escape);
    if (isLeft || isTargetGone) CloseBuffTooltip();
}

void UIBuffTooltip::SetData(Ref<Rectangle> target, const BuffContents::Buffs& buffs) {
    std::vector<std::string> names;
    std::vector<std::string> values;
    for (const BuffContents::Buff& buff : buffs) {
        for (const StatOption& option : buff->stat) {
            names.push_back(Localization::Get(option.Data->Name));
            values.push_back(UIUtil::ToStatValueString(*option.Data, option.Value));
        }
    }
    // Names and values are gathered in the same order, so line by line the two labels belong
    // together.
    SetText("lbl_tooltip", Join(names, "\n"));
    SetText("lbl_tooltipvalue", Join(values, "\n"));
    _target = target;
    // It hangs at the left of the element.
    if (_target) _background->Object().SetPosition(_target->Corners()[1]);
    // The tooltip may still be fading from its last use; that fade would end by closing it.
    _fade.Stop();
    Object().Get<FadeGroup>()->SetAlpha(1);
    StartRoutine(_life, ActiveTooltip());
}

Routine UIBuffTooltip::ActiveTooltip() {
    co_await Seconds(2);
    CloseBuffTooltip();
}

void UIBuffTooltip::CloseBuffTooltip() {
    // OnFrame calls this each frame while its condition holds, and a new fade each time would
    // never reach its end.
    if (_fade.IsRunning()) return;
    _life.Stop();
    _fade = Tween::To<&FadeGroup::Alpha, &FadeGroup::SetAlpha>(Object().Get<FadeGroup>(), 0, 0.3f);
    _fade.Ease([](float time) { return time; }).Then([this] { Close(); });
}

}
