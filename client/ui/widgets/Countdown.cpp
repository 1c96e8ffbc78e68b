/*
 * Keeps a label showing the time left until a date, for as long as the object is enabled. Show
 * does the writing and also ends the countdown when the time has passed. An empty DateTime marks
 * the stopped state, in which Show leaves the label alone.
 */
#include "client/ui/widgets/Countdown.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/core/text/StringExtension.h"
#include "client/core/util/ServerTime.h"
#include "client/ui/UIBaseFunction.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(Countdown);

void Countdown::Start(DateTime end, std::function<void()> onOver) {
    _end = end;
    _onOver = std::move(onOver);
    // While disabled, the date is only stored. OnEnabled shows it later, and onOver may run as
    // late as then.
    if (IsActiveAndEnabled()) Show();
}

void Countdown::Stop() {
    _end = DateTime();
    _onOver = nullptr;
    UIBaseFunction::SetText(Object().Get<Label>(), "");
}

void Countdown::OnEnabled() {
    Show();
    CallRepeatedly("Show", 1, 1, [this] { Show(); });
}

void Countdown::OnDisabled() {
    CancelCalls("Show");
}

DateTime Countdown::Now() const {
    return TroskUtil::ServerTime();
}

std::string Countdown::ToText(TimeSpan left) const {
    std::string text = UIUtil::GetFormattedTime(left, true);
    return left < TimeSpan::FromHours(1) ? StringExtension::Color(text, lastHourColor) : text;
}

void Countdown::Show() {
    if (_end == DateTime()) return;
    Ref<Label> label = Object().Get<Label>();
    TimeSpan left = _end - Now();
    // Exactly zero still counts as time left; it is over only below that.
    if (left >= TimeSpan()) return UIBaseFunction::SetText(label, ToText(left));
    _end = DateTime();
    UIBaseFunction::SetText(label, StringExtension::Color(Localization::Get(textWhenOver), lastHourColor));
    // The date is cleared and the handler taken out before the call, so a handler may call Start
    // again without its new countdown being wiped.
    if (auto onOver = std::exchange(_onOver, nullptr)) onOver();
}

}
