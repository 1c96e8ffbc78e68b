/*
 * Keeps the HUD's cards in step with quests, tutorials and the daily dungeon. RefreshQuest looks
 * for a dungeon mission first; if there is one, the other cards go. Otherwise it fills _quests and
 * reloads their cards, and the completion of that reload refreshes those of the tutorial. The
 * vectors must be filled before Reload, because the callbacks set in Init find a card's data by
 * its index. A new count touches a single card, while a quest that gains or loses its place makes
 * the list anew.
 */
#include "client/features/quests/UIHUDQuest.h"

#include <algorithm>
#include <tuple>

#include "client/features/dungeon/DungeonContents.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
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
    // Of the main quests only the current one passes. It is compared by address, so with no
    // current main quest none is listed.
    QuestManager::Quests listed = quests.GetQuests(
        [&](const InstanceQuest& quest) { return IsListed(quest) && (!quest.IsMainQuest() || &quest == main.get()); });
    // False sorts before true, so a change of class comes first, then the main quest, then the
    // rest by id. For example (false, true, 900) precedes (true, false, 10), which precedes (true,
    // true, 5).
    std::ranges::sort(listed, {}, [](const InstanceQuest::Ptr& quest) {
        return std::tuple(!quest->IsClassChangeQuest(), !quest->IsMainQuest(), quest->questId);
    });
    return listed;
}

}

void UIHUDQuest::RefreshQuest() {
    if (!IsActive()) return;
    // Clearing the quest cards clears those of the tutorial as well, which leaves the mission
    // alone in the panel.
    if (ShowDailyDungeonMission()) return ClearQuestCards();
    _quests = FindListedQuests();
    // The tutorial is not refreshed here but from OnCompleted, once the quest cards are in place.
    _questCards->Reload(static_cast<int>(_quests.size()));
}

bool UIHUDQuest::ShowDailyDungeonMission() {
    bool isThere = DungeonContents::CurrentMission() != nullptr;
    _missionCard->Reload(isThere ? 1 : 0);
    return isThere;
}

void UIHUDQuest::RefreshTutorials() {
    _tutorials.clear();
    // Checked here too, because tutorial events call this directly and would otherwise put cards
    // beside the dungeon's mission.
    if (DungeonContents::CurrentMission()) return _tutorialCards->Reload(0);
    for (const InstanceTutorial::Ptr& tutorial : TutorialContents::Instance().GetTutorialList()) {
        if (!tutorial->IsCompleted()) _tutorials.push_back(tutorial);
    }
    _tutorialCards->Reload(static_cast<int>(_tutorials.size()));
}

void UIHUDQuest::ClearQuestCards() {
    _quests.clear();
    _questCards->Reload(0);
    ClearTutorialCards();
}

void UIHUDQuest::ClearTutorialCards() {
    _tutorials.clear();
    _tutorialCards->Reload(0);
}

// Goes through all cards, so that the mark also leaves the quest that played before. The teleport
// button appears on the chosen quest even if it cannot play by itself; null clears both
// everywhere.
void UIHUDQuest::OnAutoQuest(const InstanceQuest::Ptr& quest, bool canAuto) {
    for (const Ref<UIHUDQuestCard>& card : _questCards->Cards()) {
        bool isMeant = quest && card->Quest()->questId == quest->questId;
        card->SetUIAutoState(isMeant && canAuto);
        card->SetShowTeleportButton(isMeant);
    }
}

void UIHUDQuest::OnAutoTutorial(const InstanceTutorial::Ptr& tutorial, bool canAuto) {
    for (const Ref<UIHUDTutorialQuestCard>& card : _tutorialCards->Cards()) {
        bool isMeant = tutorial && card->Tutorial()->tutorialId == tutorial->tutorialId;
        card->SetUIAutoState(isMeant && canAuto);
    }
}

Ref<UIHUDQuestCard> UIHUDQuest::TryGetQuestCard(int questId) const {
    for (const Ref<UIHUDQuestCard>& card : _questCards->Cards()) {
        if (card->Quest()->questId == questId) return card;
    }
    return {};
}

