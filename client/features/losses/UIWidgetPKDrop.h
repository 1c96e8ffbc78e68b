#pragma once

#include <cstdint>

#include "client/features/losses/PKDropContents.h"
#include "client/ui/UIBase.h"

namespace vanta {

class ReusableScrollRect;

// What the player's character has lost by dying: experience on one tab, items on the other. The player restores one
// loss after the other, free or in a currency of its choice, and buys room for more of them.
class UIWidgetPKDrop : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Left; }
    void Refresh() override;

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    using Kind = eLossListItemType;
    using Currency = ePkDropCurrencyType;

    // With a free restoration there is no choice of currencies.
    bool IsFree() const;
    bool IsPaidIn(Currency currency) const;
    // The wanted one, or diamonds where it does not pay.
    Currency CurrencyToPay() const;

    void ShowTab(Kind kind);
    void Choose(Currency currency);
    // The first one, if the selected one is gone.
    void SelectLoss();
    void ShowCounts();
    void ShowList();
    void ShowPayment();
    void ShowCurrencies();
    // The time that is left, and what depends on it.
    void Tick();

    void OnRestoration(bool isFree);
    void OnClickAddSlot();
    void OnClickClose();

    Ref<ReusableScrollRect> _list;
    Kind _kind = Kind::Exp;
    // Chosen by the player. It stays so while the selected loss is free, or paid otherwise.
    Currency _wanted = Currency::Dia;
    Currency _currency = Currency::Dia;
    // 0 if nothing is listed.
    int64_t _selected = 0;
};

}
