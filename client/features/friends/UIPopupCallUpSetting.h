#pragma once

#include <string>

#include "client/ui/UIBase.h"

namespace vanta {

// The words with which the player would call friends. Nobody can call yet, so they are not kept.
class UIPopupCallUpSetting : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;

private:
    void OnInputComplete(const std::string& msg);
};

}
