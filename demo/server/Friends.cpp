/*
 * Keeps the friendships and friend requests between characters and tells both sides about each
 * change. Every relation is stored twice, once in the record of each character, and Relate and
 * Remove touch both so that the halves match. The public methods look the other character up by
 * name, check the limits, change the records and then send a notice to whoever is online. Records
 * must exist on both sides while a notice is built, which fixes the order of changing and telling.
 * A tick compares who is online with what was last told and passes the difference on to friends,
 * guilds and watchers.
 */
#include "demo/server/Friends.h"

#include <algorithm>
#include <utility>

#include "client/data/VantaConst.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/protocol/Contents.h"
#include "demo/server/Characters.h"
#include "demo/server/Chat.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/WatchList.h"
#include "engine/base/Unicode.h"

namespace vanta::demo {
namespace {

using Relation = Friends::Relation;

int Limit(std::string_view name) {
    return Tables::Get<LoaderConstantConfig>().Expect(name).Value1;
}

int64_t IdOf(const CharacterRecord& character) {
    return character.info.charProfile.charId;
}

// How the character sees the other one.
FriendInfoPacket Describe(World& world, const CharacterRecord& character, const CharacterRecord& other) {
    // Needs a record of the other one among the character's friends, since memo, date and relation
    // are read from it.
    const ProfilePacket& profile = other.info.charProfile;
    const FriendRecord& record = character.friends.At(profile.charId);
    return {.charId = profile.charId,
            .charName = profile.name,
            .charTableId = profile._tableId,
            .memo = record.memo,
            .lastConnectionTime = other.info.updateDate,
            .regDate = record.regDate,
            .isConnected = FindPlayerOf(world, profile.charId) != nullptr,
            .reserveType = static_cast<uint8_t>(record.relation)};
}

// A client tells by the target, to whom it was done, whether its own player has done it.
void TellChange(World& world, const CharacterRecord& character, const CharacterRecord& other,
                eFriendActorDirtyFlag change, const CharacterRecord& target) {
    const Player* player = FindPlayerOf(world, IdOf(character));
    if (!player) return;
    FriendInfoPacket changed = Describe(world, character, other);
    changed.dirtyFlag = change;
    player->Send(SC_FriendInfoNotify{{changed}, eFriendInfoType::Sync, target.info.charProfile.name});
}

// Of a character that has come online or gone.
void TellFriends(World& world, const CharacterRecord& character) {
    // Requests that are still open count here too, not just completed friendships. Each id in the
    // list must belong to an existing character, because the result of the search is used
    // unchecked.
    for (const auto& [friendId, record] : character.friends) {
        const CharacterRecord& other = *FindCharacter(world, friendId);
        TellChange(world, other, character, eFriendActorDirtyFlag::ConnectionState, other);
    }
}

const Tick tellWhoComesAndGoes([](World& world) {
    for (auto& [uId, player] : world.players) {
        // While it loads its first zone, the client shows no news.
        bool isOnline = player.IsPlaying() || (player.IsInGame() && player.toldOnline == player.place.charId);
        // Once a character has been told as online, it stays so while it loads further zones,
        // because toldOnline already holds its id. 0 stands for nobody.
        int64_t online = isOnline ? player.place.charId : 0;
        // Stored at once, so that each change is told a single time.
        int64_t before = std::exchange(player.toldOnline, online);
        if (online == before) continue;
        // A player who switches from character 5 to 8 between two ticks has before 5 and online 8:
        // the friends of 5 hear that it has gone, then those of 8 that it has come.
        for (int64_t charId : {before, online}) {
            const CharacterRecord* character = FindCharacter(world, charId);
            if (!character) continue;
            TellFriends(world, *character);
            world.guilds.TellPresence(*character, charId == online);
        }
        WatchList::TellArrival(world, online);
    }
});

}

void Friends::Ask(std::string_view name) {
    // A character that waits for its deletion is treated like one that does not exist.
    CharacterRecord* other = FindCharacter(_world, name);
    if (!other || other->info.charState != eCharacterState::None) throw Refusal(Result::NotFoundFriendMember);
    if (other == &_hero) throw Refusal(Result::CannotMakeFriendSelf);
    // If the other has already asked, asking back completes the friendship. A request sent earlier
    // or an existing friendship is refused.
    if (const FriendRecord* record = _hero.friends.Find(IdOf(*other))) {
        if (record->relation != Relation::Accept) throw Refusal(Result::AlreadyMakeFriend);
        return Accept(*other);
    }
    if (_hero.watched.Has(IdOf(*other))) throw Refusal(Result::CannotFriendObservationUser);
    if (HasBlocked(*other, IdOf(_hero))) throw Refusal(Result::BlockedChatUser);
    Friends theirs(_world, *other);
    // Only the asker's own list must have room here. Whether the other has room is checked when
    // the request is accepted.
    if (IsFull()) throw Refusal(Result::FullFriendCount);
    if (Count(Relation::Invite) >= Limit("MaxSendFriendRequest")) throw Refusal(Result::FullInviteFriendCount);
    if (theirs.Count(Relation::Accept) >= Limit("MaxReceiveFriendRequest")) {
        throw Refusal(Result::FullAcceptFriendCount);
    }
    // Relate comes first, since the notices describe the new records and Announce counts the
    // requests that the other has received.
    Relate(_world, _hero, *other, Relation::Invite);
    Tell(*other, eFriendActorDirtyFlag::Insert);
    theirs.Announce();
}

void Friends::Accept(std::string_view name) {
    // Only a received request matches, so nobody can accept a request of their own.
    Accept(Find(name, {Relation::Accept}));
}

void Friends::AcceptAll() {
    std::vector<CharacterRecord*> waiting = FindAll(Relation::Accept);
    Result refusal{};
    bool hasAccepted = false;
    for (CharacterRecord* other : waiting) {
        // Checked anew for each one, since every acceptance takes up a place. With one place left
        // and three requests, the first is accepted, the others stay waiting, and nothing is
        // thrown.
        Result result = Check(*other);
        if (result != Result::Success) {
            refusal = result;
            continue;
        }
        Accept(*other);
        hasAccepted = true;
    }
    // An error is raised only if none could be accepted, and it is the one of the last request. An
    // empty list passes silently.
    if (!waiting.empty() && !hasAccepted) throw Refusal(refusal);
}

void Friends::Reject(std::string_view name) {
    Remove(Find(name, Requests));
}

void Friends::RemoveAll(Relation relation) {
    // FindAll makes a list of its own, so Remove can erase from the friends while this loop runs.
    for (CharacterRecord* other : FindAll(relation)) Remove(*other);
}

void Friends::Dissolve(std::string_view name) {
    Remove(Find(name, {Relation::Completed}));
}

void Friends::SetMemo(std::string_view name, std::string_view memo) {
    const CharacterRecord& other = Find(name, All);
    // A memo that is too long throws before anything is stored, so the old one stays.
    _hero.friends.At(IdOf(other)).memo = CheckMemo(memo, Result::ExceedingFriendMemoMaxLength);
    // The memo belongs to one side, so the other character is not told.
    TellChange(_world, _hero, other, eFriendActorDirtyFlag::ChangeMemo, other);
}

std::vector<FriendInfoPacket> Friends::List(Relations relations) const {
    std::vector<FriendInfoPacket> list;
    for (const auto& [charId, record] : _hero.friends) {
        if (std::ranges::count(relations, record.relation) == 0) continue;
        list.push_back(Describe(_world, _hero, *FindCharacter(_world, charId)));
    }
    return list;
}

void Friends::Announce() const {
    const Player* player = FindPlayerOf(_world, IdOf(_hero));
    if (!player || Count(Relation::Accept) == 0) return;
    player->Send(SC_ContentNotify{{{.type = eContentNotifyType::FriendRequest}}});
}

int Friends::Count(Relation relation) const {
    return static_cast<int>(std::ranges::count_if(
        _hero.friends, [relation](const auto& entry) { return entry.second.relation == relation; }));
}

bool Friends::IsFull() const {
    // Open requests take up no place, only completed friendships do.
    return Count(Relation::Completed) >= Limit("MaxFriendRegist");
}

CharacterRecord& Friends::Find(std::string_view name, Relations relations) const {
    CharacterRecord* other = FindCharacter(_world, name);
    const FriendRecord* record = other ? _hero.friends.Find(IdOf(*other)) : nullptr;
    // An unknown name and a character in another relation get the same refusal.
    if (!record || std::ranges::count(relations, record->relation) == 0) throw Refusal(Result::NotFoundFriendModel);
    return *other;
}

std::vector<CharacterRecord*> Friends::FindAll(Relation relation) const {
    std::vector<CharacterRecord*> found;
    for (const auto& [charId, record] : _hero.friends) {
        if (record.relation == relation) found.push_back(FindCharacter(_world, charId));
    }
    return found;
}

Result Friends::Check(CharacterRecord& other) const {
    if (_hero.watched.Has(IdOf(other))) return Result::CannotFriendObservationUser;
    // Both lists need room, as the friendship is entered in each. The result does not tell whose
    // list is full.
    return IsFull() || Friends(_world, other).IsFull() ? Result::FullFriendCount : Result::Success;
}

void Friends::Accept(CharacterRecord& other) {
    if (Result result = Check(other); result != Result::Success) throw Refusal(result);
    Relate(_world, _hero, other, Relation::Completed);
    Tell(other, eFriendActorDirtyFlag::ChangeReserveType);
}

void Friends::Remove(CharacterRecord& other) {
    // Must come before the records are removed, because the notice is still built from them.
    Tell(other, eFriendActorDirtyFlag::Delete);
    _hero.friends.Remove(IdOf(other));
    other.friends.Remove(IdOf(_hero));
}

void Friends::Tell(const CharacterRecord& other, eFriendActorDirtyFlag change) const {
    // Both notices name the other one as the target, since the character of this object is the one
    // who acts.
    TellChange(_world, _hero, other, change, other);
    TellChange(_world, other, _hero, change, other);
}

void Relate(const World& world, CharacterRecord& character, CharacterRecord& other, Relation relation) {
    auto set = [&world](CharacterRecord& one, const CharacterRecord& another, Relation relation) {
        // An existing record keeps its memo. Its date is renewed, so after an acceptance it tells
        // when the friendship began, not when the request was sent.
        FriendRecord& record = one.friends.GetOrAdd(IdOf(another));
        record.relation = relation;
        record.regDate = world.now;
    };
    set(character, other, relation);
    set(other, character, relation == Relation::Invite ? Relation::Accept : relation);
}

std::string CheckMemo(std::string_view typed, Result refusal) {
    std::string memo = OneLine(typed);
    // A memo of exactly the greatest width still passes.
    if (WidthOf(memo) > VantaConst::MAX_OBSERVATION_MEMO_BYTE_LENGTH) throw Refusal(refusal);
    return memo;
}

}
