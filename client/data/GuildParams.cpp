#include "client/data/GuildParams.h"

#include <algorithm>

namespace vanta {

const GuildParam* GuildParams::Find(const List& params, eGuildParamType type) {
    auto found = std::ranges::find(params, type, &GuildParam::type);
    return found == params.end() ? nullptr : &*found;
}

int64_t GuildParams::ValueOf(const List& params, eGuildParamType type) {
    const GuildParam* param = Find(params, type);
    return param ? param->value : 0;
}

const std::string& GuildParams::TextOf(const List& params, eGuildParamType type) {
    static const std::string none;
    const GuildParam* param = Find(params, type);
    return param ? param->strValue.Value() : none;
}

}
