// What a player's character wears and holds, and which script goes with it.

#include <algorithm>

#include "client/combat/SkillInfoManager.h"
#include "client/combat/StatUtil.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderCharacterModel.h"
#include "client/data/loaders/character/LoaderMorphData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemEquipModelData.h"
#include "client/features/morphs/MorphContents.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "client/zone/visual/EffectManager.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// Items in other slots do not alter the look: EquipVisualItem ignores them and
// GetCompareChangeEquipItemList does not report them.
constexpr eEquipSlotType SeenSlots[] = {eEquipSlotType::Armor, eEquipSlotType::MainWeapon, eEquipSlotType::SubEquip};

Row<ItemData> ItemOf(int32_t itemId) {
    return DataManager::Get<LoaderItemData>().GetItemData(itemId);
}

Row<CharacterModel> ModelOf(int32_t modelId) {
    return DataManager::Get<LoaderCharacterModel>().GetCharacterModelData(modelId);
}

// Call it once the player's equipment has changed.
void UpdateItemSkill(const std::shared_ptr<InstanceItem>& newItem, const std::shared_ptr<InstanceItem>& oldItem) {
    auto skillOf = [](const std::shared_ptr<InstanceItem>& item) {
        return item ? CellOf(item->itemData(), &ItemData::ItemSkill) : 0;
    };
    SkillInfoManager& skills = SkillInfoManager::Instance();
    int32_t oldSkill = skillOf(oldItem);
    int32_t newSkill = skillOf(newItem);
    // What the character has learned itself stays.
    const SkillInfo* known = skills.GetPlayerSkill(oldSkill);
    // A nonzero ownedItemId marks a skill that came with an item.
    bool isOfItem = known && known->ownedItemId != 0;
    // Equipment() is already up to date, so GrantsSkill also counts the item just put on. If that
    // or another worn piece gives the same skill, it is kept.
    if (isOfItem && !ZonePlayer::Instance().Equipment().GrantsSkill(oldSkill)) skills.DeleteSkill(oldSkill, true);
    // skillOf gives 0 for no item, so newItem is not null when newSkill is above 0.
    if (newSkill > 0 && !skills.IsLearnedSkill(newSkill)) skills.AddItemSkill(newSkill, newItem->itemId, false);
}

}

void ZoneCharacterPC::InitVisualEquipList(const std::vector<OtherItemPacket>& items) {
    _equipVisualItems.Clear();
    for (const OtherItemPacket& item : items) {
        if (item.equipSlot != 0) _equipVisualItems.TryAdd(static_cast<eEquipSlotType>(item.equipSlot), item.itemId);
    }
    RefreshEquipFlags();
}

// Records the change in _equipVisualItems and then brings the model in line: a weapon is exchanged
// on the present body, while armour with another model needs a whole new body through SetModel.
void ZoneCharacterPC::EquipVisualItem(int32_t itemId, bool equip) {
    eEquipSlotType slot = CellOf(ItemOf(itemId), &ItemData::EquipSlotType);
    if (!Contains(SeenSlots, slot)) return;
    // There may be nothing to load.
    if (slot == eEquipSlotType::Armor) isEquipItemChange = false;
    // With item 5 shown, putting on 5 or taking off 7 changes nothing, while putting on 7 or
    // taking off 5 goes on. So a late removal of an item that has already been replaced does not
    // empty the slot.
    if (equip == (ShownItem(slot) == itemId)) return;
    // Read before the list changes, as GetArmorModelID depends on it. Two armours may share one
    // model, and then no new body is loaded.
    int32_t formerBody = GetArmorModelID();
    _equipVisualItems.Set(slot, equip ? itemId : 0);
    RefreshEquipFlags();
    // The list is still kept up to date while morphed. GetArmorModelID and
    // GetWeaponModelPrafabInfo read it again once the character is back in its own form.
    if (IsMorph() || !BattleControl()) return;

    if (slot != eEquipSlotType::Armor) {
        Row<CharacterModel> weapon = GetSpecificClassModelData(itemId);
        if (!weapon || !BattleModel()) return;
        BattleModel()->EquipWeapon(*weapon, CharacterData->ModelId, equip,
                                   UnlessLeft([this](Ref<SceneObject> held) { OnCompleteEquipWeapon(held); }));
    } else if (GetArmorModelID() != formerBody) {
        if (!Dead()) actionQueuingInfo.SetActiveActionInfo(*BattleControl());
        isEquipItemChange = true;
        SetModel(GetArmorModelID());
    }
}

std::vector<OtherItemPacket> ZoneCharacterPC::GetCompareChangeEquipItemList(
    const std::vector<OtherItemPacket>& items) const {
    std::vector<OtherItemPacket> changes;
    for (eEquipSlotType slot : SeenSlots) {
        auto* found = FindBy(items, static_cast<int32_t>(slot), &OtherItemPacket::equipSlot);
        int32_t wanted = found ? found->itemId : 0;
        if (wanted == ShownItem(slot)) continue;
        // A replaced item gets no entry of its own, because putting on the new one overwrites the
        // slot. With armour 10 and weapon 20 shown, and only armour 11 wanted, the result is 11 to
        // put on and 20 to take off.
        changes.push_back({wanted != 0 ? wanted : ShownItem(slot), static_cast<int32_t>(slot), wanted != 0});
    }
    return changes;
}

