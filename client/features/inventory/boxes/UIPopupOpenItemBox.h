#pragma once

#include <functional>

#include "client/features/inventory/boxes/UIItemBoxBase.h"

namespace vanta {

// The player chooses how many boxes to open at once.
class UIPopupOpenItemBox : public UIItemBoxBase {
public:
    using OnConfirm = std::function<void(const ItemPtr& box, int count)>;

    void SetData(const ItemPtr& box, OnConfirm onConfirm);

protected:
    void Init() override;
    void OnDelete() override;
    void OnItemSelectConfirmed() override;

private:
    // As many as there are, and as the server opens at once.
    int MaxCount() const;
    void OnApplyCount(int64_t count);
    // The first step of ten leads from 1 to 10.
    void OnAddCount(int count);
    void ShowKeyPad();

    ItemPtr _item;
    OnConfirm _onConfirm;
    int _useCount = 1;
};

}
