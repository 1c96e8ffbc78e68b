// New characters learn the game. They press only what the guide points at.

#include <set>

#include "client/features/quests/QuestManager.h"
#include "client/features/tutorial/DragTutorialComponent.h"
#include "client/features/tutorial/PadTutorialComponent.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/features/tutorial/TutorialUIBase.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

constexpr int32_t VillageAtLast = 1;
constexpr double LessonsEnd = 600;

Ref<TutorialUIBase> ShownGuide() {
    return TutorialContents::Instance().Screens().Guide();
}

int ShownStep() {
    Ref<TutorialUIBase> view = ShownGuide();
    const auto* scene = view ? view->CurrentScene() : nullptr;
    return scene && !view->IsWaiting() ? scene->Step : 0;
}

void TakeStep(Guide& guide, int step, std::set<std::string>& seen) {
    std::string touch = TutorialUIBase::GetTouchUIEventKey(step);
    guide.Await(touch);
    std::string stage = Format("{0}-{1}", ShownGuide()->Object().Name(), step);
    if (seen.insert(stage).second) guide.Reach(stage, 1);
    SceneObject& area = *SceneObject::FindActive(touch);
    if (area.Get<PadTutorialComponent>()) {
        guide.Press(touch);
        guide.Move({0, 60});
        guide.Wait(1.5);
        guide.Release();
    } else if (area.Get<DragTutorialComponent>()) {
        guide.Drag(touch, {0, -40});
    } else {
        guide.Tap(touch);
    }
}

void LearnToPlay(Guide& guide) {
    std::set<std::string> seen;
    auto reachOnce = [&](const std::string& stage) {
        if (seen.insert(stage).second) guide.Reach(stage, 0.5);
    };
    double end = Clock::GameTime() + LessonsEnd;
    while (!TutorialContents::IsCompletedTutorial() || SceneLoader::Instance().CurrentZoneId() != VillageAtLast) {
        if (Clock::GameTime() > end) throw std::runtime_error("the tutorial does not end");
        if (int step = ShownStep()) {
            TakeStep(guide, step, seen);
        } else if (Guide::Sees("btn_talkboxbg")) {
            reachOnce("talk");
            guide.Tap("btn_talkboxbg");
        } else if (Guide::Sees("obj_rewards")) {
            reachOnce("reward");
        }
        guide.Wait(0.5);
    }
    guide.Reach("over", 2);
    guide.Expect("the main story has begun", QuestManager::Instance().GetCurrentMainQuest() != nullptr);
}

Tour Lessons(std::string_view name, eCharacterClass type) {
    auto play = [type](Guide& guide) {
        guide.TouchStage(static_cast<int>(type));
        guide.Wait(1);
        guide.EnterZone();
        LearnToPlay(guide);
    };
    return Tour(name, play, Tour::Begin::InLobby, "newcomers");
}

const Tour lessons[] = {
    Lessons("tutorial", eCharacterClass::Knight),
    Lessons("tutorial-warrior", eCharacterClass::Warrior),
    Lessons("tutorial-assassin", eCharacterClass::Assassin),
    Lessons("tutorial-archer", eCharacterClass::Archer),
    Lessons("tutorial-cleric", eCharacterClass::Cleric),
    Lessons("tutorial-wizard", eCharacterClass::Wizard),
};

}
}
