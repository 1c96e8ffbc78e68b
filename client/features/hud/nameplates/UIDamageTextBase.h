#pragma once

#include <cstdint>

#include "client/data/Row.h"
#include "client/protocol/enums/Battle.h"
#include "client/ui/UIBase.h"

namespace vanta {

class ZoneCharacter;
struct CombatFloatingData;

// A short-lived label over a character that was struck. It is placed once, and goes back to its pool when its clip has
// ended; what moves in it is its clip's.
class UIDamageTextBase : public UIBase {
public:
    // Pops up the label for this outcome, in a later frame if it is the first of its kind. Without a row there is none.
    static void Show(eCombatFloatingCondition condition, Ref<ZoneCharacter> struck);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Billboard; }

    // Where its row has it, for SetTarget. False without a row.
    bool SetPosition(Row<CombatFloatingData> row);
    void SetTarget(Ref<ZoneCharacter> struck);
    // For developers: the label shows it as a number.
    virtual void SetDamage(int64_t damage);
    void PushPool();

protected:
    void Init() override;
    void OnShow() override;

    // It appears anywhere in its row's range, not straight above the character.
    virtual bool IsScattered() const { return true; }

private:
    float _lifeTime = 1;
    // In the world, above the character.
    float _height = 0;
    Vector2 _screenOffset;
};

class UIDamageTextMiss : public UIDamageTextBase {
public:
    void SetDamage(int64_t) override {}

protected:
    bool IsScattered() const override { return false; }
};

class UIDamageTextCritical : public UIDamageTextBase {};

// A double hit.
class UIDamageTextHit : public UIDamageTextBase {};

// The most damage that the attack can do.
class UIDamageTextPerfect : public UIDamageTextBase {};

class UIDamageTextDamage : public UIDamageTextBase {
protected:
    bool IsScattered() const override { return false; }
};

class UIDamageTextFail : public UIDamageTextBase {};

}
