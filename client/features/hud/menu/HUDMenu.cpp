/*
 * Turns a menu type into the window or action behind it. A touch on an entry first looks at its
 * lock: a locked entry goes to OnBtnLocked, which explains what is needed, an open one to the
 * switch over the types. A call with a bare type skips the lock, so a caller that has to heed it
 * asks CheckUnlocked first. Nothing is stored here; the outcome depends on the managers, the
 * character and the tutorial at the moment of the call.
 */
#include "client/features/hud/menu/HUDMenu.h"

#include "client/core/BlockContents.h"
#include "client/core/Client.h"
#include "client/core/Neighbours.h"
#include "client/core/PopupParam.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderUIConfig.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/data/loaders/quest/LoaderTutorialData.h"
#include "client/data/records/Ui.h"
#include "client/data/records/Zone.h"
#include "client/features/achievements/UIAchievementWindow.h"
#include "client/features/attendance/AttendanceCheckContents.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/features/collections/UICollectionWindow.h"
#include "client/features/crafting/UIScreenCraft.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/events/EventPopupContents.h"
#include "client/features/events/EventUtil.h"
#include "client/features/friends/UIWidgetFriend.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/hud/LockUIBatterySaving.h"
#include "client/features/hud/menu/HUDMenuItem.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/mail/MailWindow.h"
#include "client/features/morphs/UIMorphWindow.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pvp/PvpHistoryContents.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/features/rankings/UIRankingWindow.h"
#include "client/features/renewed/UIRenewedWindow.h"
#include "client/features/skills/UIWidgetSkill.h"
#include "client/features/trade/UITradeWindow.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/features/worldmap/UIWorldMapWindow.h"
#include "client/features/worldmap/waypoints/UIWidgetTeleportSave.h"
#include "client/platform/PublisherPages.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/tools/cheat/UICheatbox.h"
#include "client/ui/UIManager.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

// This and the next two are ids of system messages, passed to ShowSystemMessage.
constexpr int NotOpenYet = 313;
constexpr int LevelTooLow = 321;
constexpr int NotDuringFight = 328;

// With the publisher, of its view with the help.
constexpr std::string_view SandboxHelp = "419450";
constexpr std::string_view LiveHelp = "207641";

void OnBtnEvent() {
    if (!EventUtil::GetAllActivateEvents().empty()) return EventPopupContents::Instance().OpenEventPopupUI();
    UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_NoEvent");
}

void OnBtnWorldMap() {
    // Checked before the zone, so a player still in the tutorial never gets as far as the message
    // about the missing map.
    if (!TutorialContents::CheckCompleted()) return;
    Row<ZoneSettingData> zone = SceneLoader::Instance().loadZoneSettingData();
    // A zone without a row is treated like one whose map view type is zero: the player gets a
    // message instead of the map.
    if (!zone || !zone->ZoneUIMapViewType) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_World_Map_View");
    }
    UIManager::Instance().ShowUI<UIWorldMapWindow>(
        [](UIWorldMapWindow& map) { map.SetData(SceneLoader::Instance().CurrentZoneId()); });
}

void OnBtnHelp() {
    Client::Instance().IsOpenEventPromotion = true;
    PublisherPages::ShowContents(PromotionCustomType::VIEW, SandboxHelp, LiveHelp);
}

void LeaveForLobby() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // Checked when the player confirms, not when the popup opens, so a fight that began in between
    // still counts. Without a character the request is sent all the same.
    if (pc && pc->IsBattleState()) return UIManager::Instance().ShowSystemMessage(NotDuringFight);
    ZoneManager::SendZoneLeave(eZoneChangeType::GotoLobby);
}

bool NeedsLivingCharacter(eMenuType type) {
    using enum eMenuType;
    // These types are refused while the character is dead, and also while there is none, because
    // IsPCDead is true in both cases.
    return type == Inventory || type == Skill || type == Quest || type == Character || type == Setting;
}

