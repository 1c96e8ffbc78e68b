#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Lets tests delay, reorder and fail loads. Addresses are given as prefixes; an empty one matches all. Catalogue
// requests count as loads too: "catalogue/check", "catalogue/download/".
class ContentFaults {
public:
    // Loads of these addresses stay pending until they are let go, unless they are waited for synchronously.
    void Hold(std::string_view addresses = {}) { _held.emplace_back(addresses); }
    void LetGo(std::string_view addresses = {});
    void Fail(std::string_view addresses = {}) { _failing.emplace_back(addresses); }
    void Clear() { *this = {}; }

    bool Holds(std::string_view address) const { return IsAmong(_held, address); }
    bool Fails(std::string_view address) const { return IsAmong(_failing, address); }

private:
    static bool IsAmong(const std::vector<std::string>& beginnings, std::string_view address);

    std::vector<std::string> _held;
    std::vector<std::string> _failing;
};

}
