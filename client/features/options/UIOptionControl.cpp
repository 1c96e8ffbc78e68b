/*
 * Connects the rows of the control page to the fields of VantaOptions::control.
 * DescribeControlRows gives each toggle row functions that read, write and name its choice, and
 * ControlToggleContainer looks up its own by the option, so that a plain row needs no code beyond
 * its entry. The sliders find their fields in the same way through CombinedControls. A change is
 * written into the options at once, and ApplyOptions then calls Apply on them. InitControls has to
 * build the rows first, because the rules between rows are hung on their toggles.
 */
#include "client/features/options/UIOptionControl.h"

#include <algorithm>
#include <functional>
#include <map>

#include "client/core/text/Localization.h"
#include "client/core/util/BitFlag.h"
#include "client/core/util/ProjectExtension.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/features/quickslots/UIHUDPotionSlot.h"
#include "client/platform/ShutDownManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

using eControl = eControlToggleOption;

// Pointers to members, so that the table can be constant and is applied to the options only on
// access.
struct CombinedControl {
    bool Setting_ControlOptions::* isUsed;
    bool Setting_ControlOptions::* isChecked;
};

// By eControlCombineSliderOption.
constexpr CombinedControl CombinedControls[] = {
    {&Setting_ControlOptions::UseAutoHPPotion, &Setting_ControlOptions::UseAutoHPPvP},
    {&Setting_ControlOptions::UseAutoMPCheck, &Setting_ControlOptions::UseAutoMPCheckBuff},
    {&Setting_ControlOptions::PartyPermit, &Setting_ControlOptions::PartyPermitCheck},
};
// Stops the build when an entry is missing or left over. It does not check the order, which has to
// follow the enumeration because the option is used as the index.
static_assert(std::size(CombinedControls) == static_cast<size_t>(eControlCombineSliderOption::Max));

// The check boxes of ItemGainType.
constexpr std::array PickedUpKinds{ItemOnlyGainFlag::Etc, ItemOnlyGainFlag::Scroll, ItemOnlyGainFlag::Material,
                                   ItemOnlyGainFlag::Consume};

// What the toggles of a row stand for, by their index. Where there is no name, the template has it.
struct ControlRow {
    int toggles = 2;
    // Empty for ItemGainType, as is choose. An empty std::function throws when called, so
    // SetInitValue and OnChangedToggle deal with that option first.
    std::function<int()> chosen;
    std::function<void(int)> choose;
    std::function<std::string(int)> nameOf = [](int) { return std::string(); };
};

// Both functions hold a reference to the setting. They end up in a static map, so the setting must
// keep its address for as long as the program runs.
ControlRow ControlSwitch(bool& setting) {
    return {.chosen = [&setting] { return setting ? 1 : 0; }, .choose = [&setting](int index) { setting = index > 0; }};
}

// Several rows share the bits of TargetPriority, each reading and switching its own flag and
// leaving the others alone.
ControlRow TargetPrioritySwitch(TargetFlag flag) {
    return {.chosen = [flag] { return BitFlag::Is(VantaOptions::control.TargetPriority, flag) ? 1 : 0; },
            .choose = [flag](int index) { VantaOptions::control.SetTargetSearchPriority(flag, index > 0); }};
}

ControlRow ManualTargetSwitch(eManualAttackOption kind) {
    // Reading needs the bit, which ManualFlag makes of the kind; the setter takes the kind itself.
    return {.chosen =
                [kind] { return BitFlag::Is(VantaOptions::control.ManualAttackSearchFlag, ManualFlag(kind)) ? 1 : 0; },
            .choose = [kind](int index) { VantaOptions::control.SetManualSerachPriority(kind, index > 0); }};
}

// Any other value is shown as the toggle `otherwise`.
template <class T>
ControlRow ControlChoice(T& setting, std::vector<T> values, int otherwise = 0) {
    // The list is captured by copy, as the parameter is gone once the row is described. For {Rare,
    // Quality, Normal} with otherwise 2, Quality gives 1, and a rank that is not listed gives 2,
    // the toggle of Normal.
    auto chosen = [&setting, values, otherwise] {
        auto value = std::ranges::find(values, setting);
        return value == values.end() ? otherwise : static_cast<int>(value - values.begin());
    };
    return {.toggles = static_cast<int>(values.size()), .chosen = chosen, .choose = [&setting, values](int index) {
                // The inverse of chosen: the position in the list is the toggle's index.
                // Reordering the values moves the settings to other toggles.
                setting = values.at(index);
            }};
}

// In metres. Without a limit to the search, what lies on the ground still has the wider one.
constexpr int32_t WideRange = 40;
constexpr int32_t NarrowRange = 20;

