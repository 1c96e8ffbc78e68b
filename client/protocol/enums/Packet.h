#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// How the gateway passes a message on. None: it is not passed on, or belongs to the chat server.
DECLARE_ENUM(eThrowPacketType, int16_t, None = 0, GatewayToGame = 1, GameToGateway = 2, GameToGatewayBroadcast = 3);

DECLARE_ENUM(ePacketLayer, uint8_t, None = 0, ZoneCmd = 1);

DECLARE_ENUM(ePacketEncrypt, uint8_t, None = 0, Encrypt = 1);

DECLARE_ENUM(eClientSessionType, int16_t, game = 0, chat = 1);

}
