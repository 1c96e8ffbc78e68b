/*
 * Records for the cash store: products, timed offers, banners, summonings and the views of
 * categories, with a test for products whose sale has ended. The product is the centre: offers,
 * banners and summonings carry its number in BMStoreID, to be looked up against ID in BMStoreData.
 * Views of categories are joined by two enum values instead. Each record lists its fields through
 * Members.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/CashStore.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

// A product of the cash store.
struct BMStoreData {
    // The values of SkipInventory: it is bought only while the bag has room, it goes to the store's storage if the bag
    // has none, or it always goes there. Currencies never need the bag.
    enum Delivery : int32_t { NeedsBag = 0, MayWait = 1, AlwaysWaits = 2 };

    int32_t ID = 0;
    Text PackageName;
    Text PackageDescription;
    Text PackageSimple;
    Text PackageDetails;
    int32_t RewardConfirmID = 0;
    int32_t Icon = 0;
    int32_t FixIcon = 0;
    int32_t SalesDecision = 0;
    // Holds a value of Delivery as a plain int32_t. Delivery is unscoped with the same underlying
    // type, so the two compare without a cast, but a number other than 0, 1 or 2 is also kept as
    // it is. The default 0 is NeedsBag, the strictest of the three.
    int32_t SkipInventory = 0;
    eStoreCategory StoreCategory{};
    eStoreSubCategory StoreSubCategory{};
    bool Fix = false;
    bool Variance = false;
    eMarker Marker{};
    Text Android;
    Text IOS;
    Text OrrinStore;
    Text Onestore;
    ePriceType PriceType{};
    int32_t Price = 0;
    int32_t Mileage = 0;
    int32_t LimitLevel = 0;
    eLimitUnit LimitUnit{};
    int32_t SalesLimit = 0;
    eUpdateCycle UpdateCycle{};
    DateTime StartDate;
    // A default DateTime means that the sale has no end; IsSaleOver relies on this.
    DateTime EndDate;
    bool SoldOutHide = false;

    // DateTime is among the types here, beside Text, bool, int32_t and enums, so a visitor that
    // converts values needs a case for it.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "ID", &BMStoreData::ID);
        member(2, "PackageName", &BMStoreData::PackageName);
        member(3, "PackageDescription", &BMStoreData::PackageDescription);
        member(4, "PackageSimple", &BMStoreData::PackageSimple);
        member(5, "PackageDetails", &BMStoreData::PackageDetails);
        member(6, "RewardConfirmID", &BMStoreData::RewardConfirmID);
        member(7, "Icon", &BMStoreData::Icon);
        member(8, "FixIcon", &BMStoreData::FixIcon);
        member(9, "SalesDecision", &BMStoreData::SalesDecision);
        member(10, "SkipInventory", &BMStoreData::SkipInventory);
        member(11, "StoreCategory", &BMStoreData::StoreCategory);
        member(12, "StoreSubCategory", &BMStoreData::StoreSubCategory);
        member(13, "Fix", &BMStoreData::Fix);
        member(14, "Variance", &BMStoreData::Variance);
        member(15, "Marker", &BMStoreData::Marker);
        member(16, "Android", &BMStoreData::Android);
        member(17, "IOS", &BMStoreData::IOS);
        member(18, "OrrinStore", &BMStoreData::OrrinStore);
        member(19, "Onestore", &BMStoreData::Onestore);
        member(20, "PriceType", &BMStoreData::PriceType);
        member(21, "Price", &BMStoreData::Price);
        member(22, "Mileage", &BMStoreData::Mileage);
        member(23, "LimitLevel", &BMStoreData::LimitLevel);
        member(24, "LimitUnit", &BMStoreData::LimitUnit);
        member(25, "SalesLimit", &BMStoreData::SalesLimit);
        member(26, "UpdateCycle", &BMStoreData::UpdateCycle);
        member(27, "StartDate", &BMStoreData::StartDate);
        member(28, "EndDate", &BMStoreData::EndDate);
        member(29, "SoldOutHide", &BMStoreData::SoldOutHide);
    }
};

// The first test lets a product without an end date stay on sale; without it the default date
// would be compared with now like a real one. The comparison is strict: with an end at 12:00:00
// the answer is false at 12:00:00 and true one second later. StartDate is not looked at, so false
// does not mean that the sale has begun. Both times must be on the same clock and time zone for
// the result to hold.
inline bool IsSaleOver(const BMStoreData& product, DateTime now) {
    return product.EndDate != DateTime() && product.EndDate < now;
}

// A product that is offered for a while after an achievement.
struct PopUpStoreData {
    int32_t ID = 0;
    Text CashAdvertisementName;
    int32_t AchievementID = 0;
    // The offer names its product by number and carries no price, so that has to be read from the
    // BMStoreData record.
    int32_t BMStoreID = 0;
    int32_t Duration = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "ID", &PopUpStoreData::ID);
        member(2, "CashAdvertisementName", &PopUpStoreData::CashAdvertisementName);
        member(3, "AchievementID", &PopUpStoreData::AchievementID);
        member(4, "BMStoreID", &PopUpStoreData::BMStoreID);
        member(5, "Duration", &PopUpStoreData::Duration);
    }
};

// A banner of the cash store.
struct BMAdvertisementData {
    int32_t ID = 0;
    Text BMAdvertisementName;
    // The banner has dates of its own, apart from those of the product. IsSaleOver takes a
    // BMStoreData and does not read these.
    DateTime StartDate;
    DateTime EndDate;
    bool ImageOnly = false;
    int32_t BMStoreID = 0;
    int32_t BMAdvertisementImage_KR = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "ID", &BMAdvertisementData::ID);
        member(2, "BMAdvertisementName", &BMAdvertisementData::BMAdvertisementName);
        member(3, "StartDate", &BMAdvertisementData::StartDate);
        member(4, "EndDate", &BMAdvertisementData::EndDate);
        member(5, "ImageOnly", &BMAdvertisementData::ImageOnly);
        member(6, "BMStoreID", &BMAdvertisementData::BMStoreID);
        member(7, "BMAdvertisementImage_KR", &BMAdvertisementData::BMAdvertisementImage_KR);
    }
};

// A summoning, and the item that can be used in place of buying it.
struct BMExchangeData {
    int32_t ID = 0;
    int32_t BMStoreID = 0;
    int32_t ItemID = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "ID", &BMExchangeData::ID);
        member(2, "BMStoreID", &BMExchangeData::BMStoreID);
        member(3, "ItemID", &BMExchangeData::ItemID);
    }
};

// How a category of the cash store is shown.
struct BMCategoryViewData {
    int32_t ID = 0;
    // This and the next field have the enum types of StoreCategory and StoreSubCategory in a
    // product, so the two records can be compared directly. Their names end in Value here, which
    // matters to a match by name.
    eStoreCategory StoreCategoryValue{};
    eStoreSubCategory StoreSubCategoryValue{};
    Text CategoryValueName;
    eCategoryViewType CategoryViewType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "ID", &BMCategoryViewData::ID);
        member(2, "StoreCategoryValue", &BMCategoryViewData::StoreCategoryValue);
        member(3, "StoreSubCategoryValue", &BMCategoryViewData::StoreSubCategoryValue);
        member(4, "CategoryValueName", &BMCategoryViewData::CategoryValueName);
        member(5, "CategoryViewType", &BMCategoryViewData::CategoryViewType);
    }
};

}
