// Plays the game by itself, from a first start into the zone, and writes a picture of each stage.

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "client/core/Client.h"
#include "client/startup/StartGame.h"
#include "demo/tools/Album.h"
#include "demo/tools/MissingTexts.h"
#include "demo/tools/Newcomer.h"
#include "demo/tools/SampleServers.h"
#include "engine/Engine.h"
#include "engine/base/CommandLine.h"
#include "engine/ui/Slider.h"

using namespace vanta;

namespace {

// That of a device on which the game has never run. It goes with the tour.
struct NewHome {
    std::string path = std::filesystem::temp_directory_path() / "vanta_XXXXXX";

    NewHome() {
        if (!mkdtemp(path.data())) throw std::runtime_error("no folder can be made: " + path);
    }
    ~NewHome() { std::filesystem::remove_all(path); }
};

class Tour {
public:
    Tour(std::string folder, SteppedRun& run) : _album(std::move(folder), run), _player(run) {}

    void Start() {
        StartGame();
        _player.Await("obj_nimrow");
        Reach("intro", 1.5);
        _player.Await("obj_gamerating");
        Reach("rating", 1);
        _player.Push("btn_ok");
        _player.Await("half of the download", [] {
            Ref<SceneObject> gauge = SceneObject::FindActive("obj_downloadSliderTotal");
            return gauge && gauge->Get<Slider>()->Value() > 0.5f;
        });
        Reach("download", 0);
    }

    void SignIn() {
        _player.AwaitLogin();
        Reach("login", 2);
        _player.Push("btn_severlist");
        _player.Await("btnJoinServer");
        Reach("server-list", 0.2);
        _player.ChooseCard("obj_servercontent", 1);
        _player.Push("btn_lobby");
        _player.AwaitCreation();
        Expect("the chosen server", Client::Account().ServerName() == "Dusk");
        Reach("lobby", 1);
    }

    void CreateCharacter() {
        _player.ChooseClass(eCharacterClass::Archer);
        Reach("creation", 0);
        _player.OpenLooks();
        _player.ChooseCard("gridFace", 1);
        _player.Push("toggle_face_1");
        _player.Push("toggleHair");
        _player.ChooseCard("gridHair", 1);
        _player.Push("toggle_hair_3");
        Reach("customising", 0.2);
        _player.TypeName("Rowan");
        Reach("naming", 0.2);
        _player.ConfirmName();
        _player.AwaitSelection();
        const ProfilePacket& made = LobbyManager::Instance().currentSelectLobbyCharacter()->charProfile;
        Expect("the chosen looks", made.name == "Rowan" && made.charCustom.faceId == 1 && made.charCustom.hairId == 1);
    }

    void EnterZone() {
        _player.AddCharacter();
        _player.Create(eCharacterClass::Knight, "Aldric");
        _player.TouchStage(1);
        Reach("selection", 3.5);
        _player.Push("btnJoin");
        _player.Await("img_progress");
        Reach("entry", 1);
        _player.AwaitZone();
        Expect("the touched character", Client::Account().CurrentSelectCharacter()->name == "Rowan");
        Reach("zone", 1.5);
    }

private:
    static void Expect(const std::string& what, bool isSo) {
        if (!isSo) throw std::runtime_error("this is not " + what);
    }

    void Reach(const char* stage, double secondsToLook) {
        if (secondsToLook > 0) _player.Wait(secondsToLook);
        _album.Take(stage);
        std::printf("stage %s ok\n", stage);
        std::fflush(stdout);
    }

    Album _album;
    Newcomer _player;
};

}

int main(int count, char** arguments) try {
    std::string folder;
    Engine::Settings settings{.title = "Tour", .content = {}, .silent = true};
    CommandLine line("tour", "Plays the game by itself, without a display. Fails if the log has warnings.");
    line.Add("FOLDER", "where the picture of each stage goes", folder);
    line.Add("--language NAME", "English or Korean; Korean by default", ClientSettings::Instance().language);
    line.AddSize(settings.width, settings.height);
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;
    if (!Files::CreateFolder(folder)) return 1;

    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    NewHome home;
    Folders::Set({.writable = home.path, .shipped = "client/resources"});
    SampleServers servers;
    settings.webContent = servers.gateway.ContentAddress();
    settings.home = home.path;
    Engine engine(settings);
    Complaints complaints;
    MissingTexts missingTexts;
    SteppedRun run;

    Tour tour(folder, run);
    tour.Start();
    tour.SignIn();
    tour.CreateCharacter();
    tour.EnterZone();
    return complaints.ExitCode();
} catch (const std::exception& failure) {
    Log::Error(failure.what());
    return 1;
}
