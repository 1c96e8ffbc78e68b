/*
 * Draws the guild's own page from what GuildManager holds and turns its buttons into popups or
 * guild actions. Init wires the buttons; OnShow subscribes to the manager's events, draws the page
 * through Refresh and asks for the guild ranking, whose answer comes later and goes to
 * ShowRanking. Refresh reads the manager's data anew, so what another player or the server changes
 * appears with the next event. The time left on the hall depends on the clock instead, so a
 * repeating call renews it until OnHide cancels that call.
 */
#include "client/features/guild/tabs/GuildInfoTab.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/data/loaders/guild/LoaderGuildLevel.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/joining/UIGuildCrestOptionWindow.h"
#include "client/features/guild/popups/GuildTexts.h"
#include "client/features/guild/popups/UIGuildBenefitPopup.h"
#include "client/features/guild/popups/UIGuildDonationPopup.h"
#include "client/features/guild/popups/UIGuildOptionsPopup.h"
#include "client/features/guild/tabs/GuildHallTab.h"
#include "client/features/rankings/RankingContents.h"
#include "client/ui/PopupInputParam.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(GuildInfoTab);

namespace {

// Of a notice.
constexpr int MostNoticeBytes = 136;
// Half of MostNoticeBytes: 68 letters of two bytes each fill 136 bytes.
constexpr int MostNoticeLetters = 68;

// Takes no arguments, so that an instance of it can be passed as a click handler by name.
template <class T>
void OpenFromGuild() {
    UIManager::Instance().ShowUI<T>(nullptr);
}

// Refresh hides btn_leave from a master, but that does not reach a question already asked, so the
// rank is checked once more when the answer comes.
void LeaveMyGuild() {
    // The player may have been made master meanwhile.
    if (GuildManager::Instance().AmI_Master()) {
        return UIManager::Instance().ShowSystemMessageLocalized("UI_GuildOut_Message_GuildMasterLeave");
    }
    GuildManager::SendGuildAction(eGuildActionType::Leave);
}

// Nothing is sent from here: only Yes leads to LeaveMyGuild. The penalty in the text is read from
// the options each time the question is asked.
void AskToLeaveGuild() {
    UIManager::Instance().ShowPopup(
        PopupYesNoParam{.title = "OBRANTIX_IVENTORY_BAG_WARNING",
                        .body = Localization::Format("UI_GuildOut_Message_PopUp_Desc_1",
                                                     GuildManager::GetOption(eOptionType::LeavePenalty)),
                        .onYes = LeaveMyGuild});
}

}

void GuildInfoTab::Init() {
    SetButtonClickHandler("BenefitBut", OpenFromGuild<UIGuildBenefitPopup>);
    SetButtonClickHandler("GiveButton", OpenFromGuild<UIGuildDonationPopup>);
    SetButtonClickHandler("CrestOptionsBut", OpenFromGuild<UIGuildCrestOptionWindow>);
    SetButtonClickHandler("setting", OpenFromGuild<UIGuildOptionsPopup>);
    SetButtonClickHandler("NoticeModiBut", [this] { OnBtnNoticeModify(); });
    SetButtonClickHandler("btn_leave", AskToLeaveGuild);
    // onSkills is read on the press, so the owner may set it after Init, but it must be set by
    // then: calling an empty std::function throws.
    SetButtonClickHandler("btn_move_skill_attack", [this] { onSkills(eSkillTabType::Attack); });
    SetButtonClickHandler("btn_move_skill_defence", [this] { onSkills(eSkillTabType::Defence); });
    // Stands until the first board reaches ShowRanking.
    Element<DynamicIcon>("img_ranking")->ShowIcon(0);
    // Also while another tab is shown.
    ListenUntilDestroyed(GuildManager::Instance().OnGuildNotify, [](eGuildNotifyType type, int64_t) {
        // Serves only as a signal: the number that comes with it is ignored, and the guild's data
        // is asked for instead.
        if (type == eGuildNotifyType::GuildNoticeChange) GuildManager::SendGuildInfo();
    });
}

// The listeners come before the request at the end, so that its answer finds somebody listening.
void GuildInfoTab::OnShow() {
    GuildManager& guild = GuildManager::Instance();
    ListenWhileShown(guild.OnMyGuildUpdate, [this] { Refresh(); });
    ListenWhileShown(guild.OnMyGuildMemberReceive, [this] { Refresh(); });
    ListenWhileShown(guild.OnSkillsChanged, [this] { Refresh(); });
    ListenWhileShown(guild.OnGuildAction, [this] { Refresh(); });
    ListenWhileShown(guild.OnGuildNotify, [this] { Refresh(); });
    ListenWhileShown(RankingContents::Instance().OnGuildBoard,
                     [this](const SC_RankingInfo& board) { ShowRanking(board); });
    // Draws what the manager has already, without waiting for an event.
    Refresh();
    // The name must stay the one that OnHide passes to CancelCalls, or the repetition would go on
    // behind another tab.
    CallRepeatedly("ShowRent", 0, 1, [this] { ShowRent(); });
    RankingContents::ReqRankingInfo(eRankingType::Guild, 0);
}

