#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/data/loaders/event/LoaderBattlePass.h"
#include "client/features/events/UIEventPage.h"
#include "client/features/events/pass/PassProgress.h"

namespace vanta {

// The pass of an event: its steps with their rewards, of which the last is always in view, and the missions that lead
// to them.
class UIBattlePass : public UIEventPage {
public:
    void Refresh() override;

protected:
    void Init() override;
    void OnShow() override;
    std::string GetPeriod(DateTime start, DateTime end) const override;

private:
    void ShowPoints(int level, int points);
    void ShowTicket(bool hasPass);
    void ShowSteps(const PassProgress& progress);
    void ShowMissions();
    void BuyTicket() const;
    // None if the table lacks the event's pass.
    const std::vector<BattlePassIndexData>& Steps() const;

    // The event whose steps have been scrolled to the next reward since the page was shown.
    int32_t _scrolledEvent = 0;
};

}
