// What the guild has: its skills, and the hall that it rents.

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildPlace.h"
#include "client/data/loaders/guild/LoaderGuildSkill.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/LostReply.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/streaming/AdditionalStreamingEventData.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// The reply is lost, and so are the notices, but the bag shows whether the player has paid, and the next list has the
// skill's level.
Routine TellStepByList(int guildSkillId, GuildSkills::Step step, int64_t itemsBefore) {
    GuildManager& guild = GuildManager::Instance();
    bool isListed = false;
    // Subscribed before the request goes out, so that the reply cannot be missed. The subscription
    // and the flag it sets both live in the routine until it ends. A refused list raises no event,
    // so the flag stays false and nothing is told.
    Subscription listed = guild.OnSkillsChanged.Subscribe([&] { isListed = true; });
    AwaitedReply list = NetworkManager::Instance().Send(CS_GuildSkillInfo());
    // The wait also ends if this reply is lost, which is why the flag is tested below.
    co_await While([&] { return list.IsAwaited(); });
    // With 10 items before and 7 now the player has paid. If the count has not dropped, the
    // attempt is taken as not made and no message is shown.
    bool hasPaid = InventoryManager::Instance().GetItemStackCount(step.itemId) < itemsBefore;
    if (!isListed || !hasPaid || !guild.HaveGuild()) co_return;
    int level = step.level->EnchantLevel;
    // The step's level is the one that was aimed at. Aiming at 3, a listed level of 2 means
    // failure and 3 means success; reaching level 1 means that the skill has been learned.
    std::string_view key = guild.Skills().LevelOf(guildSkillId) < level ? "System_GuildSkill_EnchantFail"
                           : level == 1                                 ? "System_GuildSkill_GetSelf"
                                                                        : "System_GuildSkill_EnchantSuccess";
    UIManager::Instance().ShowSystemMessage(Localization::Format(key, GuildSkills::NameOf(step.level)));
}

}

void GuildManager::SendSkillInfo() {
    NetworkManager::Instance().Send(CS_GuildSkillInfo());
}

void GuildManager::AddOrEnchantGuildSkill(int guildSkillId) {
    Row<GuildSkill> skill = DataManager::Get<LoaderGuildSkill>().GetGuildSkill(guildSkillId);
    std::optional<GuildSkills::Step> step = skill ? _skills.NextStep(*skill) : std::nullopt;
    // Donations share this awaited reply, so a step is held back while a donation is open, too.
    if (IsPaying() || !step || !InventoryManager::HasEnoughCount(step->itemId, step->itemCount)) return;
    Params params = {{.type = eGuildParamType::RequestInfo, .value = MyCharId()},
                     {.type = eGuildParamType::GuildSkillId, .value = guildSkillId}};
    // At level 0 the skill has to be learned first, and no level is sent. From level 1 on the
    // request names the level aimed at: a skill at level 2 sends 3.
    bool isLearned = _skills.LevelOf(guildSkillId) > 0;
    if (isLearned)
        params.push_back({.type = eGuildParamType::GuildSkillEnchantLevel, .value = step->level->EnchantLevel});
    _payment = SendGuildAction(isLearned ? eGuildActionType::EnchantGuildSkill : eGuildActionType::AddGuildSkill,
                               std::move(params));
    // The items are counted now and kept in the callback, not when the reply is found to be lost,
    // because TellStepByList needs the count from before the payment. The step is copied for the
    // same reason: it has to outlive this call.
    WhenLost(_payment, [=, items = InventoryManager::Instance().GetItemStackCount(step->itemId)] {
        HiddenOutcome::TellInPlay(
            [=] { UIManager::Instance().StartRoutine(TellStepByList(guildSkillId, *step, items)); });
    });
}

void GuildManager::Process_SC_GuildSkillInfo(const SC_GuildSkillInfo& packet) {
    // On a refusal the known skills stay and no event is raised; TellStepByList relies on that to
    // tell a refused list from a new one.
    if (packet.result != Result::Success) return;
    _skills.SetLearned(packet.guildSkillList);
    OnSkillsChanged();
}

