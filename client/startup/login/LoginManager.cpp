/*
 * Runs start-up as a chain of steps, from the launch information through download and data to
 * login and lobby. NextStep requests an advance, and OnFrame carries it out by starting the
 * current step and moving the counter on. Steps that take time run as routines inside RunStep,
 * which advances when they finish and turns an exception into an error code. LoginErrorProcess
 * then shows a popup, whose restart button puts the counter back to an earlier step.
 */
#include "client/startup/login/LoginManager.h"

#include "client/core/Client.h"
#include "client/core/ClientSettings.h"
#include "client/core/Waiters.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/text/L10NTextManager.h"
#include "client/core/text/Localization.h"
#include "client/net/NetworkManager.h"
#include "client/platform/AdjustManager.h"
#include "client/platform/OrrinManager.h"
#include "client/platform/PerformanceManager.h"
#include "client/startup/login/BrisaLaunchInfo.h"
#include "client/startup/login/GameStart.h"
#include "client/startup/login/LocalVersionInfo.h"
#include "client/startup/login/LoginMovies.h"
#include "client/startup/login/LoginPopup.h"
#include "client/startup/login/ResourceManager.h"
#include "client/startup/login/UILogin.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/popups/UISimplePopup.h"
#include "client/ui/widgets/RenderSceneScreen.h"
#include "engine/base/Clock.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"

