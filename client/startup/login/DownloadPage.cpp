/*
 * Puts the given progress text on the page's label through the shared UI helper.
 */
#include "client/startup/login/DownloadPage.h"

#include "client/ui/UIBaseFunction.h"
#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(DownloadPage);

void DownloadPage::SetProcessText(std::string_view text) {
    UIBaseFunction::SetText(_txtProcess, text);
}

}
