#pragma once

#include "client/data/Row.h"
#include "client/ui/UIBase.h"

namespace vanta {

struct TeleportLinkData;

// What the player can do with the selected place of the map. It stands beside the place's icon.
class UICardMapPlace : public UICard {
public:
    // Null until it is set.
    Row<TeleportLinkData> Data() const { return _place; }
    void SetData(const TeleportLinkData& place, Ref<SceneObject> icon);
    void Refresh() override;

protected:
    void Init() override;

private:
    void OnClickInfo() const;
    void OnClickMove() const;
    void OnClickTeleport() const;

    Row<TeleportLinkData> _place;
};

}
