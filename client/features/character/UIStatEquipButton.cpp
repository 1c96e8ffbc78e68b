/*
 * Ties the widgets of one main stat together and passes choices and presses on to UIStatPoints.
 * The owner does the counting and hands back the number to show and which buttons can be used;
 * whether the buttons are there at all is decided here. The handlers hold this object's address,
 * so it must stay in place as long as they can be called.
 */
#include "client/features/character/UIStatEquipButton.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/character/StatEquipStruct.h"
#include "client/features/character/UIStatPoints.h"
#include "client/player/PlayerInfo.h"
#include "client/ui/UIBaseFunction.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/RepeatPressButton.h"
#include "engine/base/Format.h"

namespace vanta {

// The widgets are found by keys that end in the stat as Format writes it, so these must match the
// names in the prefab.
UIStatEquipButton::UIStatEquipButton(eStatType stat, UIStatPoints& parents)
    : _parents(parents),
      _stat(stat),
      _toggle(parents.Element<Toggle>(Format("toggle_stat_{0}", stat))),
      _txtValue(parents.Element<Label>(Format("txtValue_{0}", stat))),
      _btnStatUp(parents.Element<RepeatPressButton>(Format("btnStatUp_{0}", stat))),
      _btnStatDown(parents.Element<RepeatPressButton>(Format("btnStatDown_{0}", stat))) {
    parents.Element<Label>(Format("txtName_{0}", stat))->SetText(UIUtil::GetStatName(stat));
    UIBaseFunction::SetToggleChangeHandler(_toggle, [this](bool on) { OnToggleStat(on); });
    auto bind = [this](RepeatPressButton& button, int points) {
        // Hidden until the stat is chosen; ShowButtons brings them back.
        button.Object().SetActive(false);
        button.onPress.Add([this, points] {
            _parents.OnClickAddBonusStat(_stat, points);
            UIBaseFunction::PlayUISound(eUISoundType::buttonClick2);
        });
    };
    bind(*_btnStatUp, 1);
    bind(*_btnStatDown, -1);
}

// The limit from the configuration grows with the exceeding elixirs: 50 and 3 of them make 53.
int32_t UIStatEquipButton::GetMaxStatValue() {
    return DataManager::Get<LoaderConstantConfig>().Expect("StatInvestLimit").Value1 +
           PlayerInfo::Instance().ExceedElixirCount();
}

void UIStatEquipButton::UpdateStatValue(int32_t total, const Color& color) {
    UIBaseFunction::SetText(_txtValue, Format("{0}", total), color);
}

void UIStatEquipButton::UpdateButtonState(bool up, bool down) {
    UIUtil::Interactable(Ref<Button>(_btnStatUp), up);
    UIUtil::Interactable(Ref<Button>(_btnStatDown), down);
    // Checked here too, since the points may have reached the limit since the last call.
    ShowButtons();
}

void UIStatEquipButton::ShowButtons() {
    // Elixirs are not part of the points that are compared. With a limit of 53 the buttons are
    // there at 52 and both gone at 53.
    bool canGrow = _toggle->IsOn() && StatEquipStruct::GetMyPureStatPoint(_stat) < GetMaxStatValue();
    _btnStatUp->Object().SetActive(canGrow);
    _btnStatDown->Object().SetActive(canGrow);
}

void UIStatEquipButton::OnToggleStat(bool enable) {
    // This also runs when the toggle goes off, which hides the buttons of the stat that was left.
    ShowButtons();
    _parents.OnToggleDetailStat(enable, _stat);
    UIBaseFunction::PlayAni(_btnStatUp->Object().Parent(), AtEnd::Hold, "UIAni_StatButton");
    if (enable) UIBaseFunction::PlayUISound(eUISoundType::buttonClick);
}

}
