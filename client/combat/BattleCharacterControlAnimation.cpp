// How a chart moves the body.

#include "client/combat/BattleCharacterControl.h"
#include "client/data/VantaCommon.h"
#include "client/data/records/Character.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/world/SkinnedRenderer.h"

namespace vanta {

using namespace ActionConst;

void BattleCharacterControl::ResetAnimation(Ref<ClipPlayer> animation) {
    // The overlay names refer to clips of the former player, so they are dropped with it. Setting
    // the same player again keeps them.
    if (animation != _animation) _overlays.clear();
    _animation = animation;
    Ref<SkinnedRenderer> body = animation ? animation->Object().Find<SkinnedRenderer>(Search::WithInactive) : nullptr;
    // The player's own bones lead the camera and the shots, seen or not.
    if (body && !IsMyPC()) animation->isSeen = [body] { return body && body->IsSeen(); };
}

// The playing chart stays in place, so its time and end are not affected; only a second clip is
// faded in. Without a playing chart or a clip for the action, nothing happens.
void BattleCharacterControl::SetBlendAnimation(int32_t actionCode, bool mixingUpper, float weight) {
    constexpr float FadeSeconds = ActionConstants::DefaultBlendTime / FPS30;
    std::shared_ptr<ClipState> clip = ClipOf(FindActionChart(actionCode));
    if (!ActiveChart().IsValid() || !clip) return;
    bool isFlinch = ActionConstants::IsDamageAction(actionCode);
    // This lets CanSet accept the playing action's own code again, which brings its clip back. A
    // flinch ends by itself and needs no such way back.
    if (!isFlinch) ActiveChart().Blended = true;
    // A clip cannot lie over itself.
    if (clip == ClipOf(GetCurrentChart())) return;

    if (mixingUpper) {
        Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC();
        clip->LimitTo(owner && owner->BattleModel() ? owner->BattleModel()->UpperBodyBone() : nullptr);
        clip->layer = BlendUpperLayer;
    } else if (clip->layer == BlendUpperLayer) {
        // The clip's state keeps its settings between uses, so a limit and layer from an earlier
        // upper-body blend are undone here.
        clip->LimitTo(nullptr);
        clip->layer = BlendFullLayer;
    }
    // The names are kept for RemoveOverlays, which fades these clips out when the next chart
    // starts.
    if (clip->layer != BlendDefaultLayer) AddOnce(_overlays, clip->clip->Name());
    // A drawn weapon stays up until the next chart takes over.
    clip->atEnd = isFlinch || clip->Loops() ? AtEnd::Default : AtEnd::Hold;
    clip->speed = 1;
    clip->weight = weight;
    _animation->FadeIn(clip->clip->Name(), FadeSeconds);
}

// There are three outcomes. A changed action or clip name starts a chart anew; without a running
// former clip the position is computed from the clock; otherwise time, speed and end behaviour are
// copied, so the movement goes on without a jump.
void BattleCharacterControl::ResumeAnimation(Ref<ClipPlayer> former) {
    const ActionChart* chart = GetCurrentChart();
    if (!chart) return;
    // The fitting variant may have changed since the chart began, for example because the
    // character has entered battle.
    int32_t code = CheckAniTriger(chart->dwHashcode);
    const ActionChart* wanted = FindActionChart(code);
    if (!wanted || code != chart->dwHashcode || wanted->strAnimationFilename != chart->strAnimationFilename) {
        // Forced, since CanSet could refuse to replace the playing chart. If the script lacks the
        // wanted chart, the idle action takes its place.
        SetActiveActionChart(wanted ? code : ActionConstants::CRC_CODE_ACTION_WAIT, true);
        return;
    }
    std::shared_ptr<ClipState> clip = ClipOf(chart);
    std::shared_ptr<ClipState> formerClip = former ? former->Find(chart->strAnimationFilename) : nullptr;
    // The clip may be null here, which CatchUpAnimation accepts.
    if (!clip || !formerClip || !formerClip->enabled) return CatchUpAnimation(clip.get());
    clip->time = formerClip->time;
    clip->speed = formerClip->speed;
    clip->atEnd = formerClip->atEnd;
    _animation->Play(chart->strAnimationFilename);
}

std::shared_ptr<ClipState> BattleCharacterControl::ClipOf(const ActionChart* chart) const {
    return chart && _animation ? _animation->Find(chart->strAnimationFilename) : nullptr;
}

void BattleCharacterControl::StartAnimation(float fadeSeconds) {
    // A chart must already be set, as it is dereferenced unchecked; SetActiveActionChart records
    // it before calling this.
    const ActionChart& chart = *GetCurrentChart();
    if (!_animation) return;
    // This comes before the clip is looked up, so the owner's state and speeds are set even if the
    // clip is missing. It must also precede ClipSpeed, which reads the action speed and model size
    // stored here.
    if (Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC()) ApplyToOwner(*owner, chart);
    std::shared_ptr<ClipState> clip = ClipOf(&chart);
    if (!clip) return;
    RemoveOverlays(fadeSeconds);
    clip->layer = BlendDefaultLayer;
    clip->LimitTo(nullptr);
    clip->time = chart.StartFrame / FPS30;
    clip->speed = ClipSpeed();
    if (!clip->Loops()) clip->atEnd = AtEnd::Hold;
    _animation->CrossFade(chart.strAnimationFilename, fadeSeconds);
}

// For a clip that has come late, or a body that was hidden meanwhile.
void BattleCharacterControl::CatchUpAnimation(ClipState* clip) {
    // In ResumeAnimation a clip can only come from _animation, so testing the clip first also
    // covers a missing player.
    if (!clip || !_animation->IsActiveAndEnabled()) return;
    StartAnimation(0);
    // StartAnimation has just reset time and speed, so the elapsed part is added afterwards: 2 s
    // at speed 1.5 moves the clip 3 s past its start frame.
    clip->time += (Clock::RealTime() - ActiveChart().ActionSetTime) * clip->speed;
}

void BattleCharacterControl::ApplyToOwner(ZoneBattleCharacter& owner, const ActionChart& chart) {
    // Only a skill that is not cancelable holds the character in place.
    owner.SetMovable(chart.SkillBaseId == 0 || chart.Cancelable);
    owner.IsCancelable = chart.Cancelable;

    Ref<ZoneCharacter> target = owner.TargetRef.GetZC();
    // The script is present whenever a chart plays: charts are found only in _actionData, and a
    // load replaces it only with another script.
    bool strikes = _actionData->IsStartSkillAction(chart.dwHashcode) || _actionData->IsAttackAction(chart.dwHashcode);
    // A character that targets itself is left out, as the difference of the positions would give
    // no direction.
    if (strikes && target && target.Get() != &owner) owner.SetRotation(target->Position() - owner.Position(), false);

    ActiveActionChart& active = ActiveChart();
    float increase = owner.CharacterStatus.GetStatValue(VantaCommon::ToStatType(chart.AddSpeedRateType));
    active.CurrentModelSize = GetModelScale();
    // A rate of 1.2 and an animation speed of 1.5 give 1.8. The same factor drives the clip in
    // ClipSpeed and shortens the chart in AnimationTimeInfo.
    active.DefaultActionSpeed = chart.GetActionRate(increase) * chart.AnimationSpeed;
    active.DefaultMoveSpeed = owner.MoveSpeed();
    owner.Loco.Speed = active.DefaultMoveSpeed;
}

// A larger body takes longer strides.
float BattleCharacterControl::ClipSpeed() const {
    if (_actionContext.IsHeld) return 0;
    const ActiveActionChart& active = _actionContext.ActiveChart;
    bool strides = active.Chart()->AddSpeedRateType == ActionAddSpeedRateType::AASR_MOVES;
    // Only movement charts are scaled: at action speed 1.5 a body of size 2 runs its clip at 0.75,
    // while an attack stays at 1.5. A size of 0 or less counts as 1, which avoids dividing by
    // zero.
    float size = strides && active.CurrentModelSize > 0 ? active.CurrentModelSize : 1;
    return AniInfo().CurrentSpeed() * active.DefaultActionSpeed / size;
}

// They fade where they lie: on the lowest layer they would take the legs along.
void BattleCharacterControl::RemoveOverlays(float fadeSeconds) {
    for (const std::string& name : _overlays) _animation->FadeOut(name, fadeSeconds);
    _overlays.clear();
}

}
