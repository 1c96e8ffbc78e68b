/*
 * Keeps the hero's list of watched characters, stored by character id in the hero's own record.
 * Names are resolved through FindCharacter, and Find also demands that the id is on the list.
 * Changes are answered with a packet that Describe joins from the other's profile and the hero's
 * watch record, so that record must exist while it runs.
 */
#include "demo/server/WatchList.h"

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "demo/server/Characters.h"
#include "demo/server/Friends.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"

namespace vanta::demo {

// Every refusal comes before the first change, so a refused call leaves the list as it was.
ObservationInfoPacket WatchList::Add(std::string_view name) {
    const CharacterRecord* other = FindCharacter(_world, name);
    if (!other || other->info.charState != eCharacterState::None) throw Refusal(Result::NotFoundObservationMember);
    if (other == &_hero) throw Refusal(Result::CannotPickingObservationSelf);
    int64_t charId = other->info.charProfile.charId;
    if (_hero.watched.Has(charId)) throw Refusal(Result::AlreadyPickingObservation);
    // Any friend record bars watching, even one that is not Completed; the relation only chooses
    // which reason is given.
    if (const FriendRecord* record = _hero.friends.Find(charId)) {
        bool isFriend = record->relation == eFriendReserveType::Completed;
        throw Refusal(isFriend ? Result::CannotPickingObservationByFriend : Result::CannotPickingObservationReqFriend);
    }
    int limit = Tables::Get<LoaderConstantConfig>().Expect("CheckChaValue").Value1;
    if (static_cast<int>(_hero.watched.Size()) >= limit) throw Refusal(Result::FullObservationCount);
    _hero.watched.Add(charId, {.regDate = _world.now});
    return Describe(*other);
}

ObservationInfoPacket WatchList::Remove(std::string_view name) {
    // Described first, since Describe reads the watch record that the next line takes away.
    ObservationInfoPacket removed = Describe(Find(name));
    _hero.watched.Remove(removed.charId);
    return removed;
}

ObservationInfoPacket WatchList::SetMemo(std::string_view name, std::string_view memo) {
    const CharacterRecord& other = Find(name);
    // If CheckMemo throws, nothing is assigned and the old memo stays.
    _hero.watched.At(other.info.charProfile.charId).memo = CheckMemo(memo, Result::ExceedObservationMemoLength);
    return Describe(other);
}

std::vector<ObservationInfoPacket> WatchList::List() const {
    std::vector<ObservationInfoPacket> list;
    // Each id must still belong to a character, which is why Forget has to run before one is
    // deleted.
    for (const auto& [charId, record] : _hero.watched) list.push_back(Describe(*FindCharacter(_world, charId)));
    return list;
}

void WatchList::TellArrival(const World& world, int64_t charId) {
    for (const auto& [uId, player] : world.players) {
        if (!player.IsInGame() || !player.Hero().watched.Has(charId)) continue;
        player.Send(SC_ObservationConnectNotify{Result::Success, charId});
    }
}

void WatchList::Forget(World& world, int64_t charId) {
    // Goes through the whole realm and not only world.players, since characters whose account has
    // not signed in have lists too.
    for (auto& [uId, account] : world.realm.accounts) {
        for (auto& [groupId, household] : account.households) {
            for (CharacterRecord& character : household.characters) character.watched.Remove(charId);
        }
    }
}

const CharacterRecord& WatchList::Find(std::string_view name) const {
    const CharacterRecord* other = FindCharacter(_world, name);
    if (!other || !_hero.watched.Has(other->info.charProfile.charId)) throw Refusal(Result::NotFoundObservationMember);
    return *other;
}

ObservationInfoPacket WatchList::Describe(const CharacterRecord& other) const {
    const ProfilePacket& profile = other.info.charProfile;
    const WatchRecord& record = _hero.watched.At(profile.charId);
    return {.charId = profile.charId,
            .charName = profile.name,
            .charTableId = profile._tableId,
            .memo = record.memo,
            .isConnected = FindPlayerOf(_world, profile.charId) != nullptr,
            .regDate = record.regDate};
}

}
