#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/data/Row.h"
#include "client/data/StatOption.h"
#include "client/data/records/Buff.h"
#include "client/data/records/Guild.h"
#include "client/protocol/Guild.h"
#include "client/protocol/GuildSkill.h"

namespace vanta {

// The kinds of guild skills, by their UICategoryMenuConfigId. Nothing is in the last one.
enum class eSkillTabType { None, Attack, Defence, Growth };

// What the player's guild has learned, and what that gives its members.
class GuildSkills {
public:
    using Rows = RowList<GuildSkill>;

    // What the guild can do next with a skill: learn it, or raise its level. The item is what a member pays for it.
    struct Step {
        Row<GuildSkillEnchant> level;
        int32_t itemId = 0;
        int32_t itemCount = 0;
    };
    // A member has tried to raise a skill to that level.
    struct Attempt {
        int skillId = 0;
        int level = 0;
        bool hasSucceeded = false;
    };

    // In the order of the table.
    static Rows OfKind(eSkillTabType kind);
    // 0 for one that cannot be learned.
    static int MaxLevelOf(const GuildSkill& skill);
    // What a level gives. Its name and its icon are the skill's.
    static Row<SkillBuff> BuffOf(Row<GuildSkillEnchant> level);
    static std::string NameOf(Row<GuildSkillEnchant> level);
    // Whether an action that has been carried out has taught a skill, or raised its level: an attempt may fail.
    static bool HasRaised(const SC_GuildAction& action);

    const std::vector<GuildSkillPacket>& Learned() const { return _learned; }
    void SetLearned(std::vector<GuildSkillPacket> learned) { _learned = std::move(learned); }
    // 0 for one that is not learned.
    int LevelOf(int guildSkillId) const;
    // Nothing at the highest level.
    std::optional<Step> NextStep(const GuildSkill& skill) const;
    // At its first level, unless it is known already.
    void Learn(int guildSkillId);
    // Only what is learned has levels.
    void Raise(int guildSkillId, int level);

    // Sums over these skills: of what the guild has learned, and of all that there is to learn.
    int GetPassiveSkillCurrentLevel(const Rows& skills) const;
    static int GetPassiveSkillTotalLevel(const Rows& skills);
    int GetPassiveSkillCurrentStatPoint(const Rows& skills) const;
    static int GetPassiveSkillTotalStatPoint(const Rows& skills);
    // From 0 to 1: how much of it is learned.
    float GetProgress(const Rows& skills) const;
    // Each stat that these skills can give, with what they give now.
    StatOptions GetPassiveStats(const Rows& skills) const;

private:
    // Without a row for that level nothing changes.
    static void SetLevel(GuildSkillPacket& skill, int level);

    std::vector<GuildSkillPacket> _learned;
};

}
