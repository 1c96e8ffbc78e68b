// The guides that missions name, pressed through by their touch areas alone.

#include <gmock/gmock.h>

#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/bmstore/UIPopupBMStoreBuy.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/features/crafting/UIScreenCraft.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/pets/PetContents.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quests/UIScreenQuestTalkPortrait.h"
#include "client/features/quickslots/UIQuickslot.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/tutorial/DragTutorialComponent.h"
#include "client/features/tutorial/LockTutorials.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/UIManager.h"
#include "demo/server/Goods.h"
#include "demo/server/Pets.h"
#include "engine/base/Format.h"
#include "tests/client/player/PlayWorld.h"
#include "tests/client/ui/UIWorld.h"

namespace vanta {
namespace {

// Plays guides through as a player would, touching only the areas they point at, and then checks
// the game's state for what the lesson should have achieved. Learn is the core: it hands out an
// item, opens the guide for a mission and works through its scenes until the guide is gone. Open
// alone serves the tests that skip a guide or look at what its appearance does. The bubble test at
// the end is separate and checks layout only.
class LessonsTest : public PlayWorld {
protected:
    // Mission ids, which are handed to the guide through SetID.
    enum {
        Weapon = 10031,
        Tonic = 10041,
        Book = 10106,
        Companion = 10200,
        Shirt = 10220,
        Pet = 10230,
        Village = 10331
    };

    LessonsTest() : PlayWorld("fighters") {}

    static Rect AreaOf(const Rectangle& element) {
        // Built from two opposite corners: (10, 20) and (110, 60) give a rectangle at (10, 20),
        // 100 wide and 40 high.
        std::array<Vector3, 4> corners = element.Corners();
        return {corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
    }
    // What the player could not read for the button that ends the guide.
    static std::string NumberBehindExit() {
        // The exit button has to be showing, so this may be called only while a guide is open.
        Rect exit = AreaOf(*SceneObject::FindActive("btn_skip")->Get<Rectangle>());
        UIManager& ui = UIManager::Instance();
        for (eUIDrawType type : {eUIDrawType::HUD, eUIDrawType::Widget, eUIDrawType::Screen, eUIDrawType::Popup}) {
            if (!ui.IsShowingCanvas(type)) continue;
            for (const Ref<Label>& label : ui.GetCanvas(type)->FindAll<Label>()) {
                Rect hidden = AreaOf(label->Element()).Common(exit);
                bool isNumber = label->Text().find_first_of("0123456789") != std::string::npos;
                // The overlap needs both width and height, so labels that merely touch the
                // button's edge do not count. An empty return means that no number is covered.
                if (isNumber && hidden.width > 0 && hidden.height > 0) return label->Text();
            }
        }
        return "";
    }

    // The returned reference turns false once the guide is destroyed, which is how Learn notices
    // the end.
    template <class T>
    Ref<T> Open(int32_t mission) {
        Ref<T> guide = UIManager::Instance().CreateUI<T>();
        guide->SetID(mission);
        Me().Wait(0.3);
        return guide;
    }

    // Expects the step numbers to grow from scene to scene: the wait ends when the step is higher
    // or the guide is gone. A guide that repeats a scene would leave it waiting.
    template <class T>
    void Learn(int32_t mission, int32_t item) {
        demo::Goods(ServerPlayer()).Give(item, 3);
        Me().Wait(0.3);
        Ref<T> guide = Open<T>(mission);
        while (guide) {
            int step = guide->CurrentScene()->Step;
            std::string touch = Format("scene{0}_touch", step);
            Me().Await(touch);
            Me().Wait(0.3);
            EXPECT_EQ(NumberBehindExit(), "") << ComponentKind::Of<T>().Address() << ", " << step;
            // The scene's own component decides the gesture: areas with this one want a drag, the
            // others a tap.
            if (SceneObject::FindActive(touch)->Get<DragTutorialComponent>()) {
                Me().Drag(touch, {0, -40});
            } else {
                Me().Tap(touch);
            }
            Me().Await("the next scene", [&] { return !guide || guide->CurrentScene()->Step > step; });
        }
        Me().Wait(0.5);
    }
};

TEST_F(LessonsTest, WhoPressesWhatTheyShowHasLearnedIt) {
    constexpr int32_t GuardsSword = 131, TonicOfVigour = 405, SkillBook = 439;
    Learn<LockTutorialEquipItem>(Weapon, GuardsSword);
    EXPECT_TRUE(InventoryManager::Instance().GetItemsByItemID(GuardsSword).at(0)->IsEquipedItem());

    Learn<LockTutorialUseBuff>(Tonic, TonicOfVigour);
    Ref<UIQuickslot> slot = UIQuickslotManager::Find()->FindSlot(eQuickSlotEntityType::ConsumeItem, TonicOfVigour);
    ASSERT_TRUE(slot);
    EXPECT_TRUE(slot->IsAuto());

    Learn<LockTutorialSkill>(Book, SkillBook);
    EXPECT_TRUE(UIQuickslotManager::Find()->FindSlot(0)->IsAuto());
    // A finished guide must not leave automatic play paused.
    EXPECT_FALSE(Controller().AutoPlay().IsPauseAutoPlay());
}

TEST_F(LessonsTest, TheyWaitForTheServer) {
    constexpr int32_t TonicOfVigour = 405, SkillBook = 439;
    // Given before the delay is set, so that the bag holds one of each however late Learn's own
    // three arrive.
    for (int32_t item : {TonicOfVigour, SkillBook}) demo::Goods(ServerPlayer()).Give(item, 1);
    Me().Wait(0.3);
    servers->network.delay = 1;
    Learn<LockTutorialUseBuff>(Tonic, TonicOfVigour);
    Learn<LockTutorialSkill>(Book, SkillBook);
    // Lets the delayed replies to the last steps come in before anything is counted.
    Me().Wait(2);
    // One given here and three by Learn make four, less the one that was used.
    EXPECT_EQ(InventoryManager::Instance().GetItemStackCount(TonicOfVigour), 3) << "it has drunk one";
    UIQuickslotManager& slots = *UIQuickslotManager::Find();
    Ref<UIQuickslot> tonic = slots.FindSlot(eQuickSlotEntityType::ConsumeItem, TonicOfVigour);
    EXPECT_TRUE(tonic && tonic->IsAuto());
    EXPECT_TRUE(slots.FindSlot(0)->IsAuto());
}

TEST_F(LessonsTest, ALockedBookStaysWhereItIs) {
    constexpr int32_t SkillBook = 439;
    demo::Goods(ServerPlayer()).Give(SkillBook, 1);
    Me().Wait(0.3);
    // Locked before Learn adds three more, so the guide meets a bag that holds both a locked book
    // and free ones.
    InventoryManager::ItemLock(InventoryManager::Instance().GetItemsByItemID(SkillBook).at(0), true);
    Me().Wait(0.3);
    Learn<LockTutorialSkill>(Book, SkillBook);
    EXPECT_TRUE(UIQuickslotManager::Find()->FindSlot(0)->IsAuto());
}

TEST_F(LessonsTest, NobodySpeaksOfAQuestMeanwhile) {
    auto isTalking = [] { return UIManager::Instance().GetActiveUI<UIScreenQuestTalkPortrait>() != nullptr; };
    QuestManager::Instance().CheatQuestPortrait(21);
    // The talk must really be up first, or its absence below would prove nothing.
    Me().Await("the talk", isTalking);
    Open<LockTutorialEquipItem>(Weapon);
    EXPECT_FALSE(isTalking());
}

TEST_F(LessonsTest, TheStoreSellsWhatItsLessonPointsAt) {
    constexpr int32_t Gold = 1, Product = 12;
    demo::Goods(ServerPlayer()).Give(Gold, 1000);
    // Learn has to give some item, and here more gold does no harm: 1000 + 3.
    Learn<LockTutorialShopBuyItem>(Companion, Gold);
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIWindowBMStore>());
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIPopupBMStoreBuy>());
    EXPECT_EQ(BMStoreContents::Instance().GetSalesCountForProduct(Product), 1);
}

TEST_F(LessonsTest, TheLessonInCraftingEndsWithAShirt) {
    constexpr int32_t Hide = 501, Herb = 503, LinenShirt = 206;
    // The recipe needs herbs besides the hides that Learn hands out.
    demo::Goods(ServerPlayer()).Give(Herb, 2);
    Learn<LockTutorialItemCraft>(Shirt, Hide);
    EXPECT_EQ(InventoryManager::Instance().GetItemsByItemID(LinenShirt).size(), 1u);
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIScreenCraft>());
}

