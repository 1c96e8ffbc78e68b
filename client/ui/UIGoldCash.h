#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The account's gold, diamonds and mileage, in the HUD and in the top bar. The diamonds lead to the store.
class UIGoldCash : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    void ToggleMileage(bool flag) { SetActive("obj_mileage", flag); }
    void HideCanvas(bool hide);

protected:
    void Init() override;

private:
    static void OnClickDiamond();
};

}
