/*
 * Runs the HUD buttons for things on offer for a time: the arena, two kinds of boss event, pet
 * changes and the popup store. A change in their contents leads to RefreshButton, which sets the
 * buttons and starts the routines that rewrite the times once a second. _isInZone is set when the
 * menu is shown and cleared by ResetInstanceMenu on the way to the lobby; while it is false, a
 * refresh does nothing. The buttons are found by the names of the MenuItem values, so enum and
 * prefab must agree.
 */
#include "client/features/hud/menu/UIHUDInstanceMenu.h"

#include "client/core/BlockContents.h"
#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/core/text/StringExtension.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderTutorialData.h"
#include "client/data/records/Zone.h"
#include "client/features/arena/ArenaContents.h"
#include "client/features/bmstore/BMPopupStoreContents.h"
#include "client/features/bosses/HiddenBossContents.h"
#include "client/features/bosses/PunitiveContents.h"
#include "client/features/bosses/UIHiddenBossPopup.h"
#include "client/features/bosses/UIPunitivePopup.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIHUDInstanceMenu, "UI/HUD/UIHUDInstanceMenu.prefab");

namespace {

// The tutorial's group that teaches pets.
constexpr int PetLesson = 1021;

bool IsInTown() {
    return ZonePlayer::Instance().PCAreaType() == eAreaType::Town;
}

const ReturnToLobby::Step resetInstanceMenu(ReturnToLobby::InstanceMenu, [] {
    // Looked up when the step runs, because the menu may not exist or may be hidden by then.
    Ref<UIHUDInstanceMenu> menu = UIManager::Find<UIHUDInstanceMenu>();
    if (menu && menu->IsActive()) menu->ResetInstanceMenu();
});

}

void UIHUDInstanceMenu::RefreshButton() {
    // Contents can still report changes after the reset; without this test they would bring the
    // buttons back.
    if (!_isInZone) return;
    ShowArena();
    ShowPetChange();
    ShowHiddenBoss();
    ShowPunitive();
    StartRoutine(_coUpdatePopupStore, UpdatePopupStore());
}

void UIHUDInstanceMenu::ResetInstanceMenu() {
    for (MenuItem item : EnumValues<MenuItem>()) ToggleHUDInstanceMenuButton(item, false);
    // Also ends UpdatePopupStore at its next turn, as its loop depends on this flag.
    _isInZone = false;
}

void UIHUDInstanceMenu::ToggleHUDInstanceMenuButton(MenuItem menuItem, bool flag) {
    SetActive(Format("btn_{0}", menuItem), flag);
}

void UIHUDInstanceMenu::SetPopupStoreRemainTime(std::string_view text) {
    // An empty text hides the whole box, so callers need no separate call for that.
    SetActive("obj_PopupRemainTime", !text.empty());
    SetText("txt_PopupRemainTime", text);
}

void UIHUDInstanceMenu::Init() {
    for (MenuItem item : EnumValues<MenuItem>()) {
        // The lambda captures only the item and not the menu, which works because OnBtnClick is
        // static.
        SetButtonClickHandler(Format("btn_{0}", item), [item] { OnBtnClick(item); });
    }
    SetPopupStoreRemainTime("");
}

void UIHUDInstanceMenu::OnShow() {
    // Has to be set before RefreshButton below, which would otherwise return at once.
    _isInZone = true;
    ListenWhileShown(ArenaContents::Instance().OnChanged, [this] { RefreshButton(); });
    ListenWhileShown(HiddenBossContents::Instance().OnChanged, [this] { RefreshButton(); });
    ListenWhileShown(PunitiveContents::Instance().OnChanged, [this] { RefreshButton(); });
    ListenWhileShown(PetContents::Instance().OnChanged, [this] { RefreshButton(); });
    ListenWhileShown(BMPopupStoreContents::Instance().OnOffersChanged, [this] { RefreshButton(); });
    RefreshButton();
}

