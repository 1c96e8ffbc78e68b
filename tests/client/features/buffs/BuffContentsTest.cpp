/*
 * Checks how the list of a character's buffs is turned into the buffs that the player is shown.
 * Most news goes through Tell to the hero's own buff control, and BuffContents is then asked for
 * the result. Some cases feed made-up or single table rows in a chosen order, since a set and a
 * pet consist of several buffs that are shown as one. The last case uses items on the demo server
 * instead and adds a lost connection.
 */
#include <gmock/gmock.h>

#include "client/combat/SkillBuffControl.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/features/buffs/BuffContents.h"
#include "engine/base/Clock.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum eOnSkillBuffType;

class BuffContentsTest : public BagWorld {
protected:
    static BuffContents& View() { return BuffContents::Instance(); }

    // The instance points to the row and does not copy it, so the row has to outlive each use. The
    // end is a moment of the real-time clock; without seconds it is now.
    static SkillBuffInstance Instance(const SkillBuff& row, float seconds = 0) {
        return {.id = row.Id, .seData = &row, .endRealTime = Clock::RealTime() + seconds};
    }
    // The id has to exist in the table, as the row found is dereferenced at once.
    static SkillBuffInstance Instance(int32_t buffId, float seconds) {
        return Instance(*DataManager::Get<LoaderSkillBuff>().GetSkillBuff(buffId), seconds);
    }
    // What the character's own list tells.
    static void Tell(const SkillBuffInstance& buff, eOnSkillBuffType type) { Hero().seControl.OnSkillBuff(buff, type); }

    static std::vector<std::string> Names(const BuffContents::Buffs& buffs) {
        std::vector<std::string> names;
        for (const BuffContents::Buff& buff : buffs) names.push_back(buff->name);
        return names;
    }
    // Name, seconds left and stats of each.
    static std::vector<std::string> Shown(const BuffContents::Buffs& buffs) {
        std::vector<std::string> texts;
        for (const BuffContents::Buff& buff : buffs) {
            // Whole seconds are enough: the small time that passes between Tell and this line is
            // rounded away, so 79.98 still reads 80.
            std::string text = Format("{0} {1:F0}", buff->name, buff->RemainTime());
            for (const StatOption& option : buff->stat) text += Format(" {0}:{1}", option.Data->StatType, option.Value);
            texts.push_back(text);
        }
        return texts;
    }
};

TEST_F(BuffContentsTest, ASetIsOneBuffFromItsLastMembersComingToItsLastMembersEnd) {
    Tell(Instance(51, 90), addNew);
    Tell(Instance(52, 90), addNew);
    // Coming twice does not make it complete.
    Tell(Instance(52, 90), remove);
    Tell(Instance(52, 90), addNew);
    // Three messages of arrival have come, but only from two members. Counting arrivals instead of
    // members would show the set here.
    EXPECT_THAT(Shown(View().GetActiveBuff()), IsEmpty());
    Tell(Instance(53, 80), addNew);
    // The set shows 80 seconds, the time of member 53, which came last and has the least left.
    EXPECT_THAT(Shown(View().GetActiveBuff()),
                ElementsAre("Buff_Oath 80 PhysicalDefense:6 MagicalDefense:6 AllDamage:5 MaxHP:60 HpRegen:3"));

    // The same member twice is not all of them.
    for (int i = 0; i < 3; ++i) {
        Tell(Instance(51, 0), remove);
        Tell(Instance(51, 70), addNew);
    }
    EXPECT_THAT(Shown(View().GetActiveBuff()),
                ElementsAre("Buff_Oath 70 PhysicalDefense:6 MagicalDefense:6 AllDamage:5 MaxHP:60 HpRegen:3"));
    // Appearing takes all three members, but staying takes only one: the set is still shown with
    // 53 alone.
    for (int32_t member : {51, 52}) Tell(Instance(member, 0), remove);
    EXPECT_EQ(View().GetActiveBuff().size(), 1u);
    Tell(Instance(53, 0), remove);
    EXPECT_THAT(Shown(View().GetActiveBuff()), IsEmpty());
}

TEST_F(BuffContentsTest, APetIsOneBuffWithTheTimeOfItsSummoning) {
    // Summoning and pet are separate buffs: the first has the time, the second the name. These
    // rows are in no table and live until the end of the test.
    SkillBuff summon{.Id = 901, .SkillBuffType = eSkillBuffType::PetSummon, .UseApplyTimeMin = 600};
    SkillBuff wolf{.Id = 902, .skillBuffName = "Wolf", .SkillBuffType = eSkillBuffType::PetPassive};
    SkillBuff bear{.Id = 903, .skillBuffName = "Bear", .SkillBuffType = eSkillBuffType::PetPassive};
    size_t before = View().GetActiveBuff().size();
    Tell(Instance(wolf), addNew);
    // A pet's passive buff alone is not shown, since nothing tells its time yet.
    EXPECT_EQ(View().GetActiveBuff().size(), before);
    Tell(Instance(summon, 600), addNew);
    EXPECT_THAT(Shown(View().GetActiveBuff()), ElementsAre("Wolf 600"));

    Tell(Instance(wolf), remove);
    Tell(Instance(bear), addNew);
    // Another pet's buff has replaced the first, yet the name stays until the summoning itself is
    // told anew.
    EXPECT_THAT(Shown(View().GetActiveBuff()), ElementsAre("Wolf 600"));
    Tell(Instance(summon, 300), refresh);
    EXPECT_THAT(Shown(View().GetActiveBuff()), ElementsAre("Bear 300"));
    // Its passive buff has no time of its own.
    Tell(Instance(bear), refresh);
    // The refresh arrived with zero seconds. Had that been taken for the pet's time, the 300 would
    // be lost.
    EXPECT_THAT(Shown(View().GetActiveBuff()), ElementsAre("Bear 300"));
    Tell(Instance(summon), remove);
    EXPECT_THAT(Shown(View().GetActiveBuff()), IsEmpty());
}

TEST_F(BuffContentsTest, FollowsTheServerAlsoAfterALostConnection) {
    Give(405);
    Give(420, 2);
    Give(423);
    Use(First(405));
    Use(First(420));
    EXPECT_THAT(Names(View().GetActiveBuff()), ElementsAre("Buff_Vigour", "Buff_WellFed"));
    EXPECT_THAT(Names(View().GetEventBuff()), IsEmpty());
    Reconnect();
    // The second use of this item falls after the reconnection and still raises the stack to two,
    // so the first use was not forgotten. The other buff appears once and not twice.
    Use(First(420));
    Use(First(423));
    EXPECT_THAT(Names(View().GetActiveBuff()), ElementsAre("Buff_Vigour", "Buff_WellFed"));
    EXPECT_EQ(View().GetActiveBuff().back()->stack, 2);
    // The buff of the festival goes to a list of its own and does not appear among the active
    // ones.
    EXPECT_THAT(Names(View().GetEventBuff()), ElementsAre("Buff_Festival"));
    // Neither exists.
    Hero().seControl.AddSkillBuff({.buffId = 987654});
    Hero().seControl.RemoveSkillBuff({.buffId = 987654});
    Hero().seControl.RemoveSkillBuff({.buffId = 12});
    EXPECT_EQ(View().GetActiveBuff().size(), 2u);
}

}
}
