/*
 * Stores what the servers report about the account and tells listeners about its money. All
 * changes of cash, gold and mileage pass through SetCash, SetGold and SetMileage, which store
 * first and notify after, so listeners find the new amount in Currency as well.
 */
#include "client/core/AccountInfo.h"

#include "client/protocol/MyActor.h"

namespace vanta {

void AccountInfo::SetServerGroups(const std::vector<ServerGroupPacket>& groups) {
    _serverGroups.Clear();
    for (const ServerGroupPacket& group : groups) _serverGroups.Set(group.groupId, group);
}

void AccountInfo::SetServerInfo(int32_t groupId, std::string name) {
    _serverGroupId = groupId;
    _serverName = std::move(name);
}

void AccountInfo::SetUserInfo(const SC_UserInfo& recv) {
    _openCharSlotCount = recv.userInfo.openSlotCount;
    // Paid and free cash are kept only as a sum: 300 paid and 50 free give 350. Listeners are
    // notified here, before the last login and the characters are replaced.
    SetCash(recv.userInfo.paidCash + recv.userInfo.freeCash);
    _lastLoginDateTime = recv.userInfo.lastLoginDate;
    SetCharacterInfos(recv.characterInfoList);
}

void AccountInfo::SetCharacterInfos(const std::vector<lobbyCharacterInfo>& characters) {
    _charInfos.Clear();
    for (const lobbyCharacterInfo& character : characters) {
        if (character.charState != eCharacterState::Deleted) _charInfos.Set(character.charProfile.charId, character);
    }
}

void AccountInfo::SetInfo(const MyActorDetailInfoPacket& info) {
    // Cash and gold share one event, so it is raised twice here: first with the new cash and the
    // old gold, then with both new.
    SetCash(info.dia);
    SetGold(info.gold, eItemFromType::None);
    SetMileage(info.mileage);
}

void AccountInfo::SetCash(int64_t cash) {
    _currency.Cash = cash;
    onCashChangeDel(_currency.Cash, _currency.Gold, eItemFromType::None);
}

void AccountInfo::SetGold(int64_t gold, eItemFromType fromType) {
    _currency.Gold = gold;
    onCashChangeDel(_currency.Cash, _currency.Gold, fromType);
}

void AccountInfo::SetMileage(int64_t mileage) {
    _currency.Mileage = mileage;
    onMileageChangeDel(_currency.Mileage);
}

Subscription AccountInfo::AddOnCashGoldChangeDel(const CashGoldChange::Listener& listener) {
    Subscription subscription = onCashChangeDel.Subscribe(listener);
    // None, because these are the present amounts and no gold has just come in.
    listener(_currency.Cash, _currency.Gold, eItemFromType::None);
    return subscription;
}

Subscription AccountInfo::AddOnMileageChangeDel(const MileageChange::Listener& listener) {
    Subscription subscription = onMileageChangeDel.Subscribe(listener);
    listener(_currency.Mileage);
    return subscription;
}

}
