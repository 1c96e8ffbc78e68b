#pragma once

#include <exception>
#include <memory>
#include <string_view>
#include <vector>

#include "client/tools/devkit/MLogData.h"
#include "engine/base/Color.h"
#include "engine/base/Enum.h"
#include "engine/base/Format.h"
#include "engine/base/Maths.h"

namespace engine {
class Component;
}

namespace vanta {

class MCommandItem;
class MLogger;
class MObject;
class MWatchItem;
struct MLogCategoryData;

// The developer kit: its log, what it watches and the commands that it offers. Only its own tools use it; the game logs
// through engine/base/Log.h.
class MDebug {
public:
    DECLARE_NESTED_ENUM(State, int32_t, NONE = 0, FIRST = 1, READY = 100, LOAD_ERROR = 200);

    // Those without a category write to the engine's log, too.
    static void Log(const FormatValue& message, Ref<Tracked> context = {});
    static void Log(LogCategory category, const FormatValue& message, Ref<Tracked> context = {});
    static void LogWarning(const FormatValue& message, Ref<Tracked> context = {});
    static void LogWarning(LogCategory category, const FormatValue& message, Ref<Tracked> context = {});
    static void LogError(const FormatValue& message, Ref<Tracked> context = {});
    static void LogError(LogCategory category, const FormatValue& message, Ref<Tracked> context = {});
    static void LogException(const std::exception& exception, Ref<Tracked> context = {});
    static void LogException(LogCategory category, const std::exception& exception, Ref<Tracked> context = {});
    // Hands an entry to the active loggers.
    static void Write(const MLogData& data);

    // Throws std::runtime_error if it does not hold.
    static void Assert(bool condition);
    // Halts game time, and opens the assistant, which lets it go on.
    static void Break();
    static bool isDebugBuild();
    // Seen for a frame if no duration is given.
    static void DrawLine(Vector3 start, Vector3 end, Color color = {}, float duration = 0, bool depthTest = true);
    static void DrawRay(Vector3 start, Vector3 direction, Color color = {}, float duration = 0, bool depthTest = true);

    // Reads the settings, and with them the loggers. Without any, nothing is written.
    static void loadSetting();
    static void Reset() { loadSetting(); }
    // Only the categories.
    static void LoadCategoryData();
    // What there is without settings; the active loggers stay.
    static void SetDefault();
    static State state();
    static const MLogCategoryData& logCategory();
    static const std::vector<std::shared_ptr<MLogger>>& loggerList();
    static const std::vector<std::shared_ptr<MLogger>>& activeLoggerList();

    // What the assistant shows; see inspector/MWatchItem.h and MCommandItem.h.
    static std::vector<std::shared_ptr<MWatchItem>>& watchItemList();
    static void WatchInstance(const MObject& instance, std::string_view alias);
    static void WatchContinue(std::string_view fieldName, const MObject& instance, std::string_view alias);
    static void WatchOnce(std::string_view watchName, const FormatValue& watchValue);
    static std::vector<std::shared_ptr<MCommandItem>>& commandItemList();
    static void AddCommand(std::string_view methodName, Ref<Component> instance);

private:
    static bool IsWriting();
};

}
