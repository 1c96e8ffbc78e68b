/*
 * Gives the table tests their fixture, with fresh tables for each test, and helpers that turn
 * failures and columns into values to compare.
 */
#pragma once

#include <functional>
#include <string>

#include <gmock/gmock.h>

#include "engine/base/DataError.h"
#include "engine/base/Log.h"
#include "tests/client/data/TestTables.h"

namespace vanta {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Why it failed; empty if it did not.
inline std::string FailureOf(const std::function<void()>& work) {
    // Other exceptions, such as std::logic_error, pass through and fail the test.
    try {
        work();
        return {};
    } catch (const DataError& error) {
        return error.what();
    }
}

// One column of all rows.
template <class Rows, class T, class Value>
std::vector<Value> Each(const Rows& rows, Value T::* column) {
    std::vector<Value> values;
    for (const auto& row : rows) {
        // Loaders return lists of rows or of pointers to rows; both are accepted.
        if constexpr (requires { *row; }) {
            values.push_back((*row).*column);
        } else {
            values.push_back(row.*column);
        }
    }
    return values;
}

class TableTest : public testing::Test {
protected:
    TableTest() { Log::PrintFrom(LogKind::Error); }

    // With these rows instead of the sheet's.
    template <class T>
    std::string FailureWith(const std::vector<T>& rows) {
        // The rows stay set, so a later load in the same test reads them again.
        return FailureOf([&] { tables.Load(rows); });
    }

    template <class T>
    static const T& Get() {
        return DataManager::Get<T>();
    }

    TestTables tables;
};

}
