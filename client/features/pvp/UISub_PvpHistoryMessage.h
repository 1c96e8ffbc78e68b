#pragma once

#include <string>
#include <string_view>

#include "client/features/pvp/UIPvpSubPanel.h"

namespace vanta {

// What the player's character says after a fight. It takes effect at once; the window stores it when it closes.
class UISub_PvpHistoryMessage : public UIPvpSubPanel {
protected:
    void Init() override;

private:
    void Edit(std::string_view key, std::string& line);
};

}
