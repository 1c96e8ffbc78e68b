#pragma once

#include <functional>
#include <utility>

#include "client/Namespace.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// Turns where contents will be, for as long as their reply is under way and there is nothing else to see
// (UI/Common/Waiting.txt).
class WaitingSign : public Component {
public:
    void ShowWhile(std::function<bool()> isWaiting) {
        _isWaiting = std::move(isWaiting);
        Object().SetActive(_isWaiting());
    }

protected:
    void OnFrame() override {
        if (_isWaiting && !_isWaiting()) Object().SetActive(false);
    }

private:
    std::function<bool()> _isWaiting;
};

}
