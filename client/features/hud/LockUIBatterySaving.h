#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/data/Row.h"
#include "client/protocol/enums/Camera.h"
#include "client/ui/UIBase.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

class InstanceItem;
class ReusableScrollRect;
class UICardItemSlot;
class ZoneCharacterPC;
struct ItemData;

// Covers the screen while the character plays on by itself, and tells how it fares. A full turn of the dial ends it.
class LockUIBatterySaving : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Lock; }
    int OrderInHierachy() const override { return INT32_MAX; }

    // Whether the screen may offer the item to that character, as one of the given ItemViewType.
    static bool CheckConsumeItem(const ItemData& item, int32_t itemViewType, Ref<ZoneCharacterPC> pc);

    // An item has been gained.
    void UpdateItem(int32_t itemId, int32_t enchantLevel, int64_t addCount);
    // Another player has hit the character.
    void OnDamaged();

protected:
    void Init() override;
    void OnLoadAfter() override;
    void OnShow() override;
    void OnHide() override;

private:
    static constexpr int MaxConsumeSlot = 4;
    using ItemPtr = std::shared_ptr<InstanceItem>;

    void CreateCard();
    void SetData();
    void InitValue();
    static std::vector<int32_t> ConsumablesOf(Ref<ZoneCharacterPC> pc);

    // Once a second.
    void RefreshUI();
    void ShowServerTime();
    void ShowCharacter(const ZoneCharacterPC& pc);
    void ShowBag();
    // How long the player may stay in a dungeon.
    void ShowDungeonTime();
    // True if the bag has another number of its item than it shows.
    static bool UpdateCount(UICardItemSlot& card);
    // The bag has the scroll, but a touch would do nothing, and the message that says why would be covered.
    bool IsScrollUseless() const;
    static std::string GetStateString();

    void OnClickSetting();
    static void OnClickScroll(const ItemPtr& scroll);

    // When it was shown; the time is real time.
    int64_t _initExp = 0;
    int64_t _initGold = 0;
    double _initTime = 0;

    // By item id; the counts are what has been gained.
    OrderedMap<int32_t, ItemPtr> _dicGainItems;
    Ref<ReusableScrollRect> _gainedItems;
    Ref<UICardItemSlot> _recallCard;
    std::array<Ref<UICardItemSlot>, MaxConsumeSlot> _consumeCards;
};

}
