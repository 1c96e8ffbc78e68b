/*
 * Describes the device as a single JSON object, built from a table of names and values taken in
 * one call to Device::Describe.
 */
#include "client/tools/devkit/MLogSystemInfoData.h"

#include <string_view>
#include <utility>

#include "client/Namespace.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/device/Device.h"

namespace vanta {

std::string MLogSystemInfoData::ToJSON() {
    Device::Description device = Device::Describe();
    const std::pair<std::string_view, std::string> members[] = {
        {"deviceModel", device.model},       {"deviceName", device.name},
        {"deviceType", device.type},         {"deviceUniqueIdentifier", device.uniqueId},
        {"operatingSystem", device.system},  {"processorCount", Format("{0}", device.processorCount)},
        {"processorType", device.processor}, {"systemMemorySize", Format("{0}", device.megabytes)},
    };
    // The title is already there, so each member can begin with a comma, even the first.
    std::string text = R"({ "title":"SystemInfo")";
    // Numbers were formatted to strings above, so they are quoted like the rest: 8 processors give
    // "8".
    for (const auto& [name, value] : members) text += Format(R"(, "{0}":{1})", name, Json(value).ToText());
    return text + " }";
}

}
