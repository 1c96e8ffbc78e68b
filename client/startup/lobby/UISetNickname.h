#pragma once

#include <string>

#include "client/ui/UIBase.h"
#include "engine/ui/InputField.h"

namespace vanta {

// Asks for the name of a new character, checks it, and requests that the server create the character. It is hidden
// between uses.
class UISetNickname : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    void SetData(int32_t characterBaseId) { _characterBaseId = characterBaseId; }
    void Hide() { Object().SetActive(false); }
    // Returns the character, or 0 if it would make the name too long.
    static char32_t ValidTitleLength(const std::string& text, size_t position, char32_t letter);

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    void OnBtnOK();
    void RequestCreation(const std::string& name);

    Ref<InputField> _inputNickname;
    int32_t _characterBaseId = 0;
    // Renewed with each request, since the event drops its listeners after each reply.
    Subscription _creationReply;
};

}
