// What a guild has: its skills, which members pay for, and its hall, until the rent runs out.

#include "client/features/guild/GuildManager.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "demo/tools/tour/Tour.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/world/Camera.h"

namespace vanta {
namespace {

constexpr int VillageZone = 1;
constexpr int GuildZone = 2;
constexpr int32_t Steward = 2017;

// Gives the server's own record and not a copy, so what is written to it takes effect there. The
// player must be in a guild, as the result of the search is not checked.
demo::GuildRecord& Evenfall(Guide& guide) {
    return *guide.server.realm.guilds.Find(guide.ServerPlayer().Hero().guild.id);
}

// The menu is used only if the window is not open yet, so that this works both from the zone and
// from another tab.
void OpenGuildTab(Guide& guide, const std::string& tab) {
    if (!UIManager::Instance().GetActiveUI<UIGuildWindow>()) {
        guide.OpenFromMenu("Guild");
    }
    guide.Push(tab);
    guide.Wait(0.5);
}

// Of the attack skills. They are numbered from 1, and their places from 0.
void TakeStep(Guide& guide, int skill, std::string_view stage) {
    // Skill 6 is thus found at obj_guildskill5.
    guide.Push(Format("obj_guildskill{0}", skill - 1));
    guide.Push("btn_passiveskilladdorenchant");
    // Without a name for the stage, the question is answered at once and no picture is taken of
    // it.
    if (!stage.empty()) guide.Reach(stage, 0.3);
    guide.Push("btn_yes");
}

int LevelOf(int skill) {
    return GuildManager::Instance().Skills().LevelOf(skill);
}

// Takes skill 6 to level 1 by learning, to level 2 by an enchantment that succeeds, and then
// through one that fails and leaves it at 2.
void LearnSkills(Guide& guide) {
    OpenGuildTab(guide, "tgl_topbar_skill");
    guide.Reach("skills", 0.5);
    TakeStep(guide, 6, "learn");
    guide.Await("the new skill", [] { return LevelOf(6) == 1; });
    guide.Reach("learned", 1);

    // The dice are set before the step, because pushing the button of consent is what leads to the
    // roll. 0 makes the enchantment succeed, and 0.9999 further down makes it fail.
    guide.server.dice.Preset({0});
    TakeStep(guide, 6, "enchant");
    guide.Await("obj_passiveskill_enchantsuccess");
    guide.Reach("shines", 0.4);
    guide.Reach("stronger", 2);
    guide.Push("btn_passiveskill_enchantresultclose");
    // Success is checked in the client's data as well, not only by what the window shows.
    Guide::Expect("the skill has its next level", LevelOf(6) == 2);

    guide.server.dice.Preset({0.9999});
    TakeStep(guide, 6, {});
    guide.Await("obj_passiveskill_enchantfailed");
    guide.Reach("failed", 1.5);
    guide.Push("btn_passiveskill_enchantfailedclose");
    Guide::Expect("the skill has kept its level", LevelOf(6) == 2);
    guide.Push("tgl_skillmenudefence");
    guide.Reach("defence", 0.5);
}

// Rents for one term and adds another. That the hall can be entered is the sign that the first
// payment went through; extending before that would find nothing to extend.
void RentHall(Guide& guide) {
    OpenGuildTab(guide, "tgl_topbar_place");
    guide.Reach("no-hall", 0.5);
    guide.Push("btn_place_rent");
    guide.Reach("rent", 0.3);
    guide.Push("btn_yes");
    guide.Await("btn_place_enter");
    guide.Reach("rented", 3);
    guide.Push("btn_place_extend");
    guide.Reach("extend", 0.3);
    guide.Push("btn_yes");
    // A limit below the full length is used, because the rent runs on while the tour waits.
    guide.Await("two terms", [] { return GuildManager::Instance().PlaceRentLeft() > TimeSpan::FromDays(13); });
    guide.Reach("extended", 0.5);
}

// The hall from its court, without the interface. At half its size this is Art/Portrait_RuntimeLoad/GuildHall.png.
Picture PortrayHall() {
    constexpr Vector3 From{-15, 5.5f, -7};
    constexpr Vector3 At{3, 2.6f, 6};
    SceneObject& stand = *SceneObject::Create("portrait");
    stand.SetPosition(From);
    // The direction is the difference of the two points, here 18, -2.9 and 13: the camera looks
    // slightly down.
    stand.SetRotation(Quaternion::Look(At - From));
    Ref<Camera> camera = stand.Add<Camera>();
    camera->fieldOfView = 42;
    // The camera gets a target of its own, so the picture has this size whatever the size of the
    // screen.
    camera->target = std::make_shared<RenderTexture>(1920, 1280);
    camera->Draw();
    // The picture is read before the stand is destroyed, since the camera and its target go with
    // it.
    Picture picture = GraphicsDevice::Instance().Read(*camera->target);
    stand.Destroy();
    return picture;
}

// Has to run while the character is inside the hall, for the end of the rent is what sends it back
// to the village.
void SpendRent(Guide& guide) {
    OpenGuildTab(guide, "tgl_topbar_place");
    // Only the server's record is changed here. The client learns of the new end by the request
    // for the guild's info that follows; without it, the window would go on showing the old time.
    Evenfall(guide).rentEnd = guide.server.now + TimeSpan::FromSeconds(5);
    GuildManager::SendGuildInfo();
    guide.Reach("last-seconds", 1);
    guide.Await("btn_place_rent");
    guide.Reach("over", 0.1);
    guide.AwaitArrival(VillageZone);
    guide.Reach("sent-home", 0.5);
}

// Needs the rent to be over and the character back in the village: the hall is rented afresh, and
// the steward is looked for among the characters there.
void FollowSteward(Guide& guide) {
    OpenGuildTab(guide, "tgl_topbar_place");
    guide.Push("btn_place_rent");
    guide.Push("btn_yes");
    guide.Await("btn_place_enter");
    // The guild's window is closed before the steward is touched.
    guide.Hit(Key::Escape);
    guide.Wait(0.5);
    ZonePlayer::Instance().Picking(&Guide::FindCharacter(Steward));
    guide.Await("btn_yes");
    guide.Reach("steward", 0.5);
    guide.Push("btn_yes");
    guide.AwaitArrival(GuildZone);
    guide.Reach("by-steward", 0.5);
}

// The order matters: the hall must be rented before it is entered, its portrait is taken while the
// character stands in it, and only then does the rent run out.
const Tour guildSkills(
    "guildskills",
    [](Guide& guide) {
        LearnSkills(guide);
        RentHall(guide);
        guide.Push("btn_place_enter");
        guide.Reach("enter", 0.3);
        guide.Push("btn_yes");
        guide.AwaitArrival(GuildZone);
        guide.Reach("inside", 0.5);
        guide.Keep("portrait", PortrayHall());
        SpendRent(guide);
        FollowSteward(guide);
    },
    Tour::Begin::InZone);

}
}
