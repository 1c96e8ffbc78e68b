#pragma once

#include "client/Namespace.h"
#include "client/protocol/enums/Zone.h"
#include "engine/base/Color.h"
#include "engine/world/Renderer.h"

namespace vanta {

// Lets an object of a zone react to the game. It is reported to the feature that knows its condition, which executes it
// whenever that may have changed.
class AdditionalStreamingEventData : public Component {
public:
    SEventCondition eventCondition = SEventCondition::None;
    // For HiddenBoss, its id.
    int conditionValue = 0;
    SEventExcuteType eventExcute = SEventExcuteType::None;
    // What is changed: the roof, or for clouds the object that has the CineParam_Cloud.
    Ref<SceneObject> eventComponent;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("eventCondition", &AdditionalStreamingEventData::eventCondition);
        member("conditionValue", &AdditionalStreamingEventData::conditionValue);
        member("eventExcute", &AdditionalStreamingEventData::eventExcute);
        member("eventComponent", &AdditionalStreamingEventData::eventComponent);
    }

    // It still has something to change.
    bool IsVaild() const { return static_cast<bool>(_render); }
    // Whether its condition holds.
    bool Check() const;
    // Clouds change back when it is executed again.
    void Excute();

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void HideHouseRoof();
    void ChangeCloud();
    void ShowCloudColors();

    // Of its object; null if it has none.
    Ref<Renderer> _render;
    // What the clouds are changing to, or have changed to.
    Color _peak;
    Color _valley;
    bool _isCloudChanged = false;
};

}
