#pragma once

#include <functional>
#include <string>
#include <string_view>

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

}
