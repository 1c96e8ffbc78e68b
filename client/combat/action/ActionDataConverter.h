#pragma once

#include <string>
#include <string_view>

#include "client/combat/action/DataFactoryAction.h"

namespace vanta {

// Converts the XML source of a script into the binary file that is shipped. A failure is logged and returns false.
class ActionDataConverter {
public:
    // The factory has to outlive it.
    explicit ActionDataConverter(const DataFactorySharedBase& dataFactory) : _actionDataFactory(dataFactory) {}

    bool Load(std::string_view fileName);
    // Null unless the last load has succeeded.
    const ActionScript& GetData() const { return _data; }
    bool SaveToBin(const std::string& filePath) const;

private:
    const DataFactorySharedBase& _actionDataFactory;
    ActionScript _data;
};

}
