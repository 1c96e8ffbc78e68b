// What a touch on an item does.

#include <algorithm>
#include <array>

#include "client/combat/SkillInfoManager.h"
#include "client/core/Neighbours.h"
#include "client/core/item/ItemUtil.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemBoxClassHub.h"
#include "client/data/loaders/item/LoaderItemGroupDelayData.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/inventory/ResolveContents.h"
#include "client/features/inventory/UIPopupInventoryextend.h"
#include "client/features/inventory/boxes/UIPopupItemBox.h"
#include "client/features/inventory/boxes/UIPopupOpenItemBox.h"
#include "client/features/inventory/boxes/UIPopupResultItemBox.h"
#include "client/features/morphs/MorphContents.h"
#include "client/features/morphs/UIWidgetMorphFavorite.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/features/quickslots/QuickslotContents.h"
#include "client/features/renewed/UIRenewedWindow.h"
#include "client/features/worldmap/waypoints/UIWidgetTeleportSave.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/StatBonus.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

// These numbers go to the Tell that takes an int; text keys go to the other one.
constexpr int NeedsItsBuff = 312;
constexpr int StrongerBuff = 200;
constexpr int KnownSkill = 309;
constexpr int IsCoolingDown = 306;
constexpr int StayTimeIsFull = 2064;
constexpr int StayTimeCharged = 2063;

// By its name.
constexpr std::string_view NoBoxInTheBag = "NoBoxInTheBag";

void Tell(std::string_view key) {
    UIManager::Instance().ShowSystemMessageLocalized(key);
}

void Tell(int message) {
    UIManager::Instance().ShowSystemMessage(message);
}

}

// A use runs from here through CanUseItem to SendUseItem, and ends in Process_SC_UseItem when the
// reply comes. The first line makes sure of the item and its row, which the steps below read
// without asking again. Some types leave the path early for a window or a question of their own.
void InventoryManager::UseItem(const ItemPtr& item, bool usebyAuto) {
    if (!item || !item->itemData()) return;
    // While items are being chosen in ResolveContents, a touch must not equip one of them.
    if (ResolveContents::Instance().isChoosing && item->IsEquipment()) return Tell("UI_Disassemble_QuickslotUse");
    if (item->IsBrokenItem()) return;
    if (item->isLocked) return Tell("SystemMessage_Lock_ItemConsume");
    // Comes before the switch, so that a second touch on a slot expansion does not open its
    // question again while the first use still awaits its reply.
    if (IsMeantForFormer(*item)) return;
    switch (item->itemData()->ItemType) {
        case eItemType::InvenSlotExpansion:
            return UIManager::Instance().ShowUI<UIPopupInventoryextend>(
                [](UIPopupInventoryextend& popup) { popup.SetData(true); });
        case eItemType::PetLevelMaterial:
        case eItemType::PetSkillMaterial:
            return PetContents::Instance().ShowPetWIndow(
                [isFood = item->itemData()->ItemType == eItemType::PetLevelMaterial](UIPetWindow& window) {
                    isFood ? window.ShowPetLevelUpTab() : window.ShowPetSkillTab();
                });
        case eItemType::CharacterSlotExpansion:
            // Returns before CanUseItem is reached. After a yes, the tests left are those in
            // SendUseItem.
            return ConfirmUse(item, "UI_Lobby_Character_Slot_TITLE", "UI_Lobby_Character_Slot_Open",
                              "UI_Common_Button_1", "UI_Common_Button_2");
        default:
            break;
    }
    eItemCategory category = item->itemData()->ItemCategory;
    // Equipment is sent off to be put on, whatever its category, and does not pass CanUseItem.
    if (item->IsEquipment()) return ReqEquipItem(item);
    bool isUsedUp = category == eItemCategory::Consume || category == eItemCategory::Call;
    // A false from CanUseItem need not be a refusal: it also means that a window, a question or a
    // box request has taken over the item.
    if (isUsedUp && CanUseItem(item, usebyAuto)) SendUseItem(item);
}

