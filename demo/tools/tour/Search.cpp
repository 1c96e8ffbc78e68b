// The list of those who are near, and whom a skill may be aimed at.

#include "client/combat/SkillInfoManager.h"
#include "client/protocol/Observation.h"
#include "demo/tools/tour/Stranger.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// The same card is pushed twice: the first push picks the target, the second attacks it.
void ChooseFromList(Guide& guide) {
    guide.Reach("quests", 1);
    guide.Push("btnSearch");
    guide.Reach("radar", 0.6);
    guide.Reach("found", 2);
    guide.Push("root");
    guide.Reach("picked", 0.5);
    guide.Push("root");
    guide.Reach("attacked", 2);
    guide.Push("btnClear");
    guide.Reach("cleared", 0.5);

    // The stranger must be there before the notice is sent, since the notice refers to him by
    // Stranger::FirstZid.
    Stranger{.name = "Rook", .place = {-4, 2}}.Appear();
    SC_ObservationInfoNotify watched{{{.charId = Stranger::FirstZid}}, eObservationActionType::InfoAll};
    // Sent from the server's side, as the client learns from a message whom it watches; the short
    // wait lets it arrive before the list is opened again.
    guide.ServerPlayer().Send(watched);
    guide.Wait(0.2);
    guide.Push("btnSearch");
    guide.Reach("watched", 1);
    guide.Push("tapSearch");
    guide.Reach("away", 1);
}

void ChooseForSkill(Guide& guide) {
    // No fighter has such a skill.
    SkillInfoManager& skills = SkillInfoManager::Instance();
    // The normal attack takes the place of such a skill, as its id is at hand for whichever
    // fighter plays.
    skills.SetInstanceSkill(skills.NormalAttackSkillId());
    guide.Reach("target", 0.5);
}

const Tour search(
    "search",
    [](Guide& guide) {
        // The list comes first, because nothing in this tour takes back the skill that
        // ChooseForSkill sets.
        ChooseFromList(guide);
        ChooseForSkill(guide);
    },
    Tour::Begin::InZone, "fighters");

}
}
