/*
 * Plays a real movie, served by a local web server, through a MoviePlayer and checks its pictures,
 * its timing and its handling of sources that are no movie. The fixture counts the player's Failed
 * callbacks and steps frames by hand, so a test decides how many seconds pass between two looks at
 * the picture. Prepare has to come first; playing and reading pixels rely on it.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/graphics/Texture.h"
#include "engine/movie/MoviePlayer.h"
#include "engine/net/HttpClient.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "tests/TestFolder.h"
#include "tests/engine/net/WebServer.h"

namespace engine {
namespace {

// Twelve seconds of a village under its sky.
constexpr const char* Movie = "demo/data/movies/VantaTitle_F.mp4";

class MoviePlayerTest : public testing::Test {
protected:
    MoviePlayerTest() {
        player->Failed.Add([this](const std::string&) { ++failures; });
    }

    // The player must still be preparing right after the call, even with a source that cannot be
    // opened, so a failure arrives in a later frame.
    bool Prepare(const std::string& source) {
        player->source = source;
        player->Prepare();
        EXPECT_TRUE(player->IsPreparing());
        run.RunUntil([&] { return !player->IsPreparing(); });
        return player->IsPrepared();
    }

    // Declared before web, whose answers are built from it.
    const std::string bytes = *Files::Read(Movie);
    TestFolder folder;
    WebServer web{{{"/title.mp4", Page("200 OK", bytes)}, {"/none.mp4", Page("404 Not Found", "")}}};
    HttpClient http;
    SteppedRun run;
    Ref<MoviePlayer> player = SceneObject::Create("screen")->Add<MoviePlayer>();
    int failures = 0;
};

TEST_F(MoviePlayerTest, ShowsItsPicturesUprightAndInTime) {
    ASSERT_TRUE(Prepare(web.Address("/title.mp4")));
    const Texture& picture = *player->Picture();
    // Row 0 is the lowest row of the picture, so the sky is read from the last one.
    Color sky = picture.Pixel(0, picture.Height() - 1);
    Color grass = picture.Pixel(0, 0);
    EXPECT_GT(sky.b, sky.g);
    EXPECT_GT(grass.g, grass.b);

    std::vector<uint8_t> first = picture.Pixels();
    // A movie that is prepared but not played keeps its first picture. That second does not count
    // as played: 11.7 seconds end inside the twelve, and 0.5 more make 12.2, past the end.
    run.Run(1);
    EXPECT_TRUE(picture.Pixels() == first);
    player->Play();
    run.Run(11.7);
    EXPECT_FALSE(picture.Pixels() == first);
    EXPECT_TRUE(player->IsPlaying());
    run.Run(0.5);
    EXPECT_FALSE(player->IsPlaying());

    player->loop = true;
    player->Play();
    run.Run(0.3);
    std::vector<uint8_t> again = picture.Pixels();
    run.Run(0.3);
    EXPECT_FALSE(picture.Pixels() == again);
    EXPECT_EQ(failures, 0);
}

TEST_F(MoviePlayerTest, TellsOfWhatIsNoMovie) {
    folder.Write("empty", "");
    folder.Write("half", bytes.substr(0, bytes.size() / 2));
    // The list names a movie that does play, but a text file that points to one is no movie
    // itself.
    folder.Write("list", "ffconcat version 1.0\nfile " + std::string(Movie));
    for (std::string source : {folder.path + "/empty", folder.path + "/half", folder.path + "/list",
                               folder.path + "/none", web.Address("/none.mp4")}) {
        // Each bad source follows a good one, so a failure must also undo the prepared state.
        ASSERT_TRUE(Prepare(Movie));
        EXPECT_FALSE(Prepare(source)) << source;
        // The exchange sets the count back to zero, so each source has to fail exactly once.
        EXPECT_EQ(std::exchange(failures, 0), 1) << source;
    }
}

}
}
