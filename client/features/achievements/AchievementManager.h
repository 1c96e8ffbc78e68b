#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <vector>

#include "client/core/Singleton.h"
#include "client/features/achievements/AchievementInstance.h"
#include "client/features/achievements/AchievementPopupInfo.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Achievement.h"
#include "client/protocol/MyActor.h"
#include "engine/base/Event.h"
#include "engine/base/Routine.h"

namespace vanta {

// The achievements of the player's character, as the server tells them, and the points that they have brought.
class AchievementManager : public PersistentSingleton<AchievementManager> {
public:
    using AchievementPtr = AchievementInstance::Ptr;
    using Achievements = std::vector<AchievementPtr>;

    static const PacketHandlers<AchievementManager> Handlers;

    // All of them have been replaced, or the points have changed.
    Event<> OnChanged;
    // How far the player is with some, which may be of any category.
    Event<const Achievements&> OnStatesChanged;
    // The server has begun to count these.
    Event<const Achievements&> OnAdded;
    // The reward has been paid.
    Event<const AchievementPtr&> OnFinished;

    // The player has agreed to give an account's reward to this character; the window asks again when it next opens.
    bool isNotAccountRewadConfirm = false;

    // A character enters the game.
    void Init();
    // All of them, on entering a zone.
    void SetReceiveAchievement(const MyActorDetailInfoPacket& myInfo);
    void ClearMyAchievement();

    // What count rewards are paid for.
    int64_t achievementPoint() const { return _achievementPoint; }
    // The RewardStep of the last count reward that was taken.
    int64_t achievementStepPoint() const { return _achievementStepPoint; }

    // Those whose reward waits, those under way, and those whose reward has been taken; each by id.
    Achievements GetSortCompletedAchievementByCategory(eAchievementCategory category) const;
    Achievements GetSortProceedingAchievementByCategory(eAchievementCategory category) const;
    Achievements GetSortRewadCompleteAchievementByCategory(eAchievementCategory category) const;
    // With those whose reward has been taken.
    int GetCompletedAchievementCountByCategory(eAchievementCategory category) const;
    // An offer of the pop-up store waits for a full bag.
    bool IsProceedingInventoryLack() const;

    // As soon as the player can read them.
    void Announce(std::deque<AchievementPopupInfo> announcements);
    // The player has seen the new ones of the category.
    void MakeOld(eAchievementCategory category);

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    using ById = std::map<int32_t, AchievementPtr>;
    using ByCategory = std::map<eAchievementCategory, ById>;

    void Process_SC_AchievementAction(const SC_AchievementAction& packet);
    void Process_SC_AchievementNotify(const SC_AchievementNotify& packet);
    void Process_SC_AchievementReward(const SC_AchievementReward& packet);
    void Process_SC_AchievementCountReward(const SC_AchievementCountReward& packet);
    void Process_SC_AchievementCompleteNotify(const SC_AchievementCompleteNotify& packet);

    Achievements AddOrRefreshAchievement(const std::vector<AchievementPacket>& packets, bool isNew);
    // Null without a row.
    AchievementPtr AddOrRefreshAchievement(const AchievementPacket& packet, bool isNew);
    AchievementPtr Add(const AchievementPacket& packet, bool isNew);
    AchievementPtr Refresh(AchievementPtr achievement, const AchievementPacket& packet, bool isNew);
    void AddPopupAchievement(eAchievementPopupType type, const AchievementData& data);
    Routine FeedPopup();

    // Those whose reward has not been taken, and those whose has.
    ByCategory _myAchievement;
    ByCategory _myRewadCompleteAchievement;
    int64_t _achievementPoint = 0;
    int64_t _achievementStepPoint = 0;
    std::deque<AchievementPopupInfo> _noticeQueue;
    RoutineHandle _feeding;
};

}
