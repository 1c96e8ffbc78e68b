// Each class in a blow and a skill; a drop and a new level; the lord of the ruin, death and the return to life.

#include <cmath>
#include <iterator>
#include <optional>
#include <string>
#include <vector>

#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/server/Travel.h"
#include "demo/tools/SampleCharacters.h"
#include "demo/tools/tour/Chapters.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/Format.h"
#include "engine/base/Unicode.h"
#include "engine/world/Camera.h"

namespace vanta {
namespace {

constexpr int32_t TourSlime = 1001;
constexpr int32_t Village = 1;
constexpr Vector2 BeforeTheOverlord{124, 126};

ZonePlayer& Fighter() {
    return ZonePlayer::Instance();
}

// Those that the server plays have ids below 0.
demo::Player& FighterOnServer(Guide& guide) {
    return std::prev(guide.server.players.end())->second;
}

// Where no button is in the way.
bool IsWithinReach(const ZoneBattleCharacter& other) {
    Vector3 seen = Camera::Main()->WorldToViewport(other.Object().Position());
    return std::abs(seen.x - 0.5f) < 0.25f && std::abs(seen.y - 0.5f) < 0.3f;
}

std::vector<Ref<ZoneBattleCharacter>> Slimes() {
    std::vector<Ref<ZoneBattleCharacter>> slimes;
    for (const auto& [zid, zcc] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
        if (zcc->CompareTableId(TourSlime) && !zcc->Dead() && IsWithinReach(*zcc)) slimes.push_back(zcc);
    }
    return slimes;
}

bool HasPrey() {
    return Fighter().curEnemy() && Fighter().curEnemy()->IsMonster();
}

// They walk about, and what others have left may lie before one of them; a hit may keep the character from picking that
// up. The attack button finds those that are far off.
void TouchSlime(Guide& guide) {
    for (size_t attempt = 0; attempt < 100 && !HasPrey(); ++attempt) {
        std::vector<Ref<ZoneBattleCharacter>> slimes = Slimes();
        if (slimes.empty()) {
            guide.Tap(Guide::Sees("btn_interaction") ? "btn_interaction" : "btn_attack");
        } else {
            const ZoneBattleCharacter& slime = *slimes[attempt % slimes.size()];
            guide.Tap(Guide::OnScreen(slime.Object().Position() + Vector3{0, 0.4f, 0}));
        }
        guide.Wait(0.3);
    }
    Guide::Expect("the slime is the target", HasPrey());
}

// Just after its first blow or shot, if it has one.
void ReachAction(Guide& guide, std::string_view stage) {
    const std::optional<demo::SkillUse>& skill = FighterOnServer(guide).Body().skill;
    guide.Await("the action", [&] { return skill.has_value(); });
    size_t events = skill->events.size();
    if (events > 0) guide.Await("the blow", [&] { return !skill || skill->events.size() < events; });
    guide.Reach(stage, events > 0 ? 0.15 : 0.6);
}

// A second push on the button ends the attack.
void Strike(Guide& guide) {
    const std::optional<demo::SkillUse>& skill = FighterOnServer(guide).Body().skill;
    for (int attempt = 0; attempt < 20 && !skill; ++attempt) {
        TouchSlime(guide);
        guide.Push("btn_attack");
        guide.Await("a blow or a rest", [&] { return skill || Fighter().IsWaitState(); });
    }
}

// There are no quick slots yet. A target that dies first takes the skill along.
void UseSkill(Guide& guide, int32_t skillId) {
    auto isUsed = [&] {
        const std::optional<demo::SkillUse>& skill = FighterOnServer(guide).Body().skill;
        return skill && skill->skill->SkillId == skillId;
    };
    for (int attempt = 0; attempt < 20 && !isUsed(); ++attempt) {
        TouchSlime(guide);
        Fighter().UseActiveSkill(skillId);
        guide.Await("the skill or a death", [&] { return isUsed() || !HasPrey(); });
    }
}

void ShowClass(Guide& guide, int slot) {
    guide.TouchStage(slot);
    guide.Wait(2);
    guide.EnterZone();
    // One that is done would let the character fight on by itself.
    FighterOnServer(guide).Hero().quests.quests.Clear();
    int32_t classId = FighterOnServer(guide).Body().body->Id;
    std::string name = ToLower(EnumName(static_cast<eCharacterClass>(classId)));
    Strike(guide);
    ReachAction(guide, name + "-blow");
    for (int i = 1; i <= 4; ++i) {
        DeclineOffer(guide);
        UseSkill(guide, SampleCharacters::SkillOf(classId, i));
        ReachAction(guide, Format("{0}-skill-{1}", name, i));
        guide.Wait(1.2);
    }
}

void MeetTheOverlord(Guide& guide) {
    guide.TouchStage(1);
    guide.Wait(2);
    // It is a long way.
    demo::Player& player = FighterOnServer(guide);
    demo::KeepPlace(player.Household().characters.front(), {Village, BeforeTheOverlord});
    guide.EnterZone();
    guide.Reach("overlord", 1);
    guide.Await("death", [] { return Fighter().PC()->Dead(); }, 120);
    guide.Reach("death", 1);
    guide.Await("btn_respawn");
    guide.Reach("fallen", 3);
    guide.Push("btn_respawn");
    guide.Await("life", [] { return !Fighter().PC()->Dead(); });
    guide.Reach("life", 2);
}

const Tour fight(
    "fight",
    [](Guide& guide) {
        guide.AwaitSelection();
        for (int slot = 1; slot <= 6; ++slot) {
            ShowClass(guide, slot);
            guide.ReturnToLobby();
        }
        MeetTheOverlord(guide);
    },
    Tour::Begin::InLobby, "fighters");

}
}
