/*
 * Copies one character's present state into the data that developers are shown. It adds two
 * entries under the character's zId: the general one with health, mana and position, and the
 * battle one with speeds, buffs and stats.
 */
#pragma once

#include "client/core/util/Vectors.h"
#include "client/protocol/Cheat.h"
#include "client/zone/objects/ZoneBattleCharacter.h"

namespace vanta {

// What a server tells developers of a character that it sees as the client does.
inline void AddCheatData(CheatPacketData& data, const ZoneBattleCharacter& character) {
    const CharacterStatus& status = character.CharacterStatus;
    data.characterInfoList.Add(
        character.zId, {.zId = character.zId,
                        .HP = status.HP(),
                        .MP = status.MP(),
                        .maxHP = status.MaxHP(),
                        .maxMP = status.MaxMP(),
                        .position = {character.Position(), GetAngle(character.Rotation())},
                        .battleState = character.IsBattleState() ? eBattleState::Battle : eBattleState::Normal});
    CheatBattleInfoPacketData battle;
    // Speeds are read through GetBattleSpeed and kept apart from the stats below.
    for (eBattleStatType type :
         {eBattleStatType::AttackSpeed, eBattleStatType::MoveSpeed, eBattleStatType::CastSpeed}) {
        battle.battleStatValueDic.Add(type, status.GetBattleSpeed(type));
    }
    // The remaining time is read now, so the list is a snapshot and does not count down.
    for (const SkillBuffInstance& buff : character.seControl.BuffList()) {
        battle.buffList.push_back({.buffId = buff.id, .remainApplyTime = buff.RemainTime()});
    }
    // Every stat type gets an entry, whatever its value.
    for (eStatType stat : EnumValues<eStatType>()) battle.statValueDic.Add(stat, status.GetStatValue(stat));
    data.characterBattleInfoDic.Add(character.zId, std::move(battle));
}

}