// True while an earlier touch is still being worked off. The scroll and the slot expansion are
// compared by item ID and not by serial, so a second stack of the same kind has to wait too.
bool InventoryManager::IsMeantForFormer(const InstanceItem& item) const {
    switch (item.itemData()->ItemType) {
        case eItemType::PetDraw:
            // Its stage still loads.
            return GamePets::Get().IsDrawShown();
        case eItemType::StatResetScroll:
        case eItemType::CharacterSlotExpansion:
            return IsInUse(item.itemId);
        default:
            return false;
    }
}

void InventoryManager::SendUseItem(const ItemPtr& item, int count, int parameter) {
    // The item may have left the bag while a popup was open, and one serial must not be sent twice
    // before its first reply.
    if (!GetItem(item->serial) || IsInUse(*item)) return;
    eItemType type = item->itemData()->ItemType;
    // A parameter of 0 means that the caller chose nothing. For these two types the pet or morph
    // ID is then filled in; a value given by the caller is kept.
    if (parameter == 0 && type == eItemType::PetCall) parameter = PetContents::Instance().FirstFixedPetID();
    if (parameter == 0 && type == eItemType::TurnIntoCall) parameter = MorphContents::Instance().CurrentMorphID();
    AwaitedReply reply = NetworkManager::Instance().Send(CS_UseItem{item->serial, count, parameter});
    // The entry keeps the item itself, so the reply can still be matched to it after it has left
    // the bag. An answered entry under the same serial is replaced.
    _itemsInUse.Set(item->serial, {item, reply});
}

// The popup holds the item until it is answered. SendUseItem looks again at the bag and at pending
// uses when yes is pressed, as both may have changed by then.
void InventoryManager::ConfirmUse(const ItemPtr& item, std::string title, std::string body, std::string yes,
                                  std::string no) {
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = std::move(title),
                                                    .body = std::move(body),
                                                    .yes = std::move(yes),
                                                    .no = std::move(no),
                                                    .onYes = [this, item] { SendUseItem(item); }});
}

// True means that the caller should send the request now. False means that the item was refused,
// or that this method has already handed it to a window, a popup or the box path. The player and
// item tests come first, so a locked or cooling item opens nothing.
bool InventoryManager::CanUseItem(const ItemPtr& item, bool usebyAuto) {
    if (!CanUseItem_PlayerStatus(usebyAuto) || !CanUseItem_ItemStatus(*item, usebyAuto)) return false;
    if (item->IsEnchantScroll() || item->IsAttachOptionMaterial()) {
        UIManager::Instance().ShowUI<UIWindowEnchant>([item](UIWindowEnchant& window) { window.SetItem(item, true); });
        return false;
    }
    eItemType type = item->itemData()->ItemType;
    if (type == eItemType::AppraisalLetter) {
        UIManager::Instance().ShowUI<UIRenewedWindow>(nullptr);
        return false;
    }
    // CanOpenBox returns false on each of its paths, so a box is not sent from UseItem but from
    // RequestBoxes, with its own count and parameter.
    if (item->IsBox()) return CanOpenBox(item);
    if (!CanUseItem_Buff(*item)) return false;
    if (!CanUseItemFunction(*item)) {
        // CanUseItemFunction fails for two reasons, a skill already learned or no place to
        // teleport to. Whether the item is a skill book is enough to tell them apart.
        item->IsSkillBookItem() ? Tell(KnownSkill) : Tell("SystemMessage_NotTeleportScroll");
        return false;
    }
    // Stands behind the buff and function tests, so a scroll refused by them leaves auto play
    // running.
    if (item->IsTeleportItem()) ZonePlayer::Instance().AutoPlay().ClearAutoPlay(false, true, true);

    using enum eItemType;
    // These four types are confirmed first. The yes goes straight to SendUseItem, so returning
    // true here as well would send the item without waiting for the answer.
    if (Contains(std::array{StatPointElixir, FixStatElixir, StatResetScroll, StatLimitExceedElixir}, type)) {
        std::string name = item->GetNameLocalized();
        ConfirmUse(item, Localization::Format("UI_ItemUse_PopUp_Title", name),
                   Localization::Format("UI_ItemUse_PopUp_Desc", name), "UI_Btn_Confirm", "UI_Btn_Cancel");
        return false;
    }
    if (type == TeleportStone) {
        UIManager::Instance().ShowUI<UIWidgetTeleportSave>(nullptr);
        return false;
    }
    const auto& constants = DataManager::Get<LoaderConstantConfig>();
    if (item->itemId == constants.GetPetScrollID()) {
        PetContents::Instance().QuickPetSummon(usebyAuto);
        return false;
    }
    // The morph scroll is sent at once under automatic use. By hand it opens the favourites
    // instead, and nothing is sent from here.
    if (usebyAuto || item->itemId != constants.GetMorphScrollID()) return true;
    UIManager::Instance().ShowUI<UIWidgetMorphFavorite>(nullptr);
    return false;
}

