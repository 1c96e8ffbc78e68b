/*
 * Turns the server's chat packet into the line that the client keeps, and appends such lines to a
 * whisper conversation. A conversation takes its partner from the line being added and trims
 * itself after each one.
 */
#include "client/features/chat/ChatMessage.h"

#include <algorithm>
#include <utility>

#include "client/core/AccountInfo.h"
#include "client/core/CharacterInfo.h"
#include "client/core/Neighbours.h"
#include "client/protocol/Chat.h"

namespace vanta {

ChatMessage::ChatMessage(const ChatInfoPacket& line, ePacketCommonResult result)
    : result(result),
      chatIndex(line.idx),
      type(line.type),
      senderCID(line.senderCharId),
      senderName(line.senderName),
      targetName(line.targetName),
      message(line.context),
      date(line.regDate),
      rankingGradeType(line.rankingGradeType),
      relationFilter(line.relationFilter),
      crestId(line.IconNum),
      guildId(line.guildId),
      guildName(line.guildName),
      subType(line.subType) {}

bool ChatMessage::SenderIsMe() const {
    const CharacterInfo* me = GamePlayer::Get().Character();
    return me && me->CharId() == senderCID;
}

void ChatWhisperData::SetWhisperData(ChatMessage line, bool isOwn, size_t maxLines) {
    if (isOwn) {
        // An own line tells only the partner's name, so cid and grade stay as they were.
        target.name = line.targetName;
    } else {
        target = {line.senderCID, line.senderName, line.rankingGradeType};
    }
    date = DateTime::Now();
    msgQueue.push_back(std::move(line));
    // Even a maxLines of 0 keeps one line, because lastMsg needs it. With a limit of 3 and 4
    // lines, only the first is erased.
    size_t kept = std::max<size_t>(maxLines, 1);
    if (msgQueue.size() > kept) msgQueue.erase(msgQueue.begin(), msgQueue.end() - static_cast<ptrdiff_t>(kept));
}

}
