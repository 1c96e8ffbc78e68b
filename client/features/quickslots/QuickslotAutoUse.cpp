/*
 * Uses items by itself to keep buffs running and HP up. StartUpdate begins a check twice a second;
 * new items, the end of a buff and OnRenewed lead to the same steps sooner. AutoConsume works out
 * the candidates from the slots and options, and UseOrReserve decides for each whether to use it,
 * wait for its cooldown or turn its slot off. HP potions are drunk through DrinkHPPotion instead.
 * The buff paths share the earliest times of the next requests and the list of reservations, which
 * keep them from asking or waiting twice.
 */
#include "client/features/quickslots/QuickslotAutoUse.h"

#include <algorithm>
#include <cstdint>
#include <optional>

#include "client/combat/SkillBuffControl.h"
#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/core/util/DevicePrefs.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/features/hud/menu/UIHUDMenu.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/morphs/MorphContents.h"
#include "client/features/pets/PetContents.h"
#include "client/features/quickslots/QuickslotContents.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

// Also between two requests for the same, whatever has led to them.
constexpr float CheckInterval = 0.5f;

// The groups that count as potions. These values hold only if the constants have no row of their
// own for them.
struct PotionGroups {
    int32_t HP = 20001;
    int32_t MP = 20002;

    bool Has(int32_t buffGroup) const { return buffGroup == HP || buffGroup == MP; }
};

PotionGroups GetPotionGroups() {
    Row<ConstantConfig> row =
        DataManager::Get<LoaderConstantConfig>().GetConstantCofigData("PotionStatusEffectGroupId");
    return row ? PotionGroups{row->Value1, row->Value2} : PotionGroups();
}

// Null unless the character is alive and takes commands.
Ref<ZoneCharacterPC> FindReadyPC() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return pc && !pc->Dead() && ZonePlayer::Instance().IsPlayerReady() ? pc : nullptr;
}

// Buffs of the same kind replace each other: those of a group, or one without a group.
int32_t KindOf(const SkillBuff& buff) {
    // The sign keeps the two sorts apart: group 55 gives 55, while buff 55 without a group gives
    // -55 and so matches only itself.
    return buff.skillBuffGroupID != 0 ? buff.skillBuffGroupID : -buff.Id;
}

std::string HPPotionKey() {
    // The key names account and character, so characters that share a device keep their own
    // choice.
    const AccountInfo& account = Client::Account();
    return Format("{0}_{1}_{2}", "HUDPotionSlot_", account.UID(), account.CurrentSelectCharacterID());
}

// Whether the player has a pet or a morph for a scroll that calls one. All other items have a purpose. Nullopt until
// the server has told what the player has; it is asked again if that never came.
std::optional<bool> HasPurpose(int32_t itemId) {
    const auto& constants = DataManager::Get<LoaderConstantConfig>();
    if (itemId == constants.GetPetScrollID()) {
        PetContents& pets = PetContents::Instance();
        if (pets.IsListed()) return pets.AutoSummonPetID() != 0;
        pets.ReqPetList();
        return std::nullopt;
    }
    if (itemId == constants.GetMorphScrollID()) {
        MorphContents& morphs = MorphContents::Instance();
        if (morphs.IsListed()) return morphs.CurrentMorphID() != 0;
        morphs.RequireMorphList();
        return std::nullopt;
    }
    return true;
}

void TellUsedUp(const ItemData& item) {
    UIManager::Instance().ShowSystemMessage(
        Localization::Get(item.ItemName) + Localization::Get(" 아이템이 모두 소진되어 퀵슬롯 자동 사용이 취소됩니다."));
}

// The level does not matter: a weaker buff of the same kind counts too, and a stronger one waits
// until it has ended.
bool HasKind(const SkillBuffControl& buffs, const SkillBuff& buff) {
    return std::ranges::any_of(buffs.BuffList(), [kind = KindOf(buff)](const SkillBuffInstance& other) {
        return other.seData && KindOf(*other.seData) == kind;
    });
}

}

int32_t QuickslotAutoUse::GetHPPotionID(bool inverse) {
    const ConstantConfig& potions = DataManager::Get<LoaderConstantConfig>().Expect("HPPotionSlot");
    // The two flags differ in just two cases: small chosen and not inverse, or the other chosen
    // and inverse. Both give the first value; `inverse` thus names the potion that is not chosen.
    return VantaOptions::control.UseSmallHPPotion != inverse ? potions.Value1 : potions.Value2;
}

void QuickslotAutoUse::ChooseHPPotion(bool isSmall) {
    VantaOptions::control.UseSmallHPPotion = isSmall;
    VantaOptions::control.Apply();
    DevicePrefs::SetString(HPPotionKey(), isSmall ? "true" : "false");
}

