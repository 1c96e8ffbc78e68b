#pragma once

#include "client/Namespace.h"
#include "client/ui/lists/LoopScrollRect.h"
#include "engine/object/ComponentKind.h"

namespace vanta {

// For a test scene: the keys Q, W and E scroll an endless list.
class UITest : public Component {
public:
    // Set by the scene.
    Ref<LoopScrollRect> LoopScroll;
    Ref<SceneObject> item;
    int ItemCount = 0;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("LoopScroll", &UITest::LoopScroll);
        member("item", &UITest::item);
        member("ItemCount", &UITest::ItemCount);
    }

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    static void OnUpdateData(int index, int realIndex, SceneObject& item);
};

}
