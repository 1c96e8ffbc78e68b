#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/protocol/enums/Camera.h"
#include "client/protocol/enums/Ui.h"
#include "client/ui/cards/ItemDetailRequest.h"

namespace vanta {

// What the UI framework needs from the features built on it, in the manner of core/Neighbours.h and core/GameSteps.h.

class InstanceItem;

class GameInventory : public Neighbour<GameInventory> {
public:
    virtual int64_t GetItemStackCount(int /*itemId*/) { return 0; }
    virtual bool IsInBackpack(int64_t /*serial*/) { return false; }
    // Items have arrived for which the bag has no room.
    virtual bool Overflows() { return false; }
    virtual bool IsInOverBackpack(int64_t /*serial*/) { return false; }

    virtual void UseItem(const std::shared_ptr<InstanceItem>&) {}
    virtual void ItemLock(const std::shared_ptr<InstanceItem>&, bool /*isLock*/) {}
    // A popup that shows the same item already is left unchanged.
    virtual void ShowItemDetail(const std::shared_ptr<InstanceItem>&, const ItemDetailRequest&) {}
    virtual void ShowBagExpansion() {}
};

class GameHUD : public Neighbour<GameHUD> {
public:
    virtual void DeleteQuickslots() {}
    virtual void OnMenuButton(eMenuType) {}
    // The servers have enabled or disabled features.
    virtual void OnChangedContentsOnOff() {}
    // Of the menu bar.
    virtual void RefreshRedDot(eRedDotFlag) {}
};

class GameStore : public Neighbour<GameStore> {
public:
    virtual bool IsShown() { return false; }
    // Switches to the diamonds, opening the store first if needed.
    virtual void ShowCurrencies() {}
};

class GameTutorial : public Neighbour<GameTutorial> {
public:
    virtual bool IsProcessing() { return false; }
    virtual bool HasPassedMinimumTutorial(int /*groupId*/) { return true; }
};

class GamePets : public Neighbour<GamePets> {
public:
    virtual bool IsDrawShown() { return false; }
    virtual void CloseDraws() {}
};

class GameView : public Neighbour<GameView> {
public:
    // How much of the world is drawn behind the windows.
    virtual CameraUILevel CurrentUILevel() { return CameraUILevel::Default; }
    virtual void SetRenderLevelForUI(CameraUILevel) {}
    // Sets the canvas on which touch ripples are shown.
    virtual void ShowTouchesOn(Ref<SceneObject> /*canvas*/) {}
};

// Red dots of these kinds have changed, and the menu bar has been notified.
struct RefreshRedDotsOrder {
    enum Name { MenuDetail, Inventory, Friends, Trade };
};
using RefreshRedDots = GameSteps<RefreshRedDotsOrder, eRedDotFlag>;

}
