#pragma once

#include <string_view>

#include "client/protocol/enums/PacketId.h"

// Which packet answers which request.
namespace vanta {

// Whether the request is remembered until its reply has come.
bool IsReplyAwaited(ePacketId request);
// It changes nothing, so it may be sent again meanwhile, and only the answer to the last one matters.
bool IsQuestion(ePacketId request);
// Some replies also come as notices of something else, so their members count. `packet` is null if nobody handles it,
// and was not decoded.
bool Answers(ePacketId reply, const void* packet, ePacketId request, std::string_view requestBody);

}