TEST_F(LessonsTest, TheLessonInPetsSummonsOne) {
    constexpr int32_t MeadowSlime = 11001, CallScroll = 721;
    demo::Pets(ServerPlayer()).Add(MeadowSlime);
    Learn<LockTutorialSummonPet>(Pet, CallScroll);
    EXPECT_EQ(PetContents::CurrentPetID(), MeadowSlime);
}

TEST_F(LessonsTest, ACraftThatIsRefusedEndsItsLesson) {
    // The herbs are missing.
    Learn<LockTutorialItemCraft>(Shirt, 501);
    // Learn returning at all shows that the guide did not wait for a shirt. Unlike after a
    // success, the crafting screen stays open.
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIScreenCraft>());
}

TEST_F(LessonsTest, OneThatIsSkippedGivesBackWhatItHasTaken) {
    // Set to the opposite of what the guide needs, so that both its change and the return to the
    // player's own choice are visible.
    VantaOptions::control.PadMove = false;
    Open<LockTutorialBasic>(10010);
    EXPECT_TRUE(VantaOptions::control.PadMove);
    Me().Tap("btn_skip");
    EXPECT_FALSE(VantaOptions::control.PadMove);

    // This guide is left at its first scene, and must release both automatic play and movement.
    Open<LockTutorialZoneMove>(Village);
    Me().Tap("btn_skip");
    EXPECT_FALSE(Controller().AutoPlay().IsPauseAutoPlay());
    EXPECT_TRUE(Controller().EnableMoveInput);
}

using BubbleTest = UIWorld;

// The bubble prefers the left side, but beside a highlight at the left edge there is no room for
// its 480 units, so it has to go elsewhere. The anchors cover two corners, an edge and the middle.
TEST_F(BubbleTest, ItStaysOnTheScreenAndBesideWhatItExplains) {
    Show(R"(root Rectangle anchor=Fill
  highlight Rectangle size=100,100
    bubble TutorialBubble size=480,140 side=Left)");
    Ref<Rectangle> highlight = SceneObject::FindActive("highlight")->Get<Rectangle>();
    for (Anchor anchor : {Anchor::TopLeft, Anchor::Left, Anchor::BottomRight, Anchor::Center}) {
        highlight->SetAnchor(anchor);
        Settle();
        Rect bubble = OnScreen("bubble");
        EXPECT_EQ(bubble.Common(OnScreen("highlight")).width, 0);
        // The part shared with the safe area equals the bubble only if no piece of it sticks out.
        EXPECT_EQ(bubble.Common(device.screen.safeArea), bubble);
    }
}

}
}
