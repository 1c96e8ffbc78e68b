#pragma once

#include <vector>

#include "client/protocol/enums/Character.h"
#include "client/ui/UIBase.h"

namespace vanta {

// Who may use an item. A touch on a class tells its name.
class UICardItemDetailClass : public UICard {
public:
    // Null means every class. The first six are shown.
    void SetData(const std::vector<eCharacterClass>* classes);
};

}
