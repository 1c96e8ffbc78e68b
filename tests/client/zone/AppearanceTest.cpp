/*
 * Checks what a player sees of a character while its body, face, hair, weapons and action script
 * load, change or fail. Tests spawn a character, hold back chosen content or overwrite it, and
 * compare the names of the visible models frame by frame. Seen() gives the picture of one moment
 * and Watch() the sequence of pictures, which is how a half-built character or an empty frame
 * between two bodies would show up. Counts of bodies and heads, inactive ones included, reveal
 * models left behind. The damaged cases run one scenario over a table of broken content.
 */
#include "client/core/util/Colors.h"
#include "client/zone/objects/HeadModel.h"
#include "client/zone/objects/ZoneCharacterView.h"
#include "client/zone/visual/RideModel.h"
#include "engine/graphics/Material.h"
#include "engine/motion/Animator.h"
#include "engine/world/SkinnedMesh.h"
#include "tests/client/CharacterWorld.h"

namespace vanta {
namespace {

using testing::HasSubstr;

constexpr int32_t Leather = SampleCharacters::LeatherArmor;
// Must match the sorting in Seen(), which compares bytes: capitals come before small letters, so
// the weapons lead.
constexpr const char* Whole = "RecruitShield RecruitSword pc_knight_body pc_knight_face01 pc_knight_hair01";
constexpr const char* InLeather = "RecruitShield RecruitSword pc_knight_face01 pc_knight_hair01 pc_knight_leather";

// The models that are seen anywhere, in the order of their names.
std::string Seen() {
    std::vector<std::string> names;
    for (const Ref<Renderer>& renderer : Scenes::FindAllLive<Renderer>()) {
        const SceneObject& object = renderer->Object();
        // A model is named by the parent of its renderer. A renderer with no parent, or one
        // directly below the ZoneCharacter, belongs to no loaded model and is listed as the box.
        bool isMesh = object.Parent() && !object.Parent()->Get<ZoneCharacter>();
        if (renderer->IsEnabled()) names.push_back(isMesh ? object.Parent()->Name() : "(box)");
    }
    std::ranges::sort(names);
    return Join(names, " ");
}

class AppearanceTest : public CharacterWorld {
protected:
    // What is seen in the frames of this time, each picture once.
    std::vector<std::string> Watch(double seconds = 0.4) {
        std::vector<std::string> pictures;
        // The condition stays false, so the run ends by time alone. Only a picture equal to the
        // one just before it is skipped; a flicker from A to B and back to A gives three entries.
        run.RunUntil(
            [&] {
                if (pictures.empty() || pictures.back() != Seen()) pictures.push_back(Seen());
                return false;
            },
            seconds);
        return pictures;
    }
    using Pictures = std::vector<std::string>;

    // With shadows of their own, characters have no blobs.
    GamePlatform::Replaced<FineGraphics> shadows;

    // Inactive models count too, so a body still waiting to be shown or merely hidden is found.
    static size_t Bodies() { return Scenes::FindAllLive<BattleCharacterModel>(Search::WithInactive).size(); }
    // Face and hair both count, which makes two for a complete character.
    static size_t Heads() { return Scenes::FindAllLive<HeadModelBase>(Search::WithInactive).size(); }

