#pragma once

#include <memory>

#include "client/features/character/StatEquipCardValue.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A line in the lists of the character sheet. It explains itself when it is selected.
class UICardDetailStat : public UICard, public IReusableItem {
public:
    void Refresh() override;
    void SetToggleGroup(Ref<ToggleGroup> group) { _toggle->SetGroup(group); }

    Ref<Toggle> selectToggle() override { return _toggle; }
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    void OnChangedToggle(bool enable);
    void ShowDetail();
    void ShowStat(eStatType stat);

    Ref<Toggle> _toggle;
    Ref<Label> _title;
    Ref<Label> _value;
    std::shared_ptr<StatEquipCardValue> _option;
};

}
