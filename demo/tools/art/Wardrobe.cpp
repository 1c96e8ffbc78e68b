#include "demo/tools/art/Wardrobe.h"

namespace engine::art {

std::vector<Outfit> OutfitsOf(Arms arms) {
    auto own = static_cast<size_t>(arms);
    return {{"body", PlainClothes[own]},      {"leather", LeatherArmor[own]}, {"guard", GuardArmor[own]},
            {"sentinel", SentinelArmor[own]}, {"pack", PackArmor[own]},       {"daybreak", DaybreakArmor[own]}};
}

}
