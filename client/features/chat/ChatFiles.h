#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace vanta {

// The files in which the chat keeps lists of its records: conversations and macros. Both are instantiated in the
// source.

template <class T>
std::string WriteChatFile(const std::vector<T>& records);
// Throws DataError.
template <class T>
std::vector<T> ReadChatFile(std::string_view bytes);
// Nullopt without a file that can be read. A damaged one is deleted.
template <class T>
std::optional<std::vector<T>> LoadChatFile(const std::string& path);

}
