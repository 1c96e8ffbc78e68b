/*
 * Loads two record types, TestData and TestOther, and keys each by its own id in a separate map,
 * so one id may occur in both without a clash.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Tools.h"

namespace vanta {

// A sample that exercises the loading at every start.
class LoaderTestData : public BaseLoader {
public:
    Row<TestData> GetTestData(int id) const { return _tests[id]; }
    Row<TestOther> GetTestOtherData(int id) const { return _others[id]; }

private:
    void ReadStream() override {
        _tests = KeyRows(GetDataObjects<TestData>(), &TestData::id);
        _others = KeyRows(GetDataObjects<TestOther>(), &TestOther::id);
    }

    RowMap<int, TestData> _tests;
    RowMap<int, TestOther> _others;
};

}
