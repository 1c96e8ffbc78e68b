#pragma once

#include <string>
#include <string_view>

#include "client/features/guild/InstanceMyGuildData.h"
#include "client/net/AwaitedReply.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The settings of the player's guild, for its master: how it takes members, what it says about itself and what its
// grades are called. They are edited here, and apply together.
class UIGuildOptionsPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    // Drops all edits.
    void RefreshContents();

protected:
    void Init() override;
    void OnShow() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    using Title = std::string GuildSettingInfo::*;

    // What has been edited since it was sent stays.
    void TakeOverSaved();
    void ShowSettings();
    void ShowJoinTypes();
    // What is on its way to the server is applied already.
    bool IsOptionChanged() const { return _displayInfo != (_saving.IsAwaited() ? _sentInfo : _settingInfo); }

    void OnJoinType(eGuildJoinType type);
    void OnPWKeypadEnd(int input);
    void OnBtnIntroduce();
    void ProcessSaveIntroduce(const std::string& message);
    void OnBtnTitle(Title title);
    void ProcessSaveTitle(const std::string& message, Title title);
    void OnBtnApply();
    void OnBtnRevert();
    void OnBtnClose();
    void OnBtnDismiss();

    // As the guild has them, as they are shown, and as they were sent last.
    GuildSettingInfo _settingInfo;
    GuildSettingInfo _displayInfo;
    GuildSettingInfo _sentInfo;
    AwaitedReply _saving;
};

}
