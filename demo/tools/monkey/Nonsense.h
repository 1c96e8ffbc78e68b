#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/PacketId.h"
#include "engine/base/Random.h"

namespace vanta {

// Packets of every kind that a server can send, well-formed, with random members. What genuine ones have held makes
// some of it plausible: a character's id is often one that exists.
class Nonsense {
public:
    explicit Nonsense(Random& random) : random(random) {}

    // Takes the genuine packet as an example.
    void Learn(std::string_view frame);
    // A packet of a random kind, or a genuine one with some members changed.
    std::string NextFrame();

    Random& random;
    // By the names of the members that have held them.
    std::map<std::string_view, std::vector<int64_t>> numbers;
    std::map<std::string_view, std::vector<double>> fractions;
    std::map<std::string_view, std::vector<std::string>> texts;

private:
    // The last genuine one of each kind.
    std::map<ePacketId, std::string> _genuine;
};

}
