// Has the six classes, each in two looks, stand, run and strike, shows them in all their gear, and writes pictures of
// them: parade FOLDER.

#include <cstdlib>

#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "demo/tools/Album.h"
#include "demo/tools/Complaints.h"
#include "demo/tools/SampleCharacters.h"
#include "demo/tools/SampleScripts.h"
#include "engine/Engine.h"
#include "engine/base/CommandLine.h"
#include "engine/world/Camera.h"

using namespace vanta;

namespace {

constexpr int Classes = 6;
constexpr float Gap = 1.45f;

// Two rows of the same classes stand in the same places, so Take shows one and hides the other.
// The characters keep what each order has done to them, and later pictures build on it:
// LookAtCamera, for one, has to end the battle that Strike began. ShowGear comes last, as it moves
// the camera for good.
class Parade {
public:
    Parade(std::string folder, SteppedRun& run) : _album(std::move(folder), run), _run(run) {}

    // In plain clothes and their own colours; and in leather, with other faces, hair and colours.
    void Enter() {
        constexpr uint32_t Skins[] = {0x7A4A2EFF, 0xF6D5BCFF, 0xB97A50FF};
        constexpr uint32_t Hairs[] = {0xD8D8D8FF, 0xC9A15AFF, 0x2B2118FF, 0x6B4226FF, 0xA33B20FF, 0xD8D8D8FF};
        for (int i = 0; i < Classes; ++i) {
            Place(_characters.Actor(i + 1), 0, i);
            // The last two classes get pairs of their own: the first number goes 1 2 1 2 1 2 and
            // the third 1 2 1 2 2 1. The skins repeat after three classes.
            CustomPacket looks{1 + i % 2, static_cast<int32_t>(Skins[i % 3]), 1 + (i + i / 4) % 2,
                               static_cast<int32_t>(Hairs[i])};
            ActorSyncPacket actor = _characters.Actor(i + 1, looks);
            actor.otherEquipItemPacket.push_back(
                SampleCharacters::Worn(SampleCharacters::LeatherArmor, eEquipSlotType::Armor));
            Place(actor, 1, i);
        }
        _run.Run(2);
    }

    void Stand() {
        TakeBoth("standing", [](ZoneCharacterPC&) {}, 0.1);
    }

    void Run() {
        auto run = [](ZoneCharacterPC& pc) {
            Turn(pc, 130);
            SampleCharacters::SetRunning(pc, true);
        };
        TakeBoth("running", run, 0.3);
        // The first row still runs from the order above, since nothing has stopped it, and so it
        // needs only the battle state.
        Take(0, "drawing-on-the-run", [](ZoneCharacterPC& pc) { pc.SetBattleState(eBattleState::Battle); }, 0.25);
    }

    void Strike() {
        auto strike = [](ZoneCharacterPC& pc) {
            pc.SetBattleState(eBattleState::Battle);
            SampleCharacters::Play(pc, "Attack1");
        };
        TakeBoth("striking", strike, 0.42);
    }

    void Disarm() {
        auto disarm = [](ZoneCharacterPC& pc) {
            Turn(pc, 150);
            // The change names the equipment but brings none, which takes off what they wear. The
            // blow below is then struck with bare hands.
            pc.ApplyChangedInfo({.flag = eUserActorDirtyFlag::ChangedEquipItem});
        };
        Take(1, "undressed", disarm, 2);
        Take(1, "punching", [](ZoneCharacterPC& pc) { SampleCharacters::Play(pc, "BareHand2"); }, 0.3);
    }

    void LookAtCamera() {
        auto look = [](ZoneCharacterPC& pc) {
            pc.SetBattleState(eBattleState::Normal);
            Turn(pc, 225);
            // The aim has to exist before it is switched on.
            pc.CreateAim(&Camera::Main()->Object());
            pc.AimOn(true);
        };
        Take(1, "looking", look, 2);
    }

    // All ranks at once, from plain clothes at the back to the last gear in front, as the game's camera sees them.
    void ShowGear(Camera& camera) {
        for (const auto& row : _rows) {
            for (const Ref<ZoneCharacterPC>& pc : row) pc->Object().SetActive(false);
        }
        camera.fieldOfView = 27.5f;
        camera.Object().SetPosition({0, 12.2f, -21});
        camera.Object().SetRotation(Quaternion::Euler({36, 0, 0}));
        // One list for each class, which grows from rank to rank: a slot for which a rank has
        // nothing keeps what an earlier rank had. While the lists are empty, the back row gets its
        // plain clothes.
        std::vector<OtherItemPacket> gear[Classes];
        SpawnAll(gear, 0);
        int rows = 1;
        for (eItemRank rank :
             {eItemRank::Normal, eItemRank::Quality, eItemRank::Rare, eItemRank::Epic, eItemRank::Legendary}) {
            for (int i = 0; i < Classes; ++i) AddGear(static_cast<eCharacterClass>(i + 1), rank, gear[i]);
            SpawnAll(gear, rows++);
        }
        _run.Run(3);
        _album.Take("gear");
    }

private:
    using Order = void (*)(ZoneCharacterPC&);

