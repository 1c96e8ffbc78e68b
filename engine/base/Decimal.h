#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// A number in decimal digits, printed alike on every device: "," between thousands, "." before the decimals.
class Decimal {
public:
    explicit Decimal(int64_t value);
    explicit Decimal(uint64_t value);
    // The shortest number that converts to the value or to one of the two adjacent floats. A product of table values is
    // often off by one ULP: 5 * 0.01f is 0.049999997, and reads 0.05. The value must be finite.
    explicit Decimal(float value);
    explicit Decimal(double value);

    // Patterns, in which halves round to the even digit:
    //   none      as many digits as there are
    //   N2 F2 P2  with two decimals, also without a number: with thousands, plain, as a percentage
    //   D4        with at least four digits
    //   #,0.0##   a "0" stands for a digit that always shows, "#" for one that shows if need be, "," for thousands
    // False, with nothing appended, for any other.
    bool AppendTo(std::string& text, std::string_view pattern = {}) const;

private:
    void SetDigits(std::string_view digits);
    void MultiplyByHundred();
    void Round(size_t decimals);

    bool _negative = false;
    // Without leading zeros: empty for 0.
    std::string _whole;
    std::string _decimals;
};

// A float or double with the fewest digits that round-trip exactly, without an exponent.
template <class Real>
std::string FixedDigits(Real value);

}