ControlRow SearchRangeChoice(Setting_ControlOptions& options) {
    auto chosen = [&options] {
        // The flag is asked before the distance, since a distance is stored even without a limit.
        // A distance below 1 is shown as no limit too.
        if (options.IsUnLimitSearchDistance || options.FindTargetSearchDistance < 1) return 0;
        // A stored distance need not be one of the two: 20 and 39 show the narrow toggle, 40 and
        // 60 the wide one.
        return options.FindTargetSearchDistance < WideRange ? 2 : 1;
    };
    auto choose = [&options](int index) {
        // Index 0 sets the flag and the distance 40, index 1 clears the flag and sets 40, index 2
        // clears it and sets 20.
        options.IsUnLimitSearchDistance = index == 0;
        options.SetSerachDistance(index == 2 ? NarrowRange : WideRange);
    };
    auto nameOf = [](int index) {
        if (index == 0) return std::string();
        // Made from the same constants that choose writes, so the text and the distance cannot
        // drift apart.
        return Localization::Format("SettingMenu_Btn_VariableMeter", index == 2 ? NarrowRange : WideRange);
    };
    return {3, chosen, choose, nameOf};
}

std::string NameOfMostWeight(int index) {
    if (index == 0) return {};
    // Follows the order of the values in DescribeControlRows: index 1 is Panelty2 and asks for 2,
    // index 2 is Panelty1 and asks for 1.
    int weight = DataManager::Get<LoaderConstantConfig>().GetMostWeightBefore(index == 1 ? 2 : 1);
    return Localization::Format("SettingMenu_Btn_Percent", weight);
}

std::string NameOfBatteryWait(int index) {
    if (index == 0) return {};
    // The toggles run against the numbering: index 1 reads SleepingMode_03, index 2 reads
    // SleepingMode_02 and index 3 reads SleepingMode_01, just as the values run from Option3 down
    // to Option1.
    std::string minutes = Format("SleepingMode_{0:00}", 4 - index);
    return Localization::Format("UI_Basic_Time_05", DataManager::Get<LoaderConstantConfig>().Expect(minutes).Value1);
}

// InitControls asks for a row for each option below Max, and the lookup throws if there is none. A
// new option therefore needs an entry here.
std::map<eControl, ControlRow> DescribeControlRows(Setting_ControlOptions& options) {
    std::map<eControl, ControlRow> rows = {
        {eControl::HPPotion, ControlSwitch(options.UseSmallHPPotion)},
        {eControl::AutoBuff, ControlSwitch(options.AutoBuffWithControl)},
        {eControl::Manner, ControlSwitch(options.IsMannerMode)},
        {eControl::BattleRange, SearchRangeChoice(options)},
        {eControl::TouchMoveKeepTarget, ControlSwitch(options.KeepTargetByTouchMove)},
        {eControl::DoubleTouchMoveReleaseTarget, ControlSwitch(options.ClearTargetByDoubleTouch)},
        {eControl::KeepBattleState, ControlSwitch(options.AutoAttack)},
        {eControl::CounterCancelAuto, ControlSwitch(options.CounterCancelAuto)},
        {eControl::TargetFlagAttacker, TargetPrioritySwitch(TargetFlag::Attacker)},
        {eControl::TargetFlagQuestTarget, TargetPrioritySwitch(TargetFlag::QuestTarget)},
        {eControl::TargetFlagAggressiveCharacter, TargetPrioritySwitch(TargetFlag::AggressiveCharacter)},
        {eControl::ManualAttackAutoTarget, ControlSwitch(options.IsManualAttackSearch)},
        {eControl::AttackerPlayer, ManualTargetSwitch(eManualAttackOption::AttackerPlayer)},
        {eControl::WarnningPlayer, ManualTargetSwitch(eManualAttackOption::WarnningPlayer)},
        {eControl::EnemyPlayer, ManualTargetSwitch(eManualAttackOption::EnemyPlayer)},
        {eControl::AttackMonster, ManualTargetSwitch(eManualAttackOption::AttackMonster)},
        {eControl::QuestMonster, ManualTargetSwitch(eManualAttackOption::QuestMonster)},
        {eControl::AggressiveMonster, ManualTargetSwitch(eManualAttackOption::AggressiveMonster)},
        {eControl::NormalMonster, ManualTargetSwitch(eManualAttackOption::NormalMonster)},
        {eControl::BossMonster, ManualTargetSwitch(eManualAttackOption::BossMonster)},
        {eControl::ItemGainEquipRank,
         ControlChoice(options.ObtainEquipItemRank, {eItemRank::Rare, eItemRank::Quality, eItemRank::Normal}, 2)},
        // Check boxes, which are no choice.
        {eControl::ItemGainType, {.toggles = 4}},
        {eControl::ItemGainOther, ControlSwitch(options.ObtainOthers)},
        {eControl::ItemGainWeight,
         ControlChoice(options.ObtainItemWeight,
                       {ItemGainWeight::Max, ItemGainWeight::Panelty2, ItemGainWeight::Panelty1})},
        {eControl::PadMove, ControlSwitch(options.PadMove)},
        {eControl::TouchMove, ControlSwitch(options.TouchMove)},
        {eControl::QuickSlotExpand, ControlSwitch(options.QuickSlotExpend)},
        {eControl::PvpQuickSlotAuto, ControlSwitch(options.PvPQuickSlotAuto)},
        {eControl::SaveBattery, ControlChoice(options.TimeOption, {SaveBattery::OFF, SaveBattery::Option3,
                                                                   SaveBattery::Option2, SaveBattery::Option1})},
    };
    // Replaces only the writing half of the switch: the choice goes through the potion slot, while
    // UseSmallHPPotion is still what is read.
    rows.at(eControl::HPPotion).choose = [](int index) { UIHUDPotionSlot::Choose(index > 0); };
    rows.at(eControl::ItemGainWeight).nameOf = NameOfMostWeight;
    rows.at(eControl::SaveBattery).nameOf = NameOfBatteryWait;
    return rows;
}

