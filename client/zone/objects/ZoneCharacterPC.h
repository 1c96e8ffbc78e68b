#pragma once

#include <limits>
#include <memory>
#include <string>
#include <vector>

#include "client/protocol/Item.h"
#include "client/protocol/enums/Inventory.h"
#include "client/zone/objects/ZoneBattleCharacter.h"

namespace vanta {

class CharacterAim;
class FaceModel;
class HairModel;
class HeadModelBase;
class InstanceItem;
class ZoneCharacterRide;
class ZonePet;
struct BuffPacket;
struct CharacterModel;

// The form that a character has taken; all zeros in its own.
struct MorphInfo {
    int32_t groupId = 0;
    // Its row of CharacterBase.
    int32_t characterId = 0;
    int32_t normalAttackRange = 0;
};

// The character of a player, of this one or another. It is assembled from a body that depends on its armour, a face,
// hair and weapons, which load in any order. A new body is shown when it has them all, and the previous one stays until
// then.
class ZoneCharacterPC : public ZoneBattleCharacter {
public:
    using ZoneBattleCharacter::Spawn;

    // As an HP or MP value: leave it unchanged.
    static constexpr int32_t Unchanged = std::numeric_limits<int32_t>::max();

    // Whether skills and items can be used.
    Event<bool> onCanUseChanged;
    // Whenever a body is complete and shown.
    std::function<void(ZoneCharacterPC&)> onPCModelLoadComplited;

    void InitBattleInfo(const ActorSyncPacket& actor, bool addQueue) override;
    void Spawn(int32_t dataKey) override;
    void Respawn(const CharacterPacket& character) override;
    void Despawn(float delay) override;
    void Escape(float delay) override;
    void UpdateDelta(float deltaTime) override;
    void SetDead(bool dead) override;
    // After a lost connection, during which the server has gone on.
    void Resume(const std::vector<SkillPacket>& skills, const std::vector<BuffPacket>& buffs, int32_t hp, int32_t mp);
    // The player's own character lasts from zone to zone, under a new id in each.
    void SetMySpawn(int32_t zid);

    std::string GetDisplayName() const override;
    bool SetLevel(int32_t preLevel, int32_t level, int32_t hp, int32_t mp) override;
    // False if that is its class already, or not a player class.
    bool ClassChange(int32_t characterId);
    bool ApplyChangedInfo(const UserActorPacket& actor) override;
    void AddSkill(int32_t skillBaseId, int32_t level);
    void RemoveSkill(int32_t skillBaseId) { _skillSlotDic.Remove(skillBaseId); }

    bool IsMovable() const override { return ZoneBattleCharacter::IsMovable() && !IsRestriction(); }
    bool IsControllable() const override { return ZoneBattleCharacter::IsControllable() && !IsRestriction(); }
    void SetControllable(bool isControllable) override;
    bool IsCanSkillAttack() const { return !IsRestriction() && !CharacterStatus.IsSilence; }
    void ChangedCanUse() const { onCanUseChanged(IsCanSkillAttack()); }
    void ResetStatusInstance();

    bool IsSkillAction() const;
    void CancelAction(eBattleCancelType cancelType);
    void AnimateMove(float speed) override;
    void RefreshMoveSpeed();
    void CorrectionPosition(const ZelkPositionPacket& position);

    // The model with other armour is not complete yet.
    bool isEquipItemChange = false;
    // What it is seen to wear. The list is set before Spawn; of two items in a slot the first wins.
    void InitVisualEquipList(const std::vector<OtherItemPacket>& items);
    void EquipVisualItem(int32_t itemId, bool equip);
    // What has to be put on and taken off to look like this.
    std::vector<OtherItemPacket> GetCompareChangeEquipItemList(const std::vector<OtherItemPacket>& items) const;
    // From the player's own bag. `newItem` is also the one that is taken off. Several changes that belong together end
    // with one StatUtil::NotifyChanges.
    void EquipItem(int slot, const std::shared_ptr<InstanceItem>& newItem, const std::shared_ptr<InstanceItem>& oldItem,
                   eEquipActionType actionType, bool applyModel);
    // An item has changed while it is worn.
    void UpdateEquipItem(const std::shared_ptr<InstanceItem>& oldItem, const std::shared_ptr<InstanceItem>& newItem);
    virtual int32_t GetArmorModelID() const;
    HeldItem GetWeaponModelPrafabInfo(eCacheBoneType boneType, int32_t baseModelId) const override;
    // Whether its weapon matches the default script of its class.
    bool CheckReLoadActionData(bool loadAction);

