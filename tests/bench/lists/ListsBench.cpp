// A frame in which a list of item cards scrolls, with 10,000 rows against 100. A ratio of 1 says that the length costs
// nothing.

#include "client/ui/cards/UICardItemSlotReusable.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "demo/tools/SampleGame.h"
#include "engine/content/Content.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Interface.h"
#include "engine/world/WorldDrawing.h"
#include "tests/bench/Comparison.h"

using namespace vanta;

namespace {

// At 50 units a frame, one call of Scroll moves the content by 10,000 units.
constexpr int Frames = 200;
// A quick fling, in units a frame.
constexpr float Speed = 50;

// Fills a bag with enough items for the given number of rows and leaves it inactive, so that
// neither bag takes part in the other's frames.
Ref<SceneObject> MakeBag(int rows) {
    Ref<SceneObject> bag = Content::Instance()
                               .Instantiate("Sample/Bag.prefab", UIManager::Instance().GetCanvas(eUIDrawType::Screen))
                               .Wait();
    Ref<ReusableScrollRect> list = bag->Find<ReusableScrollRect>();
    constexpr int Ids[] = {111, 401, 121, 201, 301, 501, 202};
    std::vector<std::shared_ptr<InstanceItem>> items;
    // The list is told items, not rows. With 5 items in a row, for example, 100 rows would need
    // 500 of them.
    for (int i = 0; i < rows * list->reusableContent().constraintCount; ++i) {
        // Seven ids take turns and the amounts run from 0 to 99, so neighbouring cards differ and
        // a card has to change its content when it is used for another row.
        items.push_back(std::make_shared<InstanceItem>(Ids[i % std::size(Ids)], i % 100));
    }
    list->SetData(items);
    bag->SetActive(false);
    return bag;
}

void Scroll(SteppedRun& run, SceneObject& bag, int firstRow) {
    bag.SetActive(true);
    Ref<ReusableScrollRect> list = bag.Find<ReusableScrollRect>();
    // Each round starts from the same row again, wherever the round before has ended, so all
    // rounds scroll over the same stretch.
    list->MoveToScroll(firstRow);
    for (int frame = 0; frame < Frames; ++frame) {
        // The content is moved directly, without a drag or inertia, so the distance in a frame is
        // exact.
        list->Content()->SetAnchoredPosition(list->Content()->AnchoredPosition() + Vector2{0, Speed});
        run.Step();
    }
    bag.SetActive(false);
}

}

int main() {
    Device device;
    Input input;
    PointerEvents pointers;
    Content content("demo/content", "client/resources");
    Motion motion;
    CountingDevice graphics;
    WorldDrawing world;
    Interface interface;
    GamePlayer::Replaced<SamplePlayer> player;
    SteppedRun run;
    StartSampleInterface(run);

    Ref<SceneObject> longBag = MakeBag(10'000);
    Ref<SceneObject> shortBag = MakeBag(100);
    std::printf("%d frames each\n", Frames);
    // Both bags are built before this, so filling them is not timed. The long one starts at row
    // 9000, with many rows before it as well as behind.
    bench::Compare(
        "list-10000-against-100", [&] { Scroll(run, *longBag, 9000); }, [&] { Scroll(run, *shortBag, 0); }, 20);
}
