// How the login learns where the servers are, and brings the content up to date.

#include "client/core/ClientSettings.h"
#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/net/NetworkManager.h"
#include "client/platform/AdjustManager.h"
#include "client/platform/PerformanceManager.h"
#include "client/platform/sdk/Analytics.h"
#include "client/startup/login/BrisaLaunchInfo.h"
#include "client/startup/login/LocalVersionInfo.h"
#include "client/startup/login/LoginManager.h"
#include "client/startup/login/LoginMovies.h"
#include "client/startup/login/LoginPopup.h"
#include "client/startup/login/UILogin.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "engine/base/DataError.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"

namespace vanta {
namespace {

// In seconds.
constexpr float MovieFadeTime = 2;

Catalogue& Packages() {
    return Content::Instance().GetCatalogue();
}

// The catalogue's other keys, those that don't end in ".bundle", are dropped from the list, which
// sets what Download fetches and in which order.
std::vector<std::string> BundleKeys() {
    std::vector<std::string> keys = Packages().Keys();
    std::erase_if(keys, [](const std::string& key) { return !key.ends_with(".bundle"); });
    return keys;
}

// Both numbers choose their unit on their own, so 300 of 1536 bytes reads "300.0Bytes / 1.5KB".
std::string PartOf(int64_t done, int64_t total) {
    return LoginManager::FormatSize(done) + " / " + LoginManager::FormatSize(total);
}

}

std::string LoginManager::FormatSize(int64_t bytes) {
    constexpr std::string_view Suffixes[] = {"Bytes", "KB", "MB", "GB", "TB", "PB"};
    auto size = static_cast<double>(bytes);
    size_t unit = 0;
    // The unit changes above 512, not 1024, which keeps the number short: 512 stays "512.0Bytes",
    // while 600 becomes 600 / 1024 = 0.59 and reads "0.6KB". The second condition stops at the
    // last suffix, so a huge size can't index past the array.
    for (; size > 512 && unit + 1 < std::size(Suffixes); ++unit) size /= 1024;
    return Format("{0:N1}{1}", size, Suffixes[unit]);
}

// Fills in the server address, the content address and the version, or throws and leaves them as
// they were. A Failure means that the gateway could not be reached or has said no, a DataError
// that its launch data is not an object. TryLaunchInfoAgain treats the two differently.
Routine LoginManager::GetLaunchInfo() {
    using Version = LocalVersionInfo;
    std::string address = Format("{0}/api/Gateway/Version?productType={1}&buildTargetType={2}&revision={3}",
                                 ClientSettings::Instance().GatewayAddress(), Version::ProductType,
                                 Version::BuildTarget, Version::clientRevision);
    HttpRequest request = HttpRequest::Get(address, {.bodySize = 1 << 20});
    co_await AwaitShortAnswer(request);
    // A request that is still running here has had its time. Other HTTP errors are not caught by
    // this test: they go on to the parser, as their body may hold the gateway's own error.
    if (request.Running() || request.Now() == HttpRequest::State::ConnectionError ||
        request.Error().ends_with("404 Not Found")) {
        throw Failure(eLoginError::Error_InitLaunch, "Faild load lauch info : " + address);
    }

    Json reply = Json::Parse(request.Body());
    if (!reply["success"].AsBool()) {
        const Json& error = reply["resultInfo"];
        throw Failure(eLoginError::Error_InitLaunch,
                      Format("Faild load lauch info : {0} - {1} : {2}", error["resultCode"].AsInt(),
                             error["resultValue"].AsInt(), error["resultMessage"].AsText()));
    }
    // The launch data is JSON inside a JSON string, so it has to be parsed a second time.
    Json launch = Json::Parse(reply["items"].AsText());
    if (!launch.IsObject()) throw DataError("the gateway sent no launch information");
    // This comes before ApplyLaunchInfo, so a version that is turned down leaves HasLaunchInfo()
    // false. Only an older client is refused: 118 against 120 fails, while 120 against 120 or 118
    // goes on.
    if (int32_t revision = launch["revision"].AsInt(); Version::clientRevision < revision) {
        throw Failure(eLoginError::Error_Version, Format("Revision Error : Go to market. cur: {0} launch: {1} ",
                                                         Version::clientRevision, revision));
    }
    ApplyLaunchInfo(launch);
    // Not awaited: the title film is made ready while the login goes on.
    _movies->PrepareVideo(LoginMovies::TitleMovie, false);
}

void LoginManager::ApplyLaunchInfo(const Json& launch) {
    int32_t patch = launch["patchVersion"].AsInt();
    _loginIp = launch["ip"].AsText();
    // The port decides HasLaunchInfo(). As text it is never empty once set, not even for 0,
    // whereas the address may be.
    _loginPort = std::to_string(launch["port"].AsInt());
    BrisaLaunchInfo::SetContents(launch["contentsBaseURL"].AsText(), patch);

    // From here on the client counts as the gateway's revision, also in the address of a later
    // GetLaunchInfo. The text is rebuilt only after both revisions are set, and the label after
    // the text.
    LocalVersionInfo::clientRevision = launch["revision"].AsInt();
    LocalVersionInfo::patchRevision = patch;
    LocalVersionInfo::UpdateVersionText();
    UIBaseFunction::SetText(_txtVersion, LocalVersionInfo::VERSION_TEXT);
}

// After a failure of the gateway the start goes on with the built-in addresses. This is for when those fail too, and
// the player has heard of both already: it throws only if the gateway turns this version down.
Routine LoginManager::TryLaunchInfoAgain() {
    try {
        co_await GetLaunchInfo();
    } catch (const Failure& failure) {
        // Every other Failure ends here without a word. Nothing has been applied then, so callers
        // learn the outcome from HasLaunchInfo().
        if (failure.code == eLoginError::Error_Version) throw;
    } catch (const DataError& failure) {
        Log::Info(std::string("the gateway's reply is unreadable: ") + failure.what());
    }
}

// The gateway may name other content than the built-in address had, or refuse this version, so the login starts over.
Routine LoginManager::RestartWithLaunchInfo() {
    try {
        co_await TryLaunchInfoAgain();
        // With no news from the gateway a new scene would gain nothing, so this one stays and the
        // connection attempts go on.
        if (!HasLaunchInfo()) co_return;
    } catch (const Failure&) {
        // The new login scene says so.
    }
    // The old connection goes before the scene does. Without _loginInfo, a late login or server
    // group reply to this manager is ignored.
    NetworkManager::Instance().DisconnectServer(true, false);
    _loginInfo.reset();
    SceneLoader::Instance().LoadLogin();
}

Routine LoginManager::StepDownloadData() {
    PerformanceManager::SetCPUBoost(true);
    SetDescription("Data_TitleStep_DataReset_2");
    // The flag is set on each run, but the gateway is asked only from the second run on, and only
    // if it has told nothing so far. The first run therefore goes straight to the catalogue.
    if (std::exchange(_hasTriedDownload, true) && !HasLaunchInfo()) co_await TryLaunchInfoAgain();
    // Here, so that it holds for a second try as well. Without the gateway's word the catalogue's own address counts.
    if (HasLaunchInfo()) Packages().transformAddress = BrisaLaunchInfo::TransformFunc;
    // The order matters: the catalogue has to be loaded before it can be checked for updates, and
    // updated before the download size is taken, or the size would be that of the old content.
    Loading<> start = Packages().Initialize();
    co_await start;
    if (!start.Succeeded()) {
        throw Failure(eLoginError::Error_InitLaunch, "Failed ContentSystem.InitializeAsync : " + start.Error());
    }
    co_await CheckCatalogUpdate();
    co_await CheckDownload();
    Packages().transformAddress = nullptr;

    // The title is hidden only if CheckDownload has put the download film in its place. Asking the
    // object itself also covers a second try that finds nothing left to download after the first
    // one broke off.
    if (!_uiManagedGroup->IsActiveSelf()) {
        // The old film must have faded out before the next one is loaded into the player. The
        // fade-in is not awaited, so the title appears along with it.
        co_await _movies->VideoFade(false, MovieFadeTime);
        co_await _movies->PrepareVideo(LoginMovies::TitleMovie, false);
        _movies->VideoFade(true, MovieFadeTime);
        _uiManagedGroup->SetActive(true);
    }
    PerformanceManager::SetCPUBoost(false);
}

Routine LoginManager::CheckCatalogUpdate() {
    Loading<std::vector<std::string>> check = Packages().CheckForUpdates();
    // The list means something only if the check succeeded, hence the test before it is read. An
    // empty list then says that the catalogue is current.
    std::vector<std::string> changed = co_await check;
    if (!check.Succeeded()) throw Failure(eLoginError::Error_CatalogUpdate, "Failed catalogue check......");
    if (changed.empty()) co_return;

    Loading<> update = Packages().Update(changed);
    co_await update;
    if (!update.Succeeded()) throw Failure(eLoginError::Error_CatalogUpdate, "Failed catalogue update......");
}

// Returns at once if nothing is missing, and then neither the question nor the download film
// appears. Otherwise it asks first and changes the screen only after a yes, so a refusal leaves
// the title as it is.
Routine LoginManager::CheckDownload() {
    int64_t total = co_await Packages().DownloadSize(Packages().Keys());
    if (total < 1) co_return;
    co_await AskForDownload(total);

    _uiManagedGroup->SetActive(false);
    co_await _movies->VideoFade(false, MovieFadeTime);
    _uiLogin->SetShowType(UILogin::eShowType::DownLoading);
    // Both bars are emptied before the film fades in, or a second try would show where the first
    // one stopped.
    _uiLogin->SetSlideInfo(0, {});
    _uiLogin->SetTotalSlideInfo(0, {}, {});
    co_await _movies->PrepareVideo(LoginMovies::DownloadMovie, true);
    _movies->VideoFade(true, MovieFadeTime);

    orrin::Analytics::sendUserEntryFunnelsLogs("700");
    co_await Download(BundleKeys(), total);
    orrin::Analytics::sendUserEntryFunnelsLogs("800");
    if (AdjustManager::TakeFirstTime(eAdjustType::Resource_Down)) AdjustManager::SendEvent(eAdjustType::Resource_Down);
}

// A corrupt file may be gone without having been repaired, and not every reader fails for want of one.
Routine LoginManager::CheckNothingWasDiscarded() {
    int64_t missing = co_await Packages().DownloadSize(BundleKeys());
    if (missing > 0) throw DataError("downloaded files were damaged");
}

Routine LoginManager::AskForDownload(int64_t total) {
    co_await Waiters::Seconds(2);
    // The buttons and this routine share the answer, which has three states: empty while the popup
    // is open, then true or false. It is held by a shared pointer so that a button still has
    // something to write to if the routine is gone.
    auto isAccepted = std::make_shared<std::optional<bool>>();
    _loginPopup->Show(Localization::Get("Data_Popup_Title"),
                      Localization::Format("Data_Popup_VerUpDataeDownload", FormatSize(total)),
                      {"Data_Popup_Button_Ok", [isAccepted] { *isAccepted = true; }},
                      {"Data_Popup_Button_Cancle", [isAccepted] { *isAccepted = false; }});
    co_await Until([isAccepted] { return isAccepted->has_value(); });
    // The first star reads the shared pointer, the second the optional, which the wait above has
    // filled.
    if (!**isAccepted) throw Failure(eLoginError::Error_DownloadCancel, "the player wants no download");
}

// Loads the files one after another and stops at the first failure. The keys are taken by value
// because the routine outlives the call, and a reference to the caller's temporary list would
// dangle after the first wait.
Routine LoginManager::Download(std::vector<std::string> keys, int64_t total) {
    int64_t downloaded = 0;
    for (const std::string& key : keys) {
        Loading<> download = Packages().Download(key);
        int64_t size = download.Progress().total;
        while (!download.Done()) {
            _uiLogin->SetSlideInfo(download.Progress().Share(), PartOf(download.Progress().done, size));
            co_await NextFrame();
        }
        if (!download.Succeeded()) throw Failure(eLoginError::Error_DownloadFail, "Error : " + download.Error());

        // The total bar moves only when a file is complete. With files of 50 and 150 bytes and a
        // total of 200 it goes from 0 to 25% and then to 100%, while the other bar runs from empty
        // to full for each file.
        downloaded += size;
        float share = LoadProgress{downloaded, total}.Share();
        _uiLogin->SetSlideInfo(1, PartOf(size, size));
        _uiLogin->SetTotalSlideInfo(share, PartOf(downloaded, total), Format("{0:0.##}%", share * 100));
    }
}

}