// The title is a localization key; it is translated first and then placed into the translated
// message.
void ShowWhatUnlocks(std::string_view title) {
    UIManager::Instance().ShowSystemMessage(
        Localization::Format("SystemMessage_ContentLook_01", Localization::Get(title)));
}

bool IsGuided() {
    return TutorialContents::Instance().Screens().IsTutorialUIShow();
}

// A guide shows how to use that feature.
bool IsTaught(eMenuType type) {
    const InstanceTutorial::Ptr& mission = TutorialContents::Instance().GetCurrentQuest();
    // A visible guide is not enough, as the current mission may be null. Its task must also match
    // the feature: ShopBuyItem lets BMStore through, but not Crafting.
    if (!IsGuided() || !mission) return false;
    eTutorialMissionType task = mission->Data().TutorialMissionType;
    return (type == eMenuType::BMStore && task == eTutorialMissionType::ShopBuyItem) ||
           (type == eMenuType::Crafting && task == eTutorialMissionType::Crafting);
}

void ShowUnlockingLesson(int groupId) {
    eCharacterClass own = GamePlayer::Get().CharacterClass();
    // The lesson is looked up by group and by the character's class. Without a row the player sees
    // no message.
    Row<TutorialData> lesson = DataManager::Get<LoaderTutorialData>().GetTutorialData(groupId, own);
    if (lesson) ShowWhatUnlocks(lesson->TutorialTitle);
}

}

void HUDMenu::OnBtnCallback(eMenuType type) {
    // Whoever lets the character fight on may have left any window open.
    bool coversAll = type == eMenuType::BatterySaving;
    // Two gates stand before the switch. The first stops all types but BatterySaving while no
    // screen may open; the second stops those that need a living character. Guild, for instance,
    // passes the second gate even when the character is dead.
    if ((!coversAll && !UIManager::CanOpenScreenUI()) || (NeedsLivingCharacter(type) && IsPCDead())) return;
    switch (type) {
        using enum eMenuType;
        case Dungeon:
            return DungeonContents::Instance().OpenDungeonUI();
        case Guild:
            return GuildManager::OpenWindow();
        case Record:
            return PvpHistoryContents::OpenPvpHistoryWindow();
        case Rank:
            return UIManager::Instance().ShowUI<UIRankingWindow>(nullptr);
        case Pet:
            return PetContents::Instance().ShowPetWIndow();
        case Collection:
            return UIManager::Instance().ShowUI<UICollectionWindow>(nullptr);
        case Crafting:
            return UIManager::Instance().ShowUI<UIScreenCraft>(nullptr);
        case BMStore:
            return UIManager::Instance().ShowUI<UIWindowBMStore>(nullptr);
        case Inventory:
            // The bag and the skills exclude each other: each case closes the other's window
            // before toggling its own.
            UIManager::Instance().CloseUI<UIWidgetSkill>();
            // While a guide is on screen the bag is only shown, since a toggle would close one
            // that is already open.
            if (IsGuided()) return UIManager::Instance().ShowUI<UIWidgetInventory>(nullptr);
            return UIManager::Instance().ToggleUI<UIWidgetInventory>();
        case Skill:
            if (Ref<UIWidgetInventory> bag = UIManager::Instance().GetActiveUI<UIWidgetInventory>()) bag->Close();
            return UIManager::Instance().ToggleUI<UIWidgetSkill>();
        case Character:
            return UIManager::Instance().ToggleUI<UIWidgetStatEquips>();
        case Quest:
            return UIManager::Instance().ShowUI<UIQuestWindow>(nullptr);
        case Achieve:
            return UIManager::Instance().ShowUI<UIAchievementWindow>(nullptr);
        case Renewed:
            return UIManager::Instance().ShowUI<UIRenewedWindow>(nullptr);
        case Post:
            return UIManager::Instance().ShowUI<MailWindow>(nullptr);
        case Friend:
            return UIManager::Instance().ShowUI<UIWidgetFriend>(nullptr);
        case Setting:
            return UIManager::Instance().ToggleUI<UIOptionWindow>();
        case Trade:
            return UITradeWindow::Open();
        case EventPopup:
            return OnBtnEvent();
        case Attend:
            return AttendanceCheckContents::Instance().Open();
        case WorldMap:
            return OnBtnWorldMap();
        case MemoryPlace:
            return UIManager::Instance().ToggleUI<UIWidgetTeleportSave>();
        case Tip:
            return OnBtnHelp();
        case Exit:
            return OnBtnLobby();
        case BatterySaving:
            // Outside a zone the request is dropped without a message.
            if (SceneLoader::Instance().IsZone()) UIManager::Instance().ShowUI<LockUIBatterySaving>(nullptr);
            return;
        default:
            return;
    }
}

