/*
 * Forwards the reading and changing of currencies to the account that Client holds, without any
 * state of its own. Currency hands out a const reference, so callers change amounts through the
 * setters and adders, and setting gold also requires the source it came from.
 */
#pragma once

#include "client/core/Client.h"

namespace vanta {

// The currencies of the account that is signed in.
struct CurrencyHelper {
    static const AccountCurrency& Currency() { return Client::Account().Currency(); }
    static void SetGold(int64_t gold, eItemFromType fromType) { Client::Account().SetGold(gold, fromType); }
    static void SetCash(int64_t dia) { Client::Account().SetCash(dia); }
    static void AddCash(int64_t dia) { Client::Account().AddCash(dia); }
    static void SetMileage(int64_t mileage) { Client::Account().SetMileage(mileage); }
    static void AddMileage(int64_t mileage) { Client::Account().AddMileage(mileage); }
    static void SetRestorePoint(int64_t points) { Client::Account().SetRestorePoint(points); }
    static void SetGuildLeavePenaltyRemoveCount(int64_t count) {
        Client::Account().SetGuildLeavePenaltyRemoveCount(count);
    }
};

}
