#pragma once

#include <cstdint>
#include <deque>

#include "client/Namespace.h"
#include "client/protocol/enums/Goods.h"
#include "client/protocol/enums/Item.h"
#include "engine/object/Component.h"

namespace vanta {

// Gained gold and experience rise over the game as short texts, one a second of each kind.
class RewardPopups {
public:
    explicit RewardPopups(Component& host) : _host(host) {}

    // From the account's gold to this new amount, which it does not have yet. What comes from items is also told in the
    // chat.
    void ExpGoldText(int64_t gold, eItemFromType fromType);
    // Only Gold and Exp, unless the player has switched them off.
    void ExpGoldText(eItemType type, int64_t value);
    void CleanupQueueAndExecuteNewHUD();

private:
    struct Queue {
        // Pops up one value.
        void (RewardPopups::*show)(int64_t value);
        std::deque<int64_t> values;
        RoutineHandle routine;
    };

    void AddQueueAndExecuteNewHUD(Queue& queue, int64_t value);
    Routine QueueDelayRoutine(Queue& queue);
    void NewGold(int64_t value);
    void NewExp(int64_t value);
    template <class T>
    void PopHUD(void (T::*set)(int64_t), int64_t value);

    Component& _host;
    Queue _gold{&RewardPopups::NewGold};
    Queue _exp{&RewardPopups::NewExp};
    // Counts the cleanups: what has loaded after one is not shown.
    int _cleanups = 0;
};

}
