/*
 * Keeps three pieces of text, for frame rate, server step and aggro, and joins them into one
 * label. Each setter replaces its own piece and calls Show, which rebuilds the whole text, so the
 * pieces can arrive in any order. OnFrame renews the frame rate by itself.
 */
#include "client/tools/cheat/GlobalInfoText.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Outline.h"

namespace vanta {

REGISTER_KIND(GlobalInfoText);

void GlobalInfoText::SetText(std::string_view text) {
    _serverTick = text;
    Show();
}

void GlobalInfoText::SetServerUpdateTick(float averageUpdateTick, const Color& color) {
    // The colour is written into the text as a tag, so it affects this line and not the rest of
    // the label.
    SetText(Format("<color=#{0}>serverUpdateTick : {1:0.00000}</color>", color.ToText(), averageUpdateTick));
}

void GlobalInfoText::SetAgroParam(const std::vector<aggroMeterInfo>& characterAggroMeterList) {
    // The list replaces the former one. An empty list therefore clears these lines.
    _aggro.clear();
    for (const aggroMeterInfo& enemy : characterAggroMeterList) {
        _aggro += Format("Zid : {0}, Aggro : {1}\n", enemy.targetZid, enemy.aggroWeight);
    }
    Show();
}

void GlobalInfoText::OnCreated() {
    constexpr float BelowTheCurrencies = 76;
    Element().SetAnchor(Anchor::Top);
    Element().SetAnchoredPosition({0, -BelowTheCurrencies});
    Element().SetSizeDelta({600, 300});
    Ref<Label> label = Object().Get<Label>();
    label->SetFontSize(25);
    label->SetBold(true);
    label->SetAlignment(Alignment::Top);
    label->touchable = false;
    Object().GetOrAdd<Outline>();
}

void GlobalInfoText::OnFrame() {
    constexpr float MeasurePeriod = 0.5f;
    ++_frames;
    // Unscaled, so that slowing or pausing the game's time does not distort the rate.
    _seconds += Clock::UnscaledFrameTime();
    if (_seconds < MeasurePeriod) return;
    // An average over at least half a second: 31 frames in 0.51 seconds give 60.8, shown as 61
    // FPS. The check above also keeps the divisor from being zero.
    _fps = Format("{0} FPS", std::lround(static_cast<float>(_frames) / _seconds));
    _frames = 0;
    _seconds = 0;
    Show();
}

void GlobalInfoText::Show() {
    Object().Get<Label>()->SetText(_fps + "\n" + _serverTick + "\n" + _aggro + "\n");
}

}
