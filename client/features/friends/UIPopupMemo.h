#pragma once

#include <functional>
#include <string>

#include "client/ui/UIBase.h"

namespace vanta {

// Changes the memo for a friend or a watched character. It cannot be empty.
class UIPopupMemo : public UIBase {
public:
    using OnMemo = std::function<void(const std::string& name, const std::string& memo)>;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    void SetMemoInfo(std::string name, std::string preMemo, OnMemo callback);

protected:
    void Init() override;
    void OnShow() override;

private:
    void Confirm();

    std::string _name;
    std::string _preMemo;
    OnMemo _callback;
};

}
