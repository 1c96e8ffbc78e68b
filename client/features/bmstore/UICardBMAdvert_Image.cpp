/*
 * Shows an advert's picture and passes its product to the caller's handler on a tap. The lambda
 * keeps the product row and the handler by value, since it runs long after SetData has returned.
 */
#include "client/features/bmstore/UICardBMAdvert_Image.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardBMAdvert_Image, "UI/BMStore/UICardBMAdvert_Image.prefab");

void UICardBMAdvert_Image::SetData(const BMAdvertisementData& advert,
                                   std::function<void(const BMStoreData&)> onSelect) {
    Row<BMStoreData> product = DataManager::Get<LoaderBMStoreData>().GetBMStoreData(advert.BMStoreID);
    Element<DynamicIcon>("img_advert")->ShowIcon(advert.BMAdvertisementImage_KR);
    SetButtonClickHandler("btn_advert", [product, onSelect = std::move(onSelect)] {
        if (product) onSelect(*product);
    });
}

}
