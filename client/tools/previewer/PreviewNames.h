#pragma once

#include <cstdint>
#include <string>

#include "client/Namespace.h"

// What an editor shows beside the ids in its copies. Empty where the tables have no such row.
namespace vanta::PreviewNames {

std::string OfSkill(int32_t skillId);
// "{id} : {name}, " for each buff that the skill gives.
std::string OfBuffs(int32_t skillId);
// The path of its file.
std::string OfSound(int32_t soundId);

}
