/*
 * Turns game events into toasts, popups and notices for `_messageManager`, and guards the way into
 * the cash store. Texts come from the caller, from localization keys or from rows of the data
 * tables. While there is no message manager a toast or popup is dropped, though a notice still
 * reaches the chat. CheckStoreOpen builds on CheckOpen, and the purchase popup asks it again when
 * the player agrees.
 */
#include <algorithm>

#include "client/core/BlockContents.h"
#include "client/core/CurrencyHelper.h"
#include "client/core/text/Localization.h"
#include "client/core/text/StringExtension.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/presentation/LoaderPacketMessage.h"
#include "client/data/loaders/presentation/LoaderSystemMessage.h"
#include "client/data/loaders/quest/LoaderTutorialData.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"

namespace vanta {

namespace {

// Rows of the table of system messages.
constexpr int NotEnoughGold = 311;
constexpr int ItemGained = 2101;
constexpr int ItemUsed = 2102;
constexpr int ItemsGained = 2139;

// The group of the tutorial's missions that has the player buy something in the cash store.
constexpr int StoreLesson = 1020;

std::string ColoredName(const ItemData& item) {
    return StringExtension::Color(Localization::Get(item.ItemName),
                                  "#" + UIUtil::GetItemGradeColorString(item.ItemRank));
}

}

void UIManager::ShowSystemMessage(std::string_view msg) {
    if (_messageManager) _messageManager->ShowSystemMessage(std::string(msg));
}

void UIManager::ShowSystemMessageLocalized(std::string_view localKey) {
    ShowSystemMessage(Localization::Get(localKey));
}

// A missing row is itself reported as a toast that names the index, and the format arguments are
// dropped in that case.
void UIManager::ShowSystemMessage(int idx, std::vector<std::string> formatArgs) {
    if (!_messageManager) return;
    Row<SystemMessageData> row = DataManager::Get<LoaderSystemMessage>().GetMessage(idx);
    if (!row) return ShowSystemMessage(Format("SystemMessage 데이터가 없습니다. index - {0}", idx));
    _messageManager->ShowSystemMessage(*row, std::move(formatArgs));
}

void UIManager::ShowPopup(MessageManager::Request param) {
    if (_messageManager) _messageManager->ShowPopup(std::move(param));
}

void UIManager::ShowOKPopup(std::string title, std::string body, std::string ok, Action okCallback) {
    ShowPopup(PopupOKParam{std::move(title), std::move(body), std::move(ok), std::move(okCallback)});
}

void UIManager::ShowNotice(std::string_view msg) {
    if (_messageManager) _messageManager->ShowNotice(std::string(msg));
    // The chat gets the notice even when there is no message manager to show it.
    GameChat::Get().AddNotifyMessage(msg);
}

void UIManager::SetAODMessage(std::string_view msg) {
    if (_messageManager) _messageManager->SetAODMessage(std::string(msg));
}

void UIManager::DisableAOD() {
    if (_messageManager) _messageManager->DisableAOD();
}

// Looks the code up in the packet table and falls back to the bare number. `toastOrPopup` matters
// for that fallback alone: a code with a translated text is shown as a toast either way.
void UIManager::ShowPacketResultMessage(ePacketCommonResult result, bool toastOrPopup) {
    if (result == ePacketCommonResult::Success) return;
    int code = static_cast<int>(result);
    if (Row<PacketMessageData> row = DataManager::Get<LoaderPacketMessage>().GetPacketMessageData(code)) {
        std::string text = Localization::Get(row->localizeKey);
        // A text equal to its own key counts as untranslated, so the player sees a number, such as
        // `ErrorCode : 17`, and not the key.
        if (text != row->localizeKey.Value()) return ShowSystemMessage(text);
    }
    std::string text = Format("ErrorCode : {0}", code);
    toastOrPopup ? ShowSystemMessage(text) : ShowOKPopup({}, text);
}

void UIManager::ShowItemGetMessage(const ItemData& data, int64_t count) {
    // A count of 1, 0 or less takes the wording without a number; from 2 on the count goes in as
    // the second argument.
    if (count < 2) return ShowSystemMessage(ItemGained, {ColoredName(data)});
    ShowSystemMessage(ItemsGained, {ColoredName(data), std::to_string(count)});
}

void UIManager::ShowUseItemMessage(const ItemData& data) {
    ShowSystemMessage(ItemUsed, {ColoredName(data)});
}

void UIManager::ShowCashReqPopup(int64_t amount, Action extraActionOnYes, CashReqTexts texts) {
    PopupCurrencyParam param{{texts.title, texts.body, texts.yes, texts.no}};
    param.currencyItemId = ClientConst::DIA_ITEMID;
    param.currencyInfo = texts.currencyInfo;
    // The popup gets what is still missing, not the price: with 300 asked and 120 owned it is 180,
    // and with 500 owned it is 0 instead of -200.
    param.amount = std::max<int64_t>(0, amount - CurrencyHelper::Currency().Cash);
    param.canInteractNotEnough = true;
    // The caller's action runs first, so the store is judged by the state it leaves behind. A
    // store that is already shown skips CheckStoreOpen, and with it the toast of a refusal.
    param.onYes = [this, extraActionOnYes = std::move(extraActionOnYes)] {
        if (extraActionOnYes) extraActionOnYes();
        if (GameStore::Get().IsShown() || CheckStoreOpen()) ShowStoreCurrencies();
    };
    ShowPopup(std::move(param));
}

void UIManager::ShowCashReqPopup(int64_t amount, Action extraActionOnYes) {
    ShowCashReqPopup(amount, std::move(extraActionOnYes), {});
}

void UIManager::ShowGoldReqPopup() {
    ShowSystemMessage(NotEnoughGold);
}

// Not a silent query: a refusal also shows a toast, so ask once for each attempt of the player.
bool UIManager::CheckOpen(eContentsType type) {
    bool isOpen = BlockContents::Instance().IsOpen(type);
    if (!isOpen) ShowSystemMessageLocalized("UIPK_BlockContents");
    return isOpen;
}

// The content must be open first, then the store lesson must be passed. The toast names the lesson
// for the player's own class; without a row for that class the answer is still no, but nothing is
// shown.
bool UIManager::CheckStoreOpen() {
    if (!CheckOpen(eContentsType::BMStore)) return false;
    if (GameTutorial::Get().HasPassedMinimumTutorial(StoreLesson)) return true;
    eCharacterClass own = GamePlayer::Get().CharacterClass();
    if (Row<TutorialData> lesson = DataManager::Get<LoaderTutorialData>().GetTutorialData(StoreLesson, own)) {
        ShowSystemMessage(
            Localization::Format("SystemMessage_BMStore_Tutorial", Localization::Get(lesson->TutorialTitle)));
    }
    return false;
}

void UIManager::ShowStoreCurrencies() {
    // With the store on show, closing popups is enough; the wider call would take screens and
    // widgets too.
    GameStore::Get().IsShown() ? ClosePopupUI() : CloseScreenAndWidgetAndPopup();
    GameStore::Get().ShowCurrencies();
}

void UIManager::PrintException(std::string_view title, std::string_view message) {
    if (!_messageManager) return;
    _messageManager->ShowFailure(
        PopupYesNoParam{.title = std::string(title),
                        .body = Format("프로그래머에게 알려주세요\n\n{0}\n{1}", title, message),
                        .yes = "확인",
                        .no = "닫기",
                        .canTouchBackground = true});
}

void UIManager::DeleteHUD() {
    if (!_initialized) return;
    GameHUD::Get().DeleteQuickslots();
    // Collect hands over a finished list of ids, because DeleteUI removes entries from the
    // dictionary that Collect walks.
    for (int id : Collect([](const UIBase& window) { return window.GetDrawType() == eUIDrawType::HUD; })) DeleteUI(id);
}

void UIManager::AddLevelUpEffect() {
    if (GamePlayer::Get().Character()) GamePlayer::Get().PlayEffect(ClientConst::LEVELUP_COMMON_EFFECT_ID);
}

}
