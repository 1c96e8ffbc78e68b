#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The player agrees to three terms, and confirms that twice; then the login continues. No login step opens the window.
class UITOS : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;
    void OnShow() override;

private:
    void CheckAll(bool on);
    void OnToggleCheck();
    void OnBtnTOSDetail(int detailID);
    void OnBtnFinalCheck();

    std::vector<Ref<Toggle>> _tgCheckList;
};

}
