#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// Who may use an item. A touch on a class tells its name.
class UICardItemDetailClass : public UICard {
public:
    // An id of UseClassData, or one for everybody or nobody. An unknown one is for everybody, too, and nobody hides the
    // card. Of many classes the first six are shown.
    void SetData(int useClassId);
};

}
