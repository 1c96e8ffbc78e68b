#pragma once

#include <deque>

#include "client/features/achievements/AchievementPopupInfo.h"
#include "client/ui/UIBase.h"
#include "engine/base/Routine.h"
#include "engine/ui/Image.h"

namespace vanta {

// A band that announces achievements one after another, and goes after the last. A touch anywhere leads to the next.
class UIPopupAchievement : public UIBase, public IExcudeCloseUI {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Message; }

    // Not while somebody speaks, or the battery is being saved.
    static bool CanBeRead();
    // They follow those that it still has to show.
    void StartShowPopup(std::deque<AchievementPopupInfo> announcements);

protected:
    void Init() override;
    // Something has taken it away, such as a journey: the rest is announced afterwards.
    void OnDelete() override;

private:
    Routine ShowAll();
    void SetData(const AchievementPopupInfo& info);

    std::deque<AchievementPopupInfo> _dataQueue;
    Ref<Image> _imgIcon;
    RoutineHandle _showing;
};

}
