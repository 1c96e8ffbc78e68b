/*
 * Shows one countdown on the HUD, for timed groups and daily missions alike. The ShowTime methods
 * turn their source into an end time and a list of zones, and each frame ShowRest works out the
 * rest anew from the server's clock. Reaching the end only changes the text and colour; closing is
 * left to others.
 */
#include "client/features/dungeon/UIDungeonTime.h"

#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/features/dungeon/DailyDungeonInfo.h"
#include "client/features/dungeon/SpecialDungeonGroupInfo.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIDungeonTime, "UI/HUD/UIDungeonTime.prefab");

void UIDungeonTime::ShowTime(UIDungeonTimeInfo info) {
    if (info.TitleText.empty()) info.TitleText = Localization::Get("UI_Dungeon_PlayTime");
    UIManager::Instance().CreateUIAsync<UIDungeonTime>([info = std::move(info)](UIDungeonTime& countdown) {
        countdown._info = info;
        countdown.SetText("txtRemainTIme", info.TitleText);
        countdown.Object().SetActive(true);
        // Called at once, so that an open countdown does not keep the former time until the next
        // frame.
        countdown.ShowRest();
    });
}

void UIDungeonTime::ShowTime_SpecialDungeon(const SpecialDungeonGroupInfo& group) {
    // A group has only a rest, so its end is fixed here, counting from now.
    ShowTime({.EndTime = TroskUtil::ServerTime() + group.RemainTime(), .ActiveZones = group.ZoneTableIDList()});
}

void UIDungeonTime::ShowTime_DailyDungeon(const DailyDungeonInfo& dungeon) {
    ShowTime({.EndTime = dungeon.MissionInfo.EndTime,
              .ActiveZones = {dungeon.DailyDungeonTableData->ZoneSettingDataID},
              .RemainAlertTime = RemainAlertTimeClassify::DailyDungeon});
}

bool UIDungeonTime::InTargetZone() const {
    return Contains(_info.ActiveZones, SceneLoader::Instance().CurrentZoneId());
}

void UIDungeonTime::Init() {
    _time = Element<Label>("txtTime");
    _root = Element("objRoot");
}

void UIDungeonTime::ShowRest() {
    bool isSeen = _info.ActiveZones.empty() || InTargetZone();
    // Only the root is hidden and the countdown itself stays, so it can reappear when the player
    // returns to one of the zones.
    _root->SetActive(isSeen);
    if (!isSeen) return;
    // Fractions are cut off: 1.9 seconds show as 1, and 0.9 already counts as over.
    auto seconds = static_cast<int64_t>((_info.EndTime - TroskUtil::ServerTime()).TotalSeconds());
    bool isOver = seconds < 1;
    _time->SetText(isOver ? Localization::Get("UI_Dungeon_Time_01")
                          : UIUtil::GetTimeString(static_cast<double>(seconds)));
    bool isAlarming = isOver || seconds <= static_cast<int64_t>(_info.RemainAlertTime);
    _time->SetColor(isAlarming ? _info.AlertColor : _info.NormalColor);
}

}
