/*
 * Pops up a floating label for the outcome of a hit. Show finds the row for the outcome, picks the
 * label's class and asks the pool for one; when it arrives, SetPosition must run before SetTarget,
 * which uses the height and offset stored there. OnShow starts the timer that returns the label to
 * its pool.
 */
#include "client/features/hud/nameplates/UIDamageTextBase.h"

#include "client/core/GameConfig.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderCombatFloatingData.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/ZCCRef.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {

REGISTER_KIND(UIDamageTextMiss, "UI/Nameplate/UIDamageTextMiss.prefab");
REGISTER_KIND(UIDamageTextCritical, "UI/Nameplate/UIDamageTextCritical.prefab");
REGISTER_KIND(UIDamageTextHit, "UI/Nameplate/UIDamageTextHit.prefab");
REGISTER_KIND(UIDamageTextPerfect, "UI/Nameplate/UIDamageTextPerfect.prefab");
REGISTER_KIND(UIDamageTextDamage, "UI/Nameplate/UIDamageTextDamage.prefab");
REGISTER_KIND(UIDamageTextFail, "UI/Nameplate/UIDamageTextFail.prefab");

namespace {

// The rows count in pixels of a screen of 1920 by 1080. This keeps to the screen of the first label.
Vector2 HitTextScale() {
    static const Vector2 scale = [] {
        Vector2 screen = UIManager::Instance().UIScreenSize();
        // On a screen of 2560 by 1440 both factors are 1.33, so an offset of 30 in the row becomes
        // 40.
        return Vector2{screen.x / 1920, screen.y / 1080};
    }();
    return scale;
}

template <class T>
void PopHitText(Row<CombatFloatingData> row, const ZCCRef& struck) {
    auto place = [row, struck](T& label) {
        // The label may arrive in a later frame, when the character is already gone. It then goes
        // straight back to the pool without being placed.
        if (!struck.GetZC()) return label.PushPool();
        label.SetPosition(row);
        label.SetTarget(struck.GetZC());
    };
    UIManager& ui = UIManager::Instance();
    ui.PopPoolObjectAsync<T>({.parent = ui.GetBillboardCanvas(), .path = UIUtil::GetCombatFloatingPath(row)}, place);
}

}

void UIDamageTextBase::Show(eCombatFloatingCondition condition, Ref<ZoneCharacter> struck) {
    using enum eCombatFloatingCondition;
    Row<CombatFloatingData> row = DataManager::Get<LoaderCombatFloatingData>().GetCombatFloatingData(condition);
    if (!row || !struck) return;
    ZCCRef target;
    target.Set(struck);
    // An outcome other than these four shows nothing, even if it has a row.
    if (condition == Miss) PopHitText<UIDamageTextMiss>(row, target);
    if (condition == Critical) PopHitText<UIDamageTextCritical>(row, target);
    if (condition == Double) PopHitText<UIDamageTextHit>(row, target);
    if (condition == Maximum) PopHitText<UIDamageTextPerfect>(row, target);
}

bool UIDamageTextBase::SetPosition(Row<CombatFloatingData> row) {
    // Height and offset are set anew before any return, since a label from the pool still holds
    // those of its last use.
    _height = row ? row->StartPos : 0;
    _screenOffset = {};
    if (!row || !IsScattered()) return static_cast<bool>(row);
    Random& random = Random::Shared();
    auto x = static_cast<float>(random.Between(row->RandomLeftPos, row->RandomRightPos));
    auto y = static_cast<float>(random.Between(row->RandomBottomPos, row->RandomTopPos));
    _screenOffset = {x * HitTextScale().x, y * HitTextScale().y};
    return true;
}

void UIDamageTextBase::SetTarget(Ref<ZoneCharacter> struck) {
    if (!struck) return;
    Vector3 point =
        UIManager::Instance().GetUIPositionByWorldPosition(struck->Object().Position() + Vector3{0, _height, 0});
    // The offset is added after the projection, so labels scatter equally wide over near and far
    // characters.
    RectTransform().SetAnchoredPosition(Vector2{point.x, point.y} + _screenOffset);
}

void UIDamageTextBase::SetDamage(int64_t damage) {
    if (GameConfig::showDamage) SetText("damage", Format("{0}", damage));
}

void UIDamageTextBase::PushPool() {
    UIManager::Instance().PushPoolObject(this, Kind());
}

void UIDamageTextBase::Init() {
    Ref<ClipPlayer> player = Object().Get<ClipPlayer>();
    // Without a player or a default clip, _lifeTime keeps its initial 1.
    if (player && player->DefaultClip()) _lifeTime = player->DefaultClip()->Length();
}

// The same label is shown again and again. A call left over from an earlier showing would send it
// back before its new clip has ended.
void UIDamageTextBase::OnShow() {
    // It also ends while the canvas is hidden.
    CancelCalls();
    CallLater("PushPool", _lifeTime, [this] { PushPool(); });
}

}
