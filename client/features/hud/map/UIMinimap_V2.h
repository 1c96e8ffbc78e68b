#pragma once

#include "client/data/Row.h"
#include "client/features/hud/map/MinimapView.h"

namespace vanta {

class UIMinimapNpcList;
struct AreaSettingData;

// The surroundings of the player's character, or in their place the area's NPCs. Up is where the camera of a new player
// looks: to the north-east.
class UIMinimap_V2 : public MinimapView {
public:
    void OpenNpcList();
    void OpenMinimap();
    // The same with the NPCs of this area.
    void ShowNpcList(Row<AreaSettingData> data);
    void CloseNpcList() { OpenMinimap(); }

protected:
    void Init() override;
    Ref<ZoneCharacterPC> ShownCharacter() const override;
    Ref<UIMinimapIcon> PopIcon() override;

private:
    Ref<UIMinimapNpcList> _npcList;
};

}
