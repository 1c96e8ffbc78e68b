#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Social.h"

namespace vanta {

class LoaderMailData : public BaseLoader {
public:
    Row<MailData> GetMailData(eMailType type) const { return _rules[type]; }
    Row<MailData> GetMailData(int type) const { return _rules[static_cast<eMailType>(type)]; }
    RowList<MailData> GetMailDataList() const { return _rules.Values(); }
    // Each mail of a day costs twice the one before, up to the highest fee. This is what the next one costs.
    int64_t GetSendFee(eMailType type, int sentToday) const;
    // How many are sent before one would cost more than the highest fee. 0 without a fee.
    int GetDailyMaxMailCount(eMailType type) const;

private:
    void ReadStream() override { _rules = KeyRows(GetDataObjects<MailData>(), &MailData::MainType); }

    RowMap<eMailType, MailData> _rules;
};

}
