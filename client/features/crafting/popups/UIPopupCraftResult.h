#pragma once

#include <string_view>
#include <vector>

#include "client/core/item/InstanceItem.h"
#include "client/ui/HiddenOutcome.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// What has become of one craft. A failure is shown with what was to be made.
struct CraftResult {
    enum class eResultType { GreatSuccess, Success, Fail };

    int itemId = 0;
    eResultType type{};
};

class UICardCraftIResultList : public UICard, public IReusableItem {
public:
    // A CraftResult.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;
};

// Shows the results of a request one after the other, with a count of each kind. The player can have all at once. It
// cannot be closed before that.
class UIPopupCraftResult : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    // The message, if any, appears once all results are shown, since it tells of the failures.
    void SetData(std::vector<CraftResult> results, std::string_view message = {}, HiddenOutcome outcome = {});

protected:
    void Init() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    Routine ShowOneByOne();
    // The next one of those that are not shown yet.
    void ShowNext();
    void ResultItemCountText();
    void OnBtnResultSkip();
    // The player has seen all.
    void EndShow();

    std::vector<CraftResult> _results;
    size_t _shown = 0;
    HiddenOutcome _outcome;
    Ref<ReusableScrollRect> _list;
    RoutineHandle _showing;
};

}
