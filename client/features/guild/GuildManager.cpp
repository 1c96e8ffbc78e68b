/*
 * Holds what the client knows of the player's own guild and clears it when the character enters
 * the lobby or belongs to no guild any more. A summary from the server enters through
 * UpdateMyGuild, which decides between leaving, changing the crest and taking over another guild;
 * only for another guild does it ask for the rest. Windows read this state through the small
 * queries here and hear of changes through the events. State is always changed before an event is
 * raised or a nameplate redrawn, because those who listen read it back from here.
 */
#include "client/features/guild/GuildManager.h"

#include <algorithm>

#include "client/core/Client.h"
#include "client/core/GameSteps.h"
#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildLevel.h"
#include "client/data/loaders/guild/LoaderGuildOption.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/guild/joining/UIGuildListWindow.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/StartupNeighbours.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"

namespace vanta {
namespace {

const EnterLobby::Step forgetGuild(EnterLobby::Guild, [] { GuildManager::Instance().Init(); });
const EnterGame::Step loadGuild(EnterGame::Guild, [] { GuildManager::SendGuildInfo(); });
const Renew::Step renewGuild(Renew::Guild, [] { GuildManager::Instance().Renew(); });

}

void GuildManager::OnEnabled() {
    NetworkManager::Instance().BindHandler(*this);
}

void GuildManager::OnDisabled() {
    // Existing may give null, in which case there is nothing to unbind from.
    if (NetworkManager* network = NetworkManager::Existing()) network->UnBindHandler(*this);
}

// Raises no event, so whoever calls it has to tell the windows. The cached ranking, the awaited
// replies and the house events of the zone are kept.
void GuildManager::Init() {
    _myGuild.Clear();
    _myMembers.Clear();
    _skills = {};
    _placeDataId = 0;
    _placeRentEnd = {};
}

void GuildManager::OpenWindow() {
    if (Instance().HaveGuild()) return UIManager::Instance().ShowUI<UIGuildWindow>(nullptr);
    UIManager::Instance().ShowUI<UIGuildListWindow>(nullptr);
}

int64_t GuildManager::MyCharId() {
    return Client::Account().CurrentSelectCharacterID();
}

int GuildManager::ViceMasterCount() const {
    // Counts in the list of members, so the result is 0 until that list has arrived.
    return static_cast<int>(std::ranges::count_if(_myMembers, [](const auto& entry) {
        return entry.second.grade == static_cast<int32_t>(eGuildMemberGrade::ViceMaster);
    }));
}

bool GuildManager::CanBanish(int64_t charId) const {
    const GuildMemberPacket* member = FindMember(charId);
    // Someone who is not in the list of members cannot be banished, and neither can the player,
    // even as master.
    if (!member || IsMe(charId)) return false;
    return AmI_Master() || (AmI_ViceMaster() && member->grade == static_cast<int32_t>(eGuildMemberGrade::Member));
}

void GuildManager::AskToBanish(int64_t charId, std::string_view name) {
    UIManager::Instance().ShowPopup(PopupYesNoParam{
        .title = "UI_GuildCare_AuthorityMenu_2",
        .body = Localization::Format("UI_GuildExile_Message_PopUp_Desc_1", PlainText(name)),
        .onYes = [charId] {
            SendGuildAction(eGuildActionType::Banish, {{.type = eGuildParamType::TargetCharId, .value = charId}});
        }});
}

int GuildManager::GetMaxGuildMemberCount(int level) {
    Row<GuildLevel> row = DataManager::Get<LoaderGuildLevel>().GetGuildLevelData(level);
    // A level without a row falls back to 50 members.
    return row ? row->Member : MaxGuildMemberCount;
}

int GuildManager::GetOption(eOptionType type) {
    return CellOf(DataManager::Get<LoaderGuildOption>().GetGuildOptionData(type), &GuildOption::OptionValue);
}

std::string GuildManager::LeftTime(DateTime time) {
    constexpr int DaysOfMonth = 30;
    if (time == DateTime()) return "-";
    TimeSpan passed = TroskUtil::ServerTime() - time;
    // Under a minute, Minutes() is 0 and is shown as 1, and so is a time slightly ahead of the
    // server's clock. Above that the unit is cut, not rounded: 5 hours 40 minutes gives 5 hours,
    // and from 30 days on the text has no number.
    if (passed < TimeSpan::FromHours(1)) {
        return Localization::Format("UI_GuildMember_OffMinute", std::max(1, passed.Minutes()));
    }
    if (passed < TimeSpan::FromDays(1)) return Localization::Format("UI_GuildMember_OffHour", passed.Hours());
    if (passed < TimeSpan::FromDays(DaysOfMonth)) return Localization::Format("UI_GuildMember_OffDay", passed.Days());
    return Localization::Get("UI_GuildMember_OffMonth");
}

void GuildManager::UpdateMyGuild(const GuildSummaryInfoPacket& summary) {
    if (summary.id == 0) return LeaveGuild();
    bool isOther = summary.id != _myGuild.id;
    // With the same guild only a new crest counts; any other difference in the summary is ignored
    // here. A new crest keeps members and skills, as Init runs just for another guild.
    if (!isOther && summary.crestId == _myGuild.crestId) return;
    if (isOther) Init();
    _myGuild.UpdateSummary(summary);
    OnMyGuildUpdate();
    // One that has just taken the player in: the rest is not known yet.
    if (isOther) SendGuildInfo();
}

const Text& GuildManager::MyName() {
    static const Text nobody;
    const ProfilePacket* me = Client::Account().CurrentSelectCharacter();
    return me ? me->name : nobody;
}

void GuildManager::TellOf(std::string_view key, std::string_view name) {
    UIManager::Instance().ShowSystemMessage(Localization::Format(key, PlainText(name)));
}

void GuildManager::LeaveGuild() {
    // Makes a second call harmless, for instance a summary with id 0 after the reply to Leave:
    // CloseHandler is raised once.
    if (!HaveGuild()) return;
    Init();
    // The window that removes it can no longer be opened.
    RedDotManager::Instance().RemoveDirty(eRedDotFlag::Guild);
    // Must follow Init, since it copies the cleared guild to the player's character.
    ShowMyGuild();
    CloseHandler();
}

void GuildManager::ShowMyGuild() const {
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) {
        pc->CharacterInfo.SetGuildInfo({_myGuild.id, _myGuild.name, _myGuild.crestId});
    }
    RefreshNameplates();
}

void GuildManager::RefreshNameplates() {
    if (ZoneObjectManager* characters = ZoneObjectManager::Existing()) characters->RefreshPCNamePlate();
}

}
