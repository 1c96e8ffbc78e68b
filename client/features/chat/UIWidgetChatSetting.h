#pragma once

#include <optional>
#include <vector>

#include "client/features/chat/UICardBlockList.h"
#include "client/protocol/Chat.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CachedCards.h"
#include "engine/ui/InputField.h"

namespace vanta {

// What the chat shows, the greeting for the guild, and those whom the player has blocked.
class UIWidgetChatSetting : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }

protected:
    void Init() override;
    void OnDelete() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    void InitFilters();
    void InitGreeting();
    void SubmitGreeting();

    void ShowBlockList(bool show);
    void ShowBlocked(std::vector<UserChatBlockPacket> users);
    void RemoveBlocked(int64_t charId);
    void ShowCount();

    Ref<SceneObject> _blockPopup;
    Ref<InputField> _guildGreet;
    // As the server has sent them, without those that have been unblocked since.
    std::vector<UserChatBlockPacket> _blockedUsers;
    std::optional<CachedCards<UICardBlockList>> _blockCards;
};

}
