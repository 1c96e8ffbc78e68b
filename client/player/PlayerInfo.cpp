/*
 * Holds the character's experience, battle points and stat points, and tells listeners when the
 * first two or the unspent points are set. A detail packet goes through SetInfo, which passes its
 * values on to the single setters. Bonus points are kept here and also added to the character's
 * total, so both have to change together. Elixir points are kept here alone.
 */
#include "client/player/PlayerInfo.h"

#include "client/core/GameSteps.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/MyActor.h"
#include "client/protocol/StatBonus.h"
#include "client/ui/RedDotManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

const TakeOver::Step takePoints(TakeOver::Player, [](const MyActorDetailInfoPacket& info, Arrival) {
    PlayerInfo::Instance().SetInfo(info);
});

void AddToTotal(eStatType type, int64_t value) {
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) pc->CharacterStatus.StatTotal.AddStatValueTmp(type, value);
}

}

void PlayerInfo::SetInfo(const MyActorDetailInfoPacket& info) {
    // An empty message leaves the stored one as it is.
    if (!info.message_kill.Value().empty()) VantaOptions::pvpHistory.Victory = info.message_kill.Value();
    if (!info.message_death.Value().empty()) VantaOptions::pvpHistory.Defeat = info.message_death.Value();
    SetExp(info.exp);
    // Passed on as first values, so that entering a zone raises no red dot even if the points are
    // more than before.
    SetPoints({.remainStatPoint = info.bonusStatPoint,
               .curStr = info.bonusStr,
               .curDex = info.bonusDex,
               .curInt = info.bonusInt,
               .curCon = info.bonusCon,
               .curWis = info.bonusWis,
               .curFoc = info.bonusFoc,
               .elixirStatPoint = info.elixirStatPoint,
               .elixirStr = info.elixirStr,
               .elixirDex = info.elixirDex,
               .elixirInt = info.elixirInt,
               .elixirCon = info.elixirCon,
               .elixirWis = info.elixirWis,
               .elixirFoc = info.elixirFoc,
               .elixirStatLimit = info.elixirStatLimit},
              true);
}

void PlayerInfo::SetPoints(const SC_StatBonus& points, bool init) {
    SetAP(points.remainStatPoint, init);

    // Needed because SetBonusStat adds. With 5 points in STR and 7 in the packet, the 5 are taken
    // out of the total and then 7 go in; without the reset the stat would stand at 12.
    ResetBonusStat();
    SetBonusStat(eStatType::STR, points.curStr);
    SetBonusStat(eStatType::DEX, points.curDex);
    SetBonusStat(eStatType::INT, points.curInt);
    SetBonusStat(eStatType::CON, points.curCon);
    SetBonusStat(eStatType::WIS, points.curWis);
    SetBonusStat(eStatType::FOC, points.curFoc);

    // Must come before the next two setters, as it also sets the elixir points and the limit to
    // zero.
    ClearElixirStat();
    SetElixirAp(points.elixirStatPoint);
    SetExceedElixir(points.elixirStatLimit);
    SetElixirStat(eStatType::STR, points.elixirStr);
    SetElixirStat(eStatType::DEX, points.elixirDex);
    SetElixirStat(eStatType::INT, points.elixirInt);
    SetElixirStat(eStatType::CON, points.elixirCon);
    SetElixirStat(eStatType::WIS, points.elixirWis);
    SetElixirStat(eStatType::FOC, points.elixirFoc);
}

void PlayerInfo::SetExp(int64_t exp) {
    _exp = exp;
    _onExpChangeDel(_exp);
}

void PlayerInfo::SetBattlePoint(uint64_t battlePoint) {
    _battlePoint = battlePoint;
    _onCharacterBPChangeDel(_battlePoint);
}

void PlayerInfo::SetAP(int32_t ap, bool init) {
    // Compared before the new value is stored. Going from 3 to 5 raises the red dot; going from 5
    // to 3, or staying at 5, does not.
    if (!init && ap > _ap) RedDotManager::Instance().AddCharacter(RedDotManager::CharacterRedDot::AbillityPoint);
    _ap = ap;
    _onCharacterPointChangeDel(_ap);
}

void PlayerInfo::SetBonusStat(eStatType type, int32_t value) {
    _bonusStatDic.Set(type, GetBonusStat(type) + value);
    AddToTotal(type, value);
}

void PlayerInfo::ResetBonusStat() {
    // Takes each share out of the character's total again, which needs the entries, so they are
    // cleared only afterwards. The value is widened before the minus sign, since the lowest 32-bit
    // number has no positive counterpart in 32 bits.
    for (const auto& [type, value] : _bonusStatDic) AddToTotal(type, -int64_t{value});
    ClearBonusStat();
}

// Adds to what is there, like SetBonusStat, but leaves the character's total alone.
void PlayerInfo::SetElixirStat(eStatType type, int32_t value) {
    _elixirStatDic.Set(type, GetElixirStat(type) + value);
}

void PlayerInfo::ClearElixirStat() {
    _elixirAp = _exceedElixirCount = 0;
    _elixirStatDic.Clear();
}

Subscription PlayerInfo::AddOnExpChangeDel(const OnExpChanged::Listener& listener) {
    // Called before it is subscribed, so a change that the listener makes during this call does
    // not come back to it.
    listener(_exp);
    return _onExpChangeDel.Subscribe(listener);
}

Subscription PlayerInfo::AddOnCharacterBPChangeDel(const OnCharacterBPChanged::Listener& listener) {
    listener(_battlePoint);
    return _onCharacterBPChangeDel.Subscribe(listener);
}

Subscription PlayerInfo::AddOnCharacterPointChangeDel(const OnCharacterPointChanged::Listener& listener) {
    listener(_ap);
    return _onCharacterPointChangeDel.Subscribe(listener);
}

// A stat without an entry counts as 0, which lets the adding setters start from nothing.
int32_t PlayerInfo::Of(const Points& points, eStatType type) {
    const int32_t* value = points.Find(type);
    return value ? *value : 0;
}

}
