/*
 * Keeps one offer while the player decides whether to withdraw it; other code reaches it through
 * Open, since SetData is private.
 */
#pragma once

#include "client/features/trade/TradeItems.h"
#include "client/ui/UIBase.h"

namespace vanta {

// Asks whether to withdraw an offer.
class UIPopupItemConfirm : public UIBase {
public:
    static void Open(const TradeItemPtr& offer);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;

private:
    void SetData(const TradeItemPtr& offer);

    TradeItemPtr _offer;
};

}
