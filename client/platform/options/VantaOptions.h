#pragma once

#include <string>

#include "client/platform/options/FeatureOptions.h"
#include "client/platform/options/SettingOptions.h"

namespace vanta {

// All of the player's settings. A group holds its defaults until its scope is loaded; whoever changes it calls its
// Apply.
class VantaOptions {
public:
    static inline MiniMapOptions minimap;
    static inline Setting_ControlOptions control;
    static inline Setting_ExplorationOptions exploration;
    static inline Setting_ShowingOptions showing;
    static inline Setting_SystemOptions system;
    static inline Setting_NotifyOptions notify;
    static inline Setting_AccountOptions account;
    static inline TradeOptions trade;
    static inline WorldMapOptions worldmap;
    static inline NpcShopSaveOptions npcShop;
    static inline PvpHistoryOptions pvpHistory;

    // The first of these captures the defaults of all groups, so tables and texts have to be loaded.
    static void LoadDeviceOptions() { Load(Options::OptionSaveType::eDevice, "device"); }
    static void LoadAccountOptions(const std::string& account) { Load(Options::OptionSaveType::eAccount, account); }
    static void LoadCharacterOptions(const std::string& character) {
        Load(Options::OptionSaveType::eCharacter, character);
    }

    // The one setting that the server has to know.
    static void SendGameOption();

private:
    static void Load(Options::OptionSaveType scope, const std::string& prefix);
};

}
