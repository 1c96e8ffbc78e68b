/*
 * Passes the developer kit's log entries to its loggers, and keeps the settings that decide which
 * loggers there are. The log methods turn a message into an MLogData and give it to Write, which
 * hands it to the active loggers. All of this state is in the one KitLog that Kit returns. Entries
 * go nowhere until loadSetting has succeeded, as nothing else fills the active list. Break and the
 * drawing methods do not depend on that state.
 */
#include "client/tools/devkit/MDebug.h"

#include <stdexcept>
#include <string>
#include <utility>

#include "client/tools/devkit/MLogSettingData.h"
#include "client/tools/devkit/VArevorMain.h"
#include "client/tools/devkit/VArevorSkinManager.h"
#include "client/tools/devkit/viewer/MViewer.h"
#include "engine/base/Clock.h"
#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/object/FrameLoop.h"
#include "engine/world/DebugLines.h"

namespace vanta {
namespace {

// The active list shares its loggers with loggerList, but is chosen only when the settings are
// loaded: a later change of a logger's isActive does not alter it.
struct KitLog {
    MDebug::State state = MDebug::State::NONE;
    MLogCategoryData logCategory;
    std::vector<std::shared_ptr<MLogger>> loggerList;
    std::vector<std::shared_ptr<MLogger>> activeLoggerList;
};

KitLog& Kit() {
    // Never destroyed, so that code which logs while static objects are being destroyed still
    // finds it.
    static auto& kit = *new KitLog;
    return kit;
}

std::string ToMessage(const FormatValue& value) {
    std::string text;
    value.AppendTo(text, {});
    return text;
}

// Takes from the settings what `take` wants. A failure is logged as one of `operation`.
void LoadKitSetting(std::string_view operation, const std::function<void(MLogSettingData)>& take) {
    // A missing file is no failure: it gives the state FIRST. One that cannot be read or parsed
    // gives LOAD_ERROR, and as `take` runs only after parsing, it has changed nothing by then.
    try {
        std::string path = Content::Instance().FindBuiltIn("Setting");
        if (path.empty()) {
            Kit().state = MDebug::State::FIRST;
            return;
        }
        std::optional<std::string> text = Files::ReadText(path);
        if (!text) throw DataError("they cannot be read");
        take(MLogSettingData::Parse(*text));
    } catch (const std::exception& failure) {
        Log::Error(Format("{0} load error : {1}", operation, std::string_view(failure.what())));
        Kit().state = MDebug::State::LOAD_ERROR;
    }
}

}

void MDebug::Log(const FormatValue& message, Ref<Tracked> context) {
    // The namespace is needed here: within MDebug, a plain Log is the method of that name.
    engine::Log::Info(ToMessage(message));
    Log(LogCategory::Default, message, context);
}

void MDebug::Log(LogCategory category, const FormatValue& message, Ref<Tracked> context) {
    // Asked before the entry is made, not only in Write, to spare the message and the call stack
    // when nobody would get them.
    if (IsWriting()) Write(MLogData::Create(MLogLevel::INFO, category, ToMessage(message), context));
}

void MDebug::LogWarning(const FormatValue& message, Ref<Tracked> context) {
    engine::Log::Warning(ToMessage(message));
    LogWarning(LogCategory::Default, message, context);
}

void MDebug::LogWarning(LogCategory category, const FormatValue& message, Ref<Tracked> context) {
    if (IsWriting()) Write(MLogData::Create(MLogLevel::WARNING, category, ToMessage(message), context));
}

void MDebug::LogError(const FormatValue& message, Ref<Tracked> context) {
    engine::Log::Error(ToMessage(message));
    LogError(LogCategory::Default, message, context);
}

void MDebug::LogError(LogCategory category, const FormatValue& message, Ref<Tracked> context) {
    if (IsWriting()) Write(MLogData::Create(MLogLevel::ERROR, category, ToMessage(message), context));
}

void MDebug::LogException(const std::exception& exception, Ref<Tracked> context) {
    engine::Log::Exception(context ? context->DebugName() : "MDebug", exception);
    LogException(LogCategory::Default, exception, context);
}

void MDebug::LogException(LogCategory category, const std::exception& exception, Ref<Tracked> context) {
    // Only the text of the exception is kept; the entry has the level ERROR, like any other error.
    LogError(category, std::string_view(exception.what()), context);
}

void MDebug::Write(const MLogData& data) {
    // Asked again because Write is public, and may be called without the log methods.
    if (!IsWriting()) return;
    for (const auto& logger : Kit().activeLoggerList) logger->WriteLog(data);
}

bool MDebug::IsWriting() {
    // Without a logger, no entry is made: that takes a call stack.
    return !Kit().activeLoggerList.empty() && Kit().state != State::LOAD_ERROR;
}

void MDebug::Assert(bool condition) {
    if (!condition) throw std::runtime_error("an assertion of the developer kit failed");
}

void MDebug::Break() {
    if (FrameLoop::IsQuitting()) return;
    Clock::SetTimeScale(0);
    VArevorMain::Instance().viewer().isOpen = true;
}

bool MDebug::isDebugBuild() {
    return Device::Instance().isDevelopmentBuild;
}

void MDebug::DrawLine(Vector3 start, Vector3 end, Color color, float duration, bool depthTest) {
    DebugLines::Draw(start, end, color, duration, depthTest ? LineDepth::Hidden : LineDepth::OverAll);
}

void MDebug::DrawRay(Vector3 start, Vector3 direction, Color color, float duration, bool depthTest) {
    // The length of the direction counts: from the origin, (0, 0, 5) gives a line of five units.
    DrawLine(start, start + direction, color, duration, depthTest);
}

void MDebug::loadSetting() {
    // Emptied before loading, so that after a failure or without a file nothing goes to the former
    // loggers. loggerList and the categories keep their former content in those cases.
    Kit().activeLoggerList.clear();
    LoadKitSetting("LogSettingData", [](MLogSettingData setting) {
        KitLog& kit = Kit();
        kit.loggerList = std::move(setting.loggerList);
        kit.activeLoggerList = kit.loggerList;
        // With A active and B not, loggerList keeps both and the active list only A.
        std::erase_if(kit.activeLoggerList, [](const auto& logger) { return !logger->isActive; });
        kit.logCategory = std::move(setting.logCategory);
        // Also ends an earlier LOAD_ERROR, which had kept IsWriting false.
        kit.state = State::READY;
    });
}

void MDebug::LoadCategoryData() {
    // Success leaves the state as it is, so this does not end a LOAD_ERROR. A failure sets it, and
    // thereby stops all writing, even though the active loggers are still listed.
    LoadKitSetting("LoadCategoryData",
                   [](MLogSettingData setting) { Kit().logCategory = std::move(setting.logCategory); });
}

void MDebug::SetDefault() {
    auto logger = std::make_shared<MLogger>();
    logger->SetDefault();
    // Replaces only the full list. Write goes through the active one, so this logger gets no
    // entries from it, and the state does not change either.
    Kit().loggerList = {logger};
    Kit().logCategory = {{{.name = "Default", .isDefault = true},
                          {.name = "Debug", .color = VArevorSkinManager::warnColor},
                          {.name = "InGame", .color = VArevorSkinManager::SelectedGreenColor}}};
}

MDebug::State MDebug::state() {
    return Kit().state;
}

// The reference stays valid, as the KitLog is never destroyed, but the next load replaces the
// content. Keep no pointers or iterators into it; the same holds for the two lists below.
const MLogCategoryData& MDebug::logCategory() {
    return Kit().logCategory;
}

const std::vector<std::shared_ptr<MLogger>>& MDebug::loggerList() {
    return Kit().loggerList;
}

const std::vector<std::shared_ptr<MLogger>>& MDebug::activeLoggerList() {
    return Kit().activeLoggerList;
}

}