void QuickslotAutoUse::StartUpdate() {
    // Only a stored "false" chooses the second potion, so a character without a stored choice
    // begins with the small one. Choosing also writes the value back.
    ChooseHPPotion(DevicePrefs::GetString(HPPotionKey()) != "false");
    _bag = InventoryManager::Instance().OnItemsChanged.Subscribe([this](const Items& items) { OnUpdateItem(items); });
    _slots.StartRoutine(_update, ClientUpdateCo());
}

void QuickslotAutoUse::OnRenewed() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    // The subscription belongs to the buffs of this one character object, so it has to be made
    // again for a new one.
    _buffs = pc->seControl.OnSkillBuff.Subscribe(
        [this](const SkillBuffInstance& buff, eOnSkillBuffType change) { OnSkillBuffUpdate(buff, change); });
    InvokeAutoUseItemAll();
}

// Built anew at each call, so a changed slot or option counts from the next call on. Slots come in
// their order and the potion of the options last; an item found twice is listed once. Callers rely
// on that order where two candidates are equal.
std::vector<QuickslotAutoUse::Consumable> QuickslotAutoUse::AutoConsume() const {
    std::vector<Consumable> consumables;
    auto add = [&consumables](int32_t itemId) {
        Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(itemId);
        if (CellOf(item, &ItemData::LinkDataTable) != eLinkDataTable::StatusEffect) return;
        Row<SkillBuff> buff = DataManager::Get<LoaderSkillBuff>().GetSkillBuff(item->ItemFunction);
        if (buff && !FindBy(consumables, itemId, &Consumable::itemId)) consumables.push_back({itemId, buff});
    };
    for (int id = 0; id < QuickslotContents::SlotCount; ++id) {
        const QuickslotContents::Slot& slot = _slots.At(id);
        if (slot.isAuto && slot.content.entityType == eQuickSlotEntityType::ConsumeItem) add(slot.content.entityId);
    }
    if (VantaOptions::control.UseAutoHPPotion) add(GetHPPotionID(false));
    return consumables;
}

bool QuickslotAutoUse::IsAutoConsume(int32_t itemId) const {
    return std::ranges::count(AutoConsume(), itemId, &Consumable::itemId) > 0;
}

Routine QuickslotAutoUse::ClientUpdateCo() {
    while (true) {
        co_await Seconds(CheckInterval);
        Check();
    }
}

void QuickslotAutoUse::Check() {
    // Not while the HUD is hidden as a whole, either.
    Ref<UIHUDMenu> menu = UIManager::Find<UIHUDMenu>();
    if (!menu || !menu->IsActive() || !ZonePlayer::Existing() || !InventoryManager::Existing()) return;
    ZonePlayer& player = ZonePlayer::Instance();
    if (SceneLoader::Instance().CurrentZoneId() != 0) {
        if (!player.PC()) return;
        // The only place that looks at HP. The steps below turn potions away, so a potion in an
        // automatic slot is not drunk at full health.
        bool isLow = player.PC()->CharacterStatus.HP() < player.GetAutoUseMaxHP();
        if (VantaOptions::control.UseAutoHPPotion && isLow) DrinkHPPotion();
    }
    // The best come first: the server does not tell at once what one of them has done.
    InvokeAutoUseItemAll();
    // Gives the weaker ones a turn. If the best of a kind is on cooldown and was only reserved,
    // one of these may fill the gap; if the best was just requested, MayAsk refuses the others of
    // its kind.
    for (const Consumable& consumable : AutoConsume()) UseOrReserve(consumable.itemId);
    player.UpdateSelfSkill();
}

void QuickslotAutoUse::DrinkHPPotion() {
    if (ZonePlayer::Instance().PC()->Dead()) return;
    InventoryManager& bag = InventoryManager::Instance();
    int32_t group = GetPotionGroups().HP;
    for (const auto& [itemId, buff] : AutoConsume()) {
        if (buff->skillBuffGroupID != group) continue;
        InventoryManager::ItemPtr potion = bag.GetNextToUse(itemId);
        // A potion that cannot be used now makes way for the next candidate. As the slots come
        // first, the potion of the options serves as the last resort.
        if (!potion || potion->isLocked || potion->IsCooldownRunning()) continue;
        return bag.UseItem(potion, true);
    }
}

