#pragma once

#include <cstdint>
#include <string_view>

#include "client/core/item/EnchantUtil.h"
#include "client/ui/UIBase.h"
#include "client/ui/UITab.h"

namespace vanta {

// A line of the enchant window's guide: a title, a chance, or the range of an option, which can be selected.
class UICardEnchantGuide : public UICard, public IUITabTarget {
public:
    void UiSetData_EnchantItemTitle(std::string_view itemName);
    void UiSetData_EnchantItemDesc(std::string_view name, std::string_view value);
    void UiSetData_AttachOptionTitle(int step);
    void UiSetData_AttachOptionDesc(const EnchantUtil::OptionRange& range);
    // 0 unless it is the range of an option.
    int32_t ItemAttachOptionStatTableGroupID() const { return _range.statGroupsId; }
    eStatType Stat() const { return _range.stat; }

    Ref<Button> TabButton() override;
    void OnSelect(UITab& tab, bool isSelected) override;

private:
    void Show(bool isTitle, const EnchantUtil::OptionRange& range);

    EnchantUtil::OptionRange _range;
};

}
