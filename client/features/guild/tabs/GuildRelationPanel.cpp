/*
 * Shows the guild's enemies in one list and, in a second, the hostile guilds, the allies or the
 * requests for an alliance, as the chosen tab says. Both are filtered by RelationsOf from the one
 * collection of relations in the player's guild. To add a relation, AskForRelation checks the
 * limit and opens a popup, and AddRelation checks the name and sends the action. The lists
 * themselves change only when an event from the manager leads to Refresh, or when another tab is
 * chosen.
 */
#include "client/features/guild/tabs/GuildRelationPanel.h"

#include <algorithm>
#include <iterator>
#include <string>
#include <utility>
#include <vector>

#include "client/core/text/Localization.h"
#include "client/features/guild/GuildManager.h"
#include "client/ui/PopupInputParam.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/RenewedRows.h"
#include "engine/base/Format.h"
#include "engine/ui/Toggle.h"

namespace vanta {

REGISTER_KIND(GuildRelationPanel);

namespace {

using enum eGuildRelationType;

// A kind of relation that the guild can have to a few others.
struct GuildRelationKind {
    eGuildRelationType type;
    // The option that holds the greatest number of such relations, both for the counter and for
    // the check before one is added.
    eOptionType most;
    // The key of the text element that shows how many there are out of how many.
    std::string_view count;
    // Hostile guilds and enemies are added outright, while an alliance is only requested.
    eGuildActionType add;
    std::string_view title;
    std::string_view question;
    std::string_view placeholder;
};

// AskForRelation expects an entry for each type it is called with. AllianceAccept has none, since
// requests come from others and cannot be added here.
constexpr GuildRelationKind GuildRelationKinds[] = {
    {Enermy, eOptionType::MaxEnemy, "txt_info_enemy_count", eGuildActionType::AddEnermy,
     "UI_GuildEnemy_Notice_PopUp_Desc_1", "UI_GuildEnemy_Notice_PopUp_Desc_1", "UI_GuildEnemy_Notice_PopUp_Desc_2"},
    {Hostile, eOptionType::MaxHostile, "txt_info_hostile_count", eGuildActionType::AddHostile, "UI_GuildWar_Title",
     "UI_GuildWar_Notice_PopUp_Desc_1", "UI_GuildWar_Notice_PopUp_Desc_2"},
    {Alliance, eOptionType::MaxAlliance, "txt_info_alliance_count", eGuildActionType::ReqAlliance, "UI_GuildAlly_Title",
     "UI_GuildAlly_Notice_PopUp_Desc_1", "UI_GuildAlly_Notice_PopUp_Desc_2"},
};

// The types that share the second list. Enemies are missing because they have a list of their own.
constexpr std::pair<eGuildRelationType, std::string_view> GuildRelationTabs[] = {
    {Hostile, "btn_info_guildlist_hostile"},
    {Alliance, "btn_info_guildlist_alliance"},
    {AllianceAccept, "btn_info_guildlist_request"},
};

// Returns copies, so the result stays valid when the manager's relations change. The packet
// carries the type as a plain number, hence the cast.
std::vector<GuildRelationPacket> RelationsOf(eGuildRelationType type) {
    std::vector<GuildRelationPacket> found;
    std::ranges::copy_if(GuildManager::Instance().GetMyGuild().GetGuildRelations(), std::back_inserter(found),
                         [type](const auto& relation) { return relation.relationType == static_cast<int32_t>(type); });
    return found;
}

// Empty for one that is told nothing.
std::string_view RefusalOfAlliance(const GuildRelationPacket& present) {
    switch (static_cast<eGuildRelationType>(present.relationType)) {
        case Hostile:
            return "SystemMessage_GuildAlly_TargetEnemy";
        case Alliance:
            return "UI_GuildAlly_Message_Ally";
        case AllianceInvite:
        case AllianceAccept:
            return "UIPK_AlreadyGuildAlliance";
        // AddRelation then stops without a message, but it sends no request either.
        default:
            return {};
    }
}

void AddRelation(const GuildRelationKind& kind, const std::string& name) {
    UIManager& ui = UIManager::Instance();
    if (name.empty()) return ui.ShowSystemMessageLocalized("UI_GuildEnemy_Notice_PopUp_Desc_2");
    // An enemy is a character and not a guild, so the name goes out as a character's, and the
    // checks against guilds below do not apply.
    if (kind.type == Enermy) {
        GuildManager::SendGuildAction(kind.add, {{.type = eGuildParamType::TargetCharName, .strValue = name}});
        return;
    }
    const InstanceMyGuildData& guild = GuildManager::Instance().GetMyGuild();
    if (guild.name == name) return ui.ShowSystemMessageLocalized("UI_GuildAlly_Message_SelfAllyEnermy");
    // Only an alliance is checked against a relation that is there already. For a hostile guild
    // this stays null, and the server gets the request in any case.
    const GuildRelationPacket* present = kind.type == Alliance ? guild.FindRelation(name) : nullptr;
    if (present) {
        std::string_view refusal = RefusalOfAlliance(*present);
        if (!refusal.empty()) ui.ShowSystemMessageLocalized(refusal);
        return;
    }
    GuildManager::SendGuildAction(kind.add, {{.type = eGuildParamType::GuildName, .strValue = name}});
}

void AskForRelation(eGuildRelationType type) {
    // The result is dereferenced without a check, so the type must be in the table. ShowGuilds
    // keeps to this by hiding the add button while the requests are listed.
    const GuildRelationKind& kind = *std::ranges::find(GuildRelationKinds, type, &GuildRelationKind::type);
    // At the limit the popup does not even open: with 3 allowed and 3 present, the player only
    // gets the message. The signed size avoids a comparison of signed with unsigned.
    if (std::ssize(RelationsOf(type)) >= GuildManager::GetOption(kind.most)) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_AddNot");
    }
    PopupInputFieldParam question;
    question.title = kind.title;
    question.body = kind.question;
    question.placehold = kind.placeholder;
    // The popup answers after this function has returned. The reference stays valid because it
    // refers to an entry of the constant table, which lives as long as the program.
    question.onYesWithString = [&kind](const std::string& name) { AddRelation(kind, name); };
    UIManager::Instance().ShowPopup(std::move(question));
}

}

