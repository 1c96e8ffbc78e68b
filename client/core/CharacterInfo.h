#pragma once

#include <cstdint>
#include <string>

#include "client/protocol/Character.h"
#include "client/protocol/GuildSummary.h"
#include "client/protocol/enums/Pvp.h"
#include "client/protocol/enums/Sync.h"
#include "engine/base/DateTime.h"
#include "engine/base/Event.h"

namespace vanta {

struct UserActorPacket;

using CustomizeInfo = CustomPacket;

// The identity of a player's character in a zone. The setters raise no events.
class CharacterInfo {
public:
    // Raised with all dirty flags, also those for data that is not kept here.
    Event<CharacterInfo&, eUserActorDirtyFlag> OnCharacterInfoChangeDel;
    // The character has reached a level that it never had before.
    Event<> OnCharacterMaxLevelupDel;

    std::string Name;

    int64_t CharId() const { return _charId; }
    void SetCharId(int64_t charId) { _charId = charId; }
    int32_t Level() const { return _level; }
    void SetLevel(int32_t level) { _level = level; }
    const GuildSummaryInfoPacket& GetGuildInfo() const { return _guildInfo; }
    void SetGuildInfo(const GuildSummaryInfoPacket& guildInfo) { _guildInfo = guildInfo; }
    const CustomizeInfo& GetCustomizeInfo() const { return _customInfo; }
    void SetCustomizeInfo(const CustomPacket& info) { _customInfo = info; }

    int32_t PropensityGradeId() const { return _propensityGradeId; }
    void SetPropensityGradeId(int32_t id) { _propensityGradeId = id; }
    int32_t PropensityValue() const { return _propensityGradeValue; }
    void SetPropensityValue(int32_t value) { _propensityGradeValue = value; }
    // Neutral for a grade without a row.
    ePropensityType GetPropensityType() const;

    // Marked for an attack on another player, until a given server time.
    bool IsPurple() const { return RemainPurpleTime() > 0; }
    DateTime GetPurpleEndtime() const { return _purpleEndtime; }
    void SetPurple(DateTime endtime) { _purpleEndtime = endtime; }
    // In seconds.
    double RemainPurpleTime() const;

    void NotifyLevelup() { OnCharacterInfoChangeDel(*this, eUserActorDirtyFlag::Levelup); }
    void NotifyMaxLevelup() { OnCharacterMaxLevelupDel(); }
    // Copies the members that the flag names, and notifies the listeners.
    void CheckCharacterInfoChange(const UserActorPacket& packet, eUserActorDirtyFlag flag);

    // Also removes the listeners. The appearance and the purple time stay.
    void Clear();

private:
    int64_t _charId = 0;
    int32_t _level = 1;
    int32_t _propensityGradeId = 0;
    int32_t _propensityGradeValue = 0;
    GuildSummaryInfoPacket _guildInfo;
    CustomizeInfo _customInfo;
    DateTime _purpleEndtime;
};

}
