/*
 * Starts out transparent with its indicator off, until the caller changes that.
 */
#include "client/ui/popups/UIScreenFade.h"

namespace vanta {

REGISTER_KIND(UIScreenFade, "UI/Loading/UIScreenFade.prefab");

void UIScreenFade::Init() {
    cvFade()->SetAlpha(0);
    indicator()->SetActive(false);
}

}
