/*
 * Fills the rows of the notification page from `VantaOptions::notify` and writes a choice back
 * there as it is made, so that `ApplyOptions` only has to apply that object. Two tables of member
 * pointers, indexed by the option enums, tell a row which field it stands for. The two push rows
 * take a longer path: a choice becomes a request to the SDK, and its reply updates first the
 * fields and then the rows. Rows and replies look the page up through the window each time,
 * because it may be gone by then.
 */
#include "client/features/options/UIOptionNotify.h"

#include <utility>

#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/presentation/LoaderSoundData.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/UIManager.h"
#include "engine/base/DateTime.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

using NotifyOptions = Setting_NotifyOptions;

// Indexed by eNotifyToggleOption, so the order must be that of the enum; the assertion below
// compares only the number of entries.
constexpr bool NotifyOptions::* NoticeSwitches[] = {
    &NotifyOptions::receivePush,
    &NotifyOptions::receiveNightPush,
    &NotifyOptions::AlramFriendConnect,
    &NotifyOptions::AlramWarnningPlayerConnect,
    &NotifyOptions::AlramGuildMemberConnect,
    &NotifyOptions::HideGlobalNotifyName,
};
static_assert(std::size(NoticeSwitches) == static_cast<size_t>(eNotifyToggleOption::Max));

// A row of an alarm: a switch, or the choice of its sound. That choice follows the switch of the sound.
struct AlarmRow {
    // Null in a row that chooses a sound. The row with neither pointer is the weight at which the
    // inventory alarm starts, which is stored as a rate.
    bool NotifyOptions::* isOn = nullptr;
    int32_t NotifyOptions::* sound = nullptr;
    // Only read together with `sound`: the sample is looked up by this type and the chosen index.
    eSettingType type{};
};

// By eAlramToggleOption.
constexpr AlarmRow AlarmRows[] = {
    {.isOn = &NotifyOptions::AlramAttackedEnable},
    {.sound = &NotifyOptions::AlramAttackedIndex, .type = eSettingType::PvPHitAlarm},
    {.isOn = &NotifyOptions::AlramAttackedVibe},
    {.isOn = &NotifyOptions::AlramHPPotionEnable},
    {.sound = &NotifyOptions::AlramHPPotionIndex, .type = eSettingType::HpPotionAlarm},
    {.isOn = &NotifyOptions::AlramHPPotionVibe},
    {.isOn = &NotifyOptions::AlramHPPotionOnce},
    {.isOn = &NotifyOptions::AlramHPEnable},
    {.sound = &NotifyOptions::AlramHPIndex, .type = eSettingType::HpConditionAlarm},
    {.isOn = &NotifyOptions::AlramHPVibe},
    {.isOn = &NotifyOptions::AlramHPOnce},
    {.isOn = &NotifyOptions::AlramInvenEnable},
    {.sound = &NotifyOptions::AlramInvenSlotIndex, .type = eSettingType::WeightConditionAlarm},
    {.isOn = &NotifyOptions::AlramInvenSlotVibe},
    {}, // Alram_InventoryWeight_Count
    {.isOn = &NotifyOptions::AlramInvenSlotOnce},
    {.isOn = &NotifyOptions::AlramKillEnable},
    {.sound = &NotifyOptions::AlramKillIndex, .type = eSettingType::KillSoundAlarm},
    {.isOn = &NotifyOptions::AlramKillVibe},
};
// Two rows that have changed places would still pass this, and their switches would then write
// each other's fields.
static_assert(std::size(AlarmRows) == static_cast<size_t>(eAlramToggleOption::Max));

// The index is not checked, so `option` has to be below Max.
const AlarmRow& AlarmRowOf(eAlramToggleOption option) {
    return AlarmRows[static_cast<size_t>(option)];
}

// After the last option comes Max, which has no row. Compare the result before looking it up.
eAlramToggleOption NextAlarmRow(eAlramToggleOption option) {
    return eAlramToggleOption(static_cast<int>(option) + 1);
}

// Any option but HPRateAlram is taken for the potion count.
int32_t NotifyOptions::* AlarmAmount(eAlramSlideOption option) {
    return option == eAlramSlideOption::HPRateAlram ? &NotifyOptions::AlramHPRate : &NotifyOptions::AlramHPPotionCount;
}

// The toggles run against the argument: index 0 asks with 2, index 1 with 1.
int AlarmWeight(int index) {
    return DataManager::Get<LoaderConstantConfig>().GetMostWeightBefore(index > 0 ? 1 : 2);
}

// The voice is only a fallback for a sample without a positive SoundId. If the data has no such
// sample, nothing plays.
void PlaySampleSound(eSettingType type, int index) {
    Row<SettingSoundData> sample = DataManager::Get<LoaderSoundData>().GetSoundSettingData(type, index);
    if (!sample) return;
    if (sample->SoundId > 0) return SoundManager::PlaySound(sample->SoundId);
    if (sample->VoiceId > 0) SoundManager::Instance().PlayVoiceSound(sample->VoiceId);
}

