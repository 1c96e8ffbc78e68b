/*
 * Declares the popup that edits a search option and reports it through a callback.
 */
#pragma once

#include <functional>

#include "client/features/trade/TradeFilter.h"
#include "client/ui/UIBase.h"
#include "engine/ui/Slider.h"

namespace vanta {

// Chooses which ranks and enchant levels the exchange lists.
class UIPopupTradeSearchOption : public UIBase {
public:
    using SearchOption = TradeFilter::SearchOption;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // Call it after Init, which creates the toggles it sets. The option is copied; onChosen gets
    // the edited copy on OK and may be empty.
    void SetData(const SearchOption& option, std::function<void(const SearchOption&)> onChosen);

protected:
    void Init() override;

private:
    void OnGradeChanged();
    void OnAllGradesChanged(bool isOn);
    // The other one does not move.
    void SlideLowest(int level);
    void SlideHighest(int level);
    // Writes the stored levels to both sliders, the bar and the label.
    void ShowLevels();
    void OnClickOK();

    SearchOption _option;
    std::function<void(const SearchOption&)> _onChosen;
    // The index is the grade's bit in rankFlag.
    std::vector<Ref<Toggle>> _grades;
    Ref<Toggle> _allGrades;
    Ref<Slider> _lowest;
    Ref<Slider> _highest;
};

}
