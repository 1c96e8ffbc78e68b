/*
 * Keeps the limits in a plain struct that can also list its fields by name, and wraps it in a
 * single shared object. That object holds the struct twice: the inherited fields are the values in
 * force, and _origin is what Init last read. Restoring by name copies one field from the second to
 * the first, whereas the Reset without a name reads the tables again.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace vanta {

// Has to remain an aggregate, without constructors or private fields, because Reset fills it with
// designated initializers.
struct NamedLimits {
    int64_t MAX_FRIEND_COUNT = 0;
    int64_t MAX_RECEIVE_FRIEND_COUNT = 0;
    int64_t MAX_SEND_FRIEND_COUNT = 0;
    int64_t MAX_BLOCKED_CHAT_COUNT = 0;
    int64_t MAX_REPEAT_CHAT_COUNT = 0;
    int64_t MAX_REPEAT_CHAT_TIME = 0;
    int64_t USER_CHATBLOCK_TIME = 0;
    int64_t USER_MAIL_HOLDING_TIME = 0;
    int64_t SYSTEM_MAIL_HOLDING_TIME = 0;
    int64_t CHEAT_DATE_ADD_DAY = 0;
    int64_t CHEAT_DATE_ADD_HOUR = 0;
    int64_t CHEAT_DATE_ADD_MINUTE = 0;
    int64_t ZONE_ELAPSED_TIME_MS = 0;
    int64_t STAT_REGEN_TIME = 0;

    // Hands each field to the visitor with its name and member pointer. A new field needs a line
    // here as well, since this is where its name as text comes from.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(0, "MAX_FRIEND_COUNT", &NamedLimits::MAX_FRIEND_COUNT);
        member(0, "MAX_RECEIVE_FRIEND_COUNT", &NamedLimits::MAX_RECEIVE_FRIEND_COUNT);
        member(0, "MAX_SEND_FRIEND_COUNT", &NamedLimits::MAX_SEND_FRIEND_COUNT);
        member(0, "MAX_BLOCKED_CHAT_COUNT", &NamedLimits::MAX_BLOCKED_CHAT_COUNT);
        member(0, "MAX_REPEAT_CHAT_COUNT", &NamedLimits::MAX_REPEAT_CHAT_COUNT);
        member(0, "MAX_REPEAT_CHAT_TIME", &NamedLimits::MAX_REPEAT_CHAT_TIME);
        member(0, "USER_CHATBLOCK_TIME", &NamedLimits::USER_CHATBLOCK_TIME);
        member(0, "USER_MAIL_HOLDING_TIME", &NamedLimits::USER_MAIL_HOLDING_TIME);
        member(0, "SYSTEM_MAIL_HOLDING_TIME", &NamedLimits::SYSTEM_MAIL_HOLDING_TIME);
        member(0, "CHEAT_DATE_ADD_DAY", &NamedLimits::CHEAT_DATE_ADD_DAY);
        member(0, "CHEAT_DATE_ADD_HOUR", &NamedLimits::CHEAT_DATE_ADD_HOUR);
        member(0, "CHEAT_DATE_ADD_MINUTE", &NamedLimits::CHEAT_DATE_ADD_MINUTE);
        member(0, "ZONE_ELAPSED_TIME_MS", &NamedLimits::ZONE_ELAPSED_TIME_MS);
        member(0, "STAT_REGEN_TIME", &NamedLimits::STAT_REGEN_TIME);
    }
};

// Limits that are taken from the tables at the end of every load, and 0 before. Only cheats change them afterwards.
class VantaReadOnly : public NamedLimits {
public:
    static VantaReadOnly& Instance();

    // Reset, which is then remembered.
    void Init();
    // A limit whose row is missing is 0.
    void Reset();

    // These return false for a name that no limit has.
    bool Reset(std::string_view fieldName);
    bool Set(std::string_view fieldName, int64_t value);

    // "NAME:value"
    std::vector<std::string> ToStringList() const;

private:
    // Written by Init alone. Set leaves it as it is, so a changed limit can be restored.
    NamedLimits _origin;
};

}
