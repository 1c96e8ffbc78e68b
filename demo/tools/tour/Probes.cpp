// The test windows of developers, each on its own on an empty stage.

#include "client/data/DataManager.h"
#include "client/player/camera/CameraManager.h"
#include "client/tools/cheat/AssetAddressTester.h"
#include "client/tools/cheat/StreamingTestWindow.h"
#include "client/tools/cheat/TestGUIOptions.h"
#include "client/tools/cheat/UITestTemplate.h"
#include "demo/tools/tour/Tools.h"
#include "demo/tools/tour/Tour.h"
#include "engine/content/Content.h"

namespace vanta {
namespace {

void TryOptions(Guide& guide) {
    // The options switch between views of a camera, so one must exist and look at something before
    // they are tapped.
    CameraManager::CreateInScene(Scenes::Active()).SetTarget(SceneObject::FindActive("Knight"));
    TestGUIOptions& options = TestGUIOptions::Instance();
    guide.Wait(3);
    // The tool is found by its whole text, figures included, so the measured rate has to read
    // 30.00 by now. The wait above gives it time to settle.
    TapTool(guide, "FPS:30.00 / 60");
    TapTool(guide, "CameraView");
    guide.Reach("options", 0.3);
    TapTool(guide, "30");
    TapTool(guide, "FullShotView");
    guide.Reach("camera-view", 2);
    TapTool(guide, "QuaterView");
    TapTool(guide, "Hide");
    guide.Reach("folded", 0.2);
    // Otherwise the options would lie over the windows that follow.
    options.Object().Destroy();
}

void ListZones(Guide& guide) {
    Ref<SceneObject> window = SceneObject::Create("Zones");
    window->Add<StreamingTestWindow>();
    // The window lists zones from the tables, so the picture waits until these are loaded.
    guide.Await("the tables", [] { return DataManager::Instance().IsLoaded(); });
    guide.Reach("zones", 0.2);
    window->Destroy();
}

void LoadByAddress(Guide& guide) {
    Ref<SceneObject> object = SceneObject::Create("Addresses");
    // Inactive while it is put together, so that the tester doesn't start before it has its
    // address.
    object->SetActive(false);
    Ref<AssetAddressTester> tester = object->Add<AssetAddressTester>();
    tester->existItem1 = "character/pet/fox/pet_fox_white.prefab";
    object->SetActive(true);
    guide.Reach("copy-by-address", 1);
    guide.Wait(3);
    // The tester has to have removed its copies itself. The check comes before its object is
    // destroyed, as it would prove less afterwards.
    Guide::Expect("the copies are gone", !Guide::Sees("pet_fox_white"));
    object->Destroy();
}

// Each key sends the list to another place. The first picture shows it after a jump, the second
// while it is still moving.
void ScrollByKeys(Guide& guide) {
    Ref<SceneObject> list = Content::Instance().Instantiate("Sample/EndlessList.prefab").Wait();
    guide.Reach("list", 0.2);
    guide.Hit(Key::W);
    guide.Reach("list-at-10", 0.2);
    guide.Hit(Key::E);
    guide.Reach("list-on-its-way", 2.5);
    list->Destroy();
}

const Tour probes(
    "probes",
    [](Guide& guide) {
        // The scene must be complete before TryOptions looks for the Knight in it.
        Content::Instance().LoadScene("Sample/Probes.scene").Wait();
        TryOptions(guide);
        ListZones(guide);
        LoadByAddress(guide);
        ScrollByKeys(guide);
        UIManager::Instance().ShowUI<UITestTemplate>();
        guide.Reach("window", 0.5);
        guide.Push("some_btn");
        guide.Reach("window-pressed", 0.2);
        // Nothing closes this window from here; after the push it has to vanish by itself, within
        // the limit of 5.
        guide.Await("its end", [] { return !Guide::Sees("some_btn"); }, 5);
    },
    Tour::Begin::OnStage);

}
}
