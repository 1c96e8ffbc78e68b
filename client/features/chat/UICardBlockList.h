#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "client/ui/UIBase.h"

namespace vanta {

// One whom the player has blocked, and the button that ends it.
class UICardBlockList : public UICard {
public:
    using Unblock = std::function<void(const std::string& name, int64_t charId)>;

    // `callback` runs once the player has confirmed, and may outlast the card.
    void SetData(Unblock callback, const std::string& userName, int64_t charId);
};

}
