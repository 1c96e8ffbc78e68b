/*
 * Shows one event as a menu tab. SetData stores the event's id before it calls Refresh, which
 * needs that id to look up the red dot.
 */
#include "client/features/events/UICardEventMenu.h"

#include "client/core/text/Localization.h"
#include "client/ui/RedDotManager.h"

namespace vanta {

REGISTER_KIND(UICardEventMenu, "UI/Event/UICardEventMenu.prefab");

void UICardEventMenu::SetData(const EventHubPageInfo& event) {
    _eventId = event.EventId;
    SetText("lbl_menuName", Localization::Get(event.EventName));
    Refresh();
}

// It sounds like a tab.
void UICardEventMenu::Init() {
    SetButtonClickHandler("tgl_menu", [] {}, eUISoundType::toggleOn);
}

void UICardEventMenu::Refresh() {
    SetActive("img_selected", IsSelected());
    SetActive("obj_redDot", RedDotManager::Instance().IsDirtyEventPopup(_eventId));
}

}