// Without a character the answer is false and no message is shown. CanUseItem_Buff dereferences
// FindPC() unchecked, so this test has to pass before it is called.
bool InventoryManager::CanUseItem_PlayerStatus(bool usebyAuto) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return false;
    if (!pc->Dead() && pc->IsControllable() && !ZonePlayer::Instance().HasAbnormalFlag(eBuffConfig::ItemUse)) {
        return true;
    }
    if (!usebyAuto) Tell("SystemMessage_Abnormal_Disable");
    return false;
}

// Automatic use is refused without a message, since it may try over and over.
bool InventoryManager::CanUseItem_ItemStatus(const InstanceItem& item, bool usebyAuto) const {
    if (item.isLocked) {
        if (!usebyAuto) Tell("SystemMessage_Lock_ItemConsume");
        return false;
    }
    if (item.IsCooldownRunning()) {
        if (!usebyAuto) Tell(IsCoolingDown);
        return false;
    }
    // Automatic use has one more condition: a request that is under way may start a cooldown for
    // this item which IsCooldownRunning cannot show yet.
    return !usebyAuto || !IsAboutToCoolDown(item);
}

// Goes by item ID, so any stack of that kind counts; the overload below goes by serial. In both,
// an entry whose reply is no longer awaited does not count.
bool InventoryManager::IsInUse(int itemId) const {
    return std::ranges::any_of(_itemsInUse, [itemId](const auto& entry) {
        const Use& use = entry.second;
        return use.item->itemId == itemId && use.reply.IsAwaited();
    });
}

bool InventoryManager::IsInUse(const InstanceItem& item) const {
    const Use* use = _itemsInUse.Find(item.serial);
    return use && use->reply.IsAwaited();
}

// Closes the gap between sending a request and the reply that sets the cooldown. If item 100 of
// group 7 awaits its reply, item 101 of group 7 is held back, as is any other stack of item 100.
bool InventoryManager::IsAboutToCoolDown(const InstanceItem& item) const {
    int group = CellOf(item.itemData(), &ItemData::GroupDelay);
    for (const auto& [serial, use] : _itemsInUse) {
        // Group 0 means no group. Without this test, all items without a group would hold each
        // other back.
        bool isOfGroup = group != 0 && CellOf(use.item->itemData(), &ItemData::GroupDelay) == group;
        if (use.reply.IsAwaited() && (isOfGroup || use.item->itemId == item.itemId)) return true;
    }
    return false;
}

// Needs a character, which CanUseItem_PlayerStatus has made sure of before.
bool InventoryManager::CanUseItem_Buff(const InstanceItem& item) const {
    const SkillBuffControl& buffs = ZonePlayer::FindPC()->seControl;
    if (item.IsSkillBuffRemoveType()) {
        // What ItemFunction holds depends on the item: here it is a buff group, in
        // CanUseItemFunction a skill or a teleport area, and in Process_UseItem a stat group or a
        // skill.
        if (buffs.GetSkillBuffByGroupId(item.itemData()->ItemFunction)) return true;
        Tell(NeedsItsBuff);
        return false;
    }
    if (!item.IsSkillBuffGroupItem()) return true;
    const SkillBuffInstance* running = buffs.GetSkillBuffByGroupId(item.seData()->skillBuffGroupID);
    // An equal level may be renewed, but a weaker one must not replace a stronger. With level 3
    // running, an item of level 3 passes and one of level 2 is refused.
    if (!running || running->seData->skillBuffLevel <= item.seData()->skillBuffLevel) return true;
    Tell(StrongerBuff);
    return false;
}

