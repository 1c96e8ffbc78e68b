/*
 * Shows an item on the ground and tells who may pick it up. Spawn finds the item's row, and by its
 * type and rank the drop model; the loaded body arrives in ShowModel, which records its renderers
 * and starts the glow. Despawn stops the glow and hides the body, and RemoveCharacter destroys it.
 */
#include "client/zone/objects/ZoneCharacterDropObject.h"

#include <utility>

#include "client/combat/action/ActionConstants.h"
#include "client/combat/action/ShowEvents.h"
#include "client/core/text/Localization.h"
#include "client/core/util/Ground.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemDropModel.h"
#include "client/features/party/PartyManager.h"
#include "client/zone/visual/EffectManager.h"
#include "client/zone/visual/MaterialFX.h"
#include "engine/base/Format.h"

namespace vanta {

using namespace ActionConstants;

void ZoneCharacterDropObject::Spawn(int32_t zid, int32_t itemId) {
    zId = zid;
    // This is what makes IsDropObject true, and Dead then depends on zId alone.
    CharacterData = nullptr;
    DropObjectData = DataManager::Get<LoaderItemData>().GetItemData(itemId);
    // GetDisplayName reads DropObjectData, so the lookup has to come first. An item without a row
    // gets an empty name.
    CharacterInfo.Name = GetDisplayName();
    _itemDropModelData = DataManager::Get<LoaderItemDropModel>().GetItemDropModelData(
        CellOf(DropObjectData, &ItemData::ItemType), CellOf(DropObjectData, &ItemData::ItemRank));
    // Without a drop model there is no body and no glow, but the nameplate below is still switched
    // on.
    if (_itemDropModelData) {
        LoadModel(_itemDropModelData->Index, {});
        LoadModelPart(Format("character/obj/{0}.prefab", _itemDropModelData->DropModel),
                      [this](Ref<SceneObject> model) { ShowModel(model); });
    }
    SetNameplate(true);
}

void ZoneCharacterDropObject::SetFieldInfo(const FieldObjectPacket& info) {
    OwnerCharId = info.priorityCharId;
    isPartyOwner = info.isPartyPriority;
}

void ZoneCharacterDropObject::SetTargetObjectPositon(Vector3 position) {
    Object().SetPosition(TroskUtil::GetGroundPosition(position));
}

void ZoneCharacterDropObject::Despawn(float delay) {
    DropObjectData = nullptr;
    // The ticket is set to 0 as it is taken, so a second Despawn doesn't stop the same effect
    // again.
    if (int64_t glow = std::exchange(_itemDropModelEffectUID, 0)) EffectManager::Instance().StopEffect(glow);
    ZoneNonBattleCharacter::Despawn(delay);
    // Hides the body without waiting for the delay. RemoveCharacter sets _itemModel to null, hence
    // the check.
    if (_itemModel) SetAlpha(0);
}

bool ZoneCharacterDropObject::IsOwner(int64_t charId, int64_t partyId) const {
    // The flag decides which id counts. With OwnerCharId 700 and isPartyOwner set, party 700 may
    // take it, but character 700 of party 12 may not.
    return OwnerCharId == 0 || OwnerCharId == (isPartyOwner ? partyId : charId);
}

bool ZoneCharacterDropObject::IsOwnedByPlayer() const {
    return IsOwner(PartyManager::MyCharId(), PartyManager::Instance().PartyId());
}

std::string ZoneCharacterDropObject::GetDisplayName() const {
    return DropObjectData ? Localization::Get(DropObjectData->ItemName.Value()) : std::string();
}

int32_t ZoneCharacterDropObject::GetInteractionActionCode(bool bareHands) const {
    return bareHands ? CRC_CODE_ACTION_GATHER : CRC_CODE_ACTION_GATHERBATTLE;
}

void ZoneCharacterDropObject::SetAlpha(float alpha) {
    Ref<MaterialFX> fx = _itemModel ? _itemModel->Get<MaterialFX>() : nullptr;
    if (!fx) return;
    // From 1 upwards the effect is taken off altogether instead of being set to a full value.
    if (alpha >= 1) return fx->Clear();
    FrameEventMaterialFX preset;
    preset.SetHideValue(alpha);
    fx->SetFrameEventLegacy(preset);
}

void ZoneCharacterDropObject::RestoreRenderMaterial() {
    for (const auto& [renderer, materials] : _modelRenderer) {
        if (renderer) renderer->materials = materials;
    }
}

void ZoneCharacterDropObject::RemoveCharacter() {
    if (Ref<SceneObject> model = std::exchange(_itemModel, nullptr)) model->Destroy();
    // The entries refer to renderers of the model just destroyed, and ShowModel only appends, so
    // the next body needs an empty list.
    _modelRenderer.clear();
    ZoneNonBattleCharacter::RemoveCharacter();
}

void ZoneCharacterDropObject::ShowModel(Ref<SceneObject> model) {
    if (!model) return;
    _itemModel = model;
    model->SetParent(&Object(), Placing::KeepLocal);
    model->SetActive(true);
    for (const Ref<Renderer>& renderer : model->FindAll<Renderer>(Search::WithInactive)) {
        renderer->castsShadow = renderer->receivesShadows = false;
        // The materials are noted before MaterialFX is set up below, since RestoreRenderMaterial
        // puts back exactly these.
        _modelRenderer.push_back({renderer, renderer->materials});
    }
    model->GetOrAdd<MaterialFX>()->Init(this);
    _itemDropModelEffectUID = EffectManager::Instance().PlayCEOnAdd(_itemDropModelData->DropModelEffect, model, {});
}

}
