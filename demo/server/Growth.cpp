/*
 * Brings a character's body into line with the level in its record and tells its client what came
 * of it. Grow compares the record with the body's level and with the experience last told, lets
 * Rise change the body, and only then sends the growth, the better skills and the learned ones.
 */
#include "demo/server/Growth.h"

#include <vector>

#include "client/core/util/BitFlag.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/protocol/Battle.h"
#include "demo/server/Deeds.h"
#include "demo/server/Goods.h"
#include "demo/server/Skills.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// Returns the skills that it brings.
std::vector<int32_t> Rise(Actor& body, int32_t level) {
    std::vector<int32_t> learned;
    body.profile.level = level;
    BitFlag::Set(body.news.changes, eUserActorDirtyFlag::Levelup);
    // Skills already held move to the new skill level here; the loop below only adds those still
    // lacking.
    for (SkillPacket& skill : body.skills) skill.level = SkillLevelAt(level);
    for (const SkillPacket& skill : SkillsOf(*body.body, level)) {
        if (body.HasSkill(skill.skillId)) continue;
        body.skills.push_back(skill);
        learned.push_back(skill.skillId);
    }
    // The refill below reads maxHP and maxMP, so the stats have to be brought up to date first.
    body.UpdateStats();
    // The dead take the level and its skills but no refill, which would give them HP again.
    if (body.IsDead()) return learned;
    body.HP = body.maxHP;
    body.MP = body.maxMP;
    return learned;
}

void TellOfBetterSkills(const Player& player, const Actor& body) {
    for (const SkillPacket& skill : body.skills) {
        bool isNamed = !Tables::Get<LoaderSkillBaseData>().GetSkillBaseData(skill.skillId)->SkillName.Value().empty();
        if (isNamed) player.Send(SC_SkillLevelUp{ePacketCommonResult::Success, skill.skillId, skill.level});
    }
}

}

void TellGrowth(const Player& player, const Actor& body) {
    SC_BattleEvent news{.result = ePacketCommonResult::Success};
    news.battleActionList.push_back({.actionType = eBattleActionType::LevelUp,
                                     .senderZid = body.zId,
                                     .receiverZid = body.zId,
                                     .hpValue = body.HP,
                                     .mpValue = body.MP,
                                     .exp = player.toldExp,
                                     .level = body.profile.level,
                                     .statPoint = player.Hero().growth.points});
    player.Send(news);
}

void Grow(Player& player, Actor& body) {
    int32_t level = player.Hero().info.charProfile.level;
    int64_t exp = Goods(player).Amount(eItemType::Exp);
    // Kept before Rise overwrites the body's level, since the skill comparison below needs the old
    // one.
    int32_t formerLevel = body.profile.level;
    bool hasRisen = level != formerLevel;
    if (!hasRisen && exp == player.toldExp) return;
    // Set before TellGrowth, which reports toldExp.
    player.toldExp = exp;
    std::vector<int32_t> learned;
    if (hasRisen) learned = Rise(body, level);
    TellGrowth(player, body);
    // Not each level has to raise the skills: if both levels give the same skill level, nothing is
    // sent.
    if (SkillLevelAt(level) > SkillLevelAt(formerLevel)) TellOfBetterSkills(player, body);
    // An event has room for one skill of each character.
    for (int32_t skillId : learned) {
        SC_BattleEvent lesson{.result = ePacketCommonResult::Success};
        lesson.skillLearnedInfoDic.Set(body.zId, skillId);
        player.Send(lesson);
    }
    if (hasRisen && !player.IsScripted()) Deeds(player).Rise();
}

}
