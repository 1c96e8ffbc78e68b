/*
 * Steps a run on by two frames with drawing turned on, reads the screen and writes it as a
 * numbered PNG. Between pictures the draw interval is so long that frames pass undrawn. The run is
 * held by reference and must outlive the album.
 */
#pragma once

#include <string>

#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Picture.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/ObjectRun.h"

namespace engine {

// Numbered screenshots of a stepped run. No other frames are drawn.
class Album {
public:
    Album(std::string folder, SteppedRun& run) : _folder(std::move(folder)), _run(run) {
        FrameLoop::SetDrawInterval(Never);
    }

    // It takes two frames.
    void Take(std::string_view name) {
        FrameLoop::SetDrawInterval(1);
        _run.Run(2 * SteppedRun::Frame);
        FrameLoop::SetDrawInterval(Never);
        Add(name, GraphicsDevice::Instance().ReadScreen());
    }

    void Add(std::string_view name, const Picture& picture) {
        // The number goes up even if writing fails: a third picture named shop is 03-shop.png
        // either way.
        std::string file = Format("{0}/{1:00}-{2}.png", _folder, ++_count, name);
        if (!Files::Write(file, picture.ToPng())) Log::Error("no picture: " + file);
    }

private:
    static constexpr int Never = 1'000'000;

    std::string _folder;
    SteppedRun& _run;
    int _count = 0;
};

}
