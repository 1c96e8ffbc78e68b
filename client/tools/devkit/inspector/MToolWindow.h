#pragma once

#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/Event.h"
#include "engine/base/Maths.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// A window of the developer kit, on a scene object of its own, which outlives the scenes. Its "X" destroys the object.
class MToolWindow : public Component {
protected:
    template <class Window>
    static Window& Open(std::string_view objectName) {
        Ref<SceneObject> object = SceneObject::Create(objectName);
        object->Survive();
        return *object->Add<Window>();
    }

    // May have markup.
    virtual std::string Title() const = 0;
    // In units. It gets no more than the screen has.
    virtual Vector2 WantedSize() const = 0;
    // Nothing else can be touched until it is closed. It stands in the middle of the screen; others can be dragged.
    virtual bool IsModal() const { return false; }
    virtual void DrawInside() = 0;
    void Close() { Object().Destroy(); }

    void OnEnabled() override;
    void OnDisabled() override { _drawing.Leave(); }

private:
    void Draw();
    void DrawContents();

    // Each opens a little beside the last one.
    int _number = 0;
    Subscription _drawing;
};

}
