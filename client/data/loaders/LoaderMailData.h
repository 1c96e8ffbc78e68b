/*
 * Keys the mail rules by their MainType when the table is read, so there is one rule to find per
 * mail type.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Social.h"

namespace vanta {

class LoaderMailData : public BaseLoader {
public:
    Row<MailData> GetMailData(eMailType type) const { return _rules[type]; }

private:
    void ReadStream() override { _rules = KeyRows(GetDataObjects<MailData>(), &MailData::MainType); }

    RowMap<eMailType, MailData> _rules;
};

}
