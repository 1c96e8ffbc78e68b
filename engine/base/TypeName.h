#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace engine {

// A type's name with its namespaces, "Shop.ItemCard". For an object of a class with virtual functions, typeid(object)
// is its dynamic type.
std::string TypeName(const std::type_info& type, std::string_view separator = ".");

template <class T>
std::string TypeName(std::string_view separator = ".") {
    return TypeName(typeid(T), separator);
}

// Without namespaces, "ItemCard".
std::string ShortTypeName(const std::type_info& type);

}
