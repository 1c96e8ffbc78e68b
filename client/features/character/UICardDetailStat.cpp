/*
 * Draws one line of a stat list and opens the popup that explains it. UpdateItemData hands the
 * card its record, Refresh draws title and value from it, and a change of the toggle draws again
 * and may call ShowDetail. Cards are reused for other lines, so what is shown must come from the
 * current record.
 */
#include "client/features/character/UICardDetailStat.h"

#include <cmath>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/presentation/LoaderUiStatInfoData.h"
#include "client/features/character/StatEquipStruct.h"
#include "client/features/character/UIStatDetailPopup.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardDetailStat, "UI/Character/UICardDetailStat.prefab");

namespace {

const Color SelectedTitle = Color::FromBytes(0xD8, 0xB0, 0x80);
const Color OfOtherClasses = Color::FromBytes(128, 128, 128);
const Color WouldChange = Color::FromBytes(255, 205, 93);
const Color BelowZero = Color::FromBytes(255, 0, 0);

// The least difference that counts.
float GetMinValue(eStatType stat) {
    // For percentages this is a tenth of a percent, the last digit that P1 shows.
    return VantaCommon::IsCalculationAs_Per(stat) ? 0.001f : 0.01f;
}

}

void UICardDetailStat::Refresh() {
    // There may be no record yet, or the card may have been emptied.
    if (!_option) return;
    const auto& table = DataManager::Get<LoaderUiStatInfoData>();
    // Being selected goes before belonging to another class.
    _title->SetColor(_toggle->IsOn() ? SelectedTitle : _option->validClassStat ? Color() : OfOtherClasses);
    // The kind of line is found by trying the tables in turn: elixir, merged stats, then a single
    // stat for what is in neither.
    if (Row<UiElixirInfoData> elixir = table.GetElixirUIData(_option->elixir)) {
        _title->SetText(Localization::Get(elixir->ElixirDataCodeName));
        UIBaseFunction::SetText(_value, Format("{0:N0} / {1:N0}", _option->value, _option->max), Color());
    } else if (Row<UiStatInfoMerge> merged = table.GetUIStatMergeInfo(_option->mergeId)) {
        _title->SetText(Localization::Get(merged->UiStatDataName));
        // The row names as text the stat whose unit the merged value takes.
        ShowStat(FindEnum<eStatType>(merged->UiStatData02).value_or(eStatType::None));
    } else {
        _title->SetText(UIUtil::GetStatName(_option->stat));
        ShowStat(_option->stat);
    }
}

void UICardDetailStat::UpdateItemData(const ListData& data) {
    _option = data.Shared<StatEquipCardValue>();
    Object().SetActive(_option != nullptr);
    Refresh();
}

void UICardDetailStat::Init() {
    _toggle = Object().Get<Toggle>();
    _title = Element<Label>("labeltitle");
    _value = Element<Label>("labelname");
    UIBaseFunction::SetToggleChangeHandler(_toggle, [this](bool on) { OnChangedToggle(on); });
}

void UICardDetailStat::OnChangedToggle(bool enable) {
    ToggleChange(enable);
    // The colour of the title depends on the toggle, so switching off needs this too.
    Refresh();
    if (enable && _option) ShowDetail();
}

void UICardDetailStat::ShowDetail() {
    // A recycled line selects itself again.
    if (UIManager::Instance().GetActiveUI<UIStatDetailPopup>()) return;
    // The callback holds its own pointer to the record, so it explains the touched line even if
    // the card has got another one by then.
    UIManager::Instance().ShowUI<UIStatDetailPopup>(
        [option = _option, place = Ref(&RectTransform())](UIStatDetailPopup& popup) {
            if (option->mergeId > 0) {
                popup.SetData(option->mergeId, place);
            } else if (option->stat != eStatType::None) {
                popup.SetData(option->stat, place);
            } else {
                popup.SetData(option->elixir, place);
            }
        });
}

// The unit is that of `stat`, though other stats may be part of the value.
void UICardDetailStat::ShowStat(eStatType stat) {
    // `max` is the value as it is now. With whole numbers, 10 against 10.4 is marked though both
    // read "10".
    bool wouldChange = std::abs(_option->value - _option->max) > GetMinValue(stat);
    _value->SetText(StatEquipStruct::AppendValue(stat, _option->value));
    // A pending change goes before a value below 0.
    _value->SetColor(wouldChange ? WouldChange : _option->value < 0 ? BelowZero : Color());
}

}
