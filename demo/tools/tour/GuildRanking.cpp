// What the guild is among others, and what members give it.

#include "client/features/guild/GuildManager.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/guild/popups/UIGuildBenefitPopup.h"
#include "client/features/guild/popups/UIGuildDonationPopup.h"
#include "client/ui/UIManager.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

int CountGuildDonations() {
    int count = 0;
    for (const auto& [way, times] : GuildManager::Instance().GetMyGuild().MyGive()) count += times;
    return count;
}

void DonateOnce(Guide& guide, const std::string& button, std::string_view stage) {
    int before = CountGuildDonations();
    guide.Push(button);
    if (!stage.empty()) guide.Reach(stage, 0.5);
    guide.Push("btn_yes");
    guide.Await("the donation", [before] { return CountGuildDonations() == before + 1; });
}

void DonateToGuild(Guide& guide) {
    int64_t experience = GuildManager::Instance().GetMyGuild().exp;
    guide.Push("GiveButton");
    UIGuildDonationPopup& popup = guide.AwaitWindow<UIGuildDonationPopup>();
    guide.Reach("guild-donations", 1);
    DonateOnce(guide, "Give1", "guild-donation-question");
    DonateOnce(guide, "Give3", "");
    while (popup.Element<Button>("Give3")->IsInteractable()) DonateOnce(guide, "Give3", "");
    guide.Reach("guild-donated", 4);
    guide.PushIn(popup, "btn_close");
    guide.Await("the guild's growth", [=] { return GuildManager::Instance().GetMyGuild().exp != experience; });
}

void LookAtGuildBenefits(Guide& guide) {
    guide.Push("BenefitBut");
    UIGuildBenefitPopup& popup = guide.AwaitWindow<UIGuildBenefitPopup>();
    guide.Reach("guild-benefits", 1);
    guide.PushIn(popup, "btn_close");
}

void LookAtGuildRanking(Guide& guide) {
    guide.Push("tgl_topbar_ranking");
    guide.Await("card_myguild");
    guide.Reach("guild-ranking", 1);
    guide.Hit(Key::Escape);
    guide.Wait(0.5);
}

const Tour guildRanking(
    "guildranking",
    [](Guide& guide) {
        guide.OpenFromMenu("Guild");
        guide.AwaitWindow<UIGuildWindow>();
        DonateToGuild(guide);
        LookAtGuildBenefits(guide);
        LookAtGuildRanking(guide);
    },
    Tour::Begin::InZone);

}
}
