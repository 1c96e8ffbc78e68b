/*
 * Indexes the buff rows by id and by type and level, and picks out the buff that the constant
 * BaseHitStiffen names. ReadStream fills both indexes; Connect then looks up the constant's id in
 * the first, so it has to run later. Check changes nothing and reports rows whose logout type does
 * not fit.
 */
#include "client/data/loaders/skill/LoaderSkillBuff.h"

#include "client/data/loaders/config/LoaderConstantConfig.h"

namespace vanta {

Row<SkillBuff> LoaderSkillBuff::GetActiveSkillConditionBuff(int id) const {
    Row<SkillBuff> buff = _byId[id];
    // An unknown id and a buff with a condition id below 1 both give null.
    return buff && buff->SkillConditionID >= 1 ? buff : nullptr;
}

void LoaderSkillBuff::ReadStream() {
    _byId = KeyRows(GetDataObjects<SkillBuff>(), &SkillBuff::Id);
    for (const auto& [id, buff] : _byId) {
        _byType.GetOrAdd(buff->SkillBuffType).GetOrAdd(buff->skillBuffLevel).push_back(buff);
    }
}

void LoaderSkillBuff::Connect() {
    Row<ConstantConfig> constant = Get<LoaderConstantConfig>().GetConstantCofigData("BaseHitStiffen");
    if (!constant) {
        PrintLogError("SkillBuff - BaseHitStiffen 가 존재하지 않음.");
        return;
    }
    // Value1 holds a buff id; without a row for it the result is null.
    _stiffness = _byId[constant->Value1];
    if (!_stiffness) Report(*constant, "SkillBuff - BaseHitStiffen 가 존재하지 않음. skillId:{0}", constant->Value1);
}

void LoaderSkillBuff::Check() const {
    for (const auto& [id, buff] : _byId) {
        if (buff->OverlappedType == eOverlappedType::OverlappedStackTrue &&
            buff->RemoveOnLogoutType == eRemoveOnLogoutType::none) {
            Report(*buff, "SkillBuff id:{0} - stack이 가능한 타입이 저장 될 수 없음.", id);
        }
        if (buff->BuffMainType == eBuffMainType::eBuffMainType_premium &&
            buff->RemoveOnLogoutType != eRemoveOnLogoutType::RemoveTimeOut) {
            Report(*buff, "SkillBuff id:{0} - 프리미엄 버프의 로그아웃 타입이 잘못되었음.", id);
        }
    }
}

}