void GuildRelationPanel::Init() {
    for (auto [type, toggle] : GuildRelationTabs) SetTabHandler(toggle, [this, type] { ShowGuilds(type); });
    SetButtonClickHandler("btn_AddEnemy", [] { AskForRelation(Enermy); });
    // Reads _guilds on the press, so one button serves both the hostile guilds and the allies.
    SetButtonClickHandler("btn_HostileOrAlliance", [this] { AskForRelation(_guilds); });
}

void GuildRelationPanel::OnShow() {
    ListenWhileShown(GuildManager::Instance().OnMyGuildUpdate, [this] { Refresh(); });
    ListenWhileShown(GuildManager::Instance().OnGuildAction, [this](const SC_GuildAction& action) {
        Refresh();
        // A refusal may mean that the other guild has ended it, or is gone.
        if (action.result != ePacketCommonResult::Success) GuildManager::SendRelation();
    });
    // Opened anew, it has no rows that have just moved.
    for (const char* list : {"sr_info_enemylist", "sr_info_guildlist"}) {
        Element<ReusableScrollRect>(list)->SetData(std::vector<GuildRelationPacket>());
    }
    Refresh();
}

// Counters, enemies and the second list are all drawn anew, whichever of them has changed.
void GuildRelationPanel::Refresh() {
    for (const GuildRelationKind& kind : GuildRelationKinds) {
        SetText(kind.count, Format("{0}/{1}", RelationsOf(kind.type).size(), GuildManager::GetOption(kind.most)));
    }
    std::vector<GuildRelationPacket> enemies = RelationsOf(Enermy);
    RenewRows(*Element<ReusableScrollRect>("sr_info_enemylist"), enemies);
    SetActive("EnemyEmptyText", enemies.empty());

    bool isOfficer = GuildManager::Instance().AmI_Officer();
    SetActive("btn_info_guildlist_request", isOfficer);
    SetActive("obj_info_request_reddot", !RelationsOf(AllianceAccept).empty());
    // Whoever loses the officer's rank while the requests are listed is taken back to the hostile
    // guilds, since the button for the requests has just been hidden.
    ShowGuilds(_guilds == AllianceAccept && !isOfficer ? Hostile : _guilds);
}

void GuildRelationPanel::ShowGuilds(eGuildRelationType type) {
    // Stores the new type and compares the old one with it, which tells a refresh of the same list
    // from a change of tab.
    bool isSameList = std::exchange(_guilds, type) == type;
    for (auto [each, toggle] : GuildRelationTabs) {
        // Needed when Refresh and not the player has chosen the type. Silently, because the
        // toggle's handler would call this method again.
        if (each == type) Element<Toggle>(toggle)->SetOnSilently(true);
    }
    SetActive("btn_HostileOrAlliance", type != AllianceAccept);
    std::vector<GuildRelationPacket> guilds = RelationsOf(type);
    Ref<ReusableScrollRect> list = Element<ReusableScrollRect>("sr_info_guildlist");
    // Rows are renewed only against earlier rows of the same type; after a change of tab the old
    // ones belong to another list and are replaced outright.
    isSameList ? RenewRows(*list, guilds) : list->SetData(guilds);
    SetActive("GuildEmptyText", guilds.empty());
    SetText("GuildEmptyText",
            Localization::Get(type == AllianceAccept ? "UI_GuildApply_NotApply" : "UI_GuildEnemy_TargetEmpty"));
}

}