// Null while there is no option window, so callers have to test the result.
std::shared_ptr<UIOptionNotify> OpenNotifyView() {
    Ref<UIOptionWindow> window = UIManager::Find<UIOptionWindow>();
    return window ? window->Notify() : nullptr;
}

}

void NotifyToggleContainer::SetInitValue() {
    InitToggleState(VantaOptions::notify.*NoticeSwitches[static_cast<size_t>(option)]);
}

void NotifyToggleContainer::OnChangedToggle(int index, bool isOn) {
    if (!isOn) return;
    NotifyOptions& options = VantaOptions::notify;
    // The fields of these two are not written here but in onRemotePush, once the SDK has answered.
    if (option == eNotifyToggleOption::Push || option == eNotifyToggleOption::NightPush) {
        if (auto view = OpenNotifyView()) view->AskForPush();
        return;
    }
    options.*NoticeSwitches[static_cast<size_t>(option)] = index > 0;
    // This choice does not wait for ApplyOptions, but goes out at once.
    if (option == eNotifyToggleOption::HideGainNotifyName) VantaOptions::SendGameOption();
}

void AlramToggleContainer::SetInitValue() {
    const NotifyOptions& options = VantaOptions::notify;
    const AlarmRow& row = AlarmRowOf(option);
    if (row.isOn) return InitToggleState(options.*row.isOn);
    if (row.sound) return InitToggleState(options.*row.sound);
    // Compared by order and not for equality, so a stored rate that matches neither toggle still
    // selects one. If toggle 1 stood for 80, a stored 80 or 75 would select it, and 85 would
    // select toggle 0.
    InitToggleState(AlarmWeight(1) >= options.AlramInvenSlotRate);
}

void AlramToggleContainer::OnChangedToggle(int index, bool isOn) {
    if (!isOn) return;
    NotifyOptions& options = VantaOptions::notify;
    const AlarmRow& row = AlarmRowOf(option);
    if (row.sound) {
        options.*row.sound = index;
        // No other row depends on which sound is chosen, so the steps for switches below are
        // skipped.
        return PlaySampleSound(row.type, index);
    }
    if (!row.isOn) {
        // The weight itself is stored, not the index of the toggle, which is why SetInitValue has
        // to compare.
        options.AlramInvenSlotRate = AlarmWeight(index);
        return;
    }
    options.*row.isOn = index > 0;
    std::shared_ptr<UIOptionNotify> view = OpenNotifyView();
    if (!view) return;
    // In the table a choice of sound directly follows its switch, so the next row tells whether
    // this switch has one. The switch of the attack alarm does, its vibration does not. Max is
    // ruled out first, as it has no row to look up.
    bool isOfSound = NextAlarmRow(option) < eAlramToggleOption::Max && AlarmRowOf(NextAlarmRow(option)).sound;
    if (isOfSound) view->SetEnable(NextAlarmRow(option), index > 0);
    view->SetGroupEnable(option);
}

std::string AlramToggleContainer::GetCustomName(int index) const {
    // The label comes from the same function as the stored value, so the two cannot differ.
    return option == eAlramToggleOption::Alram_InventoryWeight_Count
               ? Localization::Format("SettingMenu_Btn_Percent", AlarmWeight(index))
               : "";
}

int AlramSliderContatiner::GetDefaultSlideValue() const {
    return VantaOptions::notify.*AlarmAmount(option);
}

void AlramSliderContatiner::OnChangedSlideValue(int value) {
    VantaOptions::notify.*AlarmAmount(option) = value;
}

// The reply is taken over without a message, as the player has just changed nothing. Being static,
// this needs no open page; the rows are updated only if there is one when the reply comes.
void UIOptionNotify::GetPush() {
    orrin::Push::getRemotePush([](const orrin::ResultAPI& result, const orrin::RemotePush& push) {
        onRemotePush(result, push, false);
        if (auto view = OpenNotifyView()) view->ShowPush();
    });
}

// The fields keep their old values until the reply. If it reports a failure they stay as they are,
// and ShowPush sets the rows back to them.
void UIOptionNotify::SetPush(bool on, bool night) {
    orrin::Push::setRemotePush({on, night}, [](const orrin::ResultAPI& result, const orrin::RemotePush& push) {
        onRemotePush(result, push, true);
        // What the SDK has refused is not shown as the player's choice.
        if (auto view = OpenNotifyView()) view->ShowPush();
    });
}

void UIOptionNotify::Init() {
    FindPages<eNotifySubMenu>("notify");
    // Outside a zone the rows are never built, which ShowPush has to allow for.
    if (!UIOptionWindow::CanApply()) return;
    for (int i = 0; auto& row : notifyToggleContainer) row.Init(*OwnerUI(), eNotifyToggleOption(i++));
    for (int i = 0; auto& row : alramToggleContainer) {
        auto option = eAlramToggleOption(i++);
        // A sound is chosen from four toggles, index 0 to 3; the others have two.
        row.Init(*OwnerUI(), option, AlarmRowOf(option).sound ? 4 : 2);
    }
    for (int i = 0; auto& slider : alramSlideContaniner) {
        auto option = eAlramSlideOption(i++);
        // The HP rate may go down to 0, the number of potions only to 1.
        slider.Init(*OwnerUI(), option, {.slide = true, .min = option == eAlramSlideOption::HPRateAlram ? 0 : 1});
    }
    // Has to follow the loops above, since it reaches into the toggles of the night row.
    SetPushToggleRule(VantaOptions::notify.receivePush);
}

