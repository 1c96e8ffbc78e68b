// One step of the playing chart.

#include "client/combat/BattleCharacterControl.h"
#include "client/startup/lobby/LobbyManager.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "engine/base/Clock.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {

using namespace ActionConstants;

namespace {

// By value: a listener may put another one in its place.
void Raise(std::function<void()> listener) {
    // Calling an empty std::function would throw, so a listener that was never set is passed over.
    if (listener) listener();
}

}

// The order matters: the time moves first, then the events of the frames just passed are run, and
// only then may the chart give way to the next. Ending first would lose the events of the last
// frames.
void BattleCharacterControl::Update(float deltaTime) {
    if (!ActiveChart().IsValid()) return;
    UpdateAnimationTime(deltaTime);
    UpdateActionChart();
    UpdateActionEnd();
}

void BattleCharacterControl::UpdateAnimationTime(float delta) {
    constexpr double LongestEstimate = 10;
    // Moving the start along with the clock keeps the elapsed time below from growing while the
    // action is held.
    if (_actionContext.IsHeld) ActiveChart().ActionSetTime += delta;
    const ActionChart& chart = *GetCurrentChart();
    std::shared_ptr<ClipState> clip = ClipOf(&chart);
    if (clip && !clip->enabled) return CatchUpAnimation(clip.get());
    if (!_animation || chart.EndFrame <= 0) return;

    // A clip's time moves with the frames, and may not have yet. Without the clip the chart ends all the same.
    double frame = clip ? clip->time * ActionConst::FPS30 : 0;
    double elapsed = Clock::RealTime() - ActiveChart().ActionSetTime;
    // A clip that still stands at 0, or is missing, has its frame estimated from the clock: 0.5
    // seconds at 30 frames a second with a StartFrame of 10 gives frame 25. From LongestEstimate
    // on, the frame stays 0.
    if (frame == 0 && elapsed < LongestEstimate) frame = elapsed * ActionConst::FPS30 + chart.StartFrame;

    // A dead character whose chart has ended is no longer moved on.
    if (!Dead || !AniInfo().IsEnd()) _actionContext.AnimationInfo.Update(delta, frame, ActiveChart());
    if (clip && !AniInfo().IsEnd()) clip->speed = ClipSpeed();
}

void BattleCharacterControl::UpdateActionChart() {
    ActiveActionChart& active = ActiveChart();
    // The loop goes by index because an event may start another chart and thereby change this list
    // while it is being walked.
    for (size_t i = 0; i < active._lstFEExecuteInfo.size(); ++i) {
        const FEExecutionInfo& info = active._lstFEExecuteInfo[i];
        if (info._executed || !active.Executable(info)) continue;
        // The servers count on their events, however short the chart was cut.
        const FrameEvent& event = *info._frameEvent;
        // When the chart has ended, the event's own frame takes the place of the current one. With
        // a chart cut at frame 12, a server event at frame 20 is tested with 20 and can still run.
        bool isLastCall = AniInfo().IsEnd() && event.IsServerEvent();
        float now = isLastCall ? event._frame : static_cast<float>(AniInfo().CurrentFrame());
        if (!event.Executable(AniInfo().PreFrame(), now)) continue;

        // Holding the chart keeps event alive even if running it puts another chart in place.
        SharedChart chart = active.Chart();
        uint32_t play = active.Play();
        bool executed = ExecuteFrameEvent(event);
        // The same chart may have been started anew, which only the play number tells. The list
        // then belongs to the new play, and a mark at this index would suppress an event that has
        // not run yet. EndStep is skipped for the same reason.
        if (active.Play() != play || active.Chart() != chart) return;
        active._lstFEExecuteInfo[i]._executed = executed;
    }
    _actionContext.AnimationInfo.EndStep();
}

