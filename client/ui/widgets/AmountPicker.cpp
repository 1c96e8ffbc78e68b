/*
 * Keeps a chosen amount between the least and the most, and brings the number and the buttons into
 * line with it. Steps, the key pad, Reset and Refresh end in Choose, which clamps, redraws and
 * calls onChanged. A window that sets onStep or onType takes over that input and reports the
 * result through Show, which leaves _amount as it was.
 */
#include "client/ui/widgets/AmountPicker.h"

#include <algorithm>

#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/popups/UIKeyPadPopup.h"

namespace vanta {

REGISTER_KIND(AmountPicker);

namespace {

// Not every template has all of them.
constexpr struct {
    std::string_view key;
    int change;
    eUISoundType sound = eUISoundType::buttonClick;
} Steps[] = {
    {"btn_minus", -1, eUISoundType::buttonClick2},
    {"btn_plus", 1, eUISoundType::buttonClick2},
    {"btn_add5", 5},
    {"btn_add10", 10},
    {"btn_add100", 100},
    {"btn_most", AmountPicker::AsManyAsPossible},
};

}

void AmountPicker::Init() {
    auto bind = [this](std::string_view key, std::function<void()> action, eUISoundType sound) {
        UIBaseFunction::SetButtonClickHandler(GetUIEventObject<Button>(key), std::move(action), sound);
    };
    for (const auto& [key, change, sound] : Steps) bind(key, [this, change] { Step(change); }, sound);
    bind("btn_least", [this] { Reset(); }, eUISoundType::buttonClick);
    bind("btn_howMany", [this] { Type(); }, eUISoundType::buttonClick);
}

void AmountPicker::OnHide() {
    if (UIManager* windows = UIManager::Existing()) windows->CloseUI<UIKeyPadPopup>();
}

int AmountPicker::Most() const {
    // Compared in 64 bits before the cast, so that a count above the int range ends at the largest
    // int instead of wrapping.
    return static_cast<int>(std::min<int64_t>(most ? most() : least, AsManyAsPossible));
}

int AmountPicker::Possible() const {
    return static_cast<int>(std::min<int64_t>(possible ? possible() : Most(), Most()));
}

void AmountPicker::Step(int change) {
    if (onStep) return onStep(change);
    // This value is a marker and not a distance, so it is handled before anything is added.
    if (change == AsManyAsPossible) return Choose(Possible());
    // With isFirstStepWhole, +10 leads from 1 to 10 and from 10 to 20, while +1 from 1 still gives
    // 2. The sum is made in 64 bits, so it cannot overflow before Choose clamps it.
    Choose(isFirstStepWhole && _amount == 1 && change > 1 ? change : int64_t{_amount} + change);
}

void AmountPicker::Type() {
    if (onType) return onType();
    UIKeyPadPopup::ShowPad({.maxNumber = Possible(),
                            .fn = Guarded([this](int amount) { Choose(amount); }),
                            .allowZero = takesZero,
                            .eCustomPosType = eUIPositionType::Right,
                            .dependentRect = padNeighbour,
                            .isBackBlock = true});
}

void AmountPicker::Choose(int64_t amount) {
    // std::clamp needs an upper bound that is not below the lower one. With a least of 1 and a
    // most of 0, the amount is therefore 1, shown in the impossible colour.
    int largest = std::max(Most(), least);
    int largestPossible = Possible();
    _amount = static_cast<int>(std::clamp<int64_t>(amount, least, largest));
    Show(_amount, _amount > least, _amount < largest);
    // Show has just set this button by the upper bound, so this must come after it. With 7 chosen,
    // 5 possible and 10 at most, the button stays on and leads back to 5.
    UIUtil::Interactable(GetUIEventObject<Button>("btn_most"), _amount != std::max(largestPossible, least));
    // The number pad has nothing to offer.
    if (largestPossible < 1) UIUtil::Interactable(GetUIEventObject<Button>("btn_howMany"), false);
    Element<Label>("txt_howMany")->SetColor(_amount <= largestPossible ? Color() : UIUtil::GetImpossibleColor());
    // Runs even if the amount is unchanged, so a handler that calls Refresh would recurse without
    // end.
    if (onChanged) onChanged();
}

void AmountPicker::Show(int64_t amount, bool canBeLess, bool canBeMore) {
    SetText("txt_howMany", Format("{0:N0}", amount));
    auto enable = [this](std::string_view key, bool isOn) {
        UIUtil::Interactable(GetUIEventObject<Button>(key), isOn);
    };
    for (const auto& [key, change, sound] : Steps) enable(key, change < 0 ? canBeLess : canBeMore);
    enable("btn_least", canBeLess);
    enable("btn_howMany", canBeLess || canBeMore);
}

}
