// What the login shows only when it is asked for.

#include "client/startup/login/DownloadPage.h"
#include "client/startup/login/LoginManager.h"
#include "demo/tools/tour/Tour.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"

namespace vanta {
namespace {

// In place of the login's window, which comes back also if the tour is broken off.
struct ShownPage {
    explicit ShownPage(const Template& source)
        : page(SceneObject::Copy(source.Root(), window->Parent())->Get<DownloadPage>()) {
        window->SetActive(false);
    }
    ~ShownPage() {
        page->Object().Destroy();
        window->SetActive(true);
    }

    Ref<SceneObject> window = SceneObject::FindActive("UILogin");
    Ref<DownloadPage> page;
};

const Tour login(
    "login",
    [](Guide& guide) {
        guide.AwaitLogin();
        LoginManager::Instance().hasDataErrorLog = true;
        LoginManager::Instance().CheckDataErrorLogPopup();
        guide.Reach("data-error", 0.5);
        guide.Push("btn_yes");

        ShownPage shown(*Content::Instance().LoadNow<Template>(DownloadPage::LOAD_PATH));
        shown.page->SetProcessText("Kingfisher.bundle");
        shown.page->SetProgress(0.4f);
        guide.Reach("download-page");
    },
    Tour::Begin::AtLogin);

}
}
