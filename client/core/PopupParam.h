#pragma once

#include <functional>
#include <string>
#include <string_view>

// What a common popup is asked to show. Without `canTouchBackground` it blocks all that lies behind it.
//
// Every request ends once: with the action of a button, or else with `onDismissed`. That runs a frame after the back
// key or code has closed the popup, or the request was dropped unseen. Whoever waits for an answer has to set it.
// Neither runs for what its owner has withdrawn, with GameWindows::WithdrawPopups.
// (Before UIManager::Init there are no popups, and requests are ignored.)
namespace vanta {

struct PopupOKParam {
    std::string title;
    std::string body;
    // The button's label.
    std::string OK;
    std::function<void()> onOK;
    bool canTouchBackground = false;
    std::function<void()> onDismissed;
    const void* owner = nullptr;

    // By the keys of its texts.
    static PopupOKParam Localized(std::string_view title, std::string_view body, std::string_view OK,
                                  std::function<void()> onOK);
};

// Its texts are keys, as are those of all below; an OK popup shows its title and body as they stand.
struct PopupYesNoParam {
    std::string title;
    std::string body;
    // The buttons' labels.
    std::string yes;
    std::string no;
    std::function<void()> onYes;
    std::function<void()> onNo;
    bool canTouchBackground = false;
    std::function<void()> onDismissed;
    const void* owner = nullptr;
};

// Asks whether to pay a price, and shows whether the player can.
struct PopupCurrencyParam : PopupYesNoParam {
    int currencyItemId = 0;
    // In place of the item's name.
    std::string currencyInfo;
    // Below 1 it is free.
    int64_t amount = 0;
    bool canInteractNotEnough = false;
    // What yes takes besides the price.
    std::function<bool()> interactCondition;
};

}
