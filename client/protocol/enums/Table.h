#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// Who reads a table.
DECLARE_ENUM(eReadType, int32_t, common = 0, serverOnly = 1, clientOnly = 2);

DECLARE_ENUM(eRunType, int32_t, loadJson = 0, loadBinary = 1, serializeJsonToBinary = 2);

// Who loads the tables. The game itself is clientEditor.
DECLARE_ENUM(eStreamEnv, int32_t, server = 0, clientTools = 1, clientEditor = 2, clientDevice = 3, binaryBuilder = 4,
             etc = 5);

}
