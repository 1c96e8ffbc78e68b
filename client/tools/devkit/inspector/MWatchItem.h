#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "client/tools/devkit/inspector/MObject.h"

namespace vanta {

// A value that the assistant follows; see MDebug's watchItemList.
class MWatchItem {
public:
    // A whole object, which can be inspected.
    static std::shared_ptr<MWatchItem> CreateInstance(const MObject& instance, std::string_view alias);
    // A member of an object, which is read anew whenever it is shown.
    static std::shared_ptr<MWatchItem> CreateVariable(std::string_view name, const MObject& instance,
                                                      std::string_view alias);
    // A text, which stays.
    static std::shared_ptr<MWatchItem> CreateVariable(std::string_view name, std::string_view value);

    WatchType watchType() const { return _type; }
    const MObject& instance() const { return _instance; }
    const std::string& alias() const { return _alias; }
    const std::string& variableName() const { return _variableName; }
    void SetWatchValue(std::string_view value) { _watchValue = value; }

    // The value, or that there is none (any more).
    std::string ToString() const;

private:
    WatchType _type = WatchType::NONE;
    MObject _instance;
    std::string _alias;
    std::string _variableName;
    std::string _watchValue;
};

}
