/*
 * Runs the window in which the player picks a loss, picks a currency and restores. The state is
 * the tab, the serial of the selected loss, the currency the player wants and the one that
 * applies. Handlers change that state and call Refresh, which derives the rest from PKDropContents
 * and LossRules. Nothing is restored here: OnRestoration and OnClickAddSlot pass an order to
 * UIRestoreCheckPopup, and the result comes back through OnChanged.
 */
#include "client/features/losses/UIWidgetPKDrop.h"

#include <algorithm>
#include <vector>

#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/features/losses/LossRules.h"
#include "client/features/losses/UICardPKDrop.h"
#include "client/features/losses/UIRestoreCheckPopup.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UIWidgetPKDrop, "UI/PK/UIWidgetPKDrop.prefab");

namespace {

struct CurrencyChoice {
    ePkDropCurrencyType currency;
    // In the keys of its elements.
    std::string_view name;
};
// Each name completes keys such as toggle_gold, img_gold and lbl_cost_gold, so it has to match the
// elements of the prefab.
constexpr CurrencyChoice CurrencyChoices[] = {{ePkDropCurrencyType::Gold, "gold"},
                                              {ePkDropCurrencyType::Dia, "dia"},
                                              {ePkDropCurrencyType::PkLossRecoveryItem, "item"}};

// The colour is a tag inside the text, so that one label can hold a red number next to a plain
// one.
std::string RedIf(bool condition, int64_t number) {
    std::string text = Format("{0:N0}", number);
    return condition ? UIUtil::ParseColorTag(text, UIUtil::GetImpossibleColor()) : text;
}

}

void UIWidgetPKDrop::Init() {
    IsUseBackButton = true;
    SetButtonClickHandler("btn_close", [this] { OnClickClose(); }, eUISoundType::closeBtnClick);
    SetButtonClickHandler("btn_guide", [this] { SetActive("obj_tooltip", true); });
    SetButtonClickHandler("btn_restoration_free", [this] { OnRestoration(true); });
    SetButtonClickHandler("btn_restoration_cost", [this] { OnRestoration(false); });
    SetButtonClickHandler("btn_plus", [this] { OnClickAddSlot(); });
    SetTabHandler("tab_exp", [this] { ShowTab(Kind::Exp); });
    SetTabHandler("tab_item", [this] { ShowTab(Kind::Item); });
    for (const CurrencyChoice& choice : CurrencyChoices) {
        SetToggleChangeHandler(Format("toggle_{0}", choice.name), [this, currency = choice.currency](bool isOn) {
            // The toggle that goes off reports a change too, and must not choose its currency.
            if (isOn) Choose(currency);
        });
    }
    _list = Element<ReusableScrollRect>("scrollview");
    _list->LoadBaseItem<UICardPKDrop>([this](UICardPKDrop& card) {
        // The card passes a serial, not a pointer, so a selection whose loss has gone is noticed
        // by Find.
        card.onSelect = [this](int64_t serial) {
            _selected = serial;
            Refresh();
        };
    });
    SetText("lbl_tooltip_exp", LossRules(Kind::Exp).GetGuide());
    SetText("lbl_tooltip_item", LossRules(Kind::Item).GetGuide());
}

void UIWidgetPKDrop::OnShow() {
    SetActive("obj_tooltip", false);
    ListenWhileShown(PKDropContents::Instance().OnChanged, [this] { Refresh(); });
    // The buttons depend on IsRestoring and IsExtending, so they are drawn anew when a reply is
    // lost as well.
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { Refresh(); });
    CallRepeatedly("Tick", 1, 1, [this] { Tick(); });
    // Silently, so that the tab's handler does not run ShowTab a second time.
    Element<Toggle>("tab_exp")->SetOnSilently(true);
    ShowTab(Kind::Exp);
}

void UIWidgetPKDrop::OnHide() {
    CancelCalls("Tick");
    // The HUD drops no expired losses while this window is open, so it is done here. Existing may
    // give null, which lets the window hide even when the contents or the manager are gone.
    if (PKDropContents* losses = PKDropContents::Existing()) losses->RefreshList();
    UIManager* manager = UIManager::Existing();
    if (!manager) return;
    manager->CloseUI<UIPopupItemDetail>();
    manager->CloseUI<UIRestoreCheckPopup>();
}

