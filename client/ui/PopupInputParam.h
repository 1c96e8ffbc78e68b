#pragma once

#include "client/Namespace.h"
#include "client/core/PopupParam.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"

namespace vanta {

// A text input popup. Yes runs `onYesWithString` instead of `onYes`.
struct PopupInputFieldParam : PopupYesNoParam {
    using Check = std::function<void(const std::string& text, Button& yes)>;

    std::string placehold;
    // Non-ASCII characters count twice. 0 is no limit, for both.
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
