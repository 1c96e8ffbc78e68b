#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/data/Row.h"
#include "client/net/AwaitedReply.h"
#include "client/protocol/enums/Buff.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Routine.h"

namespace vanta {

class InstanceItem;
class InventoryStackCountItem;
class QuickslotContents;
struct SkillBuff;
struct SkillBuffInstance;

// Drinks potions when health is low, and keeps buffs running, with the consumables in automatic quick slots and the
// chosen one of the two health potions beside them. It checks them twice a second, and asks the server for nothing more
// often than that.
class QuickslotAutoUse {
public:
    using Items = std::vector<std::shared_ptr<InstanceItem>>;

    explicit QuickslotAutoUse(QuickslotContents& slots) : _slots(slots) {}

    // The health potion that the player has chosen, or with `inverse` the other one.
    static int32_t GetHPPotionID(bool inverse);
    // Stores the choice, which is an option, for the character.
    static void ChooseHPPotion(bool isSmall);

    // A character enters a zone: begins anew, with the first check half a second later.
    void StartUpdate();
    // Its buffs have been set anew, and have dropped their listeners.
    void OnRenewed();
    // The best of each kind.
    void InvokeAutoUseItemAll();
    // At once, or as soon as it has cooled down. Not while its buff is active; potions are drunk by health alone.
    void UseOrReserve(int32_t itemId);

    // A buff of the player's character has changed. One that has ended is renewed.
    void OnSkillBuffUpdate(const SkillBuffInstance& buff, eOnSkillBuffType change);
    // Items of the bag have changed.
    void OnUpdateItem(const Items& items);
    // One has been used, by whomever. Its buff comes a moment after the server's reply.
    void OnItemUsed(const InstanceItem& item);
    // The server has refused to use one.
    void OnItemUseFail(ePacketCommonResult result, int64_t itemSerial);

    // For developers: what it uses, and what waits.
    std::string DebugPrint() const;

private:
    struct Consumable {
        int32_t itemId = 0;
        // What it is used for.
        Row<SkillBuff> buff;
    };
    // One that is used as soon as it has cooled down.
    struct Reservation {
        int32_t itemId = 0;
        Row<SkillBuff> buff;
        RoutineHandle wait;
    };

    // All that are automatic: by slots, then the potion beside them.
    std::vector<Consumable> AutoConsume() const;
    bool IsAutoConsume(int32_t itemId) const;

    Routine ClientUpdateCo();
    void Check();
    void DrinkHPPotion();
    Routine Renew(Row<SkillBuff> buff);
    void FindAndUseAutoConsumeItemBySkillBuff(const SkillBuff& buff);

    void RemoveWeaker(const SkillBuff& buff);
    void Reserve(const InventoryStackCountItem& stack, float cooldown);
    Routine UseReservedItem(float waitSeconds, int32_t itemId);
    bool IsReserved(int32_t itemId) const;
    void RemoveReserved(int32_t itemId);
    template <class Test>
    void RemoveReservedIf(Test isChosen);
    // False if it has been asked for, or there is nothing to turn off.
    bool TurnOff(int32_t itemId);

    // By game time.
    using Times = OrderedMap<int32_t, double>;
    // False if it has asked for the same just before.
    static bool MayAsk(Times& next, int32_t what);

    QuickslotContents& _slots;
    std::vector<Reservation> _reserved;
    // By the kind of the buff, and by item id.
    Times _nextUses;
    Times _nextTurnOffs;
    // By item id.
    OrderedMap<int32_t, AwaitedReply> _turnOffReplies;
    RoutineHandle _update;
    Subscription _bag;
    Subscription _buffs;
};

}
