#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Lets tests make loads late, end them in another order, and fail them. Addresses are given by their beginning; an
// empty one stands for all. What is asked of the catalogue counts as a load too: "catalogue/check",
// "catalogue/download/".
class ContentFaults {
public:
    // Loads of these addresses stay under way until they are let go, unless someone waits for them on the spot.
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
