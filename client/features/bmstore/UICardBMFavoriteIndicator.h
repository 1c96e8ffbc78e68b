#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The dot of a banner.
class UICardBMFavoriteIndicator : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Card; }
    void SetOn(bool isShown) { SetActive("img_on", isShown); }
};

}
