#pragma once

#include <memory>

#include "tests/client/data/TestTables.h"

namespace vanta {

// The sample tables in their binary form, with the large ones grown to the size of a real game's.
std::shared_ptr<MemoryDataStream> MakeFullSet();

}
