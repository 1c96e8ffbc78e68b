/*
 * Hands out slots in a table of generations and retires them, which is how every Ref learns that
 * its target is gone.
 */
#include "engine/object/Ref.h"

#include <vector>

#include "engine/base/TypeName.h"

namespace engine {
namespace {

// A default Life holds generation 0, so it never matches this 1, even before the first Begin.
constinit const uint32_t nobody[] = {1};

struct Lives {
    std::vector<uint32_t> generations{nobody[0]};
    std::vector<uint32_t> freeSlots;
};

Lives& AllLives() {
    static auto* lives = new Lives;
    return *lives;
}

}

constinit const uint32_t* Life::_generations = nobody;

Life Life::Begin() {
    Lives& lives = AllLives();
    Life life;
    if (lives.freeSlots.empty()) {
        life._slot = static_cast<uint32_t>(lives.generations.size());
        lives.generations.push_back(1);
        // Growing the vector may move its storage, so the pointer that Lasts reads is renewed.
        _generations = lives.generations.data();
    } else {
        life._slot = lives.freeSlots.back();
        lives.freeSlots.pop_back();
    }
    life._generation = lives.generations[life._slot];
    return life;
}

void Life::End() {
    if (!Lasts()) return;
    Lives& lives = AllLives();
    // A handle with generation 1 stops matching once the slot holds 2; the next Begin there hands
    // out 2.
    ++lives.generations[_slot];
    lives.freeSlots.push_back(_slot);
}

EmptyRef::EmptyRef(const std::type_info& type)
    : std::logic_error("there is no such " + ShortTypeName(type) + " (any more)") {}

std::string Tracked::DebugName() const {
    return ShortTypeName(typeid(*this));
}

}
