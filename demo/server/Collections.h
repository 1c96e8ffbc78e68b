#pragma once

#include "client/data/records/Collection.h"
#include "client/protocol/Collection.h"
#include "demo/server/Records.h"

namespace vanta::demo {

// An item enters one of the character's collections, for good. Throws a Refusal if the collection does not want it at
// its enchant level, or has it already.
const CollectionPacket& Collect(CharacterRecord& character, const CollectionData& collection, const ItemPacket& item);
// All that the character has registered, and what is complete of it.
SC_CollectionInfo CollectionsOf(const CharacterRecord& character);
// Some can be worked on only for a time.
bool IsOpen(const CollectionData& collection, DateTime now);
// One of the collections lacks it as it is, and could have it now.
bool IsWanted(const CharacterRecord& character, const ItemPacket& item, DateTime now);

}
