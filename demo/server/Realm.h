#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <random>
#include <vector>

#include "client/protocol/Lobby.h"
#include "client/protocol/Login.h"

namespace vanta::demo {

struct Account {
    int64_t uId = 0;
    // Of the last sign-in: a client that reconnects must present it.
    int64_t visitorKey = 0;
    DateTime lastLogin;
    // Where the player is, for when they come back; 0 for nowhere.
    int32_t groupId = 0;
    int64_t charId = 0;
    bool isInZone = false;
    // From then on its deletion can be confirmed.
    std::optional<DateTime> leaveTime;
    // By server group.
    std::map<int32_t, std::vector<lobbyCharacterInfo>> characters;

    // In the group where the player is.
    lobbyCharacterInfo* FindCharacter(int64_t id);
};

// All accounts and their characters, and the rules of sign-in and lobby. With a file they persist across runs.
class Realm {
public:
    static constexpr int32_t SlotCount = 4;
    static constexpr int32_t FirstZone = 1;
    static constexpr int DeleteMinutes = 1;

    static constexpr int LeaveMinutes = 1;

    // Loads the file, and saves there from now on. Throws DataError if it is corrupt, and leaves it untouched.
    void KeepIn(std::string file);
    void Save() const;

    static const std::vector<ServerGroupPacket>& Groups();

    // Whoever the publisher has given an id and a token has an account. Null for anyone else, and for a reconnect
    // without the account's last key.
    Account* SignIn(const CS_OrrinLogin& request);
    bool IsVisitor(int64_t uId, int64_t visitorKey) const;

    SC_Create_Character CreateCharacter(Account& account, const CS_Create_Character& request);
    static SC_Delete_Character DeleteCharacter(Account& account, const CS_Delete_Character& request);

private:
    ePacketCommonResult CheckNewCharacter(Account& account, const CS_Create_Character& request) const;
    bool IsNameTaken(std::string_view name) const;

    // By the publisher's id of the player, which is the account's too.
    std::map<int64_t, Account> _accounts;
    int64_t _lastCharId = 0;
    std::string _file;
    std::random_device _keys;
};

}
