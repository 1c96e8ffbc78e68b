// What the server tells the player.

#include "client/combat/SkillInfoManager.h"
#include "client/combat/StatUtil.h"
#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/dungeon/UITimeAttack.h"
#include "client/features/mail/MailContents.h"
#include "client/features/quickslots/QuickslotContents.h"
#include "client/features/renewed/RenewedContents.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/objects/ZoneCharacterDropObject.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/streaming/WeatherManager.h"
#include "engine/base/Format.h"
#include "engine/base/Parse.h"
#include "engine/base/Strings.h"

namespace vanta {
namespace {

// Rows of the system messages.
constexpr int32_t PetMessage = 2094;
// ShowMessage passes this row to RenewedContents; other rows go straight to the UI.
constexpr int32_t RestoreMessage = 2132;

// Expects exactly two numbers, the zone and then the area. Another count, a part that is no number
// or a row that is not found gives nothing, and TextOf then falls back to the raw parameter.
// ids[1] is read only once zone is set, which proves that there are two parts.
std::optional<std::string> AreaName(const std::vector<std::string_view>& ids) {
    std::optional<int> zone = ids.size() == 2 ? Parse<int>(ids[0]) : std::nullopt;
    std::optional<int> area = zone ? Parse<int>(ids[1]) : std::nullopt;
    if (!area) return {};
    Row<AreaSettingData> row = DataManager::Get<LoaderZoneSettingData>().GetAreaSettingData(*zone, *area);
    return row ? std::optional(Localization::Get(row->AreaNameKey.Value())) : std::nullopt;
}

// With its enchantment, if there is one.
std::optional<std::string> ItemName(const std::vector<std::string_view>& parts) {
    std::optional<int> id = Parse<int>(parts.at(0));
    Row<ItemData> item = id ? DataManager::Get<LoaderItemData>().GetItemData(*id) : nullptr;
    if (!item) return {};
    // A missing or unreadable second part counts as no enchantment. So "1001#7" puts a coloured
    // "+7 " before the name, while "1001" and "1001#0" give the name alone.
    int enchant = parts.size() > 1 ? Parse<int>(parts[1]).value_or(0) : 0;
    std::string prefix = enchant > 0 ? Format("<color=#FFF666>+{0} </color>", enchant) : "";
    return prefix + UIUtil::GetColoredName(*item);
}

// The value may be the name of an enumerator or its number. The name is what Localization is asked
// for, so a number has to be turned back into a name first.
std::optional<std::string> ContentName(const std::string& value) {
    std::optional<eBroadCastingContentType> type = FindEnum<eBroadCastingContentType>(value);
    // A matching name wins. The number counts only when no enumerator is called by this value.
    if (std::optional<int> number = Parse<int>(value); number && !type) {
        type = static_cast<eBroadCastingContentType>(*number);
    }
    std::string_view name = type ? EnumName(*type) : std::string_view();
    return name.empty() ? std::nullopt : std::optional(Localization::Get(name));
}

// Its first character says what a parameter stands for. Any other one may be a player's name.
std::string TextOf(const std::string& parameter) {
    // Without this return, substr(1) below would throw on an empty string.
    if (parameter.empty()) return parameter;
    std::string rest = parameter.substr(1);
    std::optional<std::string> text;
    // The three tests compare the same character, so at most one of them holds. "!3!12" loses its
    // mark and is split into 3 and 12, which AreaName reads as zone and area.
    if (parameter[0] == '!') text = AreaName(Split(rest, "!"));
    if (parameter[0] == '#') text = ItemName(Split(rest, "#"));
    if (parameter[0] == '%') text = ContentName(rest);
    // When the lookup fails, the whole parameter is shown, mark included, so a player's name that
    // happens to begin with "#" stays as it is. Only this raw text goes through PlainText, as the
    // looked-up texts may carry colour tags of their own.
    return text ? *text : PlainText(parameter);
}

// Needs two parameters, a text and the number of a pet. With fewer, with a second one that is no
// number or with an unknown pet, no message appears at all. The size check also covers the later
// use of parameters[0].
void ShowPetMessage(const std::vector<std::string>& parameters) {
    std::optional<int> id = parameters.size() > 1 ? Parse<int>(parameters[1]) : std::nullopt;
    Row<PetData> pet = id ? DataManager::Get<LoaderPetData>().GetPetData(*id) : nullptr;
    if (!pet) return;
    std::string name = UIUtil::GetColoredName(pet->PetRank, Localization::Get(pet->PetName.Value()));
    UIManager::Instance().ShowSystemMessage(PetMessage, {PlainText(parameters[0]), name});
}

void ShowMessage(const NotifyMessageInfo& message) {
    std::vector<std::string> texts;
    for (const std::string& parameter : message.paramList) texts.push_back(TextOf(parameter));
    // A first parameter of exactly one space is replaced by a localized text. An empty one stays
    // empty.
    if (!texts.empty() && texts[0] == " ") texts[0] = Localization::Get("SettingMenu_HideName_SwitchText");
    if (message.systemMessageId == RestoreMessage) {
        return RenewedContents::Instance().PushRenewedMessage(message.systemMessageId, std::move(texts));
    }
    UIManager::Instance().ShowSystemMessage(message.systemMessageId, std::move(texts));
}

}

// Deals with refusals only. The target is released first, whatever the reason. Then refusals that
// tell the player nothing are dropped, and the rest decide what becomes of the item before the
// player reads the reason.
void ZoneManager::Process_SC_PickupItem(const SC_PickupItem& packet) {
    // Measured on the ground plane, so a difference in height does not count. At exactly 5 the
    // player is no longer beside the item.
    constexpr float Reach = 5;
    using enum ePacketCommonResult;
    if (packet.result == Success) return;
    // The item may be gone from the zone already, so each later use checks for it.
    Ref<ZoneCharacterDropObject> drop = ZoneObjectManager::Instance().FindDropObjectById(packet.zId);
    // The player may be after somebody else by now.
    if (drop) ZonePlayer::Instance().ReleaseTarget(drop);
    // A journey, out of the zone or within it, may have begun before the request had arrived.
    bool isLeaving = packet.result == NotFoundAcotrInZone || (packet.result == InvaildActorState && !MayDepart(true));
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // Decides whether RangeOver is worth telling. At a distance of 3 the refusal goes on to auto
    // play and the message; at 8 it is dropped in silence. Without a character or an item the
    // player counts as not beside it.
    bool isBeside = pc && drop && DistanceXZ(pc->Position(), drop->Position()) < Reach;
    if (isLeaving || (packet.result == RangeOver && !isBeside)) return;
    // Auto play hears the reason while the item still exists, before it may be despawned below.
    if (drop) ZonePlayer::Instance().AutoPlay().OnPickupRefused(*drop, packet.result);
    // By these three results the server does not have the item, so it goes at once, with a fading
    // time of 0 instead of the 2 used in Process_SC_SyncFieldObject.
    if (packet.result == InvalidFieldObjectType || packet.result == UnknownFieldObject ||
        packet.result == NotFoundFieldObjectInSection) {
        if (drop) ZoneObjectManager::Instance().DespawnDropObject(*drop, 0);
    } else if (packet.result == CannotDistributionPartyMember) {
        ChatManager::Instance().AddCustomMessage(eChattingType::Party,
                                                 Localization::Get("UIPK_CannotDistributionPartyMember"));
    } else if (drop) {
        // After any other refusal the item stays on the ground, but its id is noted as one the
        // player cannot reach.
        ZonePlayer::Instance().AddUnReachableTargets(drop->zId);
    }
    // Every refusal that was not dropped above ends here, including the one that has also been
    // written to the party chat.
    UIManager::Instance().ShowPacketResultMessage(packet.result);
}

void ZoneManager::Process_SC_DeadInfo(const SC_DeadInfo& packet) {
    // BeginMove copies this count into a journey, and TeleportSpawn compares the two after
    // loading. If it was 4 at the start and is 5 now, the character has died on the way.
    ++_deaths;
    ZonePlayer::Instance().OnMyPCDead(packet);
}

void ZoneManager::Process_SC_QuickslotAction(const SC_QuickSlotAction& packet) {
    if (packet.result != ePacketCommonResult::Success) UIManager::Instance().ShowPacketResultMessage(packet.result);
    // Runs after a refusal too, with the result still in the packet.
    QuickslotContents::Instance().SetQuickslot(packet);
}

void ZoneManager::Process_SC_SkillLevelUp(const SC_SkillLevelUp& packet) {
    const SkillInfo* skill = SkillInfoManager::Instance().GetPlayerSkill(packet.skillId);
    // A refusal is passed over in silence here, as is a skill the manager does not know. Past this
    // line the pointer can be used.
    if (packet.result != ePacketCommonResult::Success || !skill) return;
    // The two texts are joined with nothing between them, so the gap after the name has to come
    // from the second one.
    UIManager::Instance().ShowSystemMessage(Localization::Get(skill->Skill().SkillName) +
                                            Localization::Get(" 스킬이 업그레이드 되었습니다."));
}

// The points are stored before OnStatBonus is called, so they are in place for whatever it sets
// off. It hears of failure as well, while points and stats are touched only on success.
void ZoneManager::Process_SC_StatBonus(const SC_StatBonus& packet) {
    bool isDone = packet.result == ePacketCommonResult::Success;
    if (isDone) PlayerInfo::Instance().SetPoints(packet, false);
    PlayerInfo::Instance().OnStatBonus(isDone);
    if (!isDone) return;
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) StatUtil::NotifyChanges(pc->CharacterStatus);
}

