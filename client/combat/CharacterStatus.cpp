#include "client/combat/CharacterStatus.h"

#include <cmath>

#include "client/data/VantaCommon.h"
#include "client/data/records/Character.h"

namespace vanta {

void CharacterStatus::Reset(Row<CharacterBase> data) {
    _data = data;
    _statPerValueDic.Clear();
    IsSilence = false;
    OnPCStatEvent.Clear();
}

float CharacterStatus::GetStatValue(eStatType stat) const {
    const float* value = _statPerValueDic.Find(stat);
    return value ? *value : 0;
}

void CharacterStatus::SetForceValue(eStatType stat, float value) {
    if (VantaCommon::IsCalculationAs_Per(stat) && std::isfinite(value)) _statPerValueDic.Set(stat, value);
}

float CharacterStatus::GetMoveSpeed() const {
    return CellOf(_data, &CharacterBase::Speed) * (GetStatValue(eStatType::IncreaseMoveSpeedPer) + 1);
}

}
