#pragma once

#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/object/Component.h"

namespace engine {
class Operation;
}

namespace vanta {

// A command of the assistant: an operation of a component, called by the name under which its class lists it.
class MCommandItem {
public:
    MCommandItem(std::string_view methodName, Ref<Component> instance);

    const std::string& methodName() const { return _methodName; }
    const std::string& instanceType() const { return _instanceType; }
    // False also when the component is gone.
    bool IsFound() const { return _methodInfo && _instance; }
    bool TakesText() const;
    // With the text, if it takes one. What it throws is logged.
    void Invoke() const;

    std::string param;

private:
    std::string _methodName;
    Ref<Component> _instance;
    std::string _instanceType;
    const Operation* _methodInfo = nullptr;
};

}
