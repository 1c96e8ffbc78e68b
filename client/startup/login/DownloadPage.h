#pragma once

#include <string_view>

#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"

namespace vanta {

// The progress of one download, which works before there is any content. The login's own window shows two.
class DownloadPage : public Component {
public:
    static constexpr std::string_view LOAD_PATH = "UI/Download/DownloadPage";

    void SetProcessText(std::string_view text);
    // From 0 to 1.
    void SetProgress(float value) { _sldProgressBar->SetValue(value); }

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("sldProgressBar", &DownloadPage::_sldProgressBar);
        member("txtProcess", &DownloadPage::_txtProcess);
    }

private:
    Ref<Slider> _sldProgressBar;
    Ref<Label> _txtProcess;
};

}
