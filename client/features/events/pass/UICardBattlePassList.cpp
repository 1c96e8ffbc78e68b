/*
 * Shows one step of a pass with its two rewards and lets the player claim them or buy the way up
 * to the step. UpdateItemData copies the step into _data, and the button handlers, set once in
 * Init, work from that copy. Both rewards share the same code, with KeysOfRewards naming the
 * elements of each. Claims and purchases go out as requests after the player confirms; nothing in
 * _data changes until the card is given new data.
 */
#include "client/features/events/pass/UICardBattlePassList.h"

#include "client/core/PopupParam.h"
#include "client/core/item/ItemUtil.h"
#include "client/core/text/Localization.h"
#include "client/features/events/EventPopupContents.h"
#include "client/features/events/UIEventListPopup.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UICardBattlePassList, "UI/Event/BattlePass/UICardBattlePassList.prefab");

namespace {

// The elements of a reward.
struct RewardKeys {
    std::string_view slot;
    std::string_view claim;
    std::string_view detail;
    std::string_view complited;
    std::string_view dim;
};
// Indexed by RewardKind, so the order has to be Free, then Premium, as in the enum.
constexpr RewardKeys KeysOfRewards[] = {
    {"obj_freeItemCard", "btn_normalReward", "btn_detail", "obj_complited", "obj_dim"},
    {"obj_passItemCard", "btn_premiumReward", "btn_detail2", "obj_complitedPremium", "obj_dim2"},
};

}

void UICardBattlePassList::Init() {
    for (RewardKind kind : {RewardKind::Free, RewardKind::Premium}) {
        const RewardKeys& keys = KeysOfRewards[static_cast<int>(kind)];
        Element<UICardItemSlot>(keys.slot)->SetUp(UICardItemSlot::REWARD_ITEM_SLOT_ATTR);
        // The kind is captured by value because the loop variable is gone when the handler runs.
        SetButtonClickHandler(keys.detail, [this, kind] { ShowDetail(kind); });
        UIBaseFunction::SetLongPressHandlers(
            Element<LongPressButton>(keys.claim), [this, kind] { Claim(kind); }, [this, kind] { ShowDetail(kind); });
    }
    SetButtonClickHandler("btn_buyPassTicket", [this] { BuySteps(); });
}

void UICardBattlePassList::UpdateItemData(const ListData& data) {
    const auto* step = data.Get<BattlePassIndexUIData>();
    // A card without a step is switched off, and switched on again when it gets one. What it
    // showed before may stay in place, since it is out of sight.
    Object().SetActive(step != nullptr);
    if (!step) return;
    _data = *step;
    bool isReached = _data.CanReciveReward();
    SetText("lbl_passLevel", Localization::Format("{0}단계", _data.IndexLevel()),
            isReached ? Color() : Color::FromBytes(0x9A, 0xA3, 0xB2));
    SetActive("obj_reached", isReached);
    SetActive("btn_buyPassTicket", !isReached);
    // While a purchase of steps is under way, a second one cannot be started from here.
    UIUtil::Interactable(Element<Button>("btn_buyPassTicket"), !EventPopupContents::Instance().IsBuyingSteps());
    SetText("lbl_price", Format("{0:N0}", _data.AccumPassCash()));
    SetActive("obj_premiumLock", !_data.progress.hasPass);
    ShowReward(RewardKind::Free,
               {_data.indexData.rewardConfirmId, _data.EnableNormalReciveReward(), _data.IsNormalComplited()});
    ShowReward(RewardKind::Premium,
               {_data.indexData.premiumRewardConfirmId, _data.EnablePremiumReciveReward(), _data.IsPremiumComplited()});
}

void UICardBattlePassList::ShowReward(RewardKind kind, const RewardState& state) {
    const RewardKeys& keys = KeysOfRewards[static_cast<int>(kind)];
    ItemIdCount item = ItemUtil::GetRewardFirstItem(state.rewardConfirmId);
    // A reward without an item clears the slot, so that a reused card does not keep the icon of
    // its former step.
    Element<UICardItemSlot>(keys.slot)->SetData(
        item.itemId > 0 ? std::make_shared<InstanceItem>(item.itemId, item.count) : nullptr);
    // One of the two buttons is active at a time. With level 5 and 3 rewards taken, step 4 can be
    // claimed, while step 5 is reached but offers only its details until 4 is taken.
    SetActive(keys.claim, state.isNext);
    SetActive(keys.detail, !state.isNext);
    SetActive(keys.complited, state.isComplited);
    SetActive(keys.dim, !_data.CanReciveReward());
}

void UICardBattlePassList::ShowDetail(RewardKind kind) {
    Element<UICardItemSlot>(KeysOfRewards[static_cast<int>(kind)].slot)->LongPressShowDetail();
}

void UICardBattlePassList::Claim(RewardKind kind) {
    bool isPremium = kind == RewardKind::Premium;
    // The claim button follows the order of the steps and not the ownership of the pass, so a
    // player without it can get here and is told why nothing happens.
    if (isPremium && !_data.progress.hasPass) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_BattlePassNotPremium");
    }
    // Event and level are captured by value: the card may show another step by the time the player
    // confirms.
    UIEventListPopup::ShowRewardConfirmPopupOnce([eventId = _data.EventId, level = _data.IndexLevel(), isPremium] {
        EventPopupContents::ReqBattlePassReward(eventId, level, isPremium);
    });
}

void UICardBattlePassList::BuySteps() const {
    int64_t cost = _data.AccumPassCash();
    // Too few diamonds lead to the popup for the missing cash, and no question is asked.
    if (!UIUtil::CheckBalance(ePriceType::Diamond, cost)) return UIManager::Instance().ShowCashReqPopup(cost);
    // The purchase covers the steps between the player's level and this one. At level 4, step 5 is
    // a single step, while step 8 asks about several and costs the sum up to 8.
    bool isOne = _data.IndexLevel() == _data.progress.level + 1;
    PopupCurrencyParam question;
    question.title = "UI_BattlePass_PopupTitle";
    question.body = isOne ? "UI_BattlePass_PopupClear" : "UI_BattlePass_PopupAllClear";
    question.yes = "UI_Btn_Confirm";
    question.no = "UI_Btn_Cancel";
    question.currencyItemId = ClientConst::DIA_ITEMID;
    question.amount = cost;
    question.onYes = [eventId = _data.EventId, level = _data.IndexLevel()] {
        EventPopupContents::Instance().ReqBuyBattlePassTicket(eventId, level);
    };
    UIManager::Instance().ShowPopup(std::move(question));
}

}
