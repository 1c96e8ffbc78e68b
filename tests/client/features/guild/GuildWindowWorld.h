/*
 * Lets guild tests work the windows as a player does: the server's word comes through TellGuild,
 * taps go through OpenTab and Touch, texts through Answer, and Actions reads back what was then
 * asked of the server.
 */
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "client/features/guild/UIGuildWindow.h"
#include "client/ui/UIManager.h"
#include "tests/client/features/guild/GuildWorld.h"

namespace vanta {

// The same, for tests that use the windows.
class GuildWindowWorld : public GuildWorld {
protected:
    // Added to the requests that GuildWorld already leaves unanswered; assigning a new set would
    // lose those.
    GuildWindowWorld() { Conditions().ignored.insert({ePacketId::CS_RankingInfo, ePacketId::CS_FriendAction}); }

    void TellGuild(Grade grade, GuildPacket guild = GuildOf(OwnGuild, "Evenfall")) {
        // Sends no members, unlike Join, and may be repeated to change grade or level while a
        // window is open.
        Tell(SC_GuildInfo{Result::Success, Member("me", grade), std::move(guild)});
    }

    static Ref<UIGuildWindow> Window() { return UIManager::Instance().GetActiveUI<UIGuildWindow>(); }
    void OpenTab(std::string_view toggle) {
        if (!Window()) GuildManager::OpenWindow();
        Me().Await("the window", [] { return static_cast<bool>(Window()); }, 5);
        Me().Wait(0.2);
        Touch(*Window(), toggle);
    }
    void Touch(UIBase& window, std::string_view element) {
        // The pause lets the window react before a test looks at it.
        Me().Tap(*window.Element<Rectangle>(element));
        Me().Wait(0.3);
    }
    // What is written and confirmed in the popup that asks for a text.
    void Answer(std::string text) {
        Me().Write("InputField", std::move(text));
        Me().Push("btn_yes");
    }

    // What has been asked of the server: each action with its parameters.
    std::vector<std::string> Actions() {
        // Reading takes the requests away, so a second call lists only later ones.
        std::vector<std::string> actions;
        for (const CS_GuildAction& action : TakeSent<CS_GuildAction>()) {
            std::string text = Format("{0}", action.type);
            for (const GuildParam& param : action.paramList) {
                text += Format(" {0}=", param.type);
                // A text wins over the number, as in "RemoveHostile GuildName=Thorns GuildId=102".
                text += param.strValue.Empty() ? Format("{0}", param.value) : param.strValue.Value();
            }
            actions.push_back(text);
        }
        return actions;
    }
};

}
