// A frame in which the log of the developer assistant scrolls while an entry arrives, with 100,000 entries against 100.
// A ratio of 1 says that the length costs nothing.

#include "client/tools/devkit/viewer/MLogGUI.h"
#include "engine/base/Format.h"
#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/object/ObjectRun.h"
#include "tests/bench/Comparison.h"

using namespace vanta;

namespace {

constexpr int Frames = 200;

// The number makes each message different, while the length stays nearly the same, so entries cost
// about the same in both logs.
MLogData MakeEntry(int number) {
    MLogData entry;
    entry.message = Format("Entry {0} tells of a wolf that has lost its way in the woods behind the mill", number);
    entry.dateStr = "12:34\n5678";
    return entry;
}

void Fill(MLogGUI& log, int count) {
    for (int i = 0; i < count; ++i) log.addLogData(MakeEntry(i));
}

void Scroll(SteppedRun& run, MLogGUI& log) {
    // The subscription lasts as long as this call. The other log is therefore not drawn in these
    // frames.
    Subscription drawing = Gui::Draw([&] {
        Gui::Window window("Log", {0, 0, 1200, 700}, Gui::WindowKind::Fixed);
        log.Draw();
    });
    for (int frame = 0; frame < Frames; ++frame) {
        // The direction changes every ten frames: frames 0 to 9 turn by 1, frames 10 to 19 by -1.
        // The log thus swings about one place and does not run into an end and rest there.
        float turn = frame / 10 % 2 ? -1 : 1;
        // The pointer is at 600, 500, which lies inside the window of 1200 by 700, so the wheel is
        // turned over the log.
        Input::Instance().Post({.kind = InputEvent::Kind::Wheel, .position = {600, 500}, .turn = {0, turn}});
        // One entry in ten frames makes 20 in a call, and they stay in the log for the calls that
        // follow.
        if (frame % 10 == 0) log.addLogData(MakeEntry(frame));
        run.Step();
    }
}

}

int main() {
    Content content("demo/content", "client/resources");
    Device device;
    Preferences preferences;
    Input input;
    PointerEvents pointers;
    CountingDevice graphics;
    Gui gui;
    SteppedRun run;
    MLogGUI longLog;
    MLogGUI shortLog;
    Fill(longLog, 100'000);
    Fill(shortLog, 100);
    std::printf("%d frames each\n", Frames);
    bench::Compare("log-100000-against-100", [&] { Scroll(run, longLog); }, [&] { Scroll(run, shortLog); }, 20);
}