    // The angle counts from the z axis and not from where the character faces, so that repeated
    // turns do not add up.
    static void Turn(ZoneCharacterPC& pc, float angle) { pc.SetRotation(RotateY({0, 0, 1}, angle), true); }

    void Place(ActorSyncPacket actor, int row, int place) {
        // Centres the row on 0: place 0 gets (0 - 2.5) * 1.45 = -3.625, and place 5 gets 3.625.
        // The angle then goes from about 162 to 198 degrees, so that the outer ones stand turned a
        // little.
        float x = (static_cast<float>(place) - (Classes - 1) / 2.0f) * Gap;
        actor.characterPacket.position = {{x, 0, -4}, 180 + x * 5};
        _rows[row].push_back(_characters.Spawn(actor, true));
    }

    // What is better comes first, and so is seen.
    static void AddGear(eCharacterClass type, eItemRank rank, std::vector<OtherItemPacket>& gear) {
        for (Row<ItemData> item : DataManager::Get<LoaderItemData>().GetCheatEquips(type, rank)) {
            // Within a rank the order is turned round as well: with a and b from the first rank
            // and c from the second, the list is c, b, a.
            gear.insert(gear.begin(), SampleCharacters::Worn(item->ItemId, item->EquipSlotType));
        }
    }

    void SpawnAll(const std::vector<OtherItemPacket> (&gear)[Classes], int row) {
        for (int i = 0; i < Classes; ++i) {
            ActorSyncPacket actor = _characters.Actor(i + 1);
            if (!gear[i].empty()) actor.otherEquipItemPacket = gear[i];
            float x = (static_cast<float>(i) - (Classes - 1) / 2.0f) * 2.4f;
            // Row 0 stands at z -1.5 and row 5 at -10, nearest to the camera at -21.
            actor.characterPacket.position = {{x, 0, -1.5f - 1.7f * static_cast<float>(row)}, 165};
            _characters.Spawn(actor);
        }
    }

    void TakeBoth(std::string_view name, Order order, double seconds) {
        for (int row : {0, 1}) Take(row, Format("{0}-{1}", name, row + 1), order, seconds);
    }

    // The picture is taken that many seconds after the order, and so they choose which moment of a
    // movement is seen, such as 0.42 into the blow.
    void Take(int row, std::string_view name, Order order, double seconds) {
        for (const Ref<ZoneCharacterPC>& pc : _rows[1 - row]) pc->Object().SetActive(false);
        for (const Ref<ZoneCharacterPC>& pc : _rows[row]) {
            pc->Object().SetActive(true);
            order(*pc);
        }
        _run.Run(seconds);
        _album.Take(name);
    }

    Album _album;
    SteppedRun& _run;
    SampleCharacters _characters;
    std::vector<Ref<ZoneCharacterPC>> _rows[2];
};

}

int main(int count, char** arguments) try {
    std::string folder;
    CommandLine line("parade",
                     "Has the six classes stand, run and strike, and shows their gear. Fails if the log has warnings.");
    line.Add("FOLDER", "where the pictures go", folder);
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;
    if (!Files::CreateFolder(folder)) return 1;

    // The 0 keeps a driver that is already set in the environment. This has to be done before the
    // engine starts SDL.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Engine engine({.title = "Parade", .width = 1800, .height = 680, .silent = true});
    Complaints complaints;
    GamePlatform::Replaced<FineGraphics> graphics;
    SteppedRun run;
    Parade parade(folder, run);
    ConvertActionScripts("demo/content");
    // The wait is needed, as the next lines look up objects of this scene.
    Content::Instance().LoadScene("Sample/Village.scene").Wait();
    SceneObject::FindActive("People")->Destroy();
    Ref<Camera> camera = Camera::Main();
    camera->fieldOfView = 24;
    camera->Object().SetPosition({0, 1.9f, -12.4f});
    camera->Object().SetRotation(Quaternion::Euler({5, 0, 0}));

    parade.Enter();
    parade.Stand();
    parade.Run();
    parade.Strike();
    parade.Disarm();
    parade.LookAtCamera();
    parade.ShowGear(*camera);
    return complaints.ExitCode();
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
