/*
 * Lets the guild's crest be previewed and changed. The category toggles set _view, the grid sets
 * _tempCrestId, and both feed UpdateCardList and ShowConfirm. Nothing is changed locally on
 * confirming: the action is sent, and the window leaves when a successful reply for a crest change
 * arrives. While it is open, guild updates refresh the cards and the button, since what the guild
 * may use and wears can both change.
 */
#include "client/features/guild/joining/UIGuildCrestOptionWindow.h"

#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/joining/CrestGrid.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UIGuildCrestOptionWindow, "UI/Guild/UIGuildCrestOptionWindow.prefab");

void UIGuildCrestOptionWindow::Init() {
    IsUseBackButton = true;
    struct {
        std::string_view toggle;
        eView view;
    } tabs[] = {{"tgl_category_basic", eView::Basics},
                {"tgl_category_weely", eView::Weekperiod},
                {"tgl_category_special", eView::Special}};
    for (const auto& tab : tabs) {
        SetToggleChangeHandler(tab.toggle, [this, view = tab.view](bool isOn) {
            // The toggle that goes off also calls this, and without the test the list would be
            // rebuilt for the view being left.
            if (!isOn) return;
            _view = view;
            UpdateCardList();
        });
    }
    SetButtonClickHandler("ConfirmBut", [this] { OnBtnConfirm(); });
    SetButtonClickHandler("BackBut", GuildManager::OpenWindow);
    Element<CrestGrid>("obj_crestgrid")->onCrestSelect = [this](int crestId) { OnCrestSelect(crestId); };
}

void UIGuildCrestOptionWindow::OnShow() {
    SetTopBar();
    GuildManager& guild = GuildManager::Instance();
    ListenWhileShown(guild.CloseHandler, [this] { Close(); });
    ListenWhileShown(guild.OnMyGuildUpdate, [this] {
        // The guild may have earned one.
        UpdateCardList();
        ShowConfirm();
    });
    ListenWhileShown(guild.OnGuildAction, [](const SC_GuildAction& reply) {
        bool isDone = reply.result == ePacketCommonResult::Success;
        // The event carries replies to every kind of guild action, so the type is compared as well
        // as the result.
        if (isDone && reply.type == eGuildActionType::CrestChange) GuildManager::OpenWindow();
    });
    SetText("txt_guild_name", PlainText(guild.GetMyGuild().name));
    // Each show starts from the crest the guild wears, dropping a choice that was not confirmed.
    // It comes before UpdateCardList, which marks _tempCrestId in the grid.
    OnCrestSelect(guild.GetMyGuild().crestId);
    UpdateCardList();
}

void UIGuildCrestOptionWindow::OnStackBackBtn(BackButton& back) {
    back = {false, false};
    GuildManager::OpenWindow();
}

void UIGuildCrestOptionWindow::UpdateCardList() {
    // Reads the guild afresh on each call, so a new level or ranking unlocks cards without
    // reopening the window. The choice is passed along and survives a change of category.
    Element<CrestGrid>("obj_crestgrid")
        ->SetData(DataManager::Get<LoaderGuildCrest>().GetGuildCrestList(_view), _tempCrestId,
                  GuildManager::Instance().GetMyGuild());
}

void UIGuildCrestOptionWindow::OnCrestSelect(int crestId) {
    _tempCrestId = crestId;
    Element<DynamicIcon>("CurrentCrest")->ShowIcon(DataManager::Get<LoaderGuildCrest>().GetIconId(crestId));
    ShowConfirm();
}

void UIGuildCrestOptionWindow::ShowConfirm() {
    // Nothing to confirm while the choice equals the worn crest. With crest 4 worn, choosing 7
    // enables the button; once an update reports 7 as worn, it is disabled again.
    UIUtil::Interactable(Element<Button>("ConfirmBut"), _tempCrestId != GuildManager::Instance().GetMyGuild().crestId);
}

void UIGuildCrestOptionWindow::OnBtnConfirm() const {
    GuildManager::SendGuildAction(eGuildActionType::CrestChange,
                                  {{.type = eGuildParamType::CrestId, .value = _tempCrestId}});
}

}
