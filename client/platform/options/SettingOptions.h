#pragma once

#include <limits>

#include "client/core/sound/SoundOptions.h"
#include "client/platform/options/Options.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/Option.h"

// The groups of the settings window. All belong to the account. Rates and volumes are in percent.
namespace vanta {

constexpr int32_t AllOptionFlags = std::numeric_limits<int32_t>::max();

// Controls and automatic play.
struct Setting_ControlOptions : Options {
    Setting_ControlOptions() : Options("Setting_ControlOptions", OptionSaveType::eAccount) {}

    // Below so much health a potion is drunk; in a fight with players, below full health.
    OPTION(int32_t, AutoSmallHPPotionRate, 80, 0, 100);
    OPTION(int32_t, AutoMiddleHPPotionRate, 80, 0, 100);
    OPTION(bool, UseAutoHPPotion, true);
    OPTION(bool, UseAutoHPPvP, true);
    OPTION(bool, UseSmallHPPotion, true);
    // So much mana is left by skills that are used automatically, but buffs may be exempt.
    OPTION(int32_t, AutoMPCheckRate, 50, 0, 100);
    OPTION(bool, UseAutoMPCheck, true);
    OPTION(bool, UseAutoMPCheckBuff, true);
    OPTION(bool, AutoBuffWithControl, true);
    // Monsters that another player is fighting are left alone.
    OPTION(bool, IsMannerMode, true);
    OPTION(int32_t, FindTargetSearchDistance, 20, 1, 50);
    OPTION(bool, IsUnLimitSearchDistance, false);
    OPTION(bool, KeepTargetByTouchMove, true);
    OPTION(bool, ClearTargetByDoubleTouch, false);
    OPTION(bool, AutoAttack, true);
    OPTION(bool, CounterCancelAuto, true);
    OPTION(TargetFlag, TargetPriority, TargetFlag::All);
    OPTION(bool, IsManualAttackSearch, false);
    OPTION(int32_t, ManualAttackSearchFlag, AllOptionFlags);
    // What is picked up: the lowest rank of equipment, bits of ItemOnlyGainFlag, what belongs to others.
    OPTION(eItemRank, ObtainEquipItemRank, eItemRank::None, eItemRank::None, eItemRank::Rare);
    OPTION(int32_t, ObtainOnlyItemFlag, AllOptionFlags);
    OPTION(bool, ObtainOthers, false);
    OPTION(ItemGainWeight, ObtainItemWeight, ItemGainWeight::Max, ItemGainWeight::Panelty2, ItemGainWeight::Max);
    OPTION(bool, PadMove, true);
    OPTION(bool, TouchMove, true);
    OPTION(bool, QuickSlotExpend, false);
    OPTION(bool, PvPQuickSlotAuto, true);
    OPTION(SaveBattery, TimeOption, SaveBattery::Option3, SaveBattery::Option1, SaveBattery::OFF);
    // Requests to join a party are allowed from the guild and friends, and from anyone.
    OPTION(bool, PartyPermitCheck, true);
    OPTION(bool, PartyPermit, true);
    // A hit from another player ends battery saving.
    OPTION(bool, UseBatteryPK, true);
    OPTION(bool, AttackCancel, true);

    void SetSerachDistance(int32_t distance) { FindTargetSearchDistance = distance; }
    void SetTargetSearchPriority(TargetFlag flag, bool enable);
    void SetManualSerachPriority(eManualAttackOption option, bool enable);
};

// Whom the list of those nearby shows.
struct Setting_ExplorationOptions : Options {
    Setting_ExplorationOptions() : Options("Setting_ExplorationOptions", OptionSaveType::eAccount) {}

    OPTION(bool, playerSearch, true);
    OPTION(bool, playerAttacker, true);
    OPTION(bool, playerEnermyGuild, true);
    OPTION(bool, playerWarnningPlayer, true);
    OPTION(bool, playerEnermyPlayer, true);
    OPTION(bool, playerParty, false);
    OPTION(bool, playerGuild, false);
    OPTION(bool, playerAllianceGuild, false);
    OPTION(bool, player, false);
    OPTION(bool, monsterSearch, true);
    OPTION(bool, monsterAttack, true);
    OPTION(bool, monsterQuest, true);
    OPTION(bool, monsterBoss, true);
    OPTION(bool, monsterAggressive, true);
    OPTION(bool, monsterNPC, true);
};

struct Setting_ShowingOptions : Options {
    Setting_ShowingOptions() : Options("Setting_ShowingOptions", OptionSaveType::eAccount) {}

