#pragma once

#include <string>

#include "client/Namespace.h"
#include "engine/base/Color.h"
#include "engine/base/Maths.h"
#include "engine/object/Component.h"

namespace vanta {

// Values by which a template tunes its window's code. They take effect only on the window's root object.
class UIEventObjectMeta : public Component {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("MetaKey", &UIEventObjectMeta::MetaKey);
        member("metaFloat", &UIEventObjectMeta::metaFloat);
        member("metaVector2", &UIEventObjectMeta::metaVector2);
        member("metaColor", &UIEventObjectMeta::metaColor);
    }

    std::string MetaKey;
    float metaFloat = 0;
    Vector2 metaVector2;
    Color metaColor;
};

}
