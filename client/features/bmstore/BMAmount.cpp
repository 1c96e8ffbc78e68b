/*
 * Keeps the chosen amount between 1 and the most that can be bought, and shows it with its
 * buttons. Button steps, keypad entries, Reset and a new limit all pass through Apply, which
 * clamps the amount, updates the buttons and the text, and then calls onChanged.
 */
#include "client/features/bmstore/BMAmount.h"

#include <algorithm>

#include "client/ui/UIUtil.h"
#include "client/ui/popups/UIKeyPadPopup.h"

namespace vanta {

REGISTER_KIND(BMAmount);

void BMAmount::Init() {
    constexpr eUISoundType Step = eUISoundType::buttonClick2;
    SetButtonClickHandler("btn_minus", [this] { Add(-1); }, Step);
    SetButtonClickHandler("btn_plus", [this] { Add(1); }, Step);
    SetButtonClickHandler("btn_five", [this] { Add(5); });
    SetButtonClickHandler("btn_ten", [this] { Add(10); });
    SetButtonClickHandler("btn_reset", [this] { Reset(); });
    SetButtonClickHandler("btn_buyAmount", [this] {
        if (_most < 2) return;
        UIKeyPadPopup::ShowPad(
            {.maxNumber = _most, .fn = Guarded([this](int amount) { Apply(amount); }), .isBackBlock = true});
    });
}

void BMAmount::SetMost(int most) {
    _most = most;
    Apply(_amount);
}

void BMAmount::Add(int step) {
    // From 1 with isFirstStepWhole, a step of 5 gives 5 instead of 6, while a step of 1 still
    // gives 2. The sum is made in 64 bits, so it cannot overflow before Apply clamps it.
    Apply(isFirstStepWhole && _amount == 1 && step > 1 ? step : int64_t{_amount} + step);
}

void BMAmount::Apply(int64_t amount) {
    // A limit of 0 still leaves 1, as clamp needs an upper bound that is not below the lower one.
    _amount = static_cast<int>(std::clamp<int64_t>(amount, 1, std::max(_most, 1)));
    for (const char* key : {"btn_plus", "btn_five", "btn_ten"}) {
        UIUtil::Interactable(Element<Button>(key), _amount < _most);
    }
    for (const char* key : {"btn_minus", "btn_reset"}) UIUtil::Interactable(Element<Button>(key), _amount > 1);
    SetText("txt_buyAmount", std::to_string(_amount));
    // This runs even if the amount is unchanged, and also from SetMost, so a handler that calls
    // SetMost would never come to an end.
    if (onChanged) onChanged();
}

}
