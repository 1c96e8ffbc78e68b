#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "client/Namespace.h"
#include "client/core/util/TroskUtil.h"
#include "client/data/Row.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/Stat.h"
#include "engine/base/Color.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Random.h"

namespace vanta {

class InstanceItem;
struct ItemAttachOption;
struct SC_EnchantItem;

// The rules of enchanting and of attaching options, as far as a player is told of them.
struct EnchantUtil {
    static constexpr int UI_ATTACHOPTION_SLOT_MAX_COUNT = 3;

    // Attached options.

    // An attached option is known by its stat group, which has one stat.
    struct OptionStat {
        eStatType stat = eStatType::None;
        int32_t value = 0;
    };
    struct OptionLine {
        std::string text;
        // Of its quality.
        Color color;
    };

    // None and 0 for an unknown id.
    static OptionStat GetItemAttachOptionStat(int statGroupTableID);
    // "+12", "-2.5%"
    static std::string ToValueText(OptionStat option);
    // The same after the stat's name.
    static std::string ToOptionText(OptionStat option);
    // Empty slots are left out. At most three, as many as an item's details have room for.
    static std::vector<OptionLine> GetItemAllAttachOptionsProperty(const std::vector<int32_t>& statGroupTableIDs);

    static Color GetStatColor(eStatColorType type);
    static eStatColorType GetItemAttachOptionStatColorType(int statGroupTableID);
    static Color GetItemAttachOptionStatColor(int statGroupTableID) {
        return GetStatColor(GetItemAttachOptionStatColorType(statGroupTableID));
    }

    // What it takes to attach options. Null if the item has no slots for them, or the material does not suit its type.
    static Row<ItemAttachOption> FindAttachOption(const InstanceItem& equipment, const InstanceItem& material);
    static bool CanAttachableOption(const InstanceItem& equipment, const InstanceItem& material) {
        return static_cast<bool>(FindAttachOption(equipment, material));
    }

    // One stat that a slot may get, by however much. Rates are in ten-thousandths.
    struct OptionRange {
        eStatType stat = eStatType::None;
        int32_t rate = 0;
        int32_t minimum = 0;
        int32_t maximum = 0;
        int32_t statGroupsId = 0;
    };
    // For each of the item's slots.
    static std::vector<std::vector<OptionRange>> GetItemAllAttachableOptions(const InstanceItem& equipment,
                                                                             eItemType material);
    struct ValueRate {
        int32_t value = 0;
        int32_t rate = 0;
    };
    // How likely each value of such a range is.
    static std::vector<ValueRate> GetItemAttachOptionStatList(int statGroupsId, eItemType material);

    struct AttachableOption {
        int32_t statGroupTableID = 0;
        OptionStat option;
        eStatColorType color{};
    };
    // Of an empty slot for 0.
    static AttachableOption GetAttachableOption(int32_t statGroupTableID);
    // Whatever a slot may get. The first slot has the step 1.
    static std::vector<AttachableOption> GetItemAllAttachableOptionsByStep(eItemType equipment, eItemType material,
                                                                           int step);

    // For reels. These shuffle a list and make it `equalizeCount` long, but for what comes first and last on the reel,
    // which are given by their indices. An entry that is both comes twice, and makes the list one longer. Without a
    // count above 0 all entries stay.
    template <class T>
    static void TrickRandomShuffle_MoveBack(std::vector<T>& list, int moveback, int equalizeCount);
    template <class T>
    static void TrickRandomShuffle_MoveFrontAndMoveBack(std::vector<T>& list, int movefront, int moveback,
                                                        int equalizeCount);
    // Cuts the list, or repeats some of its entries. An empty one stays empty.
    template <class T>
    static void ResizeAndCopyRandomElement(std::vector<T>& list, int count);

    // Enchanting.

    // `checkDoomEnchant`: a scroll that lowers the level does not match an item without one.
    static bool IsMatchingEnchantItem(const InstanceItem& equipment, const InstanceItem& material,
                                      bool checkDoomEnchant);
    // The two go together, whichever of them is the equipment.
    static bool CompareToEnchant(const InstanceItem& source, const InstanceItem& target, bool checkDoomEnchant);
    static bool CompareToAttachOption(const InstanceItem& source, const InstanceItem& target);

    enum class eStatCondition { NotChanged, Changed, New, Deleted };
    struct StatChange {
        eStatType stat = eStatType::None;
        eStatCondition condition{};
        float before = 0;
        float after = 0;
    };
    // Those of `after` in their order, then those that are gone.
    static std::vector<StatChange> GetDiffAllStatConditions(const OrderedMap<eStatType, float>& before,
                                                            const OrderedMap<eStatType, float>& after);
    struct SkillRates {
        int before = 0;
        int after = 0;
    };
    // How often the item's own skill fires. Nullopt without such a skill.
    static std::optional<SkillRates> GetItemSkillRate(const InstanceItem& before, const InstanceItem& after);
    // What has become of the item. Empty if the attempt was refused.
    static std::string ToOutcomeText(const SC_EnchantItem& reply);
};

template <class T>
void EnchantUtil::TrickRandomShuffle_MoveBack(std::vector<T>& list, int moveback, int equalizeCount) {
    T last = list.at(moveback);
    list.erase(list.begin() + moveback);
    TroskUtil::Shuffle(list);
    if (equalizeCount > 0) ResizeAndCopyRandomElement(list, equalizeCount - 1);
    list.push_back(std::move(last));
}

template <class T>
void EnchantUtil::TrickRandomShuffle_MoveFrontAndMoveBack(std::vector<T>& list, int movefront, int moveback,
                                                          int equalizeCount) {
    T first = list.at(movefront);
    if (movefront != moveback) {
        list.erase(list.begin() + movefront);
        if (movefront < moveback) --moveback;
        --equalizeCount;
    }
    TrickRandomShuffle_MoveBack(list, moveback, equalizeCount);
    list.insert(list.begin(), std::move(first));
}

template <class T>
void EnchantUtil::ResizeAndCopyRandomElement(std::vector<T>& list, int count) {
    int length = static_cast<int>(list.size());
    if (length == 0) return;
    if (length > count) list.resize(std::max(count, 0));
    // Without the last one, which would be its own neighbour.
    while (static_cast<int>(list.size()) < count) list.push_back(T(list[Random::Shared().Below(length - 1)]));
}

}
