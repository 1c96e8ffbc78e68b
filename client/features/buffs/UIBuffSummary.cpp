/*
 * Shows a buff's slot, name and time; Show starts a call each second for a timed buff, and
 * FollowBuff ends it when the time is up.
 */
#include "client/features/buffs/UIBuffSummary.h"

#include "client/core/text/Localization.h"
#include "client/features/buffs/IntegratedBuff.h"
#include "client/features/buffs/UICardBuffSlot.h"
#include "client/ui/UIUtil.h"

namespace vanta {
namespace {

constexpr std::string_view FollowingBuff = "FollowBuff";

}

void UIBuffSummary::Init() {
    _buffSlot = Element<UICardBuffSlot>("obj_slot");
}

void UIBuffSummary::Show(Buff buff) {
    // Comes before _buff changes, since FollowBuff reads it without a check and must not run on
    // null.
    CancelCalls(FollowingBuff);
    _buff = std::move(buff);
    if (!_buff) return;
    bool isTimed = _buff->IsTimed();
    SetActive("obj_active", isTimed);
    SetActive("lbl_passivebuffname", !isTimed);
    if (isTimed) {
        SetText("lbl_activebuffname", Localization::Get(_buff->name));
        CallRepeatedly(FollowingBuff, 1, 1, [this] { FollowBuff(); });
    } else {
        ShowPassiveName();
    }
    // Fills slot and time at once; for an untimed buff this is the only update.
    FollowBuff();
}

void UIBuffSummary::ShowPassiveName() {
    SetText("lbl_passivebuffname", Localization::Get(_buff->name),
            GetUIEventObjectMetaColor(_buff->IsHarmful() ? "debufftextcolor" : "passivetextcolor"));
}

void UIBuffSummary::FollowBuff() {
    _buffSlot->UpdateUI(*_buff);
    float left = _buff->RemainTime();
    SetText("lbl_time", left > 0 ? UIUtil::GetTimeStringSimple(left) : "");
    // The label has just been emptied, so nothing is left to follow.
    if (left <= 0) CancelCalls(FollowingBuff);
}

}
