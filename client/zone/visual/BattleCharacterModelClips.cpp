// Which clips a body needs, and how they come.

#include "client/core/util/ClientPathUtil.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/startup/lobby/LobbyManager.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/motion/Animator.h"

namespace vanta {
namespace {

// Skills of other types, and those without a row, bring no clips.
bool IsPlayed(int32_t skillId) {
    Row<SkillBaseData> row = DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(skillId);
    return row && (row->SkillType == eSkillType::ActiveSkill || row->SkillType == eSkillType::ItemSkillActive);
}

// What a character needs before it can be shown.
std::vector<std::string> FirstClips(const ZoneCharacter& character, const ActionData& script) {
    // Otherwise only the waiting clips come now, with the lobby's added for a lobby character; the
    // rest is left to SetAnimationClipInfo.
    if (character.HasLoadLevel(eLoadLevelFlag::LoadAllAnimation)) return script.LstGetAnimationName();
    std::vector<std::string> names = script.LstGetWaitAnimationName();
    if (character.IsLobbyCharacter()) {
        for (const std::string& name : script.LstLobbyAnimationName()) names.push_back(name);
    }
    return names;
}

}

// Takes one of two ways. A character with the Animator flag hands an Animator to its control and
// loads no clips here. Any other gives its clip player to the control, loads the first clips and
// then starts waiting, or the lobby's animation.
void BattleCharacterModel::SetAnimation() {
    Ref<ZoneBattleCharacter> character = Fighter();
    if (!character || !character->BattleControl()) return;
    if (character->HasLoadLevel(eLoadLevelFlag::Animator)) {
        return character->BattleControl()->ResetAnimator(Object().GetOrAdd<Animator>());
    }
    // Comes before the loading, because the callback may run inside LoadClips and the control must
    // have its player by then. Without a script the list is empty, and that is what happens.
    GiveClipsToControl();
    LoadClips(Script() ? FirstClips(*character, *Script()) : std::vector<std::string>(), [this, character] {
        CheckMissingAnimation();
        if (character->IsLobbyCharacter()) {
            if (LobbyManager* lobby = LobbyManager::Existing()) {
                lobby->SetLobbyCharacterAnimation(character->GetCharacterID(), true);
            }
            return;
        }
        // The character starts waiting before the larger set of clips is requested, so it does not
        // depend on them to be shown.
        character->WaitAniamtionInit();
        if (character->HasLoadLevel(eLoadLevelFlag::LoadSkillAnimation)) SetAnimationClipInfo();
    });
}

void BattleCharacterModel::SetAnimationClipInfo() {
    const ActionData* script = Script();
    if (!script) return;
    std::vector<std::string> names = script->LstGetAnimationName();
    // Drops the clips for waiting and those of all skills; the loop below puts back those of the
    // character's own skills. From wait, walk, slashA and slashB, with only the skill of slashA in
    // a slot, walk and slashA remain.
    std::erase_if(names, [&](const std::string& name) {
        return Contains(script->LstGetWaitAnimationName(), name) || Contains(script->LstSkillAnimationName(), name);
    });
    // Fighter() cannot be null here, as Script() found its script through it.
    for (const auto& [skillId, skill] : Fighter()->SkillSlotDic()) {
        if (!IsPlayed(skillId)) continue;
        for (const ActionChart* chart : script->GetSkillSequenceData(skillId)) {
            names.push_back(chart->strAnimationFilename);
        }
    }
    // Names may repeat or be loaded already; LoadClips sorts that out.
    LoadClips(names, nullptr);
}

void BattleCharacterModel::RemoveAnimationClipInfo(const SkillPacket& skill) {
    Ref<ClipPlayer> player = Object().Get<ClipPlayer>();
    if (!player || !Script()) return;
    // Looks the names up through the same sequence by which SetAnimationClipInfo added them.
    for (const ActionChart* chart : Script()->GetSkillSequenceData(skill.skillId)) {
        player->Remove(chart->strAnimationFilename);
    }
}

void BattleCharacterModel::GiveClipsToControl() {
    if (BattleCharacterControl* control = FighterControl()) control->ResetAnimation(Object().Get<ClipPlayer>());
}

BattleCharacterControl* BattleCharacterModel::FighterControl() const {
    Ref<ZoneBattleCharacter> fighter = Fighter();
    return fighter ? fighter->BattleControl() : nullptr;
}

// The pointer does not own the script, so use it within the call and do not store it.
const ActionData* BattleCharacterModel::Script() const {
    BattleCharacterControl* control = FighterControl();
    return control ? control->GetActionData().get() : nullptr;
}

// The callback comes whether they could be loaded or not, and inside the call if there is nothing to load.
void BattleCharacterModel::LoadClips(const std::vector<std::string>& names, std::function<void()> onLoaded) {
    Ref<ClipPlayer> player = Object().Get<ClipPlayer>();
    std::vector<std::string> addresses;
    for (const std::string& name : names) {
        // Without a player every name is skipped and nothing is requested, which is why the result
        // below can use the player unchecked.
        if (!player || player->Find(name)) continue;
        std::string address = ClientPathUtil::GetPathAnimation(name);
        if (address.empty()) {
            Log::Warning(Format("the clip {0} has no address", name));
        } else {
            // Skills can share a clip, and its address is then requested once.
            AddOnce(addresses, address);
        }
    }
    if (addresses.empty()) return onLoaded ? onLoaded() : void();

    // A count and not a flag, since loads overlap: with two running, the first to end leaves 1 and
    // IsLoading stays true.
    ++_loads;
    auto onResult = Guarded([this, player, onLoaded](std::vector<NamedAsset<AnimationClip>> clips) {
        --_loads;
        // Another load may have brought one meanwhile, which is playing by now.
        for (const auto& [address, clip] : clips) {
            if (!player->Find(clip->Name())) player->Add(clip);
        }
        // Called after the clips are added, so that it can find them in the player.
        if (onLoaded) onLoaded();
    });
    Content::Instance().LoadAll<AnimationClip>(addresses).Then(onResult);
}

// Makes the script's waiting clip the default if the player has none yet. If the script, its chart
// or the clip is absent, the player stays as it is.
void BattleCharacterModel::CheckMissingAnimation() {
    Ref<ClipPlayer> player = Object().Get<ClipPlayer>();
    const ActionChart* wait = Script() ? Script()->FindActionChart(ActionConstants::CRC_CODE_ACTION_WAIT) : nullptr;
    std::shared_ptr<ClipState> clip = player && wait ? player->Find(wait->strAnimationFilename) : nullptr;
    if (clip && !player->DefaultClip()) player->SetDefaultClip(clip->clip);
}

}