void ZoneManager::Process_SC_NotifyMessage(const SC_NotifyMessage& packet) {
    for (const NotifyMessageInfo& message : packet.msgList) {
        // A pet comes as a bare number without a mark, which TextOf would show as it is. That is
        // why this row has a function of its own.
        message.systemMessageId == PetMessage ? ShowPetMessage(message.paramList) : ShowMessage(message);
    }
}

void ZoneManager::Process_SC_AreaWeatherNotify(const SC_AreaWeatherNotify& packet) {
    WeatherManager::Instance().SetWeather(packet.weatherType);
}

void ZoneManager::Process_SC_ZoneTimeAttackStart(const SC_ZoneTimeAttackStart& packet) {
    // The window is made later, when the packet may be gone, so the end time is captured by value.
    // The seconds are worked out only when the window is ready: with an end at 12:10:00 and a
    // window at 12:00:03 it shows 597, not 600.
    UIManager::Instance().CreateUIAsync<UITimeAttack>([end = packet.endTime](UITimeAttack& countdown) {
        countdown.ShowTime((end - TroskUtil::ServerTime()).TotalSeconds());
    });
}

void ZoneManager::Process_SC_ContentNotify(const SC_ContentNotify& packet) {
    RedDotManager& dots = RedDotManager::Instance();
    for (const ContentNotifyInfo& notice : packet.notifyInfoList) {
        switch (notice.type) {
            // Both outcomes of a sale lead to the same mark in the Sell menu.
            case eContentNotifyType::TradeExpired:
            case eContentNotifyType::TradeSelled:
                dots.AddTrade(RedDotManager::TradeMenuType::Sell);
                break;
            case eContentNotifyType::MailReceived:
                // Mail needs both steps, the red dot and the word to MailContents. The kinds below
                // set a dot only.
                dots.SetDirty(eRedDotFlag::Mail, true);
                MailContents::Instance().OnMailReceived();
                break;
            case eContentNotifyType::FriendRequest:
                dots.SetDirty(eRedDotFlag::Friend, true);
                break;
            case eContentNotifyType::Collection:
                dots.SetDirty(eRedDotFlag::Collection, true);
                break;
            case eContentNotifyType::PvpHistory:
                dots.SetDirty(eRedDotFlag::PvpHistory, true);
                break;
            // Unknown kinds are skipped, and the rest of the list is still handled.
            default:
                break;
        }
    }
}

