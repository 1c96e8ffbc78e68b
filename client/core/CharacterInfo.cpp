/*
 * Answers questions about a character's standing and applies partial updates from the servers to
 * it. An update copies just the flagged members and then raises one event with the whole flag.
 */
#include "client/core/CharacterInfo.h"

#include <algorithm>

#include "client/core/util/BitFlag.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/social/LoaderPropensityGrade.h"
#include "client/protocol/Actor.h"

namespace vanta {

ePropensityType CharacterInfo::GetPropensityType() const {
    Row<PropensityGradeData> grade =
        DataManager::Get<LoaderPropensityGrade>().GetPropensityGradeData(_propensityGradeId);
    return grade ? grade->PropensityType : ePropensityType::Neutral;
}

double CharacterInfo::RemainPurpleTime() const {
    // The difference turns negative once the end time has passed; the clamp makes that 0, so
    // IsPurple is false.
    return std::max((_purpleEndtime - TroskUtil::ServerTime()).TotalSeconds(), 0.0);
}

void CharacterInfo::CheckCharacterInfoChange(const UserActorPacket& packet, eUserActorDirtyFlag flag) {
    if (BitFlag::Is(flag, eUserActorDirtyFlag::PropensityGrade)) _propensityGradeId = packet.propensityGradeId;
    if (BitFlag::Is(flag, eUserActorDirtyFlag::PropensityValue)) _propensityGradeValue = packet.propensityValue;
    if (BitFlag::Is(flag, eUserActorDirtyFlag::PurpleMan)) _purpleEndtime = packet.duelstateTime;
    if (BitFlag::Is(flag, eUserActorDirtyFlag::Guild)) _guildInfo = packet.guildInfo;
    // Comes after the copies, so listeners read new values from the character. An update without
    // flags raises nothing.
    if (flag != eUserActorDirtyFlag::None) OnCharacterInfoChangeDel(*this, flag);
}

void CharacterInfo::Clear() {
    Name.clear();
    _charId = 0;
    // Levels start at 1, as in a new object.
    _level = 1;
    _propensityGradeId = 0;
    _propensityGradeValue = 0;
    _guildInfo = {};
    OnCharacterInfoChangeDel.Clear();
    OnCharacterMaxLevelupDel.Clear();
}

}
