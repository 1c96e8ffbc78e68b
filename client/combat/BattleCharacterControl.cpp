/*
 * Gets a character its action script and chooses which chart of it plays. A data row names the
 * script, LoadActionData requests it, and SetActiveActionChart maps a requested code to the
 * fitting variant, checks it, records the chart and starts its clip. Until a first script has
 * arrived no chart is found, so such requests return 0. Results of loading can come late and are
 * checked against _use and _wantedScript before they count.
 */
#include "client/combat/BattleCharacterControl.h"

#include <algorithm>

#include "client/combat/action/ActionDataManager.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderMorphData.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

namespace vanta {

using namespace ActionConstants;

namespace {

const MemoryPoolManager::Pooled<BattleCharacterControl> pooled;

Row<CharacterBase> RowOf(int32_t dataKey) {
    return DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(dataKey);
}

std::optional<int32_t> Pop(std::deque<int32_t>& queue) {
    return queue.empty() ? std::nullopt : std::optional(TakeFirst(queue));
}

}

void BattleCharacterControl::SetDataId(int32_t dataKey, int32_t morphGroupId) {
    DataKey = dataKey;
    eCharacterClass characterClass = CellOf(RowOf(dataKey), &CharacterBase::CharacterClass);
    Row<MorphData> morph = DataManager::Get<LoaderMorphData>().GetMorphData(morphGroupId, characterClass);
    // The morph's row replaces the character's own only if the group id is positive and has an
    // entry for this class. Nothing is loaded yet; Initialize passes this id on to InitData.
    _actionDataChracterId = morphGroupId > 0 && morph ? morph->CharacterBaseId : dataKey;
}

void BattleCharacterControl::Initialize(OnInitialized onSuccess, bool baseWeapon) {
    _actionContext = {};
    _deadTarget.reset();
    InitData(GetActionDataId(), baseWeapon, std::move(onSuccess));
}

void BattleCharacterControl::InitData(int32_t dataKey, bool baseWeapon, OnInitialized onSuccess) {
    _actionDataChracterId = dataKey;
    Row<CharacterBase> row = RowOf(dataKey);
    if (row) Radius = row->Radius;
    if (!row || row->ActionScript.Empty()) {
        Log::Warning(Format("the character {0} has no action script", dataKey));
        return onSuccess(false);
    }
    bool takesOther = !baseWeapon && VantaCommon::IsValidDataAssetString(row->ActionScriptEx);
    LoadActionData(takesOther ? row->ActionScriptEx : row->ActionScript, std::move(onSuccess));
}

void BattleCharacterControl::LoadActionData(const std::string& scriptName, OnInitialized onSuccess) {
    // Both are set before the request, because the callback may run synchronously and compares
    // with them.
    _wantedScript = scriptName;
    _isLoadingScript = true;
    auto onResult = [this, use = _use, scriptName, onSuccess](ActionScript script) {
        // If Clear has raised _use from 4 to 5 meanwhile, a callback that captured 4 stops here,
        // and onSuccess is not called.
        if (use != _use) return;
        // When B is requested while A still loads, A's result changes nothing here and reports
        // false.
        bool isWanted = scriptName == _wantedScript;
        if (isWanted) {
            _isLoadingScript = false;
            if (script) _actionData = script;
            // After a failed load the name falls back to the script still held, so that
            // WantedActionData matches what is in use.
            _wantedScript = _actionData ? _actionData->scriptFileName : std::string();
        }
        onSuccess(isWanted && script);
    };
    ActionDataManager::Instance().GetActionData(scriptName, onResult);
}

void BattleCharacterControl::Clear() {
    // The count must outlive the reset. Starting again from 0 would let a callback from an earlier
    // use match a later one.
    uint32_t use = _use;
    *this = {};
    _use = use + 1;
}

const ActionChart* BattleCharacterControl::FindActionChart(int32_t code) const {
    return _actionData ? _actionData->FindActionChart(code) : nullptr;
}

// Returns the code that was started, which can differ from the requested one, or 0 if nothing
// began. Forcing skips only CanSet; the variant is still chosen and the script must still have its
// chart.
int32_t BattleCharacterControl::SetActiveActionChart(int32_t hashCode, bool force) {
    int32_t code = CheckAniTriger(hashCode);
    const ActionChart* chart = force || _actionContext.CanSet(code) ? FindActionChart(code) : nullptr;
    if (!chart) return 0;
    Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC();
    // This shared pointer points at the chart but shares ownership of the whole script, so a later
    // load can replace _actionData while the chart plays on.
    _actionContext.Set(SharedChart(_actionData, chart), owner ? owner->TargetRef.GetBattleZC() : nullptr);
    int32_t blendFrames = ActiveChart()._blendTerm != 0 ? ActiveChart()._blendTerm : DefaultBlendTime;
    StartAnimation(static_cast<float>(blendFrames) / ActionConst::FPS30);
    return code;
}

// The checks run by precedence: riding overrides every code, then come bare hands in battle,
// battle, and rest. At rest a base action becomes one of two idle variants, except for the
// bare-handed battle idle, which passes unchanged.
int32_t BattleCharacterControl::CheckAniTriger(int32_t hashCode) const {
    Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC();
    if (!owner) return hashCode;
    if (owner->IsRide()) return CRC_CODE_ACTION_RIDE;
    if (owner->IsBattleState() && owner->IsBareHands()) {
        return IsBaseAction(hashCode) ? CRC_CODE_ACTION_BAREHANDWAITBATTLE : hashCode;
    }
    if (owner->IsBattleState()) {
        if (hashCode == CRC_CODE_ACTION_WAIT) return CRC_CODE_ACTION_WAITBATTLE;
        return hashCode == CRC_CODE_ACTION_RUN ? CRC_CODE_ACTION_RUNBATTLE : hashCode;
    }
    if (IsBaseAction(hashCode) && hashCode != CRC_CODE_ACTION_BAREHANDWAITBATTLE) {
        return owner->IsEquipSmall() ? CRC_CODE_ACTION_WAITSMALL : CRC_CODE_ACTION_WAIT;
    }
    return hashCode == CRC_CODE_ACTION_RUNBATTLE ? CRC_CODE_ACTION_RUN : hashCode;
}

void BattleCharacterControl::ActiveTalk() {
    if (!_actionData || _actionData->LstGetTalkAnimationName().empty()) return;
    const std::vector<int32_t>& talks = _actionData->LstGetTalkAnimationName();
    SetActiveActionChart(talks[Random::Shared().Below(static_cast<int>(talks.size()))], false);
}

std::optional<int32_t> BattleCharacterControl::PopNextSkillHash() {
    return Pop(ActiveChart().nextSkillHash);
}

std::optional<int32_t> BattleCharacterControl::PopNextSkill() {
    return Pop(_nextSkill);
}

void BattleCharacterControl::ClearNextSkill() {
    ActiveChart().nextSkillHash.clear();
    _nextSkill.clear();
}

float BattleCharacterControl::GetAddAnimationSpeedRate(ActionAddSpeedRateType type) const {
    Ref<ZoneCharacter> owner = CharacterRef.GetZC();
    if (!owner) return 1;
    const ActionChart* chart = GetCurrentChart();
    if (chart && type == ActionAddSpeedRateType::AASR_NONE) type = chart->AddSpeedRateType;
    // The chart's share scales only attack speed types, and is read after AASR_NONE has been
    // resolved to the playing chart's type.
    float share = chart && VantaCommon::IsAttackSpeedType(type) ? chart->AddSpeedRateValue : 1;
    // The stat is an increase on top of 1: a stat of 0.4 with a share of 0.5 gives 1.2, while a
    // sum of 6 is cut to 3.
    return std::clamp(share * owner->CharacterStatus.GetStatValue(VantaCommon::ToStatType(type)) + 1, 0.5f, 3.0f);
}

}
