/*
 * Shows five kinds of message, each on its own line with its own routine: toasts, a moving notice,
 * ads, events and zone names. Toasts wait in a queue here, which UpdateToastMessage empties.
 * Notices, ads and events report their end through a handler instead, and whoever set it can
 * supply the next one. OnShow clears the lines and starts the toast loop.
 */
#include "client/ui/popups/UISystemMessage.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/ui/UIManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UISystemMessage, "UI/Popup/UISystemMessage.prefab");

namespace {

// When this many are waiting, further toasts are dropped.
constexpr size_t MostToastsWaiting = 51;
// In seconds.
constexpr float ToastEntry = 0.3f;
constexpr float ToastFade = 0.4f;
constexpr float EventFade = 0.25f;
// How long the ad line stays hidden between two ads, so that the next is seen as a new one.
constexpr float AdBlink = 0.05f;
// In units a second.
constexpr float NoticeMoveSpeed = 100;
constexpr int EventSound = 100052;

float ToastSeconds() {
    return UISystemMessage::DisplaySeconds("ToastMessageTime", 3);
}

float EventSeconds() {
    return UISystemMessage::DisplaySeconds("EventMessageTime", 3);
}

Routine Fade(Ref<FadeGroup> group, float from, float to, float seconds) {
    for (float time = 0; time < seconds; time += Clock::FrameTime()) {
        group->SetAlpha(Lerp(from, to, time / seconds));
        co_await NextFrame();
    }
    // The loop ends without drawing the last step, so the end value is set here. With 0 seconds
    // this is all that happens.
    group->SetAlpha(to);
}

}

void UISystemMessage::ShowToastMessage(std::string msg) {
    if (_toastRunning.size() >= MostToastsWaiting) return;
    SetActive("obj_mid", true);
    _toastRunning.push_back(std::move(msg));
}

void UISystemMessage::OnNoticeStart() {
    StartRoutine(_noticeFadeCo, Fade(Element<FadeGroup>("canvas_notice"), 0, 1, 1));
}

void UISystemMessage::DisplayNotice(std::string_view msg) {
    SetActive("canvas_notice", true);
    Ref<Label> text = Element<Label>("txt_notice");
    text->SetText(msg);
    float width = text->PreferredWidth();
    float halfMask = Element<Rectangle>("mask")->Width() / 2;
    // Its left end, from the middle of the band.
    Rectangle& place = text->Element();
    place.SetSize(Axis::Horizontal, width);
    // Starts 200 units beyond the right edge of the mask and ends when the whole text has left on
    // the other side. With a mask of 800 and a text of 500 it goes from 600 to -900, which takes
    // 15 seconds.
    place.SetAnchoredPosition({halfMask + 200, place.AnchoredPosition().y});
    StartRoutine(_noticeMoveCo, MoveNotice(text, -halfMask - width));
}

void UISystemMessage::OnAllNoticeEnd() {
    StartRoutine(_noticeFadeCo, EndNotices());
}

void UISystemMessage::ShowAdMessage(std::string_view msg) {
    SetText("txt_top", msg);
    StartRoutine(_showAdCo, HoldAd());
}

void UISystemMessage::ShowEventMessage(std::string_view msg) {
    SetText("txt_event", msg);
    UIBaseFunction::PlayUISound(EventSound);
    StartRoutine(_eventCo, HoldEvent());
}

void UISystemMessage::ShowZoneOrAreaEnterMessage(std::string_view name) {
    SetText("txt_zone", name);
    StartRoutine(_zoneCo, HoldZone());
}

// Reads the time from the constants at each call and uses the given one if there is no such row. A
// row with 0 counts as 0.
float UISystemMessage::DisplaySeconds(std::string_view constant, float otherwise) {
    Row<ConstantConfig> row = DataManager::Get<LoaderConstantConfig>().GetConstantCofigData(constant);
    return row ? static_cast<float>(row->Value1) : otherwise;
}

void UISystemMessage::OnShow() {
    for (const char* line : {"canvas_notice", "obj_top", "obj_toast1", "obj_toast2", "obj_zone"}) {
        SetActive(line, false);
    }
    _isADDisplaying = false;
    // Also calls the event handler, so an event that has been waiting can begin now.
    ClearEventMessage();
    StartRoutine(UpdateToastMessage());
}