void BattleCharacterControl::UpdateActionEnd() {
    constexpr int ComboEndBlendTime = 10;
    if (!AniInfo().IsEnd()) {
        // This is raised at every step while one's own character is in a base action, for as long
        // as the listener is set.
        if (OnActionFinal && IsBaseAction(ActionCode()) && IsMyPC()) Raise(OnActionFinal);
        return;
    }
    // The chart is held and the branch noted before the listeners run, since these may change what
    // is playing.
    SharedChart chart = ActiveChart().Chart();
    bool byBranch = ActiveChart()._nextActionCode != 0;
    int32_t next = TakeFollowUp(*chart);
    if (IsMyPC() && chart->ActionEnd) Raise(OnActionEnd);
    if (IsMyPC() && IsBaseAction(next)) Raise(OnActionFinal);

    bool endsCombo = DeadTargetEndsCombo(*chart, next);
    if (endsCombo) next = CRC_CODE_ACTION_WAITBATTLE;
    // The queue is only touched when the character would otherwise return to a base action, so a
    // follow-up within a combo does not use up the queued skill.
    if (std::optional<int32_t> queued = IsBaseAction(next) ? PopNextSkillHash() : std::nullopt) {
        next = *queued;
        Raise(OnActionEnd);
    }

    // A chart that leads to itself without looping or blending stays at its end instead of
    // starting over.
    if (next == ActionCode() && !ActiveChart().Blended && !AniInfo().IsLoop()) return;
    if (ActionCode() == CRC_CODE_ACTION_DEAD) return;
    if (ActionCode() == CRC_CODE_ACTION_LOBBYDELETE_END) next = AfterLobbyDeleteEnd(next);
    if (!HasActionChart(next)) return;

    // A branch keeps the blend term that it came with. The end of a combo overrides either one.
    if (!byBranch) ActiveChart()._blendTerm = chart->BlendTime;
    if (endsCombo) {
        ActiveChart()._blendTerm = ComboEndBlendTime;
        _deadTarget.reset();
    }
    SetActiveActionChart(next, true);
}

// A forced code comes first, then a branch, then the chart's own end action. The forced code is
// cleared on reading even if unused, which happens when it names the chart that has just ended.
int32_t BattleCharacterControl::TakeFollowUp(const ActionChart& chart) {
    int32_t forced = std::exchange(ActiveChart()._forcedChangeActionCode, 0);
    if (forced != 0 && forced != chart.dwHashcode) return forced;
    return ActiveChart()._nextActionCode != 0 ? ActiveChart()._nextActionCode : chart.dwEndActionCode;
}

// A combo is played to the end of the section in which its target has died.
bool BattleCharacterControl::DeadTargetEndsCombo(const ActionChart& chart, int32_t next) {
    const Ref<ZoneBattleCharacter>& target = _actionContext.attackTarget;
    if (!_deadTarget && target && target->Dead()) _deadTarget = DeadTarget{target, chart.AttackSection};
    if (!_deadTarget) return false;
    // The note is dropped once the attack has another target, or when the target died outside any
    // section and the character returns to a base action.
    if (_deadTarget->character != target || (_deadTarget->section < 1 && IsBaseAction(next))) _deadTarget.reset();
    const ActionChart* nextChart = FindActionChart(next);
    // If the target died in section 2, a next chart of section 2 is still played, but one of
    // section 3 ends the combo. A note with a section below 1 never does.
    return _deadTarget && _deadTarget->section >= 1 && nextChart && nextChart->AttackSection != _deadTarget->section;
}

// Without a lobby, a selected character or an owner, the follow-up that was already found is kept.
int32_t BattleCharacterControl::AfterLobbyDeleteEnd(int32_t next) const {
    LobbyManager* lobby = LobbyManager::Existing();
    const lobbyCharacterInfo* selected = lobby ? lobby->currentSelectLobbyCharacter() : nullptr;
    Ref<ZoneCharacter> owner = CharacterRef.GetZC();
    if (!selected || !owner) return next;
    return selected->charProfile.charId == owner->GetCharacterID() ? CRC_CODE_ACTION_LOBBYSELECTSTART
                                                                   : CRC_CODE_ACTION_LOBBYDESELECTIDLE;
}

bool BattleCharacterControl::IsMyPC() const {
    Ref<ZoneCharacter> owner = CharacterRef.GetZC();
    return owner && owner->IsMyPC;
}

}
