#include "client/startup/login/GameStart.h"

#include <algorithm>

#include "client/combat/action/ActionDataManager.h"
#include "client/core/Client.h"
#include "client/core/RuntimeDataStream.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/text/L10NTextManager.h"
#include "client/core/util/DevicePrefs.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/features/options/UIOptionNotify.h"
#include "client/platform/options/GraphicOptions.h"
#include "client/platform/options/VantaOptions.h"
#include "engine/base/Lists.h"
#include "engine/base/PreloadedTexts.h"

namespace vanta {
namespace {

// The one that was joined last; if that is gone or has another name, the one that is recommended.
void ChooseServerGroup(const std::vector<ServerGroupPacket>& groups) {
    ServerInfo chosen{.groupId = DevicePrefs::GetInt("ServerGroupID"), .name = DevicePrefs::GetString("ServerName")};
    auto isStored = [&](const ServerInfo& group) {
        return group.groupId == chosen.groupId && group.name.Value() == chosen.name.Value();
    };
    auto* recommended = FindBy(groups, eServerRecommandType::Recommand, &ServerInfo::recommandType);
    if (std::ranges::none_of(groups, isStored) && recommended) chosen = *recommended;
    if (chosen.groupId == 0 && !groups.empty()) chosen = groups.front();
    Client::Account().SetServerInfo(chosen.groupId, chosen.name);
}

}

// The files are held for no longer than this runs, whether it fails or is stopped.
Routine GameStart::LoadTables() {
    PreloadedTexts::Scope scope;
    DataManager& tables = DataManager::Instance();
    tables.Init(std::make_shared<RuntimeDataStream>(), nullptr, true);
    co_await tables.Preload(eRunType::loadBinary);
    co_await tables.LoadAsyncForClient(eRunType::loadBinary);
}

Routine GameStart::LoadScriptsAndTexts() {
    // An update may have brought others since the last login. The servers go by the new scripts.
    ActionDataManager& scripts = ActionDataManager::Instance();
    scripts.InitActionData(std::make_unique<ClientDataFactoryAction>(), false);
    scripts.ClearSharedDataAll();
    scripts.LoadPlayerActionData();
    L10NTextManager::Instance().Clear();
    L10NTextManager::Create(L10NTextManager::GetLanguage());
    co_await L10NTextManager::Instance().LoadAllAsync();
}

void GameStart::ApplyData() {
    L10NTextManager::Instance().CheckforSystemMessages();
    VantaOptions::LoadDeviceOptions();
}

void GameStart::ApplyLogin(const SC_Login& login) {
    AccountInfo& account = Client::Account();
    bool isSameAccount = account.UID() == login.addedUid;
    account.SetAccountID(login.addedUid);
    account.SetVisitorKey(login.visitorKey);
    // After a lost connection the player may be changing them.
    if (!isSameAccount) VantaOptions::LoadAccountOptions(std::to_string(login.addedUid));
    // The SDK knows better than what was stored.
    UIOptionNotify::GetPush();
    SoundManager::Instance().RegistListener();
    GraphicOptions::SetPreset(-1);
    account.SetServerGroups(login.serverGroupInfoList);
    account.SetCharacterSummaryData(login.characterInfoListDic);
    // After a lost connection the player may have chosen one already.
    if (!isSameAccount || !account.ServerGroups().Has(account.ServerGroupId())) {
        ChooseServerGroup(login.serverGroupInfoList);
    }
    TroskUtil::SetServerTime(login.serverTime);
}

}