void ZoneCharacterPC::EquipItem(int slot, const std::shared_ptr<InstanceItem>& newItem,
                                const std::shared_ptr<InstanceItem>& oldItem, eEquipActionType actionType,
                                bool applyModel) {
    if (ZonePlayer::FindPC().Get() == this) {
        bool isPutOn = actionType != eEquipActionType::Unequip;
        // On removal newItem is the piece that leaves. The stat and skill updates must then see
        // nothing put on, while AddEquipItem and EquipVisualItem still need the item itself.
        std::shared_ptr<InstanceItem> worn = isPutOn ? newItem : nullptr;
        StatUtil::ApplyItemStatDiff(CharacterStatus.StatTotal, worn, oldItem);
        ZonePlayer::Instance().Equipment().AddEquipItem(slot, newItem, isPutOn);
        StatUtil::ApplySetItemStatDiff(CharacterStatus.StatTotal, worn, oldItem);
        UpdateItemSkill(worn, oldItem);
    }
    if (applyModel && newItem) EquipVisualItem(newItem->itemId, actionType != eEquipActionType::Unequip);
    RefreshEquipFlags();
    SkillInfoManager::Instance().SetNormalAttackSkill(IsBareHands());
}

void ZoneCharacterPC::UpdateEquipItem(const std::shared_ptr<InstanceItem>& oldItem,
                                      const std::shared_ptr<InstanceItem>& newItem) {
    StatUtil::ApplyItemStatDiff(CharacterStatus.StatTotal, newItem, oldItem);
    // This is a change on its own, so it is announced here; EquipItem leaves that to its caller.
    StatUtil::NotifyChanges(CharacterStatus);
}

// The form comes first, then the model of the worn armour for this class, then the class's own
// body. A form without a CharacterBase row also falls back to the class's body.
int32_t ZoneCharacterPC::GetArmorModelID() const {
    if (IsMorph()) {
        Row<CharacterBase> form = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(_morphInfo.characterId);
        return (form ? form : CharacterData)->ModelId;
    }
    Row<CharacterModel> armor = GetSpecificClassModelData(ShownItem(eEquipSlotType::Armor));
    return armor ? armor->Id : CharacterData->ModelId;
}

ZoneBattleCharacter::HeldItem ZoneCharacterPC::GetWeaponModelPrafabInfo(eCacheBoneType boneType,
                                                                        int32_t baseModelId) const {
    for (eEquipSlotType slot : {eEquipSlotType::MainWeapon, eEquipSlotType::SubEquip}) {
        // The main weapon is asked before the second item, and the first with a model name for
        // this bone wins. A morphed character skips both, so the base class decides.
        Row<CharacterModel> weapon = IsMorph() ? nullptr : GetSpecificClassModelData(ShownItem(slot));
        std::string name = BattleCharacterModel::WeaponOf(weapon, boneType);
        if (!name.empty()) return {name, weapon->ModelScale};
    }
    return ZoneBattleCharacter::GetWeaponModelPrafabInfo(boneType, baseModelId);
}

bool ZoneCharacterPC::CheckReLoadActionData(bool loadAction) {
    eItemType weapon = CellOf(ItemOf(ShownItem(eEquipSlotType::MainWeapon)), &ItemData::ItemType);
    const std::string& script = VantaCommon::GetActionScriptName(*CharacterData, weapon);
    // Another form has a script of its own, whatever the weapon.
    if (loadAction && !IsMorph() && BattleControl() && script != BattleControl()->WantedActionData()) {
        LoadAction(script);
    }
    return script == CharacterData->ActionScript.Value();
}

