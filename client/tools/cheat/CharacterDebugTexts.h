#pragma once

#include <string>

#include "client/protocol/Cheat.h"
#include "engine/base/Maths.h"
#include "engine/object/Ref.h"

namespace vanta {

class ZoneCharacter;

using DebugContributions = OrderedMap<int32_t, int32_t>;

// What is known of one character. All but the packet may be missing.
struct CharacterDebugInfo {
    const CharacterPacket& packet;
    // The client's.
    Ref<ZoneCharacter> character;
    const CheatBattleInfoPacketData* battle = nullptr;
    // By attacker.
    const DebugContributions* contribution = nullptr;
    int32_t pvpPoint = 0;
};

// What a developer reads of a character: the client's values beside the server's.
class CharacterDebugTexts {
public:
    // Which groups there are.
    bool showStatusEffect = true;
    bool showStat = true;
    bool showStringData() const { return showStatusEffect || showStat; }

    // Without battle info they stay as they are.
    void SetStringData(const CharacterDebugInfo& info);

    // Around a point of the screen, from its top left.
    void Draw(Vector2 place) const;
    // All stats, in columns of their own.
    void DrawStats(Vector2 corner) const;
    float StatsWidth() const;

private:
    void AddHealth(const CharacterDebugInfo& info);
    void AddSpeeds(const CharacterDebugInfo& info);
    void AddBattle(const CharacterDebugInfo& info);
    void AddDistance(const ZoneCharacter& character);
    void SetStats(const CharacterDebugInfo& info);

    std::string _client = "client label";
    std::string _server = "server label";
    std::string _others = "etc label";

    // Columns of as many lines.
    std::string _statNames;
    std::string _clientStats;
    std::string _serverStats;
    bool _areStatsSame = true;
};

}
