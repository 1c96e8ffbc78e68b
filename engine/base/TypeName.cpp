/*
 * Makes readable type names by demangling what the compiler's type information holds, or keeps the
 * mangled name if that fails.
 */
#include "engine/base/TypeName.h"

#include <cstdlib>
#include <memory>

#include <cxxabi.h>

#include "engine/base/Strings.h"

namespace engine {

std::string TypeName(const std::type_info& type, std::string_view separator) {
    std::unique_ptr<char, decltype(&std::free)> demangled(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                          std::free);
    std::string name = demangled ? demangled.get() : type.name();
    // The inner replacement must come first, as its pattern contains the "::" that the outer one
    // replaces.
    return ReplaceAll(ReplaceAll(name, "(anonymous namespace)::", ""), "::", separator);
}

std::string ShortTypeName(const std::type_info& type) {
    std::string name = TypeName(type);
    size_t end = name.find('<');
    // Looks only before the template arguments: "Shop.List<Data.Item>" gives "List<Data.Item>".
    size_t dot = name.rfind('.', end);
    return dot == name.npos ? name : name.substr(dot + 1);
}

}
