/*
 * The view for daily dungeons: a list of cards on the left, and the chosen one's texts, tickets,
 * price and rewards beside it. OnActive rebuilds the list, while OnRefresh redraws the cards it
 * has; both lead to OnDaily, which redraws the details. The state is read from DungeonContents
 * through Selected rather than kept here. NeedsToBuy decides both what the button shows and what
 * it does, so the two agree as long as the view is redrawn after a change.
 */
#include "client/features/dungeon/views/UIViewDungeonDaily.h"

#include <algorithm>

#include "client/core/Neighbours.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/dungeon/UIWindowDungeon.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/ui/ScrollView.h"

namespace vanta {
namespace {

const LoaderConstantConfig& Constants() {
    return DataManager::Get<LoaderConstantConfig>();
}

// Whoever is still in the dungeon goes back in without another entry.
bool NeedsToBuy(const DailyDungeonInfo& dungeon) {
    // With 0 entries left and no run in progress this is true; with 0 left and a run in progress
    // it is false, and the button enters instead.
    return dungeon.enterableCount == 0 && !dungeon.isExistProceed;
}

int GoldToEnter(const DailyDungeonInfo& dungeon) {
    return dungeon.isExistProceed ? 0 : dungeon.DailyDungeonTableData->EnterGold;
}

bool MayEnterDaily(const DailyDungeonInfo& dungeon) {
    // Going back into a run skips both the count and the level, which would otherwise both have to
    // be met.
    if (dungeon.isExistProceed) return true;
    Row<ZoneSettingData> zone =
        DataManager::Get<LoaderZoneSettingData>().GetZoneData(dungeon.DailyDungeonTableData->ZoneSettingDataID);
    return dungeon.enterableCount > 0 && GamePlayer::Get().TopLevel() >= CellOf(zone, &ZoneSettingData::EntryLevel);
}

}

void UIViewDungeonDaily::OnInitalize() {
    _dailyCards.emplace(Element("left_content2"));
    _dailyCards->onFill = [this](int index, UICardDailyDungeon& card) { card.UiSetData(_dungeons[index]); };
    // Picks the first card that is not locked: if the first two are locked and the third is open,
    // the index is 2. If all are locked or there are none, it is 0.
    _dailyCards->chooseFirst = [this] {
        std::vector<Ref<UICardDailyDungeon>> cards = _dailyCards->Cards();
        auto open = std::ranges::find_if(cards, [](const auto& card) { return !card->IsLocked(); });
        return open == cards.end() ? 0 : static_cast<int>(open - cards.begin());
    };
    _dailyCards->onSelected = [this](int) { OnDaily(); };
    _rewards.emplace(Element("reward_content2"));
    _price.emplace(Element<Image>("currency_image2"), Element<Label>("currency_text2"));
    UIBaseFunction::SetButtonClickHandler(Element<Button>("enter_button2"), [this] { OnAction(); });
    UIBaseFunction::SetButtonClickHandler(Element<Button>("reward_popup_button2"), [this] {
        if (Selected()) _rewards->OpenList();
    });
}

void UIViewDungeonDaily::OnActive() {
    Element("category_2")->SetActive(true);
    // onFill looks up rows by card index, so _dungeons must be complete and sorted before Reload
    // and must not change order while the cards are shown.
    _dungeons.clear();
    for (const auto& [id, dungeon] : DungeonContents::Instance().DailyDungeonInfos()) {
        _dungeons.push_back(dungeon.DailyDungeonTableData);
    }
    // The sort is stable, so dungeons with the same MenuNo keep the order in which DungeonContents
    // lists them.
    std::ranges::stable_sort(_dungeons, {}, [](Row<DailyDungeon> dungeon) { return dungeon->MenuNo; });
    Element<ScrollView>("scroll_left2")->SetPosition({});
    _dailyCards->Reload(static_cast<int>(_dungeons.size()));
    // With nothing selected this hides the details and empties the rewards, which could otherwise
    // remain from an earlier showing.
    if (!Selected()) OnDaily();
}

void UIViewDungeonDaily::OnRefresh(bool) {
    _dailyCards->Refresh();
    OnDaily();
}

// Looks the dungeon up by id on each call, so the counts are current. It is null without a
// selected card or when the id is not found, and callers have to check.
const DailyDungeonInfo* UIViewDungeonDaily::Selected() const {
    Ref<UICardDailyDungeon> card = _dailyCards->Selected();
    return card ? DungeonContents::Instance().DailyDungeonInfos().Find(card->DailyDungeonTableData()->Id) : nullptr;
}

void UIViewDungeonDaily::OnDaily() {
    UiReload_DailyDungeonContent();
    UiReload_RewardCards();
}

void UIViewDungeonDaily::UiReload_DailyDungeonContent() {
    const DailyDungeonInfo* dungeon = Selected();
    Element("obj_dungeon2")->SetActive(dungeon != nullptr);
    if (!dungeon) return;
    const DailyDungeon& row = *dungeon->DailyDungeonTableData;
    GetOwnerUI<UIWindowDungeon>()->SetBackgroundImage(row.IconData);
    Element<Label>("name_text2")->SetText(Localization::Get(row.MenuDesc));
    Element<Label>("desc_text2")->SetText(Localization::Get(row.DailyMissionDesc));
    Element<Label>("mission_text")->SetText(Localization::Get(row.InMissionDesc));
    Element("playing_object2")->SetActive(dungeon->isExistProceed);
    ShowTickets(*dungeon);
    ShowAction(*dungeon);
}

// Bought entries are counted by themselves.
void UIViewDungeonDaily::ShowTickets(const DailyDungeonInfo& dungeon) {
    bool countsBought = NeedsToBuy(dungeon) || dungeon.buyCount > 0;
    int most = countsBought ? Constants().GetDailyDungeonAddInMaxCount() : Constants().GetDailyDungeonInCount();
    Element<Label>("ticket_title_text2")
        ->SetText(Localization::Get(countsBought ? "UI_DungeonIn_AddCount" : "UI_DungeonIn_Count"));
    Color color = dungeon.enterableCount > 0 ? Color() : UIWindowDungeon::ImpossibleColor();
    // The colour tag goes round the number left alone, so the maximum beside it stays in the
    // label's own colour.
    std::string left = UIUtil::ParseColorTag(Format("{0}", dungeon.enterableCount), color);
    Element<Label>("ticket_text2")->SetText(Format("{0} / {1}", left, most));
}

// Besides drawing the button this sets the currency and price in _price, on which OnEnter and
// OnCharge rely for their balance check and question.
void UIViewDungeonDaily::ShowAction(const DailyDungeonInfo& dungeon) {
    Ref<Button> button = Element<Button>("enter_button2");
    Ref<Label> caption = Element<Label>("enter_button_text2");
    if (NeedsToBuy(dungeon)) {
        _price->Show(eItemType::Dia, Constants().GetDailyDungeonAddInCash());
        caption->SetText(Localization::Get("UI_Dungeon_Daily_buyButton"));
        // The button is off once the daily limit of purchases is reached, and also while a
        // purchase is under way, so that one press does not buy twice.
        button->SetInteractable(dungeon.buyCount < Constants().GetDailyDungeonAddInMaxCount() &&
                                !DungeonContents::Instance().IsBuyingTicket());
    } else {
        // For a run in progress the price shown is 0.
        _price->Show(eItemType::Gold, GoldToEnter(dungeon));
        caption->SetText(Localization::Get("UI_Dungeon_Daily_EnterButton"));
        button->SetInteractable(MayEnterDaily(dungeon));
    }
}

void UIViewDungeonDaily::UiReload_RewardCards() {
    ItemUtil::Items rewards;
    if (const DailyDungeonInfo* dungeon = Selected()) {
        rewards = ItemUtil::GetRewardItems(dungeon->DailyDungeonTableData->RewardConfirmID);
    }
    // The sort has to come first, since Show takes the list over.
    std::ranges::sort(rewards, DungeonContents::CompareTo_DungeonRewardItem);
    _rewards->Show(std::move(rewards));
}

void UIViewDungeonDaily::OnAction() {
    const DailyDungeonInfo* dungeon = Selected();
    // The button can be pressed with no dungeon chosen, so the selection is checked before the
    // contents lock.
    if (!dungeon || !UIManager::Instance().CheckOpen(eContentsType::Dungeon)) return;
    NeedsToBuy(*dungeon) ? OnCharge(*dungeon) : OnEnter(*dungeon);
}

void UIViewDungeonDaily::OnEnter(const DailyDungeonInfo& dungeon) {
    // Entry is only from a town area; elsewhere the player gets a message and no question.
    if (ZonePlayer::Instance().PCAreaType() != eAreaType::Town) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_NoSafety");
    }
    if (!_price->CheckBalance()) return;
    // The player may answer much later, so the id is kept rather than the reference, together with
    // whether entry was free when the question was put. A paid entry is sent without looking at
    // the run again.
    auto enter = [id = dungeon.id, isFree = dungeon.isExistProceed] {
        // Once its time is over, the way back would take another entry.
        if (isFree && !DungeonContents::Instance().DailyDungeonInfos().Find(id)->isExistProceed) return;
        DungeonContents::Request_EnterDailyDungeon(id);
    };
    _price->AskToEnter(dungeon.DailyDungeonTableData->ZoneSettingDataID, enter);
}

// Buying is not tied to a town as entering is, and it only adds an entry: the player still has to
// press the button again to go in.
void UIViewDungeonDaily::OnCharge(const DailyDungeonInfo& dungeon) {
    if (!_price->CheckBalance()) return;
    _price->Ask("UI_Dungeon_Daily_buyButton", "UI_DailyDungeon_RechargeEnter", "UI_Btn_Confirm", "UI_Btn_Cancel",
                [id = dungeon.id] { DungeonContents::Instance().Request_BuyDailyDungeonTicket(id); });
}

}
