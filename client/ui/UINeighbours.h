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
    virtual int64_t GetItemStackCount(int itemId) = 0;
    virtual bool IsInBackpack(int64_t serial) = 0;
    // Items have arrived for which the bag has no room.
    virtual bool Overflows() = 0;
    virtual bool IsInOverBackpack(int64_t serial) = 0;

    virtual void UseItem(const std::shared_ptr<InstanceItem>&) = 0;
    virtual void ItemLock(const std::shared_ptr<InstanceItem>&, bool isLock) = 0;
    // A popup that shows the same item already is left unchanged.
    virtual void ShowItemDetail(const std::shared_ptr<InstanceItem>&, const ItemDetailRequest&) = 0;
    virtual void ShowBagExpansion() = 0;
};

class GameHUD : public Neighbour<GameHUD> {
public:
    virtual void DeleteQuickslots() = 0;
    virtual void OnMenuButton(eMenuType) = 0;
    // The servers have enabled or disabled features.
    virtual void OnChangedContentsOnOff() = 0;
    // Of the menu bar.
    virtual void RefreshRedDot(eRedDotFlag) = 0;
};

class GameStore : public Neighbour<GameStore> {
public:
    virtual bool IsShown() = 0;
    // Switches to the diamonds, opening the store first if needed.
    virtual void ShowCurrencies() = 0;
};

class GameTutorial : public Neighbour<GameTutorial> {
public:
    virtual bool IsProcessing() = 0;
    virtual bool HasPassedMinimumTutorial(int groupId) = 0;
};

class GamePets : public Neighbour<GamePets> {
public:
    virtual bool IsDrawShown() = 0;
    virtual void CloseDraws() = 0;
};

class GameView : public Neighbour<GameView> {
public:
    // How much of the world is drawn behind the windows.
    virtual CameraUILevel CurrentUILevel() = 0;
    virtual void SetRenderLevelForUI(CameraUILevel) = 0;
    // Sets the canvas on which touch ripples are shown.
    virtual void ShowTouchesOn(Ref<SceneObject> canvas) = 0;
};

// Red dots of these kinds have changed, and the menu bar has been notified.
struct RefreshRedDotsOrder {
    enum Name { MenuDetail, Inventory, Friends, Trade, Count };
};
using RefreshRedDots = GameSteps<RefreshRedDotsOrder, eRedDotFlag>;

}
