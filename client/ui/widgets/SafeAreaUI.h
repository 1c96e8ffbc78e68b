#pragma once

#include "client/Namespace.h"
#include "engine/ui/ElementPart.h"

namespace vanta {

// Keeps a full-screen element inside the safe area, away from notches and rounded corners.
class SafeAreaUI : public ElementPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("IsBG", &SafeAreaUI::IsBG);
    }

    // A background, which covers the whole screen wherever it is positioned.
    bool IsBG = false;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    // Its window may have been placed only after it was enabled.
    void OnStarted() override { OnLandscape(); }

private:
    void OnLandscape();
    void IgnoreSafeArea();

    Subscription _turned;
    Subscription _resized;
};

}
