#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Tools.h"
#include "engine/base/DateTime.h"
#include "engine/object/Ref.h"

namespace vanta {

struct MEngineLogData;

// A frame of the call stack.
struct MLogStackData {
    std::string filePath;
    std::string shortMethodName;
    std::string fullMethodName;
    int line = 0;
    // The lines around it, with markup; empty where the sources are not at hand.
    std::string sourceCode;

    static std::string GetSourceCode(const std::string& filePath, int line, int extentionLine = 2);
};

// An entry of the developer kit's log.
struct MLogData {
    DateTime date;
    // For the viewer: minutes and seconds over fractions of a second.
    std::string dateStr;
    std::string message;
    // Levels and categories are bit flags.
    MLogLevel level = MLogLevel::INFO;
    LogCategory category = LogCategory::Default;
    // What the entry is about.
    Ref<Tracked> instance;
    // It comes from the engine's own log.
    bool isEngineWarn = false;
    bool isEngineError = false;
    // The innermost first. Entries share the frames of one place, as there may be very many entries.
    std::vector<std::shared_ptr<const MLogStackData>> stackDataList;

    // Of this moment, with the stack of whoever called MDebug.
    static MLogData Create(MLogLevel level, LogCategory category, std::string message, Ref<Tracked> instance = {});
    static MLogData Create(MLogLevel level, LogCategory category, const MEngineLogData& message);

    // One object on a line, and one element.
    std::string ToJSONString(int index) const;
    std::string ToXMLString(int index) const;
};

}
