/*
 * Works out whether a menu entry is locked and draws the result. The constructor binds the table
 * row and the elements named after the type, FindMenuLock weighs the row against the player's
 * progress, and ApplyLock stores and shows the outcome. IsLocked gives the same answer without any
 * elements. Nothing here listens for progress, so ApplyLock has to be called again after a change.
 */
#include "client/features/hud/menu/HUDMenuItem.h"

#include "client/core/BlockContents.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderUIConfig.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/PlayerInfo.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIBase.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

constexpr Color LockedLabel{0.5f, 0.5f, 0.5f};

struct MenuLock {
    bool isLocked = false;
    std::string caption;
};

// Also true while no main quest is known.
bool IsMainQuestCompleted(int questId) {
    QuestManager::QuestPtr current = QuestManager::Instance().GetCurrentMainQuest();
    if (!current) return true;
    // Relies on ids that rise along the main quests. With quest 50 current, 50 counts as done only
    // once its state is Completed; until then 49 is the highest that does.
    return current->state == eQuestState::Completed ? current->questId >= questId : current->questId > questId;
}

MenuLock FindMenuLock(const UIConfig& config) {
    // Comes first, so a feature that is switched off stays locked whatever the player has
    // achieved.
    if (!BlockContents::Instance().IsOpenContentsMenu(config.MenuType)) {
        return {true, Localization::Get("UI_Contents_Off")};
    }
    switch (config.UILockType) {
        case eUILockType::Lock:
            return {true, ""};
        case eUILockType::Level:
            // With a value of 30, a top level of 29 is locked with the caption "Lv.30" and 30 is
            // open. Without a character this lock does not apply.
            if (!ZonePlayer::FindPC() || PlayerInfo::Instance().TopLevel >= config.UILockTypeValue) return {};
            return {true, Format("Lv.{0}", config.UILockTypeValue)};
        case eUILockType::Tutorial:
            if (TutorialContents::IsCompletedTutorial() ||
                TutorialContents::Instance().HasPassedMinimumTutorial(config.UILockTypeValue)) {
                return {};
            }
            return {true, Localization::Get("UI_Contents_Lock")};
        case eUILockType::Mission:
            if (IsMainQuestCompleted(config.UILockTypeValue)) return {};
            return {true, Localization::Get("UI_Contents_Lock")};
        default:
            return {};
    }
}

}

HUDMenuItem::HUDMenuItem(const UIBase& menu, eMenuType type)
    : configData(DataManager::Get<LoaderUIConfig>().GetUIConfigData(type)) {
    std::string_view name = EnumName(type);
    btnMenu = menu.GetUIEventObject<Button>(Format("btn_menu_{0}", name));
    txtLabel = menu.GetUIEventObject<Label>(Format("txt_menu_{0}", name));
    objLock = menu.GetSceneObject(Format("lock_menu_{0}", name));
    txtLockLv = menu.GetUIEventObject<Label>(Format("txt_LockLv_{0}", name));
}

void HUDMenuItem::ApplyLock() {
    // The lines below dereference the row and three of the elements. The label is not part of
    // IsValid, hence its own test at the end.
    if (!IsValid()) return;
    MenuLock lock = FindMenuLock(*configData);
    isLock = lock.isLocked;
    txtLockLv->SetText(lock.caption);
    txtLockLv->Object().SetActive(isLock);
    objLock->SetActive(isLock);
    if (txtLabel) txtLabel->SetColor(isLock ? LockedLabel : Color());
}

bool HUDMenuItem::IsLocked(const UIConfig& config) {
    return FindMenuLock(config).isLocked;
}

}
