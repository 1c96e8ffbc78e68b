/*
 * Checks that characters in a zone keep exactly one nameplate of their own, from appearing through
 * death and return to disappearing. Characters are summoned directly or come and go by sync events
 * from the game server, and the tests then inspect the plates on the billboard canvas. The
 * ownership check runs after the risky steps: characters leaving while plates load, moves of the
 * picking frame, changes of zone. Position, drawing order, name colour and health are checked
 * along the way.
 */
#include "client/core/util/ServerTime.h"
#include "client/features/hud/nameplates/UINameplatePC.h"
#include "client/features/hud/nameplates/UINameplatePicking.h"
#include "client/ui/UIManager.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

constexpr int32_t Knight = 1;
constexpr int32_t Other = 90001;

class PlatesTest : public PlayWorld {
protected:
    // East is along x, so a negative distance puts the character on the other side of the player.
    Ref<ZoneBattleCharacter> Meet(float east, int32_t zid = Other) {
        return Summon(Knight, Hero().Position() + Vector3{east, 0, 0}, zid);
    }
    // Sets the type on the copy inside the event, so one packet can serve for appearing and
    // disappearing. The event travels through the game server, so callers wait before they look.
    void Tell(const ActorSyncPacket& actor, eActionSyncType type) {
        SC_SyncEvent event;
        event.actorSyncList = {actor};
        event.actorSyncList[0].actionSyncType = type;
        servers->game.Notify(event);
    }
    // By default it has the same zid as Meet, so that an event with it concerns the character
    // already met.
    ActorSyncPacket Stranger(int32_t zid = Other) { return Appearing(Knight, Hero().Position(), zid); }

    // Plates given back must not be among these, as they have no character and ExpectOwners would
    // fail on them.
    static std::vector<Ref<UINameplateBase>> Shown() {
        return UIManager::Instance().GetBillboardCanvas()->FindAll<UINameplateBase>();
    }
    // Each belongs to someone in the zone, and nobody shares one.
    static void ExpectOwners() {
        for (const Ref<UINameplateBase>& plate : Shown()) {
            // The last condition finds sharing: a character refers to one plate, so if two plates
            // claimed the same character, one would fail.
            EXPECT_TRUE(plate->ZC() && plate->ZC()->zId != 0 && plate->ZC()->Nameplate == plate);
        }
    }
    static Ref<Label> NameOf(const Ref<ZoneCharacter>& zc) { return zc->Nameplate->Element<Label>("txt_name"); }
    // Whose name is framed.
    static Ref<Label> Framed() {
        // The frame hangs below the label that it surrounds, so its parent tells whose it is. Null
        // while the frame is missing or switched off.
        Ref<UINameplatePicking> mark = UIManager::Find<UINameplatePicking>();
        return mark && mark->IsActive() ? mark->Object().Parent()->Get<Label>() : nullptr;
    }
};

TEST_F(PlatesTest, APlateStaysAboveItsCharacterForAsLongAsThatIsThere) {
    Ref<ZoneBattleCharacter> other = Meet(2);
    // The tag must be shown as plain text: at size 99 the label would be higher than 40. The
    // length tests that the name stays on one line.
    other->CharacterInfo.Name = "<size=99>" + std::string(60, 'W');
    other->Nameplate->RefreshName();
    EXPECT_EQ(NameOf(other)->Placed().Lines().size(), 1u);
    EXPECT_LT(NameOf(other)->PreferredHeight(), 40);
    EXPECT_EQ(NameOf(other)->Text(), other->GetDisplayName());

    // Plates on this canvas have positions in screen pixels, so they can be compared with the
    // projected feet.
    Vector2 feet = Me().OnScreen(other->Object().Position()).point;
    Vector3 plate = other->Nameplate->Object().Position();
    EXPECT_NEAR(plate.x, feet.x, 20);
    EXPECT_GT(plate.y, feet.y + 50);
    EXPECT_FALSE(other->Nameplate->Element("go_hp")->IsActive());

    // Keeps hold of the plate itself, because the character lets go of it on disappearing.
    Ref<UINameplateBase> own = other->Nameplate;
    other->SetDead(true);
    Me().Wait(0.1);
    EXPECT_FALSE(own->IsActive());
    // The same zid appears again, which revives the dead character and brings back the same plate.
    Tell(Stranger(), eActionSyncType::Appear);
    Me().Wait(0.1);
    EXPECT_TRUE(own->IsActive());
    Tell(Stranger(), eActionSyncType::Disappear);
    Me().Wait(0.1);
    EXPECT_FALSE(own->IsActive() || own->ZC());
    ExpectOwners();
}

