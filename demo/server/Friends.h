#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "client/protocol/Friend.h"
#include "client/protocol/enums/PacketResult.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// The friends of a character, and the requests for friendship that it has sent and received. The other one always has
// the counterpart. Both are told of each change, if they are online. What is not possible throws a Refusal.
class Friends {
public:
    // Invite for a request that the character has sent, Accept for one that it has received.
    using Relation = eFriendReserveType;
    using Relations = std::initializer_list<Relation>;
    static constexpr Relations Requests = {Relation::Invite, Relation::Accept};
    static constexpr Relations All = {Relation::Invite, Relation::Accept, Relation::Completed};

    Friends(World& world, CharacterRecord& hero) : _world(world), _hero(hero) {}
    explicit Friends(Player& player) : Friends(player.world, player.Hero()) {}

    // Sends a request, or accepts the one that the other has sent already.
    void Ask(std::string_view name);
    void Accept(std::string_view name);
    // As many as there is room for.
    void AcceptAll();
    // Declines a request, or takes it back.
    void Reject(std::string_view name);
    void Dissolve(std::string_view name);
    void RemoveAll(Relation relation);
    void SetMemo(std::string_view name, std::string_view memo);

    std::vector<FriendInfoPacket> List(Relations relations = All) const;
    int Count(Relation relation) const;
    // Reminds the player if a request waits for an answer.
    void Announce() const;

private:
    // Throws unless the character has one of these relations to that one.
    CharacterRecord& Find(std::string_view name, Relations relations) const;
    std::vector<CharacterRecord*> FindAll(Relation relation) const;
    bool IsFull() const;
    // Whether the character can accept a request of that one.
    ePacketCommonResult Check(CharacterRecord& other) const;
    void Accept(CharacterRecord& other);
    void Remove(CharacterRecord& other);
    void Tell(const CharacterRecord& other, eFriendActorDirtyFlag change) const;

    World& _world;
    CharacterRecord& _hero;
};

// Makes the two friends, or one who has asked the other. No limit applies, and nobody is told.
void Relate(const World& world, CharacterRecord& character, CharacterRecord& other, Friends::Relation relation);

// What a player has typed as a memo. Throws the refusal if it is too long, where a letter of Korean counts as two.
std::string CheckMemo(std::string_view typed, ePacketCommonResult refusal);

}
