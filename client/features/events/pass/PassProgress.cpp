/*
 * Turns an event's page info and the player's record into a PassProgress, with the level looked up
 * from the points.
 */
#include "client/features/events/pass/PassProgress.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderBattlePass.h"
#include "client/features/bmstore/BMStoreContents.h"

namespace vanta {

PassProgress::PassProgress(const EventHubPageInfo& event, const UserEventPacket& pass)
    : level(DataManager::Get<LoaderBattlePass>().GetLevelByMissionPoint(event.EventId, pass.currentCount)),
      taken(pass.clearCount.empty() ? 0 : pass.clearCount.front()),
      takenPremium(pass.premiumCount),
      hasPass(event.BMStoreID > 0 && BMStoreContents::Instance().HasEventData(event.BMStoreID)) {}

}
