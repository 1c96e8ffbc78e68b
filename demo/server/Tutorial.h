#pragma once

#include <cstdint>
#include <vector>

#include "client/data/records/Quest.h"
#include "client/protocol/Tutorial.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// What a character learns that a player has created, one step after the other. Until it is over, the character has no
// quests, and stays in the zone of its step.
class Tutorial {
public:
    // Of a character whose player is away, and is not told.
    Tutorial(World& world, CharacterRecord& character) : _world(world), _character(character) {}
    // Of the one that the player plays.
    explicit Tutorial(Player& player) : Tutorial(player.world, player.Hero()) { _player = &player; }

    // The character is new, and begins in the zone of the first step.
    void Begin();
    bool IsOver() const { return !_character.tutorial; }
    // For what could take an item that a later step needs. Throws a Refusal.
    void ExpectOver() const;
    // The step that is under way, or nothing.
    std::vector<TutorialPacketData> List() const;

    // What the player does may be what the step asks for.
    void Count(eTutorialMissionType type, int32_t targetId = 0);
    // The last step is done once the character is where it leads. Its skills are then in quick slots. Call it when it
    // has entered a zone.
    void Arrive();

    // What the player asks for. They throw a Refusal.
    // Its client itself says when some steps are done. What it repeats changes nothing.
    void Finish(int32_t tutorialId);
    // Gives the reward, and begins the next step. Returns what has changed.
    std::vector<TutorialPacketData> Claim(int32_t tutorialId);
    // The place of the step to which the character can be taken, as a row of TeleportLinkData.
    int32_t FindPlace(int32_t tutorialId) const;
    // Whether the character may go to that zone now.
    void CheckWay(int32_t zoneId) const;

private:
    // Throws a Refusal if the step is not the one that is under way.
    const TutorialData& Expect(int32_t tutorialId) const;

    World& _world;
    CharacterRecord& _character;
    Player* _player = nullptr;
};

}
