/*
 * Shows one line of text between an opening and a closing clip and then closes the popup. UiShow
 * fills in the text and starts ShowForAWhile, which keeps the remaining time up to date.
 * UiShow_FromSystemMessageTable takes the text from a table row and passes it on to UiShow. The
 * subclasses choose the prefab, the rounding and whether the chat is told.
 */
#include "client/features/bosses/UIBossMessagePopup.h"

#include <algorithm>
#include <cmath>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderSystemMessage.h"
#include "client/features/chat/ChatManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Clock.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {

REGISTER_KIND(UIHiddenBossMessagePopup, "UI/HiddenBoss/UIHiddenBossMessagePopup.prefab");
REGISTER_KIND(UIPunitiveMessagePopup, "UI/Punitive/UIPunitiveMessagePopup.prefab");

void UIBossMessagePopup::UiShow(std::string_view text, TimeSpan remainTime, bool displayRemainTime) {
    SetText("message_text", text);
    // The time is first written after the opening clip, so an older one must not be seen until
    // then.
    SetText("remaintime_text", "");
    SetActive("remaintime_bg", displayRemainTime);
    StartRoutine(_showing, ShowForAWhile(remainTime.TotalSeconds()));
}

void UIBossMessagePopup::UiShow_FromSystemMessageTable(int systemMessageTableID, int32_t value) {
    constexpr int DisplaySeconds = 3;
    Row<SystemMessageData> row = DataManager::Get<LoaderSystemMessage>().GetMessage(systemMessageTableID);
    if (!row) return Close();
    std::string text = Localization::Format(row->ExpressMessage.Value(), value);
    UiShow(text, TimeSpan::FromSeconds(DisplaySeconds), false);
    if (row->ChatMessage && TellsChat()) ChatManager::Instance().AddCustomSystemMessage(text);
}

void UIBossMessagePopup::Init() {
    _player = Element<ClipPlayer>("ani_message");
}

Routine UIBossMessagePopup::ShowForAWhile(double seconds) {
    co_await Play("MessageComes");
    double elapsed = 0;
    // Runs at least once, so a time of 0 or less still shows 0 for a frame. With 2.4 seconds left,
    // rounding up shows 3 and truncating shows 2.
    do {
        elapsed += Clock::FrameTime();
        double left = std::max(seconds - elapsed, 0.0);
        SetText("remaintime_text", UIUtil::GetTimeString(RoundsUp() ? std::ceil(left) : std::trunc(left)));
        co_await NextFrame();
    } while (elapsed < seconds);
    co_await Play("MessageGoes");
    Close();
}

While UIBossMessagePopup::Play(std::string_view clip) {
    _player->Stop();
    _player->Play(clip);
    // Also ends the wait if the clip player is gone.
    return While([player = _player] { return player && player->IsPlaying(); });
}

}
