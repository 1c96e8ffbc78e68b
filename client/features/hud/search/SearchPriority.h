#pragma once

#include "client/Namespace.h"

namespace vanta {

class ZoneCharacter;

// In which order the search lists those who are near. Lower values come first.
enum class SearchPriority {
    PCBattle = 1,
    Observation,
    EnermyGuild,
    EnermyPC,
    Party,
    MyGuild,
    AllianceGuild,
    Normal,
    NPCBattle,
    QuestMonster,
    FirstBatMonster,
    BossMonster,
    Monster,
    MAX = 99
};

// Both go by the player's options. MAX is for those who are not searched for.
bool IsSearchedFor(const ZoneCharacter& zc);
SearchPriority GetSearchPriority(const ZoneCharacter& zc);

}