    // Bits of eShowingFlag.
    OPTION(int32_t, ShowingFlag, AllOptionFlags);
    OPTION(bool, ShowingMyName, true);

    void SetShowingFlag(eShowingFlag flag, bool on);
};

// Graphics quality levels, and volumes. An `echo` that is on mutes its sounds.
struct Setting_SystemOptions : Options {
    Setting_SystemOptions() : Options("Setting_SystemOptions", OptionSaveType::eAccount) {}

    OPTION(int32_t, preset, 0);
    OPTION(int32_t, resol, 0);
    OPTION(int32_t, effect, 0);
    OPTION(int32_t, quality, 0);
    OPTION(int32_t, shadow, 0);
    OPTION(int32_t, posteffect, 0);
    OPTION(int32_t, frame, 0);
    OPTION(bool, echoMaster, false);
    OPTION(int32_t, masterVolume, 80, 0, 100);
    OPTION(bool, echoBGM, false);
    OPTION(int32_t, BGMVolume, 100, 0, 100);
    OPTION(bool, echoUI, false);
    OPTION(int32_t, UIVolume, 100, 0, 100);
    OPTION(bool, echoEffect, false);
    OPTION(int32_t, EffectVolume, 100, 0, 100);
    OPTION(int32_t, EnvironmentVolume, 100, 0, 100);
    OPTION(bool, echoEnvironment, false);
    OPTION(bool, echoVoice, false);
    OPTION(int32_t, VoiceVolume, 100, 0, 100);
    OPTION(bool, echoAlram, false);
    OPTION(int32_t, AlramVolume, 100, 0, 100);

    SoundOptions GetSoundOptions() const;
};

// An alarm has a sound by its index, may vibrate the device, and may fire only once each time that its limit is
// crossed.
struct Setting_NotifyOptions : Options {
    Setting_NotifyOptions() : Options("Setting_NotifyOptions", OptionSaveType::eAccount) {}

    OPTION(bool, receivePush, true);
    OPTION(bool, receiveNightPush, true);
    OPTION(bool, AlramFriendConnect, true);
    OPTION(bool, AlramWarnningPlayerConnect, true);
    OPTION(bool, AlramGuildMemberConnect, true);
    // The server has to know this one.
    OPTION(bool, HideGlobalNotifyName, false);
    OPTION(bool, AlramAttackedEnable, true);
    OPTION(int32_t, AlramAttackedIndex, 3, 0, 3);
    OPTION(bool, AlramAttackedVibe, true);
    OPTION(bool, AlramHPPotionEnable, false);
    OPTION(int32_t, AlramHPPotionIndex, 3, 0, 3);
    OPTION(bool, AlramHPPotionVibe, true);
    OPTION(bool, AlramHPPotionOnce, true);
    OPTION(int32_t, AlramHPPotionCount, 50, 0, 100);
    OPTION(bool, AlramHPEnable, false);
    OPTION(int32_t, AlramHPIndex, 3, 0, 3);
    OPTION(bool, AlramHPVibe, true);
    OPTION(bool, AlramHPOnce, true);
    OPTION(int32_t, AlramHPRate, 40, 0, 100);
    OPTION(bool, AlramInvenEnable, true);
    OPTION(int32_t, AlramInvenSlotIndex, 3, 0, 3);
    OPTION(bool, AlramInvenSlotVibe, true);
    OPTION(bool, AlramInvenSlotOnce, true);
    OPTION(int32_t, AlramInvenSlotRate, 59, 0, 100);
    OPTION(bool, AlramKillEnable, true);
    OPTION(int32_t, AlramKillIndex, 3, 0, 3);
    OPTION(bool, AlramKillVibe, true);
};

struct Setting_AccountOptions : Options {
    Setting_AccountOptions() : Options("Setting_AccountOptions", OptionSaveType::eAccount) {}
};

}
