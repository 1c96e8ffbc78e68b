/*
 * Checks content that comes from a web server: the program fetches an index, compares it with what
 * it has, downloads the missing files by bundle and loads from its own folder. A test publishes
 * files, brings the program up to date, then damages stored files, answers or the index and looks
 * at what can still be read. The requests the server got show that nothing is fetched twice
 * without need. Restart stands for a new start of the program on the same disk.
 */
#include <filesystem>
#include <map>

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>

#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "engine/content/Content.h"
#include "engine/content/DownloadStore.h"
#include "engine/content/RemoteCatalogue.h"
#include "engine/content/Template.h"
#include "engine/net/HttpClient.h"
#include "engine/object/ObjectRun.h"
#include "tests/TestFolder.h"
#include "tests/engine/net/WebServer.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using testing::StartsWith;

namespace {

class RemoteCatalogueTest : public testing::Test {
protected:
    // Restart uses nearly all members, which exist by now, as the body of a constructor runs after
    // them.
    RemoteCatalogueTest() { Restart(); }

    // The program ends and starts again.
    void Restart() {
        // The old content must end before the new one opens the same download folder.
        content.reset();
        auto remote = std::make_unique<RemoteCatalogue>(server.Address("/content"), folder + "/downloaded");
        content = std::make_unique<Content>(folder + "/content", folder + "/resources", std::move(remote));
        // This points into the content just made, so a pointer kept from before a Restart is no
        // longer valid.
        catalogue = &content->GetCatalogue();
        Ended(catalogue->Initialize());
    }

    // The server offers these files and no others from now on.
    void Publish(const std::map<std::string, std::string>& files, const std::string& webFolder = "/content/") {
        std::string published = folder + "/published/";
        // The index below is made from this folder, so files of an earlier call must be gone, and
        // the new ones written, before it is made. The server keeps its answers for earlier
        // addresses; the index just stops naming them.
        std::filesystem::remove_all(published);
        for (auto& [address, text] : files) {
            testFolder.Write("published/" + address, text);
            server.Answer(webFolder + ToUrlPath(address), Page("200 OK", text));
        }
        server.Answer(webFolder + "catalogue.json", Page("200 OK", CatalogueIndex::OfFolder(published).ToText()));
    }

    template <class T>
    Loading<T> Ended(Loading<T> loading) {
        // Steps frames until the loading is done. If that takes too long the test fails, but the
        // loading still comes back, unfinished.
        EXPECT_TRUE(run.RunUntil([&] { return loading.Done(); }));
        return loading;
    }

    // Up to the first failure, which it answers.
    std::string BringUpToDate() {
        // Goes through the three stages in order, since the keys to download are known after the
        // update. An empty text means that all went well.
        auto changed = Ended(catalogue->CheckForUpdates());
        if (!changed.Succeeded()) return changed.Error();
        Ended(catalogue->Update(changed.Result()));
        for (const std::string& key : catalogue->Keys()) {
            auto download = Ended(catalogue->Download(key));
            if (!download.Succeeded()) return download.Error();
        }
        return "";
    }

    int64_t MissingBytes() { return Ended(catalogue->DownloadSize(catalogue->Keys())).Result(); }

    std::string Read(const std::string& address) {
        auto file = content->LoadNow<FileContent>(address);
        run.Step();
        return file ? file->bytes : "none";
    }

    // Where a file is kept that has these bytes.
    std::string StoredAt(const std::string& bytes) { return folder + "/downloaded/files/" + ToHex(Md5(bytes)); }

    const TestFolder testFolder;
    const std::string& folder = testFolder.path;
    HttpClient client;
    WebServer server;
    std::unique_ptr<Content> content;
    Catalogue* catalogue = nullptr;
    SteppedRun run;
};

}

