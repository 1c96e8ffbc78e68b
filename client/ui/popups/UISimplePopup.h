#pragma once

#include <optional>

#include "client/ui/PopupInputParam.h"
#include "client/ui/popups/UICommonPopup.h"

namespace vanta {

// A message box: OK, yes/no or text input. Requests come through UIManager::ShowPopup.
class UISimplePopup : public UICommonPopup {
public:
    void DisplayOK(const PopupOKParam& param);
    void DisplayYesNo(const PopupYesNoParam& param);
    void DisplaySimpleInput(const PopupInputFieldParam& param);

    // Nullopt unless it shows an OK-only notice.
    const std::optional<PopupOKParam>& ShownOK() const { return _shownOK; }

protected:
    void OnHide() override;
    // The back key acts as No. Where there is only OK, it closes the popup and runs nothing.
    void OnStackBackBtn(BackButton& back) override;

    void Listen(Event<const std::string&>& event, PopupInputFieldParam::Check check);

private:
    void ShowInput(bool shown);

    std::optional<PopupOKParam> _shownOK;
};

// The same, where what is typed decides whether yes can be pressed.
class UISimplePopup_Extend : public UISimplePopup {
public:
    void DisplaySimplePopupExtend(const PopupSimpleExtendParam& param);
};

}
