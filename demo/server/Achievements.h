#pragma once

#include <cstdint>
#include <initializer_list>
#include <vector>

#include "client/data/Row.h"
#include "client/data/records/Achievement.h"
#include "client/protocol/Achievement.h"
#include "demo/server/Deed.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// The only code that changes a character's achievements, and those that it shares with the household's other
// characters. The player is told of each change at once.
class Achievements {
public:
    // Of a character whose player is away, and is not told.
    Achievements(World& world, HouseholdRecord& household, CharacterRecord& character)
        : _world(world), _household(household), _character(character) {}
    // Of the one that the player plays.
    explicit Achievements(Player& player) : Achievements(player.world, player.Household(), player.Hero()) {
        _player = &player;
    }

    // Begins those that the character has come to, and counts its level and its guild. Call it when the character
    // enters the game, and with each level.
    void Update();
    // Several names for one deed.
    void Count(std::initializer_list<Deed> deeds, int64_t count = 1);
    // All that it asks for is done, and its reward waits.
    void Fulfil(int32_t achievementId);
    // It is over without a reward.
    void Close(int32_t achievementId);

    // What the player asks for. They throw a Refusal.
    void Claim(int32_t achievementId);
    void ClaimCountReward(int32_t countRewardId);

    std::vector<AchievementPacket> List() const;
    // One for each of the character's own whose reward has been taken. Those of the account bring none.
    int64_t Points() const;

private:
    // Those of the household, or the character's own.
    OrderedMap<int32_t, AchievementPacket>& HeldWith(const AchievementData& row) const;
    // Throws a Refusal if the character does not have it.
    AchievementPacket& Find(int32_t achievementId) const;
    bool CanBegin(const AchievementData& row) const;
    // What counts however long ago the character has come to it.
    int32_t Reached(eSubType type) const;
    void Begin(const RowList<AchievementData>& rows);
    void Advance(AchievementPacket& achievement, const AchievementData& row, int64_t count);
    void Pay(int32_t rewardConfirmId);
    void Tell();

    World& _world;
    HouseholdRecord& _household;
    CharacterRecord& _character;
    Player* _player = nullptr;
    // Of which the player has to be told.
    std::vector<AchievementPacket> _begun;
    std::vector<AchievementPacket> _changed;
};

}
