/*
 * Lists the event loaders, pairing each with its JSON file and read type. The server's task and
 * schedule tables are serverOnly; the attendance, battle pass, hub page, login and mission tables
 * are common.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/event/LoaderAttendCheckData.h"
#include "client/data/loaders/event/LoaderBattlePass.h"
#include "client/data/loaders/event/LoaderEventHubPage.h"
#include "client/data/loaders/event/LoaderEventLoginKeep.h"
#include "client/data/loaders/event/LoaderEventMissionData.h"
#include "client/data/loaders/event/LoaderServerEventTask.h"
#include "client/data/loaders/event/LoaderServerScheduleData.h"

namespace vanta {

std::vector<LoaderKind> EventLoaders() {
    using enum eReadType;
    // File names do not always follow the class: LoaderBattlePass reads EventBattlePass.json, and
    // LoaderEventHubPage reads EventHubPageInfo.json.
    return {
        DataLoader<LoaderAttendCheckData>("AttendCheckData.json", common),
        DataLoader<LoaderBattlePass>("EventBattlePass.json", common),
        DataLoader<LoaderEventHubPage>("EventHubPageInfo.json", common),
        DataLoader<LoaderEventLoginKeep>("EventLoginKeep.json", common),
        DataLoader<LoaderEventMissionData>("EventMissionData.json", common),
        DataLoader<LoaderServerEventTask>("ServerEventTask.json", serverOnly),
        DataLoader<LoaderServerScheduleData>("ServerScheduleData.json", serverOnly),
    };
}

}
