/*
 * Turns gains into queued pop-ups. Each kind has its own queue and at most one routine, which
 * shows a value, waits a second and takes the next until none is left. The pop-ups load
 * asynchronously, so a cleanup raises a count that each load compares when it arrives.
 */
#include "client/player/RewardPopups.h"

#include "client/core/CurrencyHelper.h"
#include "client/core/Neighbours.h"
#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/core/util/BitFlag.h"
#include "client/features/hud/UIHudNewGain.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

void RewardPopups::ExpGoldText(int64_t gold, eItemFromType fromType) {
    // With 1,000 on the account and a new amount of 1,250 this is 250. Once the account has the
    // new amount it would be 0, so the call has to come first.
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
    // Raised even if there is no canvas below, since it also turns away pop-ups that are still
    // loading.
    ++_cleanups;
    Ref<SceneObject> canvas = UIManager::Existing() ? UIManager::Instance().GetBillboardCanvas() : nullptr;
    if (!canvas) return;
    for (const Ref<UIHudNewGain>& shown : canvas->FindAll<UIHudNewGain>(Search::WithInactive)) shown->PushPool();
}

void RewardPopups::AddQueueAndExecuteNewHUD(Queue& queue, int64_t value) {
    queue.values.push_back(value);
    // A routine that runs already will reach the new value; a second one would double the pace.
    if (!queue.routine.Running()) _host.StartRoutine(queue.routine, QueueDelayRoutine(queue));
}

Routine RewardPopups::QueueDelayRoutine(Queue& queue) {
    while (!queue.values.empty()) {
        (this->*queue.show)(TakeFirst(queue.values));
        // It waits after the last value too, so one that comes half a second later still keeps its
        // distance.
        co_await Waiters::Seconds(1);
    }
}

void RewardPopups::NewGold(int64_t value) {
    PopHUD(&UIHudNewGold::SetGold, value);
}

void RewardPopups::NewExp(int64_t value) {
    PopHUD(&UIHudNewExp::SetExp, value);
}

template <class T>
void RewardPopups::PopHUD(void (T::*set)(int64_t), int64_t value) {
    UIManager& ui = UIManager::Instance();
    // While nothing is shown above the world, they would wait, and come all at once.
    if (!ui.IsBillBoardActive()) return;
    auto fill = [this, host = Ref<Component>(&_host), cleanups = _cleanups, set, value](T& popup) {
        // The host is tested first, so that _cleanups is read only while the host is still there.
        if (!host || _cleanups != cleanups) return popup.PushPool();
        (popup.*set)(value);
    };
    ui.PopPoolObjectAsync<T>({.parent = ui.GetBillboardCanvas()}, fill);
}

}
