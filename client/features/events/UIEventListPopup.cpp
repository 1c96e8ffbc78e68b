/*
 * Keeps the menu of running events and the page beside it in step. FollowEvents compares its list
 * with the current events about once a second and rebuilds the menu when they differ. A choice in
 * the menu goes to ShowPage, which records the event and activates the page of its type. Agreement
 * to take rewards is remembered here by event id.
 */
#include "client/features/events/UIEventListPopup.h"

#include <algorithm>

#include "client/core/PopupParam.h"
#include "client/features/events/EventPopupContents.h"
#include "client/features/events/EventUtil.h"
#include "client/features/events/UIEventPage.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIEventListPopup, "UI/Event/UIEventListPopup.prefab");

void UIEventListPopup::ShowRewardConfirmPopupOnce(std::function<void()> onYes) {
    Ref<UIEventListPopup> popup = UIManager::Find<UIEventListPopup>();
    if (!popup || !popup->_selected) return;
    // The id is taken now, so the agreement counts for this event even if another is selected
    // before the player answers.
    int32_t eventId = popup->_selected->EventId;
    if (popup->_confirmed.contains(eventId)) return onYes();
    auto confirm = popup->Guarded([popup, eventId, onYes = std::move(onYes)] {
        popup->_confirmed.insert(eventId);
        onYes();
    });
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = "OBRANTIX_IVENTORY_BAG_WARNING",
                                                    .body = "ACHIEVEMENT_Reward_Popup",
                                                    .yes = "UI_Btn_Confirm",
                                                    .no = "UI_Btn_Cancel",
                                                    .onYes = confirm});
}

void UIEventListPopup::Init() {
    SetCloseButton("btnClose");
    _menuCards.emplace(Element("tgl_eventmenu"));
    _menuCards->onFill = [this](int index, UICardEventMenu& card) { card.SetData(*_events[index]); };
    _menuCards->chooseFirst = [this] { return std::max(SelectedIndex(), 0); };
    _menuCards->onSelected = [this](int index) { ShowPage(_events[index]); };
}

void UIEventListPopup::OnShow() {
    ListenWhileShown(EventPopupContents::Instance().OnChanged, [this] { _menuCards->Refresh(); });
    StartRoutine(FollowEvents());
}

Routine UIEventListPopup::FollowEvents() {
    while (true) {
        _events = EventUtil::GetAllActivateEvents();
        SetActive("txt_empty", _events.empty());
        // An event that has ended is no longer found, so its page is closed before the menu is
        // rebuilt. If the first of three events ends while the second is selected, the index moves
        // from 1 to 0 and the page stays.
        if (SelectedIndex() < 0) ShowPage(nullptr);
        _menuCards->Reload(static_cast<int>(_events.size()));
        while (EventUtil::GetAllActivateEvents() == _events) co_await RealSeconds(1);
        co_await EventPopupContents::Instance().LoadIcons();
    }
}

int UIEventListPopup::SelectedIndex() const {
    auto selected = std::ranges::find(_events, _selected);
    return selected == _events.end() ? -1 : static_cast<int>(selected - _events.begin());
}

void UIEventListPopup::ShowPage(Row<EventHubPageInfo> event) {
    if (event == _selected) return;
    // Set before Select, so that a selection callback for the same event would return at once.
    _selected = event;
    _menuCards->Select(SelectedIndex());
    eEventType shown = CellOf(event, &EventHubPageInfo::EventType);
    for (eEventType type : EnumValues<eEventType>()) {
        std::string key = Format("page_{0}", type);
        if (type == shown) Element<UIEventPage>(key)->SetData(*event);
        SetActive(key, type == shown);
    }
}

}
