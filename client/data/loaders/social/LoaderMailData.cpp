#include "client/data/loaders/social/LoaderMailData.h"

namespace vanta {

int LoaderMailData::GetDailyMaxMailCount(eMailType type) const {
    Row<MailData> rule = _rules[type];
    if (!rule || rule->SendCurrencyValue <= 0) return 0;
    int count = 0;
    for (int64_t fee = rule->SendCurrencyValue; fee <= rule->SendCurrencyMax; fee *= 2) ++count;
    return count;
}

}
