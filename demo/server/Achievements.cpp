/*
 * Moves achievements from proceeding to completed to rewarded, in two maps: one that the household
 * shares and one of the character's own. Deeds come in through Count, while Update walks the tree
 * from its roots, begins what is open and adds what follows from level and guild. Advance and
 * Begin only note what changed in _changed and _begun, and Tell sends both lists at the end of an
 * operation. Claims answer with packets of their own.
 */
#include "demo/server/Achievements.h"

#include <algorithm>
#include <utility>

#include "client/data/loaders/quest/LoaderAchievementCountReward.h"
#include "client/data/loaders/quest/LoaderAchievementData.h"
#include "demo/server/Characters.h"
#include "demo/server/Drops.h"
#include "demo/server/Goods.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

using State = eAchievementState;

// The row can be null for an unknown id. Count and Find check for that.
Row<AchievementData> AchievementRow(int32_t achievementId) {
    return Tables::Get<LoaderAchievementData>().GetAchievementData(achievementId);
}

bool IsToldToAll(eAchievementNotice notice) {
    return notice == eAchievementNotice::InterNode || notice == eAchievementNotice::GameNode;
}

}

// Tell comes last, so that all that the walk began or changed goes out together.
void Achievements::Update() {
    Begin(Tables::Get<LoaderAchievementData>().GetRootAchievementList());
    Tell();
}

void Achievements::Count(std::initializer_list<Deed> deeds, int64_t count) {
    bool hasFulfilled = false;
    // Begin can add to both of these maps, so Update has to wait until the loops are over.
    for (auto* held : {&_household.achievements, &_character.achievements.held}) {
        for (auto& [id, achievement] : *held) {
            Row<AchievementData> row = AchievementRow(id);
            bool counts = row && achievement.state == State::Proceeding &&
                          HasName(deeds, row->AchievementType, row->AchievementCheckId);
            if (!counts) continue;
            Advance(achievement, *row, count);
            if (achievement.state == State::Completed) hasFulfilled = true;
        }
    }
    hasFulfilled ? Update() : Tell();
}

// The full CompleteCount is at least what is missing, so this completes it. With 3 of 10 done, 7
// are missing, and Advance adds just those 7.
void Achievements::Fulfil(int32_t achievementId) {
    AchievementPacket& achievement = Find(achievementId);
    const AchievementData& row = *AchievementRow(achievementId);
    Advance(achievement, row, row.CompleteCount);
    Update();
}

void Achievements::Close(int32_t achievementId) {
    Fulfil(achievementId);
    // It is looked up again rather than held across Fulfil, whose Update can add entries to the
    // same map.
    Find(achievementId).state = State::RewardAndComplete;
}

void Achievements::Claim(int32_t achievementId) {
    AchievementPacket& achievement = Find(achievementId);
    if (achievement.state == State::RewardAndComplete) throw Refusal(Result::AlreadyRewardAchievment);
    const AchievementData& row = *AchievementRow(achievementId);
    // The offer is its reward.
    bool opensOffer = row.AchievementCategory == eAchievementCategory::PopUpStore;
    if (achievement.state != State::Completed || opensOffer) throw Refusal(Result::CannotRewardAchievement);
    // Pay throws if the goods cannot be given. The state changes only after it, so a failed claim
    // can be made again. Points() below then includes this one.
    Pay(row.RewardConfirmId);
    achievement.state = State::RewardAndComplete;
    _player->Send(SC_AchievementReward{Result::Success, achievement, Points(), _character.achievements.step});
}

// They are paid in their order.
void Achievements::ClaimCountReward(int32_t countRewardId) {
    // A reference into the record: the assignment below is what stores the progress. With step 2
    // and rows of steps 1, 2 and 3 in that order, the next is 3. The rows have to be in ascending
    // order for that.
    int64_t& step = _character.achievements.step;
    Row<AchievementCountReward> next = Tables::Get<LoaderAchievementCountReward>().GetTotalList().First(
        [step](const AchievementCountReward& row) { return row.RewardStep > step; });
    // Points are a threshold and are not spent: reaching 30 after a reward at 20 takes 10 more,
    // not 30.
    if (!next || next->Id != countRewardId || Points() < next->AccumulateCount) {
        throw Refusal(Result::CannotRewardAchievement);
    }
    Pay(next->RewardConfirmID01);
    step = next->RewardStep;
    _player->Send(SC_AchievementCountReward{Result::Success, countRewardId, Points(), step});
}

