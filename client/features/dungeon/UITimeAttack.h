#pragma once

#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// How long the player still has for what the zone asks of it. It is over when the zone is left.
class UITimeAttack : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    // Without a title it says that the time is for playing.
    void ShowTime(double seconds, std::string_view title = {});
    void Hide() { Object().SetActive(false); }

protected:
    void OnEnabled() override;

private:
    void ResumTimer();
    // False when it is over.
    bool ShowRest();
    Routine CountDown();

    // By real time.
    double _endLocalTime = 0;
    int _startZoneId = 0;
    RoutineHandle _counting;
};

}
