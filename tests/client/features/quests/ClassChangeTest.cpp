/*
 * Plays a change of class against the demo server, which answers for itself here. The trial is
 * fulfilled on the server, the client claims its reward, and the hero's table id becomes that of
 * the new class. Only then come a fight and a skill book, since both have to work for the changed
 * hero.
 */
#include "client/combat/SkillInfoManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Inventory.h"
#include "demo/server/Quests.h"
#include "demo/server/World.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class ClassChangeTest : public PlayWorld {
protected:
    enum { Trial = 202, TempleKnight = 11, BloodPrice = 1016, BookOfBloodPrice = 440 };

    // A monster in front of the player, for the server too.
    demo::Actor& Meet(int32_t tableId) {
        demo::Actor& body = ServerPlayer().Body();
        // Built as a value and moved into the zone; the reference returned is to the zone's own
        // actor, whose health the test watches.
        demo::Actor monster({._tableId = tableId, .name = "Foe", .level = 1});
        return ServerPlayer().CurrentZone().Add(std::move(monster), body.position + Vector2{0, -2}, 0);
    }
    static const SkillInfoManager& Skills() { return SkillInfoManager::Instance(); }
};

TEST_F(ClassChangeTest, AKnightBecomesATempleKnightFightsOnAndReadsTheBooksOfKnights) {
    demo::Quests(ServerPlayer()).Fulfil(Trial);
    Me().Wait(0.3);
    QuestManager::Instance().CheckAndReqRewardAndComplete(Trial);
    Me().Await("the new class", [] { return Hero().CompareTableId(TempleKnight); }, 3);
    Me().Wait(1);
    EXPECT_EQ(QuestManager::Instance().FindMyQuest(Trial)->state, eQuestState::Completed);

    demo::Actor& wolf = Meet(Wolf);
    int32_t zId = wolf.zId;
    Me().Await("the wolf", [&] { return !!ZoneObjectManager::Instance().FindBattleCharacterByZid(zId); }, 3);
    Controller().AutoPlay().StartAutoBattle();
    Me().Await("the blow", [&] { return wolf.HP < wolf.maxHP; }, 5);

    for (const ItemPacket& item : ServerPlayer().Hero().items) {
        // The request names the item by its serial, which is known only from the server's list of
        // what the hero carries.
        if (item.itemId == BookOfBloodPrice) NetworkManager::Instance().Send(CS_UseItem{item.serial, 1});
    }
    Me().Await("the lesson", [] { return Skills().IsLearnedSkill(BloodPrice); }, 3);
}

}
}