Ref<UIHUDTutorialQuestCard> UIHUDQuest::TryGetTutorialCard(int tutorialId) const {
    for (const Ref<UIHUDTutorialQuestCard>& card : _tutorialCards->Cards()) {
        if (card->Tutorial()->tutorialId == tutorialId) return card;
    }
    return {};
}

void UIHUDQuest::Init() {
    // The three kinds of card share one parent, so their order among its children decides their
    // place on the screen.
    Ref<SceneObject> content = &Element<ScrollView>("scr_quest")->Content()->Object();
    _questCards.emplace(content);
    _questCards->OnReloaded = [this](int index, UIHUDQuestCard& card) {
        card.SetData(_quests[index], QuestManager::Instance().IsPlayed(*_quests[index]));
    };
    // New cards come last, and those of the tutorial belong below them.
    _questCards->OnCompleted = [this] { RefreshTutorials(); };
    _tutorialCards.emplace(content);
    _tutorialCards->OnReloaded = [this](int index, UIHUDTutorialQuestCard& card) {
        const InstanceTutorial::Ptr& tutorial = _tutorials[index];
        // Moved to the end one by one in the order of their index, the tutorial cards stay below
        // the quests even when cached cards are used again.
        card.Object().SetLast();
        card.SetData(tutorial, ZonePlayer::Instance().AutoPlay().IsTutorialAutoPlay(tutorial->tutorialId));
    };
    _missionCard.emplace(content);
    _missionCard->OnReloaded = [](int, UICardQuestHUDDailyDungeonMission& card) {
        // Null if the player has left while the card was loading.
        int zoneId = SceneLoader::Instance().CurrentZoneId();
        if (const DailyDungeonInfo* dungeon = DungeonContents::TryGetDailyDungeonInfo(zoneId)) card.UiSetData(*dungeon);
    };
}

void UIHUDQuest::OnShow() {
    RefreshQuest();
    QuestManager& quests = QuestManager::Instance();
    ListenWhileShown(quests.OnQuestsChanged, [this] { RefreshQuest(); });
    ListenWhileShown(quests.OnAutoQuest,
                     [this](const InstanceQuest::Ptr& quest, bool canAuto) { OnAutoQuest(quest, canAuto); });
    ListenWhileShown(quests.OnQuestCountchangeEvents, [this](const InstanceQuest::Ptr& quest) {
        // Without scrolling, as a count changes often and the text would keep starting anew.
        if (Ref<UIHUDQuestCard> card = TryGetQuestCard(quest->questId)) card->SetProgressText(false);
    });
    ListenWhileShown(quests.OnQuestStateChangeEvents,
                     [this](const InstanceQuest::Ptr& quest) { OnQuestStateChange(*quest); });
    ListenWhileShown(DungeonContents::Instance().OnMissionChanged, [this] { ShowDailyDungeonMission(); });
    TutorialContents& tutorials = TutorialContents::Instance();
    ListenWhileShown(tutorials.OnTutorialsCleared, [this] { RefreshQuest(); });
    ListenWhileShown(tutorials.OnAutoTutorial, [this](const InstanceTutorial::Ptr& tutorial, bool canAuto) {
        OnAutoTutorial(tutorial, canAuto);
    });
    ListenWhileShown(tutorials.OnTutorialAddEvents, [this] { RefreshTutorials(); });
    ListenWhileShown(tutorials.OnTutorialStateChage, [this] { RefreshTutorials(); });
    ListenWhileShown(tutorials.OnTutorialModifiedEvents, [this](const InstanceTutorial::Ptr& tutorial) {
        if (Ref<UIHUDTutorialQuestCard> card = TryGetTutorialCard(tutorial->tutorialId)) card->SetProgressText();
    });
}

// A quest that stays listed, as when it goes from NeedAccept to Proceeding, only gets a new text.
// One that is completed, or has no card yet, makes the whole list be built again.
void UIHUDQuest::OnQuestStateChange(const InstanceQuest& quest) {
    if (!quest.CanDisplay()) return;
    // While the list is being rebuilt a quest may have no card yet.
    Ref<UIHUDQuestCard> card = TryGetQuestCard(quest.questId);
    card&& IsListed(quest) ? card->SetProgressText(QuestManager::Instance().IsPlayed(quest)) : RefreshQuest();
}

}
