/*
 * Shows the event's boss, its drops and the time until the fight. OnShow fills in the content
 * once, and a routine then renews the time each second until volunteers are no longer awaited.
 * ShowWaitTime writes into whatever widget it is given, as long as its elements are numbered in
 * the same way.
 */
#include "client/features/bosses/UIPunitivePopup.h"

#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/data/records/Dungeon.h"
#include "client/features/bosses/PunitiveContents.h"
#include "client/features/bosses/UICardHiddenBossRewardList.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

REGISTER_KIND(UIPunitivePopup, "UI/Punitive/UIPunitivePopup.prefab");

void UIPunitivePopup::ShowWaitTime(UIBase& widget, std::string_view markKey, std::string_view timeKey) {
    const PunitiveContents& event = PunitiveContents::Instance();
    int32_t present = event.GetPunitiveAlarmStep();
    // Steps count from 0 but the elements from 1, so step 2 belongs to "alarm3". A present step of
    // -1 matches none, which turns all the marks off.
    for (int step = 0; step < PunitiveContents::AlarmSteps; ++step) {
        widget.SetActive(Format("{0}{1}", markKey, step + 1), step == present);
        widget.SetText(Format("{0}{1}", timeKey, step + 1), event.WaitTimeText());
    }
}

void UIPunitivePopup::Init() {
    SetCloseButton("close_button");
    SetCloseButton("cancel_button");
    SetButtonClickHandler("enter_button", [] { PunitiveContents::Instance().Request_EnterPunitiveZone(); });
    // The card class is shared with the hidden boss, but is loaded with a prefab of its own.
    Element<ReusableScrollRect>("item_scroll")
        ->LoadBaseItem<UICardHiddenBossRewardList>(nullptr, "UI/Punitive/UICardPunitiveRewardList.prefab");
}

void UIPunitivePopup::OnShow() {
    UiReload_Content();
    StartRoutine(UpdatePunitiveWaitTime());
}

void UIPunitivePopup::UiReload_Content() {
    const PunitiveContents& event = PunitiveContents::Instance();
    // Once BattleReady has come it is too late to enter, and whoever is in the zone need not.
    bool mayEnter = event.State() == PunitiveContents::PunitiveState::Start && !event.IsInPunitiveZone();
    UIUtil::Interactable(Element<Button>("enter_button"), mayEnter);
    Row<PunitiveData> data = event.Data();
    // The button is set before this, so that it is also disabled without an event.
    if (!data) return;
    UIManager::Instance().LoadIconSpriteAsync(data->MonPortrait, Element<Image>("boss_image"));
    SetText("name_text", Localization::Get(data->MonName));
    SetText("desc_text", Localization::Get(data->MonDesc));
    Element<ReusableScrollRect>("item_scroll")->SetData(DungeonContents::CollectDungeonDropItems(data->PunitiveZone));
}

Routine UIPunitivePopup::UpdatePunitiveWaitTime() {
    do {
        ShowWaitTime(*this, "alarm", "remaintime");
        co_await Waiters::Seconds(1);
    } while (PunitiveContents::Instance().GetPunitiveAlarmStep() >= 0);
    Close();
}

}
