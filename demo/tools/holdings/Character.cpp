/*
 * Writes the character's state twice, once from the client's singletons and once from the demo
 * server's player, so that equal state gives equal lines of text. Each lambda is registered by the
 * constructor of its Holding and run by Comparison::Look, which sorts both lists and reports the
 * lines that only one side has. A label therefore has to be the same on both sides, and the values
 * behind it have to print alike. FindPC() is dereferenced without a check, because Look runs the
 * lambdas only after IsPlaying has found a character.
 */
#include <array>
#include <utility>

#include "client/combat/SkillBuffControl.h"
#include "client/player/PlayerInfo.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/streaming/WeatherManager.h"
#include "demo/server/Actor.h"
#include "demo/server/World.h"
#include "demo/server/Zone.h"
#include "demo/tools/holdings/Holding.h"

namespace vanta {
namespace {

// Both sides pass through here, so their labels cannot drift apart, and the int32_t parameters
// bring the numbers of either side to one type before they are printed.
void Describe(Lines& lines, int32_t level, int32_t tableId, const GuildSummaryInfoPacket& guild, int32_t propensity) {
    lines.Add("level", level);
    lines.Add("row", tableId);
    lines.Add("guild", guild);
    lines.Add("propensity", propensity);
}

const Holding character("character", [](demo::Player& player, Lines& client, Lines& server) {
    const ZoneCharacterPC& pc = *ZonePlayer::FindPC();
    const demo::Actor& body = player.Body();
    Describe(client, pc.Level(), pc.CharacterData->Id, pc.CharacterInfo.GetGuildInfo(),
             pc.CharacterInfo.PropensityValue());
    Describe(server, body.profile.level, body.profile._tableId, body.guild, body.profile.propensityValue);
    client.Add("highest level", PlayerInfo::Instance().TopLevel);
    server.Add("highest level", player.Hero().info.charProfile.maxLevel);
});

const Holding health("health", [](demo::Player& player, Lines& client, Lines& server) {
    const CharacterStatus& status = ZonePlayer::FindPC()->CharacterStatus;
    const demo::Actor& body = player.Body();
    // Current and maximum value share a line: 80 of 100 on one side and 80 of 120 on the other
    // give one differing line for each side.
    client.Add("HP", std::array{status.HP(), status.MaxHP()});
    server.Add("HP", std::array{body.HP, body.maxHP});
    client.Add("MP", std::array{status.MP(), status.MaxMP()});
    server.Add("MP", std::array{body.MP, body.maxMP});
});

// While it walks, the server is a little behind.
const Holding place("place", [](demo::Player& player, Lines& client, Lines& server) {
    constexpr float Near = 1.5f;
    Vector2 here = ZonePlayer::FindPC()->Position2D();
    Vector2 there = player.Body().position;
    client.Add("place", std::array{here.x, here.y});
    // Positions are compared as text, where the smallest fraction would count. Closer than 1.5,
    // the server's position is replaced by the client's, so both lines are the same: 1.2 apart
    // agrees, 1.5 or 2 apart is written as it is.
    if ((there - here).Length() < Near) there = here;
    server.Add("place", std::array{there.x, there.y});
    client.Add("zone", SceneLoader::Instance().CurrentZoneId());
    server.Add("zone", player.place.zoneId);
    // A window with a scene of its own shows none.
    if (WeatherManager::Instance().IsPaused()) return;
    // The weather has to stay last, because the return above is meant to skip nothing else; place
    // and zone are written by then.
    client.Add("weather", WeatherManager::Instance().GetCurrentWeather());
    server.Add("weather", player.world.weather.At(player));
});

const Holding points("stat points", [](demo::Player& player, Lines& client, Lines& server) {
    const PlayerInfo& info = PlayerInfo::Instance();
    const demo::GrowthRecord& growth = player.Hero().growth;
    client.Add("to give", info.AbilityPoint());
    server.Add("to give", growth.points);
    client.Add("elixirs", std::array{info.ElixirPoint(), info.ExceedElixirCount()});
    server.Add("elixirs", std::array{growth.pointElixirs, growth.limitElixirs});
    // The server's record chooses the stats and the client is asked for the same ones, so a stat
    // without an entry here gives no line on either side.
    for (const auto& [stat, count] : growth.given) {
        client.Add(EnumName(stat), info.GetBonusStat(stat));
        server.Add(EnumName(stat), count);
    }
    for (const auto& [stat, count] : growth.statElixirs) {
        // The label is the same for all stats, so the stat has to be part of the value; otherwise
        // two stats with swapped counts would look equal once the lines are sorted.
        client.Add("elixirs", std::pair(stat, info.GetElixirStat(stat)));
        server.Add("elixirs", std::pair(stat, count));
    }
});

// Their levels are the server's concern.
const Holding skills("skills", [](demo::Player& player, Lines& client, Lines& server) {
    for (const auto& [id, skill] : ZonePlayer::FindPC()->SkillSlotDic()) client.Add("skill", id);
    // The server keeps skills of the character and of its gear apart, while the client has them in
    // one dictionary. Under one label the two lists become comparable.
    for (const auto& skills : {player.Body().skills, player.Body().skillsOfGear}) {
        for (const SkillPacket& skill : skills) server.Add("skill", skill.skillId);
    }
});

const Holding buffs("buffs", [](demo::Player& player, Lines& client, Lines& server) {
    // Generic, because the two sides have different buff types that share these member names. The
    // id is passed separately, since the server's buff has it in its row. Packet members that are
    // not set here keep the same defaults on both sides and so are not compared.
    auto add = [](Lines& lines, int32_t id, const auto& buff) {
        lines.Add(
            "buff",
            BuffPacket{.buffId = id, .stack = buff.stack, .morphGroupId = buff.morphGroupId, .petId = buff.petId});
    };
    for (const SkillBuffInstance& buff : ZonePlayer::FindPC()->seControl.BuffList()) add(client, buff.id, buff);
    for (const demo::Buff& buff : player.Body().buffs) add(server, buff.row->Id, buff);
});

// All whom the client has been told of.
const Holding others("others", [](demo::Player& player, Lines& client, Lines& server) {
    for (const auto& [zId, other] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
        if (!other->IsMyPC) client.Add("character", std::array{zId, other->Level()});
    }
    for (const auto& [zId, actor] : player.CurrentZone().actors) {
        // The zone's actors include those the client has not been told of, so they are narrowed to
        // the ones in the player's sight before they are written.
        if (player.sight.Knows(zId)) server.Add("character", std::array{zId, actor.profile.level});
    }
});

}
}
