#pragma once

#include "client/data/Row.h"
#include "client/data/records/Character.h"
#include "client/data/records/Social.h"
#include "client/protocol/Character.h"

// How lawful or chaotic a character is. Others see it by the colour of its name.
namespace vanta::demo {

struct CharacterRecord;

Row<PropensityGradeData> GradeOf(const ProfilePacket& profile);
// The killer has begun the fight. It costs nothing to kill the chaotic.
void AnswerForKill(CharacterRecord& killer, const CharacterRecord& victim);
// Killing monsters slowly makes good for it.
void Atone(CharacterRecord& killer, const CharacterBase& monster);

}
