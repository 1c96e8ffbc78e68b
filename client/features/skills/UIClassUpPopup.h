#pragma once

#include "client/protocol/enums/Character.h"
#include "client/ui/UIBase.h"

namespace vanta {

// Announces the new class of the player's character for some seconds.
class UIClassUpPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    void SetData(eCharacterClass characterClass);
};

}
