/*
 * Numbers the commands that a bot can be given, None being no command.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eBotCommand, int32_t, None = 0, Activate = 1, Terminate = 2, Teleport = 3, EquipItem = 4,
             PacketSendForDebug = 5, Cheat = 6, SetScenario = 7, SetAttackType = 8);

}
