/*
 * Lets a guild member donate in up to three ways, each a row of the donation table tied by
 * position to an entry of Slots. Init fills what does not change, such as icons, gains, rewards
 * and the button handlers; UpdateData redraws what does, which is the amount held, the donations
 * left today and whether a button can be pressed. OnShow has it run again when the guild, the
 * inventory or the account's money reports a change, or a reply is lost. A press goes through
 * OnBtnGive, which asks first and then leaves the payment to GuildManager.
 */
#include "client/features/guild/popups/UIGuildDonationPopup.h"

#include <algorithm>
#include <functional>
#include <iterator>

#include "client/core/Client.h"
#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildGive.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIGuildDonationPopup, "UI/Guild/UIGuildDonationPopup.prefab");

// In the order of the table's rows.
const UIGuildDonationPopup::Slot UIGuildDonationPopup::Slots[] = {
    {"Give1", "img_donation_gold", "image_donation_cost_gold", "GoldGainEXPText", "GoldGainContText",
     "GoldGiveAmountText", "GoldCanCountText", "obj_reward_root_0"},
    {"Give2", "img_donation_item", "image_donation_cost_item", "ItemGainEXPText", "ItemGainContText",
     "ItemGiveAmountText", "ItemCanCountText", "obj_reward_root_1"},
    {"Give3", "img_donation_cash", "image_donation_cost_cash", "DiaGainEXPText", "DiaGainContText", "DiaGiveAmountText",
     "DiaCanCountText", "obj_reward_root_2"},
};

namespace {

// What the player has of the thing this donation costs, to be compared with GiveTypeValue. An
// unknown type counts as 0 held.
int64_t HeldFor(const GuildGive& give) {
    switch (give.GiveType) {
        case eGiveType::Gold:
            return UIUtil::GetBalance(ePriceType::Gold);
        case eGiveType::Dia:
            return UIUtil::GetBalance(ePriceType::Diamond);
        case eGiveType::Item:
            return InventoryManager::Instance().GetItemStackCount(give.GiveItemId, true);
        default:
            return 0;
    }
}

}

void UIGuildDonationPopup::Init() {
    IsUseBackButton = true;
    SetButtonClickHandler("btn_bg", [this] { OnBtnClose(); });
    SetButtonClickHandler("btn_close", [this] { OnBtnClose(); }, eUISoundType::closeBtnClick);
    Sheet<GuildGive> gives = DataManager::Get<LoaderGuildGive>().GetDataList();
    for (int i = 0; i < std::ssize(Slots); ++i) {
        // A slot without a row in the table is skipped and stays as the prefab has it; rows past
        // the last slot are not shown.
        if (Row<GuildGive> give = gives.At(i)) SetDataSlot(Slots[i], *give);
    }
}

void UIGuildDonationPopup::OnShow() {
    GuildManager& guild = GuildManager::Instance();
    ListenWhileShown(guild.OnMyGuildMemberReceive, [this] { UpdateData(); });
    ListenWhileShown(guild.OnGuildAction, [this] { UpdateData(); });
    // A lost reply would otherwise leave the buttons as they were drawn while a payment was under
    // way.
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { UpdateData(); });
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] { UpdateData(); });
    ListenWhileShown(Client::Account().onCashChangeDel, [this] { UpdateData(); });
    UpdateData();
}

void UIGuildDonationPopup::SetDataSlot(const Slot& slot, const GuildGive& give) {
    int icon = CellOf(DataManager::Get<LoaderItemData>().GetItemData(give.GiveItemId), &ItemData::IconId);
    Element<DynamicIcon>(slot.image)->ShowIcon(icon);
    Element<DynamicIcon>(slot.costImage)->ShowIcon(icon);
    SetText(slot.experience, Format("{0:N0}", give.GetGuildExp / GuildManager::PointUnit));
    SetText(slot.contribution, Format("{0:N0}", give.RewardContribution));
    // The handler keeps a reference to the table's row, not a copy, so the row has to stay loaded
    // while the popup is there.
    SetButtonClickHandler(slot.button, [this, &give] { OnBtnGive(give); });

    ItemIdCount reward = ItemUtil::GetRewardFirstItem(give.RewardConfirmId);
    // The row is kept in _rewards, a list whose elements stay where they are as more are added.
    _rewards.emplace_back(Element(slot.reward)).Show({std::make_shared<InstanceItem>(reward.itemId, reward.count)});
}

void UIGuildDonationPopup::UpdateData() {
    Sheet<GuildGive> gives = DataManager::Get<LoaderGuildGive>().GetDataList();
    for (int i = 0; i < std::ssize(Slots); ++i) {
        if (Row<GuildGive> give = gives.At(i)) UpdateDataSlot(Slots[i], *give);
    }
}

void UIGuildDonationPopup::UpdateDataSlot(const Slot& slot, const GuildGive& give) {
    const int32_t* done = GuildManager::Instance().GetMyGuild().MyGive().Find(give.Id);
    // With a DailyMaxCount of 3 and 1 donation done, 2 are left; with no entry for this row all 3
    // are. The floor of 0 covers a count above the limit.
    int left = std::max(0, give.DailyMaxCount - (done ? *done : 0));
    int64_t held = HeldFor(give);
    bool isHeld = held >= give.GiveTypeValue;
    SetText(slot.amount, Format("{0}/{1}", UIUtil::GetItemStack(held), UIUtil::GetItemStack(give.GiveTypeValue)),
            isHeld ? Color() : UIUtil::GetImpossibleColor());
    SetText(slot.count, Localization::Format("UI_GuildGive_GiveCount", left, Format("{0:N0}", give.DailyMaxCount)));
    // A press tells what to do about a lack of money.
    UIUtil::Interactable(Element<Button>(slot.button), left > 0 && (isHeld || give.GiveType != eGiveType::Item) &&
                                                           !GuildManager::Instance().IsPaying());
}

// The player is told what is missing, or asked.
void UIGuildDonationPopup::OnBtnGive(const GuildGive& give) {
    UIManager& ui = UIManager::Instance();
    // Missing gold or diamonds lead to their own popup instead of the question.
    if (HeldFor(give) < give.GiveTypeValue) {
        if (give.GiveType == eGiveType::Gold) return ui.ShowGoldReqPopup();
        if (give.GiveType == eGiveType::Dia) return ui.ShowCashReqPopup(give.GiveTypeValue);
    }
    PopupYesNoParam question{
        .title = "UI_GuildGive_Title",
        .body = Localization::Format("UI_GuildGive_Message_PopUp_Desc_1", GuildManager::GiveItemName(give),
                                     Format("{0:N0}", give.GiveTypeValue))};
    question.onYes = Guarded([this, &give] {
        GuildManager::Instance().Donate(give);
        // Redraws right away, so the buttons lock as soon as the manager reports IsPaying.
        UpdateData();
    });
    ui.ShowPopup(std::move(question));
}

void UIGuildDonationPopup::OnBtnClose() {
    Close();
    // The guild has grown by what was donated.
    if (UIManager::Find<UIGuildWindow>()) GuildManager::SendGuildInfo();
}

}
