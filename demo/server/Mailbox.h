#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Mail.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// The mails that a character has received, whose player may be away. Those that have expired are gone.
class Mailbox {
public:
    Mailbox(World& world, CharacterRecord& owner);
    explicit Mailbox(Player& player) : Mailbox(player.world, player.Hero()) {}

    const std::vector<MailPacket>& Mails() const { return _mails; }
    // Null if it is gone.
    MailPacket* Find(int64_t mailId);
    // Whether another player can write to the character. Whatever the system sends has room.
    bool IsFull() const;
    // Gives it its id, and the dates that it lacks. The owner is told.
    void Add(MailPacket mail);
    void Remove(const MailPacket& mail);
    // Tells the owner if there is something unread, or something to take.
    void Announce() const;

private:
    World& _world;
    int64_t _ownerId;
    std::vector<MailPacket>& _mails;
};

}
