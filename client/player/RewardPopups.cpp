#include "client/player/RewardPopups.h"

#include "client/core/CurrencyHelper.h"
#include "client/core/Neighbours.h"
#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/core/util/BitFlag.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

void RewardPopups::ExpGoldText(int64_t gold, eItemFromType fromType) {
    int64_t gain = gold - CurrencyHelper::Currency().Gold;
    ExpGoldText(eItemType::Gold, gain);
    if (fromType != eItemFromType::Item || gain <= 0) return;
    std::string amount = Format("{0} {1:N0}", UIUtil::GetStringByPriceType(ePriceType::Gold), gain);
    GameChat::Get().AddSystemMessage(Localization::Format("SystemMessage_5", amount));
}

void RewardPopups::ExpGoldText(eItemType type, int64_t value) {
    if (!BitFlag::Is(VantaOptions::showing.ShowingFlag, eShowingFlag::Showing_ExpGoldEffect)) return;
    if (type == eItemType::Gold) AddQueueAndExecuteNewHUD(_gold, value);
    if (type == eItemType::Exp) AddQueueAndExecuteNewHUD(_exp, value);
}

void RewardPopups::CleanupQueueAndExecuteNewHUD() {
    for (Queue* queue : {&_gold, &_exp}) {
        queue->values.clear();
        queue->routine.Stop();
    }
    // TODO(UIHudNewGold): those that are shown return to their pool.
}

void RewardPopups::AddQueueAndExecuteNewHUD(Queue& queue, int64_t value) {
    queue.values.push_back(value);
    if (!queue.routine.Running()) _host.StartRoutine(queue.routine, QueueDelayRoutine(queue));
}

Routine RewardPopups::QueueDelayRoutine(Queue& queue) {
    while (!queue.values.empty()) {
        TakeFirst(queue.values);
        // TODO(UIHudNewGold): shows the value, and UIHudNewExp does for experience.
        co_await Waiters::Seconds(1);
    }
}

}
