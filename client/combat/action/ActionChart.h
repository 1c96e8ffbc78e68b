#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "client/combat/action/ActionConstants.h"
#include "client/combat/action/FrameEvent.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

struct FrameEventAttackNormal;
struct FrameEventAttackRange;

// A transition out of a chart, on player input between two of its frames.
struct ActionBranch {
    std::string strTargetAction;
    int32_t StartFrame = -1;
    int32_t EndFrame = 100;
    int32_t TargetActionCode = 0;
    // In frames.
    int32_t BlendTime = 0;
    // Of ActionConstants' CI_ bits.
    int64_t Input = 0;
    // The target follows when the chart has ended, not at once.
    bool WaitActionEnd = false;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("", &ActionBranch::strTargetAction);
        member("", &ActionBranch::TargetActionCode);
        member("", &ActionBranch::Input);
        member("BlendTime", &ActionBranch::BlendTime);
        member("StartFrame", &ActionBranch::StartFrame);
        member("EndFrame", &ActionBranch::EndFrame);
        member("WaitActionEnd", &ActionBranch::WaitActionEnd);
    }
};

// One action: a section of a clip, what happens during it, and what follows. Members without a comment are only carried
// for the servers and the editors.
struct ActionChart {
    // Its name, and the hash of that.
    std::string strActionName;
    int32_t dwHashcode = 0;
    // The name of its clip.
    std::string strAnimationFilename;

    int32_t AnimationHashCode = 0;
    float MoveSpeed = 0;
    float AddAttackDirection = 0;
    float MoveDirection = 0;
    float SmoothRotate = 1;
    float FrameMoveSpeedStartFrame = -1;
    float FrameMoveSpeedEndFrame = 0;
    float FrameMoveDistance = 0;
    float MoveRotation = 0;
    bool UseMeshCamera = false;
    float MoveTargetRotation = 0;
    bool ExcludeTargeting = false;

    // How the clip is played.
    float AnimationSpeed = 1;
    float StartFrame = 0;
    float EndFrame = 0;
    // Which of the character's speed stats scales it, and by what fraction.
    ActionAddSpeedRateType AddSpeedRateType{};
    float AddSpeedRateValue = 1;
    // What follows, over this many frames of blending. A chart that names itself loops.
    std::string strEndActionName;
    int32_t dwEndActionCode = 0;
    int32_t BlendTime = 0;
    // What follows is no part of its skill.
    bool ActionEnd = false;
    // The character may walk away from it.
    bool Cancelable = false;
    // Hits with a lower super armour break do not interrupt it.
    int32_t SuperArmorValue = -1;
    // Of the skill that begins with it; without an id, the groups of skills that do.
    int32_t SkillBaseId = 0;
    std::vector<int32_t> SkillGroupKeys;
    // A combo whose target has died stops where this number changes.
    int32_t AttackSection = 0;

    std::vector<ActionBranch> lstActionBranch;
    std::vector<std::unique_ptr<FrameEvent>> lstFrameEvent;

    // The rest is derived from the above. How long it takes, in seconds and in ticks of 100 ns.
    float actionEndTime = 0;
    float FrameRunTick = 0;
    // Its place in a skill. What follows a skill counts as its breakable end, though it is as plain as WAIT.
    int32_t SharedSkillBaseId = 0;
    bool IsSkillAction = false;
    bool IsBreakableAction = false;
    bool IsCancelableAttack = false;
    bool IsEndlessAction = false;
    ActionChart* HeadChart = nullptr;
    ActionChart* PrevChart = nullptr;
    ActionChart* NextChart = nullptr;
    // The attacker dashes before the first hit that has a range.
    bool IsAttackMove = false;
    // The seconds of its whole skill: as the table wants it, of the charts that are sped up, of the others, of
    // hit-stops.
    float actionTime = 0;
    float affectSectionTime = 0;
    float fixedSectionTime = 0;
    float delayTotalTime = 0;

    // They throw DataError. A server keeps only its own events.
    void LoadBinary(ByteReader& reader, bool isServer);
    void LoadXML(const XmlElement& node, bool isServer);
    void SaveBinary(ByteWriter& writer) const;
    // Recomputes its times.
    void DoAfterLoad();

    bool Loops() const { return dwHashcode == dwEndActionCode; }
    bool IsSkillHead() const { return SkillBaseId > 0 || !SkillGroupKeys.empty(); }
    float SecondsUntil(float frame) const;
    // How much faster it plays for a character whose speed of that kind is raised by this fraction.
    float GetActionRate(float increaseSpeed) const;
    // The total hit-stop of its hits for the attacker, in seconds.
    float GetDelayFrameTime() const;

    // By the servers' number, and by the position in the file. Null if there is no such event.
    const FrameEvent* GetFrameEvent(int frameEventIndex) const;
    const FrameEvent* GetFrameEventBySortIndex(int sort) const;
    std::vector<const FrameEventAttackRange*> GetRangeFrameEventList() const;

    // Whether a branch lets this input, by itself, cancel it at some time.
    bool IsCancelableAction(int64_t actionKey = ActionConstants::CI_MOVECANCEL) const;
    // Calls back for each such input with `false` within one of its windows, else `true`; from the chart's end on only
    // the former.
    void SetEnableCancelAction(float delta, const std::function<void(int64_t key, bool enabled)>& callback) const;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("", &ActionChart::strActionName);
        member("", &ActionChart::dwHashcode);
        member("AnimationName", &ActionChart::strAnimationFilename);
        member("", &ActionChart::AnimationHashCode);
        member("MoveSpeed", &ActionChart::MoveSpeed);
        member("AttackDirection", &ActionChart::AddAttackDirection);
        member("AnimationSpeed", &ActionChart::AnimationSpeed);
        member("MoveDirection", &ActionChart::MoveDirection);
        member("SmoothRotate", &ActionChart::SmoothRotate);
        member("StartFrame", &ActionChart::StartFrame);
        member("EndFrame", &ActionChart::EndFrame);
        member("AddSpeedRate", &ActionChart::AddSpeedRateType);
        member("RateValue", &ActionChart::AddSpeedRateValue);
        member("", &ActionChart::FrameMoveSpeedStartFrame);
        member("", &ActionChart::FrameMoveSpeedEndFrame);
        member("", &ActionChart::FrameMoveDistance);
        member("MoveRotation", &ActionChart::MoveRotation);
        member("", &ActionChart::strEndActionName);
        member("", &ActionChart::dwEndActionCode);
        member("", &ActionChart::BlendTime);
        member("", &ActionChart::ActionEnd);
        member("", &ActionChart::Cancelable);
        member("SuperArmorValue", &ActionChart::SuperArmorValue);
        member("MeshCamera", &ActionChart::UseMeshCamera);
        member("TurnAngle", &ActionChart::MoveTargetRotation);
        member("ExcludeTargeting", &ActionChart::ExcludeTargeting);
        member("SkillBaseKey", &ActionChart::SkillBaseId);
        member("SkillGroupKeys", &ActionChart::SkillGroupKeys);
        member("AttackSection", &ActionChart::AttackSection);
        member("", &ActionChart::lstActionBranch);
    }

private:
    // In seconds from the chart's start.
    struct Window {
        float start;
        float end;
    };

    // `events` has an entry for every position in the file, also those for which there is no record.
    void FinishLoad(std::vector<std::unique_ptr<FrameEvent>> events, bool isServer);
    const FrameEvent* FindEvent(int32_t FrameEvent::* index, int value) const;

    OrderedMap<int64_t, std::vector<Window>> _cancelWindows;
};

}