void UIWidgetPKDrop::ShowTab(Kind kind) {
    _kind = kind;
    // With no serial selected, the Refresh inside Choose picks the first loss of the new tab.
    // Without this, Find would still know the loss of the other tab and keep it selected.
    _selected = 0;
    LossRules rules(kind);
    SetActive("toggle_item", rules.restoreItemId > 0);
    for (const CurrencyChoice& choice : CurrencyChoices) {
        Element<DynamicIcon>(Format("img_{0}", choice.name))->ShowIcon(rules.IconOf(choice.currency));
    }
    SetActive("lbl_tooltip_exp", kind == Kind::Exp);
    SetActive("lbl_tooltip_item", kind == Kind::Item);
    // Each change of tab sets the wanted currency back: diamonds for experience, gold for items.
    Choose(kind == Kind::Exp ? Currency::Dia : Currency::Gold);
}

void UIWidgetPKDrop::Choose(Currency currency) {
    _wanted = currency;
    Refresh();
}

// The order matters. The currency is judged for the selected loss, so SelectLoss comes first, and
// ShowList and ShowPayment draw with both results.
void UIWidgetPKDrop::Refresh() {
    SelectLoss();
    _currency = CurrencyToPay();
    ShowCounts();
    ShowList();
    ShowPayment();
}

void UIWidgetPKDrop::SelectLoss() {
    const PKDropContents& contents = PKDropContents::Instance();
    if (contents.Find(_selected)) return;
    PKDropContents::Losses losses = contents.Of(_kind);
    // The first is the one that lasts longest. The list scrolls to the top, where its card is.
    _selected = losses.empty() ? 0 : losses.front()->serial;
    _list->MoveToScroll(0);
}

void UIWidgetPKDrop::ShowCounts() {
    const PKDropContents& contents = PKDropContents::Instance();
    auto show = [&](std::string_view key, Kind kind) {
        int count = static_cast<int>(contents.Of(kind).size());
        int slots = contents.OpenSlots(kind);
        // The count turns red once the slots are full: 5 of 5 is red, 4 of 5 is not.
        SetText(key, Localization::Format("UI_Restore_PopUp_Tap_3", RedIf(count >= slots, count), slots));
    };
    show("lbl_mark_exp", Kind::Exp);
    show("lbl_mark_item", Kind::Item);
    SetActive("btn_plus", contents.OpenSlots(_kind) < LossRules(_kind).mostSlots);
    UIUtil::Interactable(Element<Button>("btn_plus"), !contents.IsExtending());
}

void UIWidgetPKDrop::ShowList() {
    const PKDropContents& contents = PKDropContents::Instance();
    PKDropContents::Losses losses = contents.Of(_kind);
    std::vector<LossEntry> entries;
    for (const PKDropContents::Loss& loss : losses) entries.push_back({loss, _currency, loss->serial == _selected});
    // Slots without a loss are filled up with empty entries: 3 losses in 5 slots give 2 free
    // places. Losses beyond the slots are not cut off, so 7 losses in 5 slots give 7 cards.
    size_t slots = static_cast<size_t>(std::min(contents.OpenSlots(_kind), LossRules(_kind).mostSlots));
    if (entries.size() < slots) entries.resize(slots);
    _list->SetData(entries);
    SetActive("obj_empty", losses.empty());
    SetText("lbl_empty", Localization::Get(_kind == Kind::Exp ? "UI_DungeonIn_LossEXP" : "UI_DEAD_ITEM_NOTREPAIR"));
}

bool UIWidgetPKDrop::IsFree() const {
    PKDropContents& contents = PKDropContents::Instance();
    PKDropContents::Loss loss = contents.Find(_selected);
    return loss && contents.FreeRestorationsLeft(_kind) > 0 && LossRules(_kind).Allows(*loss, Currency::Free);
}

// False for each currency while the loss is free, which disables all the toggles and lets
// CurrencyToPay fall back to diamonds.
bool UIWidgetPKDrop::IsPaidIn(Currency currency) const {
    PKDropContents::Loss loss = PKDropContents::Instance().Find(_selected);
    return loss && !IsFree() && LossRules(_kind).Allows(*loss, currency);
}