    // Group 7 makes a knight a wolf.
    void AddMorph() {
        // The new record replaces the opening bracket and brings its own, which puts it in front
        // of the existing records. Tests call this before they spawn the character.
        ChangeTable("MorphData", "[",
                    R"([{"Id": 1, "MorphRecordGroupId": 7, "ClassType": "Knight", "CharacterBaseId": 1002},)");
        Logged();
    }
};

// Holding back one kind of content at a time makes it the last to arrive. Nothing may be seen
// until then, and afterwards the whole character must appear in a single step, with the completion
// callback run once.
TEST_F(AppearanceTest, ACharacterIsShownWholeWhicheverPartComesLast) {
    for (const char* last : {"character/pc/knight/pc_knight_body", "character/pc/knight/pc_knight_face",
                             "character/hair", "character/item", "character/pc/knight/Animation", "data/"}) {
        SCOPED_TRACE(last);
        // Without this, a script kept from an earlier round could be reused, and holding back
        // data/ would then delay nothing.
        ActionDataManager::Instance().ClearSharedDataAll();
        content.Faults().Hold(last);
        Ref<ZoneCharacterPC> pc = characters.Spawn(characters.Actor(Knight));
        pc->onPCModelLoadComplited = [](ZoneCharacterPC&) { Note("complete"); };
        EXPECT_EQ(Watch(), Pictures{""});
        content.Faults().LetGo(last);
        EXPECT_EQ(Watch(), (Pictures{"", Whole}));
        EXPECT_EQ(Happened(), "complete");
        EXPECT_TRUE(Clip(pc, "pc_knight_wait")->enabled);
        // The next round expects to see nothing at first, so this character has to be gone at
        // once.
        pc->Despawn(0);
    }
}

TEST_F(AppearanceTest, TheHeadTakesTheBodysBonesAndThePlayersColours) {
    // Red does not fit into a signed 32-bit number and wraps to a negative one. Its bits are
    // unchanged, so the colour still reads FF0000FF.
    constexpr int32_t Skin = 0x7A4A2EFF, Red = 0xFF0000FF;
    // Face and hair are counted from zero while the model names start at 01: face 1 is face02 and
    // hair 2 is hair03.
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight, {1, Skin, 2, Red}));
    EXPECT_EQ(Seen(), "RecruitShield RecruitSword pc_knight_body pc_knight_face02 pc_knight_hair03");
    std::vector<std::string> dyed;
    // Collects the colours set for single materials. Exactly the skin and the hair may have one; a
    // dye on another part would add an entry and fail the comparison.
    for (const auto& [renderer, materials] : pc->Model()->ModelRendererList()) {
        for (size_t i = 0; i < materials.size(); ++i) {
            const ShaderValues& own = renderer->PartOverrides(i);
            if (!own.Empty()) dyed.push_back(materials[i]->name + ":" + own.GetColor("_BaseColor").ToText());
        }
    }
    EXPECT_THAT(dyed, testing::UnorderedElementsAre("skin:7A4A2EFF", "hair:FF0000FF"));

    // The new body must receive the skin colour again, and the head must move over to its bones.
    // When the character falls, the centre of every skinned part has to drop below 0.5; a face or
    // hair still tied to the old skeleton would stay up.
    pc->EquipVisualItem(Leather, true);
    SampleCharacters::Play(*pc, "DEAD");
    run.Run(2);
    // Fetched after the change, because the armour brings another body with its own renderer.
    Renderer& body = *pc->Model()->MainSMR();
    EXPECT_EQ(body.PartOverrides(0).GetColor("_BaseColor"), IntToColor(Skin));
    for (const Ref<SkinnedRenderer>& part : pc->Object().FindAll<SkinnedRenderer>()) {
        EXPECT_LT(part->Bounds().center.y, 0.5f) << part->Object().Name();
    }
}

TEST_F(AppearanceTest, ANewBodyTakesOverInOneFrameAndGoesOnWithTheMotion) {
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight));
    SampleCharacters::Play(*pc, "Critical5");
    run.Run(0.2);
    pc->EquipVisualItem(Leather, true);
    // Exactly two pictures means there is no frame without a body and none with both.
    EXPECT_EQ(Watch(0.4), (Pictures{Whole, InLeather}));
    EXPECT_EQ(Playing(pc), "Critical5");
    // The motion ran 0.2 seconds on the old body and 0.4 during the change, so the clip must stand
    // near 0.6. Starting again on the new body would give a smaller time.
    EXPECT_NEAR(Clip(pc, "pc_knight_cast")->time, 0.6, 0.04);
    run.Run(0.8);
    EXPECT_EQ(Playing(pc), "WAIT");
}