void ZoneCharacterPC::Morph(int32_t morphGroupId, eCharacterClass classType, bool applyImediatly) {
    bool begins = morphGroupId > 0;
    // To end a form, its row is looked up by the current group before _morphInfo is cleared,
    // because the effect for the end is taken from it.
    Row<MorphData> morph =
        DataManager::Get<LoaderMorphData>().GetMorphData(begins ? morphGroupId : GetMorphGroupId(), classType);
    // A group without a row for this class is ignored, and the present form stays.
    if (begins && !morph) return;
    _morphInfo = begins ? MorphInfo{morphGroupId, morph->CharacterBaseId, morph->SkillAttackRange} : MorphInfo();
    if (!applyImediatly || !BattleControl()) return;

    auto onBody = [this, morph](Ref<SceneObject> body, int32_t modelId) {
        OnLoadModelAfter(body, modelId);
        // IsMorph is asked when the body arrives, by which time _morphInfo holds the new form: the
        // start effect for a form, the end effect for the way back.
        EffectManager::Instance().PlayCEOnAdd(
            CellOf(morph, IsMorph() ? &MorphData::MorphStartEffectId : &MorphData::MorphEndEffectId), this);
        CameraManager* camera = CameraManager::Existing();
        if (IsMyPC && camera) camera->ChangeToUserCamera();
    };
    // The control gets the data of the new form first, and the body is loaded from its callback.
    // CheckReLoadActionData(false) loads nothing here; it tells whether the held weapon goes with
    // the default script of the class.
    BattleControl()->InitData(IsMorph() ? _morphInfo.characterId : CharacterData->Id,
                              IsMorph() || CheckReLoadActionData(false),
                              UnlessLeft([this, onBody](bool) { LoadModel(GetArmorModelID(), onBody); }));
    MorphContents* morphs = IsMyPC ? MorphContents::Existing() : nullptr;
    if (morphs) morphs->OnMorphed();
}

void ZoneCharacterPC::RefreshMorph() {
    int32_t groupId = 0;
    // The highest group wins. With buffs of groups 3 and 5 the form is 5; when the second ends it
    // is 3, and with none left it is 0, its own form. An unchanged group does not load the model
    // again.
    for (const SkillBuffInstance& buff : seControl.BuffList()) groupId = std::max(groupId, buff.morphGroupId);
    if (!Dead() && groupId != GetMorphGroupId()) Morph(groupId, CharacterData->CharacterClass, true);
}

void ZoneCharacterPC::ApplyChangedEquipment(const std::vector<OtherItemPacket>& items) {
    std::vector<OtherItemPacket> changes = GetCompareChangeEquipItemList(items);
    for (const OtherItemPacket& change : changes) EquipVisualItem(change.itemId, change.isEquip);
    // Checked once after the whole list is applied, so the script is chosen by the final weapon.
    if (!changes.empty()) CheckReLoadActionData(true);
}

int32_t ZoneCharacterPC::ShownItem(eEquipSlotType slot) const {
    const int32_t* itemId = _equipVisualItems.Find(slot);
    // A slot that was never filled and one that was emptied both read as 0.
    return itemId ? *itemId : 0;
}

// An item names an equip model, and the class picks the CharacterModel row from that, so one item
// can look different on different classes.
Row<CharacterModel> ZoneCharacterPC::GetSpecificClassModelData(int32_t itemId) const {
    int32_t equipModelId = CellOf(ItemOf(itemId), &ItemData::EquipModelId);
    if (equipModelId <= 0) return {};
    const auto& models = DataManager::Get<LoaderItemEquipModelData>();
    return ModelOf(models.GetItemEquipModelID(equipModelId, CharacterData->CharacterClass));
}

// Both flags are derived from the visual list, so this has to run after the list changes. While
// morphed, the second one follows the form's model.
void ZoneCharacterPC::RefreshEquipFlags() {
    SetAniTrigger(eAniFlag::IsBareHands, ShownItem(eEquipSlotType::MainWeapon) == 0);
    SetAniTrigger(eAniFlag::IsEquipSmall, CellOf(ModelOf(GetArmorModelID()), &CharacterModel::UseSmallAnimation));
}

void ZoneCharacterPC::OnCompleteEquipWeapon(Ref<SceneObject> weapon) {
    ZonePlayer* player = ZonePlayer::Existing();
    // Relies on the order of eState: Skill and the states after it count as busy. In these, and
    // for other characters, the weapon is not hidden and the animation is not changed.
    bool isBusy = player && player->currentState() >= ZonePlayer::eState::Skill;
    if (!IsMyPC || !Object().IsActive() || isBusy) return;
    weapon->SetActive(false);
    _hiddenWeapons.push_back(weapon);
    StartRoutine(_changeWaitAnimation, ChangeWeaponAnimation());
}

// A weapon is not seen in a hand that still holds it like the former one.
Routine ZoneCharacterPC::ChangeWeaponAnimation() {
    while (BattleControl()->IsLoadingActionData() || (BattleModel() && BattleModel()->IsLoading())) {
        co_await NextFrame();
    }
    const ActionChart* playing = BattleControl()->GetCurrentChart();
    // What plays may still come from the former script; this is the chart that the present script
    // has for the same action. If both name the same animation file, the weapon can be shown
    // without a restart.
    const ActionChart* wanted = BattleControl()->FindActionChart(BattleControl()->ActionCode());
    if (playing && wanted && wanted->strAnimationFilename != playing->strAnimationFilename) {
        BattleControl()->SetActiveActionChart(wanted->dwHashcode, true);
        co_await EndOfFrame();
    }
    // Emptying the list also tells OnEnabled that nothing is left to show. A weapon may be gone by
    // now, hence the null check.
    for (const Ref<SceneObject>& weapon : std::exchange(_hiddenWeapons, {})) {
        if (weapon) weapon->SetActive(true);
    }
}

}
