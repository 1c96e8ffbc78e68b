/*
 * Plays effects under tickets and uses their objects again. PlayEffect takes an idle object from
 * the pool of the file, or loads the template and copies it; meanwhile the ticket stands in
 * `_playingEffects` with a null effect, and removing it cancels the play. Common effects take the
 * same way, with a callback that puts them on a character or bone once they exist. An effect that
 * ends comes back through ReleaseEffectImmediately to ReleaseInstance, which pools or destroys it.
 */
#include "client/zone/visual/EffectManager.h"

#include <limits>
#include <utility>

#include "client/core/GameSteps.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/util/Ground.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderCommonEffect.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "client/zone/visual/ChainEffectObject.h"
#include "client/zone/visual/EffectManagedInfo.h"
#include "client/zone/visual/EffectSort.h"
#include "client/zone/visual/ModelBase.h"
#include "engine/base/Format.h"
#include "engine/content/Content.h"
#include "engine/device/Device.h"

namespace vanta {

REGISTER_KIND(ChainEffectObject);
REGISTER_KIND(EffectManagedInfo);
REGISTER_KIND(EffectSort);

namespace {

// A change of zone takes the playing effects as well as the idle ones. If there is no manager,
// there is nothing to clear.
const ClearZone::Step clearEffects(ClearZone::Effects, [](eZoneChangeType) {
    if (EffectManager* manager = EffectManager::Existing()) manager->ClearEffectPools(false);
});

// More of a file that are needed at the same time are destroyed after their use.
constexpr size_t MostPooled = 3;

// What a common effect needs to know when it has loaded.
struct CommonEffectPlace {
    Row<CommonEffectData> row;
    Ref<SceneObject> character;
    Ref<ModelBase> model;
    // The character may have left meanwhile, and its object serve another one.
    Ref<ZoneCharacter> owner;
    // 0 means that the object had no ZoneCharacter when the effect was asked for; IsLeft then
    // looks at the object alone.
    int32_t ownerZid = 0;

