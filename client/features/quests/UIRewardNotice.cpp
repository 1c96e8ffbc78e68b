/*
 * Shows a title with a row of rewards, keeps the close button hidden until that row has appeared,
 * then lets the clip run out. Both ways to the end go through OnBtnClose, which hands the stored
 * lock type and value to the unlock popup.
 */
#include "client/features/quests/UIRewardNotice.h"

#include <algorithm>
#include <utility>

#include "client/core/CommonContents.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {
namespace {

constexpr size_t MostRewardsOfNotice = 10;

}

void UIRewardNotice::OnBtnClose() {
    Close();
    CommonContents::Instance().ShowContentsUnLockPopup(_lockType, _lockTypeValue);
}

void UIRewardNotice::Init() {
    SetButtonClickHandler("btn_close", [this] { OnBtnClose(); }, eUISoundType::closeBtnClick);
    _rewards.emplace(Element("obj_rewards"));
}

void UIRewardNotice::ShowRewards(std::string_view title, ItemUtil::Items rewards, eUILockType lockType,
                                 int lockTypeValue) {
    _lockType = lockType;
    _lockTypeValue = lockTypeValue;
    SetText("txt_title", title);
    // Only cuts: 14 rewards become 10, while 3 stay 3, as growing the list would add blank ones.
    rewards.resize(std::min(rewards.size(), MostRewardsOfNotice));
    _rewards->Show(std::move(rewards));
    StartRoutine(_showing, ShowForAWhile());
}

Routine UIRewardNotice::ShowForAWhile() {
    SetActive("btn_close", false);
    co_await _rewards->WaitForShown();
    SetActive("btn_close", true);
    PlayAni();
    co_await While([player = Object().Get<ClipPlayer>()] { return player && player->IsPlaying(); });
    OnBtnClose();
}

}
