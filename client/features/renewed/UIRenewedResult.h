#pragma once

#include <memory>

#include "client/features/renewed/RenewedResult_Stage.h"
#include "client/ui/UIBase.h"

namespace vanta {

class InstanceItem;

// What has become of the item of RenewedContents: first on a stage, which the player may skip, then on a card. Until
// this is closed, the restore window is frozen.
class UIRenewedResult : public UIBase, public IExcudeCloseUI {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // Call it once the window is open. A success has the staging NONE.
    void SetData_Stage(bool isRenewed, eFailureShowTime failureShowTime);

protected:
    void Init() override;
    void OnHide() override { EndStage(); }
    void OnDelete() override;
    // Closes the card, but not the stage.
    void OnStackBackBtn(BackButton& back) override;

private:
    Routine PlayStage(eRenewedItemType item, eFailureShowTime failureShowTime);
    void EndStage();
    void SetReadyResult();
    void SetData();

    // Null until SetData_Stage has run.
    std::shared_ptr<InstanceItem> _target;
    bool _isRenewed = false;
    Ref<RenewedResult_Stage> _stage;
    RoutineHandle _playing;
};

}