void QuickslotAutoUse::InvokeAutoUseItemAll() {
    std::vector<int32_t> kinds;
    for (const Consumable& consumable : AutoConsume()) {
        // Each kind is handled once, however many items share it, since the call looks through all
        // candidates of that kind itself.
        if (AddOnce(kinds, KindOf(*consumable.buff))) FindAndUseAutoConsumeItemBySkillBuff(*consumable.buff);
    }
}

void QuickslotAutoUse::OnSkillBuffUpdate(const SkillBuffInstance& buff, eOnSkillBuffType change) {
    // The routine gets the row and not the instance, which may be gone by the next frame.
    if (change == eOnSkillBuffType::remove && buff.seData) _slots.StartRoutine(Renew(buff.seData));
}

// What takes the place of a buff comes right after its end, and must not be replaced in turn.
Routine QuickslotAutoUse::Renew(Row<SkillBuff> buff) {
    co_await NextFrame();
    FindAndUseAutoConsumeItemBySkillBuff(*buff);
}

void QuickslotAutoUse::FindAndUseAutoConsumeItemBySkillBuff(const SkillBuff& buff) {
    int32_t best = 0;
    int32_t bestLevel = INT32_MIN;
    for (const auto& [itemId, own] : AutoConsume()) {
        // Only a higher level replaces the choice, so of equals the first one stays. With levels
        // 1, 3 and 3 the second item wins; if it is used up, the check below passes over it and
        // the third is taken.
        if (KindOf(*own) != KindOf(buff) || own->skillBuffLevel <= bestLevel) continue;
        if (InventoryManager::Instance().GetItemStackCount(itemId) == 0) continue;
        best = itemId;
        bestLevel = own->skillBuffLevel;
    }
    if (best != 0) UseOrReserve(best);
}

void QuickslotAutoUse::OnUpdateItem(const Items& items) {
    for (const auto& item : items) {
        if (item->newItem && item->count > 0 && IsAutoConsume(item->itemId)) UseOrReserve(item->itemId);
    }
}

void QuickslotAutoUse::OnItemUsed(const InstanceItem& item) {
    // Holds back requests for this kind for half a second. The buff may not have arrived by the
    // next check, which would then use up a second item.
    if (Row<SkillBuff> buff = item.seData()) _nextUses.Set(KindOf(*buff), Clock::GameTime() + CheckInterval);
}

void QuickslotAutoUse::OnItemUseFail(ePacketCommonResult result, int64_t itemSerial) {
    if (result != Result::CannotUseItemByGroupCooltime && result != Result::CannotUseItemByCooltime) return;
    InventoryManager::ItemPtr item = InventoryManager::Instance().GetItem(itemSerial);
    if (item && IsReserved(item->itemId)) UseOrReserve(item->itemId);
}

// The one gate for all buff items, which may be called at any time and as often as needed.
// Conditions that can pass by themselves, such as death, a lock or a running buff, just end the
// call, and a later check tries again. Only an empty stock or a scroll without a purpose turns the
// slot off.
void QuickslotAutoUse::UseOrReserve(int32_t itemId) {
    Ref<ZoneCharacterPC> pc = FindReadyPC();
    if (!pc) return;
    bool isActive = !pc->Loco.IsStop() || pc->IsBattleState();
    // With this option buffs are renewed only while the character moves or fights, so none are
    // spent on one that stands idle.
    if (VantaOptions::control.AutoBuffWithControl && !isActive) return;
    InventoryManager& bag = InventoryManager::Instance();
    InventoryStackCountItem& stack = bag.GetOrCreateStackcountItemData(itemId);
    if (!stack.seData || GetPotionGroups().Has(stack.seGroupId())) return;
    InventoryManager::ItemPtr item = bag.GetItem(stack.GetSerial());
    if (item && (item->isLocked || stack.itemData->UseLvLimit > ZonePlayer::Instance().Level())) return;
    // Comes before the look at the stock: after the last item is used, its slot stays on until the
    // buff has run out.
    if (HasKind(pc->seControl, *stack.seData)) return;
    if (!item) {
        // The message depends on a request really sent, or it would come back at each check until
        // the server answers.
        if (TurnOff(itemId)) TellUsedUp(*stack.itemData);
        return;
    }
    std::optional<bool> hasPurpose = HasPurpose(itemId);
    // An unknown purpose equals neither true nor false: it passes this line but returns at the
    // next, so the slot stays on while the answer is awaited.
    if (hasPurpose == false) TurnOff(itemId);
    if (hasPurpose != true) return;
    RemoveWeaker(*stack.seData);
    if (item->IsCooldownRunning()) return Reserve(stack, item->GetLeftCooldownSec());
    // Asked last, because a yes also starts the next half second; asked earlier, a call that uses
    // nothing would block one that could. The time belongs to the kind and not to the item, so two
    // items of one kind cannot both be requested.
    if (!MayAsk(_nextUses, KindOf(*stack.seData))) return;
    bag.UseItem(item, true);
    RemoveReserved(itemId);
}