bool InventoryManager::CanUseItemFunction(const InstanceItem& item) {
    if (item.IsSkillBookItem()) return !SkillInfoManager::Instance().IsLearnedSkill(item.itemData()->ItemFunction);
    // Items that link to no teleport data have nothing to check here and pass.
    if (CellOf(item.itemData(), &ItemData::LinkDataTable) != eLinkDataTable::TeleportData) return true;
    int zoneId = GameScenes::Get().CurrentZoneId();
    auto area = static_cast<eTeleportAreaType>(item.itemData()->ItemFunction);
    Row<RowList<TeleportData>> places = DataManager::Get<LoaderTeleportData>().GetTeleportDataList(zoneId, area);
    Row<ZoneSettingData> zone = DataManager::Get<LoaderZoneSettingData>().GetZoneData(zoneId);
    // One of two is enough: the zone has places of the item's area type, or it names an exit with
    // an ID of at least 1. So a zone without places can still be left by its exit.
    return (places && !places->empty()) || CellOf(zone, &ZoneSettingData::ExitTeleportId) >= 1;
}

// Opens the box itself or through a popup, and returns false so that the caller does not send it
// too. Nothing happens while another box is cached, as one box is opened at a time.
bool InventoryManager::CanOpenBox(const ItemPtr& item) {
    if (_cachedBoxSerial != 0 || !GetItem(item->serial)) return false;
    UIManager& windows = UIManager::Instance();
    windows.CloseUI<UIPopupResultItemBox>();
    if (item->IsSelectBox()) {
        // Each of the two popups is closed before the other kind of box goes on, so they do not
        // stand open together for different boxes.
        windows.CloseUI<UIPopupOpenItemBox>();
        windows.ShowUI<UIPopupItemBox>([item](UIPopupItemBox& popup) { popup.SetData(item); });
        return false;
    }
    windows.CloseUI<UIPopupItemBox>();
    // With a single box there is no number to ask for, so it is requested at once.
    if (item->count <= 1) {
        UseMultipleNonSelectBox(item, 1);
        return false;
    }
    windows.ShowUI<UIPopupOpenItemBox>([item](UIPopupOpenItemBox& popup) {
        popup.SetData(item, [](const ItemPtr& box, int count) { Instance().UseMultipleNonSelectBox(box, count); });
    });
    return false;
}

void InventoryManager::UseMultipleNonSelectBox(const ItemPtr& item, int count) {
    // The 0 says that no reward was chosen; ItemSelectedFromBox passes the reward group in its
    // place.
    RequestBoxes(item, count, 0);
}

void InventoryManager::ItemSelectedFromBox(int rewardGroupId, const ItemPtr& item, int count) {
    RequestBoxes(item, count, rewardGroupId);
}

// The last stop for both kinds of box. The tests of player and item are made again, with messages,
// because a popup may have been open since they last passed.
void InventoryManager::RequestBoxes(const ItemPtr& item, int count, int parameter) {
    if (!GetItem(item->serial) || !CanUseItem_PlayerStatus(false) || !CanUseItem_ItemStatus(*item, false)) return;
    // IsInUse has to be asked before the cache is set. SendUseItem would turn such an item down
    // without a word, and the cache would block further boxes until its timer cleared it.
    if (IsNoSlot(true) || IsOverWeight(true) || _cachedBoxSerial != 0 || IsInUse(*item)) return;
    ToggleOnBoxCache(item->serial, count);
    SendUseItem(item, count, parameter);
}

