/*
 * Sets pairs of a player and a monster out in a grid around the veteran and plays their fights
 * through battle packets that it makes up itself. Gather comes first, as it fixes the number of
 * pairs that Strike then has fight, second by second. Player, monster, class and skill all follow
 * from a pair's number, so nothing else is stored about a pair.
 */
#pragma once

#include <cmath>

#include "client/core/util/StringHash.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "demo/tools/SampleCharacters.h"
#include "tests/bench/VillageRun.h"

namespace bench {

// Players of all classes fight monsters around the veteran, each its own.
template <class Village>
class FightOn : public Village {
public:
    using Village::FramesPerSecond;
    using Village::middle;
    using Village::Notify;
    using Village::Play;
    using Village::Village;
    static constexpr int SkillsOfClass = 4;

    void Gather(int pairs) {
        _pairs = pairs;
        SC_SyncEvent event;
        int side = static_cast<int>(std::ceil(std::sqrt(pairs)));
        float edge = static_cast<float>(side - 1) / 2;
        for (int pair = 0; pair < pairs; ++pair) {
            // With 10 pairs, `side` is 4 and `edge` 1.5: pair 5 is in column 1 of row 1, at (-1.5,
            // 0, -1.5) from the middle.
            Vector3 place = middle + Vector3{pair % side - edge, 0, pair / side - edge} * 3;
            event.actorSyncList.push_back(Somebody(FirstPlayer + pair, ClassOf(pair), place));
            // Nearer to its own player than to the next one in the row, who is 1.8 away.
            event.actorSyncList.push_back(Somebody(FirstMonster + pair, 1001 + pair % 4, place + Vector3{1.2f, 0, 0}));
        }
        Village::Gather(event);
    }

    // Each strikes once a second, the players with all of their skills in turn.
    void Strike(int seconds) {
        // `_round` moves on only after the hit, so that Begin and Land mean the same skill. At 60
        // frames per second, the attack comes after 15 frames, the hit after 30.
        for (int second = 0; second < seconds; ++second) {
            Play(FramesPerSecond / 4);
            Begin();
            Play(FramesPerSecond / 4);
            Land();
            Play(FramesPerSecond / 2);
            ++_round;
        }
    }

    // Of one skill, by a player of its class.
    void Cast(int32_t pair, int skill) {
        // Sends the attack alone: no hit follows, and `_round` stays as it is.
        SC_BattleEvent event{.result = ePacketCommonResult::Success};
        event.battleActionList.push_back(Attack(pair, skill));
        Notify(event);
    }

private:
    // The two ranges of ids are 1000 apart, so there is room for 1000 pairs before a player gets a
    // monster's id.
    static constexpr int32_t FirstPlayer = 90001;
    static constexpr int32_t FirstMonster = 91001;

    static int32_t ClassOf(int pair) { return 1 + pair % 6; }
    static ActorSyncPacket Somebody(int32_t zid, int32_t kind, Vector3 place) {
        ActorSyncPacket actor{.actionSyncType = eActionSyncType::Appear};
        actor.profilePacket = {._tableId = kind, .name = "Someone", .level = 1};
        actor.characterPacket = {.zId = zid, .HP = 1000, .maxHP = 1000, .position = {place, 0}};
        return actor;
    }

    static int32_t SkillId(int pair, int skill) { return SampleCharacters::SkillOf(ClassOf(pair), skill + 1); }

    static BattleActionResultPacket Attack(int pair, int skill) {
        return {.skillGroupId = SkillId(pair, skill),
                .actionType = eBattleActionType::Attack,
                .senderZid = FirstPlayer + pair,
                .receiverZid = FirstMonster + pair};
    }

    void Begin() {
        SC_BattleEvent event{.result = ePacketCommonResult::Success};
        for (int pair = 0; pair < _pairs; ++pair)
            event.battleActionList.push_back(Attack(pair, _round % SkillsOfClass));
        Notify(event);
    }

    // All land, each on the other, and some of them well.
    void Land() {
        const auto& skills = DataManager::Get<LoaderSkillBaseData>();
        SC_BattleEvent event{.result = ePacketCommonResult::Success};
        for (int pair = 0; pair < _pairs; ++pair) {
            Row<SkillBaseData> skill = skills.GetSkillBaseData(SkillId(pair, _round % SkillsOfClass));
            // Names the skill by the hash of its action's name, where Attack gives its group's id.
            // Pairs 0, 3, 6 and so on land a critical hit.
            BattleActionResultPacket hit{
                .actionDataHash = TroskUtil::GetCrcHashCode(CellOf(skill, &SkillBaseData::ActionName).Value()),
                .actionType = eBattleActionType::Damage,
                .senderZid = FirstPlayer + pair,
                .receiverZid = FirstMonster + pair,
                .flag = pair % 3 == 0 ? static_cast<int32_t>(eBattleDamageActionFlag::Critical) : 0,
                .stiffenTime = 0.3f};
            event.battleActionList.push_back(hit);
        }
        Notify(event);
    }

    int _pairs = 0;
    int _round = 0;
};

}
