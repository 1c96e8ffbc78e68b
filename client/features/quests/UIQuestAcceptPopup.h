#pragma once

#include <optional>

#include "client/features/quests/InstanceQuest.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/ItemRow.h"

namespace vanta {

// Offers a quest: what it is about, and what it will bring.
class UIQuestAcceptPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }

    void SetAcceptData(const InstanceQuest::Ptr& quest);

    // To try long runs of quests: accepts by itself after a while.
    void EditorTestAccept();
    bool IsTestRunning() const { return _testRunning; }

protected:
    void Init() override;

private:
    void OnBtnAccept();

    InstanceQuest::Ptr _quest;
    std::optional<ItemRow> _rewards;
    bool _rewardPacketSend = false;
    bool _testRunning = false;
};

}
