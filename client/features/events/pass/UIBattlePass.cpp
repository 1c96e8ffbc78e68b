/*
 * Draws the pass page from three sources: the pass table, the player's event records and the
 * store. Refresh builds one PassProgress and hands it or its parts to the methods for points,
 * ticket and steps, while the missions are gathered separately. Each step travels to its card as a
 * BattlePassIndexUIData with its own copy of the progress. A purchase in the store runs the
 * refresh again, and _scrolledEvent keeps such refreshes from moving the list.
 */
#include "client/features/events/pass/UIBattlePass.h"

#include <algorithm>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/bmstore/UIPopupBMStoreBuy.h"
#include "client/features/events/EventPopupContents.h"
#include "client/features/events/pass/BattlePassUIData.h"
#include "client/features/events/pass/UICardBattlePassList.h"
#include "client/ui/UIUtil.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UIBattlePass, "UI/Event/BattlePass/UIBattlePass.prefab");

namespace {

const LoaderBattlePass& PassTable() {
    return DataManager::Get<LoaderBattlePass>();
}

Row<BMStoreData> TicketOf(const EventHubPageInfo& event) {
    return DataManager::Get<LoaderBMStoreData>().GetBMStoreData(event.BMStoreID);
}

// Where nothing is missing it is full.
float ShareOf(int64_t points, int64_t whole) {
    // The casts keep the fraction: 150 of 600 gives 0.25, where integer division would give 0.
    return whole > 0 ? static_cast<float>(points) / static_cast<float>(whole) : 1;
}

}

void UIBattlePass::Init() {
    SetToggleChangeHandler("tgl_pass", [this](bool isOn) { SetActive("obj_pass", isOn); });
    SetToggleChangeHandler("tgl_mission", [this](bool isOn) { SetActive("obj_mission", isOn); });
    SetButtonClickHandler("btn_buypass", [this] { BuyTicket(); });
    // The shade says that there are more steps.
    constexpr float End = 0.99F;
    ListenUntilDestroyed(Element<ReusableScrollRect>("scroll_view")->Moved,
                         [this](Vector2 position) { SetActive("obj_gradation", position.x <= End); });
}

void UIBattlePass::OnShow() {
    // Forgetting the event before the base method runs lets the next Refresh scroll to the
    // player's place again.
    _scrolledEvent = 0;
    UIEventPage::OnShow();
    // Whether the player has the pass is read from the store's contents, so a purchase changes
    // this page without a new event record.
    ListenWhileShown(BMStoreContents::Instance().OnBought, [this] { RefreshIfSet(); });
}

std::string UIBattlePass::GetPeriod(DateTime start, DateTime end) const {
    return Localization::Format("UI_BattlePass_Date", start.Year(), start.Month(), start.Day(), end.Year(), end.Month(),
                                end.Day());
}

void UIBattlePass::Refresh() {
    const UserEventPacket* pass = FindProgress(UserEventType::BattlePass);
    if (!pass) return;
    PassProgress progress(Info(), *pass);
    ShowPoints(progress.level, pass->currentCount);
    ShowTicket(progress.hasPass);
    ShowSteps(progress);
    ShowMissions();
}

void UIBattlePass::ShowPoints(int level, int points) {
    int steps = static_cast<int>(Steps().size());
    auto pointsTo = [this](int step) { return PassTable().GetNeedMissionPointToGetReward(Info().EventId, step); };
    // Points count from the start of the pass, so the part below the current level is taken off.
    // If level 3 needs 300 points and level 4 needs 500, then 380 points give 80 of 200 and fill
    // the step's bar to 0.4.
    int64_t gained = points - pointsTo(level);
    int64_t needed = pointsTo(level + 1) - pointsTo(level);
    Element<Image>("img_total")->SetFill(ShareOf(points, pointsTo(steps)));
    Element<Image>("img_step")->SetFill(ShareOf(gained, needed));

    SetText("lbl_passLevel", Localization::Format("{0}단계", level));
    // The last step has a card of its own.
    bool hasNext = level + 1 < steps;
    SetText("lbl_passPoint", hasNext ? Format("{0:N0}/{1:N0}", gained, needed) : "-");
    SetText("lbl_passNextLevel",
            hasNext ? Localization::Format("{0}단계", level + 1) : Localization::Get("UI_Keypad_Max"));
}

void UIBattlePass::ShowTicket(bool hasPass) {
    Row<BMStoreData> ticket = TicketOf(Info());
    // Without a row in the store table there is nothing to sell, so the button stays hidden and
    // the price below is left alone.
    SetActive("btn_buypass", ticket && !hasPass);
    SetActive("obj_hasPass", hasPass);
    if (!ticket) return;
    Element<DynamicIcon>("img_price")->ShowIcon(UIUtil::GetIconIDByPriceType(ticket->PriceType));
    SetText("lbl_price", Format("{0:N0}", ticket->Price));
}

void UIBattlePass::ShowSteps(const PassProgress& progress) {
    std::vector<ListData> steps;
    for (const BattlePassIndexData& step : Steps()) {
        steps.emplace_back(BattlePassIndexUIData{Info().EventId, step, progress});
    }
    // With no steps this stays empty; the card finds no step in it and hides itself.
    ListData last;
    if (!steps.empty()) {
        last = steps.back();
        steps.pop_back();
    }
    Element<UICardBattlePassList>("obj_lastCardSlot")->UpdateItemData(last);
    Ref<ReusableScrollRect> list = Element<ReusableScrollRect>("scroll_view");
    list->SetData(steps);
    // Scrolls once per event and showing. Later refreshes, such as after a purchase, find the same
    // id here and leave the list where the player moved it.
    if (std::exchange(_scrolledEvent, Info().EventId) != Info().EventId) {
        // The taken count serves as the index of the next step: after 3 taken rewards, index 3 is
        // step 4. The kind that lags behind decides, so with 5 free and 3 premium rewards taken
        // the list also goes to index 3.
        list->MoveToScroll(std::min(progress.taken, progress.takenPremium));
    }
}

void UIBattlePass::ShowMissions() {
    int group = CellOf(PassTable().GetBattlePassDataByEventId(Info().EventId), &BattlePassData::missionGroupId);
    std::vector<BattlePassMissionUIData> missions;
    for (const auto& [id, mission] :
         EventPopupContents::Instance().GetUserEventList(UserEventType::BattlePassMission)) {
        Row<EventBattlePassMissionInfo> row = PassTable().GetBattlePassMissionData(id);
        // The row must exist, since the sort below and the mission's card read Info without a
        // check. Missions of other groups are left out.
        if (row && row->GroupId == group) missions.push_back({row, mission});
    }
    std::ranges::sort(missions, {}, [](const BattlePassMissionUIData& mission) {
        // False sorts before true, so open missions come first, each part by id: with 3 completed
        // and 5 and 7 open, the order is 5, 7, 3.
        return std::pair(mission.IsComplited(), mission.Info->Id);
    });
    SetActive("txt_noMissions", missions.empty());
    Element<ReusableScrollRect>("scroll_viewMission")->SetData(missions);
}

void UIBattlePass::BuyTicket() const {
    if (Row<BMStoreData> ticket = TicketOf(Info())) UIPopupBMStoreBuy::Open(*ticket);
}

const std::vector<BattlePassIndexData>& UIBattlePass::Steps() const {
    return CellOf(PassTable().GetBattlePassDataByEventId(Info().EventId), &BattlePassData::indexData);
}

}
