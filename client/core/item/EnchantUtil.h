#pragma once

#include "client/Namespace.h"
#include "client/protocol/enums/Item.h"
#include "engine/base/Color.h"

namespace vanta {

struct EnchantUtil {
    static constexpr int UI_ATTACHOPTION_SLOT_MAX_COUNT = 3;

    static Color GetStatColor(eStatColorType type);
    static Color GetItemAttachOptionStatColor(int statGroupTableID);
};

}
