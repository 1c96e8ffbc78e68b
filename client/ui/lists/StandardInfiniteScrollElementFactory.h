#pragma once

#include "client/Namespace.h"
#include "engine/base/Format.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// Represents an element of a list whose elements differ in size. A template may supply its own subclass.
class InfiniteScrollBinder : public Component {};

// Creates the elements of such a list, as numbered instances of one template.
class StandardInfiniteScrollElementFactory {
public:
    StandardInfiniteScrollElementFactory(Ref<SceneObject> itemBase, Ref<SceneObject> content)
        : _itemBase(itemBase), _content(content) {}

    Ref<InfiniteScrollBinder> Create() {
        Ref<SceneObject> element = SceneObject::Copy(_itemBase, _content);
        element->SetName(Format("{0}_{1}", _itemBase->Name(), _index++));
        return element->GetOrAdd<InfiniteScrollBinder>();
    }

private:
    Ref<SceneObject> _itemBase;
    Ref<SceneObject> _content;
    int _index = 0;
};

}
