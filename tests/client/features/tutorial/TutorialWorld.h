/*
 * Puts a fresh character into the tutorial and lets tests follow it by what is on screen. Shown()
 * sums up the open screens, Await() waits for one of them, and Skip() waits and then leaves it.
 * Tell() changes what the client knows; Begin() changes the server's record first, so both sides
 * agree on the mission.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "client/features/tutorial/TutorialContents.h"
#include "client/features/tutorial/TutorialUIBase.h"
#include "client/features/tutorial/UITutorialQuestCompletePopup.h"
#include "client/features/tutorial/UITutorialQuestTalkPortrait.h"
#include "client/ui/UIManager.h"
#include "demo/server/Player.h"
#include "tests/client/features/quests/QuestWorld.h"

namespace vanta {

// A newly created character, to whom the first mission is offered.
class TutorialWorld : public QuestWorld {
protected:
    // Rows of TutorialData, as a knight gets them.
    enum { MeetFerryman = 10010, Slimes = 10021, Weapon = 10031, Village = 10331 };
    static constexpr int32_t Ferryman = 2009;

    TutorialWorld() : QuestWorld("newcomers") {}

    static TutorialContents& Tutorials() { return TutorialContents::Instance(); }
    static TutorialScreens& Screens() { return Tutorials().Screens(); }
    static PlayerAutoPlay& AutoPlay() { return Controller().AutoPlay(); }
    // Returns 0 when no mission is current.
    static int32_t Current() { return Tutorials().GetCurrentQuest() ? Tutorials().GetCurrentQuest()->tutorialId : 0; }

    static Ref<UITutorialQuestTalkPortrait> Talk() {
        return UIManager::Instance().GetActiveUI<UITutorialQuestTalkPortrait>();
    }
    static Ref<UITutorialQuestCompletePopup> Reward() {
        return UIManager::Instance().GetActiveUI<UITutorialQuestCompletePopup>();
    }
    // What the player sees of the tutorial: "talk", "guide", "reward" or nothing.
    static std::string Shown() {
        // The parts are joined, so two screens at once give, say, "talkreward", which equals none
        // of the single names. Waiting for "talk" thus also waits for the reward to go.
        std::string shown = Talk() ? "talk" : "";
        if (Screens().Guide()) shown += "guide";
        return shown + (Reward() ? "reward" : "");
    }
    void Await(const std::string& what) {
        Me().Await(what, [&] { return Shown() == what; }, 30);
    }
    void Skip(const std::string& what) {
        Await(what);
        Me().Push("btn_skip");
    }

    using QuestWorld::Tell;
    void Tell(std::vector<TutorialPacketData> missions) {
        Tell(SC_TutorialNotify{ePacketCommonResult::Success, std::move(missions)});
    }
    // The server knows of it, too.
    void Begin(int32_t tutorialId) {
        TutorialPacketData mission{tutorialId, 0, eTutorialState::Proceeding};
        // Set before the message goes out, because the client may answer it with requests that the
        // server checks against this record.
        ServerPlayer().Hero().tutorial = mission;
        Tell({mission});
    }
};

}
