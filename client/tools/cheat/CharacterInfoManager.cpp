/*
 * Keeps one label for each character that the server reports and draws the texts of all labels
 * over the screen. Each call of DrawTargets replaces the whole set: labels of characters that
 * remain are kept, the others go to a pool from which new ones are taken first. Drawing runs apart
 * from that, from OnEnabled to OnDisabled, and reads what the labels hold by then. The marks of
 * server movement are separate objects with their own map by character.
 */
#include "client/tools/cheat/CharacterInfoManager.h"

#include <algorithm>
#include <utility>

#include "client/core/util/Ground.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "engine/base/Format.h"
#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/gui/Gui.h"
#include "engine/world/Camera.h"
#include "engine/world/Primitive.h"

namespace vanta {

REGISTER_KIND(CharacterInfoManager);

void CharacterInfoManager::OnEnabled() {
    // Made once, so enabling again finds the labels where they were.
    if (!_container) {
        _container = SceneObject::Create("Conatiner", &Object());
        _poolContainer = SceneObject::Create("Pool", &Object());
        _poolContainer->SetActive(false);
    }
    _template = Content::Instance().LoadNow<Template>("DebuggingTools/CharacterInfo/CharacterInfo");
    _drawing = Gui::Draw([this] { DrawTexts(); });
}

void CharacterInfoManager::DrawTargets(const CheatPacketData& data) {
    DrawTargets(data.characterInfoList, data.characterBattleInfoDic, data.targetContributionDic, data.pvpPoint);
}

void CharacterInfoManager::DrawTargets(const OrderedMap<int32_t, ZelkPositionPacket>& positions) {
    Characters characters;
    // There is no battle info here, so labels move but their texts stay as they are.
    for (const auto& [zId, position] : positions) characters.Add(zId, {.zId = zId, .position = position});
    DrawTargets(characters, {}, {}, 0);
}

void CharacterInfoManager::DrawTargets(const Characters& characterInfos, const BattleInfos& battleInfos,
                                       const Contributions& targetContributionDic, int32_t pvpPoint) {
    if (!_template) return;
    // Whatever is left in `former` after the loop is no longer wanted. With labels for 1 and 2 and
    // packets for 2 and 3, 2 keeps its label, 3 gets one from Pop and 1 is pushed.
    auto former = std::exchange(_activeInfos, {});
    for (const auto& [key, packet] : characterInfos) {
        // Goes by the id in the packet, not by the key. If two packets have the same id, the first
        // counts.
        if (_activeInfos.Has(packet.zId)) continue;
        const Ref<CharacterDebugLabel>* shown = former.Find(packet.zId);
        // `shown` points into `former`, so the label has to be copied before the entry is removed.
        Ref<CharacterDebugLabel> label = _activeInfos.Add(packet.zId, shown ? *shown : Pop());
        former.Remove(packet.zId);

        const Ref<ZoneCharacter>* found = ZoneObjectManager::Instance().ZCCDictionary().Find(packet.zId);
        Ref<ZoneCharacter> character = found ? *found : nullptr;
        bool hasTexts = HasTexts(character);
        label->SetFlag(hasTexts, hasTexts);
        label->SetData(
            {packet, character, battleInfos.Find(packet.zId), targetContributionDic.Find(packet.zId), pvpPoint});
    }
    for (const auto& [zId, label] : former) Push(*label);
}

std::optional<Vector3> CharacterInfoManager::GetCharacterPos(int32_t zId) const {
    const Ref<CharacterDebugLabel>* label = _activeInfos.Find(zId);
    return label ? std::optional((*label)->Object().Position()) : std::nullopt;
}

Ref<SceneObject> CharacterInfoManager::CreatePosition(Vector3 pos, std::string_view name) {
    Ref<SceneObject> mark = Primitive::Create(PrimitiveShape::Sphere, name);
    mark->SetParent(&Object());
    mark->SetLocalScale({0.3f, 0.3f, 0.3f});
    mark->SetPosition(TroskUtil::GetGroundPosition(pos));
    return mark;
}

void CharacterInfoManager::ShowSyncMovePacket(const std::vector<MoveSyncPacket>& movePacket,
                                              const std::vector<int32_t>& removeList) {
    if (showSyncMovePacket) {
        for (const MoveSyncPacket& move : movePacket) AddMark(move);
    }
    // Removal goes on even when marks are switched off, so that those already made can still
    // disappear.
    for (int32_t zId : removeList) {
        const std::deque<Ref<SceneObject>>* marks = _marks.Find(zId);
        if (!marks) continue;
        for (const Ref<SceneObject>& mark : *marks) mark->Destroy();
        _marks.Remove(zId);
    }
}

void CharacterInfoManager::AddMark(const MoveSyncPacket& move) {
    constexpr size_t MostMarks = 3;
    std::deque<Ref<SceneObject>>& marks = _marks.GetOrAdd(move.zId);
    // Makes room before the new mark: with three there, the oldest is destroyed and two remain.
    for (; marks.size() >= MostMarks; marks.pop_front()) marks.front()->Destroy();
    // The count runs across all characters, so no two marks share a number.
    std::string name = Format("monster{0} {1}", move.zId, _markCount++);
    marks.push_back(CreatePosition(move.position.Position(), name));
}

Ref<CharacterDebugLabel> CharacterInfoManager::Pop() {
    // Needs the template, which DrawTargets has checked before it comes here.
    if (_pool.empty()) return SceneObject::Copy(_template->Root(), _container)->Get<CharacterDebugLabel>();
    Ref<CharacterDebugLabel> label = _pool.back();
    _pool.pop_back();
    label->Object().SetParent(_container);
    return label;
}

void CharacterInfoManager::Push(CharacterDebugLabel& target) {
    // Clears the label on its way in, so that Pop hands out one without the former character's
    // texts.
    target.PushClear();
    target.Object().SetParent(_poolContainer);
    _pool.emplace_back(&target);
}

// The player's own character has texts whatever the setting; without a player nothing can be
// picked.
bool CharacterInfoManager::HasTexts(const Ref<ZoneCharacter>& character) const {
    if (!character) return false;
    if (!showSelectTargetOnly || character->IsMyPC) return true;
    ZonePlayer* player = ZonePlayer::Existing();
    return player && player->currentPickingZC() == character;
}

void CharacterInfoManager::DrawTexts() const {
    struct Shown {
        Vector2 place;
        // Points into a label, which is enough as the list lives no longer than this call.
        const CharacterDebugTexts* texts;
        float statsWidth;
    };
    Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    Vector2 screen = Device::Instance().screen.Size();
    std::vector<Shown> shown;
    float statsWidth = 0;
    for (const auto& [zId, label] : _activeInfos) {
        Vector3 place = camera->WorldToScreen(label->Object().Position());
        const CharacterDebugTexts& texts = label->Texts();
        // A depth of 0 or less is behind the camera, where the projected point would mislead.
        if (place.z <= 0 || !texts.showStringData()) continue;
        // The camera counts y from the bottom and the GUI from the top: on a screen 1080 high, 200
        // becomes 880.
        shown.push_back({{place.x, screen.y - place.y}, &texts, texts.StatsWidth()});
        statsWidth += shown.back().statsWidth;
    }
    // From left to right, as the stats below are placed one after the other in that direction.
    std::ranges::sort(shown, {}, [](const Shown& entry) { return entry.place.x; });

    Gui::Overlay overlay;
    // The stats stand at the top: each to the right of its character, unless there is no room.
    constexpr Vector2 StatsOffset{70, 10};
    float free = 0;
    for (const auto& [place, texts, width] : shown) {
        texts->Draw(place);
        // `statsWidth` is what still has to be placed, this one included, so the inner limit
        // leaves room for the rest. On a screen 1000 wide, two stats of 300 for characters at 600
        // and 700 go to 400 and 700. `free` has the last word and prevents overlap, even if the
        // last ones then run off the screen.
        float left = std::max(free, std::min(place.x + StatsOffset.x, screen.x - statsWidth));
        texts->DrawStats({left, StatsOffset.y});
        free = left + width;
        statsWidth -= width;
    }
}

}
