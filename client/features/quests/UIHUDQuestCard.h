#pragma once

#include <array>

#include "client/features/quests/InstanceQuest.h"
#include "client/features/quests/QuestCardLook.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A quest in the HUD. A touch does what comes next: it accepts the quest, has the character carry it out, or takes the
// reward.
class UIHUDQuestCard : public UICard {
public:
    // Each has a look of its own.
    enum class QuestCardType { Main, Event, Classchange, Max };

    const InstanceQuest::Ptr& Quest() const { return _quest; }
    void SetData(const InstanceQuest::Ptr& quest, bool isAuto);
    // It plays by itself.
    void SetUIAutoState(bool on);
    // Only that of a quest that allows it is shown.
    void SetShowTeleportButton(bool enable);
    // What is left to do. `autoScroll`: a new text that is too long moves.
    void SetProgressText(bool autoScroll);
    static void ShowQuestAcceptPopup(const InstanceQuest::Ptr& quest);

protected:
    void Init() override;
    void OnShow() override;

private:
    QuestCardLook& CurrentLook() { return _looks[static_cast<size_t>(_cardType)]; }
    void SetGoals(const QuestGoal& first, const QuestGoal& second, bool autoScroll);

    bool CanTakeReward() const;
    void OnClickQuestAuto();
    void RunQuestCard();
    // The quest offers one to its place.
    bool HasJourney() const;
    void OnClickTeleport();

    InstanceQuest::Ptr _quest;
    QuestCardType _cardType = QuestCardType::Main;
    std::array<QuestCardLook, static_cast<size_t>(QuestCardType::Max)> _looks;
};

}
