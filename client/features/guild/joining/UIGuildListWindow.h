#pragma once

#include <string>

#include "client/features/guild/GuildManager.h"
#include "client/ui/LateWindow.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// For players without a guild: the guilds that they can join, and their own requests to join.
class UIGuildListWindow : public UIBase, public ITopBar {
public:
    enum class eTopBarType { Info, Request };

    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override { UITopStateBar::SetMenu(ScreenContentsType::GuildJoin, this); }
    void OnClose() override { Close(); }

protected:
    void Init() override;
    void OnShow() override;

private:
    void ShowTab(eTopBarType tab);
    // Ends a search, and asks for the best guilds or the player's own requests. With `useCache` the last ranking will
    // do.
    void RequestGuildList(bool useCache = false);
    // The same, but a search goes on, and so does whatever the player is writing.
    void RenewList(bool useCache = false);
    void Search(const std::string& name);
    void ShowGuilds(eGuildSearchType type, GuildManager::Guilds guilds, const std::string& name);
    void OnJoinReply(const SC_GuildJoin& reply);
    // Whether the player asks to join that guild, until the new list comes.
    void ShowRequest(int64_t guildId, bool isAsking);
    void OnRejoinCheck(const SC_GuildRejoinCoolTimeAction& reply);
    void FoundGuild();

    eTopBarType _tab{};
    // Empty unless guilds of a name are shown.
    std::string _searchedName;
    LateWindow _founding;
    Ref<ReusableScrollRect> _list;
};

}
