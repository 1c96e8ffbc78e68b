#pragma once

#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A line on the reel of a UICardAttachOption: a stat and how much of it. Its entries are EnchantUtil::AttachableOption.
class UICardAttachOptionRoll : public UICard, public IReusableItem {
public:
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    Ref<Label> _attachOptionNameText;
    Ref<Label> _attachOptionValueText;
};

}