// Leaves _wanted alone. If the player wants gold and this loss does not allow it, diamonds apply,
// and gold returns with the next loss that allows it. The fallback itself is not checked here, so
// the pay button asks IsPaidIn again.
UIWidgetPKDrop::Currency UIWidgetPKDrop::CurrencyToPay() const {
    return IsPaidIn(_wanted) ? _wanted : Currency::Dia;
}

void UIWidgetPKDrop::ShowPayment() {
    ShowCurrencies();
    int left = PKDropContents::Instance().FreeRestorationsLeft(_kind);
    int most = LossRules(_kind).freeRestorations;
    SetActive("lbl_freecount", most > 0);
    SetText("lbl_freecount", Localization::Format("UI_Restore_PopUp_FreeRestoreCount", RedIf(!IsFree(), left), most));
    SetText("lbl_restoration_free",
            Localization::Get(left > 0 ? "UI_Restore_PopUp_ Restore_Btn_2" : "UI_Restore_PopUp_ Restore_Btn_1"));
    // One of the two buttons is shown at a time. With nothing selected it is the free one,
    // disabled because IsFree finds no loss.
    bool isPaid = _selected != 0 && !IsFree();
    SetActive("btn_restoration_cost", isPaid);
    SetActive("btn_restoration_free", !isPaid);
    bool isRestoring = PKDropContents::Instance().IsRestoring();
    UIUtil::Interactable(Element<Button>("btn_restoration_cost"), IsPaidIn(_currency) && !isRestoring);
    UIUtil::Interactable(Element<Button>("btn_restoration_free"), IsFree() && !isRestoring);
}

void UIWidgetPKDrop::ShowCurrencies() {
    LossRules rules(_kind);
    PKDropContents::Loss loss = PKDropContents::Instance().Find(_selected);
    // For gold and diamonds the label holds only the price, red if the balance is too low. For the
    // item it holds both: with 2 owned and a price of 5 it reads 2/5, with the 2 in red.
    auto textOf = [&](Currency currency) -> std::string {
        if (!loss) return "-";
        int64_t price = rules.PriceOf(*loss, currency);
        int64_t balance = rules.Balance(currency);
        if (currency != Currency::PkLossRecoveryItem) return RedIf(balance < price, price);
        return Format("{0}/{1:N0}", RedIf(balance < price, balance), price);
    };
    for (const auto& [currency, name] : CurrencyChoices) {
        SetText(Format("lbl_cost_{0}", name), textOf(currency));
        auto toggle = Element<Toggle>(Format("toggle_{0}", name));
        // Silently, because the handler would call Choose, which would overwrite _wanted with the
        // fallback and start another Refresh from within this one.
        if (currency == _currency) toggle->SetOnSilently(true);
        UIUtil::Interactable(toggle, IsPaidIn(currency));
    }
}

void UIWidgetPKDrop::Tick() {
    for (const Ref<UICardPKDrop>& card : _list->reusableContent().GetSlotObjectList<UICardPKDrop>()) card->ShowTime();
    // The entries of the list carry the currency, so they are built anew only when time has
    // changed which one applies. Otherwise updating the cards and the payment is enough.
    _currency == CurrencyToPay() ? ShowPayment() : Refresh();
}

void UIWidgetPKDrop::OnRestoration(bool isFree) {
    PKDropContents::Loss loss = PKDropContents::Instance().Find(_selected);
    // The loss may have gone since the button was drawn.
    if (!loss) return;
    Currency currency = isFree ? Currency::Free : _currency;
    RestoreOrder order{_kind, currency, LossRules(_kind).PriceOf(*loss, currency), _selected};
    // A lack of items is told of when the player has seen how many it takes.
    if (currency == Currency::PkLossRecoveryItem || UIRestoreCheckPopup::CanPay(order)) {
        UIRestoreCheckPopup::Show(order);
    }
}

void UIWidgetPKDrop::OnClickAddSlot() {
    SetButtonBlock("btn_plus", 0.1f);
    // The serial stays 0, which makes this an order for more slots.
    UIRestoreCheckPopup::Show({.kind = _kind, .currency = Currency::Dia, .price = LossRules(_kind).extensionPrice});
}

void UIWidgetPKDrop::OnClickClose() {
    // While the tooltip is open, the first click closes only that, and the next one the window.
    if (!Element("obj_tooltip")->IsActiveSelf()) return Close();
    SetActive("obj_tooltip", false);
}

}
