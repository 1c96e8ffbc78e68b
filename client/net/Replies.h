#pragma once

#include <string_view>

#include "client/protocol/enums/PacketId.h"

// Which packet answers which request.
namespace vanta {

// Whether the request is remembered until its reply has come.
bool IsReplyAwaited(ePacketId request);
// Sent twice it changes no more than once, so it may be sent again meanwhile, and only the last answer matters.
bool IsRepeatable(ePacketId request);
// It claims a reward, which is paid once: what has been claimed since makes no difference.
bool IsClaim(ePacketId request);
// Some replies also come as notices of something else, so their members count. `packet` is null if nobody handles it,
// and was not decoded.
bool Answers(ePacketId reply, const void* packet, ePacketId request, std::string_view requestBody);

}
