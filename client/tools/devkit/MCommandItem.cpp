/*
 * Looks up a component's operation by name when the item is made, and calls it later with the text
 * in param. The command list of MDebug is defined here, too.
 */
#include "client/tools/devkit/MCommandItem.h"

#include "client/tools/devkit/MDebug.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/ComponentKind.h"

namespace vanta {

MCommandItem::MCommandItem(std::string_view methodName, Ref<Component> instance)
    : _methodName(methodName), _instance(instance) {
    // Without a component the type name stays empty and no operation is set, so Invoke does
    // nothing.
    if (!instance) return;
    _instanceType = instance->Kind().Name();
    _methodInfo = instance->Kind().FindOperation(methodName);
}

bool MCommandItem::TakesText() const {
    return _methodInfo && _methodInfo->TakesText();
}

void MCommandItem::Invoke() const {
    // Asked at each call, since the component may have gone after the item was made.
    if (!IsFound()) return;
    try {
        _methodInfo->Call(*_instance, param);
    } catch (...) {
        Log::CurrentException(Format("{0}.{1}", _instanceType, _methodName));
    }
}

std::vector<std::shared_ptr<MCommandItem>>& MDebug::commandItemList() {
    static std::vector<std::shared_ptr<MCommandItem>> list;
    return list;
}

void MDebug::AddCommand(std::string_view methodName, Ref<Component> instance) {
    // A name that is not found is added as well, and adding the same one twice lists it twice.
    commandItemList().push_back(std::make_shared<MCommandItem>(methodName, instance));
}

}
