/*
 * Derives mail fees and the daily count from a type's first and highest fee.
 */
#include "client/data/loaders/social/LoaderMailData.h"

#include <algorithm>

namespace vanta {

int64_t LoaderMailData::GetSendFee(eMailType type, int sentToday) const {
    Row<MailData> rule = _rules[type];
    if (!rule) return 0;
    int64_t fee = rule->SendCurrencyValue;
    // With a fee of 100 and a highest of 500, three sent mails give 800, cut to 500.
    for (int i = 0; i < sentToday && fee < rule->SendCurrencyMax; ++i) fee *= 2;
    return std::min<int64_t>(fee, rule->SendCurrencyMax);
}

int LoaderMailData::GetDailyMaxMailCount(eMailType type) const {
    Row<MailData> rule = _rules[type];
    // A fee of 0 would stay 0 when doubled, and the loop below would not end.
    if (!rule || rule->SendCurrencyValue <= 0) return 0;
    int count = 0;
    // Fees of 100, 200 and 400 fit under 500, so the count is 3.
    for (int64_t fee = rule->SendCurrencyValue; fee <= rule->SendCurrencyMax; fee *= 2) ++count;
    return count;
}

}
