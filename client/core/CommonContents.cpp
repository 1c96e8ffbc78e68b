/*
 * Hooks the common feature into the trigger schedules: entering the game runs the shared entry
 * steps, and a ready zone starts listening for the character's max level-up, which then shows what
 * the player's top level unlocks. Leaving the zone ends the listening, so the subscription has to
 * be made anew in the next one.
 */
#include "client/core/CommonContents.h"

#include "client/core/CharacterInfo.h"
#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderUIConfig.h"

namespace vanta {
namespace {

const ContentsManager::Registered<CommonContents> commonContents;

}

void CommonContents::ShowContentsUnLockPopup(eUILockType lockType, int lockTypeValue) {
    RowList<UIConfig> unlocked = DataManager::Get<LoaderUIConfig>().GetUnLockContents(lockType, lockTypeValue);
    if (!unlocked.empty()) GameWindows::Get().ShowUnlockedContents(unlocked);
}

void CommonContents::OnCreate() {
    Scheduler().Add(ContentsScheduleTrigger::OnEnterGame, EnterGame::Run);
    Scheduler().Add(ContentsScheduleTrigger::OnReadyZone, [this] { AddCharacterMaxLevelupDel(); });
    Scheduler().Add(ContentsScheduleTrigger::OnExitZone, [this] { _maxLevelup.Leave(); });
}

// Without a character nothing is subscribed, and _maxLevelup stays as it was.
void CommonContents::AddCharacterMaxLevelupDel() {
    CharacterInfo* character = GamePlayer::Get().Character();
    if (character) _maxLevelup = character->OnCharacterMaxLevelupDel.Subscribe([this] { OnCharacterMaxLevelup(); });
}

void CommonContents::OnCharacterMaxLevelup() {
    ShowContentsUnLockPopup(eUILockType::Level, GamePlayer::Get().TopLevel());
}

}
