#pragma once

#include <string>
#include <vector>

namespace vanta {

// Which windows and cards the pictures of the tours have shown.
class Showcase {
public:
    // Call it when a picture is taken.
    static void Note();
    // The names of those that have a template and were in no picture.
    static std::vector<std::string> Unseen();
};

}
