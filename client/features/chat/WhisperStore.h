#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/features/chat/ChatMessage.h"
#include "engine/base/WorkerTask.h"

namespace vanta {

// The whisper conversations of one character, and their file, which holds them for the next time. The file is written
// on a worker thread, so that no frame waits for the disk.
class WhisperStore {
public:
    struct Limits {
        size_t conversations = 0;
        size_t lines = 0;
    };

    WhisperStore() = default;
    ~WhisperStore();
    WhisperStore(const WhisperStore&) = delete;

    // Those of this character take the place of the others. A file that cannot be read is deleted.
    void Open(int64_t characterId, Limits limits);
    // 0 before the first is opened.
    int64_t Owner() const { return _owner; }
    // What has changed since the last time, once in a while: a busy market should not keep the disk busy too. For every
    // frame.
    void Save();
    // The same at once. Returns when it is written.
    void FinishSaving();

    // By the time of their last line, the oldest first.
    std::vector<ChatWhisperData> Sorted() const;
    // Null without one. Valid until the next change.
    const ChatWhisperData* Find(std::string_view partner) const;

    // With whom the owner has exchanged the line.
    const std::string& PartnerOf(const ChatMessage& whisper) const {
        return whisper.senderCID == _owner ? whisper.targetName : whisper.senderName;
    }
    // Returns the conversation that had to make room for a new one.
    std::optional<ChatWhisperData> Add(ChatMessage whisper);
    // Returns what was removed.
    std::optional<ChatWhisperData> Remove(std::string_view partner);

private:
    ChatWhisperData* Search(std::string_view partner);
    ChatWhisperData Take(std::vector<ChatWhisperData>::iterator conversation);
    std::string Path() const;
    void StartSaving();

    // Whose file is written, whoever is selected by now.
    int64_t _owner = 0;
    Limits _limits;
    std::vector<ChatWhisperData> _conversations;
    bool _isChanged = false;
    // In real time.
    double _nextSave = 0;
    WorkerTask _saving;
};

}
