#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"

// What a common popup is asked to show. Without `canTouchBackground` it blocks all that lies behind it.
namespace vanta {

struct PopupOKParam {
    std::string title;
    std::string body;
    // The button's label.
    std::string OK;
    std::function<void()> onOK;
    bool canTouchBackground = false;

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
};

// Asks whether to pay a price, and shows whether the player can.
struct PopupCurrencyParam : PopupYesNoParam {
    int currencyItemId = 0;
    // In place of the item's name.
    std::string currencyInfo;
    // Below 1 it is free.
    int amount = 0;
    bool canInteractNotEnough = false;
    // What yes takes besides the price.
    std::function<bool()> interactCondition;
};

// Asks for a text. Yes runs `onYesWithString` in place of `onYes`.
struct PopupInputFieldParam : PopupYesNoParam {
    using Check = std::function<void(const std::string& text, Button& yes)>;

    std::string placehold;
    // What is not ASCII counts twice. 0 is no limit, for both.
    int byteLengthLimit = 0;
    int inputFieldStringLimit = 0;
    TextContent contentType = TextContent::Any;
    std::function<void(const std::string&)> onYesWithString;
    Check onInputComplete;
    // Yes cannot be pressed until `onInputComplete` allows it.
    bool yesBtnLock = false;
};

// The same, where yes is locked until `onInputChange` allows it.
struct PopupSimpleExtendParam : PopupInputFieldParam {
    Check onInputChange;
};

}
