/*
 * Puts a character on a mount and takes it off again, also while models change, lack a saddle or
 * are still loading. RideModel on the character works as a switch: one call mounts, the next
 * dismounts. Models may take some frames to arrive, so the tests let time run before they look at
 * where body and saddle hang in the scene.
 */
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/visual/RideModel.h"
#include "tests/client/CharacterWorld.h"

namespace vanta {
namespace {

class RidingTest : public CharacterWorld {
protected:
    static std::vector<Ref<RideModel>> Mounts() { return Scenes::FindAllLive<RideModel>(Search::WithInactive); }
    // On the only mount that there is, which stands where its rider's object is.
    static bool IsCarried(const Ref<ZoneCharacterPC>& pc) {
        // The count is checked before mounts[0] is used. Inactive mounts count too, so one left
        // over makes this false.
        std::vector<Ref<RideModel>> mounts = Mounts();
        return pc->IsRide() && mounts.size() == 1 && mounts[0]->Object().IsWithin(pc->Object()) &&
               pc->Model()->Object().IsWithin(*mounts[0]->saddleTrans) && pc->Model()->Object().IsActive();
    }
    // On its own feet, and whole.
    static bool Stands(const Ref<ZoneCharacterPC>& pc) {
        // The local position has to be zero again, or the body would stand beside its own object.
        return !pc->IsRide() && Mounts().empty() && pc->Model()->Object().Parent().Get() == &pc->Object() &&
               pc->Model()->Object().LocalPosition() == Vector3();
    }
};

TEST_F(RidingTest, AMountCarriesItsRiderUntilHeGetsOffOrDies) {
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight));
    pc->RideModel();
    run.Run(0.3);
    EXPECT_TRUE(IsCarried(pc));
    EXPECT_EQ(Playing(pc), "RIDE");
    pc->RideModel();
    run.Run(0.1);
    EXPECT_TRUE(Stands(pc));
    EXPECT_EQ(Playing(pc), "WAIT");

    pc->RideModel();
    run.Run(0.3);
    pc->Die();
    run.Run(0.1);
    EXPECT_TRUE(Stands(pc));
    EXPECT_EQ(Playing(pc), "DEAD");
}

TEST_F(RidingTest, ANewBodyTakesTheSaddle) {
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight));
    pc->RideModel();
    run.Run(0.3);
    pc->EquipVisualItem(SampleCharacters::LeatherArmor, true);
    run.Run(0.4);
    EXPECT_TRUE(IsCarried(pc));

    // The new body cannot be finished without its hair, so the dismount falls into the change of
    // bodies.
    content.Faults().Hold("character/hair");
    pc->EquipVisualItem(SampleCharacters::LeatherArmor, false);
    run.Run(0.3);
    pc->RideModel();
    run.Run(0.1);
    EXPECT_EQ(pc->Object().FindAll<BattleCharacterModel>().size(), 1u) << "the former body is still seen";
    EXPECT_TRUE(pc->Object().Find<BattleCharacterModel>()->ModelID() != pc->Model()->ModelID());
    content.Faults().LetGo("character/hair");
    run.Run(0.4);
    EXPECT_TRUE(Stands(pc));
}

TEST_F(RidingTest, WhatHasNoSaddleCarriesNobody) {
    const char* address = "character/ride/horse/ride_horse_brown.prefab";
    std::string horse = Files::Read("demo/content/" + std::string(address)).value();
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight));
    Write(address, "slime use=Art/Monster/Slime.glb");
    pc->RideModel();
    run.Run(0.3);
    EXPECT_TRUE(Stands(pc));
    EXPECT_FALSE(SceneObject::FindActive("slime"));
    Write(address, horse);
    // One call is enough, as the failed attempt does not count as mounting.
    pc->RideModel();
    run.Run(0.3);
    EXPECT_TRUE(IsCarried(pc));
}

TEST_F(RidingTest, AMountThatIsStillLoadingIsNoCharacterOfTheZone) {
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight));
    content.Faults().Hold("character/ride");
    pc->RideModel();
    // Clears the zone between the request for the mount and its arrival, and the mount must not be
    // swept away with it.
    ZoneObjectManager::Instance().Clear(true);
    content.Faults().LetGo("character/ride");
    run.Run(0.3);
    EXPECT_TRUE(IsCarried(pc));
}

}
}
