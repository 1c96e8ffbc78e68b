#pragma once

#include <optional>

#include "client/features/quests/InstanceQuest.h"
#include "client/features/quests/UICardQuestHUDDailyDungeonMission.h"
#include "client/features/quests/UIHUDQuestCard.h"
#include "client/features/tutorial/UIHUDTutorialQuestCard.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// What the player has to do now, in the panel at the side of the HUD: the change of class, the main quest, those of
// events and the missions of the tutorial, each on a card. In a daily dungeon there is only that one's mission.
class UIHUDQuest : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    // Lists anew what there is to do, unless it is hidden: then that happens when it is shown.
    void RefreshQuest();
    // Those of the tutorial, too.
    void ClearQuestCards();
    // The quest plays by itself from now on, if it can; null for none.
    void OnAutoQuest(const InstanceQuest::Ptr& quest, bool canAuto);
    // Null if it has no card.
    Ref<UIHUDQuestCard> TryGetQuestCard(int questId) const;
    void ClearTutorialCards();
    // The same for a mission of the tutorial.
    void OnAutoTutorial(const InstanceTutorial::Ptr& tutorial, bool canAuto);
    Ref<UIHUDTutorialQuestCard> TryGetTutorialCard(int tutorialId) const;

protected:
    void Init() override;
    void OnShow() override;
    void OnDelete() override { ClearQuestCards(); }

private:
    void OnQuestStateChange(const InstanceQuest& quest);
    void RefreshTutorials();
    // False outside of daily dungeons.
    bool ShowDailyDungeonMission();

    // In the order of their cards.
    std::vector<InstanceQuest::Ptr> _quests;
    std::optional<CachedCards<UIHUDQuestCard>> _questCards;
    // Below the quests.
    std::vector<InstanceTutorial::Ptr> _tutorials;
    std::optional<CachedCards<UIHUDTutorialQuestCard>> _tutorialCards;
    std::optional<CachedCards<UICardQuestHUDDailyDungeonMission>> _missionCard;
};

}
