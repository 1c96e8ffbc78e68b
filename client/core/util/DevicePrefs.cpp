/*
 * Stores a vector as separate floats, one for each component, and a missing component falls back
 * to its own default.
 */
#include "client/core/util/DevicePrefs.h"

namespace vanta {

Vector2 DevicePrefs::GetVector2(Key key, Vector2 defaultValue) {
    return {GetFloat(std::string(key) + "_x", defaultValue.x), GetFloat(std::string(key) + "_y", defaultValue.y)};
}

void DevicePrefs::SetVector2(Key key, Vector2 value) {
    SetFloat(std::string(key) + "_x", value.x);
    SetFloat(std::string(key) + "_y", value.y);
}

Vector3 DevicePrefs::GetVector3(Key key, Vector3 defaultValue) {
    // The x and y keys are shared with the Vector2 of the same key, so setting either kind changes
    // the other.
    Vector2 first = GetVector2(key, {defaultValue.x, defaultValue.y});
    return {first.x, first.y, GetFloat(std::string(key) + "_z", defaultValue.z)};
}

void DevicePrefs::SetVector3(Key key, Vector3 value) {
    SetVector2(key, {value.x, value.y});
    SetFloat(std::string(key) + "_z", value.z);
}

}
