/*
 * Works the window of the chat settings through its switches, its greeting and its list of blocked
 * players. Each change is checked where it takes effect: in the chat manager, in the packets sent,
 * or in the list that the test's server keeps. The fixture first fills that list and drops the
 * packets sent so far, then opens the window, so a test starts with two blocked players and counts
 * only what it causes itself. Tests that close the window look it up again afterwards.
 */
#include "client/core/text/PlainText.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/chat/UICardBlockList.h"
#include "client/features/chat/UIWidgetChatSetting.h"
#include "client/ui/UIManager.h"
#include "engine/ui/InputField.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class ChatSettingTest : public PlayWorld {
protected:
    ChatSettingTest() {
        // The second name holds markup, so the list shows whether it treats names as plain text.
        blocks = {{7001, "Brannon"}, {7002, "<b>Bold</b>"}};
        TakeSent<CS_ChangeDisplayFilter>();
        TakeSent<CS_ChangeNearFilter>();
        Open();
    }

    static void Open() { UIManager::Instance().ShowUI<UIWidgetChatSetting>(); }
    static bool IsOpen() { return static_cast<bool>(UIManager::Instance().GetUI<UIWidgetChatSetting>()); }
    static ChatManager& Chat() { return ChatManager::Instance(); }
    static std::string TextOf(const char* key) { return SceneObject::FindActive(key)->Get<Label>()->Text(); }
    // Their names, and the count above them.
    static std::string Blocked() {
        // Each name is followed by a blank, and then comes the count, as in "Brannon 1/50". An
        // empty list gives just "0/50".
        std::string shown;
        for (const Ref<SceneObject>& card : SceneObject::FindActive("obj_blocked")->Children()) {
            shown += card->Find<Label>()->Text() + " ";
        }
        return shown + TextOf("BlockCountText");
    }

    // A reference into the server's data and not a copy. What is written here is what the window
    // gets to show, and reading it tells whether the server has unblocked somebody. It is bound
    // before the constructor's body fills it.
    std::vector<UserChatBlockPacket>& blocks = ServerPlayer().Hero().chatBlocks;
};

TEST_F(ChatSettingTest, EachSwitchIsAChannel) {
    const std::pair<const char*, eChatDisplayFilter> switches[] = {
        {"toggle_Near", eChatDisplayFilter::CF_General},    {"toggle_Whole", eChatDisplayFilter::CF_All},
        {"toggle_Party", eChatDisplayFilter::CF_Party},     {"toggle_Guild", eChatDisplayFilter::CF_Guild},
        {"toggle_Whisper", eChatDisplayFilter::CF_Whisper}, {"toggle_System", eChatDisplayFilter::CF_System},
    };
    for (auto [key, filter] : switches) {
        EXPECT_TRUE(SceneObject::FindActive(key)->Get<Toggle>()->IsOn()) << key;
        // Setting the toggles to their stored state when the window opens must not count as a
        // change, so nothing may have been sent before the first push.
        EXPECT_TRUE(TakeSent<CS_ChangeDisplayFilter>().empty() && TakeSent<CS_ChangeNearFilter>().empty()) << key;
        Me().Push(key);
        EXPECT_FALSE(Chat().IsOptionOn(filter)) << key;
        // Lines near the player have a filter packet of their own. Adding both counts lets the
        // same check serve for each switch.
        EXPECT_EQ(TakeSent<CS_ChangeDisplayFilter>().size() + TakeSent<CS_ChangeNearFilter>().size(), 1u) << key;
    }
    Me().Push("btnCloseOption");
    EXPECT_FALSE(IsOpen());
    Open();
    EXPECT_FALSE(SceneObject::FindActive("toggle_Whisper")->Get<Toggle>()->IsOn());
}

// Return stores the text and Escape drops it, while the placeholder goes on showing the greeting
// that counts. Escape ends only the typing and leaves the window open. Submitting an empty text
// brings the standard greeting back.
TEST_F(ChatSettingTest, OnlyASubmittedGreetingCounts) {
    auto write = [this](std::string text) {
        Me().Push("guildgreet");
        Me().Type(std::move(text));
    };
    write("Well met <friends>!");
    Me().Hit(Key::Return);
    EXPECT_EQ(Chat().GetGuildGreedMessage(), "Well met <friends>!");
    EXPECT_EQ(TextOf("txt_guildgreetplaceholder"), "Well met <friends>!");

    write("Go away");
    Me().Hit(Key::Escape);
    EXPECT_TRUE(IsOpen());
    EXPECT_EQ(TextOf("txt_guildgreetplaceholder"), "Well met <friends>!");
    EXPECT_EQ(Chat().GetGuildGreedMessage(), "Well met <friends>!");

    write("");
    Me().Hit(Key::Return);
    EXPECT_EQ(Chat().GetGuildGreedMessage(), Localization::Get("UI_Chatting_GuildGreetNormal"));
}

TEST_F(ChatSettingTest, BlockedPlayersAreForgiven) {
    // A double tap counts as one.
    for (int i = 0; i < 2; ++i) Me().Tap("ShowBlockList");
    Me().Wait(0.2);
    EXPECT_EQ(Blocked(), "Brannon " + PlainText("<b>Bold</b>") + " 2/50");
    EXPECT_FALSE(Me().Sees("BlockEmptyText"));

    // Each round deletes the first card. After Brannon the first name left is the bold one, and
    // after that the list is empty, for which the expected name is "".
    for (const char* left : {"<b>Bold</b>", ""}) {
        Me().Push("Delete");
        Me().Push("btn_yes");
        Me().Wait(0.2);
        EXPECT_EQ(blocks.empty() ? "" : blocks.at(0).charName.Value(), left);
    }
    EXPECT_EQ(Blocked(), "0/50");
    EXPECT_TRUE(Me().Sees("BlockEmptyText"));

    // The back key closes one after the other.
    Me().Hit(Key::Escape);
    EXPECT_FALSE(Me().Sees("blocklist"));
    EXPECT_TRUE(IsOpen());
    Me().Hit(Key::Escape);
    EXPECT_FALSE(IsOpen());
}

// The question outlives the window that has asked it. Its yes is still carried out, so the
// server's list goes from two names to one.
TEST_F(ChatSettingTest, TheWindowMayCloseBeforeTheAnswer) {
    Me().Push("ShowBlockList");
    Me().Push("Delete");
    UIManager::Instance().CloseUI<UIWidgetChatSetting>();
    Me().Push("btn_yes");
    Me().Wait(0.2);
    EXPECT_EQ(blocks.size(), 1u);
}

}
}
