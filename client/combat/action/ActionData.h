#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "client/combat/action/ActionChart.h"

namespace vanta {

struct ActionDataInfo {
    // For the charts of the XML form that do not give their own.
    float _fAnimationSpeed = 1;
    float _fSmoothRotate = 1;
    int32_t _iSuperArmorValue = 0;
    // How far from the character's centre hits are seen to land.
    float _fEffectRadius = 0;
    // By the hashes of their names.
    OrderedMap<int32_t, int32_t> _dicPlayerValue;

    // Throws DataError if the key is there already.
    void AddPlayerValue(int32_t key, int32_t value);

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("AnimationSpeed", &ActionDataInfo::_fAnimationSpeed);
        member("", &ActionDataInfo::_fSmoothRotate);
        member("", &ActionDataInfo::_iSuperArmorValue);
        member("EffectRadius", &ActionDataInfo::_fEffectRadius);
    }
};

// An action script: all that one kind of character can do. Once it is loaded it is shared by all of that kind, and
// never changes.
class ActionData {
public:
    // The charts that a skill plays, in order.
    using Sequence = std::vector<const ActionChart*>;

    std::string scriptFileName;

    ActionData() = default;
    // Its charts point to each other.
    ActionData(const ActionData&) = delete;

    // Either of them fills a new script, or throws DataError. A server keeps only its own events.
    void LoadBin(ByteReader& reader, bool isServer);
    void LoadXML(const XmlElement& document, bool isServer);
    void SaveBin(ByteWriter& writer) const;

    const ActionDataInfo& GetActionDataInfo() const { return _info; }
    const std::deque<ActionChart>& LstGetActionChart() const { return _lstActionChart; }
    // The first with this code, or null.
    const ActionChart* FindActionChart(int32_t code) const { return ChartOf(code); }

    // The names of clips: all but the lobby's; those for standing, running and dying; the lobby's; those of skills.
    const std::vector<std::string>& LstGetAnimationName() const { return _lstAnimationName; }
    const std::vector<std::string>& LstGetWaitAnimationName() const { return _lstWaitAnimationName; }
    const std::vector<std::string>& LstLobbyAnimationName() const { return _lstLobbyAnimation; }
    const std::vector<std::string>& LstSkillAnimationName() const { return _lstSkillAnimationName; }
    // These are the codes of actions.
    const std::vector<int32_t>& LstGetTalkAnimationName() const { return _lstTalkAnimationName; }

    std::vector<int32_t> GetSkillSequenceKeys() const;
    bool IsStartSkillAction(int32_t actionCode) const;
    // That of the group takes precedence. Empty, or 0 seconds, for a skill that has none.
    const Sequence& GetSkillSequenceData(int32_t skillBaseId, std::optional<int32_t> skillGroupId = {}) const;
    float GetSkillSequenceTotalTime(int32_t skillBaseId, std::optional<int32_t> skillGroupId = {}) const;

    // Whether it has a hit with a range. Frame and range are those of the first such hit.
    bool IsAttackAction(int32_t actionCode) const { return _attacks.Has(actionCode); }
    float GetAttackFrame(int32_t actionCode) const;
    std::optional<float> GetAttackRange(int32_t actionCode) const;

private:
    using Charts = std::vector<ActionChart*>;
    struct Skill {
        Sequence charts;
        float totalTime = 0;
    };
    struct Attack {
        float frame;
        float range;
    };

    ActionChart* ChartOf(int32_t code) const;
    const Skill& SkillOf(int32_t skillBaseId, std::optional<int32_t> skillGroupId) const;

    void MakeIndexes();
    void MakeSkillSequenceList();
    Charts FollowSkill(ActionChart& head);
    void Register(const Charts& sequence);
    void Link(const Charts& sequence);
    void MakeAnimationList();
    void MakeAttackActionList();

    ActionDataInfo _info;
    std::deque<ActionChart> _lstActionChart;
    OrderedMap<int32_t, ActionChart*> _byCode;
    std::vector<std::string> _lstAnimationName;
    std::vector<std::string> _lstWaitAnimationName;
    std::vector<std::string> _lstLobbyAnimation;
    std::vector<std::string> _lstSkillAnimationName;
    std::vector<int32_t> _lstTalkAnimationName;
    std::vector<int32_t> _lstSkillStartActionCode;
    OrderedMap<int32_t, Skill> _skills;
    OrderedMap<int32_t, Skill> _skillGroups;
    OrderedMap<int32_t, Attack> _attacks;
};

}
