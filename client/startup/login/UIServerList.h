#pragma once

#include <optional>

#include "client/core/AccountInfo.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// A card by which the player chooses its server group.
class UICardJoinServer : public UICard {
public:
    const ServerInfo& serverInfo() const { return _serverInfo; }

protected:
    void Init() override;
    void SetServer(const ServerInfo& server);

private:
    ServerInfo _serverInfo;
};

class UICardServer : public UICardJoinServer {
public:
    void SetData(const ServerInfo& server, size_t characterCount);
    void OnReloaded(const ServerInfo& server, size_t characterCount) { SetData(server, characterCount); }
};

// One of the account's characters, and its server.
class UICardMyServerList : public UICardJoinServer {
public:
    void SetData(const ServerInfo& server, const CharacterSummaryData& character);
    void OnReloaded(const ServerInfo& server, const CharacterSummaryData& character) { SetData(server, character); }
};

// The server groups, and on the last tab the account's characters on them.
class UIServerList : public UIBase {
public:
    // The first two show the same.
    enum class eShowType { All, Recommend, Character, Max };

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    bool HideWhenClose() const override { return true; }

    void SetServerList(OrderedMap<int32_t, ServerInfo> servers, AccountInfo::CharacterSummaries characters, int tab);

protected:
    void Init() override;

private:
    void ShowTab(eShowType tab);
    void ShowServers();
    void ShowCharacters();
    void ClearCardList();

    OrderedMap<int32_t, ServerInfo> _serverList;
    AccountInfo::CharacterSummaries _characterList;
    std::optional<CachedCardDictinary<UICardServer, ServerInfo, size_t>> _serverCards;
    std::optional<CachedCardDictinary<UICardMyServerList, ServerInfo, CharacterSummaryData>> _characterCards;
};

}
