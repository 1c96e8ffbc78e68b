#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/protocol/Cheat.h"
#include "engine/base/Color.h"
#include "engine/ui/Label.h"

namespace vanta {

// Lines at the top of the screen: the frame rate, how long the server's steps take, and whom the target attacks first.
// CheatCommand::SetInfo shows them.
class GlobalInfoText : public ElementPart {
public:
    using Needs = Label;

    // In place of the server's steps.
    void SetText(std::string_view text);
    void SetServerUpdateTick(float averageUpdateTick, const Color& color);
    void SetAgroParam(const std::vector<aggroMeterInfo>& characterAggroMeterList);

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void Show();

    // Since the frame rate was last measured.
    int _frames = 0;
    float _seconds = 0;
    std::string _fps;
    std::string _serverTick;
    std::string _aggro;
};

}
