/*
 * Draws one place of the list of losses. The list hands the card a LossEntry, which it copies, so
 * that ShowTime can later redraw from the copy without a new entry. ShowLoss draws what stays the
 * same for an entry, ShowTime what changes as time runs out, and ShowTime ends in ShowPrice
 * because the allowed ways to pay are judged anew each time.
 */
#include "client/features/losses/UICardPKDrop.h"

#include "client/core/text/Localization.h"
#include "client/features/losses/LossRules.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardPKDrop, "UI/PK/UICardPKDrop.prefab");

namespace {

using Currency = ePkDropCurrencyType;

std::string RefusalOf(Currency currency) {
    return Localization::Get(currency == Currency::Gold  ? "UI_Restore_NotRestoreGold"
                             : currency == Currency::Dia ? "UI_Restore_NotRestoreDia"
                                                         : "UI_Restore_NotRestoreItem");
}

}

void UICardPKDrop::Init() {
    using Slot = UICardItemSlot;
    auto icon = Element<UICardItemSlot>("icon");
    icon->SetUp(Slot::DISPLAY_ITEM_SLOT_ATTR | Slot::LongPressDetailInfo | Slot::ApprisalIcon);
    icon->detail.posType = ItemDetailRequest::PosType::LeftNext;
    SetButtonClickHandler("btn_select", [this] { onSelect(_entry.loss->serial); });
}

// No entry hides the whole card. An entry without a loss is a free place: the card stays visible,
// but without its background and with the button disabled, so onSelect is not reached with a null
// loss.
void UICardPKDrop::UpdateItemData(const ListData& data) {
    const auto* entry = data.Get<LossEntry>();
    Object().SetActive(entry != nullptr);
    if (!entry) return;
    _entry = *entry;
    SetActive("obj_bg", static_cast<bool>(_entry.loss));
    SetActive("obj_select", _entry.isSelected);
    UIUtil::Interactable(Element<Button>("btn_select"), static_cast<bool>(_entry.loss));
    if (!_entry.loss) return;
    ShowLoss();
    ShowTime();
}

void UICardPKDrop::ShowLoss() {
    constexpr auto Exp = eLossListItemType::Exp;
    // A copy, because the count may be lowered for display, and the loss itself is shared with
    // PKDropContents.
    auto shown = std::make_shared<InstanceItem>(*_entry.loss);
    if (LossRules::KindOf(*shown) == Exp) {
        // Gold brings back only a share of the experience, so the card shows that reduced amount.
        // A free restoration that is left takes precedence, and the full amount stays.
        bool isPaidInGold = _entry.currency == Currency::Gold && !PKDropContents::Instance().FreeRestorationsLeft(Exp);
        if (isPaidInGold) {
            shown->count = static_cast<int64_t>(static_cast<float>(shown->count) * LossRules::GoldShare);
        }
        SetText("lbl_name", Format("{0:N0}", shown->count), Color());
    } else {
        UIUtil::ShowItemName(Element<Label>("lbl_name"), *shown);
    }
    Element<UICardItemSlot>("icon")->SetData(shown);
}

void UICardPKDrop::ShowTime() {
    // The window's tick calls this on its cards, free places included.
    if (!_entry.loss) return;
    LossRules rules(LossRules::KindOf(*_entry.loss));
    Color color = rules.ColorOf(*_entry.loss);
    double left = LossRules::SecondsLeft(*_entry.loss);
    SetText("lbl_rank", Localization::Format("UI_Restore_PopUp_Time_Step", rules.StepOf(*_entry.loss)), color);
    SetText("lbl_remaintime", left > 0 ? UIUtil::GetTimeStringRestore(left) : "-", color);
    ShowPrice();
}

void UICardPKDrop::ShowPrice() {
    const InstanceItem& loss = *_entry.loss;
    eLossListItemType kind = LossRules::KindOf(loss);
    LossRules rules(kind);
    bool isFree = rules.Allows(loss, Currency::Free) && PKDropContents::Instance().FreeRestorationsLeft(kind) > 0;
    bool isAllowed = rules.Allows(loss, _entry.currency);
    Element<DynamicIcon>("spr_cost")->ShowIcon(isFree || !isAllowed ? 0 : rules.IconOf(_entry.currency));
    // The first case that fits wins: the text for a free restoration, the price, the refusal in
    // the impossible colour while time is left, and nothing once the time is over.
    SetText("lbl_cost", isFree      ? Localization::Get("UI_Restore_PopUp_Cost_Desc_1")
                        : isAllowed ? Format("{0:N0}", rules.PriceOf(loss, _entry.currency))
                        : LossRules::SecondsLeft(loss) > 0
                            ? UIUtil::ParseColorTag(RefusalOf(_entry.currency), UIUtil::GetImpossibleColor())
                            : "");
}

}
