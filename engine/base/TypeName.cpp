#include "engine/base/TypeName.h"

#include <cstdlib>
#include <memory>

#include <cxxabi.h>

namespace engine {
namespace {

void ReplaceAll(std::string& text, std::string_view part, std::string_view replacement) {
    for (size_t at = 0; (at = text.find(part, at)) != text.npos; at += replacement.size()) {
        text.replace(at, part.size(), replacement);
    }
}

}

std::string TypeName(const std::type_info& type, std::string_view separator) {
    std::unique_ptr<char, decltype(&std::free)> demangled(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                          std::free);
    std::string name = demangled ? demangled.get() : type.name();
    ReplaceAll(name, "(anonymous namespace)::", "");
    ReplaceAll(name, "::", separator);
    return name;
}

std::string ShortTypeName(const std::type_info& type) {
    std::string name = TypeName(type);
    size_t end = name.find('<');
    size_t dot = name.rfind('.', end);
    return dot == name.npos ? name : name.substr(dot + 1);
}

}
