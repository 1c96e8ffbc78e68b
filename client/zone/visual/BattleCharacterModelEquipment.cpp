// What a body holds.

#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderCharacterModel.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/TemplateShare.h"

namespace vanta {

using enum eCacheBoneType;

// A null row, an invalid name or a bone other than the two hands gives an empty string, which
// EquipWeapon takes to mean that the row has nothing for that hand.
std::string BattleCharacterModel::WeaponOf(Row<CharacterModel> row, eCacheBoneType hand) {
    if (!row || (hand != Weapon_L && hand != Weapon_R)) return {};
    const std::string& name = hand == Weapon_L ? row->LeftWeaponPrefab : row->RightWeaponPrefab;
    return VantaCommon::IsValidDataAssetString(name) ? name : std::string();
}

void BattleCharacterModel::InitWeaponModel(int32_t baseModelId) {
    for (eCacheBoneType hand : {Weapon_R, Weapon_L}) {
        auto [name, scale] = Fighter()->GetWeaponModelPrafabInfo(hand, baseModelId);
        // An empty name is skipped here, because EquipItemBone would take it as an order to empty
        // the hand.
        if (!name.empty()) EquipItemBone(name, scale, hand);
    }
}

void BattleCharacterModel::EquipWeapon(const CharacterModel& weapon, int32_t armorModelId, bool equip,
                                       const OnEquipped& onEquipped) {
    Row<CharacterModel> armor = DataManager::Get<LoaderCharacterModel>().GetCharacterModelData(armorModelId);
    if (!armor) return;
    // The row's own scale counts if it has no PrefabData; with PrefabData the item gets 1.
    float scale = weapon.PrefabData.Empty() ? weapon.ModelScale : 1;
    for (auto [hand, otherHand] : {std::pair(Weapon_L, Weapon_R), std::pair(Weapon_R, Weapon_L)}) {
        std::string name = WeaponOf(&weapon, hand);
        // A one-handed weapon leaves the other hand alone: with a right name and no left one, the
        // pass for the left hand ends here. If both names are empty, neither pass is skipped and
        // both hands are emptied.
        if (weapon.ModelType == eModelType::Weapon && name.empty() && !WeaponOf(&weapon, otherHand).empty()) continue;
        // Taking a weapon off gives the hand back what the armor's row has for it, or empties it
        // if that has nothing. An empty name goes through as it is, and empties the hand whether
        // `equip` is set or not.
        EquipItemBone(equip || name.empty() ? name : WeaponOf(armor, hand), scale, hand, onEquipped);
    }
}

void BattleCharacterModel::EquipItemBone(const std::string& dataPath, float scale, eCacheBoneType boneType,
                                         OnEquipped onEquipped) {
    if (!VantaCommon::IsValidDataAssetString(dataPath)) return UnEquipItemBone(boneType);
    auto slot = static_cast<size_t>(boneType);
    // The wish is stored before anything is loaded. Asking again for the same path ends here,
    // without a second load and without a call of `onEquipped`.
    if (std::exchange(_equipment.at(slot).path, dataPath) == dataPath) return;
    if (!FindBone(boneType)) {
        return Log::Warning(Format("{0} lacks the bone {1}", Object().Name(), CacheBoneNames[slot]));
    }

    ++_loads;
    auto onResult = Guarded([=, this](Asset<Template> source) {
        --_loads;
        // The wish may have changed during the load. If A and then B are asked for, the result of
        // A finds the path of B and is dropped.
        if (_equipment[slot].path != dataPath) return;
        // This also clears the stored path, so that a later call with the same path tries to load
        // it again.
        if (!source) return UnEquipItemBone(boneType);
        SetEquipItemBone(TemplateShare::Copy(source), boneType, scale);
        if (onEquipped) onEquipped(GetEquipModel(boneType));
    });
    Content::Instance().Load<Template>(Format("character/item/{0}.prefab", dataPath)).Then(onResult);
}

void BattleCharacterModel::UnEquipItemBone(eCacheBoneType boneType) {
    // Emptying the whole slot removes the path too, so a load that is still under way for it finds
    // another path and is dropped.
    Equipment held = std::exchange(_equipment.at(static_cast<size_t>(boneType)), {});
    if (held.object) held.object->Destroy();
}

void BattleCharacterModel::ReleaseEquipItem() {
    for (size_t bone = 0; bone < _equipment.size(); ++bone) UnEquipItemBone(static_cast<eCacheBoneType>(bone));
}

Ref<SceneObject> BattleCharacterModel::GetEquipModel(eCacheBoneType boneType) const {
    return _equipment.at(static_cast<size_t>(boneType)).object;
}

void BattleCharacterModel::SetEquipItemBone(Ref<SceneObject> item, eCacheBoneType boneType, float scale) {
    Equipment& held = _equipment[static_cast<size_t>(boneType)];
    // The old item stays on the bone until the new one is here, so the hand is not empty during a
    // load.
    if (held.object) held.object->Destroy();
    held.object = item;
    item->SetParent(FindBone(boneType), Placing::KeepLocal);
    item->SetLocalRotation({});
    // A scale of 0 or less keeps the one that the item came with.
    if (scale > 0) item->SetLocalScale({scale, scale, scale});

    held.renderers.clear();
    for (const Ref<Renderer>& renderer : item->FindAll<Renderer>(Search::WithInactive)) {
        renderer->Object().SetLayer(Object().Layer());
        renderer->castsShadow = CastsShadow(Character().Get());
        held.renderers.push_back({renderer, renderer->materials});
    }
    ShowAddedParts();
}

}