void GuildManager::Process_SC_AddGuildSkill(const SC_AddGuildSkill& packet) {
    // A skill has just been learned, so its level is 1. This only shows the message; the known
    // skills are changed by ApplyAction.
    TellSkill(packet.guildSkillId, 1, packet.requestCharId, "System_GuildSkill_GetSelf", "System_GuildSkill_GetMember");
}

void GuildManager::Process_SC_EnchantGuildSkill(const SC_EnchantGuildSkill& packet) {
    // The window tells whoever has asked, in the same words.
    if (IsMe(packet.requestCharId) && UIManager::Instance().IsActiveUI<UIGuildWindow>()) return;
    TellSkill(packet.guildSkillId, packet.enchantLevel, packet.requestCharId, "System_GuildSkill_EnchantSuccess",
              "System_GuildSkill_EnchantSuccess_1");
}

void GuildManager::TellSkill(int guildSkillId, int level, int64_t requesterCharId, std::string_view keyForSelf,
                             std::string_view keyForMember) const {
    std::string name =
        GuildSkills::NameOf(DataManager::Get<LoaderGuildSkill>().GetGuildSkillEnchant(guildSkillId, level));
    if (IsMe(requesterCharId)) {
        return UIManager::Instance().ShowSystemMessage(Localization::Format(keyForSelf, name));
    }
    const GuildMemberPacket* member = FindMember(requesterCharId);
    // If the requester is not in the list of members, the message is shown with an empty name.
    UIManager::Instance().ShowSystemMessage(
        Localization::Format(keyForMember, member ? PlainText(member->charName) : std::string(), name));
}

TimeSpan GuildManager::PlaceRentLeft() const {
    return _placeRentEnd - TroskUtil::ServerTime();
}

void GuildManager::SetRentLeft(int32_t seconds) {
    // Stores the end instead of the time left, so that PlaceRentLeft needs no timer. With 3600
    // seconds received at 12:00 the end is 13:00: at 12:45 there are 15 minutes left, and at 13:10
    // the result is minus 10 minutes, which means that no rent runs.
    _placeRentEnd = TroskUtil::ServerTime() + TimeSpan::FromSeconds(seconds);
}

void GuildManager::SendGuildPlaceRent(eGuildPlaceActionType type) {
    _rent = NetworkManager::Instance().Send(CS_GuildPlaceRent{type});
}

void GuildManager::SendGuildPlaceEnterZone() {
    ZoneManager::Instance().Depart(CS_GuildPlaceEnterZone());
}

void GuildManager::Process_SC_GuildPlaceRent(const SC_GuildPlaceRent& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    SetRentLeft(packet.remainTime);
    // Only a new rent gets this message. Any other successful type sets the time left and raises
    // the event without it.
    if (packet.type == eGuildPlaceActionType::Rent) {
        UIManager::Instance().ShowSystemMessageLocalized("GuildPlace_RentComplete");
    }
    OnPlaceRented();
}

// On success the server leads the player there.
void GuildManager::Process_SC_GuildPlaceEnterZone(const SC_GuildPlaceEnterZone& packet) {
    UIManager::Instance().ShowPacketResultMessage(packet.result);
}

void GuildManager::OnStreamingEvent(AdditionalStreamingEventData& event, bool remove) {
    if (remove) {
        // Entries whose object is gone are dropped along with the one that leaves.
        std::erase_if(_houseEvents, [&](const auto& known) { return !known || known.Get() == &event; });
        return;
    }
    _houseEvents.push_back(&event);
    // Checks all known events again, so a new one takes effect at once if the player already
    // stands in the right place.
    OnChangedAreaType();
}

void GuildManager::OnChangedAreaType() const {
    for (const Ref<AdditionalStreamingEventData>& event : _houseEvents) {
        if (event && event->IsVaild() && event->Check()) event->Excute();
    }
}

}
