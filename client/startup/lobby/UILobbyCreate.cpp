/*
 * Runs the creation stage as a sequence of timeline states. OnFrame passes a touched class to
 * SetSelectCharacter; Select blends it out of standby, and TimelineState plays its entry and then
 * SelectionIng, in which the player can read, customize or name the character. From there Deselect
 * plays the way back to Standby, while a created character leads to MakeAchoice and the selection
 * stage. The length of each timeline sets the timer for the next state, so pending calls, the
 * blend routine and the touch pause decide together whether input is accepted.
 */
#include "client/startup/lobby/UILobbyCreate.h"

#include "client/core/Waiters.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/util/Vectors.h"
#include "client/net/NetworkManager.h"
#include "client/platform/ShutDownManager.h"
#include "client/platform/sdk/Analytics.h"
#include "client/startup/lobby/ClassSequence.h"
#include "client/startup/lobby/LobbyManager.h"
#include "client/startup/lobby/LobbyStages.h"
#include "client/startup/lobby/UISetNickname.h"
#include "client/ui/UIManager.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/motion/TimelineBlend.h"

namespace vanta {

REGISTER_KIND(UILobbyCreate, "UI/Lobby/UILobbyCreate.prefab");

namespace {

using enum eLobbyTimelineState;

// In seconds: between two touches, and by which the class's panel comes before the character has ended its entry.
constexpr float TouchPause = 0.5f;
constexpr float PanelLead = 0.5f;
// The camera counts as back when it is this near to where it began.
constexpr float HomeDistance = 0.3f;

// Class 1 has the director at index 0. A class of 0 gives -1 and so null, as does one beyond the
// end of the list.
Ref<TimelinePlayer> OfClass(const std::vector<Ref<TimelinePlayer>>& directors, int32_t characterBaseId) {
    int index = static_cast<int>(ClassOfCharacter(characterBaseId)) - 1;
    return index >= 0 && index < std::ssize(directors) ? directors[index] : nullptr;
}

}

// True means that the touch was accepted, upon which OnFrame plays the sound and effect; the
// selection need not have changed. While a class is selected, touching another one is accepted but
// leaves the selection as it is.
bool UILobbyCreate::SetSelectCharacter(int32_t characterBaseId) {
    if (!DirectorOf(characterBaseId)) return false;
    // Must come before the check of HasCalls: the pending return to Standby would refuse the
    // touch, and this cancels it if the camera is back.
    if (_curState == BackToStandby && characterBaseId != _playingCharacterId) HandStandbyBack();
    if (HasCalls() || _coFadeOut.Running() || Clock::RealTime() < _nextTouchTime) return false;
    _nextTouchTime = Clock::RealTime() + TouchPause;

    if (_curState == SelectionIng) {
        if (_customizing.IsOpen()) return false;
        if (characterBaseId == _selectedCharacterBaseId) Deselect();
    } else if (_curState == Standby ||
               (_curState == BackToStandby && ClassSequence(DirectorOf(characterBaseId)).IsInStandby())) {
        // After HandStandbyBack the state is still BackToStandby, so the new class is taken only
        // if it stands in standby itself.
        Select(characterBaseId);
    }
    return true;
}

void UILobbyCreate::OnCharacterCreated() {
    if (_selectedCharacterBaseId != 0) TimelineState(_selectedCharacterBaseId, MakeAchoice);
}

void UILobbyCreate::Init() {
    IsUseBackButton = true;
    _component = Scenes::FindLive<LobbyCreateComponent>();
    _classPanel.Init(*this);
    _customizing.Init(*this);
    SetButtonClickHandler("btnUndo", [this] { OnBtnUndo(); });
    SetButtonClickHandler("btnCreate", [this] { OnBtnCustomizing(); });
    SetButtonClickHandler("btnCustomCreate", [this] { OnBtnCustomCreate(); });
    if (!_component) return;

    for (const Ref<TimelinePlayer>& director : _component->standbyClassDirectors) director->Stop();
    for (const Ref<TimelinePlayer>& director : _component->baseClassDirectors) {
        ClassSequence sequence(director);
        // Each class begins with the first face and hair, before its standby starts to play.
        sequence.ShowVariant("Face", 0);
        sequence.ShowVariant("Hair", 0);
        sequence.Play(Standby);
        SoundManager::Instance().RebindingTimelineAudioSource(*director, eSoundType::Voice);
    }
}

void UILobbyCreate::OnShow() {
    if (LobbyManager* lobby = LobbyManager::Existing()) {
        ListenWhileShown(lobby->OnCharacterCreated, [this] { OnCharacterCreated(); });
    }
    StartRoutine(coPlayPetDirector());
}

void UILobbyCreate::OnDelete() {
    UIManager::Instance().CloseUI<UISetNickname>();
}

void UILobbyCreate::OnStackBackBtn(BackButton& back) {
    back = {false, false};
    // With a class selected, going back only undoes that choice. Without one it would leave the
    // stage, so the player is asked first.
    if (_selectedCharacterBaseId != 0) return OnBtnUndo();
    auto leave = Guarded([this] { OnBtnUndo(); });
    UIManager::Instance().ShowPopup(PopupYesNoParam{"UI_BackButton_PopupBox_Title", "UI_BackButton_PopupBox_Desc",
                                                    "UI_Btn_Confirm", "UI_Btn_Cancel", leave});
}

void UILobbyCreate::OnFrame() {
    auto touched = _component ? LobbyCharacterIdentify::Touched(*_component->baseCamera) : nullptr;
    if (!touched || UIManager::Instance().GetActiveUI<UISetNickname>() ||
        NetworkManager::Instance().LockPacketCount() > 0)
        return;
    if (LobbyManager::Instance().LobbyType() != eLobbyMoveType::Create || !SetSelectCharacter(touched->Key)) return;

    SoundManager::PlaySound(LobbyTouchSound);
    Ref<SceneObject> effect = Element("obj_click");
    Vector2 point = Input::Instance().PointerPosition();
    // Switching it off and on starts the effect anew, even if the last touch still shows it.
    effect->SetActive(false);
    effect->SetPosition({point.x, point.y, 0});
    effect->SetActive(true);
}

Ref<TimelinePlayer> UILobbyCreate::DirectorOf(int32_t characterBaseId) const {
    return _component ? OfClass(_component->baseClassDirectors, characterBaseId) : nullptr;
}

// Once the camera is back another class may be chosen, while the former one goes back to its place by itself.
void UILobbyCreate::HandStandbyBack() {
    Ref<SceneObject> home = _component->initCamera;
    // Without a known starting place the camera can't be judged to be back, so the touch has to
    // wait for the timeline.
    if (!home || Clock::RealTime() < _nextTouchTime) return;
    if (DistanceXZ(home->Position(), _component->baseCamera->Object().Position()) >= HomeDistance) return;
    // The cancelled call would set the state to Standby in the middle of the next selection. The
    // routine below plays the former class's standby instead, without touching the state.
    CancelCalls();
    // What is left of the way back, within 0 to 3 seconds: 1.2 stays 1.2, a time already past
    // gives 0, and 5 gives 3.
    auto left = static_cast<float>(std::clamp(_playingNextTime - Clock::RealTime(), 0.0, 3.0));
    // Takes the former class now, since _playingCharacterId will be the new one by the time this
    // runs.
    auto stand = [former = ClassSequence(DirectorOf(_playingCharacterId))] { former.Play(Standby, "animation"); };
    StartRoutine(_coNextPlayStandby, WaitAndDo(Waiters::Seconds(left), stand));
}

void UILobbyCreate::Select(int32_t characterBaseId) {
    // The state stays Standby during the blend; it is the running _coFadeOut that keeps touches
    // and the undo button out until then.
    _curState = Standby;
    _selectedCharacterBaseId = characterBaseId;
    _classPanel.SetInfoClass(characterBaseId);
    StartRoutine(_coFadeOut, BlendOutOfStandby(characterBaseId));
}

void UILobbyCreate::Deselect() {
    // The selection is already 0 while the class goes back; TimelineState gets the former id.
    TimelineState(std::exchange(_selectedCharacterBaseId, 0), BackToStandby);
}

// Plays the state's timeline and sets what follows it. SelectionStart and BackToStandby move on by
// themselves, SelectionIng and Standby wait for the player, and MakeAchoice ends in the selection
// stage.
void UILobbyCreate::TimelineState(int32_t characterBaseId, eLobbyTimelineState state) {
    // SelectionIng is left out because the panel has begun to fade in shortly before it.
    if (state != SelectionIng) {
        _classPanel.FadeOut();
        state == MakeAchoice ? _customizing.HideCustomize() : _customizing.CloseCustomize(true);
    }
    auto time = static_cast<float>(ClassSequence(DirectorOf(characterBaseId)).Play(state));
    _playingCharacterId = characterBaseId;
    _curState = state;

    if (state == SelectionStart || state == BackToStandby) {
        eLobbyTimelineState next = state == SelectionStart ? SelectionIng : Standby;
        // Only one step may be pending, or an older one would put the class into the wrong state.
        CancelCalls("InvokePlayNextState");
        CallLater("InvokePlayNextState", time, [this, next] { TimelineState(_playingCharacterId, next); });
        _playingNextTime = Clock::RealTime() + time;
    }
    // With an entry of 3 seconds the panel begins to appear at 2.5, and SelectionIng follows at 3.
    if (state == SelectionStart) CallLater("FadeOutUI", time - PanelLead, [this] { _classPanel.FadeIn(); });
    if (state == MakeAchoice) {
        SetActive("objTop", false);
        // Drops every pending step before the move is scheduled, so that nothing changes the state
        // on the way out.
        CancelCalls();
        CallLater("InvokeMoveToSelect", time, [this] {
            _customizing.CloseCustomize(false);
            LobbyManager::Instance().MoveLobbyType(eLobbyMoveType::Select);
        });
    }
}

// The class's other timeline holds the pose in which its entry begins; whatever it is doing fades into that.
Routine UILobbyCreate::BlendOutOfStandby(int32_t characterBaseId) {
    Ref<TimelinePlayer> director = DirectorOf(characterBaseId);
    Ref<TimelinePlayer> standby = OfClass(_component->standbyClassDirectors, characterBaseId);
    float blendTime = ClassSequence(director).IsIdle() ? 0.067f : 0.45f;
    // A class without a standby timeline begins its entry at once, without a blend.
    if (standby) {
        standby->Play();
        TimelineBlend blend(director);
        for (float time = 0; blend.IsValid() && time < blendTime; time += Clock::FrameTime()) {
            // Falls from 1 towards 0: with a blend of 0.45 seconds it is 0.8 after 0.09.
            blend.weight = 1 - time / blendTime;
            co_await NextFrame();
        }
        standby->Stop();
    }
    TimelineState(characterBaseId, SelectionStart);
}

// One pet crosses the background again and again; another comes to a player who has done nothing for long.
Routine UILobbyCreate::coPlayPetDirector() {
    constexpr double LongIdle = 180;
    if (!_component || !_component->petWaiting || !_component->petBackground) co_return;
    Ref<SceneObject> waiting = &_component->petWaiting->Object();
    Ref<SceneObject> background = &_component->petBackground->Object();
    background->SetActive(false);
    co_await Waiters::Seconds(3);
    while (true) {
        // One round lasts 22 + 30 = 52 seconds, or 67 when the other pet appears for its 15. The
        // background pet is then off for a frame, so that it starts over.
        background->SetActive(true);
        co_await Waiters::Seconds(22);
        waiting->SetActive(false);
        if (ShutDownManager::Instance().CurrentWaitingTime() >= LongIdle) {
            waiting->SetActive(true);
            co_await Waiters::Seconds(15);
            waiting->SetActive(false);
        }
        co_await Waiters::Seconds(30);
        background->SetActive(false);
        co_await NextFrame();
    }
}

void UILobbyCreate::OnBtnUndo() {
    // Refused during an entry, a return and the final choice, whose timers would go on regardless.
    // Otherwise each press takes back one step: the customizing, then the class, then the stage
    // itself.
    if ((_curState != Standby && _curState != SelectionIng) || _coFadeOut.Running()) return;
    if (_customizing.IsOpen()) {
        _customizing.CloseCustomize(true);
        _classPanel.FadeIn();
    } else if (_selectedCharacterBaseId != 0) {
        Deselect();
    } else if (LobbyManager::Instance().LobbyType() == eLobbyMoveType::Create) {
        LobbyManager::Instance().MoveLobbyType(eLobbyMoveType::UnDo);
    }
}

void UILobbyCreate::OnBtnCustomizing() {
    if (_selectedCharacterBaseId == 0) return;
    // Logged before the panel is checked, so a press while it is still fading in counts as well.
    SendFunnelLog(FunnelStep::CustomizingOpened);
    if (!_classPanel.IsShowing()) return;
    _classPanel.Hide();
    // Starts the pause that OnBtnCustomCreate checks.
    _nextTouchTime = Clock::RealTime() + TouchPause;
    _customizing.OpenCustomizing(_selectedCharacterBaseId, DirectorOf(_selectedCharacterBaseId));
}

void UILobbyCreate::OnBtnCustomCreate() {
    if (_selectedCharacterBaseId == 0 || _curState == MakeAchoice) return;
    // The button lies where the class has just been chosen.
    if (Clock::RealTime() < _nextTouchTime) return;
    SendFunnelLog(FunnelStep::Customized);
    UIManager::Instance().ShowUI<UISetNickname>(
        [id = _selectedCharacterBaseId](UISetNickname& prompt) { prompt.SetData(id); });
}

}
