#pragma once

#include <string>
#include <vector>

namespace vanta {

// A message with something in every member of its type that travels.
struct Sample {
    int key;
    std::string bytes;
};

// One of every type.
const std::vector<Sample>& Samples();

}
