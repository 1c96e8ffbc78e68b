// Has characters use their skills, those of players on a skeleton and those of monsters on a knight, and die. Writes
// pictures of it: skills FOLDER [CHARACTER...].

#include <cstdlib>

#include "client/combat/BattleCharacterControl.h"
#include "client/combat/ProjectileManager.h"
#include "client/combat/action/AttackEvents.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/zone/objects/ZoneCharacterNPC.h"
#include "demo/tools/Album.h"
#include "demo/tools/Complaints.h"
#include "demo/tools/SampleCharacters.h"
#include "demo/tools/SampleScripts.h"
#include "engine/Engine.h"
#include "engine/base/CommandLine.h"
#include "engine/base/Parse.h"
#include "engine/world/Camera.h"

using namespace vanta;

namespace {

constexpr int32_t Knight = 1;
constexpr int32_t Skeleton = 1004;
constexpr int32_t Boss = 1101;
// Between the two after a dash.
constexpr float Gap = 1.2f;

// Stages one character at a time around the origin. For a skill, ShowSkill places both fighters,
// reads the blows from the action's charts and lets each land when its time comes, while the album
// takes pictures at fixed shares of the action's length.
class Arena {
public:
    Arena(std::string folder, SteppedRun& run) : _album(std::move(folder), run), _run(run) {}

    // Every skill that the tables have for the character, and its death.
    void Show(int32_t characterId) {
        // A number without a row is skipped, so characters may have fewer than four skills.
        for (int32_t number : {1, 2, 3, 4}) {
            Row<SkillBaseData> skill = DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(
                SampleCharacters::SkillOf(characterId, number));
            if (skill) ShowSkill(characterId, *skill);
        }
        Ref<ZoneBattleCharacter> dying = Place(characterId, {}, 200, 0);
        _run.Run(1);
        SampleCharacters::Play(*dying, "DEAD");
        for (int32_t moment : {1, 2, 3, 4}) {
            _run.Run(0.35);
            _album.Take(Format("{0}-dies-{1}", characterId, moment));
        }
        dying->Object().Destroy();
    }

private:
    // The event still belongs to its chart, so a blow must not outlast that. Seconds count from
    // the start of the whole action, not of its chart.
    struct Blow {
        float seconds;
        const FrameEvent* event;
    };

    void ShowSkill(int32_t characterId, const SkillBaseData& skill) {
        // A range of 300 puts them 3 apart, at z -1.5 and 1.5; 50 is raised to 1.6 and 900 is cut
        // to 5.
        float distance = std::clamp(static_cast<float>(skill.SkillAttackRange) / 100, 1.6f, 5.0f);
        Ref<ZoneBattleCharacter> attacker = Place(characterId, {0, 0, -distance / 2}, 0, skill.SkillId);
        Ref<ZoneBattleCharacter> target =
            Place(SampleCharacters::IsMonster(characterId) ? Knight : Skeleton, {0, 0, distance / 2}, 180, 0);
        _run.Run(1.5);
        attacker->TargetRef.Set(target);
        int32_t code = SampleCharacters::Play(*attacker, skill.ActionName);
        std::vector<Blow> blows = BlowsOf(attacker->BattleControl()->FindActionChart(code));
        // Set by BlowsOf just above, so it must be read after that call.
        float end = _skillSeconds;
        float time = 0;
        // Shares of the action: one of 2 seconds is taken at about 0.6, 0.9, 1.2, 1.5 and 1.9
        // seconds.
        for (float moment : {0.3f, 0.45f, 0.6f, 0.75f, 0.95f}) {
            while (time < end * moment) {
                // Goes frame by frame, so a blow lands in the first frame that reaches its time.
                _run.Run(SteppedRun::Frame);
                time += static_cast<float>(SteppedRun::Frame);
                // Landing takes the blow off the list, so none lands twice.
                std::erase_if(blows, [&](const Blow& blow) {
                    if (blow.seconds > time) return false;
                    Land(*attacker, target, *blow.event);
                    return true;
                });
            }
            _album.Take(Format("{0}-{1:00}", skill.ActionName, moment * 100));
            // Counts two frames for the picture, to keep time level with the run. A blow that
            // falls due in them lands after the next frame.
            time += static_cast<float>(2 * SteppedRun::Frame);
        }
        _run.Run(1);
        attacker->Object().Destroy();
        target->Object().Destroy();
        _run.Run(0.2);
    }

