// What the login shows only when it is asked for.

#include "client/startup/login/DownloadPage.h"
#include "client/startup/login/LoginManager.h"
#include "demo/tools/tour/Tour.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"

namespace vanta {
namespace {

const Tour login(
    "login",
    [](Guide& guide) {
        guide.AwaitLogin();
        LoginManager::Instance().hasDataErrorLog = true;
        LoginManager::Instance().CheckDataErrorLogPopup();
        guide.Reach("data-error", 0.5);
        guide.Push("btn_yes");

        Asset<Template> source = Content::Instance().LoadNow<Template>(DownloadPage::LOAD_PATH);
        Ref<SceneObject> window = SceneObject::FindActive("UILogin");
        Ref<DownloadPage> page = SceneObject::Copy(source->Root(), window->Parent())->Get<DownloadPage>();
        window->SetActive(false);
        page->SetProcessText("Kingfisher.bundle");
        page->SetProgress(0.4f);
        guide.Reach("download-page");
    },
    Tour::Begin::AtLogin);

}
}
