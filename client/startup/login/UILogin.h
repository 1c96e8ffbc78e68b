#pragma once

#include <string_view>

#include "client/protocol/enums/Server.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The window that shows the login's steps. It is part of the login scene; LoginManager drives it.
class UILogin : public UIBase {
public:
    // Each but the first has a panel.
    enum class eShowType { None, GameRating, DownLoading, ConnectServer, JoinLobby, Real_ConnectServer };

    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }

    void SetShowType(eShowType type);
    void SetGameRatingAlpha(float alpha);
    // Of the package that is being downloaded, and of all.
    void SetSlideInfo(float value, std::string_view text);
    void SetTotalSlideInfo(float value, std::string_view text, std::string_view percentText);

    void SetServerConnecting(bool isConnecting) { SetActive("obj_nowloading", isConnecting); }
    void SetOrrinLoginState(bool canSignIn) { SetActive("btn_reloginorrin", canSignIn); }
    // The button for the lobby, and the account's server group with how busy it is.
    void SetRealServer(bool show);
    // An empty name is ignored.
    void SetServerName(std::string_view name);
    void ShowOptionButton() { ShowOptionButton(true); }
    void SetEnableAccountChange(bool enable);

protected:
    void Init() override;
    void OnShow() override;

private:
    void InitDevelopmentButtons();
    void ShowOptionButton(bool show);
    void ShowBusyType(eServerBusyType busyType);
};

}
