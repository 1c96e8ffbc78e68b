#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Arena.h"
#include "engine/base/DateTime.h"

namespace vanta {

// How far a stage of the arena is. This alone is the time of waiting; each round adds what it is about.
struct ArenaRoundStepBase {
    explicit ArenaRoundStepBase(eArenaStage stage = eArenaStage::Waiting) : RoundStage(stage) {}
    virtual ~ArenaRoundStepBase() = default;

    const eArenaStage RoundStage;
    eColoState eState = eColoState::Ready;
    // By the server's clock.
    DateTime EndTime;
    int32_t Step = 0;
    int32_t Point = 0;
};

struct ArenaRoundStepBattleFlag : ArenaRoundStepBase {
    ArenaRoundStepBattleFlag() : ArenaRoundStepBase(eArenaStage::BattleFlag) {}

    std::vector<int32_t> FlagList;
};

struct ArenaRoundStepDefeatMonster : ArenaRoundStepBase {
    ArenaRoundStepDefeatMonster() : ArenaRoundStepBase(eArenaStage::DefeatMonster) {}

    std::vector<int32_t> MonsterList;
};

struct ArenaRoundStepKillCountMission : ArenaRoundStepBase {
    ArenaRoundStepKillCountMission() : ArenaRoundStepBase(eArenaStage::KillCountMission) {}

    std::vector<int32_t> MurdererList;
    int32_t TotalKillCount = 0;
};

struct ArenaRoundStepDeathMatch : ArenaRoundStepBase {
    ArenaRoundStepDeathMatch() : ArenaRoundStepBase(eArenaStage::DeathMatch) {}

    float LifeTime = 0;
    int32_t RemainCount = 0;
};

}
