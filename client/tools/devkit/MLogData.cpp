/*
 * Builds log entries and turns them into one JSON object or one XML element. Both Create overloads
 * begin with CreateNow, which stamps the time; one then walks the current call stack, while the
 * other takes the frames that the engine's message already carries. Frames of the first kind go
 * through a process-wide cache, so entries hold shared pointers to the same frame data. The two
 * text forms read an entry without changing it, and both lay out its stack through AppendStack.
 */
#include "client/tools/devkit/MLogData.h"

#include <string_view>
#include <unordered_map>
#include <utility>

#include "client/tools/devkit/MEngineLogData.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Xml.h"
#include "engine/device/CallStack.h"

namespace vanta {
namespace {

// The cache is keyed by the frame's address, so the source file is read just when a frame is first
// seen. The map is never freed, so it stays usable while other statics are destroyed.
std::shared_ptr<const MLogStackData> FindStackData(const StackFrame* frame) {
    static auto& known = *new std::unordered_map<const StackFrame*, std::shared_ptr<const MLogStackData>>;
    std::shared_ptr<const MLogStackData>& data = known[frame];
    if (!data) {
        std::string_view method = frame->function;
        // "vanta::MDebug::Log" gives the short name "Log". Without a colon, rfind returns npos,
        // npos + 1 wraps to 0, and the whole name is kept.
        data = std::make_shared<MLogStackData>(
            MLogStackData{.filePath = frame->file,
                          .shortMethodName = std::string(method.substr(method.rfind(':') + 1)),
                          .fullMethodName = frame->function + "()",
                          .line = frame->line,
                          .sourceCode = MLogStackData::GetSourceCode(frame->file, frame->line)});
    }
    return data;
}

bool IsOfTheLogItself(const StackFrame& frame) {
    return frame.function.starts_with("vanta::MDebug::") || frame.function.starts_with("vanta::MLogData::");
}

MLogData CreateNow(MLogLevel level, LogCategory category, std::string message) {
    MLogData data{.date = DateTime::Now(), .message = std::move(message), .level = level, .category = category};
    data.date.AppendTo(data.dateStr, "mm:ss\nffff");
    return data;
}

// Both text forms have a line for each frame, further indented than the one before it.
template <class Append>
void AppendStack(const MLogData& data, const Append& append) {
    std::string depth;
    for (const auto& frame : data.stackDataList) {
        append(Format("{0}{1} Line:{2} - {3}", depth, frame->filePath, frame->line, frame->fullMethodName));
        depth += '-';
    }
}

}

MLogData MLogData::Create(MLogLevel level, LogCategory category, std::string message, Ref<Tracked> instance) {
    MLogData data = CreateNow(level, category, std::move(message));
    data.instance = instance;
    for (const StackFrame* frame : CaptureCallStack()) {
        // The log's own frames are skipped just while nothing has been kept; further out they
        // stay, as part of the real call path. Frames without a function name are dropped
        // anywhere.
        if (frame->function.empty() || (data.stackDataList.empty() && IsOfTheLogItself(*frame))) continue;
        data.stackDataList.push_back(FindStackData(frame));
    }
    return data;
}

MLogData MLogData::Create(MLogLevel level, LogCategory category, const MEngineLogData& message) {
    MLogData data = CreateNow(level, category, message.message);
    data.isEngineWarn = message.type == LogKind::Warning;
    data.isEngineError = message.type == LogKind::Error;
    data.stackDataList = message.stackDataList;
    return data;
}

std::string MLogData::ToJSONString(int index) const {
    std::string stack;
    // The message and the stack have no quotes in the template below, as their JSON text brings
    // its own.
    AppendStack(*this, [&](const std::string& frame) { stack += frame + '\n'; });
    return Format(
        R"({{ "index":"{0}", "level":"{1}", "time":"{2:HH:mm:ss.ffff}", "category":"{3}", "message":{4}, "stack":{5} }})",
        index, level, date, category, Json(message).ToText(), Json(stack).ToText());
}

std::string MLogData::ToXMLString(int index) const {
    std::string text = Format(R"(<log index="{0}" level="{1}" time="{2:HH:mm:ss.ffff}" category="{3}">{4})", index,
                              level, date, category, EscapeXml(message));
    AppendStack(*this, [&](const std::string& frame) { text += "\t<stack>" + EscapeXml(frame) + "</stack>\n"; });
    return text + "</log>";
}

}
