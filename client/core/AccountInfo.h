#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "client/protocol/Lobby.h"
#include "client/protocol/Login.h"
#include "client/protocol/enums/Goods.h"
#include "engine/base/Event.h"

namespace vanta {

struct MyActorDetailInfoPacket;

using ServerInfo = ServerGroupPacket;

struct AccountCurrency {
    // The packets call it dia.
    int64_t Cash = 0;
    int64_t Gold = 0;
    int64_t Mileage = 0;
    // Of the character that plays: restores experience that it has lost.
    int64_t RestorePoint = 0;
    // Of the character that plays: each ends the wait after leaving a guild.
    int64_t GuildLeavePenaltyRemoveCount = 0;
};

// The account that is signed in, as the servers' replies describe it. Nothing clears it; the next replies replace it.
class AccountInfo {
public:
    using CharacterSummaries = OrderedMap<int32_t, std::vector<CharacterSummaryData>>;
    // Cash, gold, and where the gold came from.
    using CashGoldChange = Event<int64_t, int64_t, eItemFromType>;
    using MileageChange = Event<int64_t>;

    CashGoldChange onCashChangeDel;
    MileageChange onMileageChangeDel;

    int64_t UID() const { return _uid; }
    void SetAccountID(int64_t id) { _uid = id; }
    // Proves after a lost connection that the player is the one who was signed in.
    int64_t VisitorKey() const { return _visitorKey; }
    void SetVisitorKey(int64_t visitorKey) { _visitorKey = visitorKey; }

    // By their ids.
    const OrderedMap<int32_t, ServerInfo>& ServerGroups() const { return _serverGroups; }
    void SetServerGroups(const std::vector<ServerGroupPacket>& groups);
    // By server group.
    const CharacterSummaries& DicCharacterInfoData() const { return _characterSummaries; }
    void SetCharacterSummaryData(CharacterSummaries summaries) { _characterSummaries = std::move(summaries); }

    // The group that the player has chosen.
    int32_t ServerGroupId() const { return _serverGroupId; }
    const std::string& ServerName() const { return _serverName; }
    void SetServerInfo(int32_t groupId, std::string name);

    // Slots, cash, last login and characters.
    void SetUserInfo(const SC_UserInfo& recv);
    int32_t OpenCharSlotCount() const { return _openCharSlotCount; }
    DateTime LastLoginDateTime() const { return _lastLoginDateTime; }
    void SetLastLoginDateTime(DateTime time) { _lastLoginDateTime = time; }

    // By their ids, without those that are deleted.
    const OrderedMap<int64_t, lobbyCharacterInfo>& CharInfos() const { return _charInfos; }
    void SetCharacterInfos(const std::vector<lobbyCharacterInfo>& characters);

    // Nullopt, null or 0 until one is selected for play.
    const std::optional<lobbyCharacterInfo>& CurrentSelectLobbyCharacter() const { return _selected; }
    const ProfilePacket* CurrentSelectCharacter() const { return _selected ? &_selected->charProfile : nullptr; }
    // For keeping it up to date during play, as after a level-up or a change of class.
    ProfilePacket* CurrentSelectCharacter() { return _selected ? &_selected->charProfile : nullptr; }
    int64_t CurrentSelectCharacterID() const { return _selected ? _selected->charProfile.charId : 0; }
    void SetSelectCharacter(std::optional<lobbyCharacterInfo> charInfo) { _selected = std::move(charInfo); }

    // Every call that sets or adds notifies the listeners, whether the amount has changed or not.
    const AccountCurrency& Currency() const { return _currency; }
    void SetInfo(const MyActorDetailInfoPacket& info);
    void SetCash(int64_t cash);
    void AddCash(int64_t cash) { SetCash(_currency.Cash + cash); }
    void SetGold(int64_t gold, eItemFromType fromType);
    void SetMileage(int64_t mileage);
    void AddMileage(int64_t mileage) { SetMileage(_currency.Mileage + mileage); }
    void SetRestorePoint(int64_t points) { _currency.RestorePoint = points; }
    void SetGuildLeavePenaltyRemoveCount(int64_t count) { _currency.GuildLeavePenaltyRemoveCount = count; }

    // The new listener, and only that one, is called at once with the current amounts.
    [[nodiscard]] Subscription AddOnCashGoldChangeDel(const CashGoldChange::Listener& listener);
    [[nodiscard]] Subscription AddOnMileageChangeDel(const MileageChange::Listener& listener);

private:
    int64_t _uid = 0;
    int64_t _visitorKey = 0;
    OrderedMap<int32_t, ServerInfo> _serverGroups;
    CharacterSummaries _characterSummaries;
    int32_t _serverGroupId = 0;
    std::string _serverName;
    AccountCurrency _currency;
    OrderedMap<int64_t, lobbyCharacterInfo> _charInfos;
    DateTime _lastLoginDateTime;
    int32_t _openCharSlotCount = 0;
    std::optional<lobbyCharacterInfo> _selected;
};

}
