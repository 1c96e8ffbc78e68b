// From a first start to the veteran, and with a character of one's own into the zone.

#include "client/core/Client.h"
#include "client/startup/StartGame.h"
#include "client/startup/login/UITOS.h"
#include "client/ui/UIManager.h"
#include "demo/tools/tour/Tour.h"
#include "engine/ui/Slider.h"

namespace vanta {
namespace {

void Launch(Guide& guide) {
    StartGame();
    guide.Await("obj_nimrow");
    guide.Reach("intro", 1.5);
    guide.Await("obj_gamerating");
    guide.Reach("rating", 1);
    guide.Push("btn_ok");
    // The gauge may not exist yet; a null result counts as not there and the waiting goes on. Past
    // 0.5 the stage follows with no delay, so that the download is still under way in it.
    guide.Await("half of the download", [] {
        Ref<SceneObject> gauge = SceneObject::FindActive("obj_downloadSliderTotal");
        return gauge && gauge->Get<Slider>()->Value() > 0.5f;
    });
    guide.Reach("download", 0);
}

// No step of the login opens them.
void ReadTerms(Guide& guide) {
    // Opened by hand over the login and closed by hand at the end, so that ChooseServer finds the
    // login as it left it.
    UIManager::Instance().ShowUI<UITOS>();
    guide.Push("toggleCheck_1");
    guide.Reach("terms");
    guide.Push("btnDetail_1");
    guide.Reach("first-term");
    guide.Push("btnTOSDetailOK");
    guide.Push("btnDetail_2");
    guide.Reach("second-term");
    guide.Push("btnTOSDetailOK");
    guide.Push("btnCheckAll");
    guide.Push("btnOK");
    guide.Reach("agreement");
    UIManager::Instance().CloseUI<UITOS>();
}

void ChooseServer(Guide& guide) {
    guide.AwaitLogin();
    guide.Reach("login", 2);
    ReadTerms(guide);
    guide.Push("btn_severlist");
    guide.Await("btnJoinServer");
    guide.Reach("server-list");
    guide.Push("toggleTab2");
    guide.Reach("own-characters");
    guide.Push("toggleTab0");
    // Cards are counted from 0, so this is the second server of the list; the check for "Dusk"
    // below relies on that order.
    guide.ChooseCard("obj_servercontent", 1);
    // Set before btn_lobby is pushed, so that the server answers with a queue. Setting it back to
    // 0 lets the player through, and without that AwaitSelection would not be reached.
    guide.server.conditions.queueLength = 128;
    guide.Push("btn_lobby");
    guide.Await("btn_waitingcancel");
    guide.Reach("queue");
    guide.server.conditions.queueLength = 0;
    guide.AwaitSelection();
    Guide::Expect("the chosen server", Client::Account().ServerName() == "Dusk");
    guide.Reach("veteran", 2);
}

void CreateCharacter(Guide& guide) {
    guide.AddCharacter();
    guide.AwaitCreation();
    guide.Reach("lobby", 1);
    guide.ChooseClass(eCharacterClass::Archer);
    guide.Reach("creation", 0);
    guide.OpenLooks();
    // Index 1 is the second face, and the same goes for the hair below. These choices come back as
    // faceId 1 and hairId 1 in the check at the end.
    guide.ChooseCard("gridFace", 1);
    guide.Push("toggle_face_1");
    guide.Push("toggleHair");
    guide.ChooseCard("gridHair", 1);
    guide.Push("toggle_hair_3");
    guide.Reach("customising");
    guide.TypeName("Rowan");
    guide.Reach("naming");
    guide.ConfirmName();
    guide.AwaitSelection();
    // Reads the character that the lobby has selected after the creation, so the check covers what
    // came back and not what was typed.
    const ProfilePacket& made = LobbyManager::Instance().currentSelectLobbyCharacter()->charProfile;
    Guide::Expect("the chosen looks",
                  made.name == "Rowan" && made.charCustom.faceId == 1 && made.charCustom.hairId == 1);
}

// Makes a second character, Edric, and then touches the place of the first. Had the touch no
// effect, the newest might be the one to enter; the check for "Rowan" tells them apart, so
// CreateCharacter has to run before.
void EnterZone(Guide& guide) {
    guide.AddCharacter();
    guide.Create(eCharacterClass::Knight, "Edric");
    guide.TouchStage(2);
    guide.Reach("selection", 3.5);
    guide.Push("btnJoin");
    // The loading screen is awaited first, so that its stage is taken before the zone has replaced
    // it.
    guide.Await("img_progress");
    guide.Reach("entry", 1);
    guide.AwaitZone();
    Guide::Expect("the touched character", Client::Account().CurrentSelectCharacter()->name == "Rowan");
    guide.Reach("zone", 1.5);
}

const Tour start(
    "start",
    [](Guide& guide) {
        // Each step starts from the screen that the one before has left: the login after the
        // download, the selection after the queue, and the zone at the end.
        Launch(guide);
        ChooseServer(guide);
        CreateCharacter(guide);
        EnterZone(guide);
    },
    Tour::Begin::Anew);

}
}
