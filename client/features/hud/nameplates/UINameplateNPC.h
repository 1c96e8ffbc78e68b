#pragma once

#include "client/features/hud/nameplates/UINameplateBase.h"
#include "engine/base/Event.h"

namespace vanta {

// Of an NPC: name, title, and what it offers. A touch on its icon picks it.
class UINameplateNPC : public UINameplateBase {
public:
    // Chooses the icon: that of a quest, else its own. In a daily dungeon there is none, but whoever is to be guarded
    // there shows its health.
    void CheckQuestIconTarget();
    void SetVisibleHPBar(bool active);

protected:
    void Init() override;
    void OnCreateInner(ZoneCharacter& zc) override;
    void OnPushPoolInner() override;
    // It is always shown in full.
    void OnFullDisplay() override {}
    void OnSimpleDisplay() override {}

private:
    // A row of the icon table, or 0.
    int FindHeadIcon() const;
    void SetTitle(std::string_view title);
    void OnHPMPChange();

    Ref<Label> _title;
    Ref<Image> _imgIcon;
    Ref<Image> _hp;
    // That of `_imgIcon`.
    int _iconId = 0;
    Subscription _hpChanges;
    Subscription _questChanges;
};

}
