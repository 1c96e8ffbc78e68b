#pragma once

#include <string>
#include <vector>

#include "client/protocol/Guild.h"

// The arguments and results of guild actions. Of several of one type the first counts.
namespace vanta::GuildParams {

using List = std::vector<GuildParam>;

// Null if there is none.
const GuildParam* Find(const List& params, eGuildParamType type);
// 0 and empty if there is none.
int64_t ValueOf(const List& params, eGuildParamType type);
const std::string& TextOf(const List& params, eGuildParamType type);

}
