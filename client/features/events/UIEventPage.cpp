/*
 * Fills in what event pages have in common and decides when a derived page's Refresh runs. SetData
 * and OnShow may come in either order: whichever finds the page both set and shown refreshes it.
 * After that, changes to the events and lost replies refresh it while it is shown.
 */
#include "client/features/events/UIEventPage.h"

#include "client/core/text/Localization.h"
#include "client/data/VantaCommon.h"
#include "client/features/events/EventPopupContents.h"
#include "client/net/NetworkManager.h"
#include "engine/ui/RawImage.h"

namespace vanta {

void UIEventPage::SetData(const EventHubPageInfo& event) {
    // Only the address is taken, so the record must outlive its use here.
    _info = &event;
    SetText("title_text", Localization::Get(event.EventName));
    SetText("subtitle_text", Localization::Get(event.EventDesc));
    DateTime end = VantaCommon::AddDays(event.EventStartDate, event.EventPeriod);
    SetActive("date_text", event.EventPeriod > 0 && end < DateTime::Max());
    // The hour taken off makes the text name the last full day: 7 days from midnight on 1 May end
    // on 8 May at 00:00, and 7 May is shown.
    SetText("date_text", GetPeriod(event.EventStartDate, VantaCommon::AddTime(end, -TimeSpan::FromHours(1))));
    Asset<Sprite> background = EventPopupContents::Instance().Icons().Get(event.BG);
    SetActive("bg_image", static_cast<bool>(background));
    if (background) Element<RawImage>("bg_image")->SetTexture(background->GetTexture());
    if (IsActive()) Refresh();
}

void UIEventPage::OnShow() {
    ListenWhileShown(EventPopupContents::Instance().OnChanged, [this] { RefreshIfSet(); });
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { RefreshIfSet(); });
    RefreshIfSet();
}

const UserEventPacket* UIEventPage::FindProgress(UserEventType type) {
    const EventPopupContents& events = EventPopupContents::Instance();
    const UserEventPacket* progress = events.GetUserEventPacket(type, Info().EventId);
    SetActive("obj_body", progress != nullptr);
    SetActive("obj_disable", !progress && !events.IsListAwaited());
    return progress;
}

std::string UIEventPage::GetPeriod(DateTime start, DateTime end) const {
    return Localization::Format("UI_EventCheck_MonthTerm", start.Month(), start.Day(), end.Month(), end.Day());
}

void UIEventPage::RefreshIfSet() {
    if (_info) Refresh();
}

}
