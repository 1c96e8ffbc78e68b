#pragma once

#include <string>

#include "client/data/Row.h"
#include "client/protocol/enums/Zone.h"
#include "client/ui/UIBase.h"

namespace vanta {

class UIMinimap_V2;
struct AreaSettingData;

// Tells the area that the player is in, and what can be shown of it: the map, or in its place the area's NPCs.
class UIMapMenu : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }
    int OrderInHierachy() const override { return 30; }

    // In an area with NPCs to walk to their list opens, in any other one the map. With null all stays as it is.
    void UpdateAreaName(Row<AreaSettingData> area);
    static std::string AreaType(eAreaType type);

protected:
    void Init() override;
    void OnShow() override;

private:
    static Ref<UIMinimap_V2> Minimap();
    // An area with NPCs opens with their list.
    void ShowListButtons(bool hasNpcs);
    // It has no name while the character is in none.
    void ForgetArea();
    void ShowNpcListWhenLoaded(Row<AreaSettingData> area);
    void OnClickNpcList();
    void OnClickMinimap();
    // Its button is there while an event gives the player buffs.
    void ShowEventBuffs();
    void OnClickBuff();

    RoutineHandle _coShowNpcList;
};

}
