// The characters on the map of a zone: the player's own, and the members of its party.

#include "client/features/party/PartyManager.h"
#include "client/features/worldmap/UIWorldMapWindow.h"

namespace vanta {

void UIWorldMapWindow::InitCharacters() {
    _characterIcons.emplace(Element("obj_characters"));
    _characterIcons->OnReloaded = [this](int index, UIDungeonPointIcon& icon) { icon.SetData(_characters[index]); };
}

void UIWorldMapWindow::SetPartyMemberInfo(const std::vector<ActorPosPacket>& members) {
    _partyPlaces = members;
    RefreshCharacterIcons();
}

void UIWorldMapWindow::RefreshCharacterIcons() {
    using enum MovableMapUIIconData::eIconType;
    _characters.clear();
    for (const ActorPosPacket& member : _partyPlaces) {
        // Whoever has left the party since the last reply is not shown any more.
        bool isOther =
            member.charId != PartyManager::MyCharId() && PartyManager::Instance().IsPartyMember(member.charId);
        if (!isOther || member.zoneId != _loadedZoneId) continue;
        _characters.push_back({Party, {static_cast<float>(member.posX), static_cast<float>(member.posZ)}});
    }
    if (ShowsPlayersZone()) _characters.push_back({MyPC, {}});
    _characterIcons->Reload(static_cast<int>(_characters.size()));
}

}