TEST_F(AppearanceTest, OnlyTheLastOfQuickChangesIsEverSeen) {
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight));
    // The second change finds the first one at each of its stages.
    for (double after : {0.0, 0.3}) {
        // With the hair held back, the leather version cannot be completed. At 0.0 the second
        // change comes before any waiting, at 0.3 when the other parts have had time to load.
        content.Faults().Hold("character/hair");
        pc->EquipVisualItem(Leather, true);
        EXPECT_EQ(Watch(after), Pictures{Whole});
        pc->EquipVisualItem(Leather, false);
        content.Faults().LetGo("character/hair");
        EXPECT_EQ(Watch(), Pictures{Whole});
        // The abandoned leather body and its head must be destroyed, not just hidden.
        EXPECT_EQ(Bodies(), 1u);
        EXPECT_EQ(Heads(), 2u);
    }
}

TEST_F(AppearanceTest, AWeaponThatComesTooLateIsNotHeld) {
    ActorSyncPacket actor = characters.Actor(Knight);
    // The character starts with empty hands, so any weapon seen later comes from the calls below.
    actor.otherEquipItemPacket.clear();
    Ref<ZoneCharacterPC> pc = Stand(actor);
    pc->EquipVisualItem(Sword, true);
    pc->EquipVisualItem(Sword, false);
    EXPECT_EQ(Watch(), Pictures{"pc_knight_body pc_knight_face01 pc_knight_hair01"});

    // The bow is asked for first but arrives last. The wand has taken the same bone by then and
    // must keep it.
    content.Faults().Hold("character/item/RecruitBow");
    pc->BattleModel()->EquipItemBone("RecruitBow", 1, eCacheBoneType::Weapon_R);
    pc->BattleModel()->EquipItemBone("RecruitWand", 2, eCacheBoneType::Weapon_R);
    run.Run(0.2);
    content.Faults().LetGo("character/item/RecruitBow");
    EXPECT_EQ(Watch(), Pictures{"RecruitWand pc_knight_body pc_knight_face01 pc_knight_hair01"});
    // The scale confirms whose model is on the bone: the wand was equipped with 2, the bow with 1.
    EXPECT_EQ(pc->BattleModel()->GetEquipModel(eCacheBoneType::Weapon_R)->LocalScale().x, 2);
}

TEST_F(AppearanceTest, AnotherPlayerWearsWhatTheServerTells) {
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight));
    // The packet lists the complete equipment and not a difference: naming only the armour also
    // takes away sword and shield.
    pc->ApplyChangedInfo({.flag = eUserActorDirtyFlag::ChangedEquipItem,
                          .changedEquipItemPacket = {SampleCharacters::Worn(Leather, eEquipSlotType::Armor)}});
    EXPECT_EQ(Watch().back(), "pc_knight_face01 pc_knight_hair01 pc_knight_leather");
    EXPECT_TRUE(pc->IsBareHands());

    // The armour outlasts the change of class and is shown in the wizard's version.
    pc->ApplyChangedInfo({.flag = eUserActorDirtyFlag::ChangeClass, .changedCharTableId = 6});
    EXPECT_EQ(Watch().back(), "pc_wizard_face01 pc_wizard_hair01 pc_wizard_leather");
    EXPECT_TRUE(Clip(pc, "pc_wizard_wait")->enabled);
    EXPECT_FALSE(pc->ClassChange(1001));
}

