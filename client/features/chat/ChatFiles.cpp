/*
 * Turns lists of chat records into bytes and back with the wire codec, and loads them from disk. A
 * file that can't be decoded is deleted, so that it doesn't fail again at the next load.
 */
#include "client/features/chat/ChatFiles.h"

#include "client/features/chat/ChatMessage.h"
#include "client/wire/Codec.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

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

template <class T>
std::optional<std::vector<T>> LoadChatFile(const std::string& path) {
    std::optional<std::string> bytes = Files::Exists(path) ? Files::Read(path) : std::nullopt;
    if (!bytes) return {};
    // Only DataError counts as damage; other exceptions pass through and leave the file alone.
    try {
        return ReadChatFile<T>(*bytes);
    } catch (const DataError& failure) {
        Log::Info(Format("{0} is damaged ({1}), and is deleted", path, failure.what()));
        Files::Delete(path);
        return {};
    }
}

// The templates are defined in this source, so a further record type needs its own three lines
// here.
template std::string WriteChatFile(const std::vector<ChatWhisperData>&);
template std::string WriteChatFile(const std::vector<ChatMacroData>&);
template std::vector<ChatWhisperData> ReadChatFile(std::string_view);
template std::vector<ChatMacroData> ReadChatFile(std::string_view);
template std::optional<std::vector<ChatWhisperData>> LoadChatFile(const std::string&);
template std::optional<std::vector<ChatMacroData>> LoadChatFile(const std::string&);

}
