/*
 * Loads the art files of the demo and of the client one at a time, and fails for a file that does
 * not load or that gets anything written to the log. The ending of a name decides which type of
 * asset the file is loaded as, so a new kind of file in the art folders fails until Load knows its
 * ending. The collected log is emptied after each file, which ties a message to the file that
 * caused it.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/graphics/Atlas.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/motion/AnimationClip.h"
#include "engine/movie/MovieDecoder.h"
#include "engine/object/ObjectRun.h"
#include "engine/sound/SoundClip.h"

namespace engine {
namespace {

class ArtTest : public testing::Test {
protected:
    // False when nobody reads such files.
    bool Load(const std::string& address) {
        // Without a dot rfind gives npos, for which substr would throw; the clamp to the size
        // makes the ending empty, and the result is false.
        std::string ending = address.substr(std::min(address.rfind('.'), address.size()));
        if (ending == ".png" || ending == ".texture") return Load<Texture>(address);
        if (ending == ".sprite") return Load<Sprite>(address);
        if (ending == ".spriteatlas") return Load<Atlas>(address);
        if (ending == ".mat") return Load<Material>(address);
        if (ending == ".wav") return Load<SoundClip>(address);
        if (ending == ".anim") return Load<AnimationClip>(address);
        if (ending == ".glb" || ending == ".prefab") return Load<Template>(address);
        // An animated portrait.
        if (ending == ".bytes") return MovieDecoder(content.Load<FileContent>(address).Wait()->bytes).ReadNext();
        return false;
    }
    template <class T>
    bool Load(const std::string& address) {
        return content.Load<T>(address).Wait() != nullptr;
    }

    Content content{"demo/content", "client/resources"};
    SteppedRun run;
};

TEST_F(ArtTest, EachFileLoadsWithoutAWarning) {
    std::string logged;
    Subscription log = Log::Written().Subscribe([&](const LogEntry& entry) { logged += entry.text + "\n"; });
    std::vector<std::string> files = Files::ListAll("demo/content/Art");
    EXPECT_FALSE(files.empty());
    for (const std::string& shipped : Files::ListAll("client/resources/Art")) files.push_back(shipped);
    for (const std::string& file : files) {
        EXPECT_TRUE(Load("Art/" + file)) << file;
        // Must come before the comparison, so that entries still waiting count for this file and
        // not for the next.
        Log::Deliver();
        EXPECT_EQ(std::exchange(logged, ""), "") << file;
    }
}

}
}
