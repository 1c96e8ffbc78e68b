#pragma once

#include <cstdint>
#include <mutex>
#include <set>
#include <string>

#include "client/data/BaseLoader.h"
#include "client/data/records/Constant.h"

namespace vanta {

// How heavy a bag is when a penalty applies.
struct WeightData {
    int32_t level = 0;
    int32_t minWeight = 0;
    int32_t maxWeight = 0;
    int32_t passiveSkillId = 0;
};

class LoaderConstantConfig : public BaseLoader {
public:
    Row<ConstantConfig> GetConstantCofigData(std::string_view name) const { return _constants[name]; }
    // A constant that ought to be there. If it is not, its values are 0, and that is logged once.
    const ConstantConfig& Expect(std::string_view name) const;

    // Grades count from 1.
    const std::vector<WeightData>& GetWeightList() const { return _weightGrades; }
    Row<WeightData> GetWeightData(int grade) const;
    int GetMaxWeightLevel() const { return static_cast<int>(_weightGrades.size()); }

    int GetMorphScrollID() const { return Expect("MorphScrollItemID").Value1; }
    int GetPetScrollID() const { return Expect("PetScrollItemID").Value1; }
    // In percent of what a character can carry: where penalty `n` begins, and the most that is free of it.
    int GetInventoryWeight(int n) const { return Expect(Format("InventoryWeightPenalty{0}", n)).Value1; }
    int GetMostWeightBefore(int n) const { return GetInventoryWeight(n) - 1; }
    int GetBrokenItemViewType() const { return Expect("BrokenItemViewType").Value1; }
    int GetPunitiveAlertTimeMin(int step) const { return Expect(Format("PunitiveAlertTime{0}", step)).Value1; }
    int GetDailyDungeonInCount() const { return Expect("DailyInCount").Value1; }
    int GetDailyDungeonAddInCash() const { return Expect("DailyAddInCash").Value1; }
    int GetDailyDungeonAddInMaxCount() const { return Expect("DailyAddInMaxCount").Value1; }
    float GetPartyDistance() const { return static_cast<float>(Expect("PartyDistance").Value1); }
    int GetNormalEnchantScrollIncreaseValue() const { return Expect("NormalEnchantScroll").Value1; }
    int GetDoomedEnchantScrollIncreaseValue() const { return Expect("DoomedEnchantScroll").Value1; }
    int GetDefaultCharacterSlotCount() const { return Expect("CharacterCashSlot").Value2; }
    int GetMaxCharacterSlotCount() const { return Expect("CharacterCashSlot").Value1; }
    int GetDeletableCharacterLevel() const { return Expect("CharacterDeleteLevel").Value1; }
    int GetCheckLeaveUserDay() const { return Expect("LeaveUser").Value1; }
    int GetCheckReturnUserDay() const { return Expect("ReturnUser").Value1; }
    int GetCheckNewUserDay() const { return Expect("NEWUser").Value1; }
    // Of the shops that have one, in percent.
    float GetTax() const { return static_cast<float>(Expect("Tax").Value1); }
    // In single precision, which is what the cart and the server have to agree on.
    int64_t GetTaxOn(int64_t price) const { return static_cast<int64_t>(GetTax() / 100 * static_cast<float>(price)); }
    int GetOpenBoxAtOnceLimit() const { return Expect("OpenBoxAtOnceLimit").Value1; }

private:
    void ReadStream() override;
    void Connect() override;
    void Check() const override;

    RowMap<std::string_view, ConstantConfig> _constants;
    std::vector<WeightData> _weightGrades;
    mutable std::mutex _missedLock;
    mutable std::set<std::string> _missed;
};

}
