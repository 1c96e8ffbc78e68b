#pragma once

#include <cstdint>

#include "demo/server/Guilds.h"
#include "tests/demo/server/HeroWorld.h"

namespace vanta {

// Ann is the master of a guild, and Bob its only other member.
class GuildWorld : public HeroWorld {
protected:
    using Grade = demo::Guilds::Grade;
    static constexpr int64_t Us = 901;
    static constexpr int64_t Others = 902;

    GuildWorld() {
        bob.Enter(8);
        Join(Ann(), Us, Grade::Master);
        Join(Bob(), Us, Grade::Member);
        // The guild's day begins.
        run.Run(0.1);
    }

    demo::Player& Bob() { return PlayerOf(8); }
    demo::GuildRecord& Guild() { return server->world.realm.guilds.At(Us); }
    // In place of the player's guild. The first member is to be the master.
    void Join(demo::Player& player, int64_t guildId, Grade grade) {
        demo::Guilds& guilds = server->world.guilds;
        guilds.Forget(player.Hero());
        demo::GuildRecord& guild = server->world.realm.guilds.GetOrAdd(guildId);
        guild.info.id = guildId;
        guild.info.name = "Guild";
        guild.info.level = 2;
        guilds.Add(guild, player.Hero(), grade);
    }

    Traveller bob{run, server->Port()};
};

}
