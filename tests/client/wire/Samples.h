#pragma once

#include <string>
#include <vector>

namespace vanta {

// A message with a value in every serialised member of its type.
struct Sample {
    int key;
    std::string bytes;
};

// One of every type.
const std::vector<Sample>& Samples();

}
