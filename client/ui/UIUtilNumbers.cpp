/*
 * Writes balances, item stacks, trade prices, durations and dates as text, and tests whether a
 * balance covers a cost. Large amounts are split at ten thousand or a hundred million, and
 * durations pick their pattern by comparing the seconds with a minute, an hour or a day. The
 * patterns and unit words mostly come from the localization. Nothing is stored between calls:
 * balances are read from CurrencyHelper and the current day from the server time.
 */
#include <algorithm>
#include <cmath>

#include "client/core/CurrencyHelper.h"
#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/ui/UIBaseFunction.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Strings.h"

namespace vanta {

namespace {

constexpr int64_t TenThousand = 10'000;
constexpr int64_t HundredMillion = 100'000'000;
constexpr int64_t MostCurrencyShown = 999'999'999;

// In seconds.
constexpr double Minute = 60;
constexpr double Hour = 60 * Minute;
constexpr double Day = 24 * Hour;

// Cuts toward zero, so a unit counts only once it is complete: 59.9 gives 59.
int64_t Whole(double value) {
    return static_cast<int64_t>(value);
}

std::string TwoDigits(int64_t value) {
    return Format("{0:00}", value);
}

std::string WithUnit(int value, std::string_view key) {
    return Format("{0}{1}", value, Localization::Get(key));
}

}

int64_t UIUtil::GetBalance(ePriceType priceType) {
    const AccountCurrency& currency = CurrencyHelper::Currency();
    switch (priceType) {
        case ePriceType::Gold:
            return currency.Gold;
        case ePriceType::Diamond:
            return currency.Cash;
        case ePriceType::Mileage:
            return currency.Mileage;
        // Any other type counts as an empty balance, so CheckBalance then passes only for a cost
        // of zero or less, with Cash as its exception.
        default:
            return 0;
    }
}

bool UIUtil::CheckBalance(ePriceType priceType, int64_t cost) {
    // Real money is paid elsewhere.
    return priceType == ePriceType::Cash || GetBalance(priceType) >= cost;
}

std::string UIUtil::GetDisplayCurrencyText(int64_t amount) {
    // 999,999,999 is still written in full; one more gives the same digits followed by a plus.
    return Format("{0:N0}{1}", std::min(amount, MostCurrencyShown), amount > MostCurrencyShown ? "+" : "");
}

std::string UIUtil::GetItemStack(int64_t count) {
    // The larger unit has to be tested first, as such counts pass the next test too. The division
    // drops the rest: 123,456,789 is shown as 1 of this unit, and 25,999 as 2 of the smaller one.
    if (count >= HundredMillion) {
        return Localization::Format("UI_Inventory_Stack_Count_100000000", count / HundredMillion);
    }
    if (count >= TenThousand) return Localization::Format("UI_Inventory_Stack_Count_10000", count / TenThousand);
    return Format("{0:#,0}", count);
}

std::string UIUtil::GetTradePrice(int64_t price) {
    if (price < TenThousand) return std::to_string(price);
    std::string tenThousand = Localization::Get("UI_Featured_Money_Million");
    // Not every language has a word for it.
    if (tenThousand.empty()) return Format("{0:N0}", price);
    // A rest of zero is left out: 30,000 gives 3 and the word, while 32,500 gives 3, the word and
    // 2500.
    return Format(price % TenThousand == 0 ? "{0}{1}" : "{0}{1} {2}", price / TenThousand, tenThousand,
                  price % TenThousand);
}

std::string UIUtil::GetTradePriceFormatF2(double price) {
    // Up to two decimals are kept below ten thousand, so 12.5 stays as it is. From there on the
    // fraction is dropped, because GetTradePrice splits whole numbers.
    return price < TenThousand && price != std::trunc(price) ? Format("{0:0.##}", price) : GetTradePrice(Whole(price));
}

std::string UIUtil::GetTradeUnitPriceFormat(double unitPrice, bool forGraph) {
    if (unitPrice >= 10) return GetTradePrice(Whole(unitPrice));
    // The steps match the decimals of the format, 100 for two and 10,000 for four. Cutting before
    // formatting prevents rounding up: 9.999 gives 999 steps and is written 9.99, not 10.00. The
    // tiny addition rescues values such as 0.29, whose product with 100 falls just short of 29.
    double steps = forGraph ? 10'000 : 100;
    // 9.999 lies just below what it is written as.
    return Format(forGraph ? "{0:F4}" : "{0:F2}", std::trunc(unitPrice * steps + 1e-6) / steps);
}

// Smaller units give way to larger ones: minutes appear only without days, and seconds only
// without days and hours. Units of zero are skipped, so a span below one second leaves the text
// empty, or with just the closing word of displayRemain.
std::string UIUtil::GetFormattedTime(TimeSpan span, bool displayRemain) {
    std::vector<std::string> parts;
    auto add = [&](std::string_view key, int value) {
        if (value > 0) parts.push_back(Localization::Format(key, value));
    };
    add("UI_Basic_Time_03", span.Days());
    add("UI_Basic_Time_09", span.Hours());
    if (span.Days() == 0) add("UI_Basic_Time_05", span.Minutes());
    if (span.Days() == 0 && span.Hours() == 0) add("UI_Basic_Time_06", span.Seconds());
    if (displayRemain) parts.push_back(Localization::Get("UI_Basic_Time_08"));
    return Join(parts, " ");
}

std::string UIUtil::GetTimeString(double seconds) {
    TimeSpan span = TimeSpan::FromSeconds(seconds);
    std::string minutes = TwoDigits(span.Minutes());
    std::string rest = TwoDigits(span.Seconds());
    // The limits are exclusive, which is why the lower branches use totals: exactly one day is
    // shown as 24 hours, and exactly one hour as 60 minutes.
    if (seconds > Day) {
        return Localization::Format("UI_Restore_PopUp_Time_1", span.Days(), TwoDigits(span.Hours()), minutes, rest);
    }
    if (seconds > Hour) {
        return Localization::Format("UI_Restore_PopUp_Time_2", TwoDigits(Whole(span.TotalHours())), minutes, rest);
    }
    return Localization::Format("UI_Restore_PopUp_Time_3", TwoDigits(Whole(span.TotalMinutes())), rest);
}

// Shows a single unit and drops the rest: 7,199 seconds give 1 hour, and exactly 60 seconds stay
// seconds.
std::string UIUtil::GetTimeStringSimple(double seconds) {
    TimeSpan span = TimeSpan::FromSeconds(seconds);
    if (seconds > Day) return Localization::Format("UI_Basic_Time_03", span.Days());
    if (seconds > Hour) return Localization::Format("UI_Basic_Time_09", Whole(span.TotalHours()));
    if (seconds > Minute) return Localization::Format("UI_Basic_Time_05", Whole(span.TotalMinutes()));
    return Localization::Format("UI_Basic_Time_06", Whole(span.TotalSeconds()));
}

// Shows the largest unit and the next one below it: 3,725 seconds give 1 hour and 2 minutes,
// without the 5 seconds.
std::string UIUtil::GetTimeStringRestore(double seconds) {
    TimeSpan span = TimeSpan::FromSeconds(seconds);
    if (seconds > Day) return Localization::Format("UI_Restore_PopUp_RemainTime_1", span.Days(), span.Hours());
    if (seconds > Hour) {
        return Localization::Format("UI_Restore_PopUp_RemainTime_2", Whole(span.TotalHours()), span.Minutes());
    }
    if (seconds > Minute) {
        return Localization::Format("UI_Restore_PopUp_RemainTime_3", Whole(span.TotalMinutes()), span.Seconds());
    }
    return Localization::Format("UI_Restore_PopUp_RemainTime_4", Whole(span.TotalSeconds()));
}

std::string UIUtil::GetTimeString2(double seconds) {
    TimeSpan span = TimeSpan::FromSeconds(seconds);
    std::string text;
    // A full day already counts here, while the hour limit stays exclusive: 3,600 seconds give 60
    // minutes without an hours part.
    if (seconds >= Day) text += WithUnit(span.Days(), "UI_Featured_Time_Day") + " ";
    if (seconds > Hour) text += WithUnit(span.Hours(), "UI_Featured_Time_Time") + " ";
    return text +
           WithUnit(seconds > Hour ? span.Minutes() : static_cast<int>(span.TotalMinutes()), "UI_Featured_Time_Minute");
}

// Hours appear unpadded and only from one on, minutes with two digits: an hour and five minutes
// give 1 and 05.
std::string UIUtil::GetTimeString(TimeSpan span) {
    std::string hours;
    // The word may bring its own blank.
    if (span.Hours() >= 1) hours = Format("{0} {1} ", span.Hours(), Trim(Localization::Get("UI_Featured_Time_Time")));
    return hours + TwoDigits(span.Minutes()) + Localization::Get("UI_Featured_Time_Minute");
}

void UIUtil::UpdateDayFormattedText(Ref<Label> text, int addDay) {
    // Adding to a full date carries over the end of a month: one day after 31 January gives 2/1.
    DateTime day = TroskUtil::ServerTime() + TimeSpan::FromDays(addDay);
    UIBaseFunction::SetText(text, Format("{0}/{1}", day.Month(), day.Day()));
}

std::string UIUtil::GetTradeTimeString(int dateIndex) {
    if (dateIndex <= 0) return Localization::Get("UI_Trade_MarketCondition_Desc_14");
    // The index holds the date as decimal digits, year first: 240315 gives 24.03.15.
    return Format("{0:00}.{1:00}.{2:00}", dateIndex / 10'000, dateIndex / 100 % 100, dateIndex % 100);
}

}