// Equipping the changed item asks for the script Other, which cannot be loaded. The weapon stays
// unseen while the request is pending, then appears although it failed, and the knight's own
// script remains in use.
TEST_F(AppearanceTest, TheOwnWeaponsWaitForTheirScriptEvenIfThatFails) {
    ChangeTable("CharacterBase", R"("ActionScriptEx": "Knight")", R"("ActionScriptEx": "Other")");
    ChangeTable("ItemData", R"("ItemType": "OneHandSword", "ItemViewType": 99)",
                R"("ItemType": "Bow", "ItemViewType": 99)");
    ActorSyncPacket actor = Mine(characters.Actor(Knight));
    actor.otherEquipItemPacket.clear();
    Ref<ZoneCharacterPC> pc = Stand(actor);
    // Held back only after the character stands, so that its first script has already been loaded.
    content.Faults().Hold("data/");
    pc->EquipVisualItem(122, true);
    EXPECT_FALSE(pc->CheckReLoadActionData(true));
    EXPECT_EQ(Watch(), Pictures{"pc_knight_body pc_knight_face01 pc_knight_hair01"});
    content.Faults().LetGo("data/");
    EXPECT_EQ(Watch().back(), "WolfFang pc_knight_body pc_knight_face01 pc_knight_hair01");
    EXPECT_THAT(Logged(), HasSubstr("Other_Binary.bytes"));
    EXPECT_EQ(pc->BattleControl()->GetActionData()->scriptFileName, "Knight");
}

TEST_F(AppearanceTest, AFormWithoutAHeadIsShownAndPlaysItsOwnScript) {
    AddMorph();
    ActorSyncPacket actor = characters.Actor(Knight);
    // The form comes from a buff that is already in the spawn packet, so the knight must not
    // appear first.
    actor.buffList = {BuffPacket{.morphGroupId = 7}};
    Ref<ZoneCharacterPC> pc = Stand(actor);
    EXPECT_EQ(Seen(), "mn_wild_wolf_body");

    pc->Morph(0, eCharacterClass::Knight, true);
    EXPECT_EQ(Watch(), (Pictures{"mn_wild_wolf_body", Whole}));
    EXPECT_TRUE(Clip(pc, "pc_knight_wait")->enabled);

    SampleCharacters::Play(*pc, "Critical5");
    // The form starts in the middle of a motion. It must drop Critical5 and wait with the wolf's
    // own clip, and the equipment message that follows must not bring the weapons back.
    pc->Morph(7, eCharacterClass::Knight, true);
    pc->ApplyChangedInfo({.flag = eUserActorDirtyFlag::ChangedEquipItem});
    EXPECT_EQ(Watch().back(), "mn_wild_wolf_body");
    EXPECT_EQ(Playing(pc), "WAIT");
    EXPECT_TRUE(Clip(pc, "mn_wild_wolf_wait")->enabled);
}

TEST_F(AppearanceTest, AFormThatBeganOnTheWayIsSeenInTheNextZone) {
    AddMorph();
    ActorSyncPacket actor = Mine(characters.Actor(Knight));
    Ref<ZoneCharacterPC> pc = Stand(actor);
    actor.buffList = {BuffPacket{.morphGroupId = 7}};
    // The form follows the buff list of the packet on an existing character, in both directions:
    // the wolf appears with the buff, and the knight returns once the list is empty.
    pc->InitBattleInfo(actor, false);
    EXPECT_EQ(Watch().back(), "mn_wild_wolf_body");
    actor.buffList.clear();
    pc->InitBattleInfo(actor, false);
    EXPECT_EQ(Watch().back(), Whole);
}

// One piece of broken content: the file at address is overwritten with bytes, then seen is the
// expected picture and logged a part of the expected message.
struct Damage {
    const char* address;
    const char* bytes;
    const char* seen;
    const char* logged;
};

// GoogleTest finds this by its name and prints the address for a failing case instead of the raw
// bytes of the struct.
void PrintTo(const Damage& damage, std::ostream* out) {
    *out << damage.address;
}

class DamagedAppearanceTest : public AppearanceTest, public testing::WithParamInterface<Damage> {};

