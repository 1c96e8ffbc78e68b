// The whole main story, played by touches on its card alone, with the journeys that the card offers.

#include "client/features/bmstore/UIPopupBMPopupStore.h"
#include "client/features/quests/QuestManager.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/tools/tour/Chapters.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

constexpr int LastMainQuest = 10;

InstanceQuest::Ptr Story() {
    return QuestManager::Instance().GetCurrentMainQuest();
}

bool IsToldUpTo(int questId) {
    InstanceQuest::Ptr quest = QuestManager::Instance().FindMyQuest(questId);
    return quest && quest->state == eQuestState::Completed;
}

// The quest is in another zone: once it has been touched, the card has a button for the journey.
void TravelByCard(Guide& guide) {
    std::string quest = std::to_string(Story()->questId);
    guide.Reach("far-" + quest, 0.5);
    guide.Push("btn_teleport_0");
    guide.Reach("journey-" + quest, 0.5);
    guide.Push("btn_yes");
    int zoneId = Story()->Data().MoveZoneId;
    guide.Await("the journey", [=] { return SceneLoader::Instance().CurrentZoneId() == zoneId; });
    guide.AwaitZone();
    guide.Await("btn_bg_0");
}

// Skips who speaks, declines what the store offers, and touches the card whenever the story does not go on by itself.
void GoOn(Guide& guide) {
    guide.Wait(1);
    DeclineOffer(guide);
    if (Guide::Sees("btn_skip")) return guide.Push("btn_skip");
    bool goesOn = Story()->state == eQuestState::Proceeding && ZonePlayer::Instance().AutoPlay().IsQuestAutoPlay();
    if (goesOn || !Guide::Sees("btn_bg_0")) return;
    guide.Push("btn_bg_0");
    guide.Wait(1);
    bool isFar = Story()->Data().MoveZoneId != SceneLoader::Instance().CurrentZoneId();
    if (isFar && !Guide::Sees("btn_skip") && Guide::Sees("btn_teleport_0")) TravelByCard(guide);
}

}

void DeclineOffer(Guide& guide) {
    Ref<UIPopupBMPopupStore> offer = UIManager::Instance().GetActiveUI<UIPopupBMPopupStore>();
    if (offer) guide.Tap(*offer->Element<Rectangle>("btn_Close"));
}

void PlayMainQuest(Guide& guide, int questId) {
    constexpr int MostSteps = 300;
    for (int step = 0; step < MostSteps && !IsToldUpTo(questId); ++step) {
        GoOn(guide);
        if (step == 2) guide.Reach(Format("quest-{0}", questId));
    }
    // A new level brings one.
    guide.Wait(1);
    DeclineOffer(guide);
    Guide::Expect(Format("quest {0} is over", questId), IsToldUpTo(questId));
}

namespace {

// The wolves of the story have counted for the change of the class, too.
void TakeTheOath(Guide& guide) {
    int32_t former = ZonePlayer::Instance().PC()->CharacterData->Id;
    guide.Push("btn_bg_2");
    guide.Await("the new class", [=] { return ZonePlayer::Instance().PC()->CharacterData->Id != former; });
    guide.Reach("rewarded", 2);
    guide.Await("lbl_classname");
    guide.Reach("new-class", 0.5);
}

const Tour quests(
    "quests",
    [](Guide& guide) {
        guide.Reach("tracker", 1);
        for (int questId = 1; questId <= LastMainQuest; ++questId) PlayMainQuest(guide, questId);
        guide.Reach("end", 5);
        TakeTheOath(guide);
    },
    Tour::Begin::InZone);

}
}
