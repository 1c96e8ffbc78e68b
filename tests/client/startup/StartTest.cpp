// From the gateway to the end of the download.

#include <gmock/gmock.h>

#include "client/combat/action/ActionDataManager.h"
#include "client/net/NetworkManager.h"
#include "client/startup/login/BrisaLaunchInfo.h"
#include "client/startup/login/LoginManager.h"
#include "client/startup/login/LoginServerConnector.h"
#include "client/startup/login/TextInfo.h"
#include "client/ui/widgets/UILocalize.h"
#include "engine/base/Encoding.h"
#include "engine/base/PreloadedTexts.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/content/CatalogueIndex.h"
#include "engine/content/DownloadStore.h"
#include "tests/client/combat/Scripts.h"
#include "tests/client/startup/StartWorld.h"

namespace vanta {
namespace {

using demo::Page;
using testing::HasSubstr;

// Starts the client against the demo's servers, spoils what the gateway or the content server
// answers, and checks which popup, log line and next step follow, up to a finished login. A test
// usually sets its answers with Interfere, calls Start, then awaits texts and pushes buttons as a
// player would. Start builds a new Game while the home folder and the servers stay, so a second
// Start meets the files that the first one left. Expected warnings have to be taken with Logged,
// because the fixture fails on what remains. The VersionTest cases at the end check formatting and
// parsing without a running game.
class StartTest : public StartWorld {
protected:
    // Overwrites the first downloaded file with this in its address, keeping its size. Returns its path.
    std::string Damage(std::string_view part) {
        // The first match in catalogue order is taken. As the size stays the same, comparing sizes
        // cannot show the damage; the contents have to be checked.
        for (const auto& [address, path] : game->content.GetCatalogue().Downloaded()) {
            if (address.find(part) == address.npos) continue;
            Files::Write(path, std::string(Files::Read(path)->size(), '\xFF'));
            return path;
        }
        // A part that matches nothing fails the test here, instead of letting it go on with
        // undamaged files.
        throw std::logic_error("no such file was downloaded");
    }

    // The items travel as JSON text inside the outer JSON, so they are encoded twice:
    // Launch({{"revision", 2}}) carries {"success":true,"items":"{\"revision\":2}"}.
    static std::string Launch(Json::Object items) {
        return Page("200 OK",
                    Json(Json::Object{{"success", true}, {"items", Json(std::move(items)).ToText()}}).ToText());
    }

