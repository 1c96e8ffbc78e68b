#include "client/features/quests/UIHUDQuest.h"

#include <algorithm>
#include <tuple>

#include "client/features/quests/QuestManager.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

REGISTER_KIND(UIHUDQuest, "UI/Quest/UIHUDQuest.prefab");

namespace {

bool IsListed(const InstanceQuest& quest) {
    return quest.CanDisplay() && quest.state != eQuestState::Completed;
}

QuestManager::Quests FindListedQuests() {
    if (QuestManager::CheckMainQuestHideByTutorial()) return {};
    const QuestManager& quests = QuestManager::Instance();
    InstanceQuest::Ptr main = quests.GetCurrentMainQuest();
    QuestManager::Quests listed = quests.GetQuests(
        [&](const InstanceQuest& quest) { return IsListed(quest) && (!quest.IsMainQuest() || &quest == main.get()); });
    std::ranges::sort(listed, {}, [](const InstanceQuest::Ptr& quest) {
        return std::tuple(!quest->IsClassChangeQuest(), !quest->IsMainQuest(), quest->questId);
    });
    return listed;
}

}

void UIHUDQuest::RefreshQuest() {
    if (!IsActive()) return;
    // TODO(DungeonContents): the zone of a daily dungeon has one card alone, a UICardQuestHUDDailyDungeonMission.
    _quests = FindListedQuests();
    _questCards->Reload(static_cast<int>(_quests.size()));
    // TODO(TutorialContents): each of its missions that is not over has a UIHUDTutorialQuestCard below these.
}

void UIHUDQuest::ClearQuestCards() {
    _quests.clear();
    _questCards->Reload(0);
}

void UIHUDQuest::OnAutoQuest(const InstanceQuest::Ptr& quest, bool canAuto) {
    for (const Ref<UIHUDQuestCard>& card : _questCards->Cards()) {
        bool isMeant = quest && card->Quest()->questId == quest->questId;
        card->SetUIAutoState(isMeant && canAuto);
        card->SetShowTeleportButton(isMeant);
    }
}

Ref<UIHUDQuestCard> UIHUDQuest::TryGetQuestCard(int questId) const {
    for (const Ref<UIHUDQuestCard>& card : _questCards->Cards()) {
        if (card->Quest()->questId == questId) return card;
    }
    return {};
}

void UIHUDQuest::Init() {
    _questCards.emplace(&Element<ScrollView>("scr_quest")->Content()->Object());
    _questCards->OnReloaded = [this](int index, UIHUDQuestCard& card) {
        card.SetData(_quests[index], QuestManager::Instance().IsPlayed(*_quests[index]));
    };
}

void UIHUDQuest::OnShow() {
    RefreshQuest();
    // TODO(TutorialContents): it tells of new missions, of their next stages and of their counts.
    QuestManager& quests = QuestManager::Instance();
    ListenWhileShown(quests.OnQuestAddEvents, [this](const InstanceQuest::Ptr& quest) { OnQuestAdd(*quest); });
    ListenWhileShown(quests.OnQuestCountchangeEvents, [this](const InstanceQuest::Ptr& quest) {
        if (Ref<UIHUDQuestCard> card = TryGetQuestCard(quest->questId)) card->SetProgressText(false);
    });
    ListenWhileShown(quests.OnQuestStateChangeEvents,
                     [this](const InstanceQuest::Ptr& quest) { OnQuestStateChange(*quest); });
}

void UIHUDQuest::OnQuestAdd(const InstanceQuest& quest) {
    if (IsListed(quest)) RefreshQuest();
}

void UIHUDQuest::OnQuestStateChange(const InstanceQuest& quest) {
    if (!quest.CanDisplay()) return;
    // While the list is being rebuilt a quest may have no card yet.
    Ref<UIHUDQuestCard> card = TryGetQuestCard(quest.questId);
    card&& IsListed(quest) ? card->SetProgressText(false) : RefreshQuest();
}

}
