#pragma once

#include "client/protocol/enums/Ui.h"
#include "client/ui/UIBase.h"

namespace vanta {

class ZoneCharacter;

// The name above a character, with what else is to be known at a glance. It is shown in full while there is a reason
// for it, and follows the character in every frame.
class UINameplateBase : public UIBase {
public:
    // Gives the character the plate of its kind, or sets up the one that it has. If it is the first of its kind, its
    // template has to load, and it comes only if the character still shows one by then.
    static void AttachNameplateAsync(Ref<ZoneCharacter> zc);
    // Null is ignored.
    static void RemoveNameplate(Ref<UINameplateBase> nameplate);
    // One character at a time is picked, and one is the player's target. Null is nobody.
    static void SetPickingZC(Ref<ZoneCharacter> pickZC);
    static void SetTargetingZC(Ref<ZoneCharacter> targetZC);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Billboard; }
    PoolRest RestInPool() const override { return PoolRest::OffInPlace; }

    // Null in the pool.
    Ref<ZoneCharacter> ZC() const { return _zc; }
    bool IsMyPC() const;
    // Also true of a plate in the pool.
    bool IsOtherPlayer() const;

    void AddDetailShowCondition(eShowCondition condition);
    void RemoveDetailShowCondition(eShowCondition condition);
    void ClearDetailShowCondition();

    // Also frames the name.
    virtual void OnPicking();
    void OnPickingRelease();
    void OnTargeting() { AddDetailShowCondition(eShowCondition::targeting); }
    void OnTargetkingRelease() { RemoveDetailShowCondition(eShowCondition::targeting); }
    void OnSearch() { AddDetailShowCondition(eShowCondition::search); }
    void OnSearchRelease() { RemoveDetailShowCondition(eShowCondition::search); }
    // The character fights the player, or has been hit by it, and no longer.
    virtual void OnAddRecentAttacker() {}
    virtual void OnRemoveRecentAttacker() {}
    virtual void OnAddRecentDamageDealt() {}
    virtual void OnRemoveRecentDamageDealt() {}
    virtual void OnDead() { ClearDetailShowCondition(); }
    virtual void OnRespawn();

    Color GetNameColor() const { return _zcName->GetColor(); }
    // Shows the plate, if its character is alive.
    virtual void RefreshName();
    // What the player has to do with that character has changed. Nothing happens if it is not in sight.
    static void RefreshNameOf(int64_t charId);

protected:
    void Init() override;
    // For a new character, and again for the same one,
    virtual void OnCreateInner(ZoneCharacter& zc) = 0;
    // and before the plate goes back to its pool.
    virtual void OnPushPoolInner() = 0;
    virtual void OnFullDisplay() = 0;
    virtual void OnSimpleDisplay() = 0;

    void OnLateFrame() override { UpdatePosition(); }

    // Fades the image's colour, in place of the fade that `playingCo` runs.
    static RoutineHandle ColorChange(RoutineHandle playingCo, Ref<Image> changeTarget, Color fromColor, Color toColor);

    // Above the character's feet, in the world. It follows from the character's model, if that has a row.
    float NameplateHeight = 2.3f;
    Ref<Label> _zcName;

private:
    void OnCreate(ZoneCharacter& zc);
    void PushPool();
    void UpdatePosition();
    bool IsPicked() const;
    // The nearer ones are drawn over the farther ones.
    static void SortPlates();

    Ref<ZoneCharacter> _zc;
    // From the camera.
    float _distance = 0;
    eShowCondition _displayCondition{};
};

}
