#pragma once

#include <cstdint>

#include "client/combat/ActiveActionChart.h"
#include "client/core/MemoryPoolManager.h"
#include "client/zone/ZCCRef.h"
#include "engine/base/Maths.h"

namespace engine {
class SceneObject;
}

namespace vanta {

struct FrameEventAttackRange;
struct FrameEventChainEffect;

// A projectile on its way, or a chain.
struct ShootElement {
    static constexpr eMemoryPool Pool = eMemoryPool::ShootElement;

    // It has one of the two. Their script stays as long as it flies.
    const FrameEventAttackRange* rangeEvent = nullptr;
    const FrameEventChainEffect* chainEvent = nullptr;
    SharedChart chart;

    // Either may leave meanwhile.
    ZCCRef _attackerRef;
    ZCCRef _targetRef;
    int32_t ShootFromCharacterZid = 0;

    Vector3 vecStartPosition;
    // Where it arrives, and that as seen from the target.
    Vector3 vecEndPosition;
    Vector3 vecEndOffset;
    Vector3 vecNowPosition;
    // Of length 1.
    Vector3 vecDirection;
    // The last step of an arc before it has passed its end, and how far the projectile had come by then.
    Vector3 fLastFixedPosition;
    Vector3 vecLastDirection;
    float fFixedLens = 0;
    // On what a chain begins, and where from there.
    Ref<SceneObject> fireNode;
    Vector3 vecStartOffset;

    // The seconds and the way since its launch.
    float NowTime = 0;
    float _fSumRange = 0;
    // When a projectile gives up waiting for the server's result, by real time.
    double lifeTime = 0;
    // It has reached its target, and the server's result has come.
    bool _hitted = false;
    bool _hittedServer = false;
    bool _miss = false;
    bool _cri = false;
    bool isOver = false;

    // The tickets of its effects: what flies, and what is stretched between the two ends of a chain. 0 for none.
    int64_t BowEffect = 0;
    int64_t ChainEffect = 0;

    void Clear() { *this = {}; }
};

}
