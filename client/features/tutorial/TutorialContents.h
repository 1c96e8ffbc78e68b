#pragma once

#include <cstdint>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/features/tutorial/InstanceTutorial.h"
#include "client/features/tutorial/TutorialScreens.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Tutorial.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The tutorial: missions that the server hands to a new character one after the other, until the last one leads it out
// of the tutorial's zone. Missions are shared: one that a window shows stays valid after it has been dropped here.
class TutorialContents : public ContentsBase<TutorialContents> {
public:
    using TutorialPtr = InstanceTutorial::Ptr;
    using Tutorials = std::vector<TutorialPtr>;

    static constexpr ContentsType Type = ContentsType::Tutorial;
    static const PacketHandlers<TutorialContents> Handlers;

    Event<const TutorialPtr&> OnTutorialAddEvents;
    // Its count.
    Event<const TutorialPtr&> OnTutorialModifiedEvents;
    Event<const TutorialPtr&> OnTutorialStateChage;
    // All are over, or nothing is known of them any more.
    Event<> OnTutorialsCleared;
    // The mission plays by itself from now on, if it can; null for none.
    Event<const TutorialPtr&, bool> OnAutoTutorial;
    // One that plays by itself, and goes on when the player has come to its zone. Null for none.
    TutorialPtr pauseTutorial;

    static bool IsTutorialZone();
    // Also while nothing is known of any mission.
    static bool IsCompletedTutorial();
    // The same. If it is not over, a message tells the player to finish it first.
    static bool CheckCompleted();
    // The player is past that group of missions.
    bool HasPassedMinimumTutorial(int groupId) const;
    // Null if there is none.
    const TutorialPtr& GetCurrentQuest() const { return _currentQuest; }
    Tutorials GetTutorialList() const;
    // Null if the server has not told of it in this zone.
    TutorialPtr FindTutorial(int tutorialId) const;
    // The current mission still needs that character.
    bool hasTutorialTarget(int characterId) const;

    // Its dialogues, guides and rewards.
    TutorialScreens& Screens() { return _screens; }
    const TutorialScreens& Screens() const { return _screens; }

    void SetTutorialList(eTutorialActionType actionType, std::vector<TutorialPacketData> list);
    void ReqTutorialInfo();
    // The player's character has died: nothing more is shown until RestartTutorial.
    void OnPlayerDead();
    // After a death: the mission is explained anew.
    void RestartTutorial();
    static void SendReqRewardAndComplete(int tutorialId);
    // The player has done what the client itself confirms.
    static void ReqTutorialUIEnd(int tutorialId);
    // The game is left, or the connection was lost.
    void Forget();

    // The mission plays by itself; null ends the one that does, and not the one that waits for its zone.
    void SetAutoTutorial(const TutorialPtr& tutorial);
    // The player's character is ready in a zone.
    void ResumeTutorial();

protected:
    void OnCreate() override;
    void OnExitZone() override { InitData(); }

private:
    void Process_SC_TutorialAction(const SC_TutorialAction& packet);
    void Process_SC_TutorialNotify(const SC_TutorialNotify& packet);

    // Nothing is known any more of the missions but which one is the current.
    void InitData();
    void AddOrRefreshTutorial(const TutorialPacketData& packet);
    void AddTutorial(const TutorialPtr& tutorial);
    void RefreshTutorial(const TutorialPtr& tutorial, const TutorialPacketData& packet);
    // Its reward is claimed, after the dialogue about it if there is one.
    void OnTaskDone(const TutorialPtr& tutorial);
    void OnCompleted(const TutorialPtr& tutorial);
    // The player has come to where the last mission leads.
    static bool HasArrived(const InstanceTutorial& tutorial);
    // Once in each zone.
    void ReportArrival(const InstanceTutorial& tutorial);

    OrderedMap<int32_t, TutorialPtr> _tutorials;
    TutorialPtr _currentQuest;
    // The mission that has been reported by ReportArrival in this zone. 0 for none.
    int32_t _reportedArrival = 0;
    TutorialScreens _screens{*this};
};

}
