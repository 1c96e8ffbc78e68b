#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/Maths.h"
#include "engine/device/Preferences.h"

namespace vanta {

// Every setting that the game stores on the device goes through here.
class DevicePrefs {
    using Key = std::string_view;

public:
    static int32_t GetInt(Key key, int32_t defaultValue = 0) { return Store().GetInt(key, defaultValue); }
    static void SetInt(Key key, int32_t value) { Store().SetInt(key, value); }
    static float GetFloat(Key key, float defaultValue = 0) { return Store().GetFloat(key, defaultValue); }
    static void SetFloat(Key key, float value) { Store().SetFloat(key, value); }
    static std::string GetString(Key key, std::string_view defaultValue = {}) {
        return Store().GetText(key, defaultValue);
    }
    static void SetString(Key key, std::string_view value) { Store().SetText(key, value); }

    // True is stored as 1, and only 1 reads as true.
    static bool GetBool(Key key, bool defaultValue = false) { return GetInt(key, defaultValue) == 1; }
    static void SetBool(Key key, bool value) { SetInt(key, value); }

    // Floats under the key with "_x", "_y" and "_z"; nothing under the key itself.
    static Vector2 GetVector2(Key key, Vector2 defaultValue = {});
    static void SetVector2(Key key, Vector2 value);
    static Vector3 GetVector3(Key key, Vector3 defaultValue = {});
    static void SetVector3(Key key, Vector3 value);

    static bool HasKey(Key key) { return Store().Has(key); }
    static void DeleteKey(Key key) { Store().Delete(key); }
    static void DeleteAll() { Store().DeleteAll(); }
    static void Save() { Store().Save(); }

private:
    static Preferences& Store() { return Preferences::Instance(); }
};

}