void UIOptionNotify::ApplyOptions() {
    VantaOptions::notify.Apply();
}

// Both rows are read because one request carries both answers. The rule is applied before the
// night row is read, so the request is made from that row as the rule leaves it.
void UIOptionNotify::AskForPush() {
    bool on = Row(eNotifyToggleOption::Push).IsEnable();
    SetPushToggleRule(on);
    SetPush(on, Row(eNotifyToggleOption::NightPush).IsEnable());
}

void UIOptionNotify::SetPushToggleRule(bool enable) {
    NotifyToggleContainer& night = Row(eNotifyToggleOption::NightPush);
    // Only the toggle for "on" is locked. Allowing it again does not bring back an earlier choice
    // for the night.
    night.tgl[1]->SetInteractable(enable);
    if (!enable) ToggleExChangeProcess(night, 0, true);
}

void UIOptionNotify::SetEnable(eAlramToggleOption option, bool enable) {
    Row(option).SetEnable(enable);
}

void UIOptionNotify::SetGroupEnable(eAlramToggleOption option) {
    using enum eAlramToggleOption;
    // The switches of an alarm, and what does not matter while both are off: the rows from the second switch up to
    // `last`, and a slider.
    constexpr struct {
        eAlramToggleOption sound;
        eAlramToggleOption vibration;
        eAlramToggleOption last;
        eAlramSlideOption slider;
    } Groups[] = {
        {Alram_HPPotionCounting_Sound, Alram_HPPotionCounting_Vibe, Alram_HPPotionCounting_Once,
         eAlramSlideOption::HPPotionAlram},
        {Alram_HPInfo_Sound, Alram_HPInfo_Vibe, Alram_HPInfo_Once, eAlramSlideOption::HPRateAlram},
        {Alram_InventoryWeight_Sound, Alram_InventoryWeight_Vibe, Alram_InventoryWeight_Once, eAlramSlideOption::Max},
    };
    for (const auto& group : Groups) {
        // A switch that is in none of the groups changes nothing here.
        if (option != group.sound && option != group.vibration) continue;
        // One of the two is enough: with the sound off and the vibration on, the rest stays
        // enabled.
        bool enable = Row(group.sound).IsEnable() || Row(group.vibration).IsEnable();
        // For the weight these are two rows, the amount and the switch after it; for the two HP
        // alarms it is one.
        for (eAlramToggleOption row = NextAlarmRow(group.vibration); row <= group.last; row = NextAlarmRow(row))
            SetEnable(row, enable);
        // Max stands for "no slider" and would lie past the end of the array.
        if (group.slider != eAlramSlideOption::Max) {
            alramSlideContaniner[static_cast<size_t>(group.slider)].SetEnable(enable);
        }
    }
}

void UIOptionNotify::onRemotePush(const orrin::ResultAPI& result, const orrin::RemotePush& remotePush,
                                  bool showMessage) {
    // A failed reply must not overwrite the stored choice with whatever `remotePush` holds.
    if (!result.isSuccess() || result.code != orrin::Code::Success) return;
    NotifyOptions& options = VantaOptions::notify;
    // The exchange stores the new value and returns the old one, from which the message below is
    // chosen.
    bool hadPush = std::exchange(options.receivePush, remotePush.isAgreeNotice);
    bool hadNight = std::exchange(options.receiveNightPush, remotePush.isAgreeNight);
    const char* message = nullptr;
    // There is at most one message: if both values have changed, only the one about push in
    // general is shown.
    if (hadPush != options.receivePush) {
        message = options.receivePush ? " 알림 수신에 동의하셨습니다." : " 알림 수신에 거부하셨습니다.";
    } else if (hadNight != options.receiveNightPush) {
        message = options.receiveNightPush ? " 야간 알림 수신에 동의하셨습니다." : " 야간 알림 수신에 거부하셨습니다.";
    }
    // By now the fields are up to date; only the message is left out.
    if (!showMessage || !message) return;
    UIManager::Instance().ShowSystemMessage(
        Format("[Quillmere] {0:yyyy.MM.dd}{1}", DateTime::Now(), Localization::Get(message)));
}

void UIOptionNotify::ShowPush() {
    // The player may have left the zone meanwhile, where the window has the rows.
    if (!Row(eNotifyToggleOption::Push).tgl[0]) return;
    // For this call NotifyToggleContainer makes SetInitValue public.
    for (auto option : {eNotifyToggleOption::Push, eNotifyToggleOption::NightPush}) Row(option).SetInitValue();
    SetPushToggleRule(VantaOptions::notify.receivePush);
}

NotifyToggleContainer& UIOptionNotify::Row(eNotifyToggleOption option) {
    return notifyToggleContainer[static_cast<size_t>(option)];
}

AlramToggleContainer& UIOptionNotify::Row(eAlramToggleOption option) {
    return alramToggleContainer[static_cast<size_t>(option)];
}

}
