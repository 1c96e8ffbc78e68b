/*
 * Keeps the whisper conversations of one character in memory and in a file of that character.
 * Changes only raise _isChanged; Save writes them on a worker, and does nothing when called too
 * early, so it has to be called again later. FinishSaving blocks until everything is written,
 * which Open and the destructor rely on.
 */
#include "client/features/chat/WhisperStore.h"

#include <algorithm>
#include <utility>

#include "client/features/chat/ChatFiles.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// In seconds.
constexpr double SaveInterval = 1;

}

WhisperStore::~WhisperStore() {
    FinishSaving();
}

void WhisperStore::Open(int64_t characterId, Limits limits) {
    // Must come before _owner changes, as the path and the conversations still belong to the
    // previous character.
    FinishSaving();
    _owner = characterId;
    _limits = limits;
    _conversations = LoadChatFile<ChatWhisperData>(Path()).value_or(std::vector<ChatWhisperData>());
    std::erase_if(_conversations, [](const ChatWhisperData& each) { return each.msgQueue.empty(); });
}

void WhisperStore::Save() {
    if (!_isChanged || _saving.Running() || Clock::RealTime() < _nextSave) return;
    _nextSave = Clock::RealTime() + SaveInterval;
    StartSaving();
}

void WhisperStore::FinishSaving() {
    // Waits for a running write first, so that two do not work on the same file, and then writes
    // what has changed since.
    _saving.Wait();
    if (_isChanged) StartSaving();
    _saving.Wait();
}

void WhisperStore::StartSaving() {
    _isChanged = false;
    // What is said before the first is opened is not kept.
    if (_owner == 0) return;
    // Path and bytes are made here, before the worker starts, so it does not touch _conversations,
    // which may change meanwhile.
    _saving = WorkerTask::Run([path = Path(), bytes = WriteChatFile(_conversations)] { Files::Replace(path, bytes); });
}

std::vector<ChatWhisperData> WhisperStore::Sorted() const {
    std::vector<ChatWhisperData> sorted = _conversations;
    std::ranges::stable_sort(sorted, {}, &ChatWhisperData::date);
    return sorted;
}

const ChatWhisperData* WhisperStore::Find(std::string_view partner) const {
    return FindBy(_conversations, partner, [](const auto& each) -> const std::string& { return each.target.name; });
}

std::optional<ChatWhisperData> WhisperStore::Add(ChatMessage whisper) {
    _isChanged = true;
    bool isOwn = whisper.senderCID == _owner;
    if (ChatWhisperData* known = Search(PartnerOf(whisper))) {
        known->SetWhisperData(std::move(whisper), isOwn, _limits.lines);
        return {};
    }
    std::optional<ChatWhisperData> dropped;
    // With a limit of 3, a fourth partner pushes out the conversation with the oldest date, which
    // the caller gets back. With a limit of 0 the list may be empty, and there would be no oldest
    // one to take.
    if (!_conversations.empty() && _conversations.size() >= _limits.conversations) {
        dropped = Take(std::ranges::min_element(_conversations, {}, &ChatWhisperData::date));
    }
    _conversations.emplace_back().SetWhisperData(std::move(whisper), isOwn, _limits.lines);
    return dropped;
}

std::optional<ChatWhisperData> WhisperStore::Remove(std::string_view partner) {
    ChatWhisperData* known = Search(partner);
    if (!known) return {};
    _isChanged = true;
    // Search gives a pointer into the vector; its distance from the start, 2 for the third
    // conversation, makes it an iterator.
    return Take(_conversations.begin() + (known - _conversations.data()));
}

ChatWhisperData WhisperStore::Take(std::vector<ChatWhisperData>::iterator conversation) {
    // Moved out first, because erasing destroys the element or overwrites it with the next.
    ChatWhisperData taken = std::move(*conversation);
    _conversations.erase(conversation);
    return taken;
}

ChatWhisperData* WhisperStore::Search(std::string_view partner) {
    // The const can be taken off, because this method is not const and the conversation belongs to
    // this object.
    return const_cast<ChatWhisperData*>(std::as_const(*this).Find(partner));
}

std::string WhisperStore::Path() const {
    return Format("{0}/chatwhisper_{1}.dat", Folders::Get().writable, _owner);
}

}
