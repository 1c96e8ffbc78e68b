#pragma once

#include "client/features/events/pages/ExchangeOffer.h"
#include "client/ui/UIBase.h"
#include "client/ui/widgets/AmountPicker.h"

namespace vanta {

// Asks how often the player wants an offer of an exchange event.
class UIPopupExchange : public UIBase {
public:
    static void Open(const ExchangeOffer& offer);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;
    void OnShow() override;

private:
    void SetData(const ExchangeOffer& offer);
    void ShowOffer();
    void OnYes();

    ExchangeOffer _offer;
    Ref<AmountPicker> _amount;
};

}