// Once the best of a kind is used, the others would wait in vain.
void QuickslotAutoUse::RemoveWeaker(const SkillBuff& buff) {
    auto isOfKind = [kind = KindOf(buff)](const Reservation& other) { return KindOf(*other.buff) == kind; };
    bool isBest = std::ranges::none_of(_reserved, [&](const Reservation& other) {
        // An equal level is enough to keep them all, so an item's own reservation survives a
        // repeated call and its wait does not start over. For level 3, a reserved level 2 is
        // dropped; if a level 4 waits as well, both stay.
        return isOfKind(other) && other.buff->skillBuffLevel >= buff.skillBuffLevel;
    });
    if (isBest) RemoveReservedIf(isOfKind);
}

void QuickslotAutoUse::Reserve(const InventoryStackCountItem& stack, float cooldown) {
    if (IsReserved(stack.itemId)) return;
    // Waits a little past the cooldown, 10.5 seconds for one of 10, so that the item is not tried
    // while its last moments still run.
    RoutineHandle wait = _slots.StartRoutine(UseReservedItem(cooldown + CheckInterval, stack.itemId));
    _reserved.push_back({stack.itemId, stack.seData, wait});
}

Routine QuickslotAutoUse::UseReservedItem(float waitSeconds, int32_t itemId) {
    co_await Seconds(waitSeconds);
    RemoveReserved(itemId);
    // The player may have changed the slot or the option during the wait.
    if (IsAutoConsume(itemId)) UseOrReserve(itemId);
}

bool QuickslotAutoUse::IsReserved(int32_t itemId) const {
    return std::ranges::count(_reserved, itemId, &Reservation::itemId) > 0;
}

void QuickslotAutoUse::RemoveReserved(int32_t itemId) {
    RemoveReservedIf([itemId](const Reservation& other) { return other.itemId == itemId; });
}

template <class Test>
void QuickslotAutoUse::RemoveReservedIf(Test isChosen) {
    std::erase_if(_reserved, [&](Reservation& reservation) {
        if (!isChosen(reservation)) return false;
        // Erasing the entry alone would leave its routine waiting, and the item would still be
        // tried at the end.
        reservation.wait.Stop();
        return true;
    });
}

// The slot stays automatic until the server has confirmed it.
bool QuickslotAutoUse::TurnOff(int32_t itemId) {
    AwaitedReply& reply = _turnOffReplies.GetOrAdd(itemId);
    // The reply is tested first, so that a call made while one is awaited does not push back the
    // next allowed time.
    if (reply.IsAwaited() || !MayAsk(_nextTurnOffs, itemId)) return false;
    reply = _slots.SetAutoOff(eQuickSlotEntityType::ConsumeItem, itemId);
    return reply.IsSent();
}

// The second list can hold items that the first lacks: turning a slot off leaves its reservation,
// which is dropped only when its wait ends.
std::string QuickslotAutoUse::DebugPrint() const {
    auto nameOf = [](int32_t itemId) {
        return Localization::Get(CellOf(DataManager::Get<LoaderItemData>().GetItemData(itemId), &ItemData::ItemName));
    };
    std::vector<Consumable> consumables = AutoConsume();
    std::string text = Format(
        "<color=cyan> quickslot autoconsume debug</color>\n"
        "<color=yellow> autoconsumeItems count - {0}, / reserved item count - {1}</color>\n\n --- auto consume ---",
        consumables.size(), _reserved.size());
    for (const auto& [itemId, buff] : consumables) {
        text += Format("\n [ name - {0} id -{1} ] , [ se desc -{2}, se id - {3}, se group id - {4} ]", nameOf(itemId),
                       itemId, buff->Desc, buff->Id, buff->skillBuffGroupID);
    }
    text += "\n\n --- reserved ---";
    for (const Reservation& item : _reserved) {
        text +=
            Format("\n{0}item id - {1}, se group id{2}", nameOf(item.itemId), item.itemId, item.buff->skillBuffGroupID);
    }
    return text + "\n\n";
}

bool QuickslotAutoUse::MayAsk(Times& next, int32_t what) {
    double& time = next.GetOrAdd(what);
    if (!Clock::HasReached(time)) return false;
    // A yes books the next time at once. After a yes at 10.0 the same id is refused until 10.5,
    // whether or not the caller's request succeeds; a refusal does not extend the wait.
    time = Clock::GameTime() + CheckInterval;
    return true;
}

}