namespace vanta {

REGISTER_KIND(LoginManager);

const PacketHandlers<LoginManager> LoginManager::Handlers = {
    &LoginManager::Process_SC_Login,
    &LoginManager::Process_SC_Select_ServerGroup,
    &LoginManager::Process_SC_OrrinLogin,
    &LoginManager::Process_SC_WaitingNumber,
    &LoginManager::Process_SC_CancelWaiting,
    &LoginManager::Process_SC_CancelLeaveAccount,
    &LoginManager::Process_SC_ConfirmLeaveAccount,
};

void LoginManager::CheckDataErrorLogPopup() {
    UIManager& ui = UIManager::Instance();
    // The flag stays set while another simple popup is open, so a later call can still show this
    // message.
    if (!hasDataErrorLog || ui.IsActiveUI<UISimplePopup>()) return;
    hasDataErrorLog = false;
    ui.ShowPopup(PopupOKParam::Localized("데이터 유효성 오류 발생!",
                                         "기획자님 데이터에 유효하지 않은 데이터가 존재합니다.\\n 에러 로그 확인 "
                                         "부탁드립니다\\n <color=red>곧 종료 처리 "
                                         "예정입니다.\\n지금 바로 수정해 주세요.</color>",
                                         "Data_Popup_Button_Ok", nullptr));
}

void LoginManager::LoginErrorProcess(eLoginError code) {
    // Ends the step under way first, so that it cannot advance the chain behind the popup.
    _currentRoutine.Stop();
    auto offerRestart = [this](std::string_view body, eLoginStep step) {
        auto restart = [this, step] { RestartAt(step); };
        _loginPopup->Show(Localization::Get("Data_Popup_Title_CommonError"), Localization::Get(body),
                          {"Data_Popup_Button_ReStart", restart}, {"Data_Popup_Button_End", Device::Quit});
    };
    switch (code) {
        case eLoginError::Error_InitLaunch:
            return offerRestart("Data_Popup_NetwarkError", eLoginStep::Initialize);
        // Shares its restart point with a failed download: when tables or texts cannot be loaded,
        // the chain goes back to the download and not just to the loading.
        case eLoginError::Error_CatalogUpdate:
            return offerRestart("Data_Popup_DownloadError", eLoginStep::DownloadData);
        case eLoginError::Error_DownloadFail:
            return offerRestart("Data_Popup_NetwarkErrorConfirm", eLoginStep::DownloadData);
        case eLoginError::Error_DownloadCancel:
            return _loginPopup->Show(Localization::Get("Data_Popup_Title_CommonError"),
                                     Localization::Get("Data_Popup_DownloadCancle"),
                                     {"Data_Popup_Button_Ok", Device::Quit});
        case eLoginError::Error_Version:
            return ShowNotice("Data_Popup_VerUpDatae", Device::Quit);
    }
}

void LoginManager::ReleaseHandler() {
    // Asks for an existing manager only, so that tearing this down does not create one.
    if (NetworkManager* network = NetworkManager::Existing()) network->UnBindHandler(*this);
}

void LoginManager::OnStarted() {
    SetDescription({});
    // It learns from the active scene where the game is.
    SceneLoader::Instance();
    L10NTextManager::Create(ClientSettings::Instance().language);
    // Comes before the font change below: the popup is copied under the same parent as the login
    // window, so that one call covers both.
    PreloadLoginPopup();
    // The texts of the scene itself are in no window.
    UIManager::ChangeFont(*_uiLogin->Object().Parent());
    PerformanceManager::Instance().SetDemandedInterval(1);
    // The value is static and would otherwise carry over from an earlier visit to this scene.
    BrisaLaunchInfo::CONTENTS_VERSION = "0";
    NetworkManager::Instance().BindHandler(*this);

    using Version = LocalVersionInfo;
    // Has to precede the lines below, which copy the numbers and the text. A failed read does not
    // stop start-up; the previous values are then used.
    Version::ReadFromFile();
    PermissionManager::Instance().ClientVersion =
        Format("{0}.{1}.{2}", Version::major, Version::miner, Version::clientRevision);
    Device::Instance().crashNotes["Product"] = EnumName(Version::ProductType);
    Device::Instance().crashNotes["LocalVersion"] = Version::VERSION_TEXT;
    UIBaseFunction::SetText(_txtVersion, Version::VERSION_TEXT);
    NextStep();
}

// The request is cleared before the step runs, because a step may ask for the next one at once, as
// None does. That new request then survives until the next frame. The counter moves by adding 1,
// so the order of the enum's values is the order of start-up.
void LoginManager::OnFrame() {
    if (!std::exchange(_canNextStep, false)) return;
    LoginStepEvent(_currentStep);
    _currentStep = static_cast<eLoginStep>(static_cast<int>(_currentStep) + 1);
}

// Loaded at once, before the first step, so that even the earliest failure has a popup to be shown
// in.
void LoginManager::PreloadLoginPopup() {
    Asset<Template> source = Content::Instance().LoadNow<Template>(LoginPopup::LOAD_PATH);
    if (!source) throw DataError(Format("{0} is missing", LoginPopup::LOAD_PATH));
    _loginPopup = SceneObject::Copy(source->Root(), _uiLogin->Object().Parent())->Get<LoginPopup>();
    _loginPopup->Hide();
}

// The second argument of start is the error code for exceptions that carry none. Login,
// ConnectServer and Lobby are called directly, outside RunStep, so they get neither its automatic
// advance nor its error handling.
void LoginManager::LoginStepEvent(eLoginStep step) {
    auto start = [this](Routine routine, eLoginError otherwise) {
        StartRoutine(_currentRoutine, RunStep(std::move(routine), otherwise));
    };
    switch (step) {
        case eLoginStep::None:
            return NextStep();
        case eLoginStep::GetLauchInfo:
            SetDescription("Data_TitleStep_Reset");
            return start(GetLaunchInfo(), eLoginError::Error_InitLaunch);
        case eLoginStep::GameRating:
            return start(StepGameRating(), eLoginError::Error_InitLaunch);
        case eLoginStep::Initialize:
            return start(StepInitialize(), eLoginError::Error_InitLaunch);
        case eLoginStep::DownloadData:
            return start(StepDownloadData(), eLoginError::Error_DownloadFail);
        case eLoginStep::InitData:
            return start(StepInitData(), eLoginError::Error_CatalogUpdate);
        case eLoginStep::InitUI:
            return start(StepInitUI(), eLoginError::Error_CatalogUpdate);
        case eLoginStep::Login:
            return StepLogin();
        case eLoginStep::ConnectServer:
            return StepConnectServer();
        case eLoginStep::Lobby:
            return StepLobby();
    }
}

Routine LoginManager::RunStep(Routine step, eLoginError otherwise) {
    try {
        co_await std::move(step);
        NextStep();
    } catch (const std::exception& failure) {
        auto* known = dynamic_cast<const Failure*>(&failure);
        // A Failure brings its own code, which takes precedence. Another exception during
        // DownloadData, for example, becomes Error_DownloadFail, and its popup offers to start
        // again at DownloadData.
        eLoginError code = known ? known->code : otherwise;
        if (code != eLoginError::Error_DownloadCancel && !LocalVersionInfo::useDebugging) {
            Debug::LogException(failure, "login");
        }
        // StepInitData switches the boost on and is left early by an exception, so it has to be
        // switched off here too.
        PerformanceManager::SetCPUBoost(false);
        // Stays last, since it stops the routine that this code is running in.
        LoginErrorProcess(code);
    }
}

// The steps after the given one run again as well, so they have to tolerate being repeated.
void LoginManager::RestartAt(eLoginStep step) {
    _currentStep = step;
    NextStep();
}

void LoginManager::SetDescription(std::string_view key) {
    UIBaseFunction::SetText(_txtDescription, Localization::Get(key));
}

void LoginManager::ShowNotice(std::string_view bodyKey, std::function<void()> onOK) {
    _loginPopup->Show(Localization::Get("Data_Popup_Title"), Localization::Get(bodyKey),
                      {"Data_Popup_Button_Ok", std::move(onOK)});
}

Routine LoginManager::StepGameRating() {
    _uiLogin->Object().SetActive(true);
    _uiLogin->SetShowType(UILogin::eShowType::GameRating);
    co_await Waiters::Seconds(3);
    // Falls by a fixed amount per frame, whatever time has passed. If FixedStep were 0.02, each
    // frame would take off 0.04 and the fade would last about 25 frames.
    for (float alpha = 1; alpha > 0; alpha -= 2 * Clock::FixedStep) {
        _uiLogin->SetGameRatingAlpha(alpha);
        co_await NextFrame();
    }
    _uiLogin->SetShowType(UILogin::eShowType::None);
}

Routine LoginManager::StepInitialize() {
    // Otherwise it has begun with the gateway's reply.
    if (!HasLaunchInfo()) _movies->PrepareVideo(LoginMovies::TitleMovie, false);
    AdjustManager::Init();
    UIManager::Instance().CreateRoot();
    SetDescription("Data_TitleStep_Reset");
    GameView::Get().ShowTouchesOn(_uiEffectCanvas);
    Client::Instance().Initialize();
    SoundManager::Instance().StopBGMSound();
    // Nothing here waits, but this makes the function a coroutine, so RunStep can await it like
    // the others and catch what it throws.
    co_return;
}

Routine LoginManager::StepInitData() {
    PerformanceManager::SetCPUBoost(true);
    _uiLogin->SetShowType(UILogin::eShowType::None);
    // The list is emptied as it is taken, so a restarted step does not request the same movies
    // twice. The downloads are not awaited here.
    for (const std::string& movie : std::exchange(_movies->movieDownloadList, {})) {
        ResourceManager::Instance().MovieDownload(movie);
    }

    SetDescription("Data_TitleStep_DataReset_2");
    co_await GameStart::LoadTables();

    SetDescription("Data_TitleStep_DataReset_1");
    co_await GameStart::LoadScriptsAndTexts();
    co_await CheckNothingWasDiscarded();
    // Needs both the tables and the texts, so it follows the two loads.
    GameStart::ApplyData();
    PerformanceManager::SetCPUBoost(false);
}

Routine LoginManager::StepInitUI() {
    SetDescription("Data_TitleStep_UiReset");
    UIManager::Instance().Init();
    SetDescription("UI_Login_Orrin_Text");
    // Has no time limit: the step ends only when the login is possible. The check for an active
    // popup keeps a failed setup from showing the notice anew every frame, and its button tries
    // the setup again.
    while (!OrrinManager::Instance().CanOrrinLogin()) {
        if (OrrinManager::Instance().HasSetupFailed() && !_loginPopup->Object().IsActive()) {
            ShowNotice("Data_initialize_Fail", [] { OrrinManager::Instance().Setup(); });
        }
        co_await NextFrame();
    }
}

}