void ZoneManager::Process_SC_Cheat(const SC_Cheat& packet) {
    // A refusal may come without it.
    if (packet.currentTime != DateTime()) TroskUtil::SetServerTime(packet.currentTime);
}

void ZoneManager::Process_SC_Cheat_StatValuePer(const SC_Cheat_StatValuePer& packet) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    for (const auto& [stat, value] : packet.statValueDic) pc->CharacterStatus.SetForceValue(stat, value);
    // Done once after the loop, when all the forced values are in.
    ZonePlayer::Instance().RefreshStatFlag(BitFlag::Of(eStatRefreshFlag::MoveSpeed, eStatRefreshFlag::CoolTime));
}

void ZoneManager::Process_SC_Cheat_DropLimit(const SC_Cheat_DropLimit& packet) {
    // The Korean text names a drop-limited item by its id, with a count and the date of the limit.
    // It is written here and not looked up in Localization.
    UIManager::Instance().ShowSystemMessage(
        Format("드랍제한 아이템 정보 : itemId:{0}, 갯수:{1}, 제한날짜:{2}", packet.itemId, packet.count, packet.date));
}

void ZoneManager::Process_SC_Cheat_CraftLimit(const SC_Cheat_CraftLimit& packet) {
    // The Korean text tells how many times a limited recipe can still be crafted.
    UIManager::Instance().ShowSystemMessage(
        Format("한정 제작 아이템 잔여 횟수 정보 : craftId:{0}, 잔여 횟수:{1}", packet.craftId, packet.remainCount));
}

}
