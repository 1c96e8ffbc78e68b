/*
 * Checks the text that shows developers the server's data and the frame rate. Tell builds a reply
 * and hands it straight to CheatCommand, so no server takes part. The text then reads its content
 * from there, and a reply without characters hides it.
 */
#include "client/tools/cheat/CheatCommand.h"
#include "client/tools/cheat/GlobalInfoText.h"
#include "engine/base/Clock.h"
#include "engine/base/Strings.h"
#include "engine/ui/Label.h"
#include "tests/client/ui/UIWorld.h"

namespace vanta {
namespace {

class GlobalInfoTextTest : public UIWorld {
protected:
    static void Tell(float averageTick, std::vector<aggroMeterInfo> enemies) {
        SC_Cheat_Data reply{.averageUpdateTick = averageTick};
        // One character is enough to keep the text shown.
        reply.data.characterInfoList.Set(7, {});
        reply.data.targetAggroMeterList = std::move(enemies);
        CheatCommand::Instance().SetInfo(reply);
    }
};

TEST_F(GlobalInfoTextTest, ShowsWhatTheServerTellsForAsLongAsThereAreCharacters) {
    // A tick of 0.25 is written in red and one of 0.15 in white.
    Tell(0.25f, {{4, 100}, {9, 20}});
    EXPECT_EQ(TextOf("GlobalInfoText"),
              "\n<color=#FF0000FF>serverUpdateTick : 0.25000</color>\nZid : 4, Aggro : 100\nZid : 9, Aggro : 20\n\n");
    Tell(0.15f, {});
    EXPECT_EQ(TextOf("GlobalInfoText"), "\n<color=#FFFFFFFF>serverUpdateTick : 0.15000</color>\n\n");
    run.Step();
    Rect place = OnScreen("GlobalInfoText");
    EXPECT_FALSE(interface.HitTest({place.x + place.width / 2, place.y + 10}));

    CheatCommand::Instance().SetInfo({});
    EXPECT_FALSE(IsShown("GlobalInfoText"));
    Tell(0.15f, {});
    EXPECT_TRUE(IsShown("GlobalInfoText"));
}

TEST_F(GlobalInfoTextTest, CountsFramesWhateverTheGamesTimeDoes) {
    Tell(0, {});
    auto rate = [] { return std::string(Split(TextOf("GlobalInfoText"), "\n")[0]); };
    // With the game's time stopped, frames can only be counted by real time.
    Clock::SetTimeScale(0);
    run.Run(0.6);
    EXPECT_EQ(rate(), "30 FPS");
    // One second in 120 steps.
    for (int i = 0; i < 120; ++i) run.Step(1.0 / 120);
    EXPECT_EQ(rate(), "120 FPS");
    // A stall is in no later measurement.
    run.Step(10);
    run.Run(0.6);
    EXPECT_EQ(rate(), "30 FPS");
}

}
}
