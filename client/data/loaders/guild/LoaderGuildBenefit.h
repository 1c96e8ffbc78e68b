#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Guild.h"

namespace vanta {

class LoaderGuildBenefit : public BaseLoader {
public:
    // The key is a guild level or a crest group.
    Row<GuildBenefit> GetGuildBenfitData(eBenefitTpye type, int key) const { return _byType[type][key]; }

private:
    void ReadStream() override;
    void Check() const override;

    Sheet<GuildBenefit> _rows;
    Lookup<eBenefitTpye, RowMap<int, GuildBenefit>> _byType;
};

}
