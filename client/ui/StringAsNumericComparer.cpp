#include "client/ui/StringAsNumericComparer.h"

#include <algorithm>

#include "client/Namespace.h"
#include "engine/base/Unicode.h"

namespace vanta {

namespace {

bool IsDigit(char16_t unit) {
    return unit >= '0' && unit <= '9';
}

// Those that have a case, and the scripts of East Asia.
bool IsLetter(char16_t unit) {
    return ToLower(unit) != ToUpper(unit) || (unit >= 0x3041 && unit <= 0x318E) || (unit >= 0x3400 && unit <= 0xD7A3);
}

// At the same position letters come first, and digits last.
int KindOf(char16_t unit) {
    return IsLetter(unit) ? 0 : IsDigit(unit) ? 2 : 1;
}

std::u16string_view TakeDigits(std::u16string_view& rest) {
    std::u16string_view digits(rest.begin(), std::ranges::find_if_not(rest, IsDigit));
    rest.remove_prefix(digits.size());
    return digits;
}

// Of equal numbers the one with more zeros before it comes first.
int CompareNum(std::u16string_view x, std::u16string_view y) {
    auto significant = [](std::u16string_view digits) {
        return digits.substr(std::min(digits.find_first_not_of(u'0'), digits.size()));
    };
    std::u16string_view a = significant(x);
    std::u16string_view b = significant(y);
    if (a.size() != b.size()) return a.size() < b.size() ? -1 : 1;
    return a != b ? a.compare(b) : static_cast<int>(std::ssize(y) - std::ssize(x));
}

}

int StringAsNumericComparer::Compare(std::string_view x, std::string_view y) {
    std::u16string first = ToUtf16(x);
    std::u16string second = ToUtf16(y);
    std::u16string_view a = first;
    std::u16string_view b = second;
    // Only at the start do signs come after digits.
    auto beginsWithSign = [](std::u16string_view name) { return !name.empty() && KindOf(name[0]) == 1; };
    if (beginsWithSign(a) != beginsWithSign(b)) return beginsWithSign(a) ? 1 : -1;

    while (!a.empty() && !b.empty()) {
        int order = KindOf(a[0]) - KindOf(b[0]);
        if (order != 0) return order;
        if (IsDigit(a[0])) {
            order = CompareNum(TakeDigits(a), TakeDigits(b));
        } else {
            order = ToLower(a[0]) - ToLower(b[0]);
            a.remove_prefix(1);
            b.remove_prefix(1);
        }
        if (order != 0) return order;
    }
    return b.empty() - a.empty();
}

}
