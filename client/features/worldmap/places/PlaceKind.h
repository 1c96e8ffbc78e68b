#pragma once

#include "client/protocol/enums/Teleport.h"

namespace vanta {

class UIBase;

// Shows the mark of that kind of place on a card with `PlaceKind.frame`, and hides the others.
void ShowPlaceKind(UIBase& card, eMovePointUiType kind);

}
