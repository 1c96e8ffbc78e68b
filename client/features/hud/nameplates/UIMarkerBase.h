#pragma once

#include "client/protocol/enums/Ui.h"
#include "client/ui/UIBase.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// A mark above a monster, from a pool.
class UIMarkerBase : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Billboard; }
    virtual eUIMarkerType GetMarkerType() const = 0;
    // The room that it takes in a row.
    virtual float GetWidth() const { return 0; }
};

// The leader of the party has chosen the monster.
class UIMarkerAssist : public UIMarkerBase {
public:
    eUIMarkerType GetMarkerType() const override { return eUIMarkerType::PartyAssist; }
};

// A quest asks for the monster.
class UIQuestMarkerMonster : public UIMarkerBase {
public:
    eUIMarkerType GetMarkerType() const override { return eUIMarkerType::Quest; }
    float GetWidth() const override;
    // Each type has its own look.
    void SetType(eUIMarkerQuestType type);

protected:
    void Init() override;

private:
    eUIMarkerQuestType _currentQuestType = eUIMarkerQuestType::None;
    OrderedMap<eUIMarkerQuestType, Ref<Rectangle>> _looks;
};

// The mission of a daily dungeon asks for the monster.
class UIMarkerDailyDungeonMonster : public UIMarkerBase {
public:
    eUIMarkerType GetMarkerType() const override { return eUIMarkerType::DailyDungeon; }
    float GetWidth() const override { return _killTarget->Width(); }

protected:
    void Init() override { _killTarget = Element<Rectangle>("kill_target"); }

private:
    Ref<Rectangle> _killTarget;
};

}