TEST_F(PlatesTest, TheNearerIsDrawnOverTheFarther) {
    auto meetAhead = [&](float distance, int32_t zid) {
        // Both stand along the camera's view, so that their plates can overlap. Dropping y
        // shortens both distances by the same factor and leaves their order.
        Vector3 ahead = Camera::Main()->Object().Forward();
        return Summon(Knight, Hero().Position() + Vector3{ahead.x, 0, ahead.z} * distance, zid);
    };
    Ref<ZoneBattleCharacter> near = meetAhead(1, Other);
    Ref<ZoneBattleCharacter> far = meetAhead(6, Other + 1);
    Me().Wait(0.5);
    EXPECT_GT(near->Nameplate->Object().Order(), far->Nameplate->Object().Order());
}

TEST_F(PlatesTest, WhoLeavesOrHidesWhileThePlateLoadsHasNone) {
    // Empties the pool, so that the plates have to load and the changes below come in between.
    UIManager::Instance().RemoveUIPool<UINameplatePC>();
    size_t others = Shown().size();
    ZoneObjectManager& objects = ZoneObjectManager::Instance();
    for (int32_t zid : {Other, Other + 1, Other + 2}) objects.SpawnCharacter(Stranger(zid), false, true);
    Ref<ZoneBattleCharacter> hidden = objects.FindBattleCharacterByZid(Other + 1);
    Ref<ZoneBattleCharacter> seen = objects.FindBattleCharacterByZid(Other + 2);
    // The first leaves, the second turns invisible, and the third asks for its plate again. Only
    // the third may end up with one, hence others + 1.
    objects.DespawnCharacter(Other, 0);
    hidden->SetModelAlpha(0);
    seen->SetNameplate(true);
    Me().Wait(0.5);
    EXPECT_FALSE(hidden->Nameplate);
    EXPECT_TRUE(seen->Nameplate);
    EXPECT_EQ(Shown().size(), others + 1) << "asked for twice";
    ExpectOwners();
}

TEST_F(PlatesTest, TheFrameFollowsThePick) {
    Ref<ZoneBattleCharacter> first = Meet(2);
    Ref<ZoneBattleCharacter> second = Meet(-2, Other + 1);
    // The frame has yet to load.
    UINameplateBase::SetPickingZC(first);
    UINameplateBase::SetPickingZC(second);
    Me().Wait(0.2);
    EXPECT_EQ(Framed(), NameOf(second));
    // Death switches off the name and with it the frame, at once.
    second->SetDead(true);
    EXPECT_FALSE(Framed());
    // The frame has loaded by now, so it moves without a wait.
    UINameplateBase::SetPickingZC(first);
    EXPECT_EQ(Framed(), NameOf(first));
    // The framed character leaves the zone; its plate goes back without the frame showing on it.
    Tell(Stranger(), eActionSyncType::Disappear);
    Me().Wait(0.1);
    EXPECT_FALSE(Framed());
    UINameplateBase::SetPickingZC({});
    ExpectOwners();
}

TEST_F(PlatesTest, AKillersNameIsPurpleForATime) {
    Ref<ZoneBattleCharacter> other = Meet(2);
    constexpr Color Purple{139 / 255.0f, 0, 1};
    UserActorPacket news{.flag = eUserActorDirtyFlag::PurpleMan};
    other->CharacterInfo.SetPropensityGradeId(1);
    // The time runs out 2 seconds from now by the server's clock.
    other->CharacterInfo.SetPurple(TroskUtil::ServerTime() + TimeSpan::FromSeconds(2));
    other->Nameplate->RefreshName();
    EXPECT_EQ(NameOf(other)->GetColor(), Purple);
    // Hiding the HUD must not upset the countdown: 1 + 0.5 seconds later the name is still purple.
    // After one more second, at 2.5, it has turned red without another RefreshName.
    UIManager::Instance().ShowHUD(false);
    Me().Wait(1);
    UIManager::Instance().ShowHUD(true);
    Me().Wait(0.5);
    EXPECT_EQ(NameOf(other)->GetColor(), Purple);
    Me().Wait(1);
    EXPECT_EQ(other->Nameplate->GetNameColor(), Color(1, 64 / 255.0f, 64 / 255.0f));
}

TEST_F(PlatesTest, TheOwnPlateShowsHealthFromZoneToZoneAndNoneStaysBehind) {
    // Asks for Hero() anew each time, so it also works after a change of zone or a stay in the
    // lobby.
    auto expectHealth = [&](int32_t percent) {
        Hero().CharacterStatus.SetHP(Hero().CharacterStatus.MaxHP() * percent / 100);
        Hero().CharacterStatus.Notify();
        EXPECT_NEAR(Hero().Nameplate->Element<Image>("img_hp")->Fill(), percent / 100.0f, 0.05f);
        ExpectOwners();
    };
    expectHealth(50);
    GoToTheCave();
    Me().Wait(2);
    expectHealth(30);
    Me().ReturnToLobby();
    // In the lobby there is no zone, so not even the player's own plate may remain.
    EXPECT_TRUE(Shown().empty());
    Me().EnterZone();
    expectHealth(70);
}

}
}
