#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "client/protocol/Guild.h"
#include "demo/server/Player.h"
#include "engine/base/DateTime.h"

namespace vanta::demo {

// All guilds. The only code that changes them, apart from their relations, skills and halls. It tells everybody
// concerned, but does not answer the player who has asked. What is not possible throws a Refusal.
class Guilds {
public:
    using Grade = eGuildMemberGrade;
    using Action = eGuildActionType;

    // After which a scripted player answers a request.
    static constexpr TimeSpan AnswerTime{5 * TimeSpan::TicksPerSecond};

    explicit Guilds(World& world) : _world(world) {}

    static int32_t Rule(eOptionType type);
    // Experience is counted in thousandths of the points that are shown.
    static int32_t LevelAt(int64_t experience);
    static int32_t MaxMembers(int32_t level);

    // Null if there is none. A name is compared with its capitals, as clients do.
    GuildRecord* Find(int64_t guildId) const;
    GuildRecord* Find(std::string_view name) const;
    GuildRecord* Of(const CharacterRecord& character) const { return Find(character.guild.id); }
    // Whether the member has that grade, or a higher one.
    static bool HasRank(const GuildRecord& guild, int64_t charId, Grade lowest);
    // Refuses a player who has no guild, or a lower grade in it.
    GuildRecord& Expect(const Player& player, Grade lowest = Grade::Member) const;
    // Of anybody's, champions too. Its id is 0 without one.
    GuildSummaryInfoPacket SummaryOf(int64_t charId) const;
    // Nobody but the server plays its master.
    bool IsScripted(const GuildRecord& guild) const;

    // As clients are told of them.
    GuildSearchInfoPacket Advertise(const GuildRecord& guild) const;
    // For the player's list, with what it has asked for.
    std::vector<GuildSearchInfoPacket> Search(const Player& player, eGuildSearchType type, std::string_view name) const;
    SC_GuildInfo InfoFor(const Player& player) const;
    std::vector<GuildMemberPacket> MembersOf(const GuildRecord& guild) const;

    std::vector<const Player*> Online(const GuildRecord& guild) const;
    // To all members who are online.
    template <Packet T>
    void Send(const GuildRecord& guild, const T& packet) const {
        for (const Player* member : Online(guild)) member->Send(packet);
    }

    void Found(Player& founder, const CS_GuildCreate& wish);
    // At once, or only a request, as the guild takes members.
    void Join(Player& player, const CS_GuildJoin& wish);
    void Withdraw(const Player& player, int64_t guildId);
    // Refuses whoever has left a guild lately.
    void CheckWait(const Player& player) const;
    void EndWait(Player& player);

    void Admit(const Player& officer, int64_t charId);
    void TurnAway(const Player& officer, int64_t charId);
    void Banish(const Player& officer, int64_t charId);
    void Leave(const Player& player);
    // Only of one without other members.
    void Dissolve(const Player& master);
    // The news of it answers the master, too.
    void SetGrade(const Player& master, int64_t charId, Grade grade);

    void Donate(Player& player, int32_t giveId);
    // Texts are to be one line each.
    void Introduce(const Player& player, std::string_view text);
    void SetNotice(const Player& officer, std::string_view text);
    void SetCrest(const Player& master, int32_t crestId);
    void ChangeSettings(const Player& master, const std::vector<GuildParam>& settings);
    void AddExperience(GuildRecord& guild, int64_t gain);

    // Whatever the rules say.
    GuildRecord& Create(const GuildPacket& info);
    void Add(GuildRecord& guild, CharacterRecord& character, Grade grade = Grade::Member);
    static void AddRequest(GuildRecord& guild, const CharacterRecord& character, std::string_view introduce,
                           DateTime date);
    // False if the character has not asked to join.
    static bool DropRequest(GuildRecord& guild, int64_t charId);
    // Before the character is deleted. If it is a master, another member follows it.
    void Forget(const CharacterRecord& character);
    void TellPresence(const CharacterRecord& character, bool isOnline) const;
    // Days begin, requests to join expire, and the guilds of scripted players answer theirs.
    void Step();

private:
    GuildMemberPacket Portray(GuildMemberPacket member) const;
    static bool IsFull(const GuildRecord& guild);
    // These refuse what no player's client sends.
    static uint8_t CheckJoinType(int64_t type);
    static int32_t CheckPassword(int64_t password);
    void Apply(GuildRecord& guild, const CharacterRecord& character, std::string_view text) const;
    // To its officers.
    void TellRequests(const GuildRecord& guild) const;
    void Admit(GuildRecord& guild, int64_t charId);
    void TurnAway(GuildRecord& guild, int64_t charId);
    void Remove(GuildRecord& guild, int64_t charId);
    void End(GuildRecord& guild);
    void Notify(const GuildRecord& guild, eGuildNotifyType type, const GuildMemberPacket& who = {},
                std::string_view text = {}) const;

    World& _world;
};

}
