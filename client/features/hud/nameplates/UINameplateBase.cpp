/*
 * Lends each character a plate from the pool, keeps it over the head and takes it back.
 * AttachNameplateAsync leads to OnCreate, which binds the plate; UpdatePosition then moves it in
 * every late frame, and RemoveNameplate unbinds it before the pool gets it. Whether a plate shows
 * its details depends on a set of conditions such as picked or targeted, and subclasses draw the
 * two states. The picked and the targeted plate are remembered for all plates together, so that
 * marking a new one releases the one before.
 */
#include "client/features/hud/nameplates/UINameplateBase.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <utility>
#include <vector>

#include "client/core/Waiters.h"
#include "client/core/util/BitFlag.h"
#include "client/core/util/EasingFunction.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterModel.h"
#include "client/features/hud/nameplates/UINameplateMonster.h"
#include "client/features/hud/nameplates/UINameplateNPC.h"
#include "client/features/hud/nameplates/UINameplateObject.h"
#include "client/features/hud/nameplates/UINameplatePC.h"
#include "client/features/hud/nameplates/UINameplatePicking.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/visual/ModelBase.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

// Where a plate waits that is out of sight. It costs nothing there, since it does not move.
constexpr Vector2 OutOfSight{-10000, -10000};
// How far from the screen's edge a part of a plate may still be seen, in UI units.
constexpr Vector2 PlateReach{300, 120};
constexpr double SecondsBetweenSorts = 0.25;

// The plates that were marked last. They may belong to others by now.
Ref<UINameplateBase> pickedPlate;
Ref<UINameplateBase> targetedPlate;

// Null for those without one.
const ComponentKind* PlateKindOf(const ZoneCharacter& zc) {
    if (zc.IsDropObject()) return &ComponentKind::Of<UINameplateObject>();
    if (zc.IsPC()) return &ComponentKind::Of<UINameplatePC>();
    if (zc.IsMonster()) return &ComponentKind::Of<UINameplateMonster>();
    return zc.IsNPC() ? &ComponentKind::Of<UINameplateNPC>() : nullptr;
}

Ref<UINameplateBase> PlateOf(const Ref<ZoneCharacter>& zc) {
    return zc ? zc->Nameplate : nullptr;
}

// After the delay, t grows by the frame time until it reaches 1, so the fade takes about a second
// at any frame rate. The alpha is set to 1 whatever the two colours hold.
Routine HPColorCo(Ref<Image> changeTarget, Color fromColor, Color toColor, float startdelay) {
    co_await Waiters::Seconds(startdelay);
    auto ease = EasingFunction::GetEasingFunction(Ease::EaseOutExpo);
    for (float t = 0; t < 1; t += Clock::FrameTime()) {
        changeTarget->SetColor(
            {ease(fromColor.r, toColor.r, t), ease(fromColor.g, toColor.g, t), ease(fromColor.b, toColor.b, t), 1});
        co_await NextFrame();
    }
}

}

void UINameplateBase::AttachNameplateAsync(Ref<ZoneCharacter> zc) {
    UIManager* ui = UIManager::Existing();
    // What ends with a character may still ask for its plate.
    if (!zc || zc->zId == 0 || !ui || !ui->IsInitialized()) return;
    if (zc->Nameplate) return zc->Nameplate->OnCreate(*zc);
    const ComponentKind* kind = PlateKindOf(*zc);
    if (!kind) return;
    ui->PopPoolObjectAsync(*kind, {.parent = ui->GetBillboardCanvas()}, [zc, kind](UIBase& arrived) {
        // Its object may be someone else by now, who has asked for another kind.
        bool isWanted = zc && zc->ShowsNameplate() && PlateKindOf(*zc) == kind;
        // Two requests for one character may be under way at once. The first arrival becomes its
        // plate; the second finds that plate, goes back to the pool, and only has the existing one
        // set up again.
        if (!isWanted || zc->Nameplate) UIManager::Instance().PushPoolObject(&arrived, *kind);
        if (!isWanted) return;
        if (!zc->Nameplate) zc->Nameplate = &dynamic_cast<UINameplateBase&>(arrived);
        zc->Nameplate->OnCreate(*zc);
    });
}

