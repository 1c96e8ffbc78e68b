/*
 * Plays a tour through the developers' tools, which are tapped by the texts that they show, while
 * log entries, a watched value and a halt give them something to show. Each tap and each typed
 * text is followed by a short wait, because the next step looks for texts that only this one
 * brings up. The stages form a chain: a step relies on the page, the filter and the open entry
 * that the steps before it have left.
 */
#include "demo/tools/tour/Tools.h"

#include <stdexcept>

#include "client/tools/cheat/CheatCommand.h"
#include "client/tools/devkit/MDebug.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/gui/Gui.h"

namespace vanta {

void TapTool(Guide& guide, std::string_view text, int index) {
    std::optional<Vector2> place = Gui::Find(text, index);
    // The message lists what is on show instead, which tells a changed label from a wrong page.
    if (!place) throw std::runtime_error(Format("no tool shows {0}, but\n{1}", text, Gui::ShownTexts()));
    guide.Tap({place->x, place->y});
    // What it changes is drawn in the next frame.
    guide.Wait(0.1);
}

namespace {

// The field is found by the text that it shows while empty, such as "param", and has to be tapped
// first so that the typing goes there.
void TypeIntoTool(Guide& guide, std::string_view field, std::string text) {
    TapTool(guide, field);
    guide.Type(std::move(text));
    guide.Wait(0.1);
}

void LogAnEvening() {
    MDebug::Log("The mill's bell rings six times");
    MDebug::LogWarning(LogCategory::Debug, "A wolf has found no way around the fence, and tries again");
    // Twelve rounds of two entries make 24, and with the three around them 27, in several
    // categories, lengths and scripts, to fill the list.
    for (int i = 1; i <= 12; ++i) {
        MDebug::Log(LogCategory::InGame,
                    Format("{0} lamps are lit, from the bridge to the ruin, and the guards who light "
                           "them greet everybody whom they meet on the way, as they do each evening",
                           i));
        MDebug::Log(LogCategory::Debug, Format("늑대 {0}마리가 숲에서 나온다", i));
    }
    MDebug::LogWarning(LogCategory::Default, "Only one of two wheels turns:\nthe other one is frozen");
}

const Tour tools(
    "tools",
    [](Guide& guide) {
        CheatCommand::RunClientCheat("varevor");
        guide.Reach("frame-time", 1);
        constexpr float FromCorner = 25;
        // 25 from the left edge and from the far end of y: on a screen 720 high that is {25, 695}.
        const Player::Place badge{FromCorner, Device::Instance().screen.Size().y - FromCorner};
        guide.Tap(badge);
        guide.Tap(badge);
        LogAnEvening();
        guide.Reach("log", 0.5);

        MDebug::LogError(LogCategory::InGame, "The windmill stands still although there is wind");
        guide.Reach("error");
        // Index 1 is the second widget that shows an X, as the count starts at 0.
        TapTool(guide, "X", 1);
        guide.Reach("newest-entry");
        TapTool(guide, "The windmill stands still although there is wind");
        guide.Reach("entry");
        TapTool(guide, "frame");
        guide.Reach("sources");
        TapTool(guide, "< Back");
        // A phone's pixels are small.
        Device::Instance().screen.density = 320;
        guide.Reach("on-a-phone");
        // Ends the density of 320 before the next taps; the wait lets the tools be laid out anew,
        // as TapTool looks for their places.
        Device::Instance().screen.density = 0;
        guide.Wait(0.1);

        TapTool(guide, "Category list");
        guide.Reach("categories");
        TapTool(guide, "Debug");
        // Of the entries in Debug, only the warning about the fence contains this word, and in
        // small letters.
        TypeIntoTool(guide, "Filter text", "WOLF");
        guide.Reach("filtered");

        // Watched before the page is opened, so that there is a value on it.
        MDebug::WatchOnce("lamps", 12);
        TapTool(guide, "WATCH");
        guide.Reach("watches");
        TapTool(guide, "COMMAND");
        TypeIntoTool(guide, "param", "UIHUDQuest");
        guide.Reach("commands");
        TapTool(guide, "Invoke", 1);
        TapTool(guide, "X");
        guide.Reach("without-quests");
        CheatCommand::RunClientCheat("varevor");
        guide.Reach("closed");

        MDebug::Break();
        MDebug::Log(LogCategory::InGame, "The mill's wheel is caught");
        guide.Reach("halted");
        TapTool(guide, "<b>||</b>");
        TapTool(guide, "X");
        guide.Reach("going-on", 1);
        CheatCommand::RunClientCheat("varevor");
    },
    Tour::Begin::InZone);

}
}
