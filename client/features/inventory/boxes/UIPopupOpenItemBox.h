#pragma once

#include <functional>

#include "client/features/inventory/boxes/UIItemBoxBase.h"
#include "client/ui/widgets/AmountPicker.h"

namespace vanta {

// The player chooses how many boxes to open at once.
class UIPopupOpenItemBox : public UIItemBoxBase {
public:
    using OnConfirm = std::function<void(const ItemPtr& box, int count)>;

    void SetData(const ItemPtr& box, OnConfirm onConfirm);

protected:
    void Init() override;
    void OnItemSelectConfirmed() override;

private:
    // As many as there are, and as the server opens at once.
    int MaxCount() const;

    ItemPtr _item;
    OnConfirm _onConfirm;
    Ref<AmountPicker> _amount;
};

}