void UINameplateBase::RemoveNameplate(Ref<UINameplateBase> nameplate) {
    if (!nameplate) return;
    // The plate lets go of its character first, while its hooks can still reach it. The
    // character's own Nameplate reference is not cleared here.
    nameplate->PushPool();
    if (UIManager* ui = UIManager::Existing()) ui->PushPoolObject(nameplate, nameplate->Kind());
}

void UINameplateBase::SetPickingZC(Ref<ZoneCharacter> pickZC) {
    // The new plate is stored before the old one is released. Picking the same character twice
    // releases its plate and picks it again.
    if (Ref<UINameplateBase> before = std::exchange(pickedPlate, PlateOf(pickZC))) before->OnPickingRelease();
    if (pickedPlate) pickedPlate->OnPicking();
}

void UINameplateBase::SetTargetingZC(Ref<ZoneCharacter> targetZC) {
    if (Ref<UINameplateBase> before = std::exchange(targetedPlate, PlateOf(targetZC))) before->OnTargetkingRelease();
    if (targetedPlate) targetedPlate->OnTargeting();
}

bool UINameplateBase::IsMyPC() const {
    return _zc && _zc->IsMyPC;
}

bool UINameplateBase::IsOtherPlayer() const {
    return !_zc || (_zc->IsPC() && !_zc->IsMyPC);
}

void UINameplateBase::AddDetailShowCondition(eShowCondition condition) {
    // Only the first condition calls for the full display. If a plate is picked and then targeted,
    // OnFullDisplay runs once, and ending the picking changes nothing until the targeting ends
    // too.
    bool wasSimple = _displayCondition == eShowCondition::none;
    BitFlag::Set(_displayCondition, condition);
    if (wasSimple) OnFullDisplay();
}

void UINameplateBase::RemoveDetailShowCondition(eShowCondition condition) {
    BitFlag::Reset(_displayCondition, condition);
    // This also runs when the condition was not set, so OnSimpleDisplay has to bear repeated
    // calls.
    if (_displayCondition == eShowCondition::none) OnSimpleDisplay();
}

void UINameplateBase::ClearDetailShowCondition() {
    // Must come before the conditions are cleared, because IsPicked reads them.
    if (IsPicked()) UINameplatePicking::Detach();
    _displayCondition = eShowCondition::none;
    OnSimpleDisplay();
}

void UINameplateBase::OnPicking() {
    AddDetailShowCondition(eShowCondition::picking);
    // The mark may have to load, and the player may pick others meanwhile.
    UIManager::Instance().CreateUIAsync<UINameplatePicking>(
        [plate = Ref<UINameplateBase>(this)](UINameplatePicking& mark) {
            // A plate that was released or went back to the pool while the mark loaded no longer
            // has the picking condition, so this covers both.
            if (!plate || !plate->IsPicked()) return mark.DetachMark();
            mark.AttachMark(plate->_zcName, plate->GetUIEventObjectMetaColor("pickingcolor"));
        });
}

void UINameplateBase::OnPickingRelease() {
    // If the plate has been through the pool since it was picked, its condition is already gone.
    // The mark may then frame another name and must stay.
    if (IsPicked()) UINameplatePicking::Detach();
    RemoveDetailShowCondition(eShowCondition::picking);
}

void UINameplateBase::OnRespawn() {
    Object().SetActive(true);
    RefreshName();
}

void UINameplateBase::RefreshNameOf(int64_t charId) {
    Ref<ZoneBattleCharacter> zc = ZoneObjectManager::Instance().FindBattleCharacterByCharId(charId);
    if (zc && zc->Nameplate) zc->Nameplate->RefreshName();
}

void UINameplateBase::RefreshName() {
    if (!_zc) return;
    _zcName->SetText(_zc->GetDisplayName());
    if (!_zc->Dead()) Object().SetActive(true);
}

void UINameplateBase::Init() {
    _zcName = Element<Label>("txt_name");
}