TEST_P(DamagedAppearanceTest, TheCharacterStandsThereAndTheLogTellsWhy) {
    // Overwritten before the character is spawned, so that loading meets the damage.
    Write(GetParam().address, GetParam().bytes);
    Ref<ZoneCharacterPC> pc = Stand(Mine(characters.Actor(Knight)));
    // Aiming, battle state, walking and an attack all run on whatever could be built, since a
    // missing part must not break later actions.
    pc->AimOn(true);
    pc->SetBattleState(eBattleState::Battle);
    pc->AnimateMove(1);
    SampleCharacters::Play(*pc, "Attack1");
    run.Run(1.5);
    EXPECT_EQ(Seen(), GetParam().seen);
    std::string logged = Logged();
    EXPECT_THAT(logged, HasSubstr(GetParam().logged));
    // Over 1.5 seconds of frames, fewer than five lines means that the fault is not reported again
    // in each frame.
    EXPECT_LT(std::ranges::count(logged, '\n'), 5) << logged;
    pc->Despawn(0.5f);
    run.Run(1);
    // Even an incomplete character must leave no models behind after its despawn of half a second.
    EXPECT_EQ(Bodies() + Heads(), 0u);
}

// The damage decides how much is lost. A bad script or clip leaves the look intact, a bad hair or
// sword removes just that part, and a bad body leaves the box. A body without the weapon bone is
// shown with its head but without weapons.
const Damage Damages[] = {
    {"data/actiondata/Knight_Binary.bytes", "", Whole, "action script Knight"},
    {"character/pc/knight/Animation/pc_knight_wait.anim", "", Whole, "pc_knight_wait.anim"},
    {"character/pc/knight/Animation/pc_knight_attack1.anim", "JUMP from=Art/Body/Knight.glb", Whole, "no clip JUMP"},
    {"character/hair/pc_knight_hair01.prefab", "", "RecruitShield RecruitSword pc_knight_body pc_knight_face01",
     "hair01"},
    {"character/hair/pc_knight_hair01.prefab",
     "pc_knight_hair01 use=Art/Piece/pc_knight_hair01.glb HairModel bonsNames=Horn", Whole, "lacks the bone Horn"},
    {"character/item/RecruitSword.prefab", "", "RecruitShield pc_knight_body pc_knight_face01 pc_knight_hair01",
     "RecruitSword"},
    {"character/pc/knight/pc_knight_body.prefab", "", "(box)", "pc_knight_body"},
    {"Art/Piece/pc_knight_body.glb", "glTF", "(box)", "pc_knight_body.glb"},
    {"character/pc/knight/pc_knight_body.prefab", "slime use=Art/Monster/Slime.glb",
     "pc_knight_face01 pc_knight_hair01 slime", "lacks the bone Weapon_Bone_R"},
};
// The first argument, a prefix for the test names, is left out on purpose; the comma has to stay.
INSTANTIATE_TEST_SUITE_P(, DamagedAppearanceTest, testing::ValuesIn(Damages));

TEST_F(AppearanceTest, ArmourThatCannotBeLoadedLeavesTheClassItsOwnBody) {
    Write("character/pc/knight/pc_knight_leather.prefab", "");
    ActorSyncPacket actor = characters.Actor(Knight);
    // Added to the equipment already in the packet, so the recruit's sword and shield are still
    // expected beside the fallback body.
    actor.otherEquipItemPacket.push_back(SampleCharacters::Worn(Leather, eEquipSlotType::Armor));
    Stand(actor);
    EXPECT_EQ(Seen(), Whole);
    EXPECT_THAT(Logged(), HasSubstr("pc_knight_leather"));
}

TEST_F(AppearanceTest, CharactersOfAKindShareTheirMeshes) {
    Ref<ZoneCharacterPC> first = Stand(characters.Actor(Knight));
    Ref<ZoneCharacterPC> second = Stand(characters.Actor(Knight));
    // Compares the mesh assets themselves: a second character must not get a copy of its own.
    EXPECT_EQ(first->Model()->MainSMR()->GetMesh(), second->Model()->MainSMR()->GetMesh());
}

