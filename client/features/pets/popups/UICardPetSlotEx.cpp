/*
 * Shows one pet on a card, either face up for picking or face down until its reel has stopped. A
 * face-down card goes from Ready through Rollimg to End, or straight from Ready to End if EndAfter
 * cuts it short. Both ways finish in SetEffectEnd, which shows the pet and calls onEnd. Cards are
 * pooled, so each new use begins with EffectClear, which stops whatever the last one left running.
 */
#include "client/features/pets/popups/UICardPetSlotEx.h"

#include <algorithm>

#include "client/core/Waiters.h"
#include "client/core/util/TroskUtil.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "client/features/pets/UICardPetSlot.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardPetSlotEx, "UI/Pet/UICardPetSlotEx.prefab");

namespace {

// A reel has so many pets at most, and turns so often.
constexpr int ReelLength = 7;
// The reel holds 8 turns of 7 lines, 56 in all, if at least six other pets are found.
constexpr int Turns = 8;

// In seconds.
constexpr float ShortestRoll = 8;
constexpr float LongestRoll = 10;
// The end effect starts this long before the reel stops.
constexpr float EndEffectTime = 1.1f;
constexpr float FlashTime = 0.5f;

}

void UICardPetSlotEx::Init() {
    SetButtonClickHandler("btn_pick", UIBaseFunction::OncePerDoubleTap([this] {
                              if (onClick) onClick(*this);
                          }));
    Element<UICardPetSlot>("card_pet")->SetType(PetUIMenu::PetPopupResult);
    Ref<ReusableScrollRect> reel = Element<ReusableScrollRect>("_slotScrollView");
    reel->SetSlotSetup<UICardPetSlot>([](UICardPetSlot& slot) { slot.SetType(PetUIMenu::PetPopupResult); });
    // The other methods use the roller unchecked, so Init has to come before them.
    _roller.emplace(reel);
}

void UICardPetSlotEx::SetSelectableCard(const PetData& pet, bool isExclusion) {
    EffectClear();
    _pet = &pet;
    _isExclusion = isExclusion;
    _rollStep = PetRollStep::End;
    ShowPet();
}

void UICardPetSlotEx::SetSelected(bool isSelected) {
    if (_isExclusion) return SetActive("obj_exclude", isSelected);
    Element<UICardPetSlot>("card_pet")->SetSelect(isSelected);
}

void UICardPetSlotEx::PrepareSlotMachine(const PetData& pet, eItemRank rank) {
    EffectClear();
    _pet = &pet;
    // Pets of Normal rank never give the critical effect, even if the new pet ranks higher.
    _upgradeCard = pet.PetRank > rank && rank > eItemRank::Normal;
    _rollStep = PetRollStep::Ready;
    _roller->SetData(GetSlotItems(rank), 0);
    SetActive("card_pet", false);
    SetActive("obj_combine", true);
    SetActive("obj_cardback", true);
    SetActive("lbl_nameEx", false);
}

std::vector<PetUIData> UICardPetSlotEx::GetSlotItems(eItemRank rank) const {
    std::vector<PetUIData> others;
    for (const PetData& row : DataManager::Get<LoaderPetData>().GetPetDataList()) {
        // Only pets of the same rank or one rank above turn past. The card's own pet is left out
        // because each turn adds it below.
        int above = static_cast<int>(row.PetRank) - static_cast<int>(rank);
        if (row.Id != PetId() && (above == 0 || above == 1)) others.emplace_back(row);
    }
    TroskUtil::Shuffle(others);
    // Six others at most, since the pet itself takes the first place of each turn. With four
    // others a turn has 5 lines.
    auto end = others.begin() + std::min<std::ptrdiff_t>(std::ssize(others), ReelLength - 1);
    std::vector<PetUIData> lines;
    for (int i = 0; i < Turns; ++i) {
        lines.emplace_back(*_pet);
        lines.insert(lines.end(), others.begin(), end);
    }
    return lines;
}

void UICardPetSlotEx::SetOpenCardEffect() {
    // A second click, or one on a card already seen, does nothing.
    if (_rollStep != PetRollStep::Ready) return;
    _rollStep = PetRollStep::Rollimg;
    SetActive("obj_cardback", false);
    SetActive("obj_eff_open", true);
    StartRoutine(_rolling, RollSlot());
}

Routine UICardPetSlotEx::RollSlot() {
    float duration = Random::Shared().Between(ShortestRoll, LongestRoll);
    // From the last line.
    While isRolling =
        _roller->Roll({.startIndex = Turns * ReelLength, .duration = duration, .easing = Ease::EaseOutQuad});
    co_await Waiters::Seconds(duration / 2);
    SetActive("obj_eff_critical", _upgradeCard);
    // For a roll of 8 seconds the critical effect comes at 4, the end effect at 6.9 and the pet at
    // 8. Even the shortest half is longer than EndEffectTime, so this wait is never negative.
    co_await Waiters::Seconds(duration / 2 - EndEffectTime);
    SetActive("obj_eff_end", true);
    co_await isRolling;
    SetEffectEnd();
}

void UICardPetSlotEx::EndAfter(float delay) {
    // A card that is waiting for its end keeps its first delay; one whose reel is turning may
    // still be cut short.
    if (_rollStep != PetRollStep::End && !_ending.Running()) StartRoutine(_ending, EndEffect(delay));
}

Routine UICardPetSlotEx::EndEffect(float delay) {
    co_await Waiters::Seconds(delay);
    SetActive("obj_eff_critical", _upgradeCard);
    SetActive("obj_eff_end", true);
    co_await Waiters::Seconds(FlashTime);
    SetEffectEnd();
}

void UICardPetSlotEx::SetEffectEnd() {
    // Both routines are stopped because either may get here first; the other would otherwise call
    // onEnd a second time.
    _rolling.Stop();
    _ending.Stop();
    _roller->Stop();
    // Set before onEnd, whose listener reads RollStep to learn whether all cards are seen.
    _rollStep = PetRollStep::End;
    ShowPet();
    if (onEnd) onEnd();
}

void UICardPetSlotEx::EffectClear() {
    _rolling.Stop();
    _ending.Stop();
    _roller->Stop();
    for (std::string_view key : {"obj_exclude", "obj_eff_open", "obj_eff_critical", "obj_eff_end"}) {
        SetActive(key, false);
    }
}

void UICardPetSlotEx::ShowPet() {
    Element<UICardPetSlot>("card_pet")->SetPet(PetUIData(*_pet));
    SetActive("card_pet", true);
    SetActive("obj_combine", false);
    SetActive("obj_cardback", false);
    SetActive("lbl_nameEx", true);
    SetText("lbl_nameEx", PetUIData(*_pet).Name(), UIUtil::GetItemGradeColor(_pet->PetRank));
}

}
