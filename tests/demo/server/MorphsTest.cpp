// The forms that a character can take.

#include <vector>

#include <gmock/gmock.h>

#include "client/protocol/Inventory.h"
#include "client/protocol/Morph.h"
#include "demo/server/Goods.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;
using enum eFavoritesType;

namespace {

// Lets a character use cards and scrolls through its client, then checks which form others see and
// which forms carry a favorite mark. The fixture takes away the forms the hero starts with, so a
// card has to add a form before a scroll can turn the character into it.
constexpr int32_t Scroll = 722;
constexpr int32_t StoneCard = 751;
constexpr int32_t ShadowCard = 752;
constexpr int32_t Stone = 1;
constexpr int32_t Shadow = 2;

class MorphsTest : public HeroWorld {
protected:
    MorphsTest() { Hero().morphs.Clear(); }

    // Hands over the item and clears the cooldowns first, so that a refusal comes from the rules
    // for forms and not from an empty bag or an earlier use.
    Result Use(int32_t itemId, int32_t parameter = 0) {
        demo::Goods(Ann()).Give(itemId);
        Hero().itemCooldowns.Clear();
        return ann.Ask<SC_UseItem>(CS_UseItem{.serial = Spare(itemId).serial, .count = 1, .parameter = parameter})
            .result;
    }
    // As others see it.
    int32_t Form() {
        // The ids are summed, so 0 means no form, and Stone left beside Shadow would show as 3.
        int32_t form = 0;
        for (const BuffPacket& buff : ann.Ask<SC_ZoneMySpawn>(CS_ZoneMySpawn()).actorSyncPacket.buffList) {
            form += buff.morphGroupId;
        }
        return form;
    }
    // The type in the reply adds up 1 for Favorites and 2 for FirstFavorites, so 3 is both.
    int32_t Mark(int32_t groupId, eFavoritesType type, bool isRemove = false) {
        return ann.Ask<SC_MorphFavorites>(CS_MorphFavorites{groupId, type, isRemove}).curType;
    }
};

}

TEST_F(MorphsTest, AScrollTurnsItsReaderIntoAFormOfItsCards) {
    EXPECT_EQ(Use(Scroll, Stone), Result::CannotMorphByNotAdded);
    EXPECT_EQ(Use(StoneCard), Result::Success);
    EXPECT_EQ(Use(StoneCard), Result::Success);
    EXPECT_EQ(Use(ShadowCard), Result::Success);
    // The first card adds the form itself; only the second counts as a copy.
    EXPECT_EQ(ann.Ask<SC_MorphInfo>(CS_MorphInfo()).morphPacketList.at(0).stack, 1);

    EXPECT_EQ(Use(Scroll, Stone), Result::Success);
    EXPECT_EQ(Form(), Stone);
    EXPECT_EQ(Use(Scroll, Shadow), Result::Success);
    EXPECT_EQ(Form(), Shadow);
    EXPECT_EQ(ann.Ask<SC_MorphCancel>(CS_MorphCancel()).result, Result::Success);
    EXPECT_EQ(Form(), 0);
    ExpectRefusal<SC_MorphCancel>(Result::NotMorphing, CS_MorphCancel());
}

TEST_F(MorphsTest, OnlyOneIsTheFirst) {
    ASSERT_EQ(Use(StoneCard), Result::Success);
    ASSERT_EQ(Use(ShadowCard), Result::Success);
    EXPECT_EQ(Mark(Stone, Favorites), 1);
    EXPECT_EQ(Mark(Stone, FirstFavorites), 3);
    EXPECT_EQ(Mark(Shadow, FirstFavorites), 2);
    // Shadow has taken the first place, so Stone falls from 3 back to 1.
    EXPECT_EQ(Hero().morphs.At(Stone).favoritesType, 1);
    EXPECT_EQ(Mark(Shadow, FirstFavorites, true), 0);
    ExpectRefusal<SC_MorphFavorites>(Result::NotFoundMorphEntity, CS_MorphFavorites{3, Favorites});
}
