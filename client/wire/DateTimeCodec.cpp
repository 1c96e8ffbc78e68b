/*
 * Writes dates as a small message with a count and a unit, and reads them back, with a kind if
 * there is one. The writer looks for the largest unit that divides the distance from 1970; the
 * reader multiplies back in ToDateTime, which throws DataError for numbers that give no date. The
 * first and last dates have a marker of their own in place of a unit.
 */
#include "client/wire/Codec.h"
#include "engine/base/Format.h"

namespace vanta {

namespace {

// A date travels as its distance from 1970 in the largest unit that divides it.
constexpr int64_t TicksPerUnit[] = {
    TimeSpan::TicksPerDay,    TimeSpan::TicksPerHour,        TimeSpan::TicksPerMinute,
    TimeSpan::TicksPerSecond, TimeSpan::TicksPerMillisecond, 1,
};
constexpr int Ticks = std::size(TicksPerUnit) - 1;
// In place of a unit; the distance is then 1 for the last date there is and -1 for the first.
constexpr int Extreme = 15;

// Keeps small negative numbers short as varints: -1 becomes 1, 1 becomes 2 and -2 becomes 3.
int64_t ToZigzag(int64_t value) {
    return value << 1 ^ value >> 63;
}

int64_t FromZigzag(uint64_t value) {
    return static_cast<int64_t>(value >> 1) ^ -static_cast<int64_t>(value & 1);
}

DateTime ToDateTime(int64_t count, int unit, int kind) {
    if (kind < 0 || kind > 2) throw DataError(Format("Invalid date/time kind: {0}", kind));
    if (unit == Extreme) {
        if (count == 1) return DateTime::Max();
        if (count == -1) return DateTime();
        throw DataError(Format("Unknown min/max value: {0}", count));
    }
    if (unit < 0 || unit > Ticks) throw DataError(Format("Unknown timescale: {0}", unit));
    int64_t ticks;
    // The count comes from the message, so the product may exceed 64 bits; a wrapped result could
    // pass the range test.
    if (__builtin_mul_overflow(count, TicksPerUnit[unit], &ticks) ||
        __builtin_add_overflow(ticks, DateTime::UnixEpochTicks, &ticks) || ticks < 0 || ticks > DateTime::MaxTicks) {
        throw DataError("a date is out of range");
    }
    return DateTime(ticks, static_cast<DateKind>(kind));
}

}

void WriteDateTime(WireWriter& writer, int number, DateTime value) {
    int64_t count;
    int unit;
    if (value == DateTime() || value == DateTime::Max()) {
        count = value == DateTime() ? -1 : 1;
        unit = Extreme;
    } else {
        count = value.Ticks() - DateTime::UnixEpochTicks;
        // For 36 hours after 1970 this climbs from ticks to hours and stops there, as 36 is no
        // multiple of 24: count 36, unit 1.
        for (unit = Ticks; unit > 0; --unit) {
            int64_t perLargerUnit = TicksPerUnit[unit - 1] / TicksPerUnit[unit];
            if (count % perLargerUnit != 0) break;
            count /= perLargerUnit;
        }
    }
    size_t start = writer.StartMessage(number);
    // Zeros are left out, as ReadDateTime starts from 0 for both; 1970 itself becomes an empty
    // message.
    if (count != 0) writer.WriteInteger(1, ToZigzag(count));
    if (unit != 0) writer.WriteInteger(2, unit);
    writer.EndMessage(start);
}

DateTime ReadDateTime(WireReader& reader) {
    // A bare 64-bit field is taken as ticks since 1970, with kind 0.
    if (reader.Form() == WireForm::Fixed64) return ToDateTime(reader.ReadInt64(), Ticks, 0);
    int64_t count = 0;
    int unit = 0, kind = 0;
    WireReader::Outer outer = reader.StartMessage();
    while (int number = reader.NextField()) {
        if (number == 1) {
            count = FromZigzag(reader.ReadVarint());
        } else if (number == 2) {
            unit = reader.ReadInt32();
        } else if (number == 3) {
            kind = reader.ReadInt32();
        } else {
            reader.SkipField();
        }
    }
    reader.EndMessage(outer);
    return ToDateTime(count, unit, kind);
}

}
