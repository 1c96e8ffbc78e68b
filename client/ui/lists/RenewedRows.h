#pragma once

#include <ranges>
#include <vector>

#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/ui/Button.h"

namespace vanta {

// Like SetData, for what is still the same list, but has lost entries or got others. Where rows act at once, such as by
// *Remove*, whoever touches one that has just moved has meant the former in its place: for `noticeTime`, in seconds,
// that clicks nothing.
void RenewRows(ReusableScrollRect& list, std::vector<ListData> entries, double noticeTime = Button::NoticeTime);
template <std::ranges::range Entries>
void RenewRows(ReusableScrollRect& list, const Entries& entries, double noticeTime = Button::NoticeTime) {
    RenewRows(list, std::vector<ListData>(std::begin(entries), std::end(entries)), noticeTime);
}

}
