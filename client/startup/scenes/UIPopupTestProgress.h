#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The loading progress of the first zone.
class UIPopupTestProgress : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    // From 0 to 1.
    void SetValue(float rate);
};

// No sequence opens it.
class UILoadingJoinZone : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Loading; }
};

}
