/*
 * Checks how content is loaded from a folder: when loads end, who hears of it, how long assets
 * live and what happens when something is missing. A test writes files through its base class,
 * asks for a load, then either steps the run, which ends loads and calls listeners, or waits on
 * the spot. Pair and Chain are assets with parts, to try decoding followed by linking. Failures
 * show in the handle and in the collected log.
 */
#include <gmock/gmock.h>

#include "engine/base/DataError.h"
#include "tests/engine/content/ContentWorld.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class ContentTest : public ContentWorld {
public:
    // "first second" consists of two files of these names.
    struct Pair {
        std::string names;
        Asset<FileContent> first, second;

        // Decoding sees just the bytes, so the parts stay null until Link asks for them. The
        // DataError becomes the reason in the log.
        static Asset<Pair> Decode(std::string bytes, const std::string&) {
            if (bytes.empty()) throw DataError("no names");
            return std::make_shared<Pair>(Pair{std::move(bytes), nullptr, nullptr});
        }
        void Link(AssetLinks& links) {
            // "a.txt b.txt" is cut at 5, into "a.txt" and "b.txt". Without a blank, find gives
            // npos, and npos + 1 wraps to 0, so both parts are the whole text.
            size_t middle = names.find(' ');
            first = links.Get<FileContent>(names.substr(0, middle));
            second = links.Get<FileContent>(names.substr(middle + 1));
        }
    };

    // Its bytes are the address of the next link, so files can be written that lead back to the
    // first.
    struct Chain {
        std::string next;
        Asset<Chain> link;

        static Asset<Chain> Decode(std::string bytes, const std::string&) {
            return std::make_shared<Chain>(Chain{std::move(bytes), nullptr});
        }
        void Link(AssetLinks& links) { link = links.Get<Chain>(next); }
    };

protected:
    ContentTest() {
        Write("content/a.txt", "alpha");
        Write("content/b.txt", "beta");
    }

    // Notes when the load of an address ends: "a.txt=alpha ".
    void LoadNoted(const std::string& address) {
        // The handle is dropped at once; the listener is called all the same.
        content.Load<FileContent>(address).Then(
            [this, address](Asset<FileContent> file) { ended += address + "=" + (file ? file->bytes : "none") + " "; });
    }

    std::string ended;
};

}

TEST_F(ContentTest, ALoadEndsInALaterFrameOnceForEachWhoAsked) {
    LoadNoted("a.txt");
    auto load = content.Load<FileContent>("a.txt");
    load.Then([this] { ended += "first "; });
    // What one listener throws must not keep the next from its call, so "last " still follows.
    load.Then([] { throw std::runtime_error("a broken listener"); });
    load.Then([this] { ended += "last "; });
    EXPECT_FALSE(load.Done());
    EXPECT_EQ(load.Result(), nullptr);
    EXPECT_EQ(ended, "");
    run.Step();
    EXPECT_TRUE(load.Succeeded());
    EXPECT_EQ(ended, "a.txt=alpha first last ");

    // On a load that has ended, Then does not call the listener on the spot either: it waits for a
    // later frame.
    load.Then([this] { ended += "late "; });
    EXPECT_EQ(ended, "a.txt=alpha first last ");
    run.Run(0.1);
    EXPECT_EQ(ended, "a.txt=alpha first last late ");
}

TEST_F(ContentTest, AnAssetLivesAsLongAsSomeoneUsesIt) {
    Asset<FileContent> asset = content.Load<FileContent>("a.txt").Wait();
    run.Step();
    // While the asset is in use, a second load gives the same object and not a copy.
    EXPECT_EQ(content.Load<FileContent>("a.txt").Wait(), asset);
    run.Step();
    // After the step the test holds the last owning pointer, so whatever finds the asset again for
    // a second load may not own it.
    std::weak_ptr<FileContent> watched = asset;
    asset = nullptr;
    EXPECT_TRUE(watched.expired());
}

