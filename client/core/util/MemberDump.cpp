#include "client/core/util/MemberDump.h"

#include <algorithm>

namespace vanta::TroskUtil {

bool IsSecret(std::string_view member) {
    constexpr std::string_view Secrets[] = {"password", "playerToken", "sessionKey", "token", "visitorKey"};
    return std::ranges::find(Secrets, member) != std::end(Secrets);
}

}
