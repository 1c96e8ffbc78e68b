#include "client/ui/popups/UIScreenFade.h"

namespace vanta {

namespace {

const RegisteredKind<UIScreenFade> registered("UI/Loading/UIScreenFade.prefab");

}

void UIScreenFade::Init() {
    cvFade()->SetAlpha(0);
    indicator()->SetActive(false);
}

}
