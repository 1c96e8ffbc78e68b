/*
 * Looks up the three keys at once, so the popup receives finished text; the fields not listed keep
 * their defaults.
 */
#include "client/core/PopupParam.h"

#include "client/core/text/Localization.h"

namespace vanta {

PopupOKParam PopupOKParam::Localized(std::string_view title, std::string_view body, std::string_view OK,
                                     std::function<void()> onOK) {
    return {Localization::Get(title), Localization::Get(body), Localization::Get(OK), std::move(onOK)};
}

}
