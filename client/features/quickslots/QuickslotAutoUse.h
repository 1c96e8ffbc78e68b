#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/data/Row.h"
#include "client/net/AwaitedReply.h"
#include "client/protocol/enums/Buff.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Routine.h"

namespace vanta {

class InstanceItem;
class InventoryStackCountItem;
class UIQuickslotManager;
struct SkillBuff;
struct SkillBuffInstance;

// Drinks potions when health is low, and keeps buffs running, from the slots that the player has set to automatic. It
// checks them twice a second, and asks the server for nothing more often than that.
class QuickslotAutoUse {
public:
    using Items = std::vector<std::shared_ptr<InstanceItem>>;

    explicit QuickslotAutoUse(UIQuickslotManager& slots) : _slots(slots) {}

    // Begins anew, with the first check half a second later.
    void StartUpdate();
    // `useOrReserve`: it is used at once, or as soon as it has cooled down.
    void AddAutoConsume(int32_t itemId, bool useOrReserve);
    void RemoveAutoConsume(int32_t itemId);
    void Clear();
    // Of the potions beside the slots.
    void AutoConsumePotion(bool active, int32_t potionId);
    // The best of each kind.
    void InvokeAutoUseItemAll();

    // A buff of the player's character has changed. One that has ended is renewed.
    void OnSkillBuffUpdate(const SkillBuffInstance& buff, eOnSkillBuffType change);
    // Items of the bag have changed.
    void OnUpdateItem(const Items& items);
    // The server has refused to use one.
    void OnItemUseFail(ePacketCommonResult result, int64_t itemSerial);

    // For developers: what it uses, and what waits.
    std::string DebugPrint() const;

private:
    // An item that is used as soon as it has cooled down.
    struct Reservation {
        int32_t itemId = 0;
        Row<SkillBuff> buff;
        RoutineHandle wait;
    };

    Routine ClientUpdateCo();
    void Check();
    void DrinkHPPotion();
    Routine Renew(Row<SkillBuff> buff);
    void FindAndUseAutoConsumeItemBySkillBuff(const SkillBuff& buff);

    // Unless its buff is active. Potions are drunk by health alone.
    void UseOrReserve(int32_t itemId);
    void RemoveWeaker(const SkillBuff& buff);
    void Reserve(const InventoryStackCountItem& stack, float cooldown);
    Routine UseReservedItem(float waitSeconds, int32_t itemId);
    bool IsReserved(int32_t itemId) const;
    void RemoveReserved(int32_t itemId);
    template <class Test>
    void RemoveReservedIf(Test isChosen);
    void TurnOff(const InventoryStackCountItem& stack);

    // By game time.
    using Times = OrderedMap<int32_t, double>;
    // False if it has asked for the same just before.
    static bool MayAsk(Times& next, int32_t what);

    UIQuickslotManager& _slots;
    // By item id, what each is used for.
    OrderedMap<int32_t, Row<SkillBuff>> _autoConsume;
    std::vector<Reservation> _reserved;
    // By the kind of the buff, and by item id.
    Times _nextUses;
    Times _nextTurnOffs;
    // By item id.
    OrderedMap<int32_t, AwaitedReply> _turnOffReplies;
    RoutineHandle _update;
};

}
