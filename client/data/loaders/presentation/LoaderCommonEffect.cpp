/*
 * Serves the common effects by index, and lets an editor reorder them and write them back to JSON.
 * The map holds pointers into the loaded rows, not copies, so a change made through it changes the
 * row that lookups return and that the writer saves.
 */
#include "client/data/loaders/presentation/LoaderCommonEffect.h"

#include <algorithm>

#include "client/data/IDataStream.h"
#include "client/data/RecordType.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"

namespace vanta {

Row<CommonEffectData> LoaderCommonEffect::GetData(int id) const {
    Row<CommonEffectData> effect = _effects[id];
    if (!effect) PrintLogError(Format("없는 CommonEffect id : {0}", id));
    return effect;
}

RowList<CommonEffectData> LoaderCommonEffect::GetAllEffects() const {
    RowList<CommonEffectData> all;
    for (const auto& [index, effect] : _effects) all.push_back(effect);
    return all;
}

void LoaderCommonEffect::EditorSort() {
    // The entries are copied out first, because Clear empties the map that they come from. Adding
    // them back in ascending order of key is what sorts it.
    std::vector<std::pair<int, CommonEffectData*>> entries(_effects.begin(), _effects.end());
    std::ranges::sort(entries);
    _effects.Clear();
    for (auto [index, effect] : entries) _effects.Add(index, effect);
}

bool LoaderCommonEffect::EditorWriteJSONFile(const IDataStream& stream) const {
    RowList<CommonEffectData> effects = GetAllEffects();
    // Sorts by the row's own index, not by its key in the map. The list is a separate one, so the
    // map keeps its order.
    std::ranges::stable_sort(effects, {}, [](Row<CommonEffectData> effect) { return effect->index; });
    Json::List rows;
    for (Row<CommonEffectData> effect : effects) {
        if (!effect->filename.Empty()) rows.push_back(RecordType::Of(typeid(CommonEffectData)).ToJson(&*effect));
    }
    std::string text = Json(Json::Object{{"CommonEffectData", rows}}).ToText(JsonLayout::Indented);
    std::string path = stream.DiskPath(stream.JSONPathRoot() + "CommonEffectData.json");
    Logger().DataLoadLog("CommonEffect to json finish.");
    Logger().DataLoadLogError(text);
    Logger().DataLoadLogError(path);
    bool isWritten = Files::Replace(path, text);
    if (!isWritten) Logger().DataLoadLogError(path + " cannot be written");
    return isWritten;
}

void LoaderCommonEffect::ReadStream() {
    std::span<CommonEffectData> rows = GetDataObjects<CommonEffectData>();
    RequireUnique(rows, &CommonEffectData::index);
    // The loop must go by reference: the address of each row is stored, and that of a loop copy
    // would dangle.
    for (CommonEffectData& effect : rows) {
        effect.SetNonPrimitiveData();
        _effects.Add(effect.index, &effect);
    }
}

}
