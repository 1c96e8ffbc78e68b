#pragma once

#include <vector>

#include "client/core/AccountInfo.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A card by which the player chooses its server group.
class UICardJoinServer : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Card; }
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
};

// One of the account's characters, and where it lives.
class UICardMyServerList : public UICardJoinServer {
public:
    void SetData(const ServerInfo& server, const CharacterSummaryData& character);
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
    template <class Card>
    void Spawn(std::string_view parent, std::function<void(Card&)> fill);
    void ClearCardList();

    OrderedMap<int32_t, ServerInfo> _serverList;
    AccountInfo::CharacterSummaries _characterList;
    std::vector<Ref<UIBase>> _cardList;
    // Counts the clearings: a card that comes after one is for a tab that is gone.
    uint32_t _fillings = 0;
};

}
