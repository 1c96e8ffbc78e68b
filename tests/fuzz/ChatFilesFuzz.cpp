/*
 * Reads the same bytes once as a file of whispers and once as a file of macros, and checks that
 * what was read survives being written and read again.
 */
#include <stdexcept>

#include "client/features/chat/ChatFiles.h"
#include "client/features/chat/ChatMessage.h"
#include "engine/base/DataError.h"
#include "tests/fuzz/Fuzzing.h"

namespace vanta {
namespace {

template <class T>
void ReadAnyChatFile(std::string_view bytes) {
    std::vector<T> records;
    try {
        records = ReadChatFile<T>(bytes);
    } catch (const DataError&) {
        return;
    }
    std::string written = WriteChatFile(records);
    // The written forms are compared, not the input, which may spell the same records in another
    // way. This second read stands outside the try, so a DataError about the writer's own output
    // is not taken for refused input.
    if (WriteChatFile(ReadChatFile<T>(written)) != written) throw std::logic_error("it is read as something else");
}

}

std::vector<std::string> SoundInputs() {
    ChatMessage line;
    line.type = eChattingType::Whisper;
    line.senderCID = 7;
    line.senderName = "Bob";
    line.message = "안녕";
    line.date = DateTime::Now();
    ChatWhisperData conversation{.target = {7, "Bob"}, .msgQueue = {line, line}, .date = line.date};
    return {WriteChatFile(std::vector{conversation, conversation}),
            WriteChatFile(std::vector<ChatMacroData>{{.id = 1, .msg = "Run!", .iconID = 2, .actionID = 3}})};
}

void ReadInput(std::string_view bytes) {
    ReadAnyChatFile<ChatWhisperData>(bytes);
    ReadAnyChatFile<ChatMacroData>(bytes);
}

}
