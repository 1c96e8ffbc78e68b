#pragma once

#include <functional>

#include "client/core/PopupParam.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The base of MessageManager's popups: a title, a body, yes and no. Answering hides the popup for reuse.
class UICommonPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // Of the request that it shows.
    void SetOnDismissed(std::function<void()> onDismissed) { _onDismissed = std::move(onDismissed); }
    void SetOwner(const void* owner) { _owner = owner; }
    const void* Owner() const { return _owner; }
    // Hides it without dismissing its request, which has been answered or will be shown again.
    void Withdraw();

protected:
    void Init() override { IsUseBackButton = true; }
    void OnHide() override;

    // In front of the other popups.
    void DisplayQuestion(const PopupYesNoParam& param);
    std::function<void()> Answering(std::function<void()> action);

private:
    std::function<void()> _onDismissed;
    const void* _owner = nullptr;
};

}
