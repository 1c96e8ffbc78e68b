/*
 * Writes the whole seconds until the fight and closes below 1.
 */
#include "client/features/bosses/UIPunitiveCount.h"

#include "client/core/Waiters.h"
#include "client/features/bosses/PunitiveContents.h"

namespace vanta {

REGISTER_KIND(UIPunitiveCount, "UI/Punitive/UIPunitiveCount.prefab");

Routine UIPunitiveCount::CountDown() {
    auto secondsLeft = [] {
        return static_cast<int64_t>(PunitiveContents::Instance().RemainStartTime().TotalSeconds());
    };
    // Each pass reads the server's time anew, so late wakings do not add up. 9.6 seconds show as
    // 9.
    do {
        SetText("count", Format("{0}", secondsLeft()));
        co_await Waiters::Seconds(1);
    } while (secondsLeft() >= 1);
    Close();
}

}
