/*
 * Gives layers numbers by name, to be used as bits of a mask. A layer's number is its place in one
 * shared list, which starts with the built-in names and grows through Add. Nothing is removed or
 * reordered, so a number once given stays valid while the program runs. The list has no lock.
 */
#include "engine/base/Layers.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Log.h"

namespace engine {
namespace {

// A mask has 32 bits; the last one is that of -1, so that a name nobody knows chooses nothing else.
constexpr size_t Most = 31;

// The order is the numbering: "Default" has to stay first to match Layers::Default. The 16 names
// take 0 to 15, so the first one added gets 16.
std::vector<std::string>& Names() {
    static std::vector<std::string> names{"Default",
                                          "UI",
                                          "map_MovableGround",
                                          "map_Background",
                                          "cull0",
                                          "cull1",
                                          "cull2",
                                          "cull3",
                                          "Character",
                                          "Monster",
                                          "HairFace",
                                          "MarloNavmesh",
                                          "Editor_Spawner",
                                          "map_CameraInteractor",
                                          "Lobby",
                                          "RadarFx"};
    return names;
}

}

int Layers::Index(std::string_view name) {
    const std::vector<std::string>& names = Names();
    auto found = std::find(names.begin(), names.end(), name);
    return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

int Layers::Add(std::string_view name) {
    int index = Index(name);
    if (index >= 0) return index;
    // Numbers 0 to 30 are taken by now.
    if (Names().size() == Most) {
        Log::Error("no layer is left for " + std::string(name));
        return -1;
    }
    Names().emplace_back(name);
    return static_cast<int>(Names().size()) - 1;
}

}
