/*
 * Converts dates and time spans between ticks, calendar parts and text. A date stores only ticks
 * and its kind: Calendar works out year, month and day through std::chrono on each call, and
 * DateTicks goes the other way. Arithmetic ends in the constructor that takes ticks, which checks
 * the range. Parse runs a DateReader over the parts in a fixed order, while AppendTo splits its
 * pattern into runs of one letter. Clock supplies the current time and the zone's offset.
 */
#include "engine/base/DateTime.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <stdexcept>

#include "engine/base/Clock.h"
#include "engine/base/Strings.h"

namespace engine {
namespace {

// 719,162 days, from the start of year 1 to 1970, where std::chrono's system days begin.
constexpr std::chrono::days UnixEpochDays(DateTime::UnixEpochTicks / TimeSpan::TicksPerDay);
constexpr size_t FractionDigits = 7;

std::chrono::year_month_day Calendar(DateTime date) {
    return std::chrono::sys_days(std::chrono::days(date.Ticks() / TimeSpan::TicksPerDay) - UnixEpochDays);
}

// None for a date that is in no calendar.
std::optional<int64_t> DateTicks(int year, int month, int day, int hour, int minute, int second) {
    auto within = [](int value, int low, int high) { return value >= low && value <= high; };
    // The ranges are checked before the calendar types are built, since those do not keep numbers
    // far out of range intact. What passes may still be no date, such as 30 February, which `ok`
    // refuses below.
    if (!within(year, 1, 9999) || !within(month, 1, 12) || !within(day, 1, 31)) return {};
    if (!within(hour, 0, 23) || !within(minute, 0, 59) || !within(second, 0, 59)) return {};
    std::chrono::year_month_day date = std::chrono::year(year) / month / day;
    if (!date.ok()) return {};
    int64_t days = (std::chrono::sys_days(date).time_since_epoch() + UnixEpochDays).count();
    return days * TimeSpan::TicksPerDay + hour * TimeSpan::TicksPerHour + minute * TimeSpan::TicksPerMinute +
           second * TimeSpan::TicksPerSecond;
}

// Expects a number that is not negative, as a minus sign would land behind the zeros. Longer
// numbers are kept whole.
void AppendPadded(std::string& text, int64_t number, size_t digits) {
    std::string plain = std::to_string(number);
    if (plain.size() < digits) text.append(digits - plain.size(), '0');
    text += plain;
}

// Reads the parts of a written date one after another.
class DateReader {
public:
    explicit DateReader(std::string_view text) : _rest(text) {}

    bool Failed() const { return _failed; }
    bool AtEnd() const { return _rest.empty(); }

    void Sign(std::string_view anyOf) {
        // A failure sticks, so Parse can read all parts and ask once at the end. AtEnd comes first
        // because an empty view has no front.
        _failed |= AtEnd() || anyOf.find(_rest.front()) == anyOf.npos;
        if (!_failed) _rest.remove_prefix(1);
    }

    // Takes up to `maxDigits` digits, so "3" and "03" read alike, and fails if there are none. The
    // callers ask for seven at most, which an int can hold.
    int Number(size_t maxDigits) {
        int number = 0;
        size_t digits = 0;
        for (; digits < maxDigits && digits < _rest.size() && IsDigit(_rest[digits]); ++digits) {
            number = number * 10 + (_rest[digits] - '0');
        }
        _failed |= digits == 0;
        _rest.remove_prefix(digits);
        return number;
    }

    int64_t FractionTicks() {
        size_t before = _rest.size();
        int64_t ticks = Number(FractionDigits);
        // Scales up for the digits not written: ".25" reads as 25 and is multiplied by ten five
        // times, to 2,500,000 ticks or a quarter of a second.
        for (size_t digits = before - _rest.size(); digits < FractionDigits; ++digits) ticks *= 10;
        return ticks;
    }

private:
    static bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }

    std::string_view _rest;
    bool _failed = false;
};

// One run of the same letter in a date pattern; false if it means nothing.
bool AppendPart(std::string& text, DateTime date, char letter, size_t count) {
    // Appends even when the run is too long and reports that afterwards; AppendTo removes the text
    // again.
    auto number = [&](int value) {
        AppendPadded(text, value, count);
        return count <= 2;
    };
    switch (letter) {
        case 'y':
            if (count == 2) return number(date.Year() % 100);
            AppendPadded(text, date.Year(), 4);
            return count == 4;
        case 'M':
            return number(date.Month());
        case 'd':
            return number(date.Day());
        case 'H':
            return number(date.Hour());
        case 'm':
            return number(date.Minute());
        case 's':
            return number(date.Second());
        case 'f': {
            std::string fraction;
            // Padded to all seven digits first, then cut, not rounded: 2,500,000 ticks with "ff"
            // give "25".
            AppendPadded(fraction, date.Ticks() % TimeSpan::TicksPerSecond, FractionDigits);
            text.append(fraction, 0, count);
            return count <= FractionDigits;
        }
    }
    return false;
}

bool AppendPattern(std::string& text, DateTime date, std::string_view pattern) {
    for (size_t i = 0; i < pattern.size();) {
        char letter = pattern[i];
        size_t end = std::min(pattern.find_first_not_of(letter, i), pattern.size());
        bool isLetter = (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z');
        if (!isLetter) {
            text.append(pattern, i, end - i);
        } else if (!AppendPart(text, date, letter, end - i)) {
            return false;
        }
        i = end;
    }
    return true;
}

void AppendZone(std::string& text, DateKind kind) {
    if (kind == DateKind::Universal) text += 'Z';
    if (kind != DateKind::Local) return;
    TimeSpan zone(Clock::ZoneTicks());
    // The sign comes from the whole offset, because an offset of minus 30 minutes has an hour part
    // of 0. The parts are negative too, hence the absolute values.
    text += zone < TimeSpan() ? '-' : '+';
    AppendPadded(text, std::abs(zone.Hours()), 2);
    text += ':';
    AppendPadded(text, std::abs(zone.Minutes()), 2);
}

}

TimeSpan TimeSpan::FromUnits(int64_t count, int64_t ticksPerUnit) {
    int64_t ticks = 0;
    // Signed overflow is undefined in C++, so the multiplication itself has to report it.
    if (__builtin_mul_overflow(count, ticksPerUnit, &ticks)) throw std::out_of_range("Time span out of range");
    return TimeSpan(ticks);
}

TimeSpan TimeSpan::FromSeconds(double seconds) {
    double milliseconds = std::round(seconds * 1000);
    // Also refuses what is not a number.
    if (!(std::abs(milliseconds) < 9e18)) throw std::out_of_range("Time span out of range");
    return FromMilliseconds(static_cast<int64_t>(milliseconds));
}

// The components of a negative span are all negative, so the sign is written once and each part
// made positive: minus 1.5 seconds becomes "-00:00:01.5000000".
void TimeSpan::AppendTo(std::string& text) const {
    if (_ticks < 0) text += '-';
    if (Days() != 0) text += std::to_string(std::abs(Days())) + '.';
    AppendPadded(text, std::abs(Hours()), 2);
    text += ':';
    AppendPadded(text, std::abs(Minutes()), 2);
    text += ':';
    AppendPadded(text, std::abs(Seconds()), 2);
    int64_t fraction = std::abs(_ticks % TicksPerSecond);
    if (fraction == 0) return;
    text += '.';
    AppendPadded(text, fraction, FractionDigits);
}

DateTime::DateTime(int64_t ticks, DateKind kind)
    : _ticks(static_cast<uint64_t>(ticks)), _kind(static_cast<uint64_t>(kind)) {
    // Tests the parameter, not the field, since 62 bits cannot hold a negative number or the top
    // bits of a large one.
    if (ticks < 0 || ticks > MaxTicks) throw std::out_of_range("Date out of range");
}

// Parts that form no date become -1, which the other constructor refuses by throwing.
DateTime::DateTime(int year, int month, int day, int hour, int minute, int second)
    : DateTime(DateTicks(year, month, day, hour, minute, second).value_or(-1)) {}

DateTime DateTime::Now() {
    return UtcNow().ToLocal();
}

DateTime DateTime::UtcNow() {
    return DateTime(Clock::UtcTicks(), DateKind::Universal);
}

int DateTime::Year() const {
    return static_cast<int>(Calendar(*this).year());
}

int DateTime::Month() const {
    return static_cast<int>(static_cast<unsigned>(Calendar(*this).month()));
}

int DateTime::Day() const {
    return static_cast<int>(static_cast<unsigned>(Calendar(*this).day()));
}

DateTime DateTime::AddMonths(int months) const {
    // Counts months from year 0, so January of year 1 is 12. For 31 January 2024 plus one month it
    // is 24,289, which splits into year 2024 and month 2, and the day drops to 29.
    int64_t month = Year() * 12 + (Month() - 1) + int64_t{months};
    if (month < 12 || month >= 10'000 * 12) throw std::out_of_range("Date out of range");
    int year = static_cast<int>(month / 12);
    month = month % 12 + 1;
    std::chrono::year_month_day_last end = std::chrono::year(year) / static_cast<int>(month) / std::chrono::last;
    int lastDay = static_cast<int>(static_cast<unsigned>(end.day()));
    DateTime date(year, static_cast<int>(month), std::min(Day(), lastDay));
    // The date built from parts has neither time of day nor kind, so both are put back.
    return DateTime((date + TimeOfDay()).Ticks(), Kind());
}

DateTime DateTime::ToLocal() const {
    if (Kind() == DateKind::Local) return *this;
    // Clamped because the offset may push a date near either end out of range, where the
    // constructor would throw; the unset date can thus be converted.
    return DateTime(std::clamp<int64_t>(Ticks() + Clock::ZoneTicks(), 0, MaxTicks), DateKind::Local);
}

DateTime DateTime::ToUniversal() const {
    if (Kind() == DateKind::Universal) return *this;
    return DateTime(std::clamp<int64_t>(Ticks() - Clock::ZoneTicks(), 0, MaxTicks), DateKind::Universal);
}

DateTime DateTime::FromUnixSeconds(int64_t seconds) {
    return DateTime(UnixEpochTicks, DateKind::Universal) + TimeSpan::FromSeconds(static_cast<double>(seconds));
}

int64_t DateTime::ToUnixSeconds() const {
    // Both sides are divided before subtracting, so times before 1970 round down: half a second
    // before it gives -1, not 0.
    return ToUniversal().Ticks() / TimeSpan::TicksPerSecond - UnixEpochTicks / TimeSpan::TicksPerSecond;
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    DateReader reader(Trim(text));
    int year = reader.Number(4);
    reader.Sign("-./");
    int month = reader.Number(2);
    reader.Sign("-./");
    int day = reader.Number(2);
    int hour = 0, minute = 0, second = 0;
    int64_t fraction = 0;
    // The time is optional, but an hour needs its minutes, and a fraction can only follow seconds.
    // Anything left over, such as a zone, makes the whole text fail.
    if (!reader.AtEnd()) {
        reader.Sign(" T");
        hour = reader.Number(2);
        reader.Sign(":");
        minute = reader.Number(2);
    }
    if (!reader.AtEnd()) {
        reader.Sign(":");
        second = reader.Number(2);
    }
    if (!reader.AtEnd()) {
        reader.Sign(".");
        fraction = reader.FractionTicks();
    }
    if (reader.Failed() || !reader.AtEnd()) return {};
    std::optional<int64_t> ticks = DateTicks(year, month, day, hour, minute, second);
    if (!ticks) return {};
    return DateTime(*ticks + fraction);
}

bool DateTime::AppendTo(std::string& text, std::string_view pattern) const {
    if (pattern.empty()) pattern = "yyyy-MM-dd HH:mm:ss";
    // Replaced before the pattern is split, where a single "d" would mean the day of the month.
    if (pattern == "d") pattern = "yyyy-MM-dd";
    if (pattern == "o") {
        AppendPattern(text, *this, "yyyy-MM-dd");
        text += 'T';
        AppendPattern(text, *this, "HH:mm:ss.fffffff");
        AppendZone(text, Kind());
        return true;
    }
    size_t length = text.size();
    if (AppendPattern(text, *this, pattern)) return true;
    // AppendPattern writes as it goes and stops at the first bad run, so its partial output is cut
    // off and the caller's earlier text stays.
    text.resize(length);
    return false;
}

}