// Keep the returned handle and pass it in next time: two fades at once would overwrite each
// other's colour. Without an image nothing is stopped or started, and the handle is empty.
RoutineHandle UINameplateBase::ColorChange(RoutineHandle playingCo, Ref<Image> changeTarget, Color fromColor,
                                           Color toColor) {
    constexpr float StartDelay = 0.1f;
    if (!changeTarget) return {};
    playingCo.Stop();
    return changeTarget->StartRoutine(HPColorCo(changeTarget, fromColor, toColor, StartDelay));
}

// Runs for new and for known characters alike. The character is set first, since RefreshName and
// UpdatePosition read it, and the scale is reset because the plate may come from the pool. The
// final UpdatePosition gives it a place before the next late frame.
void UINameplateBase::OnCreate(ZoneCharacter& zc) {
    _zc = &zc;
    Object().SetLocalScale({1, 1, 1});
    Object().SetActive(true);
    int32_t modelId = CellOf(zc.CharacterData, &CharacterBase::ModelId);
    Row<CharacterModel> model = DataManager::Get<LoaderCharacterModel>().GetCharacterModelData(modelId);
    if (model) NameplateHeight = model->NamePlateHeight;
    OnCreateInner(zc);
    RefreshName();
    UpdatePosition();
    if (ZonePlayer* player = ZonePlayer::Existing()) player->MarkPlateOf(zc);
}

void UINameplateBase::PushPool() {
    ClearDetailShowCondition();
    // The character is still set here, so a subclass can use it for its own clean-up.
    OnPushPoolInner();
    _zc = nullptr;
}

void UINameplateBase::UpdatePosition() {
    bool isShown = _zc && !_zc->Dead();
    Object().SetActive(isShown);
    if (!isShown) return;
    // That of another form may be taller.
    Ref<ModelBase> model = _zc->Model();
    if (model && model->ModelData()) NameplateHeight = model->ModelData()->NamePlateHeight;

    // Where it is seen, not where it has stepped.
    Vector3 top = _zc->Object().Position() + Vector3{0, NameplateHeight, 0};
    Vector3 point = UIManager::Instance().GetUIPositionByWorldPosition(top);
    _distance = point.z;
    SortPlates();
    Vector2 screen = UIManager::Instance().UIRootSize();
    // On a root 1920 wide, x may lie between -300 and 2220, so that a plate does not vanish while
    // part of it is still visible. A point behind the camera can project onto the screen as well,
    // hence the test of z.
    bool isInSight = point.z > 0 && point.x > -PlateReach.x && point.x < screen.x + PlateReach.x &&
                     point.y > -PlateReach.y && point.y < screen.y + PlateReach.y;
    // On whole units it moves less often than the camera does.
    Vector2 place = isInSight ? Vector2{std::round(point.x), std::round(point.y)} : OutOfSight;
    RectTransform().SetAnchoredPosition(place);
}

void UINameplateBase::SortPlates() {
    // One time for all plates: each of them calls this in every frame, but only one call per
    // interval sorts. Starting at -0.25 lets a first call at time 0 through, since the difference
    // is then exactly 0.25.
    static double lastSort = -SecondsBetweenSorts;
    // The clock begins anew with each run.
    if (std::abs(Clock::RealTime() - lastSort) < SecondsBetweenSorts) return;
    lastSort = Clock::RealTime();
    std::vector<Ref<UINameplateBase>> plates;
    for (const Ref<SceneObject>& shown : UIManager::Instance().GetBillboardCanvas()->Children()) {
        Ref<UINameplateBase> plate = shown->Get<UINameplateBase>();
        if (plate && plate->IsActive()) plates.push_back(plate);
    }
    // The farthest comes first: distances 5, 20 and 10 become 20, 10, 5, and the nearest gets the
    // highest order of the plates.
    std::ranges::stable_sort(plates, std::greater(),
                             [](const Ref<UINameplateBase>& plate) { return plate->_distance; });
    // What else is there, such as what they say, lies over them.
    for (size_t i = 0; i < plates.size(); ++i) {
        // Going upwards, a move to place i leaves the places before it as they are. Plates already
        // in place are not touched, which spares the canvas needless changes.
        if (plates[i]->Object().Order() != i) plates[i]->Object().SetOrder(i);
    }
}

bool UINameplateBase::IsPicked() const {
    return BitFlag::Is(_displayCondition, eShowCondition::picking);
}

}
