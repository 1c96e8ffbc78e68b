/*
 * Turns an entry of the engine's log into a message with source frames. Parse goes by the kind:
 * for errors and warnings it looks for one place at the start and cuts it from the message; for
 * exceptions it keeps the message and makes frames from the stack lines. Text in another form
 * stays as it is, and raises no error.
 */
#include "client/tools/devkit/MEngineLogData.h"

#include <optional>
#include <string_view>

#include "engine/base/Parse.h"
#include "engine/base/Strings.h"

namespace vanta {
namespace {

std::shared_ptr<const MLogStackData> EngineFrame(std::string_view filePath, std::string_view methodName, int line) {
    // The short name ends before " (": "Mail.Send (int)" gives "Mail.Send". Without a bracket,
    // find returns npos and the whole name is taken.
    MLogStackData data{.filePath = std::string(filePath),
                       .shortMethodName = std::string(methodName.substr(0, methodName.find(" ("))),
                       .fullMethodName = std::string(methodName),
                       .line = line};
    data.sourceCode = MLogStackData::GetSourceCode(data.filePath, line);
    return std::make_shared<const MLogStackData>(std::move(data));
}

// "Mail.cpp(12,5): text"
void ReadPlace(MEngineLogData& data) {
    std::string_view text = data.message;
    size_t colon = text.find(':');
    if (colon == text.npos) return;
    std::string_view place = text.substr(0, colon);
    size_t bracket = place.rfind('(');
    if (bracket == place.npos) return;
    std::string_view numbers = place.substr(bracket + 1);
    std::optional<int> line = Parse<int>(numbers.substr(0, numbers.find(',')));
    // A bracket before the colon need not hold a line number; without one the message stays whole.
    if (!line) return;
    // Must come before the message is replaced, because `place` is a view into it.
    data.stackDataList.push_back(EngineFrame(place.substr(0, bracket), "Compiler", *line));
    data.message = std::string(Trim(text.substr(colon + 1)));
}

// "Mail.Send (int) (at Mail.cpp:12)", or only "Mail.Send (int)".
void ReadStackLine(MEngineLogData& data, std::string_view text) {
    size_t at = text.find(") (at ");
    // The last colon, so that one within the path, as after a drive letter, does not cut it short.
    size_t colon = text.rfind(':');
    if (at == text.npos) {
        if (text.find(" (") != text.npos) data.stackDataList.push_back(EngineFrame("", text, 0));
    } else if (colon != text.npos && colon > at + 6) {
        std::string_view number = text.substr(colon + 1);
        int line = Parse<int>(number.substr(0, number.find(')'))).value_or(0);
        // The 6 is the length of ") (at ". In "Mail.Send (int) (at Mail.cpp:12)", `at` is 14 and
        // the colon 28, so the file is the 8 letters from 20 on, and the method the first 15. An
        // unreadable line number becomes 0, and the frame is kept.
        data.stackDataList.push_back(EngineFrame(text.substr(at + 6, colon - at - 6), text.substr(0, at + 1), line));
    }
}

}

MEngineLogData MEngineLogData::Parse(const LogEntry& entry) {
    MEngineLogData data{.message = entry.text, .type = entry.kind};
    if (entry.kind == LogKind::Error || entry.kind == LogKind::Warning) ReadPlace(data);
    if (entry.kind == LogKind::Exception) {
        for (std::string_view line : Split(entry.stack, "\n", EmptyPieces::Drop)) ReadStackLine(data, line);
    }
    return data;
}

}
