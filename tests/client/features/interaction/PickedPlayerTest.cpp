#include "client/core/text/PlainText.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/interaction/UIPickingInterection.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Chat.h"
#include "client/ui/UIManager.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

constexpr int32_t Warrior = 2;

class PickedPlayerTest : public PlayWorld {
protected:
    // Another player, who stands still beside the hero.
    Ref<ZoneBattleCharacter> Meet(std::string name) {
        constexpr int32_t Zid = 90001;
        ActorSyncPacket actor = Appearing(Warrior, Hero().Position() + Vector3{2, 0, 1}, Zid);
        actor.profilePacket.name = std::move(name);
        actor.profilePacket.propensityGradeId = 1;
        SC_SyncEvent event;
        event.actorSyncList = {actor};
        Tell(event);
        return ZoneObjectManager::Instance().FindBattleCharacterByZid(Zid);
    }
    void Pick(Ref<ZoneCharacter> zc) {
        EXPECT_TRUE(Controller().Picking(zc));
        Me().Wait(0.1);
    }
    // One whom the server plays.
    static Ref<ZoneCharacter> Brannon() {
        for (const auto& [zid, zc] : ZoneObjectManager::Instance().ZCCDictionary()) {
            if (zc->CharacterInfo.Name == "Brannon") return zc;
        }
        throw std::runtime_error("he is not in sight");
    }
    static bool IsOpen() { return UIManager::Instance().IsActiveUI(UIManager::IdOf<UIPickingInterection>()); }
    static bool CanWhisper() { return SceneObject::FindActive("btnPrivateMessage")->Get<Button>()->IsInteractable(); }
};

TEST_F(PickedPlayerTest, TheMenuIsOpenWhileAPlayerNearbyIsPicked) {
    using Leave = std::function<void(ZoneBattleCharacter&)>;
    const std::pair<const char*, Leave> ends[] = {
        {"it is closed", [this](auto&) { Me().Tap("btn_close"); }},
        {"a monster is picked", [this](auto&) { Pick(Summon(Slime, Hero().Position() + Vector3{3, 0, 0}, 90002)); }},
        {"they fight", [](auto& stranger) { Controller().Battles().OnDamaged(stranger); }},
        {"it leaves", [](auto& stranger) { ZoneObjectManager::Instance().DespawnCharacter(stranger.zId, 0); }},
        // Nearer than where the pick itself ends.
        {"it is far away", [](auto& stranger) { stranger.SetPosition(Hero().Position() + Vector3{41, 0, 0}); }},
    };
    EXPECT_FALSE(IsOpen());
    for (const auto& [what, end] : ends) {
        Ref<ZoneBattleCharacter> stranger = Meet("Stranger");
        Pick(stranger);
        ASSERT_TRUE(IsOpen()) << what;
        end(*stranger);
        Me().Wait(0.6);
        EXPECT_FALSE(IsOpen()) << what;
        Controller().ReleasePick();
    }
}

TEST_F(PickedPlayerTest, ItShowsNameAndGuildAsTheyWereTyped) {
    Ref<ZoneBattleCharacter> stranger = Meet("<b>Bold</b>");
    Pick(stranger);
    EXPECT_FALSE(Me().Sees("obj_guild"));
    Ref<Label> name = SceneObject::FindActive("lbl_username")->Get<Label>();
    EXPECT_EQ(name->Text(), PlainText("<b>Bold</b>"));
    EXPECT_EQ(name->GetColor(), *Color::Parse("#FF4040"));

    // It joins a guild while the menu is open.
    UserActorPacket news{.flag = eUserActorDirtyFlag::Guild, .guildInfo = {.id = 5, .name = "Night Watch"}};
    SC_SyncEvent event;
    event.actorChangedInfoDic.Add(stranger->zId, news);
    Tell(event);
    EXPECT_EQ(TextOf("lbl_guildname"), "Night Watch");
    EXPECT_FALSE(Me().Sees("lbl_username") || Me().Sees("img_guildemblem"));
}

TEST_F(PickedPlayerTest, WhispersNeedTheChatServerAndAPlayerWhoIsNotBlocked) {
    Pick(Brannon());
    for (int turn = 0; turn < 2; ++turn) {
        EXPECT_TRUE(CanWhisper());
        Me().Push("btnIgnore");
        EXPECT_FALSE(CanWhisper() || Me().Sees("btnIgnore"));
        Me().Push("btnIgnoreClear");
    }
    EXPECT_TRUE(CanWhisper());
    Me().Push("btnPrivateMessage");
    Me().Wait(0.5);
    Me().Type("Psst");
    Me().Hit(Key::Return);
    Me().Wait(0.1);
    EXPECT_EQ(TakeSent<CS_Chatting>().at(1).chatInfo.targetName, "Brannon");

    NetworkManager::Instance().CloseChatServer();
    Me().Wait(0.6);
    EXPECT_FALSE(CanWhisper());
    ChatManager::Instance().CheckConnectToChat(false);
    Me().Wait(1);
    EXPECT_TRUE(CanWhisper());
}

TEST_F(PickedPlayerTest, OnlyTheCheckOfThisPlayerCounts) {
    Pick(Meet("Stranger"));
    auto report = [](Result result, const char* name) {
        ChatManager::Instance().OnWhisperCheckResult(result, {.targetName = name});
    };
    report(Result::NotFoundCharacter, "Somebody");
    EXPECT_TRUE(CanWhisper());
    report(Result::NotFoundCharacter, "Stranger");
    EXPECT_FALSE(CanWhisper());
    report(Result::Success, "Stranger");
    EXPECT_TRUE(CanWhisper());
}

}
}