const ControlRow& ControlRowOf(eControl option) {
    // Described on the first call and shared by all rows from then on. This works because the
    // functions read the options when they are called and keep no values.
    static const std::map<eControl, ControlRow> rows = DescribeControlRows(VantaOptions::control);
    return rows.at(option);
}

}

void ControlToggleContainer::SetInitValue() {
    if (option == eControl::ItemGainType) {
        std::array<bool, PickedUpKinds.size()> isPickedUp;
        // Check box and kind belong together by position: the third box, index 2, shows Material.
        // OnChangedToggle uses the same order for writing.
        std::ranges::transform(PickedUpKinds, isPickedUp.begin(), [](ItemOnlyGainFlag kind) {
            return BitFlag::Is(VantaOptions::control.ObtainOnlyItemFlag, kind);
        });
        return MultyToggleState(isPickedUp);
    }
    InitToggleState(ControlRowOf(option).chosen());
}

void ControlToggleContainer::OnChangedToggle(int index, bool isOn) {
    if (option == eControl::ItemGainType) {
        // A check box matters in both directions, so going off clears its bit.
        BitFlag::Switch(VantaOptions::control.ObtainOnlyItemFlag, PickedUpKinds.at(index), isOn);
    } else if (isOn) {
        // The toggle that goes off is reported as well, but names no new choice. From 0 to 2, the
        // report of 0 going off is passed over, and that of 2 going on calls choose(2).
        ControlRowOf(option).choose(index);
        // Comes after choose, when TimeOption already has the new value.
        if (option == eControl::SaveBattery) ShutDownManager::Instance().SetBatterySavingWaitingTime();
    }
}

std::string ControlToggleContainer::GetCustomName(int index) const {
    return ControlRowOf(option).nameOf(index);
}

void ControlSliderContainer::OnChangedSlideValue(int value) {
    Amount() = value;
}

void ControlSliderContainer::OnCallbackON(bool isOn) {
    // Only the toggle that goes on acts. Switching from ON to OFF reports ON as false, which is
    // ignored, and OFF as true, which calls Use(false) once.
    if (isOn) Use(true);
}

void ControlSliderContainer::OnCallbackOFF(bool isOn) {
    if (isOn) Use(false);
}

// Returns the setting itself, so that the same function serves for reading and for assigning in
// Use.
bool& ControlSliderContainer::IsUsed() const {
    return VantaOptions::control.*CombinedControls[static_cast<size_t>(option)].isUsed;
}

bool& ControlSliderContainer::IsChecked() const {
    return VantaOptions::control.*CombinedControls[static_cast<size_t>(option)].isChecked;
}

// Each of the two health potions has its own.
int32_t& ControlSliderContainer::Amount() const {
    Setting_ControlOptions& options = VantaOptions::control;
    if (option == eControlCombineSliderOption::MPUse) return options.AutoMPCheckRate;
    // Decided anew on each call by the potion in use. After a change of potion the slider still
    // shows the other amount until ShowAmount is called.
    return options.UseSmallHPPotion ? options.AutoSmallHPPotionRate : options.AutoMiddleHPPotionRate;
}

void ControlSliderContainer::Use(bool use) {
    IsUsed() = use;
    SetSliderEnable(use);
}

