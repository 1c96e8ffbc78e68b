#pragma once

#include <vector>

#include "client/ui/UIBase.h"
#include "engine/base/Enum.h"

namespace vanta {

class DynamicIcon;
class InstancePartyMember;
class ZoneCharacter;

// The current enemy, and the others of the party. The keys of its elements end with these names.
DECLARE_ENUM(eInstanceTarget, int32_t, target = 0, p1 = 1, p2 = 2, p3 = 3, p4 = 4);

// Asks whom a skill shall be aimed at: the current enemy, or a member of the party. It stands in the place of the
// attack pad while the skill waits.
class UIHUDTargetPicking : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }
    bool HideWhenClose() const override { return true; }

    // Lists the party anew.
    void RefreshParty();

protected:
    void Init() override;
    void OnShow() override;
    // The skill waits no longer.
    void OnStackBackBtn(BackButton& back) override;

private:
    struct UIInstanceTarget {
        eInstanceTarget type{};
        Ref<Button> _pick;
        // Null for the enemy.
        Ref<DynamicIcon> _class;
        // Of a member; 0 for none.
        int64_t charId = 0;

        // It can be picked if it is in sight.
        void SetMember(const InstancePartyMember& member);
        void Reset();
        // Whom it stands for; without anybody, the player's own character.
        Ref<ZoneCharacter> Target() const;
        // The skill that waits goes to that one.
        void Click() const;
    };

    static void ReplaceAttackPad(bool replace);

    std::vector<UIInstanceTarget> _instanceTargets;
};

}
