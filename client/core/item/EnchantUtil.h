#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/Stat.h"
#include "engine/base/Color.h"

namespace vanta {

struct EnchantUtil {
    static constexpr int UI_ATTACHOPTION_SLOT_MAX_COUNT = 3;

    // An attached option is known by its stat group, which has one stat.
    struct OptionStat {
        eStatType stat = eStatType::None;
        int32_t value = 0;
    };
    struct OptionLine {
        std::string text;
        // Of its quality.
        Color color;
    };

    // None and 0 for an unknown id.
    static OptionStat GetItemAttachOptionStat(int statGroupTableID);
    // At most three, as many as an item's details have room for.
    static std::vector<OptionLine> GetItemAllAttachOptionsProperty(const std::vector<int32_t>& statGroupTableIDs);

    static Color GetStatColor(eStatColorType type);
    static Color GetItemAttachOptionStatColor(int statGroupTableID);
};

}
