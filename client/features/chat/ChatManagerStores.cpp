/*
 * Keeps the selected character's whisper conversations, the marks of unread partners and the
 * macros. Whispers go through the WhisperStore, and the set of unread ids beside it is emptied
 * when another owner's store is opened. Macros are read from one file for each character, changed
 * in memory and written back whole. _macroOwner tells whose they are, so a change after a switch
 * of character loads the right ones first.
 */
#include <optional>
#include <utility>

#include "client/core/Client.h"
#include "client/features/chat/ChatFiles.h"
#include "client/features/chat/ChatManager.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

const ChatMacroData FirstMacro{.id = 0, .msg = "안녕하세요 (임시)", .iconID = 1, .actionID = 1};

std::string MacroPath() {
    return Format("{0}/chatmacro_{1}.dat", Folders::Get().writable, Client::Account().CurrentSelectCharacterID());
}

// Null if no macro has the id. The pointer leads into the vector, so it must not be used after an
// insertion or removal.
ChatMacroData* FindMacro(std::vector<ChatMacroData>& macros, int id) {
    return FindBy(macros, id, &ChatMacroData::id);
}

}

void ChatManager::LoadWhisper() {
    int64_t character = Client::Account().CurrentSelectCharacterID();
    // A repeated call for the same character ends here and keeps the unread marks.
    if (_whispers.Owner() == character) return;
    LoadDisplayOption();
    _whispers.Open(character, _limits);
    _newWhisperCidList.clear();
    OnChangeNewWhisper();
}

void ChatManager::AddWhisper(const ChatMessage& line) {
    // A new conversation may push out an old one, whose unread mark then goes with it.
    if (std::optional<ChatWhisperData> dropped = _whispers.Add(line)) ForgetPartner(*dropped);
    bool isOwn = line.senderCID == _whispers.Owner();
    // The player's own whispers come back from the server and are not unread. Only the first
    // unread one of a partner is told, since insert reports false for an id already there.
    if (!isOwn && _newWhisperCidList.insert(line.senderCID).second) OnChangeNewWhisper();
    if (const ChatWhisperData* conversation = _whispers.Find(_whispers.PartnerOf(line))) {
        // A listener may change the store.
        WhisperTargetInfo partner = conversation->target;
        OnReceiveWhisper(partner, line);
    }
}

void ChatManager::DeleteChatWhisperData(const std::string& name) {
    if (std::optional<ChatWhisperData> removed = _whispers.Remove(name)) ForgetPartner(*removed);
}

void ChatManager::ForgetPartner(const ChatWhisperData& conversation) {
    RemoveNewWhisper(conversation.target.cid);
    OnDeleteWhisper(conversation.target.name);
}

void ChatManager::RemoveNewWhisper(int64_t cid) {
    if (_newWhisperCidList.erase(cid) > 0) OnChangeNewWhisper();
}

// Fills the list up to the ids 0 to 9. If the file holds 0 and 3, eight empty macros follow them,
// so the list is not sorted by id. The file is written here only if none could be loaded.
void ChatManager::LoadMacro() {
    _macroOwner = Client::Account().CurrentSelectCharacterID();
    std::optional<std::vector<ChatMacroData>> stored = LoadChatFile<ChatMacroData>(MacroPath());
    bool isNew = !stored;
    _macroDatas = std::move(stored).value_or(std::vector{FirstMacro});
    // Those that were removed are free again.
    for (int id = 0; id < MacroCount; ++id) {
        if (!FindMacro(_macroDatas, id)) _macroDatas.push_back({.id = id});
    }
    if (isNew) SaveMacro();
}

void ChatManager::LoadMacroOnce() {
    if (_macroOwner != Client::Account().CurrentSelectCharacterID()) LoadMacro();
}

void ChatManager::SetMacro(const ChatMacroData& data) {
    LoadMacroOnce();
    ChatMacroData* slot = FindMacro(_macroDatas, data.id);
    // Assigning to the slot keeps its place in the list. The cast to void gives both branches the
    // same type, as push_back returns nothing.
    slot ? void(*slot = data) : _macroDatas.push_back(data);
    SaveMacro();
    OnMacroRefresh(data);
}

void ChatManager::RemoveMacro(int32_t id) {
    LoadMacroOnce();
    std::erase_if(_macroDatas, [id](const ChatMacroData& macro) { return macro.id == id; });
    SaveMacro();
}

void ChatManager::UseMacro(const ChatMacroData& data) {
    SendChat(eChattingType::Near, data.msg);
    if (_onMacroStart) _onMacroStart();
    CallLater("macro", MacroWait, [this] {
        // The handler is looked up when the time is over, so one that was set or removed in the
        // meantime counts.
        if (_onMacroEnd) _onMacroEnd();
    });
}

void ChatManager::SetMacroHandler(std::function<void()> onStart, std::function<void()> onEnd) {
    _onMacroStart = std::move(onStart);
    _onMacroEnd = std::move(onEnd);
}

void ChatManager::SaveMacro() const {
    Files::Replace(MacroPath(), WriteChatFile(_macroDatas));
}

}
