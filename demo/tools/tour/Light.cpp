// The veteran comes from the lobby into the village, and sees days, weather and effects there.

#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/player/camera/HideObjects.h"
#include "client/player/camera/SpaceTransitionField.h"
#include "client/startup/scenes/UIPopupTestProgress.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIManager.h"
#include "client/ui/popups/LockLoadingScreen.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/streaming/WeatherManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "client/zone/visual/EffectManager.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/Format.h"
#include "engine/base/Unicode.h"
#include "engine/object/Scene.h"

namespace vanta {
namespace {

// Drives one visit to the village from the push of the join button to the last walk, taking named
// pictures through the guide on the way. Most steps reach straight into the client's managers,
// since hours, material effects and the level-up effect are set off by hand here; the weather is
// set on the server and must arrive from there. The steps share the one hero, who is looked up
// anew at every use and exists only once the zone is entered. They also share the clock, camera
// and alpha, so a step that changes these puts them back or leaves a state the next one can use.
ZoneCharacterPC& Hero() {
    return *ZonePlayer::Instance().PC();
}

void OpenTheWorld(Guide& guide) {
    guide.Push("btnJoin");
    // Asked anew at every call, because the transition comes and goes: the result is null before
    // there is a camera manager and again when the transition has ended.
    auto transition = [] {
        CameraManager* camera = CameraManager::Existing();
        return camera ? camera->STF : nullptr;
    };
    // The null check has to stand first, as the wait also runs while no transition exists yet.
    guide.Await("the transition", [&] { return transition() && !transition()->IsAnimated(); });
    // Whatever is under way, it goes on.
    auto look = [&guide](std::string_view stage, double seconds) {
        // The qualified name picks the Wait inherited from Player, not the one called on the guide
        // elsewhere.
        guide.Player::Wait(seconds);
        guide.Reach(stage, 0);
    };
    // The pauses add up: the pictures fall at least 0.5, 1.2 and 1.9 seconds after the transition
    // was found standing still.
    look("lobby-picture", 0.5);
    look("it-opens", 0.7);
    look("the-world", 0.7);
    guide.AwaitZone();
    guide.Await("the play", [] { return ZonePlayer::Instance().IsReadyComplited(); });
    // Here a null transition is the sign of success: it must be gone before later steps take
    // pictures of the village.
    guide.Await("the end of the transition", [&] { return !transition(); });
    guide.Wait(2);
}

// The game opens them nowhere.
void SeeOtherTransitions(Guide& guide) {
    UIManager& windows = UIManager::Instance();
    // It is moved under the loading canvas with its local placement kept.
    windows.ShowUI<UILoadingJoinZone>()->Object().SetParent(windows.GetLoadingCanvas(), Placing::KeepLocal);
    guide.Reach("waiting-for-the-world");
    windows.CloseUI<UILoadingJoinZone>();
    windows.ShowUI<LockLoadingScreen>()->SetHide();
    guide.Reach("the-dark-dissolves", 0.7);
    guide.Wait(2);
}

// No control sets the clock, and a day is long.
void ShowHour(Guide& guide, float hour, std::string_view stage) {
    // The hour is set and applied at once, so that the picture need not wait for the light to
    // follow the clock.
    ZoneStreaming& zone = ZoneStreaming::Instance();
    zone.DebugTime(hour);
    zone.dayNight->ApplyImmediatley();
    guide.Reach(stage, 1);
}

// The hours are ordered for the two checks: the lamps must be lit at 20.5, half past eight in the
// evening, and out again at 12. Noon comes last, which leaves daylight for the weather and the
// effects.
void SeeDaysPass(Guide& guide) {
    ShowHour(guide, 6, "morning");
    ShowHour(guide, 20.5f, "dusk");
    Guide::Expect("the lamps are lit", ZoneStreaming::Instance().dayNight->IsNightObjectEnable());
    ShowHour(guide, 0, "night");
    // Until there are settings.
    VantaOptions::system.posteffect = 1;
    // The option is a plain field, so the render level is set again after each change for the
    // camera to take it up.
    CameraManager::Instance().SetRenderLevelForUI(CameraUILevel::Default);
    guide.Reach("glowing-night", 0);
    VantaOptions::system.posteffect = 0;
    CameraManager::Instance().SetRenderLevelForUI(CameraUILevel::Default);
    ShowHour(guide, 12, "noon");
    Guide::Expect("the lamps are out", !ZoneStreaming::Instance().dayNight->IsNightObjectEnable());
}

void SeeWeather(Guide& guide) {
    for (eWeatherType weather : {eWeatherType::Rain, eWeatherType::Sand, eWeatherType::None}) {
        // The weather is changed on the server, and the client's own manager is then waited for,
        // so the picture cannot come before the news has arrived. None is last in the list and
        // leaves a clear sky.
        guide.server.conditions.weather = weather;
        guide.Await("the weather", [&] { return WeatherManager::Instance().GetCurrentWeather() == weather; });
        guide.Reach(weather == eWeatherType::None ? "it-clears" : ToLower(Format("{0}", weather)), 5);
    }
}

// From near by.
void SeeMaterials(Guide& guide) {
    guide.Push("btn_camera");
    guide.Push("btn_camera");
    BattleCharacterModel& model = *Hero().BattleModel();
    // Takes the picture first and then removes the effect, so the next one starts from a plain
    // model.
    auto show = [&](std::string_view stage, double seconds) {
        guide.Reach(stage, seconds);
        model.SetFX(MaterialFXType::None);
    };
    model.SetFX(MaterialFXType::Dissolve, BattleCharacterModel::DissolveOut);
    show("dissolving", 0.3);
    model.SetFX(MaterialFXType::Stone);
    show("stone", 0.4);
    model.SetFX(MaterialFXType::Freezing);
    show("ice", 0.4);
    // Alpha is no material effect and show would not undo it; it is set back to 1 by hand.
    model.SetAlpha(0.5f);
    guide.Reach("half-clear", 0.4);
    model.SetAlpha(1);
    guide.Push("btn_camera");
    guide.Wait(1);
}

void SeeEffects(Guide& guide) {
    EffectManager::Instance().PlayCEOnAdd(ClientConst::LEVELUP_COMMON_EFFECT_ID, &Hero());
    guide.Reach("level-up", 0.6);
    // A point on the ground beside the hero, about 4.2 units away, is turned into a place on the
    // screen. The picture follows after 0.1 seconds, while the mark of the touch is fresh.
    guide.Tap(Guide::OnScreen(Hero().Position() + Vector3{3, 0, -3}));
    guide.Reach("touched", 0.1);
    guide.Wait(2);
}

// It is long, so its way along the rails is shown.
void SeeTheWay(Guide& guide) {
    // The arrival is not awaited: two seconds into the walk the picture is taken, and the walk is
    // broken off so that the next one starts from rest.
    ZonePlayer::Instance().MoveDest({60, 0, 70}, ePathfindMethod::PathFindByLinePath);
    guide.Reach("the-way", 2);
    ZonePlayer::Instance().MoveStop(true);
}

void GoBehindHouse(Guide& guide) {
    constexpr Vector3 BehindInn{1, 0, 27};
    ZonePlayer::Instance().MoveDest(BehindInn, ePathfindMethod::PathFind);
    guide.Await("the place behind the inn", [] { return Hero().Loco.IsStop(); });
    guide.Reach("a-house-opens", 2);
    // Any live HideObjects counts as the sign that the house has opened.
    Guide::Expect("the inn is open", !Scenes::FindAllLive<HideObjects>().empty());
}

// OpenTheWorld must stay first, since the others need the hero and the zone. The two walks come
// last because they take him away from where he arrived.
const Tour light("light", [](Guide& guide) {
    OpenTheWorld(guide);
    SeeOtherTransitions(guide);
    SeeMaterials(guide);
    SeeDaysPass(guide);
    SeeWeather(guide);
    SeeEffects(guide);
    SeeTheWay(guide);
    GoBehindHouse(guide);
});

}
}
