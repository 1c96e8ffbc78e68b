#pragma once

#include "client/tools/cheat/CharacterDebugTexts.h"
#include "client/zone/ZCCRef.h"
#include "engine/object/ComponentKind.h"
#include "engine/world/BeamRenderer.h"

namespace vanta {

// Stands where the server has a character: a ring of its size, a marker in the direction in which it looks, and a line
// to where the client has it. What they disagree about is red. CharacterInfoManager shows them.
class CharacterDebugLabel : public Component {
public:
    // Set by the template.
    Ref<SceneObject> radiusObject;
    Ref<SceneObject> forwardObject;
    Ref<BeamRenderer> line;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("radiusObject", &CharacterDebugLabel::radiusObject);
        member("forwardObject", &CharacterDebugLabel::forwardObject);
        member("line", &CharacterDebugLabel::line);
    }

    void SetFlag(bool showStatusEffect, bool showStat);
    void SetData(const CharacterDebugInfo& info);
    // It is free for another character.
    void PushClear();

    const CharacterDebugTexts& Texts() const { return _texts; }

protected:
    void OnLateFrame() override;

private:
    ZCCRef _target;
    CharacterDebugTexts _texts;
};

}
