// What developers see, and how the device copes with it.

#include "client/combat/SkillScopeDraw.h"
#include "client/core/GameConfig.h"
#include "client/core/util/DevicePrefs.h"
#include "client/core/util/ServerTime.h"
#include "client/features/chat/world/UIChatplateBoxBase.h"
#include "client/features/hud/nameplates/UINameplatePC.h"
#include "client/features/pvp/PvpHistoryContents.h"
#include "client/features/pvp/UIPvpHistoryWindow.h"
#include "client/features/quickslots/QuickslotContents.h"
#include "client/features/storage/UIWindowStorage.h"
#include "client/platform/PerformanceManager.h"
#include "client/player/ZonePlayer.h"
#include "client/tools/cheat/CheatCommand.h"
#include "client/tools/cheat/ClientCheats.h"
#include "client/tools/cheat/DebugPickObject.h"
#include "client/tools/cheat/UICheatbox.h"
#include "client/tools/devkit/MDebug.h"
#include "client/ui/BookmarkList.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "client/zone/visual/EffectManager.h"
#include "engine/device/Device.h"
#include "engine/world/WorldDrawing.h"

namespace vanta {
namespace {

void Flip(bool& isOn) {
    isOn = !isOn;
}

// Without a usable number the frame rate stays as it is.
void SetFPS(CheatArgs args) {
    if (std::optional<int> rate = WholeAt(args, 0)) Device::Instance().targetFrameRate = *rate;
}

// Shows the device's time above the calculated server time. Each call also flips TellsPurpleTime,
// so a second call puts that flag back.
void TellTimes(CheatArgs) {
    UIManager::Instance().ShowSystemMessage(
        Format("클라 로컬 시간 - {0}\n서버 계산된 시간 - {1}", DateTime::Now(), TroskUtil::ServerTime()));
    Flip(UINameplatePC::TellsPurpleTime);
}

// Only exactly 1 turns it on. Any other number, or none, turns it off, so the bare name serves as
// the off switch.
void ShowPicking(CheatArgs args) {
    DebugPickObject::Instance().SetDebugMode(!args.empty() && args[0] == 1);
}

// Asks for the existing manager, so that a mere report doesn't depend on there being a UI.
void ReportPools(CheatArgs) {
    if (UIManager* ui = UIManager::Existing()) MDebug::Log(ui->DebugShowPoolCount());
}

void ReportQuickslots(CheatArgs) {
    MDebug::Log(QuickslotContents::Instance().AutoUse().DebugPrint());
}

// The bare name goes back to StreamRange, as does a number too large for int. Fractions are cut:
// "sr 50.9" sets 50.
void SetStreamingRange(CheatArgs args) {
    int radius = WholeAt(args, 0).value_or(static_cast<int>(VantaConst::StreamRange));
    if (ZoneStreaming* streaming = ZoneStreaming::Existing()) streaming->SetStreamRadius(static_cast<float>(radius));
}

// Takes exactly one number. With two or more the quality stays unchanged, even if the first is
// usable.
void ChangeQuality(CheatArgs args) {
    std::optional<int> level = WholeAt(args, 0);
    if (level && args.size() == 1) WorldDrawing::Instance().quality = *level;
}

// Does nothing before there is a ZonePlayer. The check must come before Instance.
void ChangeCamera(CheatArgs args) {
    std::optional<int> index = WholeAt(args, 0);
    if (index && ZonePlayer::Existing()) ZonePlayer::Instance().ChangeCamera(*index);
}

void TestPointLight(CheatArgs) {
    Ref<SceneObject> lights = SceneObject::FindActive("01_Light");
    // Reached through its parent, because FindActive would no longer find the light itself once it
    // was switched off, and it could not be switched on again.
    Ref<SceneObject> light = lights ? lights->Child("PointLight") : nullptr;
    if (light) light->SetActive(!light->IsActive());
}

// The height keeps its fraction, unlike the arguments that go through WholeAt. It needs a player
// character that has a chatplate at this moment.
void SetChatplateHeight(CheatArgs args) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!args.empty() && pc && pc->Chatplate) pc->Chatplate->ChangeHeight(args[0]);
}

// Needs exactly two numbers and passes on the second: "demandedinterval 1 3" sets 3.
void RequestDemanded(CheatArgs args) {
    std::optional<int> interval = WholeAt(args, 1);
    if (interval && args.size() == 2) PerformanceManager::Instance().SetDemandedInterval(*interval);
}

// An active window is closed through UIManager, but opening goes through PvpHistoryContents, so
// both paths matter when the window changes.
void TogglePvpHistory(CheatArgs) {
    UIManager& ui = UIManager::Instance();
    ui.GetActiveUI<UIPvpHistoryWindow>() ? ui.CloseUI<UIPvpHistoryWindow>()
                                         : PvpHistoryContents::OpenPvpHistoryWindow();
}

// Overwrites just these two lists with an empty text. Other stored preferences stay, whereas
// clrplayerprefab deletes them all.
void ClearBookmarks(CheatArgs) {
    for (std::string_view list : {"CollectionBookmarkList", "CraftBookmarkList"}) {
        DevicePrefs::SetString(BookmarkList::KeyOf(list), {});
    }
}

// A new display cheat needs only a row here. The lambdas must not capture anything, since
// ClientCheat::run is a plain function pointer.
constexpr ClientCheat CheatsOfDisplay[] = {
    {"fps", SetFPS},
    {"showscope", [](CheatArgs) { Flip(SkillScopeDraw::IsOn); }},
    {"showdamage", [](CheatArgs) { Flip(GameConfig::showDamage); }},
    {"timenow", TellTimes},
    {"pickingshow", ShowPicking},
    {"hideui", [](CheatArgs) { UIManager::Instance().ActiveCanvases(); }},
    {"uipool", ReportPools},
    {"effectcount", [](CheatArgs) { EffectManager::Instance().DebugPlayingEffectCount(); }},
    {"quickslotinfo", ReportQuickslots},
    {"sr", SetStreamingRange},
    {"quality", ChangeQuality},
    {"cam", ChangeCamera},
    {"pointlighttest", TestPointLight},
    {"chatplateheight", SetChatplateHeight},
    {"demandedinterval", RequestDemanded},
    {"varevor", [](CheatArgs) { CheatCommand::Instance().ToggleAssistant(); }},
    {"cheatman", [](CheatArgs) { UIManager::Instance().ShowUI<UICheatbox>(nullptr); }},
    {"openstorage", [](CheatArgs) { UIManager::Instance().ToggleUI<UIWindowStorage>(); }},
    {"pvphistory", TogglePvpHistory},
    {"effectclear", [](CheatArgs) { EffectManager::Instance().ClearEffectPools(true); }},
    // Assets go with their last user, and some wait in pools for the next one.
    {"unloadunusedassets", [](CheatArgs) { Device::Instance().LowMemory(); }},
    {"clrplayerprefab", [](CheatArgs) { DevicePrefs::DeleteAll(); }},
    {"bookmarkclear", ClearBookmarks},
};

}

// The span points into a table with static storage, so callers may keep it and the ClientCheat
// pointers found in it.
std::span<const ClientCheat> DisplayCheats() {
    return CheatsOfDisplay;
}

}
