#include "client/combat/action/ActionData.h"

#include "client/combat/action/AttackEvents.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "engine/base/DataError.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// With its head. A chain that leads back to its head is cut off here.
constexpr size_t LongestSequence = 11;

void JoinSkill(ActionChart& chart, int32_t skillBaseId) {
    chart.SharedSkillBaseId = skillBaseId;
    chart.IsSkillAction = true;
    for (const auto& event : chart.lstFrameEvent) {
        if (auto* attack = dynamic_cast<FrameEventAttackNormal*>(event.get())) attack->skillBaseId = skillBaseId;
    }
}

// Only the charts that a speed hastens give way, when a skill has to take the time that its row says.
void RecalcActionSpeedRateValue(const std::vector<ActionChart*>& sequence) {
    Row<SkillBaseData> row = DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(sequence.front()->SkillBaseId);
    if (!row) return;
    float affect = 0;
    float fixed = 0;
    float delay = 0;
    for (const ActionChart* chart : sequence) {
        (VantaCommon::IsAttackSpeedType(chart->AddSpeedRateType) ? affect : fixed) += chart->actionEndTime;
        delay += chart->GetDelayFrameTime();
    }
    for (ActionChart* chart : sequence) {
        if (!VantaCommon::IsAttackSpeedType(chart->AddSpeedRateType)) continue;
        chart->actionTime = row->ActionSpeed > 0 ? static_cast<float>(row->ActionSpeed) * 0.01f : fixed + affect;
        chart->affectSectionTime = affect;
        chart->fixedSectionTime = fixed;
        chart->delayTotalTime = delay;
    }
}

}

void ActionDataInfo::AddPlayerValue(int32_t key, int32_t value) {
    if (!_dicPlayerValue.TryAdd(key, value)) throw DataError(Format("the player value {0} is given twice", key));
}

std::vector<int32_t> ActionData::GetSkillSequenceKeys() const {
    std::vector<int32_t> keys;
    for (const auto& [key, skill] : _skills) keys.push_back(key);
    return keys;
}

bool ActionData::IsStartSkillAction(int32_t actionCode) const {
    return Contains(_lstSkillStartActionCode, actionCode);
}

const ActionData::Sequence& ActionData::GetSkillSequenceData(int32_t skillBaseId,
                                                             std::optional<int32_t> skillGroupId) const {
    return SkillOf(skillBaseId, skillGroupId).charts;
}

float ActionData::GetSkillSequenceTotalTime(int32_t skillBaseId, std::optional<int32_t> skillGroupId) const {
    return SkillOf(skillBaseId, skillGroupId).totalTime;
}

float ActionData::GetAttackFrame(int32_t actionCode) const {
    const Attack* attack = _attacks.Find(actionCode);
    return attack ? attack->frame : 0;
}

std::optional<float> ActionData::GetAttackRange(int32_t actionCode) const {
    const Attack* attack = _attacks.Find(actionCode);
    return attack ? std::optional(attack->range) : std::nullopt;
}

ActionChart* ActionData::ChartOf(int32_t code) const {
    ActionChart* const* chart = _byCode.Find(code);
    return chart ? *chart : nullptr;
}

const ActionData::Skill& ActionData::SkillOf(int32_t skillBaseId, std::optional<int32_t> skillGroupId) const {
    static const Skill none;
    const Skill* skill = skillGroupId ? _skillGroups.Find(*skillGroupId) : nullptr;
    if (!skill) skill = _skills.Find(skillBaseId);
    return skill ? *skill : none;
}

void ActionData::MakeIndexes() {
    for (ActionChart& chart : _lstActionChart) _byCode.TryAdd(chart.dwHashcode, &chart);
    MakeSkillSequenceList();
    MakeAnimationList();
    MakeAttackActionList();
}

