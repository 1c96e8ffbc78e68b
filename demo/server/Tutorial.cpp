/*
 * Takes a character through its tutorial, one step at a time. The step under way lies in the
 * character's record, and an empty one means that the tutorial is over. Count, Finish or Arrive
 * turns a step from Proceeding to RewardAndComplete, and Claim then pays for it and puts the next
 * one in its place. Completed is not written to the record here: it is only in what Claim returns.
 * Arrive, Claim and CheckWay use the player, so they need a Tutorial made from one, while Begin
 * and Count also work with a bare character.
 */
#include "demo/server/Tutorial.h"

#include "client/data/loaders/quest/LoaderTutorialData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "demo/server/Characters.h"
#include "demo/server/Drops.h"
#include "demo/server/Goods.h"
#include "demo/server/Requests.h"
#include "demo/server/Skills.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "demo/server/World.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

Row<TutorialData> RowOf(const TutorialPacketData& step) {
    return Tables::Get<LoaderTutorialData>().GetTutorialData(step.tutorialId);
}

TutorialPacketData BeginStep(const TutorialData& row) {
    return {.tutorialId = row.Id, .state = eTutorialState::Proceeding};
}

// Those of its class, into the first free slots that are shown: on the left, then on the right.
void PlaceSkills(Player& player) {
    constexpr int32_t LastShownOnLeft = 4;
    constexpr int32_t FirstOnRight = 25;
    std::vector<QuickSlotPacket>& slots = player.Hero().quickSlots;
    // Kept from one skill to the next, so the search goes on where it stopped. With 0 to 3 taken,
    // the first skill gets 4 and the second 25.
    int32_t free = 0;
    for (const SkillPacket& skill : SkillsOf(*player.Body().body, player.Body().profile.level)) {
        Row<SkillBaseData> row = Tables::Get<LoaderSkillBaseData>().GetSkillBaseData(skill.skillId);
        bool isPlaced = FindIf(slots, [&](const QuickSlotPacket& slot) {
            return slot.entityType == eQuickSlotEntityType::Skill && slot.entityId == skill.skillId;
        });
        // A skill that is in any slot already stays where it is and does not take a second one.
        if (!row || !row->SetTableQuickSlot || isPlaced) continue;
        while (FindBy(slots, free, &QuickSlotPacket::quickSlotIndex)) {
            free = free == LastShownOnLeft ? FirstOnRight : free + 1;
        }
        slots.push_back({.quickSlotIndex = free, .entityType = eQuickSlotEntityType::Skill, .entityId = skill.skillId});
    }
}

}

void Tutorial::Begin() {
    const auto& table = Tables::Get<LoaderTutorialData>();
    // The steps of its own class come first, and those for None are used only if it has none. If
    // both lists are empty, nothing is set.
    for (eCharacterClass type : {ClassOf(_character), eCharacterClass::None}) {
        const RowList<TutorialData>& first = table.GetDefaultTutorialDataList(type);
        if (first.empty()) continue;
        _character.tutorial = BeginStep(*first.front());
        // The zone's row is used without a check, so each first step has to name a zone that has
        // settings.
        Row<ZoneSettingData> zone = Tables::Get<LoaderZoneSettingData>().GetZoneData(first.front()->MoveZoneId);
        return KeepPlace(_character, FollowLink(_world, zone->TeleportLinkId));
    }
}

void Tutorial::ExpectOver() const {
    if (!IsOver()) throw Refusal(Result::CannotProceedQuestByTutorial);
}

std::vector<TutorialPacketData> Tutorial::List() const {
    if (IsOver()) return {};
    return {*_character.tutorial};
}

void Tutorial::Count(eTutorialMissionType type, int32_t targetId) {
    // Once the reward waits, further deeds are not counted.
    if (IsOver() || _character.tutorial->state != eTutorialState::Proceeding) return;
    TutorialPacketData& step = *_character.tutorial;
    Row<TutorialData> row = RowOf(step);
    if (!row || row->TutorialEnd || row->TutorialMissionType != type) return;
    // Whatever it is that has been enchanted or crafted: there may be nothing left for another try.
    bool isAnyEnough = type == eTutorialMissionType::Enchant || type == eTutorialMissionType::Crafting;
    if (!isAnyEnough && row->TypeCheckTableId != targetId) return;
    // With a MissionClearCount of 3, the third deed brings the count to 3 and ends the step.
    if (++step.proceedingCount >= row->MissionClearCount) step.state = eTutorialState::RewardAndComplete;
    // Sent for each deed that counts, not only for the last one, so that the client can show the
    // progress.
    if (_player) _player->Send(SC_TutorialNotify{Result::Success, List(), true});
}

