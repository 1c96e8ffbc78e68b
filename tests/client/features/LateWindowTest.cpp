// Windows that open when the server has told what they show.

#include "client/features/attendance/AttendanceCheckContents.h"
#include "client/features/attendance/UIAttendance90Popup.h"
#include "client/features/inventory/UIPopupInventoryextend.h"
#include "client/features/mail/MailWindow.h"
#include "client/features/shop/NpcShopContents.h"
#include "client/features/shop/UIWindowShop.h"
#include "client/features/storage/StorageContents.h"
#include "client/features/storage/UIWindowStorage.h"
#include "engine/content/ContentFaults.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class LateWindowTest : public PlayWorld {
protected:
    static bool IsOpen() { return Shown<UIWindowShop>() || Shown<UIWindowStorage>() || Shown<UIAttendance90Popup>(); }
    void AskOnASlowNetwork() {
        constexpr int32_t Grocer = 2002;
        constexpr int32_t Groceries = 1;
        servers->network.delay = 0.8;
        StorageContents::Instance().ReqStorageInfo();
        NpcShopContents::Instance().ReqNpcShopInfo(FindByRow(Grocer)->zId, Groceries);
        AttendanceCheckContents::ReqAllSystemReward();
    }
};

TEST_F(LateWindowTest, NoneCoversTheScreenOfTheDead) {
    AskOnASlowNetwork();
    Die();
    Me().Await("btn_respawn");
    Me().Wait(2);
    EXPECT_FALSE(IsOpen());
}

TEST_F(LateWindowTest, NoneTakesThePlaceOfWhatThePlayerHasOpenedMeanwhile) {
    AskOnASlowNetwork();
    UIManager::Instance().ShowUI<MailWindow>();
    // A small window is still on its way.
    game->content.Faults().Hold("UI/Inventory/UIPopupInventoryextend");
    UIManager::Instance().ShowUI<UIPopupInventoryextend>(nullptr);
    Me().Wait(3);
    EXPECT_TRUE(Shown<MailWindow>());
    EXPECT_FALSE(IsOpen());
}

}
}
