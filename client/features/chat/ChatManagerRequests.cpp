/*
 * Sends what the player says, reports and blocks, and keeps the settings that belong to a
 * character. SendChat is the common way out for lines, which greetings use as well. The display
 * filter is a bit mask that is held in memory, stored on the device and sent to a server; a change
 * goes through these steps before listeners hear of it. Filter and greetings are stored under keys
 * made from the selected character, so the right one must be selected before they are read or
 * written.
 */
#include "client/core/Client.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/core/util/DevicePrefs.h"
#include "client/data/ChatChannels.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/social/LoaderBannedWord.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/party/PartyManager.h"
#include "client/features/rankings/RankingContents.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Parse.h"
#include "engine/base/Unicode.h"

namespace vanta {
namespace {

constexpr int OptionSound = 100005;

// Under which the selected character's setting of that name is stored.
std::string PreferenceKey(std::string_view name) {
    // A character "Hero" with id 7 gets the key "Hero_7_Chatting_NormalGreet". Another format
    // would no longer find what is already stored.
    const ProfilePacket* character = Client::Account().CurrentSelectCharacter();
    return Format("{0}_{1}_Chatting_{2}", character ? character->name.Value() : std::string(),
                  Client::Account().CurrentSelectCharacterID(), name);
}

std::string StoredGreeting(std::string_view name, std::string_view otherwise) {
    std::string key = PreferenceKey(name);
    // HasKey tells a greeting stored as empty text from one never stored; only the latter falls
    // back to the localized default.
    return DevicePrefs::HasKey(key) ? DevicePrefs::GetString(key) : Localization::Get(otherwise);
}

}

void ChatManager::SendChat(eChattingType type, std::string_view msg, std::string_view targetName,
                           eChatSubType subType) {
    // Without a character, or without a party for a party line, nothing is sent and nothing is
    // told. A whisper without a target gets a message.
    if (!GamePlayer::Get().Character()) return;
    if (type == eChattingType::Party && !PartyManager::Instance().HaveParty()) return;
    if (type == eChattingType::Whisper && targetName.empty()) {
        return UIManager::Instance().ShowPacketResultMessage(Result::NotFoundWhisperTarget);
    }
    // The cut comes first, so the word filter works only on the part that is sent. Sixty Hangul
    // syllables take 180 bytes in UTF-8, yet they count as 60 here and pass whole.
    std::string_view cut = Utf16View(msg).Sub(0, MaxMessageLength);
    eRankingGradeType grade = RankingContents::Instance().GetMyRankingGrade(GamePlayer::Get().CharacterClass());
    ChatInfoPacket line{.type = type,
                        .context = DataManager::Get<LoaderBannedWord>().ChatBannedWordFilter(cut),
                        .targetName = targetName,
                        .rankingGradeType = grade,
                        .subType = subType,
                        .IconNum = GuildManager::Instance().GetMyGuild().crestId};
    if (type == eChattingType::Near) {
        NetworkManager::Instance().Send(CS_ChattingNear{std::move(line)});
    } else {
        NetworkManager::Instance().SendChattingPacket(CS_Chatting{std::move(line)});
    }
}

void ChatManager::SendGreet(std::string_view targetName) {
    SendChat(eChattingType::Whisper, GetGreetMessage(), targetName);
}

void ChatManager::SendGuildGreet() {
    SendChat(eChattingType::Guild, GetGuildGreedMessage(), {}, eChatSubType::STGuildNotification);
}

void ChatManager::SendReport(const ChatMessage& reportMsg, int32_t reportContext) {
    NetworkManager::Instance().SendChattingPacket(CS_ChattingReport{.reportChatIdx = reportMsg.chatIndex,
                                                                    .chatCharName = reportMsg.senderName,
                                                                    .context = reportMsg.message,
                                                                    .flag = reportContext});
}

void ChatManager::UserBlockAction(eChatBlockActionType type, std::string_view userName) {
    // The block list does not change here, but when the answer arrives in
    // OnPacketProgress_ChatBlock.
    NetworkManager::Instance().Send(CS_ChatBlockAction{type, userName});
}

bool ChatManager::IsChatToShowByOption(eChattingType chatType) const {
    eChatDisplayFilter filter = FilterOf(chatType);
    return filter == eChatDisplayFilter::CF_None || IsOptionOn(filter);
}

void ChatManager::SetChatDisplayOption(eChatDisplayFilter option, bool isOn) {
    auto bits = static_cast<uint64_t>(option);
    isOn ? _displayOption.SetOn(bits) : _displayOption.SetOff(bits);
    SoundManager::PlaySound(OptionSound);
    // The mask is stored as decimal text: 7 with the bit of value 2 switched off is kept as "5",
    // which LoadDisplayOption parses back.
    DevicePrefs::SetString(PreferenceKey("DisplayOption"), Format("{0}", _displayOption.mask));
    // CF_General is reported to the game server, which carries the nearby lines, and the other
    // switches to the chat server. Either packet holds the whole mask.
    option == eChatDisplayFilter::CF_General ? SendChangeNearFilter() : SendChangeDisplayFilter();
    OnChatDisplayOptionChange();
}

void ChatManager::LoadDisplayOption() {
    // All but the highest bit.
    constexpr uint64_t EverythingShown = 0x7FFFFFFFFFFFFFFF;
    std::string stored = DevicePrefs::GetString(PreferenceKey("DisplayOption"));
    // Nothing stored means that everything is shown, while text that is no number gives 0 and so
    // turns all switches off.
    _displayOption.SetField(stored.empty() ? EverythingShown : Parse<uint64_t>(stored).value_or(0));
}

void ChatManager::SendChangeNearFilter() {
    NetworkManager::Instance().Send(CS_ChangeNearFilter{_displayOption.mask});
}

void ChatManager::SendChangeDisplayFilter() {
    NetworkManager::Instance().SendChattingPacket(CS_ChangeDisplayFilter{Client::Account().UID(), _displayOption.mask});
}

std::string ChatManager::GetGreetMessage() const {
    return StoredGreeting("NormalGreet", "UI_Chatting_QuickGreetNormal");
}

void ChatManager::SetGreetMessage(std::string_view msg) {
    DevicePrefs::SetString(PreferenceKey("NormalGreet"), msg);
}

std::string ChatManager::GetGuildGreedMessage() const {
    return StoredGreeting("GuildGreet", "UI_Chatting_GuildGreetNormal");
}

void ChatManager::SetGuildGreetMessage(std::string_view msg) {
    DevicePrefs::SetString(PreferenceKey("GuildGreet"), msg);
}

}
