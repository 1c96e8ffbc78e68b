/*
 * Edits a copy of the search option and hands it over on OK; closing the popup otherwise leaves
 * the caller's option as it was. SetData needs the toggles and sliders that Init collects. Levels
 * go into the copy while a slider moves, whereas ranks are held by the toggles until OK. Controls
 * are set silently from code so that they do not call their own handlers again.
 */
#include "client/features/trade/popups/UIPopupTradeSearchOption.h"

#include <algorithm>
#include <utility>

namespace vanta {

REGISTER_KIND(UIPopupTradeSearchOption, "UI/Trade/UIPopupTradeSearchOption.prefab");

namespace {

constexpr int Grades = 6;

}

void UIPopupTradeSearchOption::Init() {
    SetCloseButton("btn_cancel", eUISoundType::cancelBtnClick);
    SetCloseButton("btnClose");
    SetButtonClickHandler("btn_OK", [this] { OnClickOK(); });
    for (int i = 0; i < Grades; ++i) {
        _grades.push_back(Element<Toggle>(Format("tgl_grade{0}", i)));
        _grades.back()->Changed.Add([this](bool) { OnGradeChanged(); });
    }
    _allGrades = Element<Toggle>("tgl_gradeAll");
    _allGrades->Changed.Add([this](bool isOn) { OnAllGradesChanged(isOn); });
    _lowest = Element<Slider>("slr_left");
    _lowest->Changed.Add([this](float level) { SlideLowest(static_cast<int>(level)); });
    _highest = Element<Slider>("slr_right");
    _highest->Changed.Add([this](float level) { SlideHighest(static_cast<int>(level)); });
}

void UIPopupTradeSearchOption::SetData(const SearchOption& option, std::function<void(const SearchOption&)> onChosen) {
    _option = option;
    _onChosen = std::move(onChosen);
    // Bit i stands for grade i: a flag of 5 ticks grades 0 and 2.
    for (int i = 0; i < Grades; ++i) _grades[i]->SetOnSilently((option.rankFlag >> i & 1) != 0);
    _allGrades->SetOnSilently(std::ranges::all_of(_grades, &Toggle::IsOn));
    ShowLevels();
}

void UIPopupTradeSearchOption::OnGradeChanged() {
    UIBaseFunction::PlayUISound(eUISoundType::toggleOn);
    _allGrades->SetOnSilently(std::ranges::all_of(_grades, &Toggle::IsOn));
}

void UIPopupTradeSearchOption::OnAllGradesChanged(bool isOn) {
    UIBaseFunction::PlayUISound(eUISoundType::toggleOn);
    for (const Ref<Toggle>& grade : _grades) grade->SetOnSilently(isOn);
}

void UIPopupTradeSearchOption::SlideLowest(int level) {
    // The lowest level stays at least one below the highest: with a highest of 5, sliding to 7
    // gives 4. ShowLevels then puts the handle back there. The highest must be at least 1, or the
    // clamp has no valid range.
    _option.minEnchantLevel = std::clamp(level, 0, _option.maxEnchantLevel - 1);
    ShowLevels();
}

void UIPopupTradeSearchOption::SlideHighest(int level) {
    _option.maxEnchantLevel = std::clamp(level, _option.minEnchantLevel + 1, SearchOption::HighestLevel);
    ShowLevels();
}

void UIPopupTradeSearchOption::ShowLevels() {
    auto lowest = static_cast<float>(_option.minEnchantLevel);
    auto highest = static_cast<float>(_option.maxEnchantLevel);
    _lowest->SetValueSilently(lowest);
    _highest->SetValueSilently(highest);
    Rectangle& between = *Element<Rectangle>("obj_fill");
    // The anchors are fractions of the full range, so the bar spans the part between the two
    // handles.
    between.SetAnchorMin({lowest / SearchOption::HighestLevel, 0});
    between.SetAnchorMax({highest / SearchOption::HighestLevel, 1});
    SetText("lbl_levels", Format("+{0} ~ +{1}", _option.minEnchantLevel, _option.maxEnchantLevel));
}

void UIPopupTradeSearchOption::OnClickOK() {
    _option.rankFlag = 0;
    for (int i = 0; i < Grades; ++i) _option.rankFlag |= _grades[i]->IsOn() ? 1 << i : 0;
    // The callback is taken out before it is called, so a second click cannot call it again.
    if (auto onChosen = std::exchange(_onChosen, nullptr)) onChosen(_option);
    Close();
}

}
