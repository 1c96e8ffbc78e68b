/*
 * Leads the game from wherever it is back to a HUD that nothing blocks. Go checks for that goal,
 * makes one attempt unless the client is busy, waits, and starts again until the goal is reached,
 * the device wants to quit or the patience ends in an exception. Attempts are counted by place,
 * meaning the scene and the windows in the way, so each place runs through its own sequence of
 * back key, buttons and guide steps.
 */
#include "demo/tools/monkey/WayHome.h"

#include <algorithm>
#include <map>

#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/tools/GuideSteps.h"
#include "demo/tools/monkey/ShownWindows.h"
#include "engine/device/Device.h"
#include "engine/gui/Gui.h"
#include "engine/ui/Interface.h"

namespace vanta {
namespace {

// In seconds of the game's time. A request that is never answered locks the screen for 30.
constexpr double Patience = 180;

// The classes are drawn as this value plus 0 to 5, which needs six consecutive values in the enum.
constexpr int FirstClass = static_cast<int>(eCharacterClass::Knight);
constexpr int CreatableClasses = 6;

constexpr std::string_view Onwards[] = {"btn_respawn", "btnJoin",  "btn_lobby", "btn_yes",
                                        "btn_close",   "btnClose", "btnUndo",   "btnSetting"};

// Names that are not in the list get its length, 8, and so come after all that are.
size_t RankOf(const Ref<Button>& button) {
    return std::ranges::find(Onwards, button->Object().Name()) - std::begin(Onwards);
}

bool CanBeTouched(const Ref<Button>& button) {
    Ref<SceneObject> hit = Interface::Instance().HitTest(Player::Place(*button->Object().Get<Rectangle>()).point);
    return hit && hit->FindAbove<Button>() == button && button->IsInteractable();
}

}

void WayHome::Go() {
    std::map<std::string, int> attempts;
    // The limit holds for the whole way, and time spent waiting for a busy client counts as well.
    double latest = Clock::GameTime() + Patience;
    while (!IsHome() && !Device::Instance().wantsQuit) {
        std::string where = Where();
        if (Clock::GameTime() > latest) throw std::runtime_error("there is no way back to the HUD from " + where);
        if (!IsBusy()) Try(attempts[where]);
        _player.Wait(1);
        _diary.LookAround();
    }
}

bool WayHome::IsHome() {
    // The scene is checked first, so outside a zone the player's state is not asked for.
    if (!SceneLoader::Instance().IsZone() || IsBusy() || !ZonePlayer::Instance().IsReadyComplited()) return false;
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // A dead character is not home yet, which keeps the loop going until it has respawned.
    return pc && !pc->Dead() && UIManager::Instance().GetCanvas(eUIDrawType::HUD)->IsActive() &&
           std::ranges::none_of(ShownWindows(), [](const Ref<UIBase>& window) { return IsInTheWay(*window); }) &&
           !WaysOut().empty();
}

bool WayHome::IsBusy() {
    if (LoadingManager::Instance().isLoading()) return true;
    // One with buttons waits for the player.
    return std::ranges::any_of(ShownWindows(), [](const Ref<UIBase>& window) {
        return window->GetDrawType() == eUIDrawType::Lock && window->Object().FindAll<Button>().empty();
    });
}

// Stricter than IsInTheWay alone: a window of the type Widget blocks the way home but does not
// count as something to close.
bool WayHome::HasSomethingToClose() {
    return std::ranges::any_of(ShownWindows(), [](const Ref<UIBase>& window) {
        return window->GetDrawType() > eUIDrawType::Widget && IsInTheWay(*window);
    });
}

std::string WayHome::Where() {
    // The windows come in drawing order, so the same situation gives the same text and continues
    // its count of attempts.
    std::string where(EnumName(SceneLoader::Instance().CurrentSceneType()));
    for (const Ref<UIBase>& window : ShownWindows()) {
        if (IsInTheWay(*window)) where += " " + window->Kind().Name();
    }
    return where;
}

std::vector<Ref<Button>> WayHome::WaysOut() {
    std::vector<Ref<Button>> buttons = Scenes::FindAllLive<Button>();
    std::erase_if(buttons, [](const Ref<Button>& button) { return !CanBeTouched(button); });
    // Buttons of equal rank stay in the order in which they were found.
    std::ranges::stable_sort(buttons, {}, RankOf);
    return buttons;
}

void WayHome::Try(int& attempt) {
    if (ClosePageOrTool()) return;
    if (IsWithoutCharacter()) return CreateCharacter();
    std::vector<Ref<Button>> ways = WaysOut();
    // From the lobby and the login the back key leads even farther away, unless there is something to close.
    bool leadsBack = SceneLoader::Instance().IsZone() || HasSomethingToClose();
    // Nothing can be done yet, so the turn is not used up and Go looks again after its wait.
    if (ways.empty() && !leadsBack) return;
    size_t turn = attempt++;
    // The tutorial's guide lets go of those who follow it.
    if (int step = ShownGuideStep(); step > 0 && turn % 4 == 0) {
        _diary.Note(Format("home: take step {0} of the guide", step));
        // If the step cannot be taken, the same turn goes on with the back key or a button.
        if (TakeGuideStep(_player, step)) return;
    }
    if (ways.empty() || (turn % 2 == 0 && leadsBack)) {
        _diary.Note("home: back");
        return _player.Hit(Key::Escape);
    }
    // With two buttons and a back key that helps, turns 0 to 3 are back, first button, back,
    // second button. Without the back key each button gets two turns in a row.
    const Button& way = *ways[turn / 2 % ways.size()];
    _diary.Note("home: tap " + way.Object().Name());
    _player.Tap(*way.Object().Get<Rectangle>());
    // It may lead to another scene.
    _player.Wait(2);
}

// The publisher's pages and the developers' tools lie over everything else.
bool WayHome::ClosePageOrTool() {
    for (std::string_view button : {"OK", "X"}) {
        std::optional<Vector2> place = Gui::Find(button);
        if (!place) continue;
        _diary.Note(Format("home: tap {0}", button));
        _player.Tap({place->x, place->y});
        // One tap is enough for an attempt; whatever lies below is dealt with in the next.
        return true;
    }
    return false;
}

bool WayHome::IsWithoutCharacter() {
    return Newcomer::IsOnStage(eLobbyMoveType::Create) && LobbyManager::Instance().LobbyCharacterCount() == 0 &&
           Newcomer::Sees("UILobbyCreate") && !Newcomer::Sees("btnCustomCreate") && !HasSomethingToClose();
}

void WayHome::CreateCharacter() {
    _diary.Note("home: create a character");
    // No name has the same letter three times in a row.
    std::string name = Format("Ape{0:00}b{1:00}", _random.Below(100), _random.Below(100));
    try {
        _player.Create(static_cast<eCharacterClass>(FirstClass + _random.Below(CreatableClasses)), name);
    } catch (const std::exception& failure) {
        // The next attempt may do better, until the patience ends.
        _diary.Note(Format("home: {0}", failure.what()));
    }
}

}
