#pragma once

#include <cstdint>
#include <vector>

#include "client/data/records/Pet.h"
#include "client/protocol/Pet.h"
#include "demo/server/Buffs.h"
#include "demo/server/Player.h"
#include "engine/base/Random.h"

namespace vanta::demo {

// The only code that changes a character's pets. Those that are at least rare come as exchanges: the player accepts
// them within some days, or they come by themselves.
class Pets {
public:
    // Of a character whose player is away, and is not told.
    Pets(World& world, CharacterRecord& character) : _world(world), _character(character), _pets(character.pets) {}
    // Of the one that the player plays.
    explicit Pets(Player& player) : Pets(player.world, player.Hero()) { _player = &player; }

    // Throws a Refusal if the tables have no such pet any more.
    static const PetData& RowOf(int32_t petId);
    // Null if the character does not have it.
    PetPacket* Find(int32_t petId) { return _pets.owned.Find(petId); }

    // A new one, or another copy. It enters the collections that want it.
    PetPacket& Add(int32_t petId);
    PetChangePacket& AddExchange(int32_t petId);
    // The pet of an exchange comes.
    PetPacket& Accept(int64_t exchangeId);
    // So do those whose time is over. What the tables have no more stays.
    void AcceptExpired();
    // All of them.
    SC_PetInfo List() const;
    // What a group of pets gives, so many times. The notice has yet to be sent, and says what has paid.
    SC_PetDrawList Draw(int32_t groupId, int32_t times = 1);

    // How much it can still learn at all.
    int64_t MissingExp(const PetPacket& pet) const;
    void Raise(PetPacket& pet, int64_t exp);
    // The summoned pet has its share in the experience that its owner gains.
    void Train(int64_t exp);

    // In place of another one, for as long as the tables say. Throws a Refusal if the character does not have it.
    void Summon(int32_t petId);
    // False if there is none.
    bool Dismiss();
    // What it gives its owner may have changed.
    void Renew(const PetPacket& pet);

private:
    // Null if no pet is there.
    const Buff* FindSummon() const;
    void Accompany(const PetPacket& pet, DateTime end);
    void Collect(int32_t petId);

    World& _world;
    CharacterRecord& _character;
    PetsRecord& _pets;
    Player* _player = nullptr;
};

}
