/*
 * Shows one option of an item, either at once or at the end of a reel. UiSetRollData builds the
 * list of entries and starts two coroutines, one that turns the reel and one that lights an effect
 * while it turns. Both rest on the new option being the last entry: the reel stops there, and
 * _rolledColor is taken from it. Stopping a coroutine comes before changing what it shows, so an
 * older roll cannot write over newer content.
 */
#include "client/features/enchant/UICardAttachOption.h"

#include <algorithm>

#include "client/core/Waiters.h"
#include "client/core/sound/SoundManager.h"
#include "client/features/enchant/UICardAttachOptionRoll.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardAttachOption, "UI/Enchant/UICardAttachOption.prefab");

namespace {

constexpr int RollEffectSound = 100093;

}

// The option becomes the only entry of the reel. Without fixedMode a roll effect that is lit or
// still waiting goes on; ShowColor sets the end effects either way.
void UICardAttachOption::UiSetFixedData(int32_t statGroupTableID, bool fixedMode) {
    Option option = EnchantUtil::GetAttachableOption(statGroupTableID);
    _processRoll.Target()->Stop();
    _roller->SetData(std::vector{option}, 0);
    _roller->SetTarget(0);
    if (fixedMode) ClearAllRollEffects();
    ShowColor(option);
}

void UICardAttachOption::UiSetRollData(eItemType equipment, eItemType material, std::optional<int32_t> previous,
                                       int32_t next, int step) {
    // Reset before the early return below, so RolledColor() gives None when this material cannot
    // give the new option.
    _rolledColor = eStatColorType::None;
    std::vector<Option> options = EnchantUtil::GetItemAllAttachableOptionsByStep(equipment, material, step);
    auto find = [&options](int32_t id) { return std::ranges::find(options, id, &Option::statGroupTableID); };
    if (find(next) == options.end()) return;

    int count = EqualizeRollCount;
    // It was empty, or another material has given it.
    if (previous && find(*previous) == options.end()) {
        // The old option joins the front as one more entry, and the count grows with it from 20 to
        // 21. The lambda refers to the list itself, so the indexes looked up after this already
        // include the shift by one.
        options.insert(options.begin(), EnchantUtil::GetAttachableOption(*previous));
        ++count;
    }
    auto last = static_cast<int>(find(next) - options.begin());
    if (previous) {
        auto first = static_cast<int>(find(*previous) - options.begin());
        EnchantUtil::TrickRandomShuffle_MoveFrontAndMoveBack(options, first, last, count);
    } else {
        EnchantUtil::TrickRandomShuffle_MoveBack(options, last, count);
    }
    _rolledColor = options.back().color;
    SetActive("attachOptionColorParent", false);
    // This also stops the effect coroutine, so it has to come before the Start calls below.
    ClearAllRollEffects();
    // Slots start one after another: step 1 waits 0 seconds and step 3 waits (3 - 1) * 1 = 2. The
    // effect of step 3 then comes at 2 + 2 = 4 seconds.
    float delay = static_cast<float>(step - 1) * RollingDelay;
    _processRoll.Target()->Start(ProcessRolling(std::move(options), delay));
    _processRollEffect.Target()->Start(ProcessRollingEffect(delay + RollingEffectDelay));
}

// The reel is stopped before it is cleared, so the coroutine does not go on with entries that are
// gone.
void UICardAttachOption::OnPush() {
    _processRoll.Target()->Stop();
    _roller->Clear();
    ClearAllRollEffects();
}

void UICardAttachOption::Init() {
    _roller.emplace(Element<ReusableScrollRect>("rollingNameScroll"));
}

Routine UICardAttachOption::ProcessRolling(std::vector<Option> options, float delay) {
    _roller->SetData(options, 0);
    _roller->SetTarget(0);
    co_await _roller->Roll({.startIndex = 0,
                            .stopIndex = static_cast<int>(options.size()) - 1,
                            .delay = delay,
                            .duration = RollingDuration,
                            .replaceAllSlots = true,
                            .easing = Ease::EaseOutQuad});
    ShowColor(options.back());
}

Routine UICardAttachOption::ProcessRollingEffect(float delay) {
    co_await Waiters::Seconds(delay);
    // Lesser colors get no effect and no sound. For the others the number of the color picks the
    // element, so the names here must match those that ClearAllRollEffects turns off.
    if (_rolledColor < eStatColorType::StatColor03) co_return;
    SetActive(Format("attachOptionRollEffect_{0}", static_cast<int>(_rolledColor)), true);
    SoundManager::Instance().PlayUISound(RollEffectSound);
}

void UICardAttachOption::ShowColor(const Option& option) {
    // An empty slot has the stat None and shows no color at all.
    SetActive("attachOptionColorParent", option.option.stat != eStatType::None);
    SetImageColor("attachOptionColor", EnchantUtil::GetStatColor(option.color));
    SetActive("attachOptionRollEndEffect_4", option.color == eStatColorType::StatColor04);
    SetActive("attachOptionRollEndEffect_5", option.color == eStatColorType::StatColor05);
}

void UICardAttachOption::ClearAllRollEffects() {
    _processRollEffect.Target()->Stop();
    for (std::string_view effect : {"attachOptionRollEffect_3", "attachOptionRollEffect_4", "attachOptionRollEffect_5",
                                    "attachOptionRollEndEffect_4", "attachOptionRollEndEffect_5"}) {
        SetActive(effect, false);
    }
}

}