void HUDMenu::OnBtnCallback(const HUDMenuItem& menu) {
    // Both branches dereference configData, so the item must have its row. The lock is the one
    // that the last ApplyLock stored; it is not worked out again here.
    menu.isLock ? OnBtnLocked(*menu.configData) : OnBtnCallback(menu.configData->MenuType);
}

bool HUDMenu::CheckUnlocked(eMenuType type) {
    Row<UIConfig> config = DataManager::Get<LoaderUIConfig>().GetUIConfigData(type);
    // Works the lock out afresh, unlike a touch on an entry. A type without a row counts as
    // unlocked.
    if (!config || !HUDMenuItem::IsLocked(*config)) return true;
    // This may itself open a feature that is being taught. The result is still false, so the
    // caller has nothing left to open.
    OnBtnLocked(*config);
    return false;
}

void HUDMenu::OnBtnLocked(const UIConfig& configData) {
    // A feature that is switched off comes before its lock type, in the same order as in
    // FindMenuLock, so the message fits the caption on the entry.
    if (!BlockContents::Instance().IsOpenContentsMenu(configData.MenuType)) {
        // The overload for a bare type ignores locks, so this cannot come back here in a loop.
        if (IsTaught(configData.MenuType)) return OnBtnCallback(configData.MenuType);
        return UIManager::Instance().ShowSystemMessageLocalized("UIPK_BlockContents");
    }
    // The meaning of UILockTypeValue depends on the type: a level, a group of the tutorial or the
    // id of a quest.
    switch (configData.UILockType) {
        case eUILockType::Level:
            return UIManager::Instance().ShowSystemMessage(LevelTooLow, {Format("{0}", configData.UILockTypeValue)});
        case eUILockType::Tutorial:
            return ShowUnlockingLesson(configData.UILockTypeValue);
        case eUILockType::Mission:
            if (Row<QuestData> quest = DataManager::Get<LoaderQuestData>().GetQuestData(configData.UILockTypeValue)) {
                ShowWhatUnlocks(quest->QuestTitle);
            }
            return;
        // Covers the plain Lock type too, which has no condition to name.
        default:
            return UIManager::Instance().ShowSystemMessage(NotOpenYet);
    }
}

void HUDMenu::OnBtnLobby() {
    // The player is on the way there already, or to the login.
    if (!ZonePlayer::FindPC()) return;
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = "UI_BackLobby",
                                                    .body = "UI_BackLobby_1",
                                                    .yes = "UI_Btn_Confirm",
                                                    .no = "UI_Btn_Cancel",
                                                    .onYes = LeaveForLobby});
}

void HUDMenu::OnBtnMorph() {
    // Checked here because this window is not reached through the switch and its gates.
    if (IsPCDead()) return;
    UIManager::Instance().ShowUI<UIMorphWindow>(nullptr);
}

void HUDMenu::OnBtnCheat() {
    UIManager::Instance().ToggleUI<UICheatbox>();
}

bool HUDMenu::IsPCDead() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return !pc || pc->Dead();
}

}