void UIHUDInstanceMenu::ShowArena() {
    ToggleHUDInstanceMenuButton(MenuItem::Arena, ArenaContents::Instance().ArenaState() == eArenaState::Waiting);
    StartRoutine(_coUpdateArenaTime, CountDownToArena());
}

Routine UIHUDInstanceMenu::CountDownToArena() {
    const ArenaContents& arena = ArenaContents::Instance();
    // Writes the texts only while the arena is waiting. Hiding the button is left to ShowArena, on
    // the next refresh.
    while (arena.ArenaState() == eArenaState::Waiting) {
        SetText("lbl_arenastate", arena.GetWaitingString());
        SetText("lbl_arenatime", arena.GetWaitingTimeString());
        co_await Waiters::Seconds(1);
    }
}

void UIHUDInstanceMenu::ShowHiddenBoss() {
    ToggleHUDInstanceMenuButton(MenuItem::HiddenBoss, HiddenBossContents::Instance().IsOffered());
    StartRoutine(_coUpdateHiddenBossTime, UpdateHiddenBoss());
}

Routine UIHUDInstanceMenu::UpdateHiddenBoss() {
    const HiddenBossContents& boss = HiddenBossContents::Instance();
    while (boss.IsOffered()) {
        SetText("lbl_hiddenBossTime", UIUtil::GetTimeString(boss.RemainBossExpireTimeSec()));
        co_await Waiters::Seconds(1);
    }
    // The offer can run out between two refreshes, so the routine hides the button itself.
    ToggleHUDInstanceMenuButton(MenuItem::HiddenBoss, false);
}

void UIHUDInstanceMenu::OnHiddenBoss() {
    const HiddenBossContents& boss = HiddenBossContents::Instance();
    UIManager& ui = UIManager::Instance();
    // The order of the tests decides which message is shown: being in the boss zone already comes
    // before being outside a town, and the level comes last.
    if (boss.IsInBossZone()) return ui.ShowSystemMessageLocalized("SystemMessage_HiddenBoss_AlreadyEnter");
    if (!IsInTown()) return ui.ShowSystemMessageLocalized("SystemMessage_2039");
    if (boss.IsAboveNeedLevel()) return ui.ShowUI<UIHiddenBossPopup>(nullptr);
    Row<ZoneSettingData> zone = boss.BossZone();
    // The required level comes from the zone's row, so without a row no message is shown.
    if (zone) ui.ShowSystemMessage(Localization::Format("UIPK_HiddenBoss_NotEnoughLevel", zone->EntryLevel));
}

void UIHUDInstanceMenu::ShowPunitive() {
    // A negative step means that there is nothing to announce; step 0 already shows the button.
    ToggleHUDInstanceMenuButton(MenuItem::Punitive, PunitiveContents::Instance().GetPunitiveAlarmStep() >= 0);
    StartRoutine(_coUpdatePunitiveTime, UpdatePunitiveWaitTime());
}

Routine UIHUDInstanceMenu::UpdatePunitiveWaitTime() {
    while (PunitiveContents::Instance().GetPunitiveAlarmStep() >= 0) {
        UIPunitivePopup::ShowWaitTime(*this, "punitive_bg", "punitive_time");
        co_await Waiters::Seconds(1);
    }
}

void UIHUDInstanceMenu::OnPunitive() {
    const PunitiveContents& event = PunitiveContents::Instance();
    UIManager& ui = UIManager::Instance();
    // The level is tested before the place, the other way round from OnHiddenBoss: a player who
    // fails both is told about the level.
    if (!event.IsAboveNeedLevel()) {
        return ui.ShowSystemMessage(Localization::Format("UIPK_NotEnoughLevel", event.GetNeedLevel()));
    }
    if (!IsInTown()) return ui.ShowSystemMessageLocalized("SystemMessage_2039");
    ui.ShowUI<UIPunitivePopup>(nullptr);
}