std::vector<AchievementPacket> Achievements::List() const {
    std::vector<AchievementPacket> list;
    for (const auto* held : {&_household.achievements, &_character.achievements.held}) {
        for (const auto& [id, achievement] : *held) list.push_back(achievement);
    }
    return list;
}

int64_t Achievements::Points() const {
    return std::ranges::count_if(_character.achievements.held,
                                 [](const auto& held) { return held.second.state == State::RewardAndComplete; });
}

OrderedMap<int32_t, AchievementPacket>& Achievements::HeldWith(const AchievementData& row) const {
    return row.BelongingType == eBelongingType::Account ? _household.achievements : _character.achievements.held;
}

AchievementPacket& Achievements::Find(int32_t achievementId) const {
    Row<AchievementData> row = AchievementRow(achievementId);
    AchievementPacket* achievement = row ? HeldWith(*row).Find(achievementId) : nullptr;
    if (!achievement) throw Refusal(Result::NotFoundAchievementData);
    return *achievement;
}

bool Achievements::CanBegin(const AchievementData& row) const {
    // Nobody can buy anything that is offered during the tutorial.
    if (row.AchievementCategory == eAchievementCategory::PopUpStore && _character.tutorial) return false;
    return _character.info.charProfile.level >= row.RequireLevel &&
           Tables::Get<LoaderAchievementData>().IsEnableUse(row.ID, ClassOf(_character));
}

// These are totals, not increments. Other types give 0, which never leads to a gain in Begin.
int32_t Achievements::Reached(eSubType type) const {
    if (type == eSubType::CharacterLevel) return _character.info.charProfile.level;
    return type == eSubType::GuildJoin && _character.guild.id != 0 ? 1 : 0;
}

// What a completed one leads to begins with it.
void Achievements::Begin(const RowList<AchievementData>& rows) {
    for (Row<AchievementData> row : rows) {
        auto& held = HeldWith(*row);
        AchievementPacket* achievement = held.Find(row->ID);
        if (!achievement) {
            if (!CanBegin(*row)) continue;
            // The copy for the player is taken before any gain below. Tell sends beginnings before
            // changes, so the client knows the achievement by the time its progress arrives.
            achievement = &held.Add(row->ID, {.achievementId = row->ID, .state = State::Proceeding});
            _begun.push_back(*achievement);
        }
        // Only the difference from what is already counted is added, so repeated calls do no harm:
        // at level 12 with 10 counted the gain is 2, and the next time 0.
        int32_t gain = Reached(row->AchievementType) - achievement->proceedingCount;
        if (gain > 0 && achievement->state == State::Proceeding) Advance(*achievement, *row, gain);
        // This relies on the order of the states in the enum. The recursion follows a chain
        // through those that are completed and stops at the first that is not.
        if (achievement->state >= State::Completed) {
            Begin(Tables::Get<LoaderAchievementData>().GetNextAchievementDataList(row->ID));
        }
    }
}

// The count is capped at what is missing: with 8 of 10 done, a count of 5 adds 2 and completes it.
// Capping in 64 bits comes before the cast, so a huge count cannot overflow.
void Achievements::Advance(AchievementPacket& achievement, const AchievementData& row, int64_t count) {
    int64_t missing = int64_t{row.CompleteCount} - achievement.proceedingCount;
    achievement.proceedingCount += static_cast<int32_t>(std::min(count, missing));
    if (count >= missing) {
        achievement.state = State::Completed;
        achievement.completeDate = _world.now;
        if (_player && IsToldToAll(row.AchievementNotice)) {
            _world.Broadcast(SC_AchievementCompleteNotify{Result::Success, _character.info.charProfile.name,
                                                          achievement.achievementId});
        }
    }
    _changed.push_back(achievement);
}

// Needs a player, so claims are made only on an instance that was built from one.
void Achievements::Pay(int32_t rewardConfirmId) {
    Result result = Goods(*_player, {eItemFromType::Achievement}).GiveAll(DrawRewards(rewardConfirmId, _world.random));
    if (result != Result::Success) throw Refusal(result);
}

void Achievements::Tell() {
    // Both lists are emptied even when nobody is there to be told, so old news is not kept for
    // later.
    auto begun = std::exchange(_begun, {}), changed = std::exchange(_changed, {});
    if (!_player) return;
    if (!begun.empty()) _player->Send(SC_AchievementNotify{Result::Success, std::move(begun)});
    if (!changed.empty()) _player->Send(SC_AchievementAction{Result::Success, std::move(changed)});
}

}
