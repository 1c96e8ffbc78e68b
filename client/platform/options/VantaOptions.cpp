#include "client/platform/options/VantaOptions.h"

#include "client/core/Client.h"
#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Option.h"

namespace vanta {
namespace {

struct PlatformOfOptions : GamePlatform {
    SoundOptions GetSoundOptions() override { return VantaOptions::system.GetSoundOptions(); }
    int ShadowLevel() override { return VantaOptions::system.shadow; }
    bool ShowsMyName() override { return VantaOptions::showing.ShowingMyName; }
};

const GamePlatform::Provided<PlatformOfOptions> platformOfOptions;

const EnterGame::Step loadOptions(EnterGame::CharacterOptions, [] {
    const ProfilePacket* character = Client::Account().CurrentSelectCharacter();
    if (character) VantaOptions::LoadCharacterOptions(character->name);
});
const EnterGame::Step sendOptions(EnterGame::GameOptions, VantaOptions::SendGameOption);
const Renew::Step resendOptions(Renew::GameOptions, VantaOptions::SendGameOption);

}

void VantaOptions::SendGameOption() {
    OptionPacket hidesName{static_cast<int32_t>(eGameOptionType::ItemGainNotifyNameHide), notify.HideGlobalNotifyName};
    NetworkManager::Instance().Send(CS_SetGameOption{{hidesName}});
}

void VantaOptions::Load(Options::OptionSaveType scope, const std::string& prefix) {
    Options* const groups[] = {&minimap, &control, &exploration, &showing, &system,    &notify,
                               &account, &trade,   &worldmap,    &npcShop, &pvpHistory};
    static bool init = false;
    if (!std::exchange(init, true)) {
        for (Options* group : groups) group->Init();
    }
    for (Options* group : groups) {
        if (group->SaveType() == scope) group->LoadData(prefix);
    }
}

}