void ActionData::MakeSkillSequenceList() {
    std::vector<Charts> sequencesById;
    for (ActionChart& head : _lstActionChart) {
        if (!head.IsSkillHead()) continue;
        Charts sequence = FollowSkill(head);
        Register(sequence);
        if (head.SkillBaseId > 0) sequencesById.push_back(std::move(sequence));
    }
    for (const Charts& sequence : sequencesById) {
        Link(sequence);
        RecalcActionSpeedRateValue(sequence);
    }
    for (const auto* skills : {&_skills, &_skillGroups}) {
        for (const auto& [key, skill] : *skills) {
            for (const ActionChart* chart : skill.charts) AddOnce(_lstSkillAnimationName, chart->strAnimationFilename);
        }
    }
}

ActionData::Charts ActionData::FollowSkill(ActionChart& head) {
    JoinSkill(head, head.SkillBaseId);
    Charts sequence{&head};
    while (sequence.size() < LongestSequence) {
        ActionChart* next = ChartOf(sequence.back()->dwEndActionCode);
        if (!next) break;
        next->IsBreakableAction = ActionConstants::IsBreakableAction(next->dwHashcode) || sequence.back()->ActionEnd;
        if (next->IsBreakableAction) break;
        JoinSkill(*next, head.SkillBaseId);
        sequence.push_back(next);
    }
    return sequence;
}

void ActionData::Register(const Charts& sequence) {
    const ActionChart& head = *sequence.front();
    _lstSkillStartActionCode.push_back(head.dwHashcode);
    Skill skill{{sequence.begin(), sequence.end()}};
    for (const ActionChart* chart : sequence) skill.totalTime += chart->GetDelayFrameTime() + chart->actionEndTime;

    bool isById = head.SkillBaseId > 0;
    for (int32_t key : isById ? std::vector{head.SkillBaseId} : head.SkillGroupKeys) {
        if ((isById ? _skills : _skillGroups).TryAdd(key, skill)) continue;
        throw DataError(Format("{0} begins the skill {1}, as another action does", head.strActionName, key));
    }
}

void ActionData::Link(const Charts& sequence) {
    ActionChart* head = sequence.front();
    bool isCancelable = false;
    bool isEndless = false;
    ActionChart* previous = nullptr;
    for (ActionChart* chart : sequence) {
        auto* within = FindBy(sequence, chart->dwEndActionCode, &ActionChart::dwHashcode);
        ActionChart* next = within ? *within : ChartOf(chart->dwEndActionCode);
        if (next && !within) {
            next->HeadChart = head;
            next->PrevChart = chart;
            next->IsSkillAction = next->IsBreakableAction = true;
        }
        chart->HeadChart = head;
        chart->PrevChart = std::exchange(previous, chart);
        chart->NextChart = next;
        isCancelable |= chart->Cancelable;
        isEndless |= next == head;
    }
    Charts visited;
    for (ActionChart* chart = head; chart && AddOnce(visited, chart); chart = chart->NextChart) {
        chart->IsCancelableAttack = isCancelable;
        chart->IsEndlessAction = isEndless;
    }
}

void ActionData::MakeAnimationList() {
    using namespace ActionConstants;
    for (const ActionChart& chart : _lstActionChart) {
        if (IsBreakableAction(chart.dwHashcode) || chart.dwHashcode == CRC_CODE_ACTION_DEAD) {
            _lstWaitAnimationName.push_back(chart.strAnimationFilename);
        }
        if (IsTalkAnimation(chart.strActionName)) _lstTalkAnimationName.push_back(chart.dwHashcode);
        if (IsLobbyAnimation(chart.strActionName)) {
            _lstLobbyAnimation.push_back(chart.strAnimationFilename);
        } else {
            AddOnce(_lstAnimationName, chart.strAnimationFilename);
        }
    }
}

void ActionData::MakeAttackActionList() {
    for (ActionChart& chart : _lstActionChart) {
        for (const auto& event : chart.lstFrameEvent) {
            chart.IsAttackMove |= event->_type == FrameEventType::CFE_AttackMove;
            const auto* attack = event->As<FrameEventAttackNormal>();
            if (!attack || attack->AttackValue.attackRange <= 0) continue;
            _attacks.TryAdd(chart.dwHashcode, {attack->_frame, attack->AttackValue.attackRange});
            break;
        }
    }
}

}
