#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Effect.h"

namespace vanta {

class IDataStream;

class LoaderCommonEffect : public BaseLoader {
public:
    // A miss is logged.
    Row<CommonEffectData> GetData(int id) const;
    RowList<CommonEffectData> GetAllEffects() const;

    // For a tool with a LoaderSet of its own.
    Lookup<int, CommonEffectData*>& EditorGetAllEffectDict() { return _effects; }
    void EditorSort();
    // The rows that name a file, by index.
    bool EditorWriteJSONFile(const IDataStream& stream) const;

private:
    void ReadStream() override;

    Lookup<int, CommonEffectData*> _effects;
};

}