    // Group 0 is its own form. Unless it is applied at once, the next model shows it.
    void Morph(int32_t morphGroupId, eCharacterClass classType, bool applyImediatly);
    // As its buffs say. The dead keep their form until they rise.
    void RefreshMorph();
    bool IsMorph() const { return _morphInfo.characterId != 0; }
    int32_t GetMorphGroupId() const { return _morphInfo.groupId; }
    int32_t GetMorphNormalAttackRange() const { return _morphInfo.normalAttackRange; }

    // The pet that it has summoned, or 0. It is seen only if the player wants to see it
    // (ZoneCharacterPCCompanions.cpp).
    int32_t CurrentPetID = 0;
    void CreatePet(int32_t petId);
    void RemovePet();
    // The player's options may have changed.
    void RefreshPet();
    // Null while none is seen.
    Ref<ZonePet> GetPetInfo() const { return _Pet; }
    // Mounts, or dismounts if it is mounted.
    void RideModel();
    void UnRideModel();

    // Of the newest body. Null until they have loaded, and for a form without them.
    Ref<FaceModel> Face() const { return _face; }
    Ref<HairModel> Hair() const { return _hair; }
    void SetLayer(int layer) override;

    // Head and chest turn to a camera. A new aim starts disabled.
    void CreateAim(Ref<SceneObject> camera);
    void AimOn(bool isViewCamera);
    bool IsAimOn() const;
    void AimWeight(float weight, float duration);
    void ClearAim();
    // The parent of what the camera attaches to the character. It is destroyed when the character is hidden.
    Ref<SceneObject> GetCameraObjectContainer();
    void DestroyCameraObject();

protected:
    bool IsModelComplete() const override { return !_isAssembling; }
    void OnEnabled() override;
    void OnDisabled() override { DestroyCameraObject(); }
    eLoadLevelFlag GetLoadLevelFlag() const override;
    void Clear() override;
    void RemoveCharacter() override;

    void LoadModel(int32_t modelId, OnModelLoaded onLoaded) override;
    void OnLoadModelAfter(Ref<SceneObject> modelObject, int32_t modelId) override;
    virtual SceneObject& ModelParent() { return Object(); }

private:
    void UpdateBranches();
    void ApplyChangedEquipment(const std::vector<OtherItemPacket>& items);
    int32_t ShownItem(eEquipSlotType slot) const;
    // The model that an item has on this class.
    Row<CharacterModel> GetSpecificClassModelData(int32_t itemId) const;
    void RefreshEquipFlags();
    void OnCompleteEquipWeapon(Ref<SceneObject> weapon);
    Routine ChangeWeaponAnimation();

    // While a new one is put together, the former one. May be null.
    Ref<BattleCharacterModel> ShownBody() const;
    // Hides the model until it is complete.
    void PushCombineBody();
    void EquipHeadModel();
    template <class Part>
    void LoadHeadPart(Ref<Part>& part, std::string_view name, std::string address);
    void CombineHead();
    void DropHead();
    Routine CompleteModel();
    void ShowCompleteModel();

    OrderedMap<eEquipSlotType, int32_t> _equipVisualItems;
    MorphInfo _morphInfo;
    Ref<FaceModel> _face;
    Ref<HairModel> _hair;
    int _headPartsOnTheirWay = 0;
    // The model is hidden, and its head is attached as it loads.
    bool _isAssembling = false;
    // The last complete one, which is shown meanwhile.
    Ref<ModelBase> _deleteModel;
    RoutineHandle _coOnLoadedComplete;
    // They wait for the clips of their script.
    std::vector<Ref<SceneObject>> _hiddenWeapons;
    RoutineHandle _changeWaitAnimation;
    Ref<CharacterAim> _aim;
    Ref<ZonePet> _Pet;
    Ref<ZoneCharacterRide> _ride;
};

}
