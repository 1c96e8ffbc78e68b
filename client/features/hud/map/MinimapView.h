#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

#include "client/core/ObjectPool.h"
#include "client/features/hud/map/UIMinimapIcon.h"
#include "client/protocol/enums/Character.h"
#include "client/ui/UIBase.h"
#include "engine/ui/RawImage.h"

namespace vanta {

class ZoneCharacter;
class ZoneCharacterPC;

// What the minimaps have in common: the picture of the zone with the player's character in its middle, an arrow for
// where it looks, and icons for the characters around it that matter.
class MinimapView : public UIBase {
public:
    // Ids in the icon table, of which some are the same. An NPC that offers something has the icon that the table of
    // NPCs names for its function.
    enum class eMinimapIcon : int32_t {
        None = 0,
        party = 8001,
        boss = 8005,
        Dungeon = 8006,
        portal = 8007,
        NPCQuest = 8009,
        NPCShop = 8010,
        NPCEvent = 8011,
        NPCWarehouse = 8012,
        NPCHeal = 8013,
        MonsterQuestMain = 8015,
        MonsterQuestTutorial = 8015,
        MonsterQuestClassChange = 8016,
        NPCQuestMain = 8017,
        NPCQuestTutorial = 8017,
        NPCQuestClassChange = 8018,
        DailyDungeonKillTarget = 8019,
        DailyDungeonGuardTarget = 8020,
    };

    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }
    int OrderInHierachy() const override { return 20; }

    // How many UI units one of the world takes. It is stored.
    void SetMagnification(float val);
    // Shows the picture of the zone with this mesh. One that has none is left dark.
    void UpdateMap(std::string_view navmeshName);
    // None for a character that is not shown.
    eMinimapIcon Filter(const ZoneCharacter& zc) const;
    // Opens the panel for the magnification, or shows and hides what is on it.
    static void OnClickMinimap();

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override { ReturnIcons(); }
    void OnDelete() override;
    void OnFrame() override;

    // The player's character, if its surroundings are to be shown now.
    virtual Ref<ZoneCharacterPC> ShownCharacter() const = 0;
    virtual Ref<UIMinimapIcon> PopIcon();

    Material& MapMaterial() { return *_material; }

private:
    using Icons = std::unordered_map<int32_t, Ref<UIMinimapIcon>>;

    void UpdateBackground();
    void UpdateIcons(const ZoneCharacterPC& pc);
    Ref<UIMinimapIcon> TakeIcon(int32_t zid);
    void ReturnIcons();

    Ref<RawImage> _background;
    // Of this view alone.
    Asset<Material> _material;
    Ref<Rectangle> _frame;
    Ref<SceneObject> _arrow;
    Ref<SceneObject> _iconContainer;

    ObjectPool<UIMinimapIcon> _iconPool;
    // By the zone ids of their characters: those that are shown, and during a refresh those that stay.
    Icons _icons;
    Icons _stayingIcons;
    std::map<eNpcFuncType, eMinimapIcon> _npcIcons;

    Loading<Asset<Texture>> _picture;
    // For which the arrow was last turned.
    std::optional<float> _heading;
    // In seconds, until the next refresh.
    float _timer = 0;
};

}
