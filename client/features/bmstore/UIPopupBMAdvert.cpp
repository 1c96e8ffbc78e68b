/*
 * Shows picture adverts in a turning strip and offers the tapped product through the store window.
 * The choice not to see them again today is kept on the device as a flag and a date. Open does not
 * look at that choice, so a caller must ask IsHiddenToday first.
 */
#include "client/features/bmstore/UIPopupBMAdvert.h"

#include "client/core/Client.h"
#include "client/core/util/DevicePrefs.h"
#include "client/core/util/ServerTime.h"
#include "client/features/bmstore/BannerStrip.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIPopupBMAdvert, "UI/BMStore/UIPopupBMAdvert.prefab");

namespace {

std::string HidingKey() {
    // The character's id leads the key, so each character has its own choice. For the id 42 the
    // keys are 42_BMSTORE_ADVERT_NOTTODAY and the same with _DATE.
    return Format("{0}_{1}", Client::Account().CurrentSelectCharacterID(), "BMSTORE_ADVERT_NOTTODAY");
}

std::string HidingDateKey() {
    return HidingKey() + "_DATE";
}

}

bool UIPopupBMAdvert::IsHiddenToday() {
    std::optional<DateTime> date = DateTime::Parse(DevicePrefs::GetString(HidingDateKey()));
    // The flag alone is not enough: the date must be readable and be the server's present day. An
    // old entry thus lapses at the server's midnight without being deleted.
    return DevicePrefs::GetBool(HidingKey()) && date && date->Date() == TroskUtil::ServerTime().Date();
}

void UIPopupBMAdvert::Open(RowList<BMAdvertisementData> adverts) {
    std::erase_if(adverts, [](Row<BMAdvertisementData> advert) { return !advert->ImageOnly; });
    if (adverts.empty()) return;
    UIManager::Instance().ShowUI<UIPopupBMAdvert>([adverts](UIPopupBMAdvert& popup) { popup.SetData(adverts); });
}

void UIPopupBMAdvert::BlacklistCurrentAdvertToday(bool isHidden) {
    if (!isHidden) {
        DevicePrefs::DeleteKey(HidingKey());
        return DevicePrefs::DeleteKey(HidingDateKey());
    }
    DevicePrefs::SetBool(HidingKey(), true);
    DevicePrefs::SetString(HidingDateKey(), Format("{0:d}", TroskUtil::ServerTime()));
}

void UIPopupBMAdvert::Init() {
    SetCloseButton("btn_close", eUISoundType::buttonClick);
    SetToggleChangeHandler("toggle_NotToday", BlacklistCurrentAdvertToday);
    Ref<BannerStrip> strip = Element<BannerStrip>("scrollsnap_banner");
    SetButtonClickHandler("btn_AdvertNext", [strip] { strip->NextScreenLoop(); });
    SetButtonClickHandler("btn_AdvertPrev", [strip] { strip->PreviousScreenLoop(); });
    // SetData dereferences this list, so it can run only after Init.
    _banners.emplace(Element("rect_AdvertBanner"));
}

void UIPopupBMAdvert::SetData(const RowList<BMAdvertisementData>& adverts) {
    _banners->OnReloaded = [this, adverts](int index, UICardBMAdvert_Image& card) {
        card.SetData(*adverts[index], [this](const BMStoreData& product) { OnBuyProduct(product); });
    };
    _banners->Reload(static_cast<int>(adverts.size()));
}

void UIPopupBMAdvert::OnBuyProduct(const BMStoreData& product) {
    Ref<UIWindowBMStore> window = UIManager::Instance().GetActiveUI<UIWindowBMStore>();
    if (!window) return Close();
    // The popup stays open if the window does not take the offer, so the player can choose another
    // advert.
    if (window->OfferProduct(product)) Close();
}

}