void Tutorial::Arrive() {
    if (IsOver()) return;
    Row<TutorialData> row = RowOf(*_character.tutorial);
    // A step that the tables no longer have would never end.
    if (!row) return _character.tutorial.reset();
    if (!row->TutorialEnd || row->MoveZoneId != _player->place.zoneId) return;
    // Only once, or what the player has removed would come back.
    if (_character.tutorial->state == eTutorialState::Proceeding) PlaceSkills(*_player);
    _character.tutorial->state = eTutorialState::RewardAndComplete;
}

void Tutorial::Finish(int32_t tutorialId) {
    const TutorialData& row = Expect(tutorialId);
    TutorialPacketData& step = *_character.tutorial;
    // Comes before the next check, so that a client may also repeat a step whose end the server
    // has found out by itself.
    if (step.state == eTutorialState::RewardAndComplete) return;
    if (row.TutorialEnd || LoaderTutorialData::IsNeedServerConfirm(row.TutorialMissionType)) {
        throw Refusal(Result::NeedToCheckTutorialByServer);
    }
    step.proceedingCount = row.MissionClearCount;
    step.state = eTutorialState::RewardAndComplete;
}

// It is given even if the bag is full: the client asks for it only once.
std::vector<TutorialPacketData> Tutorial::Claim(int32_t tutorialId) {
    const TutorialData& row = Expect(tutorialId);
    // A copy, because the record's own step is reset or replaced before this one is returned.
    TutorialPacketData done = *_character.tutorial;
    if (done.state != eTutorialState::RewardAndComplete) throw Refusal(Result::InvalidTutorialState);
    done.state = eTutorialState::Completed;
    Goods goods(*_player, {eItemFromType::Tutorial});
    for (const ItemPacket& item : DrawRewards(row.RewardConfirmId, _world.random)) goods.Give(item);
    Row<TutorialData> next =
        Tables::Get<LoaderTutorialData>().GetTutorialNextStepData(row.GroupId, ClassOf(_character));
    // The tutorial ends with a row marked as the end, or when its group has no next step for the
    // class.
    if (!next || row.TutorialEnd) {
        _character.tutorial.reset();
        _world.subjugation.Tell(*_player);
        return {done};
    }
    _character.tutorial = BeginStep(*next);
    // A skill that the character knows from another book cannot be learned again.
    bool isKnown = next->TutorialMissionType == eTutorialMissionType::UseSkillBook &&
                   Contains(_character.skills, next->TypeCheckTableId);
    // The new step begins with its reward waiting, and the player can claim it right away.
    if (isKnown) _character.tutorial->state = eTutorialState::RewardAndComplete;
    return {done, *_character.tutorial};
}

int32_t Tutorial::FindPlace(int32_t tutorialId) const {
    return Expect(tutorialId).TeleportLinkData;
}

void Tutorial::CheckWay(int32_t zoneId) const {
    if (IsOver() || zoneId == _player->place.zoneId) return;
    Row<TutorialData> row = RowOf(*_character.tutorial);
    // A step whose row is gone holds nobody back; Arrive removes it.
    if (row && row->MoveZoneId != zoneId) throw Refusal(Result::CannotProceedQuestByTutorial);
}

const TutorialData& Tutorial::Expect(int32_t tutorialId) const {
    // An empty row stands for a tutorial that is over, so the one check below refuses that, a step
    // without a row, and an id other than the current one.
    Row<TutorialData> row = IsOver() ? Row<TutorialData>() : RowOf(*_character.tutorial);
    if (!row || row->Id != tutorialId) throw Refusal(Result::NotFoundTutorial);
    return *row;
}

}
