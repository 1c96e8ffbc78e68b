#pragma once

#include "client/data/Row.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

struct TeleportLinkData;

// A place on the list beside a zone's map, which the player selects and bookmarks there.
class UICardZoneSpot : public UICard, public IReusableItem {
public:
    // Null on an empty card.
    Row<TeleportLinkData> LinkData() const { return _place; }

    Ref<Toggle> selectToggle() override { return Element<Toggle>("toggle"); }
    // The entry is a row of TeleportLinkData.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    void ShowFavorite();

    Row<TeleportLinkData> _place;
};

}
