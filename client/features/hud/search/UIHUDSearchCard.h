#pragma once

#include "client/ui/UIBase.h"
#include "client/zone/ZCCRef.h"

namespace vanta {

class UITextInfiniteAutoScrollHelper;

// Someone whom the search has found. A touch picks the character, a second one attacks it. While it is listed, its
// plate is shown in full.
class UIHUDSearchCard : public UICard {
public:
    void JoinGroup(Ref<ToggleGroup> group);
    // Null hides the card. True if it shows someone.
    bool SetData(Ref<ZoneCharacter> zc);
    // It is listed no longer. The card stays as it is until the next SetData.
    void Release();
    // Forgets a character that has died, left or fallen behind. False if it shows nobody.
    bool UpdateData();
    // A character that cannot be picked any more disables the card until the next SetData.
    void UpdatePicking();
    // Marks the one who is the player's target, and more so while the character fights it by itself.
    void UpdateAttackTarget();

protected:
    void Init() override;
    void OnShow() override;

private:
    // Before it shows that one, or nobody.
    void NoteChange(const Ref<ZoneCharacter>& zc);
    void InitUI(const ZoneCharacter& zc);
    void ShowPlayer(const ZoneCharacter& zc);
    void ShowOther(const ZoneCharacter& zc);
    void ShowIcon(int iconId);
    void ShowName(const ZoneCharacter& zc, const Color& color);

    void OnChangeToggle(bool isOn);

    ZCCRef _character;
    // Also after the release.
    int32_t _shownZid = 0;
    Ref<Toggle> _toggle;
    Ref<Image> _imgIcon;
    int _iconId = 0;
    Ref<UITextInfiniteAutoScrollHelper> _autoScrollName;
    Color _orgColor;
    float _disappearRadius = 0;
};

}
