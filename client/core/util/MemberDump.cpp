/*
 * Lists by name the members whose values dumps hide; another such member needs its name added
 * here.
 */
#include "client/core/util/MemberDump.h"

#include "engine/base/Lists.h"

namespace vanta::TroskUtil {

Secrets SecretMembers() {
    static constexpr std::string_view names[] = {"password", "playerToken", "sessionKey", "token", "visitorKey"};
    return names;
}

bool IsSecret(std::string_view member) {
    return Contains(SecretMembers(), member);
}

}