    float ModelScale() const { return row->trackingScale && model ? model->Object().LocalScale().x : 1; }
    // A live object is not enough: if the id was 12 at the request and the owner now has 15, the
    // effect would land on someone else.
    bool IsLeft() const { return !character || (ownerZid != 0 && (!owner || owner->zId != ownerZid)); }
};

void PutCommonEffect(EffectComponent& effect, const CommonEffectPlace& place) {
    const CommonEffectData& row = *place.row;
    // A row without a bone that the model has, or a character without a model, puts the effect on
    // the character's object.
    Ref<SceneObject> bone = place.model ? place.model->FindBone(static_cast<eCacheBoneType>(row.boneInt)) : nullptr;
    effect.Object().SetLocalScale(row.scaleVec * place.ModelScale());
    EffectManager::EffAttach(effect, bone ? *bone : *place.character,
                             {row.trackingPosition, row.trackingRotation, row.posVec, Quaternion::Euler(row.rotVec)});
    effect.RegistOwner(place.owner);
    // An effect that follows in nothing takes its direction from the character and not from the
    // bone. The angles are added: 90 in the row and a character turned by 30 about the same axis
    // give 120. This has to come after EffAttach, which has already turned the effect by the bone.
    if (!row.trackingPosition && !row.trackingRotation) {
        effect.Object().SetRotation(Quaternion::Euler(row.rotVec + place.character->Rotation().EulerAngles()));
    }
    if (row.soundId > 0) SoundManager::PlaySound(row.soundId, place.character);
}

}

int64_t EffectManager::PlayEffect(std::string_view file, Vector3 position, bool isLoop, float duration,
                                  OnLoaded onLoaded) {
    int64_t ticket = GetEffectTicket();
    auto begin = [=, this](EffectComponent& effect) {
        // Replaces the null entry of a play that had to load, or adds the entry for an idle
        // object.
        _playingEffects.Set(ticket, &effect);
        // This has to come before `onLoaded`, which may set an owner, a tracking or a callback
        // that SetData would clear.
        effect.SetData(ticket, isLoop, duration);
        // Placed before it is active, so that it does not show for a moment where it was last.
        effect.Object().SetPosition(position);
        effect.Object().SetActive(true);
        if (onLoaded) onLoaded(&effect);
    };
    if (Ref<EffectComponent> idle = TakeIdle(file)) {
        begin(*idle);
        return ticket;
    }
    // The ticket must be known before LoadEffect, which may call back at once; otherwise the play
    // would look stopped and begin nothing.
    _playingEffects.Add(ticket, nullptr);
    // The name is copied, since the view that was passed in may not last as long as the load.
    LoadEffect(std::string(file), [=, this, file = std::string(file)](const Asset<Template>& source) {
        bool isStopped = !_playingEffects.Has(ticket);
        if (isStopped) return;
        if (source) return begin(CreateEffect(file, source));
        // The entry is removed before the callback, so that the ticket no longer counts as playing
        // when the caller hears of the failure.
        _playingEffects.Remove(ticket);
        if (onLoaded) onLoaded(nullptr);
    });
    return ticket;
}

EffectManager::OnLoaded EffectManager::Shaped(Quaternion rotation, Vector3 scale) {
    return [=](const Ref<EffectComponent>& effect) {
        if (!effect) return;
        effect->Object().SetRotation(rotation);
        effect->Object().SetLocalScale(scale);
    };
}

int64_t EffectManager::PlayCE(int id, OnLoaded onLoaded) {
    Row<CommonEffectData> row = GetCEData(id);
    // An id of 0 or one without a row gives ticket 0, and `onLoaded` is not called.
    return row ? PlayEffect(row->filename, row->posVec, row->isLoop, row->duration, std::move(onLoaded)) : 0;
}

int64_t EffectManager::PlayCEOnAdd(int id, const Ref<ZoneCharacter>& character) {
    return character && !character->Dead() ? PlayCEOnAdd(id, &character->Object(), character->Model()) : 0;
}

int64_t EffectManager::PlayCEOnAdd(int id, Ref<SceneObject> character, Ref<ModelBase> model, OnLoaded onLoaded,
                                   std::string_view fileOverride) {
    Row<CommonEffectData> row = GetCEData(id);
    if (!row || !character) return 0;
    CommonEffectPlace place{row, character, model, character->Get<ZoneCharacter>()};
    if (place.owner) place.ownerZid = place.owner->zId;
    // Where the effect stands until `attach` puts it in its place. An offset of (0, 0, 2) with a
    // model scale of 1.5 is 3 along the character's own z axis.
    Vector3 position = character->Position() + character->Rotation() * (row->posVec * place.ModelScale());
    auto attach = [=, this](const Ref<EffectComponent>& effect) {
        if (!effect) return;
        // The character has gone during the load: the effect goes back unseen by the caller, whose
        // `onLoaded` is not called.
        if (place.IsLeft()) return ReleaseEffectImmediately(effect->Ticket);
        PutCommonEffect(*effect, place);
        if (onLoaded) onLoaded(effect);
    };
    // An override replaces just the file; offset, loop and duration still come from the row.
    return PlayEffect(fileOverride.empty() ? std::string_view(row->filename) : fileOverride, position, row->isLoop,
                      row->duration, attach);
}

Row<CommonEffectData> EffectManager::GetCEData(int id) {
    return id == 0 ? nullptr : DataManager::Get<LoaderCommonEffect>().GetData(id);
}

void EffectManager::PrevLoadEffect(std::string_view file, OnLoaded onLoaded) {
    Pool* pool = _pools.Find(file);
    if (pool && !pool->idle.empty()) return;
    LoadEffect(std::string(file), [=, this, file = std::string(file)](const Asset<Template>& source) {
        Ref<EffectComponent> effect;
        if (source) {
            effect = &CreateEffect(file, source);
            // CreateEffect has made the pool and left the object inactive below its root, so it
            // can join the idle ones as it is.
            _pools.At(file).idle.push_back(effect);
        }
        if (onLoaded) onLoaded(effect);
    });
}

bool EffectManager::StopEffect(int64_t ticket) {
    Ref<EffectComponent> effect = GetEffectComponent(ticket);
    // One that is hidden cannot fade, and would begin anew when it is shown.
    if (effect && effect->IsLoop() && effect->Object().IsActive()) {
        // An effect that is stopped from outside must not report at the end of its fading that it
        // has played once.
        effect->SetEffectEvent(nullptr);
        effect->StopLoopingEffect(effect->DefaultDuration);
    } else {
        ReleaseEffectImmediately(ticket);
    }
    // False also for a play that is still loading, although its ticket has been removed and it
    // will not begin.
    return static_cast<bool>(effect);
}

void EffectManager::StopEffect(const SceneObject& effect) {
    if (Ref<EffectComponent> component = effect.Get<EffectComponent>()) StopEffect(component->Ticket);
}

void EffectManager::ReleaseEffectImmediately(int64_t ticket) {
    Ref<EffectComponent> effect = GetEffectComponent(ticket);
    // The effect is looked up first, since it cannot be found once its ticket is gone. Releasing
    // the same ticket twice does nothing the second time.
    _playingEffects.Remove(ticket);
    if (effect) ReleaseInstance(*effect);
}

void EffectManager::RemovePlayingEffect(int64_t ticket) {
    if (Ref<EffectComponent> effect = GetEffectComponent(ticket)) effect->IsPooling = false;
    ReleaseEffectImmediately(ticket);
}

void EffectManager::ReleaseEffectsOn(const SceneObject& object) {
    for (const auto& [ticket, effect] : _playingEffects) {
        // A pooled effect moves back below its pool's root here, and so does not stay on an object
        // that is about to serve someone else.
        if (effect && effect->Object().IsWithin(object)) ReleaseEffectImmediately(int64_t{ticket});
    }
}

void EffectManager::OnChangeZid(int32_t before, int32_t after) {
    for (const auto& [ticket, effect] : _playingEffects) {
        if (effect) effect->OnChangeZid(before, after);
    }
}

void EffectManager::ClearEffectPools(bool onlyIdle) {
    if (!onlyIdle) {
        // The playing ones go first: those with room fall into the idle lists and are destroyed
        // with them below.
        for (const auto& [ticket, effect] : _playingEffects) ReleaseEffectImmediately(int64_t{ticket});
    }
    for (auto& [file, pool] : _pools) {
        for (const Ref<EffectComponent>& effect : std::exchange(pool.idle, {})) {
            if (effect) effect->Object().Destroy();
        }
        // The template is let go in both cases, so the next copy has to load it again. With
        // `onlyIdle` the pool and its root stay, and playing effects can still return to them.
        pool.source = nullptr;
        if (!onlyIdle && pool.root) pool.root->Destroy();
    }
    if (!onlyIdle) _pools.Clear();
    _missingFiles.clear();
}

Ref<EffectComponent> EffectManager::GetEffectComponent(int64_t ticket) const {
    const Ref<EffectComponent>* effect = _playingEffects.Find(ticket);
    return effect ? *effect : nullptr;
}

int64_t EffectManager::GetEffectTicket() {
    // After the largest number the count starts again at 1, because 0 means no ticket.
    if (_effectTicket == std::numeric_limits<int64_t>::max()) _effectTicket = 0;
    return ++_effectTicket;
}

void EffectManager::EffAttach(EffectComponent& effect, SceneObject& node, const EffectTracking& tracking) {
    // What follows in one way or in neither cannot be a child, which would take both from its
    // parent. The component moves it instead.
    if (!tracking.position || !tracking.rotation) return effect.SetTrackingPositionRotation(node, tracking);
    effect.Object().SetParent(&node);
    effect.Object().SetLocalPosition(tracking.localPosition);
    effect.Object().SetLocalRotation(tracking.localRotation);
}

EffectManager::Placement EffectManager::EffAttachGround(Vector3 position, Vector3 forward) {
    TroskUtil::Ground ground = TroskUtil::GetGround(position);
    if (!ground.isFound) return {position, {}};
    // The effect is first turned to `forward` and then tilted with the slope; on level ground the
    // tilt changes nothing. Without ground `forward` is not used.
    return {ground.position, Quaternion::FromTo({0, 1, 0}, ground.normal) * Quaternion::Look(forward)};
}

int EffectManager::ActionEffectGrade(const ZoneCharacter& attacker) const {
    return EffectQuality + (attacker.IsMyPC ? 1 : 0);
}

std::string EffectManager::GetEffectCountInfoString() const {
    size_t instances = 0;
    for (const auto& [file, pool] : _pools) instances += pool.root ? pool.root->ChildCount() : 0;
    return Format("이펙트 재생 - [ {0} ]...  생성 - [ {1} ]", _playingEffects.Size(), instances);
}

void EffectManager::DebugPlayingEffectCount() const {
    UIManager::Instance().ShowSystemMessage(GetEffectCountInfoString());
}

void EffectManager::OnCreated() {
    _workshop = SceneObject::Create("Workshop", &Object());
    _workshop->SetActive(false);
    // When memory runs low the idle effects go, and those on screen play on.
    _lowMemory = Device::Instance().LowMemory.Subscribe([this] { ClearEffectPools(true); });
}

void EffectManager::LoadEffect(const std::string& file, std::function<void(Asset<Template>)> onLoaded) {
    const Pool* pool = _pools.Find(file);
    // Here the callback runs inside this call. The template is stored by CreateEffect and not
    // here, so a play that was stopped while loading leaves none behind.
    if ((pool && pool->source) || _missingFiles.contains(file)) return onLoaded(pool ? pool->source : nullptr);
    Content::Instance().Load<Template>(file).Then(Guarded([this, file, onLoaded](Asset<Template> source) {
        if (!source) _missingFiles.insert(file);
        onLoaded(source);
    }));
}

Ref<EffectComponent> EffectManager::TakeIdle(std::string_view file) {
    Pool* pool = _pools.Find(file);
    while (pool && !pool->idle.empty()) {
        Ref<EffectComponent> effect = pool->idle.back();
        pool->idle.pop_back();
        // An idle object may have been destroyed meanwhile, which leaves a null reference; such
        // entries are dropped until a live one turns up.
        if (effect) return effect;
    }
    return {};
}

EffectComponent& EffectManager::CreateEffect(const std::string& file, const Asset<Template>& source) {
    Pool& pool = _pools.GetOrAdd(file);
    pool.source = source;
    if (!pool.root) pool.root = SceneObject::Create(file, &Object());
    Ref<SceneObject> object = SceneObject::Copy(source->Root(), _workshop);
    object->SetName(AssetName(file));
    // Switched off while still in the workshop, so that the move below the pool's root does not
    // start it.
    object->SetActive(false);
    Ref<EffectComponent> effect = object->Add<EffectComponent>();
    effect->Filename = file;
    // Noted before any play can change them, so that ReleaseInstance can put them back.
    effect->DefaultScale = object->LocalScale();
    effect->DefaultRotation = object->LocalRotation();
    object->SetParent(pool.root, Placing::KeepLocal);
    return *effect;
}

void EffectManager::ReleaseInstance(EffectComponent& effect) {
    Pool* pool = _pools.Find(effect.Filename);
    // With two idle effects a third is kept; with three the next is destroyed. A pool that has
    // been cleared away has no room either.
    bool hasRoom = pool && pool->root && pool->idle.size() < MostPooled;
    if (!effect.IsPooling || !hasRoom) return effect.Object().Destroy();
    effect.Object().SetActive(false);
    effect.Object().SetParent(pool->root, Placing::KeepLocal);
    // Callbacks such as that of Shaped change scale and rotation, and the next play sets neither
    // by itself. The position needs no reset, as PlayEffect sets it.
    effect.Object().SetLocalScale(effect.DefaultScale);
    effect.Object().SetLocalRotation(effect.DefaultRotation);
    pool->idle.push_back(&effect);
}

}