void UIOptionControl::Init() {
    FindPages<eControlSubMenu>("control");
    // The cover is the opposite of the setting, and is set even when the rest of the page is not
    // initialised.
    Element("obj_manual_disable")->SetActive(!VantaOptions::control.IsManualAttackSearch);
    if (UIOptionWindow::CanApply()) InitControls();
}

void UIOptionControl::ApplyOptions() {
    VantaOptions::control.Apply();
}

void UIOptionControl::InitControls() {
    // The position in the array is the option's value. The handlers that Build sets keep the
    // address of their row, so the rows must not move; a fixed array sees to that.
    for (size_t i = 0; i < _toggles.size(); ++i) {
        auto option = static_cast<eControl>(i);
        _toggles[i].Init(*OwnerUI(), option, ControlRowOf(option).toggles);
    }
    for (size_t i = 0; i < _sliders.size(); ++i) {
        auto option = static_cast<eControlCombineSliderOption>(i);
        // The party permission is a switch with a check box and has no amount to slide.
        bool hasAmount = option != eControlCombineSliderOption::PartyPermit;
        _sliders[i].Init(*OwnerUI(), option, {.slide = hasAmount, .on = true, .off = true, .check = true});
    }
    // Toggle 0 is the OFF side, so its state can be passed on as it is: on means that the cover is
    // shown.
    OffToggle(eControl::ManualAttackAutoTarget)->Changed.Add([this](bool isOff) {
        Element("obj_manual_disable")->SetActive(isOff);
    });
    for (int potion : {0, 1}) {
        // Listens to both toggles, but acts once per change, for the one that goes on. It is added
        // after Init has set the handler that chooses the potion, since the amount to show depends
        // on that choice.
        _toggles[static_cast<size_t>(eControl::HPPotion)].tgl[potion]->Changed.Add([this](bool isOn) {
            if (isOn) _sliders[static_cast<size_t>(eControlCombineSliderOption::HPAuto)].ShowAmount();
        });
    }
    // Set in both directions, so that switching off either way of moving switches on the other.
    // Both may be on together.
    SetPlayerMoveToggleRule(eControl::PadMove, eControl::TouchMove);
    SetPlayerMoveToggleRule(eControl::TouchMove, eControl::PadMove);
    ShowPotions();
    // Bound to the life of the window, as the inventory goes on after it closes.
    OwnerUI()->ListenUntilDestroyed(InventoryManager::Instance().OnItemsChanged, [this] { ShowPotions(); });
    // A character that fights on by itself may reach the level for the greater ones.
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) {
        OwnerUI()->ListenUntilDestroyed(pc->CharacterInfo.OnCharacterMaxLevelupDel, [this] { ShowPotions(); });
    }
}

void UIOptionControl::ShowPotions() const {
    const InventoryManager& bag = InventoryManager::Instance();
    const LoaderConstantConfig& constants = DataManager::Get<LoaderConstantConfig>();
    const ConstantConfig& potions = constants.Expect("HPPotionSlot");
    // The two values of HPPotionSlot are the items to count: the first for the small potion, the
    // second for the greater one.
    OwnerUI()->SetText("lbl_smallHPCount", Format("{0:N0}", bag.GetItemStackCount(potions.Value1)));
    OwnerUI()->SetText("lbl_middelHPCount", Format("{0:N0}", bag.GetItemStackCount(potions.Value2)));
    OwnerUI()->SetText("lbl_middleHPLevel", Localization::Format("UI_SettingMenu_HPMiddlePotionOpenLevel",
                                                                 constants.Expect("HPMiddlePotionOpenLevel").Value1));
    bool isGreaterOpen = UIHUDPotionSlot::IsHPMiddlePotionOpenLevel(false);
    OwnerUI()->SetActive("lbl_middleHPLevel", !isGreaterOpen);
    // OFF means that the small potion is not used, so toggle 0 stands for the greater one and
    // stays locked below its level.
    OffToggle(eControl::HPPotion)->SetInteractable(isGreaterOpen);
}

// Null until InitControls has built the rows, so it must not be used before that.
const Ref<Toggle>& UIOptionControl::OffToggle(eControl option) const {
    return _toggles[static_cast<size_t>(option)].tgl[0];
}

void UIOptionControl::SetPlayerMoveToggleRule(eControl option, eControl other) {
    OffToggle(option)->Changed.Add([this, other](bool isOff) {
        // Not done silently, since the other row's handler has to write its setting. It ends
        // there: the other OFF toggle goes off, reports false, and its own rule does nothing.
        if (isOff) _toggles[static_cast<size_t>(other)].tgl[1]->SetOn(true);
    });
}

}