Routine UISystemMessage::UpdateToastMessage() {
    while (true) {
        co_await Seconds(0.1f);
        if (_toastRunning.empty()) continue;
        while (_toastLine2.Running()) co_await NextFrame();
        std::string msg = TakeFirst(_toastRunning);
        if (_toastLine1.Running()) {
            StartRoutine(_toastLine2, EnterToast(std::move(msg)));
        } else {
            StartRoutine(_toastLine1, HoldToast(std::move(msg), ToastSeconds()));
        }
    }
}

Ref<FadeGroup> UISystemMessage::ShowToastLine(int number, std::string_view msg) {
    SetText(Format("txt_toast{0}", number), msg);
    Ref<FadeGroup> line = Element<FadeGroup>(Format("obj_toast{0}", number));
    // The fade has left the line nearly transparent.
    line->SetAlpha(1);
    line->Object().SetActive(true);
    return line;
}

Routine UISystemMessage::HoldToast(std::string msg, float seconds) {
    Ref<FadeGroup> line = ShowToastLine(1, msg);
    co_await Seconds(seconds);
    for (float share = 0; share < 1; share += Clock::FrameTime() / ToastFade) {
        // Drops to half at once and eases out from there: 0.25 after 0.2 seconds, gone after 0.4.
        line->SetAlpha(Lerp(0.5f, 0.0f, SmoothStep(share)));
        co_await NextFrame();
    }
    line->Object().SetActive(false);
}

Routine UISystemMessage::EnterToast(std::string msg) {
    Ref<FadeGroup> line = ShowToastLine(2, msg);
    co_await Seconds(ToastEntry);
    StartRoutine(_toastLine1, HoldToast(msg, ToastSeconds() - ToastEntry));
    line->Object().SetActive(false);
}

Routine UISystemMessage::MoveNotice(Ref<Label> text, float end) {
    for (Vector2 at = text->Element().AnchoredPosition(); at.x > end; at.x -= NoticeMoveSpeed * Clock::FrameTime()) {
        text->Element().SetAnchoredPosition(at);
        co_await NextFrame();
    }
    // Runs once the text is out of sight, so the handler can show the next notice on the same
    // label.
    if (NextNoticeHandler) NextNoticeHandler();
}

Routine UISystemMessage::EndNotices() {
    co_await Fade(Element<FadeGroup>("canvas_notice"), 1, 0, 1);
    SetActive("canvas_notice", false);
}

Routine UISystemMessage::HoldAd() {
    _isADDisplaying = true;
    SetActive("obj_top", true);
    co_await Seconds(DisplaySeconds("AdMessageTime", 3));
    SetActive("obj_top", false);
    co_await Seconds(AdBlink);
    // Cleared before the handler is called, so that the handler finds the line free.
    _isADDisplaying = false;
    if (NextADHandler) NextADHandler();
}

Routine UISystemMessage::HoldEvent() {
    _isEventDisplaying = true;
    SetActive("obj_event", true);
    // The fades come on top of the display time: with the default of 3 seconds an event takes 3.5.
    co_await Fade(Element<FadeGroup>("obj_event"), 0, 1, EventFade);
    co_await Seconds(EventSeconds());
    co_await Fade(Element<FadeGroup>("obj_event"), 1, 0, EventFade);
    ClearEventMessage();
}

void UISystemMessage::ClearEventMessage() {
    SetActive("obj_event", false);
    // As with ads, the line is marked free before the handler may fill it again.
    _isEventDisplaying = false;
    if (NextEventHandler) NextEventHandler();
}

// It names what the player sees behind it, and so is covered with the world when a screen opens, or a window in the
// middle, such as the character sheet.
Routine UISystemMessage::HoldZone() {
    // Hidden first, so that a new name counts as newly shown below and plays its animation even if
    // another was still on.
    SetActive("obj_zone", false);
    // Time runs on while the name is covered: of 3 seconds, 2 spent behind a window leave 1.
    for (float left = EventSeconds(); left > 0; left -= Clock::FrameTime()) {
        const UIManager& windows = UIManager::Instance();
        bool isShown = !windows.IsScreenOpen() && !windows.IsTaken(eUIPositionType::Center);
        // Plays whenever the name comes into view, also when it returns after having been covered.
        if (isShown && !Element("obj_zone")->IsActive()) {
            SetActive("obj_zone", true);
            UIBaseFunction::PlayAni(Element("obj_zone"));
        }
        SetActive("obj_zone", isShown);
        co_await NextFrame();
    }
    SetActive("obj_zone", false);
}

}
