/*
 * Keeps the table in which formats enter themselves under an ending and are found again by
 * address.
 */
#include "engine/content/TemplateFormat.h"

#include <map>

namespace engine {
namespace {

// Created at first use, so that global formats in other sources can register in whatever order
// they are initialised.
std::map<std::string, const TemplateFormat*, std::less<>>& Registered() {
    static std::map<std::string, const TemplateFormat*, std::less<>> formats;
    return formats;
}

}

TemplateFormat::TemplateFormat(std::string_view ending, Read read, ShowMissing showMissing)
    : read(read), showMissing(showMissing) {
    Registered().emplace(ending, this);
}

const TemplateFormat* TemplateFormat::Of(std::string_view address) {
    size_t dot = address.rfind('.');
    // "a/b.glb" is looked up as ".glb", dot included.
    auto found = dot == std::string_view::npos ? Registered().end() : Registered().find(address.substr(dot));
    return found == Registered().end() ? nullptr : found->second;
}

}
