#include "client/data/GuildParams.h"

#include "engine/base/Lists.h"

namespace vanta {

const GuildParam* GuildParams::Find(const List& params, eGuildParamType type) {
    return FindBy(params, type, &GuildParam::type);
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