TEST_F(AppearanceTest, AFaceCanBecomeAPartOfTheBody) {
    constexpr int32_t Skin = 0x7A4A2EFF;
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight, {1, Skin}));
    SkinnedRenderer& body = *pc->Model()->MainSMR();
    SkinnedRenderer& face = *pc->Face()->Object().Find<SkinnedRenderer>();
    Asset<SkinnedMesh> faceMesh = face.GetMesh();
    // Taken before combining, so that this number is afterwards the index of the first part that
    // came from the face.
    size_t bodyParts = body.materials.size();
    pc->Model()->CombineMesh(body, face);
    run.Step();
    EXPECT_EQ(Seen(), "RecruitShield RecruitSword pc_knight_body pc_knight_hair01");
    EXPECT_EQ(body.materials.at(bodyParts)->name, "skin");
    EXPECT_EQ(body.PartOverrides(bodyParts).GetColor("_BaseColor"), IntToColor(Skin));
    EXPECT_EQ(body.GetMesh()->parts.at(bodyParts).count, faceMesh->parts[0].count);
    // The bones of the face are appended to those of the body, and the last of them must be the
    // head.
    EXPECT_EQ(body.bones.back()->Name(), "Bip001 Head");
    EXPECT_EQ(body.GetMesh()->Reaches().back(), faceMesh->Reaches().back()) << "it hangs on other bones";

    SampleCharacters::Play(*pc, "DEAD");
    // The effect may swap the materials for a while. Ending it must also restore the part that was
    // added by combining, not just those the body began with.
    pc->BattleModel()->SetFX(MaterialFXType::Stone);
    run.Run(1);
    pc->BattleModel()->SetFX(MaterialFXType::None);
    EXPECT_EQ(body.materials.at(bodyParts)->name, "skin");
}

TEST_F(AppearanceTest, AWindowMayShowACharacterInAnotherModel) {
    constexpr int32_t GreenSlime = 11001;
    Ref<ZoneCharacterView> view = SceneObject::Create("View")->Add<ZoneCharacterView>();
    view->ModelSpawn(Knight, GreenSlime);
    run.Run(1);
    EXPECT_EQ(view->Model()->ModelID(), GreenSlime);
    EXPECT_TRUE(view->Model()->Object().IsActive() && view->Model()->Object().Get<Animator>());
    // The same view is used again: spawning the knight after the slime must leave a character that
    // plays its waiting motion.
    view->Spawn(Knight);
    run.Run(1);
    EXPECT_EQ(Playing(view), "WAIT");
}

TEST_F(AppearanceTest, ARiderTakesTheSaddleUnlessHeThinksBetterOfIt) {
    // The saddle lies 1 above its parent, which is the height the rider is checked for below.
    Write("Mount", "Ride\n  wolf use=Art/Monster/Wolf.glb RideModel saddleTrans=saddle\n    saddle position=0,1,0");
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight));
    Ref<RideModel> mount = content.Instantiate("Mount").Wait()->Find<RideModel>();
    Ref<BattleCharacterModel> rider = pc->BattleModel();
    rider->PlayRideAnimation(mount, Noting("too early"));
    // Dismounting before the next frame cancels the ride, so the first callback must not run.
    // Happened() would otherwise contain more than the one note.
    rider->UnRide(pc->Object());
    run.Step();
    rider->PlayRideAnimation(mount, Noting("seated"));
    run.Step();
    EXPECT_EQ(Happened(), "seated");
    EXPECT_TRUE(pc->IsRide() && mount->Object().IsWithin(pc->Object()));
    EXPECT_EQ(rider->Object().Position().y, 1);

    rider->UnRide(pc->Object());
    EXPECT_FALSE(pc->IsRide());
    // Getting off also takes back the height of the saddle; the rider must not stay in the air.
    EXPECT_EQ(rider->Object().Position().y, 0);
}

}
}