TEST_F(RemoteCatalogueTest, BringsWhatIsMissing) {
    std::map<std::string, std::string> files = {{"Data/Item.json", "items"}, {"Audio Mixer/한글.mixer", "mixer"}};
    // The files hold 0 to 99 bytes, 4950 together; "items" and "mixer" add 5 each, which makes the
    // 4960 below.
    for (int i = 0; i < 100; ++i) files["UI/" + std::to_string(i)] = std::string(i, 'x');
    Publish(files);
    EXPECT_THAT(catalogue->Keys(), IsEmpty());
    auto changed = Ended(catalogue->CheckForUpdates());
    // A bundle is named after the top folder of its files.
    EXPECT_THAT(changed.Result(), ElementsAre("Audio Mixer.bundle", "Data.bundle", "UI.bundle"));
    Ended(catalogue->Update(changed.Result()));
    EXPECT_EQ(catalogue->Keys(), changed.Result());
    EXPECT_EQ(MissingBytes(), 4960);
    // The update brought the index alone, so the file is known but not there yet.
    EXPECT_EQ(Read("UI/7"), "none");

    server.TakeAsked();
    Loading<> first = catalogue->Download("UI.bundle");
    // The second call joins the download under way: 100 files are asked for, not 200.
    Loading<> second = catalogue->Download("UI.bundle");
    EXPECT_EQ(first.Progress().total, 4950);
    EXPECT_TRUE(Ended(first).Succeeded() && Ended(second).Succeeded());
    EXPECT_EQ(first.Progress().done, 4950);
    EXPECT_THAT(server.TakeAsked(), SizeIs(100));
    EXPECT_EQ(Read("UI/7"), "xxxxxxx");
    EXPECT_EQ(MissingBytes(), 10);
    EXPECT_EQ(BringUpToDate(), "");
    EXPECT_EQ(Read("Audio Mixer/한글.mixer"), "mixer");

    server.TakeAsked();
    // What was downloaded is found on the disk again, so after the restart just the index is
    // fetched.
    Restart();
    EXPECT_EQ(Read("Data/Item.json"), "items");
    EXPECT_THAT(content->LoadFolder<FileContent>("UI").Wait(), SizeIs(100));
    EXPECT_EQ(BringUpToDate(), "");
    EXPECT_THAT(server.TakeAsked(), ElementsAre("/content/catalogue.json"));
}

TEST_F(RemoteCatalogueTest, ABrokenDownloadGoesOnLater) {
    const std::map<std::string, std::string> files = {{"UI/a", "alpha"}, {"UI/b", "beta"}, {"UI/c", "gamma"}};
    // A folder that is not empty, at the name of the stored file plus ".new", keeps "beta" from
    // being stored.
    const std::string inTheWay = StoredAt("beta") + ".new/in the way";
    // In order: half of the four bytes, the right size with wrong bytes, too many bytes, an error
    // page with the right bytes, and a good answer that finds no place. The first gives no reason,
    // so any wording passes there.
    const struct {
        std::string answer;
        std::string reason;
    } cases[] = {
        {Page("200 OK", "be", 4), ""},
        {Page("200 OK", "BETA"), "it is not what the catalogue says"},
        {Page("200 OK", "beta and more"), "the answer is too long"},
        {Page("404 Not Found", "beta"), "HTTP error 404 Not Found"},
        {Page("200 OK", "beta"), "it cannot be stored"},
    };
    for (auto& fault : cases) {
        SCOPED_TRACE(fault.reason);
        // Each case starts with an empty disk and a program that remembers nothing.
        std::filesystem::remove_all(folder);
        Restart();
        Publish(files);
        server.Answer("/content/UI/b", fault.answer);
        if (fault.reason == "it cannot be stored") Files::CreateFolder(inTheWay);
        EXPECT_THAT(BringUpToDate(), StartsWith("cannot download UI/b: " + fault.reason));
        // A bundle counts as a whole: as long as "b" is missing, "a" cannot be read either.
        EXPECT_EQ(Read("UI/a"), "none");

        Restart();
        std::filesystem::remove_all(StoredAt("beta") + ".new");
        server.Answer("/content/UI/b", Page("200 OK", "beta"));
        server.TakeAsked();
        EXPECT_EQ(BringUpToDate(), "");
        // The failure of "b" cost neither "a" nor "c": both were stored and are not asked for
        // again.
        EXPECT_THAT(server.TakeAsked(), ElementsAre("/content/catalogue.json", "/content/UI/b"));
        EXPECT_EQ(Read("UI/a") + Read("UI/b") + Read("UI/c"), "alphabetagamma");
    }

    // One stored file is cut short and the list of what is installed breaks off in the middle; the
    // next download must mend both.
    Files::Write(StoredAt("beta"), "be");
    Files::Write(folder + "/downloaded/installed.json", "{\"UI");
    Restart();
    EXPECT_EQ(BringUpToDate(), "");
    EXPECT_EQ(Read("UI/a") + Read("UI/b"), "alphabeta");
}

