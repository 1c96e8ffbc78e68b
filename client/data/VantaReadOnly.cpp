/*
 * Fills one shared set of limits from the constant, chat policy and mail tables, and changes or
 * restores single ones by name. Init reads the tables and copies the outcome to _origin, which the
 * restore by name draws on, so the tables have to be loaded before it runs.
 */
#include "client/data/VantaReadOnly.h"

#include <cmath>

#include "client/data/Columns.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/social/LoaderChatPolicyData.h"
#include "client/data/loaders/social/LoaderMailData.h"

namespace vanta {
namespace {

constexpr int64_t DefaultStatRegenTime = 5;

// Returns a copy. A missing row is logged and replaced by an empty one, so its values do not stop
// the other limits from being filled.
ChatPolicyData ChatPolicy(std::string_view name) {
    const auto& table = DataManager::Get<LoaderChatPolicyData>();
    if (Row<ChatPolicyData> row = table.GetChatPolicyData(name)) return *row;
    table.PrintLogError(Format("ChatPolicyData has no row {0}", name));
    return {};
}

int64_t HoldingTime(eMailType type) {
    const auto& table = DataManager::Get<LoaderMailData>();
    if (Row<MailData> row = table.GetMailData(type)) return row->HoldingTime;
    table.PrintLogError(Format("MailData has no row {0}", type));
    return 0;
}

int64_t Truncated(float value) {
    // 2^63 is the first float too large for an int64_t, and casting it would be undefined. 2.9
    // becomes 2 and -2.9 becomes -2, while NaN fails the comparison and gives 0.
    return std::abs(value) < 0x1p63f ? static_cast<int64_t>(value) : 0;
}

}

VantaReadOnly& VantaReadOnly::Instance() {
    static VantaReadOnly instance;
    return instance;
}

void VantaReadOnly::Init() {
    Reset();
    // Copies only the NamedLimits part, as _origin is of that type.
    _origin = *this;
}

void VantaReadOnly::Reset() {
    const auto& constants = DataManager::Get<LoaderConstantConfig>();
    // Read once for two limits, so a missing row is logged once.
    ChatPolicyData blockCondition = ChatPolicy("ChatBlockCondition");
    Row<ConstantConfig> regenTime = constants.GetConstantCofigData("StatRegenTime");
    // Replaces all limits at once: those not named here, the CHEAT_DATE ones and
    // ZONE_ELAPSED_TIME_MS, return to 0. C++ requires the names to stand in the order of their
    // declaration.
    static_cast<NamedLimits&>(*this) = {
        .MAX_FRIEND_COUNT = constants.Expect("MaxFriendRegist").Value1,
        .MAX_RECEIVE_FRIEND_COUNT = constants.Expect("MaxReceiveFriendRequest").Value1,
        .MAX_SEND_FRIEND_COUNT = constants.Expect("MaxSendFriendRequest").Value1,
        .MAX_BLOCKED_CHAT_COUNT = Truncated(ChatPolicy("MaxBlockUser").Value1),
        .MAX_REPEAT_CHAT_COUNT = Truncated(blockCondition.Value1),
        .MAX_REPEAT_CHAT_TIME = Truncated(blockCondition.Value2),
        .USER_CHATBLOCK_TIME = Truncated(ChatPolicy("ChatBlockTime").Value1),
        .USER_MAIL_HOLDING_TIME = HoldingTime(eMailType::User),
        .SYSTEM_MAIL_HOLDING_TIME = HoldingTime(eMailType::System),
        .STAT_REGEN_TIME = regenTime ? regenTime->Value1 : DefaultStatRegenTime,
    };
}

bool VantaReadOnly::Reset(std::string_view fieldName) {
    std::optional<int64_t> origin = GetMember<int64_t>(_origin, fieldName);
    // An unknown name yields no origin, so Set is not reached and the result is false.
    return origin && Set(fieldName, *origin);
}

bool VantaReadOnly::Set(std::string_view fieldName, int64_t value) {
    return SetMember<int64_t, NamedLimits>(*this, fieldName, value);
}

std::vector<std::string> VantaReadOnly::ToStringList() const {
    std::vector<std::string> list;
    for (const auto& limit : ColumnsOf<int64_t, NamedLimits>()) {
        list.push_back(Format("{0}:{1}", limit.name, limit(*this)));
    }
    return list;
}

}
