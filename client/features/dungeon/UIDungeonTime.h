#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/protocol/enums/Dungeon.h"
#include "client/ui/UIBase.h"
#include "engine/base/DateTime.h"

namespace vanta {

struct DailyDungeonInfo;
struct SpecialDungeonGroupInfo;

// How long the player may stay in a dungeon, or has for a fight. There is one for all of them: whoever begins another
// countdown replaces the last one, and whose time is over closes it.
class UIDungeonTime : public UIBase {
public:
    struct UIDungeonTimeInfo {
        // By the server's clock.
        DateTime EndTime;
        // Where it is seen; everywhere if there is none.
        std::vector<int32_t> ActiveZones;
        RemainAlertTimeClassify RemainAlertTime = RemainAlertTimeClassify::Default;
        // Empty: that the time is for playing.
        std::string TitleText;
        Color NormalColor = Color::FromBytes(0x92, 0xD0, 0x50);
        Color AlertColor = Color::FromBytes(0xBF, 0x56, 0x56);
    };

    // Opens it, or replaces what an open one shows.
    static void ShowTime(UIDungeonTimeInfo info);
    static void ShowTime_SpecialDungeon(const SpecialDungeonGroupInfo& group);
    static void ShowTime_DailyDungeon(const DailyDungeonInfo& dungeon);

    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    const UIDungeonTimeInfo& Info() const { return _info; }
    bool InTargetZone() const;

protected:
    void Init() override;
    void OnFrame() override { ShowRest(); }

private:
    void ShowRest();

    UIDungeonTimeInfo _info;
    Ref<Label> _time;
    Ref<SceneObject> _root;
};

}
