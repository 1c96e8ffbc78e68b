/*
 * Turns the yes and no columns of a buff type into one set of bits. ReadStream stores the row and
 * its bits under the same type.
 */
#include "client/data/loaders/skill/LoaderSkillBuffTypeConfig.h"

namespace vanta {
namespace {

eBuffConfig GetBuffTypeFlag(const SkillBuffTypeConfig& row) {
    // Columns that allow something are inverted, and those that name an effect are taken as they
    // are. An All bit is set as soon as one of its two columns is false: SkillAttack true with
    // SkillBuff false still sets SkillAttackAll.
    const std::pair<eBuffConfig, bool> bits[] = {
        {eBuffConfig::Move, !row.Move},
        {eBuffConfig::NormalAttack, !row.NormalAttack},
        {eBuffConfig::NormalWeaponAttack, !row.NormalweaponAttack},
        {eBuffConfig::SkillAttack, !row.SkillAttack},
        {eBuffConfig::SkillBuff, !row.SkillBuff},
        {eBuffConfig::ItemLoot, !row.Itemloot},
        {eBuffConfig::ItemUse, !row.ItemUse},
        {eBuffConfig::EquipItemChange, !row.EquipItemChange},
        {eBuffConfig::HitDamage, !row.HitDamege},
        {eBuffConfig::HpUIShow, row.HpUIOff},
        {eBuffConfig::CameraOff, row.CameraOff},
        {eBuffConfig::TeleportFail, row.TeleportFail},
        {eBuffConfig::TargetCancel, row.TargetCancel},
        {eBuffConfig::NormalAttackAll, !row.NormalAttack || !row.NormalweaponAttack},
        {eBuffConfig::SkillAttackAll, !row.SkillAttack || !row.SkillBuff},
    };
    int32_t flags = 0;
    for (auto [bit, isSet] : bits) flags |= isSet ? static_cast<int32_t>(bit) : 0;
    return static_cast<eBuffConfig>(flags);
}

}

void LoaderSkillBuffTypeConfig::ReadStream() {
    for (const SkillBuffTypeConfig& row : GetDataObjects<SkillBuffTypeConfig>()) {
        // TryAdd fails for a second row of a type, so the bits come from the same row as the
        // config.
        if (_byType.TryAdd(row.SkillBuffType, &row)) _flags.Add(row.SkillBuffType, GetBuffTypeFlag(row));
    }
}

}
