/*
 * Draws a round map centred on the player's character and keeps icons for the characters near it.
 * OnShow picks the zone's picture; from then on OnFrame refreshes at most ten times a second,
 * moving the window over the picture and then matching icons to the zone's characters. Map and
 * icons share the saved radar scale, so they stay aligned. Icons are handed from one refresh to
 * the next by zone id and come from a pool, to which they must return before it is destroyed.
 */
#include "client/features/hud/map/MinimapView.h"

#include <algorithm>
#include <utility>

#include "client/core/util/Vectors.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderNpcData.h"
#include "client/data/records/Zone.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/hud/map/UIMinimapScalar.h"
#include "client/features/party/PartyManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/features/worldmap/WorldMapAssets.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "engine/base/Clock.h"
#include "engine/ui/InterfaceShader.h"

namespace vanta {
namespace {

// In seconds.
constexpr float RefreshInterval = 0.1f;
// Of the map on the screen, against north.
constexpr float MapTurn = 45;

// A round map with a thin rim. `_position` is the part of the picture that it shows: its size in x, its corner in z and
// w. Where the picture ends, and without one, the ground is dark.
const Shader minimapShader("Interface/Minimap", InterfaceShader::VertexSource, R"(
uniform sampler2D _MainTex;
uniform vec4 _position;
uniform vec4 _MainColor;
uniform float _alpha;
in vec2 pixelUv;
in vec4 pixelColor;
out vec4 color;

void main() {
    vec2 place = pixelUv * _position.x + _position.zw;
    vec3 shown = texture(_MainTex, place).rgb * _MainColor.rgb;
    vec2 beyond = max(-place, place - 1.0);
    shown = mix(shown, vec3(0.02, 0.02, 0.05), step(0.0, max(beyond.x, beyond.y)));

    float fromMiddle = 2.0 * length(pixelUv - 0.5);
    float pixel = fwidth(fromMiddle);
    shown *= 1.0 - 0.5 * smoothstep(0.8, 1.0, fromMiddle);
    shown = mix(shown, vec3(0.72, 0.62, 0.42), smoothstep(1.0 - 3.0 * pixel, 1.0 - 2.0 * pixel, fromMiddle));
    color = vec4(shown, _alpha * pixelColor.a * (1.0 - smoothstep(1.0 - pixel, 1.0, fromMiddle)));
}
)");

}

void MinimapView::SetMagnification(float val) {
    VantaOptions::minimap.savedRadarScale = val;
    VantaOptions::minimap.Apply();
    UpdateBackground();
}

void MinimapView::UpdateMap(std::string_view navmeshName) {
    // The texture is set again when the load ends. The callback reads this member rather than its
    // argument, so a late load for an earlier zone can't put its picture here.
    _picture = WorldMapAssets::Instance().Minimap(navmeshName);
    _background->SetTexture(_picture.Result());
    if (_picture.Done()) return;
    // Null for the picture of an earlier zone.
    _picture.Then(Guarded([this](const Asset<Texture>&) { _background->SetTexture(_picture.Result()); }));
}

MinimapView::eMinimapIcon MinimapView::Filter(const ZoneCharacter& zc) const {
    using enum eMinimapIcon;
    if (zc.IsMyPC || zc.Dead()) return None;
    int row = CellOf(zc.CharacterData, &CharacterBase::Id);
    // During a mission its targets come first, guarded before hunted, and other monsters are left
    // out. NPCs and other players go on to the usual rules.
    if (const DailyMissionInfo* mission = DungeonContents::CurrentMission()) {
        if (mission->IsGuardTarget(row)) return DailyDungeonGuardTarget;
        if (mission->IsKillTarget(row)) return DailyDungeonKillTarget;
        if (zc.IsMonster()) return None;
    }
    const QuestTargets& targets = QuestManager::Instance().Targets();
    switch (zc.GetCharacterBaseType()) {
        case eCharacterBaseType::NPC: {
            // Quests win over the NPC's function, so a shopkeeper who is also a main quest target
            // has the quest icon. NoFunctionNpc gets no icon even if the table names one for it.
            eUIMarkerQuestType quest = targets.CheckNPCIconQuestType(row);
            if (quest == eUIMarkerQuestType::Main) return NPCQuestMain;
            if (quest == eUIMarkerQuestType::ClassChange) return NPCQuestClassChange;
            auto icon = _npcIcons.find(zc.npcFuncType);
            return icon != _npcIcons.end() && zc.npcFuncType != eNpcFuncType::NoFunctionNpc ? icon->second : None;
        }
        case eCharacterBaseType::Monster: {
            eUIMarkerQuestType quest = targets.CheckUIMarkerQuestType(row);
            bool isForTutorial = TutorialContents::Instance().hasTutorialTarget(row);
            if (quest == eUIMarkerQuestType::Main || isForTutorial) return MonsterQuestMain;
            if (quest == eUIMarkerQuestType::ClassChange) return MonsterQuestClassChange;
            return zc.CharacterData->Grade == eGrade::Boss_normal ? boss : None;
        }
        case eCharacterBaseType::PC:
            return PartyManager::Instance().IsPartyMember(zc.GetCharacterID()) ? party : None;
        default:
            return None;
    }
}

void MinimapView::OnClickMinimap() {
    if (Ref<UIMinimapScalar> panel = UIManager::Instance().GetUI<UIMinimapScalar>()) {
        return panel->ShowMenubar(!panel->IsMenuShow());
    }
    UIManager::Instance().CreateUIAsync<UIMinimapScalar>([](UIMinimapScalar& panel) { panel.ShowMenubar(true); });
}

void MinimapView::Init() {
    _background = Element<RawImage>("background");
    // The copy keeps the position and alpha set here from reaching other images with the same
    // material.
    _material = _background->GetMaterial() ? _background->GetMaterial()->Copy()
                                           : std::make_shared<Material>("Interface/Minimap");
    // The shader takes only alpha from the vertex colour, so the image's tint has to be passed in
    // this way.
    _material->SetColor("_MainColor", _background->GetColor());
    _background->SetMaterial(_material);
    _frame = Element<Rectangle>("bg");
    _arrow = Element("icon_mypc");
    _iconContainer = Element("icons");
    _iconPool.InitPool(UIManager::GetAddress<UIMinimapIcon>(), Element("pool"),
                       ObjectPoolBase::eLoadType::AssetAddress);
    for (const NpcData& npc : DataManager::Get<LoaderNpcData>().GetNpcList()) {
        // The first NPC of a function that has an icon decides for that function; try_emplace
        // ignores later ones.
        if (npc.NpcHeadIcon2 != 0) _npcIcons.try_emplace(npc.NpcFuncType, eMinimapIcon{npc.NpcHeadIcon2});
    }
}

void MinimapView::OnShow() {
    UpdateBackground();
    Row<ZoneSettingData> zone = SceneLoader::Instance().loadZoneSettingData();
    UpdateMap(zone ? zone->NavMeshName.Value() : "");
}

void MinimapView::OnDelete() {
    ReturnIcons();
    _iconPool.DestroyPool();
}

void MinimapView::OnFrame() {
    _timer -= Clock::FrameTime();
    // It is refreshed at once when it takes the place of something else.
    if (_timer > 0 || !_arrow->IsActive()) return;
    _timer = RefreshInterval;
    Ref<ZoneCharacterPC> pc = ShownCharacter();
    if (!pc) return;
    UpdateBackground();
    if (ZoneObjectManager::Existing()) UpdateIcons(*pc);
}

Ref<UIMinimapIcon> MinimapView::PopIcon() {
    Ref<UIMinimapIcon> icon = _iconPool.Get();
    if (icon) icon->Object().SetParent(_iconContainer, Placing::KeepLocal);
    return icon;
}

void MinimapView::UpdateBackground() {
    static const ValueName position = "_position";
    const PathfindManager& ground = PathfindManager::Instance();
    Vector2 size = ground.GetSize();
    // The picture is taken as a square over the zone's longer side, so both axes are divided by
    // the same length.
    float side = std::max(size.x, size.y);
    float scale = VantaOptions::minimap.savedRadarScale;
    if (side <= 0 || scale <= 0) return;
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    Vector2 middle = ((pc ? pc->Position2D() : Vector2()) - ground.GetOffset()) / side;
    // The part of the picture in view; its corner lies half a part before the middle. With side
    // 200, width 300 and scale 3 the share is 0.5, or 100 of 200 units. A character at 0.6 puts
    // the corner at 0.35, so the view runs from 0.35 to 0.85.
    float share = _background->Element().Width() / side / scale;
    _material->SetVector(position, {share, 0, middle.x - share / 2, middle.y - share / 2});
}

void MinimapView::UpdateIcons(const ZoneCharacterPC& pc) {
    float heading = GetAngle(pc.Rotation());
    // The stored heading is empty at first, so the first pass turns the arrow too. Heading 0 gives
    // 45 degrees and heading 45 gives 0, in line with the turned map.
    if (std::exchange(_heading, heading) != heading) {
        _arrow->SetRotation(Quaternion::Euler({0, 0, MapTurn - heading}));
    }
    float radius = _frame->Width() / 2;
    for (const auto& [zid, zcc] : ZoneObjectManager::Instance().ZCCDictionary()) {
        Vector2 place = (zcc->Position2D() - pc.Position2D()) * VantaOptions::minimap.savedRadarScale;
        // Comparing squares saves the root. With scale 3 and a frame 300 wide, a character 40
        // units away lies at 120 and can be shown; at 60 units it lies at 180, beyond the radius
        // of 150.
        if (Dot(place, place) > radius * radius) continue;
        eMinimapIcon id = Filter(*zcc);
        if (id == eMinimapIcon::None) continue;
        // This moves a known icon out of _icons, so that after the loop only those of characters
        // that left, died or no longer qualify remain there.
        Ref<UIMinimapIcon> icon = TakeIcon(zid);
        if (!icon) continue;
        icon->SetIcon(static_cast<int>(id));
        icon->RectTransform().SetAnchoredPosition(place);
        _stayingIcons.emplace(zid, icon);
    }
    // Releases the leftovers and empties _icons, so the swap also leaves _stayingIcons empty for
    // the next refresh.
    ReturnIcons();
    std::swap(_icons, _stayingIcons);
}

Ref<UIMinimapIcon> MinimapView::TakeIcon(int32_t zid) {
    auto shown = _icons.extract(zid);
    return shown ? shown.mapped() : PopIcon();
}

void MinimapView::ReturnIcons() {
    for (const auto& [zid, icon] : _icons) _iconPool.Release(icon);
    _icons.clear();
}

}
