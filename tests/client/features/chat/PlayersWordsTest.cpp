// Whatever players call themselves and their guilds is shown as they have written it.

#include <functional>

#include "client/features/achievements/AchievementManager.h"
#include "client/protocol/Achievement.h"
#include "client/protocol/Battle.h"
#include "client/protocol/ZoneNotice.h"
#include "demo/server/Characters.h"
#include "demo/server/StartState.h"
#include "engine/text/Markup.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// No other text has that size.
std::string Loud(std::string_view name) {
    // Format puts the name in place of {0}, so Loud("Me") gives "<size=97>Me</size>". The bare
    // name stays inside it, which is how Look finds the label.
    return Format("<size=97>{0}</size>", name);
}

// The fixture below asks for this state by its name, so the two strings must stay the same.
const demo::StartState loudPlayer("loud player", [](demo::Player& player) {
    demo::AddCharacter(player, Loud("Me"), eCharacterClass::Knight).info.guildName = Loud("Us");
});

class PlayersWordsTest : public FeatureWorld {
protected:
    PlayersWordsTest() : FeatureWorld("loud player") {}

    // "plain", "loud", or "absent" without a label that shows it.
    static std::string Look(std::string_view name) {
        std::string look = "absent";
        for (const Ref<Label>& label : Scenes::FindAllLive<Label>()) {
            // Labels that lack the name don't count, so without a match the answer stays "absent".
            if (label->Text().find(name) == std::string::npos) continue;
            for (const MarkupPiece& piece : ReadMarkup(label->Text())) {
                // Tags matter only in a label that reads markup; one that prints them as they are
                // is still "plain". A single loud label decides the answer, whatever the others
                // show.
                if (label->ReadsMarkup() && piece.size == 97) return "loud";
            }
            look = "plain";
        }
        return look;
    }
};

TEST_F(PlayersWordsTest, ChangeNoLabelsStyle) {
    EXPECT_EQ(Look("Me"), "plain") << "in the lobby";
    EXPECT_EQ(Look("Us"), "plain") << "in the lobby";
    EnterZone();
    EXPECT_EQ(Look("Me"), "plain") << "above the character";

    constexpr int32_t Archer = 3;
    constexpr int32_t Enchanted = 2131;
    ActorSyncPacket other{.actionSyncType = eActionSyncType::Appear};
    other.profilePacket = {._tableId = Archer, .name = Loud("Neighbour"), .level = 1};
    // It appears where the player's own character stands.
    other.characterPacket = {
        .zId = 90001, .HP = 10, .maxHP = 10, .position = {ZonePlayer::Instance().PC()->Position(), 0}};
    struct {
        std::string_view name;
        std::function<void()> tell;
    } cases[] = {
        {"Neighbour", [&] { servers->game.Notify(SC_SyncEvent{.actorSyncList = {other}}); }},
        {"Hunter",
         [&] {
             servers->game.Notify(SC_AchievementCompleteNotify{ePacketCommonResult::Success, Loud("Hunter"), 100001});
         }},
        {"Smith", [&] { servers->game.Notify(SC_NotifyMessage{{{Enchanted, {Loud("Smith"), "#5001#7"}}}}); }},
        {"Killer", [&] { servers->game.Notify(SC_DeadInfo{.attackerName = Loud("Killer")}); }},
    };
    // Each case has a name of its own, so a label left from an earlier one can't pass for it. If
    // no label shows the name before the limit of 15, Look still says "absent" and the expectation
    // fails.
    for (const auto& [name, tell] : cases) {
        tell();
        game->run.RunUntil([&] { return Look(name) != "absent"; }, 15);
        EXPECT_EQ(Look(name), "plain") << name;
    }
}

}
}
