#pragma once

#include <string>
#include <vector>

#include "client/player/navigation/PathfindManager.h"
#include "engine/base/BinaryForm.h"
#include "engine/base/Format.h"
#include "engine/object/ObjectRun.h"
#include "tests/client/navigation/DrawnMesh.h"

namespace vanta {

// Runs a routine to its end.
inline void Finish(SteppedRun& run, Routine routine) {
    RoutineHandle running = Routines::Start(std::move(routine));
    run.RunUntil([&] { return !running.Running(); });
}

// Loads the mesh that DrawMesh makes of a picture, after `write` has put its file into the content.
template <class Write>
void LoadDrawnGround(SteppedRun& run, const std::vector<std::string>& rows, Write write) {
    // What was loaded once stays as it was.
    static int count = 0;
    std::string name = Format("Drawn{0}", ++count);
    ByteWriter writer;
    WriteBinary(writer, DrawMesh(rows));
    write(Format("Data/Table/PathNodeData/{0}.bytes", name), writer.Bytes());
    Finish(run, PathfindManager::Instance().LoadNavmesh(name));
}

}
