#pragma once

#include <memory>

#include "client/data/IDataStream.h"
#include "engine/object/Component.h"

namespace vanta {

// Loads the tables in every way there is, one after the other, when its scene starts: from the application's sources,
// whose binary form it writes anew, and from the content. A failure is logged and ends it.
class DataManagerTester : public Component {
protected:
    void OnStarted() override;

private:
    static Routine Run();
    static void InitDataSync(std::shared_ptr<IDataStream> stream, eRunType runType);
    // Ends a frame after the load.
    static Routine InitDataAsync(std::shared_ptr<IDataStream> stream, eRunType runType);
};

}