void UIHUDInstanceMenu::ShowPetChange() {
    const auto& changes = PetContents::Instance().DicPetChangeData();
    ToggleHUDInstanceMenuButton(MenuItem::PetChange, !changes.Empty());
    const PetChangePacket* shortest = nullptr;
    for (const auto& [idx, change] : changes) {
        TimeSpan span = change.expireDate - change.regDate;
        // Compares whole durations from registration to expiry, not the time left: a change of 3
        // days is chosen over one of 7. The pointer refers into the contents' own collection and
        // is used only within this call.
        if (!shortest || span < shortest->expireDate - shortest->regDate) shortest = &change;
    }
    if (!shortest) return;
    double days = (shortest->expireDate - TroskUtil::ServerTime()).TotalDays();
    Ref<Image> button = Element<Image>("btn_PetChange");
    Color color = button->GetColor();
    // With half a day left the alpha is 0.3, with a day and a half 0.5, and from two days on 1. It
    // is set on a refresh only, as no routine follows it.
    color.a = days < 1 ? 0.3f : days < 2 ? 0.5f : 1;
    button->SetColor(color);
}

void UIHUDInstanceMenu::OnPetChange() {
    // Once the tutorial is completed, the pet window opens at the tab for changes. Before that,
    // the player is told the title of the lesson on pets, or nothing if their class has no such
    // lesson.
    if (TutorialContents::IsCompletedTutorial()) {
        return PetContents::Instance().ShowPetWIndow([](UIPetWindow& window) { window.ShowPetChangeTab(); });
    }
    Row<TutorialData> lesson =
        DataManager::Get<LoaderTutorialData>().GetTutorialData(PetLesson, GamePlayer::Get().CharacterClass());
    if (!lesson) return;
    UIManager::Instance().ShowSystemMessage(
        Localization::Format("SystemMessage_ContentLook_01", Localization::Get(lesson->TutorialTitle)));
}

Routine UIHUDInstanceMenu::UpdatePopupStore() {
    const BMPopupStoreContents& store = BMPopupStoreContents::Instance();
    while (_isInZone) {
        BMPopupStoreContents::Offers offers = store.GetValidData();
        // Offers alone are not enough; the store itself must be open as well.
        bool isShown = !offers.empty() && BlockContents::Instance().IsOpen(eContentsType::BMStore);
        ToggleHUDInstanceMenuButton(MenuItem::PopupStore, isShown);
        TimeSpan left =
            isShown ? store.GetEndDateByPopUpStoreID(offers.front()->ID) - TroskUtil::ServerTime() : TimeSpan();
        // The time appears only in the last hour: with 59 minutes left it is shown in red, with 61
        // the empty text hides it.
        bool isLastHour = isShown && left < TimeSpan::FromHours(1);
        SetPopupStoreRemainTime(isLastHour ? StringExtension::Color(UIUtil::GetFormattedTime(left, true), "red")
                                           : std::string());
        // Without offers the loop ends, after the button and the time have been hidden above;
        // OnOffersChanged leads to a new start. A closed store does not end it, so the button
        // appears within about a second of the opening.
        if (offers.empty()) co_return;
        co_await Waiters::Seconds(1);
    }
}

void UIHUDInstanceMenu::OnBtnClick(MenuItem item) {
    if (item == MenuItem::HiddenBoss) return OnHiddenBoss();
    if (item == MenuItem::Punitive) return OnPunitive();
    if (item == MenuItem::Arena) return ArenaContents::SendArenaJoin();
    if (item == MenuItem::PetChange) return OnPetChange();
    // CheckOpen is reached only for the popup store, since the first half of the test already
    // turns away other items.
    if (item != MenuItem::PopupStore || !UIManager::Instance().CheckOpen(eContentsType::BMStore)) return;
    BMPopupStoreContents::Instance().ShowPopupStore(0);
}

}
