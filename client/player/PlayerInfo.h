#pragma once

#include <cstdint>

#include "client/core/Singleton.h"
#include "client/protocol/enums/Stat.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

struct MyActorDetailInfoPacket;
struct SC_StatBonus;

// How far the player's character has come: its experience, and the points that it has given to its stats. It lasts from
// zone to zone.
class PlayerInfo : public Singleton<PlayerInfo> {
public:
    using OnExpChanged = Event<int64_t>;
    using OnCharacterBPChanged = Event<uint64_t>;
    using OnCharacterPointChanged = Event<int32_t>;

    // The server has answered a request to give points to stats, and whether it has granted it.
    Event<bool> OnStatBonus;
    // The highest level that the character has ever had.
    int32_t TopLevel = 0;

    // All of it, on entering a zone.
    void SetInfo(const MyActorDetailInfoPacket& info);
    // All points and elixirs; `init` is as for SetAP.
    void SetPoints(const SC_StatBonus& points, bool init);

    int64_t Exp() const { return _exp; }
    void SetExp(int64_t exp);
    void AddExp(int64_t exp) { SetExp(_exp + exp); }
    uint64_t BattlePoint() const { return _battlePoint; }
    void SetBattlePoint(uint64_t battlePoint);
    // Still to be given to stats. A rise raises the character's red dot, unless it is the first value.
    int32_t AbilityPoint() const { return _ap; }
    void SetAP(int32_t ap, bool init);

    // What a stat has been given. The setter adds to that, and the character's total follows.
    int32_t GetBonusStat(eStatType type) const { return Of(_bonusStatDic, type); }
    void SetBonusStat(eStatType type, int32_t value);
    void ResetBonusStat();
    // For a new character, whose totals have none of it.
    void ClearBonusStat() { _bonusStatDic.Clear(); }

    int32_t ElixirPoint() const { return _elixirAp; }
    void SetElixirAp(int32_t elixirAp) { _elixirAp = elixirAp; }
    int32_t ExceedElixirCount() const { return _exceedElixirCount; }
    void SetExceedElixir(int32_t count) { _exceedElixirCount = count; }
    int32_t GetElixirStat(eStatType type) const { return Of(_elixirStatDic, type); }
    void SetElixirStat(eStatType type, int32_t value);
    void ClearElixirStat();

    // The new listener, and only that one, is called at once with the current value.
    [[nodiscard]] Subscription AddOnExpChangeDel(const OnExpChanged::Listener& listener);
    [[nodiscard]] Subscription AddOnCharacterBPChangeDel(const OnCharacterBPChanged::Listener& listener);
    [[nodiscard]] Subscription AddOnCharacterPointChangeDel(const OnCharacterPointChanged::Listener& listener);

private:
    using Points = OrderedMap<eStatType, int32_t>;

    static int32_t Of(const Points& points, eStatType type);

    int64_t _exp = 0;
    uint64_t _battlePoint = 0;
    int32_t _ap = 0;
    Points _bonusStatDic;
    int32_t _elixirAp = 0;
    int32_t _exceedElixirCount = 0;
    Points _elixirStatDic;
    OnExpChanged _onExpChangeDel;
    OnCharacterBPChanged _onCharacterBPChangeDel;
    OnCharacterPointChanged _onCharacterPointChangeDel;
};

}
