#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "client/zone/visual/ModelBase.h"

namespace engine {
class ClipPlayer;
class ParticleRenderer;
}

namespace vanta {

class ActionData;
class BattleCharacterControl;
class MaterialFX;
class RideModel;
class ZoneBattleCharacter;
struct FrameEventMaterialFX;
struct SkillPacket;

// The model of a character that can fight, with its clips and what it holds. After SetControl its owner calls
//
//     ChangeBodyColor, ShowMesh, SetAnimation, CreateFX, InitWeaponModel.
class BattleCharacterModel : public ModelBase, public IMaterialFxRenderTarget {
public:
    // Receives the object that was attached to the hand.
    using OnEquipped = std::function<void(Ref<SceneObject>)>;
    enum Dissolve { DissolveIn, DissolveOut };

    // According to the player's options for this character, which may be null.
    static bool CastsShadow(const ZoneCharacter* character);
    // What a row, which may be null, puts into this hand; empty for nothing.
    static std::string WeaponOf(Row<CharacterModel> row, eCacheBoneType hand);

    void SetControl(BaseCharacterControl& control) override;
    void Clear() override;
    // Clips or held items are still loading.
    bool IsLoading() const { return _loads > 0; }
    Ref<SceneObject> UpperBodyBone() const { return FindBone(eCacheBoneType::Spine); }

    void SetLayer(int layer) override;
    void ChangeBodyColor(const CustomizeInfo& info);
    void ShowMesh(bool enable);
    void ApplyShadow(bool forceOff);
    void RestoreMaterial() override;
    const std::vector<ModelRenderer>& GetRenderers() const override { return ModelRendererList(); }
    std::vector<ModelRenderer> GetAdditionalRenderers() const override;
    void RestoreRenderMaterial() override { RestoreMaterial(); }

    // Effects on its materials. A model without renderers has none; the type None ends them.
    void CreateFX();
    bool HasFX() const { return static_cast<bool>(_fx); }
    void SetFX(MaterialFXType fxType, Dissolve dissolve = DissolveIn);
    void SetFX(const FrameEventMaterialFX& effect);
    void SetAlpha(float alpha);

    // Loads the clips that its kind of character needs of its script, and starts the character's animation.
    void SetAnimation();
    // Those beyond standing, running and dying; of skills, only those that the character has.
    void SetAnimationClipInfo();
    void RemoveAnimationClipInfo(const SkillPacket& skill);
    // The control animates this model from now on.
    void GiveClipsToControl();

    // As the character has them.
    void InitWeaponModel(int32_t baseModelId);
    // A weapon concerns only the hands that it names. When it is taken off they hold what the armour's row says.
    void EquipWeapon(const CharacterModel& weapon, int32_t armorModelId, bool equip, const OnEquipped& onEquipped);
    // The last request for a bone wins. An empty path removes what it holds.
    void EquipItemBone(const std::string& dataPath, float scale, eCacheBoneType boneType, OnEquipped onEquipped = {});
    void UnEquipItemBone(eCacheBoneType boneType);
    // From all bones.
    void ReleaseEquipItem();
    Ref<SceneObject> GetEquipModel(eCacheBoneType boneType) const;

    // In the next frame it takes the saddle, and the mount comes along with the character.
    void PlayRideAnimation(Ref<RideModel> rideModel, std::function<void()> onSeated);
    void CancelRideAnimation() { _coPlayRideAnimation.Stop(); }
    // Back to the character's object.
    void UnRide(SceneObject& node);

protected:
    void OnCreated() override;

private:
    struct Equipment {
        // What is attached or loading.
        std::string path;
        Ref<SceneObject> object;
        std::vector<ModelRenderer> renderers;
    };

    Ref<ZoneBattleCharacter> Fighter() const;
    BattleCharacterControl* FighterControl() const;
    const ActionData* Script() const;
    void LoadClips(const std::vector<std::string>& names, std::function<void()> onLoaded);
    void CheckMissingAnimation();
    void ShowAddedParts();
    void SetEquipItemBone(Ref<SceneObject> item, eCacheBoneType boneType, float scale);
    Routine Mount(Ref<RideModel> rideModel, std::function<void()> onSeated);

    // Around the body itself.
    std::vector<Ref<ParticleRenderer>> _particles;
    std::array<Equipment, CacheBoneNames.size()> _equipment;
    Ref<MaterialFX> _fx;
    float _alpha = 1;
    int _loads = 0;
    bool _showsMesh = true;
    RoutineHandle _coPlayRideAnimation;
};

}
