#include "client/core/util/MemberDump.h"

#include "engine/base/Lists.h"

namespace vanta::TroskUtil {

bool IsSecret(std::string_view member) {
    constexpr std::string_view Secrets[] = {"password", "playerToken", "sessionKey", "token", "visitorKey"};
    return Contains(Secrets, member);
}

}
