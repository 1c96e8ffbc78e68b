/*
 * Keeps shared, immutable texts in one map for the whole program. Adding and finding both reduce
 * the path with AssetName first, so a text is found only if both sides go through that same
 * reduction.
 */
#include "engine/base/PreloadedTexts.h"

#include <utility>

#include "engine/base/Files.h"
#include "engine/base/OrderedMap.h"

namespace engine {
namespace {

OrderedMap<std::string, std::shared_ptr<const std::string>> texts;

}

void PreloadedTexts::Add(std::string_view path, std::string bytes) {
    Add(path, std::make_shared<const std::string>(std::move(bytes)));
}

void PreloadedTexts::Add(std::string_view path, std::shared_ptr<const std::string> bytes) {
    texts.TryAdd(std::string(AssetName(path)), std::move(bytes));
}

std::shared_ptr<const std::string> PreloadedTexts::Find(std::string_view path) {
    auto* text = texts.Find(AssetName(path));
    return text ? *text : nullptr;
}

void PreloadedTexts::Clear() {
    texts.Clear();
}

}
