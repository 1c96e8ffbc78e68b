#pragma once

#include <ranges>
#include <vector>

#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// Like SetData, for what is still the same list, but has lost entries or got others. Where rows act at once, such as by
// *Remove*, whoever touches one that has just moved has meant the former in its place: for a second that clicks
// nothing.
void RenewRows(ReusableScrollRect& list, std::vector<ListData> entries);
template <std::ranges::range Entries>
void RenewRows(ReusableScrollRect& list, const Entries& entries) {
    RenewRows(list, std::vector<ListData>(std::begin(entries), std::end(entries)));
}

}
