#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/data/records/Item.h"
#include "client/protocol/FieldObject.h"
#include "client/zone/objects/ZoneNonBattleCharacter.h"
#include "client/zone/visual/IMaterialFxRenderTarget.h"

namespace vanta {

// An item that lies on the ground. Its zone id is the negative of the one in its packets, which are numbered apart from
// the characters. Scenery that the server spawns as a character has this class, too, but is no drop.
class ZoneCharacterDropObject : public ZoneNonBattleCharacter, public IMaterialFxRenderTarget {
public:
    using ZoneNonBattleCharacter::Spawn;

    // Who may pick it up, or whose party. 0 is everybody.
    int64_t OwnerCharId = 0;
    bool isPartyOwner = false;
    Row<ItemData> DropObjectData;

    void Spawn(int32_t zid, int32_t itemId);
    void SetFieldInfo(const FieldObjectPacket& info);
    // On the ground below that point.
    void SetTargetObjectPositon(Vector3 position);
    void Despawn(float delay) override;

    bool IsOwner(int64_t charId, int64_t partyId) const;
    bool IsOwnedByPlayer() const;
    // As in its packets.
    int32_t GetDropObjectInstanceId() const { return -zId; }
    bool IsDropObject() const override { return !CharacterData; }
    bool IsNonCharacter() const override { return false; }
    // It is picked up, or has expired.
    bool Dead() const override { return IsDropObject() ? zId == 0 : ZoneNonBattleCharacter::Dead(); }
    Vector3 Position() const override { return Object().Position(); }
    std::string GetDisplayName() const override;
    int32_t GetInteractionActionCode(bool bareHands) const override;

    void SetAlpha(float alpha);
    const std::vector<ModelRenderer>& GetRenderers() const override { return _modelRenderer; }
    std::vector<ModelRenderer> GetAdditionalRenderers() const override { return {}; }
    void RestoreRenderMaterial() override;

protected:
    void RemoveCharacter() override;

private:
    void ShowModel(Ref<SceneObject> model);

    Row<ItemDropModel> _itemDropModelData;
    Ref<SceneObject> _itemModel;
    std::vector<ModelRenderer> _modelRenderer;
    // The ticket of its glow; 0 for none.
    int64_t _itemDropModelEffectUID = 0;
};

}
