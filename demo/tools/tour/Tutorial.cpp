// New characters learn the game. They press only what the guide points at.

#include <set>

#include "client/features/quests/QuestManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/features/tutorial/TutorialUIBase.h"
#include "demo/tools/GuideSteps.h"
#include "demo/tools/tour/Chapters.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

constexpr int32_t VillageAtLast = 1;
// A limit in seconds of game time, not a duration: lessons that get stuck end with an error
// instead of running on for ever.
constexpr double LessonsEnd = 600;

}

void LearnToPlay(Guide& guide, const std::function<void(const std::string& sight)>& look) {
    std::set<std::string> seen;
    auto lookOnce = [&](const std::string& sight) {
        // The insertion succeeds only for a new name, so a talk box that opens thirty times is
        // looked at once.
        if (seen.insert(sight).second) look(sight);
    };
    double end = Clock::GameTime() + LessonsEnd;
    // Both are required: a completed tutorial does not count until the character is in the
    // village, nor the village before the tutorial is completed.
    while (!TutorialContents::IsCompletedTutorial() || SceneLoader::Instance().CurrentZoneId() != VillageAtLast) {
        if (Clock::GameTime() > end) throw std::runtime_error("the tutorial does not end");
        // A shown guide goes before talk and rewards, because only what it points at can be
        // pressed. Step 0 means that none is shown.
        if (int step = ShownGuideStep()) {
            guide.Await(TutorialUIBase::GetTouchUIEventKey(step));
            // Steps are numbered within a guide, so its name goes in front: step 3 of a guide
            // named A gives "A-3".
            lookOnce(Format("{0}-{1}", ShownGuide()->Object().Name(), step));
            TakeGuideStep(guide, step);
        } else if (Guide::Sees("btn_talkboxbg")) {
            lookOnce("talk");
            guide.Tap("btn_talkboxbg");
        } else if (Guide::Sees("obj_rewards")) {
            lookOnce("reward");
        }
        // Lets the game run on. Without it a round that finds nothing to do would repeat in the
        // same frame, and the time limit would never come.
        guide.Wait(0.5);
    }
}

namespace {

Tour Lessons(std::string_view name, eCharacterClass type) {
    auto play = [type](Guide& guide) {
        guide.TouchStage(static_cast<int>(type));
        guide.Wait(1);
        guide.EnterZone();
        LearnToPlay(guide, [&](const std::string& sight) { guide.Reach(sight, 1); });
        guide.Reach("over", 2);
        guide.Expect("the main story has begun", QuestManager::Instance().GetCurrentMainQuest() != nullptr);
    };
    // Returned as an unnamed value, the tour is constructed directly in the array below. Its
    // constructor registers its own address, which a copy or a move would leave pointing to a dead
    // object.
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
