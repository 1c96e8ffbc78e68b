#pragma once

#include <string_view>

#include "client/data/StatOption.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A line of a buff's details: a stat with its value, or an explanation, which takes as many lines as it needs.
class UICardBuffDetailStat : public UICard, public PoolableUI {
public:
    void SetData(const StatOption& stat);
    // A text key.
    void SetData(std::string_view desc);

private:
    void ShowStat(bool show);
};

}
