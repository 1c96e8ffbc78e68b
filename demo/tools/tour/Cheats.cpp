// What the client's cheats show: areas and numbers of hits, the screen without its interface, the hour, messages,
// another camera, quests, and a journey.

#include "client/combat/SkillScopeDraw.h"
#include "client/combat/action/AttackEvents.h"
#include "client/features/hud/nameplates/UIDamageTextBase.h"
#include "client/features/quests/UIScreenQuestTalkPortrait.h"
#include "client/player/ZonePlayer.h"
#include "client/tools/cheat/CheatCommand.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Runs the client's cheats by their typed names and shows what each does to the screen. Cheat
// checks that the command was accepted, so a wrong name is noticed at once. Several commands are
// switches or settings, and the tour sends them a second time to undo them before the next stage.
// The hits come first, while there is an enemy at hand, and the journey to another zone comes
// last.
void Cheat(std::string_view line) {
    Guide::Expect(line, CheatCommand::RunClientCheat(line));
}

// Only characters without a server draw the area by themselves, and nothing tells the labels of the damage.
void ShowHit(Guide& guide, ZoneCharacter& attacker, ZoneCharacter& target) {
    FrameEventAttackNormal hit;
    // A fan with a range of 4 and a scope of 120, made by hand, so that its area can be drawn
    // without waiting for a real blow.
    hit.AttackValue.scopeType = ActionConstants::eSkillScopeType::Fan;
    hit.AttackValue.attackRange = 4;
    hit.AttackValue.scopeRange = 120;
    UIDamageTextBase::Show(eCombatFloatingCondition::Critical, &target);
    guide.Wait(0.1);
    // The labels need the short wait above to come to life. The number goes to all that are live,
    // not only to the new one.
    for (Ref<UIDamageTextBase> label : Scenes::FindAllLive<UIDamageTextBase>()) label->SetDamage(128);
    SkillScopeDraw::Show(hit, attacker.Object().Position(), target.Object().Position(), attacker.Rotation());
    guide.Reach("hit", 0.1);
}

void TryHitCheats(Guide& guide) {
    Cheat("showdamage");
    Cheat("showscope");
    guide.Push("btnSearch");
    guide.Push("root");
    guide.Push("btn_attack");
    guide.Push("tapSearch");
    ZonePlayer& player = ZonePlayer::Instance();
    // Both conditions matter: the enemy is dereferenced right below, and the skill state means
    // that the hero is in the middle of a blow.
    guide.Await("a blow", [&] { return player.curEnemy() && player.currentState() == ZonePlayer::eState::Skill; });
    ShowHit(guide, *player.PC(), *player.curEnemy());
    // Ends the hunt, the action under way and the choice of target, so that no fight disturbs the
    // later stages.
    player.AutoPlay().ClearAutoPlay(false, true, true);
    player.StopPCAction();
    player.ReleaseTarget(nullptr);
    Cheat("showscope");
    Cheat("showdamage");
}

void ShowTexts(Guide& guide) {
    Cheat("noticemessage 7");
    guide.Reach("notice", 6);
    // Each name serves both as the command and as the name of its stage. The three seconds let one
    // text go before the next comes.
    for (auto cheat : {"timenow", "effectcount", "questclientprint", "clientsystemmessage"}) {
        Cheat(cheat);
        guide.Reach(cheat, 0.5);
        guide.Wait(3);
    }
    // The second call switches the clock off again, as it would otherwise stay in the later
    // pictures.
    Cheat("timenow");
    guide.Wait(3);
}

const Tour cheats(
    "cheats",
    [](Guide& guide) {
        TryHitCheats(guide);
        ShowTexts(guide);
        Cheat("cam 3");
        guide.Reach("from-near", 2);
        Cheat("hideui");
        guide.Reach("only-the-world");
        // Brings the interface back, which the portrait further down needs.
        Cheat("hideui");
        Cheat("cam 0");
        Cheat("gametime 23");
        // The light follows slowly.
        guide.Reach("late", 20);
        Cheat("questportrait 21");
        guide.AwaitWindow<UIScreenQuestTalkPortrait>();
        guide.Reach("portrait", 0.5);
        Cheat("questcomplete");
        // The first number is the zone, the same 3 that the arrival is awaited for.
        Cheat("teleportbyp 3 0 0");
        guide.AwaitArrival(3);
        guide.Reach("cave", 1);
    },
    Tour::Begin::InZone, "fighters");

}
}
