#pragma once

#include <string>
#include <string_view>

#include "client/combat/action/DataFactoryAction.h"

namespace vanta {

// Makes the file that is shipped from the source of a script. What fails is logged, and answers false.
class ActionDataConverter {
public:
    // The factory has to outlast it.
    explicit ActionDataConverter(const DataFactorySharedBase& dataFactory) : _actionDataFactory(dataFactory) {}

    bool Load(std::string_view fileName);
    // None unless the last load has succeeded.
    const ActionScript& GetData() const { return _data; }
    bool SaveToBin(const std::string& filePath) const;

private:
    const DataFactorySharedBase& _actionDataFactory;
    ActionScript _data;
};

}
