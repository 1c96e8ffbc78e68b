#include "client/features/chat/ChatFiles.h"

#include "client/features/chat/ChatMessage.h"
#include "client/wire/Codec.h"

namespace vanta {

template <class T>
std::string WriteChatFile(const std::vector<T>& records) {
    WireWriter writer;
    WriteRoot(writer, records);
    return std::string(writer.Bytes());
}

template <class T>
std::vector<T> ReadChatFile(std::string_view bytes) {
    WireReader reader(bytes);
    std::vector<T> records;
    ReadRoot(reader, records);
    return records;
}

template std::string WriteChatFile(const std::vector<ChatWhisperData>&);
template std::string WriteChatFile(const std::vector<ChatMacroData>&);
template std::vector<ChatWhisperData> ReadChatFile(std::string_view);
template std::vector<ChatMacroData> ReadChatFile(std::string_view);

}