    // Works on its own copy of the actor packet, which has to be complete before Spawn. A skillId
    // of 0 means that no skill is slotted, as for targets and the dying.
    Ref<ZoneBattleCharacter> Place(int32_t characterId, Vector3 position, float angle, int32_t skillId) {
        ActorSyncPacket actor = _characters.Actor(characterId);
        actor.characterPacket.position = {position, angle};
        if (skillId) actor.skillSlotPacket.push_back({skillId, 1});
        if (SampleCharacters::IsMonster(characterId)) {
            actor.otherEquipItemPacket.clear();
            return _characters.Spawn<ZoneCharacterNPC>(actor);
        }
        Ref<ZoneCharacterPC> pc = _characters.Spawn(actor);
        pc->SetBattleState(eBattleState::Battle);
        return pc;
    }

    // What a server would tell.
    std::vector<Blow> BlowsOf(const ActionChart* chart) {
        std::vector<Blow> blows;
        // Starts over for each action. Without a chart it stays 0, and ShowSkill then takes its
        // five pictures without stepping through frames.
        _skillSeconds = 0;
        // Follows the chain up to and including the chart that is marked as the end.
        for (; chart; chart = chart->ActionEnd ? nullptr : chart->NextChart) {
            for (const auto& event : chart->lstFrameEvent) {
                // A shot has to be on its way.
                float wait = event->_type == FrameEventType::CFE_AttackRange ? 0.1f : 0;
                // Times add up over the chain: after a first chart of 0.8 seconds, an event at 0.3
                // in the second lands at 1.1, a shot at 1.2.
                if (event->IsServerEvent()) blows.push_back({_skillSeconds + event->TimeSec + wait, event.get()});
            }
            _skillSeconds += chart->actionEndTime;
        }
        return blows;
    }

    static void Land(ZoneBattleCharacter& attacker, Ref<ZoneBattleCharacter> target, const FrameEvent& event) {
        Vector3 ahead = (target->Position() - attacker.Position()).Normalized();
        if (auto* move = event.As<FrameEventAttackMove>()) {
            // Stops short of the target by default: going from z -1.5 towards 1.5, it ends at 0.3.
            // MoveTargetBack ends behind the target, at 2.7, and MoveBack leads away from it.
            Vector3 end = target->Position() - ahead * Gap;
            if (move->_actDestType == ActDestType::MoveTargetBack) end = target->Position() + ahead * Gap;
            if (move->_actDestType == ActDestType::MoveBack) end = attacker.Position() - ahead * move->_moveDistance;
            attacker.BattleControl()->Act_AttackMove(target, *move, end);
        } else if (event._type == FrameEventType::CFE_AttackRange) {
            // The shot is named by attacker, action code and event index. Unlike for the blow
            // below, no push and no DAMAGE are started from here.
            ProjectileManager::Instance().SetAttackElement(attacker.zId, event._actionCode, event._frameEventIndex, 0);
        } else {
            auto* blow = event.As<FrameEventAttackNormal>();
            Vector3 pushed = attacker.BattleControl()->GetReactTargetPosition(*blow, *target, ahead);
            attacker.BattleControl()->Act_AttackEffect(*target->BattleControl(), blow, 0, pushed);
            SampleCharacters::Play(*target, "DAMAGE");
        }
    }

    Album _album;
    SteppedRun& _run;
    SampleCharacters _characters;
    // Length of the chain that BlowsOf last walked.
    float _skillSeconds = 0;
};

}

int main(int count, char** arguments) try {
    std::string folder;
    std::vector<int32_t> ids;
    CommandLine line("skills", "Has all classes and the boss use their skills. Fails if the log has warnings.");
    line.Add("FOLDER", "where the pictures go", folder);
    line.Add("[CHARACTER...]", "only these rows of CharacterBase", [&](std::string_view word) {
        std::optional<int32_t> id = Parse<int32_t>(word);
        if (id) ids.push_back(*id);
        return id.has_value();
    });
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;
    if (!Files::CreateFolder(folder)) return 1;
    if (ids.empty()) ids = {1, 2, 3, 4, 5, 6, Boss};

    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Engine engine({.title = "Skills", .width = 760, .height = 520, .silent = true});
    Complaints complaints;
    GamePlatform::Replaced<FineGraphics> graphics;
    SteppedRun run;
    Arena arena(folder, run);
    ConvertActionScripts("demo/content");
    Content::Instance().LoadScene("Sample/Village.scene").Wait();
    SceneObject::FindActive("People")->Destroy();
    Ref<Camera> camera = Camera::Main();
    camera->fieldOfView = 24;
    camera->Object().SetPosition({-10, 9.5f, -7});
    // Looks at a point 0.8 above the origin, around which every fight is placed, so one camera
    // serves all pictures.
    camera->Object().SetRotation(Quaternion::Look(Vector3{0, 0.8f, 0} - camera->Object().Position()));
    for (int32_t id : ids) arena.Show(id);
    return complaints.ExitCode();
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
