#pragma once

#include <string>
#include <vector>

#include "tests/content/ClassIndex.h"

namespace vanta {

// A place where the code relies on an element of a window.
struct ElementUse {
    std::string place;
    // A * stands for what is known only at run time.
    std::string key;
    // The component that the element needs, if any.
    std::string kind;

    // The class whose every template needs it, and the function of that class which names it, if it is one.
    std::string window;
    std::string function;
    // Where the code does not tell the window: one of these has it. If there are none, any window will do.
    std::vector<std::string> candidates;
};

// Finds the calls of Element, those of GetUIEventObject and its kin that are dereferenced at once, and those of every
// function of a window or view that passes a parameter on to one of these as the key, directly or not. A key that the
// same class asks HasEventObject about is optional, and left out.
std::vector<ElementUse> FindElementUses(const std::vector<SourceFile>& sources, const ClassIndex& classes);

}
