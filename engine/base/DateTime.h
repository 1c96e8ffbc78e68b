#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A length of time in ticks of 100 ns.
class TimeSpan {
public:
    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 1000 * TicksPerMillisecond;
    static constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr int64_t TicksPerDay = 24 * TicksPerHour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t ticks) : _ticks(ticks) {}

    // These throw std::out_of_range on overflow.
    static TimeSpan FromDays(int64_t days) { return FromUnits(days, TicksPerDay); }
    static TimeSpan FromHours(int64_t hours) { return FromUnits(hours, TicksPerHour); }
    static TimeSpan FromMinutes(int64_t minutes) { return FromUnits(minutes, TicksPerMinute); }
    static TimeSpan FromMilliseconds(int64_t milliseconds) { return FromUnits(milliseconds, TicksPerMillisecond); }
    // Rounded to the millisecond.
    static TimeSpan FromSeconds(double seconds);

    constexpr int64_t Ticks() const { return _ticks; }

    // The span's components: days, then hours 0..23 and so on. All are negative in a negative span.
    constexpr int Days() const { return static_cast<int>(_ticks / TicksPerDay); }
    constexpr int Hours() const { return static_cast<int>(_ticks / TicksPerHour % 24); }
    constexpr int Minutes() const { return static_cast<int>(_ticks / TicksPerMinute % 60); }
    constexpr int Seconds() const { return static_cast<int>(_ticks / TicksPerSecond % 60); }
    constexpr int Milliseconds() const { return static_cast<int>(_ticks / TicksPerMillisecond % 1000); }

    // The whole span in one unit.
    constexpr double TotalDays() const { return static_cast<double>(_ticks) / TicksPerDay; }
    constexpr double TotalHours() const { return static_cast<double>(_ticks) / TicksPerHour; }
    constexpr double TotalMinutes() const { return static_cast<double>(_ticks) / TicksPerMinute; }
    constexpr double TotalSeconds() const { return static_cast<double>(_ticks) / TicksPerSecond; }
    constexpr double TotalMilliseconds() const { return static_cast<double>(_ticks) / TicksPerMillisecond; }

    constexpr TimeSpan operator-() const { return TimeSpan(-_ticks); }
    constexpr TimeSpan operator+(TimeSpan o) const { return TimeSpan(_ticks + o._ticks); }
    constexpr TimeSpan operator-(TimeSpan o) const { return TimeSpan(_ticks - o._ticks); }
    constexpr auto operator<=>(const TimeSpan&) const = default;

    // "[-][days.]hh:mm:ss[.fffffff]"
    void AppendTo(std::string& text) const;

private:
    static TimeSpan FromUnits(int64_t count, int64_t ticksPerUnit);

    int64_t _ticks = 0;
};

enum class DateKind { Unspecified, Universal, Local };

// A date and time of day between the years 1 and 9999, in ticks of 100 ns since the start of year 1. A date out of
// range throws std::out_of_range. Dates compare by their ticks alone.
class DateTime {
public:
    static constexpr int64_t MaxTicks = 3'155'378'975'999'999'999;
    // The start of 1970.
    static constexpr int64_t UnixEpochTicks = 621'355'968'000'000'000;

    // The minimum, which also stands for a date that was never set.
    constexpr DateTime() = default;
    explicit DateTime(int64_t ticks, DateKind kind = DateKind::Unspecified);
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime Max() { return DateTime(MaxTicks); }

    // The device's wall clock, for display. The game's rules use the server's time.
    static DateTime Now();
    static DateTime UtcNow();

    int64_t Ticks() const { return static_cast<int64_t>(_ticks); }
    DateKind Kind() const { return static_cast<DateKind>(_kind); }

    int Year() const;
    int Month() const;
    int Day() const;
    // Sunday is 0.
    int Weekday() const { return static_cast<int>((Ticks() / TimeSpan::TicksPerDay + 1) % 7); }
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    TimeSpan TimeOfDay() const { return TimeSpan(Ticks() % TimeSpan::TicksPerDay); }
    // The midnight at which the day began.
    DateTime Date() const { return *this - TimeOfDay(); }

    DateTime operator+(TimeSpan span) const { return DateTime(Ticks() + span.Ticks(), Kind()); }
    DateTime operator-(TimeSpan span) const { return *this + -span; }
    TimeSpan operator-(DateTime o) const { return TimeSpan(Ticks() - o.Ticks()); }
    // A day that the new month does not have becomes its last one.
    DateTime AddMonths(int months) const;
    bool operator==(const DateTime& o) const { return _ticks == o._ticks; }
    auto operator<=>(const DateTime& o) const { return _ticks <=> o._ticks; }

    // Use the device's current time zone. Unspecified dates count as UTC for the first, as local for the second.
    DateTime ToLocal() const;
    DateTime ToUniversal() const;
    static DateTime FromUnixSeconds(int64_t seconds);
    int64_t ToUnixSeconds() const;

    // Reads "2024-03-05", "2024.03.05 18:30" or "2024/3/5T18:30:05.25".
    static std::optional<DateTime> Parse(std::string_view text);

    // Patterns are made of yyyy yy MM M dd d HH H mm m ss s and f to fffffff (the fraction of the second); other
    // letters are errors, all else is literal. On their own, "d" is the date, "o" the date with its full time and zone,
    // and no pattern is "yyyy-MM-dd HH:mm:ss". False, with nothing appended, for a bad pattern.
    bool AppendTo(std::string& text, std::string_view pattern = {}) const;

private:
    uint64_t _ticks : 62 = 0;
    uint64_t _kind : 2 = 0;
};

}
