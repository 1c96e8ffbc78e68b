#pragma once

#include <string>

#include "client/data/Row.h"
#include "client/data/records/Guild.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The hall that the guild rents: its size, what it costs, and how long it is still theirs. The master rents it, and all
// members may enter.
class GuildHallTab : public UICard {
public:
    // How long the guild still has a hall, or that it has none.
    static std::string RentLeftText();

protected:
    void Init() override;
    void OnShow() override;

private:
    // Also follows the time that is left.
    void ResetPlaceInfo();
    Routine DoUpdatePlaceRentRemainingTime();
    void UpdatePlaceInfo();
    void SetPlaceSizeValueText(int guildLevel);
    void SetCostText();
    void ShowRent();

    void OnBtnPlaceEnter();
    // Also for an extension.
    void OnBtnPlaceRent();

    // Null unless the guild has one now.
    static Row<GuildPlace> RentedPlace();
    // That, or the one with which guilds begin.
    static const GuildPlace& OfferedPlace();

    RoutineHandle _countdown;
};

}
