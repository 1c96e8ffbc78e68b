#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "engine/content/Template.h"
#include "engine/object/ComponentKind.h"

namespace vanta {

// For a test scene: loads, copies and releases content by its address, again and again. What is missing is logged.
class AssetAddressTester : public Component {
public:
    // Content that exists, the second in another letter case, and content that does not.
    std::string existItem1 = "character/warrior/p_warrior_cmm_body01.prefab";
    std::string existItem2 = "Character/archer/p_archer_cmm_body01.prefab";
    std::string failItem1 = "somepath/notExistingItem1.prefab";
    std::string failItem2 = "somepath/notExistingItem2.prefab";

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("existItem1", &AssetAddressTester::existItem1);
        member("existItem2", &AssetAddressTester::existItem2);
        member("failItem1", &AssetAddressTester::failItem1);
        member("failItem2", &AssetAddressTester::failItem2);
    }

    // What runs whenever this is enabled.
    Routine TestCo();
    void TestLoadInstantiateAsync(int instCount);
    // The copy exists for two seconds.
    void LoadWithInstantiate(const std::string& address);

    // The copies stay.
    void LoadItem(const std::string& address);
    void LoadItems(const std::vector<std::string>& addresses);
    void TestLoadSuccessItems(const std::vector<std::string>& successItems,
                              const std::vector<std::string>& successAndFailItems);
    void TestLoadFailItems(const std::vector<std::string>& failItems);

    // After so many seconds.
    static Routine ResourceManagerDestroyDelay(Ref<SceneObject> obj, float delay);
    static Routine ResourceManagerRelease(Asset<Template> obj, float delay);

protected:
    void OnEnabled() override { StartRoutine(_testCo, TestCo()); }

private:
    RoutineHandle _testCo;
};

}
