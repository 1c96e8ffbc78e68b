#pragma once

#include <cstdint>
#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Singleton.h"
#include "client/data/Row.h"
#include "client/zone/visual/EffectComponent.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"
#include "engine/content/Template.h"

namespace vanta {

class ModelBase;
struct CommonEffectData;

// Plays all visual effects of the game, by the addresses of their templates or by their rows in the table of common
// effects. Every play has a ticket, by which it is stopped; 0 is none. Effects that have ended wait in a pool for the
// next play of the same file.
class EffectManager : public PersistentSingleton<EffectManager> {
public:
    // Receives the effect as it begins, which may be inside the call that plays it; null if it cannot be loaded. Not
    // called for one that is stopped before it has loaded.
    using OnLoaded = std::function<void(Ref<EffectComponent>)>;

    struct Placement {
        Vector3 position;
        Quaternion rotation;
    };

    // 1 if the player's options want more of the effects.
    int EffectQuality = 0;

    // For `duration` seconds; one that loops goes on until it is stopped, and then fades for that time.
    int64_t PlayEffect(std::string_view file, Vector3 position, bool isLoop, float duration, OnLoaded onLoaded = {});
    // For PlayEffect: turns and scales the effect.
    static OnLoaded Shaped(Quaternion rotation, Vector3 scale);
    // A common effect, at the place that its row names.
    int64_t PlayCE(int id, OnLoaded onLoaded = {});
    // A common effect on a character, or on a bone of its model if its row names one. The model may be null. The result
    // is 0 if nothing is played, as for the dead; `onLoaded` is not called if the effect cannot be loaded.
    int64_t PlayCEOnAdd(int id, const Ref<ZoneCharacter>& character);
    int64_t PlayCEOnAdd(int id, Ref<SceneObject> character, Ref<ModelBase> model, OnLoaded onLoaded = {},
                        std::string_view fileOverride = {});
    // Null for 0.
    static Row<CommonEffectData> GetCEData(int id);
    // The effect waits in its pool. Nothing happens, and nothing is called, if one does already.
    void PrevLoadEffect(std::string_view file, OnLoaded onLoaded = {});

    // An effect that loops fades first. False if nothing of that ticket is seen.
    bool StopEffect(int64_t ticket);
    void StopEffect(const SceneObject& effect);
    void ReleaseEffectImmediately(int64_t ticket);
    // The same, and it is not used again.
    void RemovePlayingEffect(int64_t ticket);
    // Those that are attached to the object or below it, before that is used for something else.
    void ReleaseEffectsOn(const SceneObject& object);
    // A character is about to get another zone id, and keeps its effects.
    void OnChangeZid(int32_t before, int32_t after);
    // `onlyIdle` keeps those that are playing.
    void ClearEffectPools(bool onlyIdle);

    // Null while it is loading, and after its end.
    Ref<EffectComponent> GetEffectComponent(int64_t ticket) const;
    // A new one, which is not played.
    int64_t GetEffectTicket();

    // To a character's object or a bone of its model. What follows in both position and rotation becomes its child.
    static void EffAttach(EffectComponent& effect, SceneObject& node, const EffectTracking& tracking);
    // Flat on the ground below that position. Without ground the position stays as it is.
    static Placement EffAttachGround(Vector3 position, Vector3 forward);
    // From 0 to 2, by which an attack chooses among its effects: those of the player's own are the best.
    int ActionEffectGrade(const ZoneCharacter& attacker) const;

    // For debugging: how many are playing, and how many there are.
    std::string GetEffectCountInfoString() const;
    void DebugPlayingEffectCount() const;

protected:
    void OnCreated() override;

private:
    friend class EffectComponent;

    // The effects of one file.
    struct Pool {
        Asset<Template> source;
        // Holds those that are attached to nothing else.
        Ref<SceneObject> root;
        std::vector<Ref<EffectComponent>> idle;
    };

    // Calls back at once for a file that is loaded, or known to be missing.
    void LoadEffect(const std::string& file, std::function<void(Asset<Template>)> onLoaded);
    Ref<EffectComponent> TakeIdle(std::string_view file);
    // Inactive, and not among those that are idle.
    EffectComponent& CreateEffect(const std::string& file, const Asset<Template>& source);
    void ReleaseInstance(EffectComponent& effect);
    void OnDestroyedEffect(const EffectComponent& effect) { _playingEffects.Remove(effect.Ticket); }

    OrderedMap<std::string, Pool> _pools;
    // Inactive: a copy is made here, so that it does not begin before it is in its place.
    Ref<SceneObject> _workshop;
    // Null while it is loading.
    OrderedMap<int64_t, Ref<EffectComponent>> _playingEffects;
    // They are not searched for again until the pools are cleared.
    std::set<std::string, std::less<>> _missingFiles;
    int64_t _effectTicket = 0;
    Subscription _lowMemory;
};

}
