#pragma once

namespace vanta::demo {

class Player;

// What Garrick does in each step: he strikes back at whoever has struck him, mocks those whom he has killed, and comes
// back some time after his own death.
void LiveAlone(Player& player);

}
