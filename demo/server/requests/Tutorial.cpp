// The tutorial, as its steps are done by the client and paid for.

#include "demo/server/Tutorial.h"

#include "demo/server/Achievements.h"
#include "demo/server/Quests.h"
#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

void ActOnTutorial(Player& player, const CS_TutorialAction& request) {
    Tutorial tutorial(player);
    SC_TutorialAction reply{Result::Success, request.actionType, request.tutorlalId};
    switch (request.actionType) {
        case eTutorialActionType::InfoAll:
            reply.resultTutorialList = tutorial.List();
            break;
        case eTutorialActionType::AddMissionCount:
            tutorial.Finish(request.tutorlalId);
            reply.resultTutorialList = tutorial.List();
            break;
        case eTutorialActionType::ReqRewardAndComplete:
            reply.resultTutorialList = tutorial.Claim(request.tutorlalId);
            break;
        default:
            throw Refusal(Result::InvalidTutorialState);
    }
    reply.isTutorialActivated = !tutorial.IsOver();
    player.Send(reply);
    // Its end brings the quests and the store's offers. Whoever is still entering the zone is told of them there.
    bool hasEnded = request.actionType == eTutorialActionType::ReqRewardAndComplete && tutorial.IsOver();
    if (!hasEnded || !player.IsPlaying()) return;
    Quests(player).Update();
    Achievements(player).Update();
}

const Requests tutorialRequests = {
    {Stage::Zone, ActOnTutorial, RefusedBy<SC_TutorialAction>()},
};

}
}