    // Works only where the game has something to download and asks about it. The awaited string is
    // a piece of the shown text and not a key; ShowsText searches for the string itself when no
    // text has it as its key.
    void AcceptDownload() {
        AwaitText("다운로드합니다");
        Me().Push("btn_ok");
    }
};

TEST_F(StartTest, TheFirstLoginScreenHasItsTextsEvenInHiddenPanels) {
    Start();
    Me().AwaitLogin();
    auto labels = SceneObject::FindActive("UILogin")->FindAll<UILocalize>(Search::WithInactive);
    // Without this, a search that finds nothing would let the loop pass without checking anything.
    EXPECT_FALSE(labels.empty());
    for (const Ref<UILocalize>& label : labels) {
        // A component without a key has no text to look up, so comparing the two would say
        // nothing.
        if (label->key.empty()) continue;
        EXPECT_NE(label->Object().Get<Label>()->Text(), label->key);
    }
}

TEST_F(StartTest, TheLoginAndItsPopupAreInTheFontOfTheLanguage) {
    // Set before Start so that the login scene is built in this language. The fixture's destructor
    // puts the default back for the tests that follow.
    ClientSettings::Instance().language = Language::Chinese;
    Start();
    Me().AwaitLogin();
    Asset<Font> font = L10NTextManager::Instance().CurFont();
    // The search begins at the parent of UILogin, so that labels beside the login panel are
    // covered too, hidden ones included.
    for (const Ref<Label>& text : SceneObject::FindActive("UILogin")->Parent()->FindAll<Label>(Search::WithInactive)) {
        EXPECT_EQ(text->GetFont(), font) << text->Object().Name();
    }
}

TEST_F(StartTest, AGatewayThatFailsIsToldAndTheRetryGoesOnWithoutIt) {
    // The answers go from no reply at all to replies that are wrong only inside. In the last two
    // the outer JSON is sound, but the text in items is broken JSON in one and a bare number
    // instead of an object in the other.
    const std::string answers[] = {
        "",
        "nonsense\r\n\r\n",
        Page("404 Not Found", ""),
        Page("200 OK", "<html>"),
        Page("200 OK", "{", 100),
        Page("500 Oops", R"({"success":false,"resultInfo":{"resultCode":3}})"),
        Page("200 OK", R"({"success":true,"items":"{"})"),
        Page("200 OK", R"({"success":true,"items":"5"})"),
    };
    for (const std::string& answer : answers) {
        SCOPED_TRACE(answer);
        Interfere("/api/", answer);
        Start();
        Me().Await("the login scene", [] { return LoginManager::Existing() != nullptr; });
        // The run belongs to the Game that Start has just built, so this cannot be set earlier and
        // is gone again with the next round.
        if (answer.empty()) game->run.patience = 0;
        AwaitText("Data_Popup_NetwarkError");
        // The wording differs from answer to answer, so only its presence is checked. Taking it
        // also empties the log for the next round.
        EXPECT_NE(Logged(), "");
    }
    // The last bad answer is still in force here, so this login is reached without any launch data
    // from the gateway.
    Me().Push("btn_ok");
    Me().AwaitLogin();
}

TEST_F(StartTest, TheTitleHasItsPictureAlsoWithoutTheGateway) {
    home.Write("externalData/VantaTitle_F.mp4", *Files::Read("demo/data/movies/VantaTitle_F.mp4"));
    // The address is static and outlives a Game, so one learned in an earlier start would
    // otherwise still be there.
    BrisaLaunchInfo::CONTENTS_BASE_URL.clear();
    Interfere("/api/", Page("404 Not Found", ""));
    Start();
    AwaitText("Data_Popup_NetwarkError");
    Me().Push("btn_ok");
    Me().AwaitLogin();
    EXPECT_TRUE(Scenes::FindLive<LoginMovies>()->Object().Get<RawImage>()->IsActiveAndEnabled());
    Logged();
}

TEST_F(StartTest, AGatewayThatComesLateIsAskedAgainWhenTheBuiltInServerFailsToo) {
    // Nothing is expected to listen on this port, so the server from the settings fails as well
    // and the client can only go on with the gateway's help.
    ClientSettings::Instance().serverPort = 1;
    for (bool wantsUpdate : {false, true}) {
        Interfere("/api/", Page("404 Not Found", ""));
        Start();
        AwaitText("Data_Popup_NetwarkError");
        Me().Push("btn_ok");
        AwaitText("Data_TitleStep_ServerLoginReStart");
        Me().Wait(3);
        // No button is offered while it retries. What follows happens without a push, as soon as
        // the gateway's answer changes.
        EXPECT_FALSE(Me().Sees("btn_ok"));

        // No path is expected to contain "nothing", so that choice lets the gateway answer by
        // itself and the Launch text goes unused. With "/api/" the client is told of revision 2
        // while it is at 1.
        Interfere(wantsUpdate ? "/api/" : "nothing", Launch({{"revision", 2}}));
        wantsUpdate ? AwaitText("Data_Popup_VerUpDatae") : Me().AwaitLogin();
        Logged();
    }
}

TEST_F(StartTest, AGatewayThatComesAfterTheSignInStartsTheLoginOver) {
    Interfere("/api/", Page("404 Not Found", ""));
    Start();
    AwaitText("Data_Popup_NetwarkError");
    Me().Push("btn_ok");
    Me().AwaitLogin();
    // The reference turns false once its object is destroyed, which is how the wait below notices
    // that the scene was replaced.
    Ref<LoginManager> first = &LoginManager::Instance();

    // The gateway has to be back before the connection is lost, so that it can answer when the
    // client turns to it again.
    Interfere("nothing", "");
    NetworkManager::Instance().DisconnectServer(true, false);
    NetworkManager::Instance().ConnectServer(demo::DemoServer::Address, 1);
    Me().Await("a new login scene", [&] { return !first; });
    EXPECT_FALSE(Me().Sees("btn_lobby"));
    Me().AwaitLogin();
    Logged();
}

TEST_F(StartTest, AGatewayThatComesLateIsAskedAgainWhenTheBuiltInContentFailsToo) {
    // Every path contains a slash, so the launch data and the content fail together.
    Interfere("/", Page("404 Not Found", ""));
    Start(ContentIs::OnTheServer);
    AwaitText("Data_Popup_NetwarkError");
    Me().Push("btn_ok");
    AwaitText("Data_Popup_DownloadError");

    // This replaces the refusal of everything, but the catalogue at this path is still refused.
    // The download offered next must therefore rest on a catalogue from another path.
    Interfere("/content/catalogue.json", Page("404 Not Found", ""));
    Me().Push("btn_ok");
    AcceptDownload();
    Me().AwaitLogin();
    Logged();
}

TEST_F(StartTest, AGatewayThatNamesNoWebFolderStillNamesTheServer) {
    ClientSettings::Instance().serverPort = 1;
    // Port 1 in the settings leads nowhere, so a login proves that the ip and port given here were
    // used.
    Json::Object items = {{"revision", 1}, {"ip", demo::DemoServer::Address}, {"port", servers->game.Port()}};
    Interfere("/api/", Launch(items));
    Start(ContentIs::OnTheServer);
    AcceptDownload();
    Me().AwaitLogin();

    // A path without a host is no web address, so it must be dropped while the server beside it
    // still counts. The files of the first start are in place, which is why no download is
    // accepted this time.
    items.push_back({"contentsBaseURL", "/etc/"});
    Interfere("/api/", Launch(items));
    Start(ContentIs::OnTheServer);
    Me().AwaitLogin();
    EXPECT_EQ(BrisaLaunchInfo::CONTENTS_BASE_URL, "");
}

TEST_F(StartTest, ANewerRevisionEndsTheStart) {
    Interfere("/api/", Page("200 OK", R"({"success":true,"items":"{\"revision\":2}"})"));
    Start();
    AwaitText("Data_Popup_VerUpDatae");
    // The only way on is btn_ok, and that ends the program.
    EXPECT_FALSE(Me().Sees("btn_cancel"));
    Me().Push("btn_ok");
    EXPECT_TRUE(game->device.wantsQuit);
    EXPECT_THAT(Logged(), HasSubstr("Revision Error : Go to market. cur: 1 launch: 2 "));
}

TEST_F(StartTest, ADownloadThatFailsGoesOnWhereItWas) {
    // Valid JSON, but an array where a catalogue is expected, so the failure comes from the check
    // and not from the transfer.
    Interfere("catalogue.json", Page("200 OK", "[]"));
    Start(ContentIs::OnTheServer);
    AwaitText("Data_Popup_DownloadError");
    EXPECT_THAT(Logged(), HasSubstr("Failed catalogue check"));

    std::string file = *Files::Read("demo/content/UI/Lobby/UILobbyCreate.prefab");
    // One file is cut off after 100 bytes, one arrives whole but with other letters, and one is
    // refused.
    const std::string damaged[] = {Page("200 OK", file.substr(0, 100), file.size()), Page("200 OK", ToUpper(file)),
                                   Page("503 Busy", "")};
    for (const std::string& answer : damaged) {
        Interfere("UILobbyCreate", answer);
        // Closes the popup left by the round before, or in the first round the one about the
        // catalogue, and so begins the next attempt.
        Me().Push("btn_ok");
        AcceptDownload();
        AwaitText("Data_Popup_NetwarkErrorConfirm");
        EXPECT_THAT(Logged(), HasSubstr("UILobbyCreate"));
    }

    // The program is ended there. What has come stays, and later starts ask for nothing.
    Interfere("/Art/", Page("404 Not Found", ""));
    std::string events;
    // The servers outlive each Game, so this gathers the reports of both starts below. The
    // expected text holds one download's worth; a second download would make it longer.
    servers->sdk.Asked.Add(
        [&](const Json& request) { events += request["funnelTrack"].AsText() + request["eventName"].AsText(); });
    Start(ContentIs::OnTheServer);
    AcceptDownload();
    Me().AwaitLogin();
    Start(ContentIs::OnTheServer);
    Me().AwaitLogin();
    EXPECT_EQ(events, "700800Resource_Down");
}

TEST_F(StartTest, ADownloadedFileThatIsDamagedIsFetchedAnew) {
    Start(ContentIs::OnTheServer);
    AcceptDownload();
    Me().AwaitLogin();
    // No download is accepted in this loop: a damaged file is replaced without asking the player.
    for (std::string_view part : {"/Binary/CharacterBase", "/Data/Localization/", "UILobbyCreate"}) {
        SCOPED_TRACE(part);
        std::string path = Damage(part);
        Start(ContentIs::OnTheServer);
        Me().AwaitLogin();
        Me().Push("btn_lobby");
        Me().AwaitCreation();
        EXPECT_THAT(Logged(), HasSubstr("is downloaded again"));
        EXPECT_TRUE(DownloadStore::ReadChecked(path));
    }
}

TEST_F(StartTest, ADamagedTableOrTextThatCannotBeFetchedAtOnceComesWithTheRetry) {
    Start(ContentIs::OnTheServer);
    AcceptDownload();
    Me().AwaitLogin();
    for (std::string part : {"/Binary/CharacterBase", "/Data/Localization/"}) {
        SCOPED_TRACE(part);
        std::string path = Damage(part);
        // Set before Start, so that fetching the damaged file anew fails as well.
        Interfere(part, Page("404 Not Found", ""));
        Start(ContentIs::OnTheServer);
        AwaitText("Data_Popup_DownloadError");
        EXPECT_NE(Logged(), "");
        // The start has stopped before any table was put to use, so none can be found.
        EXPECT_FALSE(PreloadedTexts::Find("CharacterFace"));

        Interfere("nothing", "");
        Me().Push("btn_ok");
        // Unlike a repair that succeeds at once, the retry goes through the download question
        // again.
        AcceptDownload();
        Me().AwaitLogin();
        EXPECT_TRUE(DownloadStore::ReadChecked(path));
    }
}

TEST_F(StartTest, AnUpdateBetweenTwoLoginsCountsAtOnce) {
    Start(ContentIs::OnTheServer);
    AcceptDownload();
    Me().AwaitLogin();

    const std::string texts = "Assets/ResourceBundles/Data/Localization/login.csv";
    const std::map<std::string, std::string> updated = {
        {"data/actiondata/Knight_Binary.bytes", ToBytes(*FromXML("<Action AnimationName='a'>New</Action>"))},
        {"Art/UIAtlas/atlas_common.spriteatlas", "New picture=Art/UIAtlas/atlas_common.png\n"},
        {texts, ReplaceAll(*Files::Read("demo/content/" + texts), "대기 순번", "New")}};
    auto former = CatalogueIndex::Parse(*Files::Read(home.path + "/content/installed.json"));
    CatalogueIndex index = former;
    // Walks the former catalogue while changing the copy, so the loop is not disturbed by its own
    // changes.
    for (const auto& [key, package] : former.Packages()) {
        CataloguePackage files = package;
        for (CatalogueFile& file : files) {
            if (!updated.contains(file.address)) continue;
            const std::string& bytes = updated.at(file.address);
            // Size and digest must describe the new bytes, or the client would reject the files it
            // is about to fetch.
            file.size = std::ssize(bytes);
            file.md5 = ToHex(Md5(bytes));
        }
        index.SetPackage(key, files);
    }
    // The handler stays with the gateway after this scope, so it holds copies. An empty result
    // leaves the path to the gateway's own answer.
    servers->gateway.Interfere(
        [updated, catalogue = index.ToText()](const std::string& path) -> std::optional<std::string> {
            if (path.ends_with(CatalogueIndex::FileName)) return Page("200 OK", catalogue);
            for (const auto& [address, bytes] : updated) {
                if (path.ends_with(address)) return Page("200 OK", bytes);
            }
            return std::nullopt;
        });
    // The same Game goes on without a Start, so what the first login had loaded into memory must
    // give way to the new files.
    SceneLoader::ReturnToLogin();
    AcceptDownload();
    Me().AwaitLogin();
    EXPECT_TRUE(ActionDataManager::Instance().GetActionData("Knight")->FindActionChart(Code("New")));
    EXPECT_THAT(Localization::Get("UI_LOGIN_WAITING_RANKING"), HasSubstr("New"));
    Asset<Sprite> sprite;
    UIManager::Instance().LoadSpriteFromAtlas(eAtlasTypes::Common, "New", [&](const auto& found) { sprite = found; });
    EXPECT_TRUE(sprite);
}

TEST_F(StartTest, ADiskThatTakesNothingIsToldAndSoIsARefusal) {
    // A plain file takes the name of the folder that downloads go to, so nothing can be stored
    // there.
    home.Write("content", "in the way of the folder");
    Start(ContentIs::OnTheServer);
    AcceptDownload();
    AwaitText("Data_Popup_NetwarkErrorConfirm");
    EXPECT_THAT(Logged(), HasSubstr("cannot download"));

    Files::Delete(home.path + "/content");
    Me().Push("btn_ok");
    AwaitText("다운로드합니다");
    Me().Push("btn_cancel");
    AwaitText("Data_Popup_DownloadCancle");
    Me().Push("btn_ok");
    EXPECT_TRUE(game->device.wantsQuit);
}

TEST_F(StartTest, TheTitleMovieIsFetchedOnlyWhileItsCopyIsStale) {
    std::atomic<int> fetched = 0;
    std::atomic<bool> tellsDigest = true;
    // Replaces the fixture's handler, which refuses videos. Any .mp4 path is counted, and the
    // digest fits the eight bytes served as the movie.
    servers->gateway.Interfere([&](const std::string& path) -> std::optional<std::string> {
        if (path.ends_with(".md5")) return tellsDigest ? Page("200 OK", Md5("no movie")) : "";
        if (!path.ends_with(".mp4")) return std::nullopt;
        ++fetched;
        return Page("200 OK", "no movie");
    });
    auto fetchesAtStart = [&] {
        Start();
        Me().AwaitLogin();
        // Returns the count and sets it back to zero in one step, so each start is counted alone.
        return fetched.exchange(0);
    };
    // To be played, and to be kept.
    EXPECT_EQ(fetchesAtStart(), 2);
    EXPECT_EQ(Files::Read(home.path + "/externalData/VantaTitle_F.md5"), Md5("no movie"));
    EXPECT_EQ(fetchesAtStart(), 0);
    home.Write("externalData/VantaTitle_F.md5", Md5("another"));
    EXPECT_EQ(fetchesAtStart(), 2);
    // The digest file still fits here, but the movie is cut to five of its eight bytes, so the
    // copy itself must be checked too.
    home.Write("externalData/VantaTitle_F.mp4", "no mo");
    EXPECT_EQ(fetchesAtStart(), 2);
    EXPECT_EQ(fetchesAtStart(), 0);

    tellsDigest = false;
    // Emptied so that the wait below sees the address arriving in this run and not the one from
    // before.
    BrisaLaunchInfo::CONTENTS_BASE_URL.clear();
    Start();
    Me().Await("the gateway", [] { return !BrisaLaunchInfo::CONTENTS_BASE_URL.empty(); });
    game->run.patience = 0.002;
    Me().Await("the server's movie", [&] { return fetched > 0; }, 30);
    // The handler refers to local variables of this test, while the gateway lives on in the
    // fixture, so it has to go before they do.
    servers->gateway.Interfere(nullptr);
}

TEST(VersionTest, SizesChangeTheirUnitAboveHalfOfTheNext) {
    // 512 is exactly half of 1024 and stays in Bytes, while 513 / 1024 rounds to 0.5KB. PB is the
    // last unit, so the largest value, about 2^63 / 2^50, shows as 8,192.0 instead of moving on.
    const std::pair<int64_t, const char*> cases[] = {{0, "0.0Bytes"}, {512, "512.0Bytes"}, {513, "0.5KB"},
                                                     {1536, "1.5KB"}, {1 << 20, "1.0MB"},  {INT64_MAX, "8,192.0PB"}};
    for (auto [bytes, text] : cases) EXPECT_EQ(LoginManager::FormatSize(bytes), text);
}

TEST(VersionTest, TheVersionFileIsReadPairByPair) {
    // Text before the first key is skipped, the first of two values counts (7, not 8), and a key
    // without a value reads as 0.
    TextInfo info("junk&key=a&value=7&value=8\r\n&key=alone\n&key=on&value=True\n&key=word&value=x");
    EXPECT_EQ(info.GetValue<int>("a"), 7);
    EXPECT_TRUE(info.GetValue<bool>("on"));
    EXPECT_EQ(info.GetValue<int>("alone"), 0);
    EXPECT_THROW(info.GetValue<int>("word"), DataError);
    // A repeated key is an error, unlike a repeated value, and so is a value that comes before any
    // key.
    EXPECT_THROW(TextInfo("&key=a&value=1\n&key=a&value=2"), DataError);
    EXPECT_THROW(TextInfo("&value=1&key=a"), DataError);

    TestFolder folder;
    // The folder "new" does not exist yet, so saving has to create it.
    ASSERT_TRUE(info.Save(folder.path + "/new/version"));
    EXPECT_EQ(TextInfo(folder.path + "/new/version", false).infos(), info.infos());
    EXPECT_EQ(TextInfo({{"a", "7"}}).Parse(), "&key=a&value=7\n");
}

TEST(VersionTest, ADeveloperTypesWhereHeSignsIn) {
    const std::pair<const char*, const char*> cases[] = {{"me@10.0.0.1:99", "me 10.0.0.1 99"},
                                                         {"me", "me 127.0.0.1 1313"},
                                                         {"me:99", "me 127.0.0.1 99"},
                                                         {"me@host", "me host 1313"}};
    for (auto [typed, meant] : cases) {
        LoginInfo login = LoginServerConnector::MakeLoginInfo(typed);
        EXPECT_EQ(login.id + " " + login.ip + " " + login.port, meant);
    }
}

}
}
