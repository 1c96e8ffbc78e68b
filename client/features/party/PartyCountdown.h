#pragma once

#include <cstdint>

#include "client/ui/UIBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollBar.h"

namespace vanta {

// Fills the bar while an invitation awaits its answer, and writes the seconds that are left, if there is a label.
// `start`, when it was made, is by real time.
Routine PartyCountdown(Ref<ScrollBar> bar, Ref<Label> seconds, double start);
// On a card: whether the player has invited that character, and for how long it can still answer.
void ShowInvitation(UIBase& card, int64_t charId, RoutineHandle& countdown);

}
