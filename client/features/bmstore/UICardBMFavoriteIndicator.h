#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The dot of a banner.
class UICardBMFavoriteIndicator : public UICard {
public:
    void SetOn(bool isShown) { SetActive("img_on", isShown); }
};

}