TEST_F(ContentTest, WhatIsNotThereGivesNone) {
    Write("secret.txt", "secret");
    Write("content/folder/c.txt", "");
    // Both secret.txt and folder/c.txt exist. Still, a way out of the content folder, a doubled
    // slash, "./" or another letter case finds nothing: an address has one spelling.
    for (std::string address : {"", "c.txt", "A.txt", "folder", "folder/", "/a.txt", "../secret.txt", "./a.txt",
                                "folder/../../secret.txt", "folder//c.txt"}) {
        logged.clear();
        auto load = content.Load<FileContent>(address);
        run.Step();
        EXPECT_TRUE(load.Done() && !load.Succeeded()) << address;
        EXPECT_EQ(load.Result(), nullptr) << address;
        EXPECT_THAT(logged, ElementsAre("cannot load " + address + ": there is none"));
        EXPECT_EQ(load.Error(), logged.front());
    }
}

TEST_F(ContentTest, WaitingOnTheSpotTellsTheListenersLater) {
    // Wait gets through although loads are held, but it does not call the listeners itself; they
    // hear of it in a frame after LetGo.
    content.Faults().Hold();
    auto load = content.Load<FileContent>("a.txt");
    load.Then([this] { ended += "told "; });
    EXPECT_EQ(load.Wait()->Text(), "alpha");
    EXPECT_EQ(ended, "");
    content.Faults().LetGo();
    run.Run(0.1);
    EXPECT_EQ(ended, "told ");
}

TEST_F(ContentTest, TestsHoldReorderAndFailLoads) {
    // The text picks loads by a part of their address, so both loads of a.txt are held while b.txt
    // goes on and fails.
    content.Faults().Hold("a");
    content.Faults().Fail("b");
    for (auto address : {"a.txt", "b.txt", "a.txt"}) LoadNoted(address);
    run.Run(0.1);
    EXPECT_EQ(ended, "b.txt=none ");
    content.Faults().LetGo("a");
    run.Step();
    EXPECT_EQ(ended, "b.txt=none a.txt=alpha a.txt=alpha ");
}

TEST_F(ContentTest, ManyComeInTheOrderOfTheirAddresses) {
    Write("content/tables/Item.json", "items");
    Write("content/tables/deep/Npc.v2.json", "npcs");
    auto names = [](const std::vector<NamedAsset<FileContent>>& assets) {
        std::string text;
        for (auto& asset : assets) text += std::string(asset.Name()) + "=" + asset.asset->bytes + " ";
        return text;
    };
    // Results keep the order of the request, and a missing one is left out rather than given as
    // null.
    EXPECT_EQ(names(content.LoadAll<FileContent>({"b.txt", "missing", "a.txt"}).Wait()), "b=beta a=alpha ");
    // A folder includes the folders in it. A name loses its folders and just the last extension,
    // so deep/Npc.v2.json is "Npc.v2".
    EXPECT_EQ(names(content.LoadFolder<FileContent>("tables").Wait()), "Item=items Npc.v2=npcs ");
    auto none = content.LoadFolder<FileContent>("nowhere");
    run.Step();
    // A folder that does not exist counts as an empty one, not as a failure.
    EXPECT_TRUE(none.Succeeded() && none.Result().empty());
}

TEST_F(ContentTest, BuiltInThingsServeWhereTheContentHasNothing) {
    Write("resources/System/Hello.txt", "hello");
    // Files in the resources folder are asked for without their extension, but with the full name:
    // "System/Hell" does not find Hello.txt. LoadNow logs nothing about that.
    EXPECT_EQ(content.LoadNow<FileContent>("System/Hello")->bytes, "hello");
    EXPECT_EQ(content.LoadNow<FileContent>("System/Hell"), nullptr);
    EXPECT_THAT(logged, ElementsAre());
    run.Step();
    Write("content/System/Hello", "newer");
    // The content folder comes first, so its file now hides the built-in one.
    EXPECT_EQ(content.LoadNow<FileContent>("System/Hello")->bytes, "newer");
}

