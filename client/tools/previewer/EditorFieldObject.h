#pragma once

#include <string>

#include "client/Namespace.h"
#include "engine/object/Component.h"

namespace vanta {

// Marks an object of a scene for editors.
class EditorFieldObject : public Component {
public:
    std::string key;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("key", &EditorFieldObject::key);
    }
};

}
