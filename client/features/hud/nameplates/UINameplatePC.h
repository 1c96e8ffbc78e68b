#pragma once

#include "client/features/hud/nameplates/UINameplateBase.h"
#include "engine/base/DateTime.h"
#include "engine/ui/LineLayout.h"

namespace vanta {

class CharacterStatus;

// Of a player's character: its name in the colour of its manners, its guild's crest, and for one's own health and mana.
class UINameplatePC : public UINameplateBase {
public:
    // For developers: a message tells how long a name stays purple.
    static inline bool TellsPurpleTime = false;

    // It shows the health and mana of its character from now on.
    void SetHPMP();
    void ShowHPMPSlider(bool show);
    void SetTitle(std::string_view title);
    // No crest is 0.
    void SetGuildEmblem(int64_t userGuildID, int32_t crestId);

    void OnRespawn() override;
    void RefreshName() override;

protected:
    void Init() override;
    // While it is hidden, nothing has a size.
    void OnShow() override { RevisionInterval(); }
    void OnCreateInner(ZoneCharacter& zc) override;
    void OnPushPoolInner() override;
    void OnFullDisplay() override { HideLinesOfOthers(); }
    void OnSimpleDisplay() override { HideLinesOfOthers(); }
    void OnLateFrame() override;

private:
    // The character's events lose their listeners when it goes to another zone.
    void Listen(ZoneCharacter& zc);
    void HideLinesOfOthers();
    void OnHPMPChange(const CharacterStatus& status);
    void SetPurpleColor(DateTime purpleEndtime);
    void SetPropensitycolor(int32_t grade);
    void ShowCrest(int32_t crestId);
    // Keeps the crest clear of bars that are wider than the name.
    void RevisionInterval();

    Ref<Label> _title;
    Ref<Label> _guildName;
    Ref<Image> _guildEmblem;
    Ref<SceneObject> _guildEmblemBG;
    Ref<Rectangle> _hpContainer;
    Ref<SceneObject> _mpContainer;
    Ref<Rectangle> _textContent;
    Ref<RowLayout> _horizonGroup;
    Ref<Image> _hp;
    Ref<Image> _mp;
    // Of the lines above the name.
    Vector2 _secondLinePos;
    Vector2 _thirdLinePos;
    int32_t _loadedIconId = 0;

    // Until the end of the character's purple time, also while the plate is hidden.
    bool _isPurple = false;
    Subscription _statusChanges;
    Subscription _infoChanges;
};

}
