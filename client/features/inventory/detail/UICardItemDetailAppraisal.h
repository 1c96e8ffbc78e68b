#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// A block of a broken item's details: what it takes to restore it.
class UICardItemDetailAppraisal : public UICard {
public:
    // The material set that the appraisal has given it, or 0 before that.
    void SetData(int renewdGroupId);
};

}
