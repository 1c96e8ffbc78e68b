/*
 * Reads pairs of shortcut and key from a text resource once, at construction, and checks them
 * against the keyboard in each UpdateManager. A key that has gone down is carried out by calling
 * the same handlers as the HUD's own buttons, menu and slots. Whole-frame conditions are tested
 * first, and those that a shortcut itself may change are tested again before each one.
 */
#include "client/player/input/HotkeyManager.h"

#include "client/features/chat/UIWidgetChat.h"
#include "client/features/hud/LockUIBatterySaving.h"
#include "client/features/hud/UIAttackButton.h"
#include "client/features/hud/UIHUDClassInfo.h"
#include "client/features/hud/UIHUDHpMp.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/UICameraSelecter.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/popups/LockProgressScreenForNonPacket.h"
#include "client/ui/popups/UICurrencyPopup.h"
#include "client/ui/popups/UISimplePopup.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/content/Content.h"
#include "engine/input/Input.h"
#include "engine/ui/InputField.h"

namespace vanta {
namespace {

void UseQuickslot(eHotkey hotkey) {
    // The extended slots must stay behind the plain ones in the enum, since this one comparison
    // tells the two rows apart. The index counts from the start of its own row: the value
    // QuickSlot_Start + 2 gives index 2.
    bool isExtended = hotkey >= eHotkey::ExtendQuickSlot_Start;
    int index = static_cast<int>(hotkey) -
                static_cast<int>(isExtended ? eHotkey::ExtendQuickSlot_Start : eHotkey::QuickSlot_Start);
    if (Ref<UIQuickslotManager> slots = UIQuickslotManager::Find()) slots->OnActiveQuickSlot(index, isExtended);
}

}

HotkeyManager::HotkeyManager() {
    std::string path = Content::Instance().FindBuiltIn("KeyData");
    // A resource that is absent or unreadable gives an empty text, and so no shortcuts, without a
    // warning.
    std::string text = path.empty() ? "" : Files::ReadText(path).value_or("");
    for (std::string_view line : Split(text, "\n", EmptyPieces::Drop)) {
        // Only a '#' in the very first column makes a comment; the line is not trimmed until
        // afterwards.
        if (line.starts_with('#')) continue;
        std::vector<std::string_view> words = Split(Trim(line), " ", EmptyPieces::Drop);
        // A line must have exactly two words, first the shortcut and then the key. A third word,
        // or a name that the enum lacks, leads to the warning, and the remaining lines are still
        // read.
        std::optional<eHotkey> hotKey = words.size() == 2 ? FindEnum<eHotkey>(words[0]) : std::nullopt;
        // The key is looked up only when the shortcut was found, so a key implies a shortcut and
        // both can be dereferenced below.
        std::optional<Key> key = hotKey ? FindEnum<Key>(words[1]) : std::nullopt;
        if (key) {
            _hotkeyList.push_back({*hotKey, *key});
        } else {
            Log::Warning(Format("KeyData: no shortcut and its key: {0}", line));
        }
    }
}

void HotkeyManager::UpdateManager() const {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc || pc->Dead() || LockProgressScreenForNonPacket::IsActiveLock()) return;
    if (UIManager::Find<LockUIBatterySaving>() || TutorialContents::Instance().Screens().IsTutorialUIShow()) return;
    // A window would open behind the question, or behind the stage.
    const UIManager& ui = UIManager::Instance();
    if (ui.GetActiveUI<UISimplePopup>() || ui.GetActiveUI<UICurrencyPopup>() || GamePets::Get().IsDrawShown()) return;
    // The keys are handled in the order of the resource. Several may go down in one frame, and one
    // key may serve several shortcuts.
    for (const HotKey& hotkey : _hotkeyList) {
        if (!Input::Instance().WentDown(hotkey.keyCode)) continue;
        // An earlier one may have opened a window.
        if (!UIManager::CanOpenScreenUI() || InputField::IsTyping()) return;
        ActiveHotkey(hotkey.hotKey);
    }
}

void HotkeyManager::ActiveHotkey(eHotkey hotkey) {
    // Everything before FieldInteraction_Start is taken for a slot, so a new shortcut of another
    // kind must be placed after it.
    if (hotkey < eHotkey::FieldInteraction_Start) return UseQuickslot(hotkey);
    if (hotkey == eHotkey::OpenUI_WorldMap) HUDMenu::OnBtnCallback(eMenuType::WorldMap);
    if (hotkey == eHotkey::OpenUI_Inventory) HUDMenu::OnBtnCallback(eMenuType::Inventory);
    if (hotkey == eHotkey::OpenUI_Skill) HUDMenu::OnBtnCallback(eMenuType::Skill);
    // The pieces of the HUD are looked up at the moment of use. If one is not active, its
    // shortcuts do nothing.
    if (Ref<UIAttackButton> pad = UIManager::Instance().GetActiveUI<UIAttackButton>()) {
        if (hotkey == eHotkey::FieldRaider) pad->OnBtnFindTarget();
        if (hotkey == eHotkey::FieldPickup) pad->OnBtnLootingTarget();
        if (hotkey == eHotkey::FieldAutoBattle) pad->OnAutoAttack(eAutoPlayType::BattleAround);
        if (hotkey == eHotkey::FieldAttack) pad->OnActiveAttackOrTalk();
    }
    Ref<UIHUDClassInfo> badge = UIManager::Instance().GetActiveUI<UIHUDClassInfo>();
    if (badge && hotkey == eHotkey::ExtendQuickSlot) badge->ToggleExtendQuickSlot();
    Ref<UIHUDHpMp> gauges = UIManager::Instance().GetActiveUI<UIHUDHpMp>();
    if (gauges && hotkey == eHotkey::OpenUI_Status) gauges->OnClickCharacterDetail();
    Ref<UICameraSelecter> selecter = UIManager::Instance().GetActiveUI<UICameraSelecter>();
    // The character sheet has a view of its own.
    bool isHUDShown = UIManager::Instance().IsShowingCanvas(eUIDrawType::HUD);
    if (selecter && isHUDShown && hotkey == eHotkey::FieldView) selecter->onClickCamera();
    if (selecter && hotkey == eHotkey::OpenUI_Chatting) {
        selecter->onClickChat();
        // Who has a keyboard goes on typing.
        if (Ref<UIWidgetChat> chat = UIManager::Instance().GetActiveUI<UIWidgetChat>()) chat->ActivateInputField();
    }
}

}
