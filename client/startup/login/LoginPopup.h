#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace vanta {

// The login's own message box, which works before there is any content.
class LoginPopup : public Component {
public:
    static constexpr std::string_view LOAD_PATH = "UI/Login/UILoginPopup";

    struct Choice {
        // The key of its caption.
        std::string_view caption;
        std::function<void()> action;
    };

    // Title and body are display text, not keys. Without a caption there is no second button. Answering hides the
    // popup, then runs the actions of all that were shown since it was last hidden.
    void Show(std::string_view title, std::string_view body, Choice ok, Choice cancel = {});
    void Hide() { Object().SetActive(false); }

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("txtTitle", &LoginPopup::_txtTitle);
        member("txtBody", &LoginPopup::_txtBody);
        member("btnOK", &LoginPopup::_btnOK);
        member("btnCancle", &LoginPopup::_btnCancle);
        member("txtBtnOK", &LoginPopup::_txtBtnOK);
        member("txtBtnCancle", &LoginPopup::_txtBtnCancle);
    }

protected:
    void OnCreated() override;
    void OnDisabled() override;

private:
    using Actions = std::vector<std::function<void()>>;

    void Answer(Actions actions);

    Ref<Label> _txtTitle;
    Ref<Label> _txtBody;
    Ref<Button> _btnOK;
    Ref<Button> _btnCancle;
    Ref<Label> _txtBtnOK;
    Ref<Label> _txtBtnCancle;
    Actions _onOK;
    Actions _onCancle;
};

}
