/*
 * Shows which players and monsters a search takes in, and writes the choices at two different
 * times. The two main switches write their setting as soon as they change, and cover or uncover
 * their filters. The filters only change on the screen until ApplyOptions copies them from
 * _filters into the options. When options cannot be applied, Init leaves _filters empty, and
 * ApplyOptions then copies nothing.
 */
#include "client/features/options/UIOptionExploration.h"

#include "client/core/sound/SoundManager.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/platform/options/VantaOptions.h"

namespace vanta {
namespace {

using SearchOptions = Setting_ExplorationOptions;

struct SearchFilter {
    const char* key;
    bool SearchOptions::* choice;
};

constexpr SearchFilter SearchFilters[] = {
    {"tglPlayerAttacker", &SearchOptions::playerAttacker},
    {"tglPlayerWarnningPlayer", &SearchOptions::playerWarnningPlayer},
    {"tglPlayerEnemyGuild", &SearchOptions::playerEnermyGuild},
    {"tglPlayerEnemyPlayer", &SearchOptions::playerEnermyPlayer},
    {"tglPlayerParty", &SearchOptions::playerParty},
    {"tglPlayerGuild", &SearchOptions::playerGuild},
    {"tglPlayerAllianceGuild", &SearchOptions::playerAllianceGuild},
    {"tglPlayer", &SearchOptions::player},
    {"tglMonsterAttack", &SearchOptions::monsterAttack},
    {"tglMonsterQuest", &SearchOptions::monsterQuest},
    {"tglMonsterAggressive", &SearchOptions::monsterAggressive},
    {"tglMonsterBoss", &SearchOptions::monsterBoss},
    {"tglNPC", &SearchOptions::monsterNPC},
};

void PlayFilterSound(bool) {
    SoundManager::PlaySound(UIOptionWindow::ToggleSound);
}

}

void UIOptionExploration::Init() {
    FindPages<eExplorationSubMenu>("exploration");
    if (!UIOptionWindow::CanApply()) return;
    InitSearch("tglPlayerOn", "tglPlayerOff", "obj_disable", &SearchOptions::playerSearch);
    InitSearch("tglMonsterOn", "tglMonsterOff", "obj_disable1", &SearchOptions::monsterSearch);
    for (const SearchFilter& filter : SearchFilters) {
        Ref<Toggle> toggle = Element<Toggle>(filter.key);
        // Set before the sound is attached, and silently, so that opening the page does not play
        // it.
        toggle->SetOnSilently(VantaOptions::exploration.*filter.choice);
        toggle->Changed.Add(PlayFilterSound);
        // Keeps the toggle beside its field, so that ApplyOptions needs no second search by key.
        _filters.emplace_back(toggle, filter.choice);
    }
}

void UIOptionExploration::ApplyOptions() {
    for (const auto& [toggle, choice] : _filters) VantaOptions::exploration.*choice = toggle->IsOn();
    VantaOptions::exploration.Apply();
}

void UIOptionExploration::InitSearch(const char* onKey, const char* offKey, const char* coverKey, Choice searches) {
    bool isOn = VantaOptions::exploration.*searches;
    Element<Toggle>(isOn ? onKey : offKey)->SetOnSilently(true);
    // This side only plays the sound. Choosing it turns off the toggle of onKey, whose handler
    // below does the writing.
    Element<Toggle>(offKey)->Changed.Add(PlayFilterSound);
    // Lies over the filters, which do not matter then.
    Ref<SceneObject> cover = Element(coverKey);
    cover->SetActive(!isOn);
    // Gets both directions: on as false stores false and shows the cover. The cover is captured,
    // so it is looked up only once.
    OwnerUI()->SetToggleChangeHandler(onKey, [cover, searches](bool on) {
        VantaOptions::exploration.*searches = on;
        cover->SetActive(!on);
    });
}

}
