#pragma once

#include <cstddef>

namespace bench {

// Who has allocated what the program holds. Each allocation remembers it, so that it does not matter who frees it.
enum class Owner { Client, Server, Count };

// Those of this thread from now on.
void Allocate(Owner owner);
// In bytes, without what C libraries hold.
size_t Held(Owner owner);

}
