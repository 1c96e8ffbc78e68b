#pragma once

#include "client/Namespace.h"
#include "client/ui/UIBase.h"

namespace vanta {

// What a marker on the map of a zone stands for.
struct MovableMapUIIconData {
    enum class eIconType { MyPC, Party, Enter, Exit };

    eIconType type{};
    // In the world, on the ground.
    Vector2 Position;
};

// A marker on the map of a zone. The one of the player's own character follows it, and looks where it does.
class UIDungeonPointIcon : public UICard {
public:
    void SetData(const MovableMapUIIconData& data);
    Vector2 Positon() const { return _data.Position; }

protected:
    void OnFrame() override { FollowCharacter(); }

private:
    void FollowCharacter();

    MovableMapUIIconData _data;
};

}
