#include "client/player/PlayerInfo.h"

#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/MyActor.h"
#include "client/ui/RedDotManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

void AddToTotal(eStatType type, int64_t value) {
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) pc->CharacterStatus.StatTotal.AddStatValueTmp(type, value);
}

}

void PlayerInfo::SetInfo(const MyActorDetailInfoPacket& info) {
    if (!info.message_kill.Value().empty()) VantaOptions::pvpHistory.Victory = info.message_kill.Value();
    if (!info.message_death.Value().empty()) VantaOptions::pvpHistory.Defeat = info.message_death.Value();
    SetExp(info.exp);
    SetAP(info.bonusStatPoint, true);

    ResetBonusStat();
    SetBonusStat(eStatType::STR, info.bonusStr);
    SetBonusStat(eStatType::DEX, info.bonusDex);
    SetBonusStat(eStatType::INT, info.bonusInt);
    SetBonusStat(eStatType::WIS, info.bonusWis);
    SetBonusStat(eStatType::CON, info.bonusCon);
    SetBonusStat(eStatType::FOC, info.bonusFoc);

    ClearElixirStat();
    SetElixirAp(info.elixirStatPoint);
    SetExceedElixir(info.elixirStatLimit);
    SetElixirStat(eStatType::STR, info.elixirStr);
    SetElixirStat(eStatType::DEX, info.elixirDex);
    SetElixirStat(eStatType::INT, info.elixirInt);
    SetElixirStat(eStatType::CON, info.elixirCon);
    SetElixirStat(eStatType::WIS, info.elixirWis);
    SetElixirStat(eStatType::FOC, info.elixirFoc);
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
    if (!init && ap > _ap) RedDotManager::Instance().AddCharacter(RedDotManager::CharacterRedDot::AbillityPoint);
    _ap = ap;
    _onCharacterPointChangeDel(_ap);
}

void PlayerInfo::SetBonusStat(eStatType type, int32_t value) {
    _bonusStatDic.Set(type, GetBonusStat(type) + value);
    AddToTotal(type, value);
}

void PlayerInfo::ResetBonusStat() {
    for (const auto& [type, value] : _bonusStatDic) AddToTotal(type, -int64_t{value});
    ClearBonusStat();
}

void PlayerInfo::SetElixirStat(eStatType type, int32_t value) {
    _elixirStatDic.Set(type, GetElixirStat(type) + value);
}

void PlayerInfo::ClearElixirStat() {
    _elixirAp = _exceedElixirCount = 0;
    _elixirStatDic.Clear();
}

Subscription PlayerInfo::AddOnExpChangeDel(const OnExpChanged::Listener& listener) {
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

int32_t PlayerInfo::Of(const Points& points, eStatType type) {
    const int32_t* value = points.Find(type);
    return value ? *value : 0;
}

}
