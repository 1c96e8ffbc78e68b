#pragma once

namespace vanta::demo {

class Zone;
struct Actor;

// It notices players, goes after them, strikes, and gives up when they lead it too far.
void StepMonster(Zone& zone, Actor& monster);
// From now on it hunts this one. Others than monsters do not care.
void Provoke(Actor& actor, const Actor& offender);
// All monsters there give up their hunts. They look for others in the next step, so lasting peace needs it in each.
void CallOff(Zone& zone);

}
