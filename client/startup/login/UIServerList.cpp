/*
 * Lists server groups and the account's characters as cards, in two scroll areas of which one is
 * visible. SetServerList stores both maps and picks a tab; ShowTab then empties both areas and
 * builds the visible one from the stored maps, as it also does when the player changes tabs. A
 * card keeps the server it was given and passes it to LoginManager when its button is clicked.
 * Init has to run before SetServerList, because it creates the card lists.
 */
#include "client/startup/login/UIServerList.h"

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/platform/sdk/Analytics.h"
#include "client/startup/login/LoginManager.h"
#include "client/ui/UIUtil.h"
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"

namespace vanta {

REGISTER_KIND(UIServerList, "UI/Login/UIServerList.prefab");
REGISTER_KIND(UICardServer, "UI/Login/UICardServer.prefab");
REGISTER_KIND(UICardMyServerList, "UI/Login/UICardMyServerList.prefab");

namespace {

std::string TabKey(int tab) {
    return Format("toggleTab{0}", tab);
}

}

void UICardJoinServer::Init() {
    // Reads _serverInfo at the click, so a card that is filled again sends the server it was given
    // last.
    SetButtonClickHandler("btnJoinServer", [this] {
        if (LoginManager* login = LoginManager::Existing()) login->OnSelectServerGroup(_serverInfo);
    });
}

void UICardJoinServer::SetServer(const ServerInfo& server) {
    _serverInfo = server;
    SetText("txt_servername", server.name);
}

void UICardServer::SetData(const ServerInfo& server, size_t characterCount) {
    SetServer(server);
    SetActive("obj_recommend", server.recommandType == eServerRecommandType::Recommand);
    SetActive("obj_eventservericon", server.recommandType == eServerRecommandType::Event);
    SetActive("obj_newservericon", server.recommandType == eServerRecommandType::New);
    SetActive("obj_nocreate", server.prohibitNewUser == 1);

    // Maintenance overrides the load: obj_check is shown and the three busy marks are all off.
    bool isClosed = server.maintenance == 1;
    SetActive("obj_check", isClosed);
    SetActive("obj_serveridle", !isClosed && server.busyType == eServerBusyType::Idle);
    SetActive("obj_servernomal", !isClosed && server.busyType == eServerBusyType::Normal);
    SetActive("obj_serverbusy", !isClosed && server.busyType == eServerBusyType::Busy);
    SetText("txt_charactercount", std::to_string(characterCount));
}

void UICardMyServerList::SetData(const ServerInfo& server, const CharacterSummaryData& character) {
    SetServer(server);
    SetText("txt_charactername", PlainText(character.name));
    SetText("txt_level", Localization::Format("UI_Dungeon_ListLevel", character.level));
    UIUtil::SetClassSpriteIcon(Element<Image>("img_classicon"), character.characterClass);
    DateTime last = character.lastLoginTime;
    SetText("txt_lastdate", Format("{0}. {1}. {2}", last.Year(), last.Month(), last.Day()));
}

void UIServerList::SetServerList(OrderedMap<int32_t, ServerInfo> servers, AccountInfo::CharacterSummaries characters,
                                 int tab) {
    _serverList = std::move(servers);
    _characterList = std::move(characters);
    // Set silently so that the tab's handler does not run as well. The explicit ShowTab builds the
    // list once, even if this toggle was already on.
    Element<Toggle>(TabKey(tab))->SetOnSilently(true);
    ShowTab(static_cast<eShowType>(tab));
}

void UIServerList::Init() {
    _serverCards.emplace(Element("obj_servercontent"));
    _characterCards.emplace(Element("obj_charactercontent"));
    // Max serves as the number of tabs, so the keys run from toggleTab0 to toggleTab2. A new tab
    // belongs before Max and needs a toggle with the matching key.
    for (int tab = 0; tab < static_cast<int>(eShowType::Max); ++tab) {
        SetTabHandler(TabKey(tab), [this, tab] { ShowTab(static_cast<eShowType>(tab)); });
    }
    // Only the cards are dropped; the stored maps stay until the next SetServerList.
    auto close = [this] {
        SendFunnelLog(FunnelStep::ServerListClosed);
        ClearCardList();
        Close();
    };
    SetButtonClickHandler("btn_close", close, eUISoundType::closeBtnClick);
    IsUseBackButton = true;
    SetActive("obj_nocharacter", false);
}

void UIServerList::ShowTab(eShowType tab) {
    // Both lists are emptied, not just the one to be rebuilt, so the hidden area keeps no cards
    // from the previous tab.
    ClearCardList();
    SetActive("obj_serverscroll", tab != eShowType::Character);
    SetActive("obj_characterscroll", tab == eShowType::Character);
    tab == eShowType::Character ? ShowCharacters() : ShowServers();
}

void UIServerList::ShowServers() {
    std::vector<std::pair<ServerInfo, size_t>> entries;
    for (const auto& [groupId, server] : _serverList) {
        // A group without an entry has no characters and counts 0; one whose entry holds two
        // characters counts 2.
        entries.emplace_back(server, _characterList.Has(groupId) ? _characterList.At(groupId).size() : 0);
    }
    _serverCards->Reload(entries);
}

void UIServerList::ShowCharacters() {
    std::vector<std::pair<ServerInfo, CharacterSummaryData>> entries;
    for (const auto& [groupId, characters] : _characterList) {
        // Characters on a group that is not listed still get a card, with a default ServerInfo in
        // place of the server's data.
        ServerInfo server = _serverList.Has(groupId) ? _serverList.At(groupId) : ServerInfo();
        // One card for each character, so a group with three of them appears three times and an
        // empty one not at all.
        for (const CharacterSummaryData& character : characters) entries.emplace_back(server, character);
    }
    _characterCards->Reload(entries);
}

void UIServerList::ClearCardList() {
    // The qualified name selects the base class's Reload, which takes a number of cards instead of
    // entries.
    _serverCards->BaseCachedCards::Reload(0);
    _characterCards->BaseCachedCards::Reload(0);
}

}
