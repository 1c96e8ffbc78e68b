#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <set>

#include "client/data/Row.h"
#include "client/features/events/UICardEventMenu.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CardTabs.h"

namespace vanta {

// The events that run: a menu of them, and beside it the page of the one that is selected. EventPopupContents opens it.
class UIEventListPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // A reward goes to the character that takes it. Before the first one of each event, for as long as the window is
    // open, the player is asked; later ones are taken at once.
    static void ShowRewardConfirmPopupOnce(std::function<void()> onYes);
    // Of an event that runs. Null shows none.
    void ShowPage(Row<EventHubPageInfo> event);

protected:
    void Init() override;
    void OnShow() override;

private:
    // Events begin and end while the window is open.
    Routine FollowEvents();
    // In the menu, or -1.
    int SelectedIndex() const;

    RowList<EventHubPageInfo> _events;
    // Null if there are none.
    Row<EventHubPageInfo> _selected;
    std::optional<CardTabs<UICardEventMenu>> _menuCards;
    // The events for which the player has agreed.
    std::set<int32_t> _confirmed;
};

}