TEST_F(RemoteCatalogueTest, AFileThatIsDamagedAtItsSizeIsFetchedAnewByTheLoadThatFindsIt) {
    Publish({{"UI/a", "alpha"}, {"UI/b", "beta"}}, "/patch/");
    // Leads the request for the index to another folder.
    catalogue->transformAddress = [&](const std::string&) { return server.Address("/patch/catalogue.json"); };
    EXPECT_EQ(BringUpToDate(), "");
    catalogue->transformAddress = nullptr;
    server.TakeAsked();

    // The size stays right, so the damage shows only when the bytes are compared with their hash.
    // The load then fetches the file itself, from the folder the index came from, though the
    // transform is gone by now.
    Files::Write(StoredAt("beta"), "bEta");
    EXPECT_EQ(Ended(content->Load<FileContent>("UI/b")).Error(), "");
    EXPECT_THAT(server.TakeAsked(), ElementsAre("/patch/UI/b"));
}

TEST_F(RemoteCatalogueTest, AFileThatCannotBeReadNowIsKept) {
    Publish({{"UI/a", "alpha"}});
    EXPECT_EQ(BringUpToDate(), "");
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    // With a limit of 0 no file can be opened, while the stored one is intact. The hard limit
    // stays as it is, so that the soft one can be raised again.
    rlimit none = {.rlim_cur = 0, .rlim_max = files.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
    // A file that cannot be opened is not a damaged one: it must not be deleted, or the second
    // read would find nothing.
    EXPECT_EQ(DownloadStore::ReadChecked(StoredAt("alpha")), std::nullopt);
    setrlimit(RLIMIT_NOFILE, &files);
    EXPECT_EQ(DownloadStore::ReadChecked(StoredAt("alpha")), "alpha");
}

TEST_F(RemoteCatalogueTest, ATemplateWaitsForADamagedFrameAndALoadThatCannotWaitGetsNothingHalfMade) {
    Publish({{"UI/window", "window use=UI/box.frame"}, {"UI/box.frame", "Box\n  lid"}});
    EXPECT_EQ(BringUpToDate(), "");
    // As long as the right text, so that the hash alone gives it away.
    Files::Write(StoredAt("Box\n  lid"), "Box\n  lad");
    server.TakeAsked();
    Loading<Asset<Template>> patient = content->Load<Template>("UI/window");
    // Wait cannot sit out a download, so it gives nothing rather than a window without its frame.
    // The second round shows that this holds while the repair is under way, too.
    for (int i = 0; i < 2; ++i) EXPECT_FALSE(content->Load<Template>("UI/window").Wait());

    Asset<Template> window = Ended(patient).Result();
    // The three loads share one request for the damaged frame.
    EXPECT_THAT(server.TakeAsked(), ElementsAre("/content/UI/box.frame"));
    ASSERT_TRUE(window);
    EXPECT_TRUE(window->Root()->Child("lid"));
}

TEST_F(RemoteCatalogueTest, ADamagedFileThatCannotBeFetchedNowFailsToLoadAndComesWithTheNextDownload) {
    Publish({{"UI/a", "alpha"}, {"UI/b", "beta"}});
    EXPECT_EQ(BringUpToDate(), "");
    Files::Write(StoredAt("beta"), "bEta");
    server.Answer("/content/UI/b", Page("404 Not Found", ""));
    // The load found the damage and tried to repair it, so its error is that of the download.
    EXPECT_THAT(Ended(content->Load<FileContent>("UI/b")).Error(), testing::HasSubstr("404"));

    server.Answer("/content/UI/b", Page("200 OK", "beta"));
    server.TakeAsked();
    EXPECT_EQ(BringUpToDate(), "");
    // The damaged file counts as missing from then on, so the next download asks for it and leaves
    // "a" alone.
    EXPECT_THAT(server.TakeAsked(), ElementsAre("/content/catalogue.json", "/content/UI/b"));
    EXPECT_EQ(Read("UI/b"), "beta");
}

TEST_F(RemoteCatalogueTest, AVersionStaysInUseUntilTheNextOneIsComplete) {
    Publish({{"UI/a", "a1"}, {"UI/b", "b1"}, {"UI/old", "old"}, {"Data/x", "x"}});
    EXPECT_EQ(BringUpToDate(), "");
    Asset<FileContent> held = content->LoadNow<FileContent>("UI/a");

    // The second version changes two files, drops UI/old and all of Data, and adds UI/new; one of
    // its files cannot be had at first.
    Publish({{"UI/a", "a2"}, {"UI/b", "b2"}, {"UI/new", "new"}});
    server.Answer("/content/UI/b", Page("404 Not Found", ""));
    // A bundle that is gone counts as changed too.
    EXPECT_THAT(Ended(catalogue->CheckForUpdates()).Result(), ElementsAre("Data.bundle", "UI.bundle"));
    EXPECT_NE(BringUpToDate(), "");
    auto read = [this] { return Read("UI/a") + Read("UI/b") + Read("UI/old") + Read("UI/new") + Read("Data/x"); };
    // The UI bundle stays at its old version as a whole, with no "a2" beside "b1". Data has
    // nothing to wait for and is gone at once.
    EXPECT_EQ(read(), "a1b1oldnonenone");
    Restart();
    EXPECT_EQ(read(), "a1b1oldnonenone");

    server.Answer("/content/UI/b", Page("200 OK", "b2"));
    EXPECT_EQ(BringUpToDate(), "");
    EXPECT_EQ(read(), "a2b2nonenewnone");
    // An asset in use keeps its bytes, whatever happens to its file.
    EXPECT_EQ(held->bytes, "a1");
    // The replaced file outlasts the update that replaced it and goes with the next one.
    EXPECT_TRUE(Files::Exists(StoredAt("a1")));
    EXPECT_EQ(BringUpToDate(), "");
    EXPECT_FALSE(Files::Exists(StoredAt("a1")));
}

TEST_F(RemoteCatalogueTest, AnIndexThatMakesNoSenseChangesNothing) {
    const std::string md5 = ToHex(Md5("x"));
    // An index of one file, with the size given as JSON text so that it can be of a wrong type.
    auto entry = [](const std::string& address, const std::string& size, const std::string& hash) {
        return Page("200 OK",
                    R"({"UI.bundle": {")" + address + R"(": {"size": )" + size + R"(, "md5": ")" + hash + R"("}}})");
    };
    Publish({{"UI/a", "alpha"}});
    EXPECT_EQ(BringUpToDate(), "");
    // After pages that are no index come addresses that leave the folder, sizes that are negative,
    // huge or a string, and hashes that are a path or empty. The path takes the place of the first
    // 6 of 32 digits, so its length gives nothing away.
    for (const std::string& answer : {
             Page("404 Not Found", "{}"),
             Page("200 OK", "<html>Please sign in to this network</html>"),
             Page("200 OK", "[]"),
             Page("200 OK", "{}"),
             Page("200 OK", R"({"success": false})"),
             entry("../a", "1", md5),
             entry("/a", "1", md5),
             entry("UI/a", "-1", md5),
             entry("UI/a", "1000000000000", md5),
             entry("UI/a", "\"1\"", md5),
             entry("UI/a", "1", "../../" + md5.substr(6)),
             entry("UI/a", "1", ""),
         }) {
        server.Answer("/content/catalogue.json", answer);
        EXPECT_NE(BringUpToDate(), "") << answer;
        EXPECT_EQ(Read("UI/a"), "alpha");
    }
    // The same kind of entry with good values is accepted, so the refusals above were due to the
    // values.
    server.Answer("/content/catalogue.json", entry("UI/a", "1", md5));
    server.Answer("/content/UI/a", Page("200 OK", "x"));
    EXPECT_EQ(BringUpToDate(), "");
    EXPECT_EQ(Read("UI/a"), "x");
}

TEST_F(RemoteCatalogueTest, ContentCanBeTakenFromAnotherFolder) {
    Publish({{"UI/a", "alpha"}}, "/Live/7/");
    catalogue->transformAddress = [this](const std::string& address) {
        // Keeps what follows the last slash, so ".../content/catalogue.json" becomes
        // "/Live/7/catalogue.json". The files follow the index there: sent through this function,
        // UI/a would have lost its "UI".
        return server.Address("/Live/7") + address.substr(address.rfind('/'));
    };
    EXPECT_EQ(BringUpToDate(), "");
    EXPECT_THAT(server.TakeAsked(), ElementsAre("/Live/7/catalogue.json", "/Live/7/UI/a"));
}