// Remembers the box being opened, which blocks others until ToggleOffBoxCache. The timer is a
// fallback for when no reply clears it.
void InventoryManager::ToggleOnBoxCache(int64_t serial, int count) {
    constexpr float _DELAY_TIME_FOR_TOGGLE_BOX_CACHE = 3;
    _cachedBoxSerial = serial;
    _cachedBoxCount = count;
    CallLater(NoBoxInTheBag, _DELAY_TIME_FOR_TOGGLE_BOX_CACHE, [this, serial, count] {
        const Use* opening = _itemsInUse.Find(serial);
        bool isUnderWay = opening && opening->reply.IsAwaited();
        // While the reply is still awaited, the same box is cached again for another delay of 3,
        // so a slow reply is looked for after 3, 6, 9 and so on. Otherwise the cache is freed.
        isUnderWay ? ToggleOnBoxCache(serial, count) : ToggleOffBoxCache();
    });
}

void InventoryManager::ToggleOffBoxCache() {
    // A timer left over from this box would later find no use under its serial, and would clear
    // the cache of the next box too early.
    CancelCalls(NoBoxInTheBag);
    _cachedBoxSerial = 0;
    // The count at rest is 1 and not 0; a serial of 0 is what marks the cache as free.
    _cachedBoxCount = 1;
}

// Closes the use that SendUseItem opened. Success goes through the effects, then automatic use,
// then counts and cooldowns. A refusal frees the box cache where needed, tells the player why, and
// passes the result to automatic use.
void InventoryManager::Process_SC_UseItem(const SC_UseItem& packet) {
    ItemPtr item = GetItem(packet.serial);
    if (const Use* use = _itemsInUse.Find(packet.serial)) {
        // Must come before Remove, which ends the life of the entry that use points to. The kept
        // pointer serves when the item is no longer in the bag, as after the last one of a stack.
        if (!item) item = use->item;
        _itemsInUse.Remove(packet.serial);
    }
    if (packet.result == Result::Success) {
        if (!item) return;
        if (item->IsBox()) {
            Row<ItemBoxClassHubData> hub = ItemUtil::GetBoxClassHub(*item->itemData());
            // Just boxes marked noneInvenBox free the cache here. For others it stays set after
            // this reply, and if nothing else clears it, the timer does, as the use is no longer
            // listed.
            if (hub && hub->noneInvenBox) ToggleOffBoxCache();
            UIManager::Instance().CloseUI<UIPopupItemBox>();
        }
        Process_UseItem(*item);
        QuickslotContents::Instance().AutoUse().OnItemUsed(*item);
        return UpdateItemCountAndCooldown(item, packet.limitCooltime);
    }
    // A refusal may name no item.
    if (!item || item->IsBox()) ToggleOffBoxCache();
    switch (packet.result) {
        // Both get the same message that the test before sending shows.
        case Result::CannotUseItemByGroupCooltime:
        case Result::CannotUseItemByCooltime:
            Tell(IsCoolingDown);
            break;
        case Result::FailedToChargeDungeonTime:
            Tell(StayTimeIsFull);
            break;
        case Result::NotFoundAcotrInZone:
            // The character had left the zone before the request arrived.
            break;
        case Result::CannotUseItemByUncontrolled:
            // The last potion of one who has died meanwhile, or is on the way out.
            if (GamePlayer::Get().IsDead() || !ZoneManager::Instance().MayDepart(true)) break;
            // Reached when the character is alive and may depart. The refusal is then worth
            // telling and gets the usual message for its result.
            [[fallthrough]];
        default:
            UIManager::Instance().ShowPacketResultMessage(packet.result);
            break;
    }
    // Automatic use hears of the refusal in the cases without a message too, but not when no item
    // could be found.
    if (item) QuickslotContents::Instance().AutoUse().OnItemUseFail(packet.result, item->serial);
}

