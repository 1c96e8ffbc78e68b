// Windows that open when the server has told what they show.

#include "client/features/attendance/AttendanceCheckContents.h"
#include "client/features/attendance/UIAttendance90Popup.h"
#include "client/features/shop/NpcShopContents.h"
#include "client/features/shop/UIWindowShop.h"
#include "client/features/storage/StorageContents.h"
#include "client/features/storage/UIWindowStorage.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using LateWindowTest = PlayWorld;

TEST_F(LateWindowTest, NoneCoversTheScreenOfTheDead) {
    constexpr int32_t Grocer = 2002;
    constexpr int32_t Groceries = 1;
    auto isOpen = [] {
        UIManager& ui = UIManager::Instance();
        return ui.GetActiveUI<UIWindowShop>() || ui.GetActiveUI<UIWindowStorage>() ||
               ui.GetActiveUI<UIAttendance90Popup>();
    };
    auto ask = [] {
        StorageContents::Instance().ReqStorageInfo();
        NpcShopContents::Instance().ReqNpcShopInfo(FindByRow(Grocer)->zId, Groceries);
        AttendanceCheckContents::ReqAllSystemReward();
    };
    servers->network.delay = 0.8;
    ask();
    Die();
    Me().Await("btn_respawn");
    Me().Wait(2);
    EXPECT_FALSE(isOpen());
}

}
}
