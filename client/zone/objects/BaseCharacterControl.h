#pragma once

#include <cstdint>
#include <functional>

#include "client/zone/ZCCRef.h"
#include "engine/base/Maths.h"

namespace engine {
class Animator;
class ClipPlayer;
class SceneObject;
}

namespace vanta {

struct ActionChart;

// Plays the actions of a character.
class BaseCharacterControl {
public:
    // Receives whether it has something to play.
    using OnInitialized = std::function<void(bool)>;

    static constexpr float Height = 2;

    // The character's row.
    int32_t DataKey = 0;
    float Radius = 0;
    bool Dead = false;
    ZCCRef CharacterRef;
    Ref<SceneObject> Trans;

    virtual ~BaseCharacterControl() = default;

    // Call in this order.
    virtual void SetDataId(int32_t dataKey, int32_t /*morphGroupId*/) { DataKey = dataKey; }
    void ResetCharacter(ZoneCharacter& character);
    virtual void Initialize(OnInitialized onSuccess, bool baseWeapon) = 0;
    // A model gives it one of the two.
    virtual void ResetAnimation(Ref<ClipPlayer>) {}
    virtual void ResetAnimator(Ref<Animator>) {}

    virtual void Update(float /*deltaTime*/) {}
    // Returns the code of the action that started; 0 if nothing has.
    virtual int32_t SetActiveActionChart(int32_t hashCode, bool force) = 0;
    virtual void ActiveTalk() {}

    virtual int32_t GetActionDataId() const { return DataKey; }
    virtual const ActionChart* GetCurrentChart() const { return nullptr; }
    // Of the character's object, as it is seen.
    Vector3 Position() const;
    Vector3 Rotation() const;
    virtual Vector3 Center() const { return {}; }
    // 1 without a model.
    float GetModelScale() const;
};

}
