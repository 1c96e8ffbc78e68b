#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "client/tools/devkit/inspector/MObject.h"

namespace vanta {

// What developers may see and change of a class beyond the lists that components and records have: static members, and
// members of its objects. All are in MClass.cpp.
struct MClass {
    struct Entry {
        bool isStatic;
        // Does nothing for an object of another class. A static member needs none.
        std::function<void(Tracked* object, const MMemberVisitor& visitor)> show;
    };

    std::string_view name;
    std::vector<Entry> entries;

    // Those of its base classes included.
    static void VisitMembers(Tracked& object, const MMemberVisitor& visitor);
    // A component of which there is one alone is among them, as "Instance".
    static void VisitStatics(std::string_view className, const MMemberVisitor& visitor);
};

namespace MUtilReflect {

// The classes whose names contain this text, in any case, in the order of their names: those of components, and those
// with static members. Of a component class that is not registered there must be an object. None for an empty text.
std::vector<std::string_view> GetTypesByName(std::string_view className);

}

}