// Shows what the use has brought and passes it on to the part of the game concerned. Counts and
// cooldowns are left to UpdateItemCountAndCooldown, which the caller runs afterwards.
void InventoryManager::Process_UseItem(const InstanceItem& item) {
    if (!item.itemData()) return;
    const ItemData& row = *item.itemData();
    std::string name = item.GetNameLocalized();
    // Shared by the elixirs and the stat reset, as each of them changes the stat points and so has
    // to ask for them anew.
    auto tellElixir = [](const std::string& text) {
        UIManager::Instance().ShowSystemMessage(text);
        // The reply brings the new counts.
        NetworkManager::Instance().Send(CS_StatBonus());
    };
    switch (row.ItemType) {
        case eItemType::DungeonStayTimeCharging:
            Tell(StayTimeCharged);
            DungeonContents::Instance().OnChanged();
            break;
        case eItemType::StatPointElixir:
            tellElixir(Localization::Format("SystemMessage_Elixir_Complete", name, "1"));
            break;
        case eItemType::FixStatElixir: {
            Row<StatOptions> stats = DataManager::Get<LoaderStatGroupData>().GetStatListByGroupId(row.ItemFunction);
            // The message names the first stat of the group; with no row or an empty list the name
            // is left blank.
            std::string stat = stats && !stats->empty() ? Localization::Get(stats->front().Data->Name) : std::string();
            tellElixir(Localization::Format("SystemMessage_FixElixir_Complete", name, stat, "1"));
            break;
        }
        case eItemType::StatResetScroll:
            tellElixir(Localization::Get("SystemMessage_StatReset_Complete"));
            break;
        case eItemType::StatLimitExceedElixir:
            tellElixir(Localization::Format("SystemMessage_LimiteElixir_Complete", name));
            break;
        case eItemType::CharacterSlotExpansion:
            UIManager::Instance().ShowPopup(PopupOKParam::Localized(
                "UI_Lobby_Character_Slot_TITLE", "UI_Lobby_Character_Slot_Open_Desc", "UI_Common_Button_1", nullptr));
            break;
        case eItemType::PetCallStone:
            PetContents::Instance().AddCard(row);
            break;
        case eItemType::TurnIntoCard:
            MorphContents::Instance().AddCard(row);
            break;
        default:
            // Items without a case of their own may still teach a skill, known by the table they
            // link to.
            if (row.LinkDataTable == eLinkDataTable::SkillBaseData) {
                SkillInfoManager::Instance().AddItemSkill(row.ItemFunction, row.ItemId, true);
            }
            break;
    }
    // What is drunk all the time says nothing.
    constexpr int32_t QuietItem = 40110031;
    const ConstantConfig& potions = DataManager::Get<LoaderConstantConfig>().Expect("HPPotionSlot");
    // Comes after the switch for all types, so an elixir shows this message as well as its own.
    // The two potions are read from the config row, while the third ID is fixed in the code.
    if (row.ItemId != potions.Value1 && row.ItemId != potions.Value2 && row.ItemId != QuietItem) {
        UIManager::Instance().ShowUseItemMessage(row);
    }
}

// Spreads one cooldown over all items that share it, then refreshes each touched item once.
void InventoryManager::UpdateItemCountAndCooldown(const ItemPtr& item, DateTime limitCooltime) {
    // The used item is in the list from the start, so its new count is shown even if no cooldown
    // follows.
    Items changed = {item};
    auto coolDown = [&](const Items& items, DateTime end, int seconds) {
        for (const ItemPtr& each : items) {
            each->SetLimitCooltime(end, seconds);
            AddOnce(changed, each);
        }
    };
    // A default DateTime means that the reply set no cooldown; the refresh below is done all the
    // same.
    if (limitCooltime != DateTime() && item->itemData()) {
        int delay = item->itemData()->UseDelay;
        // Other stacks of the same ID cool down together with the used one, up to the end that the
        // server gave.
        coolDown(GetItemsByItemID(item->itemId), limitCooltime, delay);
        if (int group = item->itemData()->GroupDelay) {
            int groupDelay = CellOf(DataManager::Get<LoaderItemGroupDelayData>().GetItemGroupDelayData(group),
                                    &ItemGroupDelayData::GroupDelay);
            // The server's end belongs to the item's own delay, so the difference of the delays
            // moves it to the group's end. With a delay of 10, a group delay of 30 and an end at
            // 12:00:10, the use began at 12:00:00 and the group ends at 12:00:30. Stacks of the
            // used item are in the group too, and as this runs second, the group's time is the one
            // they keep.
            coolDown(GetItemsByCooldownGroupID(group),
                     VantaCommon::AddTime(limitCooltime, TimeSpan::FromSeconds(groupDelay - delay)), groupDelay);
        }
    }
    UpdateUI(changed);
}

}
