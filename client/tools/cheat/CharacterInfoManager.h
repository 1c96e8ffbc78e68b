#pragma once

#include <deque>
#include <optional>
#include <string_view>
#include <vector>

#include "client/core/Singleton.h"
#include "client/protocol/Movement.h"
#include "client/tools/cheat/CharacterDebugLabel.h"
#include "engine/base/Event.h"
#include "engine/content/Template.h"

namespace vanta {

// Labels that compare the characters around with what the server says of them, and marks where it has moved them.
// Nothing calls it but developers.
class CharacterInfoManager : public SceneSingleton<CharacterInfoManager> {
public:
    using Characters = OrderedMap<int32_t, CharacterPacket>;
    using BattleInfos = OrderedMap<int32_t, CheatBattleInfoPacketData>;
    using Contributions = OrderedMap<int32_t, DebugContributions>;

    bool showSyncMovePacket = true;
    // Of all others, only the one that the player has picked has texts.
    bool showSelectTargetOnly = true;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("showSyncMovePacket", &CharacterInfoManager::showSyncMovePacket);
        member("showSelectTargetOnly", &CharacterInfoManager::showSelectTargetOnly);
    }

    // These characters have labels from now on, and no others.
    void DrawTargets(const CheatPacketData& data);
    void DrawTargets(const Characters& characterInfos, const BattleInfos& battleInfos,
                     const Contributions& targetContributionDic, int32_t pvpPoint);
    // With nothing but their positions.
    void DrawTargets(const OrderedMap<int32_t, ZelkPositionPacket>& positions);
    // Where a label stands, if that character has one.
    std::optional<Vector3> GetCharacterPos(int32_t zId) const;

    // A small ball on the ground.
    Ref<SceneObject> CreatePosition(Vector3 pos, std::string_view name);
    // Marks the positions. Each character keeps its last three marks, and those in `removeList` lose theirs.
    void ShowSyncMovePacket(const std::vector<MoveSyncPacket>& movePacket, const std::vector<int32_t>& removeList = {});

protected:
    void OnEnabled() override;
    void OnDisabled() override { _drawing.Leave(); }

private:
    Ref<CharacterDebugLabel> Pop();
    void Push(CharacterDebugLabel& target);
    void AddMark(const MoveSyncPacket& move);
    bool HasTexts(const Ref<ZoneCharacter>& character) const;
    void DrawTexts() const;

    Asset<Template> _template;
    // The parents of the labels in use, and of the others, which is inactive.
    Ref<SceneObject> _container;
    Ref<SceneObject> _poolContainer;
    std::vector<Ref<CharacterDebugLabel>> _pool;
    OrderedMap<int32_t, Ref<CharacterDebugLabel>> _activeInfos;
    Subscription _drawing;

    // By character, the oldest first.
    OrderedMap<int32_t, std::deque<Ref<SceneObject>>> _marks;
    int _markCount = 0;
};

}
