#pragma once

#include "demo/server/Player.h"

namespace vanta::demo {

// What every new character finds in its mailbox.
void SendWelcome(World& world, CharacterRecord& character);
// One mail of every other kind, to try the mailbox with.
void SendSampleMails(World& world, CharacterRecord& character);

}
