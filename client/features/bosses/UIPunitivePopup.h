#pragma once

#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// A subjugation that is about to begin: against whom, for what, when, and the way there.
class UIPunitivePopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // For any widget with a look for each alarm step: of the elements `markKey` 1 to 4 the one of the present step is
    // shown, with the time until the fight in the label `timeKey` of the same number.
    static void ShowWaitTime(UIBase& widget, std::string_view markKey, std::string_view timeKey);

protected:
    void Init() override;
    void OnShow() override;

private:
    void UiReload_Content();
    Routine UpdatePunitiveWaitTime();
};

}
