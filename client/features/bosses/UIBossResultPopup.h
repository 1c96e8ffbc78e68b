#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// How a fight against a boss has ended. It goes by itself.
class UIBossResultPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    void UiShow(bool success);
    // Of whatever ends well or badly.
    static void PlayResultSound(bool success);

private:
    // After its animation, in seconds.
    virtual float TimeToRead() const { return 0; }

    Routine CloseAfter(Ref<SceneObject> banner);

    RoutineHandle _closing;
};

class UIHiddenBossResultPopup : public UIBossResultPopup {
    float TimeToRead() const override { return 2; }
};

class UIPunitiveResultPopup : public UIBossResultPopup {};

}
