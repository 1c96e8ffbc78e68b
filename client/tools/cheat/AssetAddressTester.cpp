/*
 * Loads content by address and copies it into the scene to see what succeeds. The automatic test
 * waits for the catalogue and then starts two waves of copies, with a pause between them long
 * enough for the first to be given back. Loading goes through callbacks, so the methods that start
 * it don't wait for the result.
 */
#include "client/tools/cheat/AssetAddressTester.h"

#include "client/core/Waiters.h"
#include "engine/content/Content.h"

namespace vanta {

REGISTER_KIND(AssetAddressTester);

Routine AssetAddressTester::TestCo() {
    constexpr int Copies = 22;
    co_await Content::Instance().GetCatalogue().Initialize();
    // Not awaited: the copies arrive while the wait below is already running.
    TestLoadInstantiateAsync(Copies);
    // Meanwhile all copies are released, and the content that nobody uses any more is freed by itself.
    co_await Waiters::Seconds(14);
    TestLoadInstantiateAsync(Copies);
}

void AssetAddressTester::TestLoadInstantiateAsync(int instCount) {
    for (int i = 0; i < instCount; ++i) LoadWithInstantiate(existItem1);
}

void AssetAddressTester::LoadWithInstantiate(const std::string& address) {
    Content::Instance().Instantiate(address).Then([](Ref<SceneObject> copy) {
        // It is released even if the tester has gone by then.
        if (copy) Routines::Start(ResourceManagerDestroyDelay(copy, 2), "AssetAddressTester");
    });
}

void AssetAddressTester::LoadItem(const std::string& address) {
    // A failed load gives an empty item and is passed over.
    Content::Instance().Load<Template>(address).Then([](const Asset<Template>& item) {
        if (item) SceneObject::Copy(item->Root());
    });
}

void AssetAddressTester::LoadItems(const std::vector<std::string>& addresses) {
    for (const std::string& address : addresses) LoadItem(address);
}

void AssetAddressTester::TestLoadSuccessItems(const std::vector<std::string>& successItems,
                                              const std::vector<std::string>& successAndFailItems) {
    LoadItem(existItem1);
    LoadItems(successItems);
    LoadItems(successAndFailItems);
}

void AssetAddressTester::TestLoadFailItems(const std::vector<std::string>& failItems) {
    LoadItem(failItem1);
    LoadItems(failItems);
}

// Takes its reference by value, so that it lives in the routine across the wait.
Routine AssetAddressTester::ResourceManagerDestroyDelay(Ref<SceneObject> obj, float delay) {
    co_await Waiters::Seconds(delay);
    Content::Instance().ReleaseInstance(obj);
}

Routine AssetAddressTester::ResourceManagerRelease(Asset<Template> obj, float delay) {
    co_await Waiters::Seconds(delay);
    // Gives up this routine's hold; other holders of the asset keep theirs.
    obj.reset();
}

}