// Redraws the page whatever the event was, so the listeners need not tell what has changed. The
// ranking and the rent are left out, since they do not come from the guild's data.
void GuildInfoTab::Refresh() {
    const InstanceMyGuildData& guild = GuildManager::Instance().GetMyGuild();
    Element<DynamicIcon>("GuildCrest")->ShowIcon(DataManager::Get<LoaderGuildCrest>().GetIconId(guild.crestId));
    SetText("GuildName", PlainText(guild.name));
    SetText("MasterText", PlainText(guild.masterName));
    SetText("MemberCountText", Format("{0}/{1}", guild.memberCount, GuildManager::GetMaxGuildMemberCount(guild.level)));
    ShowLevel();
    ShowNotice(guild.notice);
    ShowSkills(eSkillTabType::Attack, "sb_info_skill_attack", "txt_info_skill_attack");
    ShowSkills(eSkillTabType::Defence, "sb_info_skill_defence", "txt_info_skill_defence");
    ShowSkills(eSkillTabType::Growth, "sb_info_skill_growth", "txt_info_skill_growth");
    // The crest and settings buttons are the master's, and the leave button is for everybody else,
    // so it is never shown together with them.
    SetActive("CrestOptionsBut", guild.AmI_Master());
    SetActive("setting", guild.AmI_Master());
    SetActive("btn_leave", !guild.AmI_Master());
    SetActive("NoticeModiBut", GuildManager::Instance().AmI_Officer());
}

void GuildInfoTab::ShowLevel() {
    const GuildPacket& guild = GuildManager::Instance().GetMyGuild();
    const auto& levels = DataManager::Get<LoaderGuildLevel>();
    SetText("LevelText", Format("{0}", guild.level));
    // There is no next level to fill the bar towards, so it is full, and the lookups below are
    // skipped.
    if (guild.level == levels.GetGuildMaxLevel()) {
        Element<Image>("img_exp")->SetFill(1);
        return SetText("ExpText", Localization::Get("UI_GuildInfo_LevelMax"));
    }
    // guild.exp counts from the guild's beginning, so what the earlier levels took is subtracted.
    // At level 3 with 1500 in all, 1000 of it for the levels up to 2, exp is 500.
    int64_t exp = guild.exp - levels.GetGuildAccumExp(guild.level - 1);
    int64_t need = levels.GetGuildExp(guild.level);
    // Multiplied before it is divided, since the integer division would otherwise cut nearly every
    // share to 0: 500 of 2000 gives 50000 / 2000 = 25. A level that needs nothing gives 0 instead
    // of a division by zero.
    int64_t percent = need == 0 ? 0 : exp * 100 / need;
    // Only the bar is held between 0 and 1; the text below shows the percentage as it was
    // computed.
    Element<Image>("img_exp")->SetFill(std::clamp(percent / 100.0f, 0.0f, 1.0f));
    SetText("ExpText", Format("{0:N0} ({1}%)", exp / GuildManager::PointUnit, percent));
}

// The text is passed in rather than read from the manager, because ProcessSaveNotice shows one
// that the manager does not have yet.
void GuildInfoTab::ShowNotice(std::string_view notice) {
    SetText("txt_notice", PlainText(notice));
    SetActive("obj_notice_nonotice", notice.empty());
}

// Bar and text come from the same share, so they cannot disagree: 0.25 fills a quarter and reads
// as 25 percent.
void GuildInfoTab::ShowSkills(eSkillTabType type, std::string_view bar, std::string_view text) {
    float share = GuildManager::Instance().Skills().GetProgress(GuildSkills::OfKind(type));
    Element<Image>(bar)->SetFill(share);
    SetText(text, Format("{0:P0}", share));
}

void GuildInfoTab::ShowRent() {
    SetText("txt_info_place_rent_remainingtime", GuildHallTab::RentLeftText());
}

// A rank below 1 means that the guild has no place: 0 gives the text for outsiders, 3 the one with
// the number 3 in it.
void GuildInfoTab::ShowRanking(const SC_RankingInfo& board) {
    int32_t rank = board.myRankinInfo.rankNo;
    Element<DynamicIcon>("img_ranking")->ShowIcon(UIUtil::GetPvpHistoryRankingIconId(rank));
    SetText("txt_ranking", rank < 1 ? Localization::Get("UI_GuildRank_RankOutside")
                                    : Localization::Format("UI_GuildRank_RankInside", rank));
}

void GuildInfoTab::OnBtnNoticeModify() {
    PopupInputFieldParam question;
    question.title = "UI_Guild_NoticeRegistration";
    question.body = "UI_Guild_Notice_Desc1";
    question.placehold = "UI_Guild_Notice_Desc2";
    question.yes = "UI_Guild_NoticeSave";
    question.byteLengthLimit = MostNoticeBytes;
    question.inputFieldStringLimit = MostNoticeLetters;
    // Called only when the player answers, and it uses the tab, hence Guarded around it.
    question.onYesWithString = Guarded([this](const std::string& notice) { ProcessSaveNotice(notice); });
    UIManager::Instance().ShowPopup(std::move(question));
}

// A text that CheckGuildText turns down is neither shown nor sent.
void GuildInfoTab::ProcessSaveNotice(const std::string& notice) {
    if (!CheckGuildText(notice)) return;
    // A refusal brings the old one back.
    ShowNotice(notice);
    // The answer arrives as OnGuildAction, upon which Refresh draws whatever notice the manager
    // then holds.
    GuildManager::SendGuildAction(eGuildActionType::NoticeChange,
                                  {{.type = eGuildParamType::Notice, .strValue = notice}});
}

}
