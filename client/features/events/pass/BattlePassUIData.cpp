/*
 * Prices a step by giving the pass table the player's level and the step's own.
 */
#include "client/features/events/pass/BattlePassUIData.h"

#include "client/data/DataManager.h"

namespace vanta {

int64_t BattlePassIndexUIData::AccumPassCash() const {
    return DataManager::Get<LoaderBattlePass>().GetCashAmountToBuyBattlePassStep(EventId, progress.level, IndexLevel());
}

}
