#pragma once

#include <cstdint>
#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// Who somebody is: the class, the name, and the guild with its crest. A template may leave out any of them.
class UIGuildAndClassSet : public UICard {
public:
    // Crest 0: no guild.
    void SetData(int32_t characterClass, std::string_view userName, int32_t guildEmblem = 0,
                 std::string_view guildName = {});
};

}