TEST_F(ContentTest, AssetsConsistOfOthers) {
    Write("content/pair", "a.txt b.txt");
    auto load = content.Load<Pair>("pair");
    EXPECT_EQ(load.Progress().Share(), 0);
    run.Run(0.1);
    ASSERT_TRUE(load.Succeeded());
    EXPECT_EQ(load.Progress().Share(), 1);
    EXPECT_EQ(load.Result()->first->bytes + load.Result()->second->bytes, "alphabeta");
    // A part is the very object that a load of its own address gives, not a private copy.
    EXPECT_EQ(load.Result()->first, content.Load<FileContent>("a.txt").Wait());

    Write("content/empty", "");
    EXPECT_EQ(content.Load<Pair>("empty").Wait(), nullptr);
    EXPECT_THAT(logged, ElementsAre("cannot load empty: no names"));
}

TEST_F(ContentTest, AnAssetThatIsAPartOfItselfEndsAllTheSame) {
    // The files lead from 1 to 2 to 3 and back to 1. The link that would close the circle stays
    // null and is logged; with it, the shared pointers would keep each other alive forever.
    Write("content/1", "2");
    Write("content/2", "3");
    Write("content/3", "1");
    Asset<Chain> chain = content.Load<Chain>("1").Wait();
    EXPECT_EQ(chain->link->link->link, nullptr);
    EXPECT_THAT(logged, ElementsAre("3 is a part of itself, through 1"));
}

TEST_F(ContentTest, RoutinesWaitForLoads) {
    // A coroutine does not keep the captures of its lambda alive, so this one captures nothing and
    // takes what it needs as parameters.
    static constexpr auto read = [](Content& content, std::string& ended) -> Routine {
        Asset<FileContent> file = co_await content.Load<FileContent>("a.txt");
        ended += file->bytes;
    };
    RoutineHandle routine = Routines::Start(read(content, ended));
    EXPECT_EQ(ended, "");
    run.Step();
    EXPECT_EQ(ended, "alpha");
}

TEST_F(ContentTest, Instances) {
    Write("content/lamp", "Lamp position=1,2,3\n  Bulb");
    Ref<SceneObject> parent = SceneObject::Create("parent");
    parent->SetLocalPosition({10, 0, 0});
    Ref<SceneObject> doomed = SceneObject::Create("doomed");
    // The four differ in their parent and place. The parent of the last is destroyed before the
    // load ends, which must make that load fail.
    auto alone = content.Instantiate("lamp");
    auto below = content.Instantiate("lamp", parent);
    auto placed = content.Instantiate("lamp", parent, {5, 5, 5}, {});
    auto lost = content.Instantiate("lamp", doomed);
    doomed->Destroy();
    EXPECT_FALSE(SceneObject::FindActive("Lamp"));
    run.Step();
    EXPECT_EQ(alone.Result()->Position(), (Vector3{1, 2, 3}));
    EXPECT_EQ(alone.Result()->ChildCount(), 1u);
    // The position in the template counts from the parent: 10 + 1 gives 11. A position given in
    // the call is one in the world and replaces both, hence 5, 5, 5 below.
    EXPECT_EQ(below.Result()->Position(), (Vector3{11, 2, 3}));
    EXPECT_EQ(placed.Result()->Position(), (Vector3{5, 5, 5}));
    EXPECT_TRUE(lost.Done() && !lost.Succeeded() && !lost.Result());

    // The instance is gone at once, so the handle's result reads as none and a second release has
    // nothing to do.
    EXPECT_TRUE(content.ReleaseInstance(alone.Result()));
    EXPECT_FALSE(alone.Result());
    EXPECT_FALSE(content.ReleaseInstance(alone.Result()));
    // The parent was not made by Instantiate, so the answer is false, yet it is destroyed together
    // with the instance below it.
    EXPECT_FALSE(content.ReleaseInstance(parent));
    EXPECT_FALSE(parent || below.Result());
}

TEST_F(ContentTest, ALocalFolderHasNothingToDownload) {
    // The made-up failure shows that an update of a local folder passes through the faults as
    // well, so tests can try a failing one without a server.
    content.Faults().Fail("catalogue/update");
    Catalogue& catalogue = content.GetCatalogue();
    auto size = catalogue.DownloadSize(catalogue.Keys());
    auto update = catalogue.Update({});
    run.Step();
    EXPECT_TRUE(size.Succeeded());
    EXPECT_EQ(size.Result(), 0);
    EXPECT_TRUE(update.Done() && !update.Succeeded());
}
