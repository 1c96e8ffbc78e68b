#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/RecordType.h"
#include "client/data/RuntimeDataStreamTools.h"
#include "client/data/records/CashStore.h"
#include "client/protocol/CashStore.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {

// A player in the village, for whom a test decides what the cash store sells, and how much of that has been bought.
class StoreWorld : public PlayWorld {
protected:
    using Result = ePacketCommonResult;

    StoreWorld() { Conditions().ignored = {ePacketId::CS_BM_BuyList, ePacketId::CS_BM_Buy}; }

    // These, and nothing else, without adverts. The server does not know them. The pop-up store keeps the sample's
    // offers, unless there are others.
    static void Sell(const std::vector<BMStoreData>& products, const std::vector<PopUpStoreData>& offers = {}) {
        Json sheets =
            Json::Parse(*Files::ReadText("demo/content/Assets/ResourceBundles/Data/GameData/BMStoreData.json"));
        SetSheet(sheets, products);
        if (!offers.empty()) SetSheet(sheets, offers);
        sheets.Set("BMAdvertisementData", Json::List());
        DataManager::Instance().Init(std::make_shared<Tables>(sheets.ToText()), nullptr, true);
        DataManager::Instance().Load(eRunType::loadJson);
    }

    // How often a product has been bought, as the server says when it is asked.
    std::map<int32_t, int32_t> bought;

    // Replies to all requests for these counts. Returns how many there were.
    int CountPurchases() {
        std::vector<CS_BM_BuyList> requests = TakeSent<CS_BM_BuyList>();
        for (const CS_BM_BuyList& request : requests) {
            SC_BM_BuyList reply{.result = Result::Success};
            for (int32_t id : request.idList) reply.buyList.push_back(CountOf(id));
            Tell(reply);
        }
        return static_cast<int>(requests.size());
    }
    // A purchase has succeeded.
    void Bought(int32_t id) {
        ++bought[id];
        Tell(SC_BM_Buy{Result::Success, CountOf(id)});
    }

private:
    template <class T>
    static void SetSheet(Json& sheets, const std::vector<T>& records) {
        const RecordType& type = RecordType::Of(typeid(T));
        Json::List rows;
        for (const T& record : records) rows.push_back(type.ToJson(&record));
        sheets.Set(type.name, rows);
    }

    // The sample's tables, but for this one.
    class Tables : public RuntimeDataStreamTools {
    public:
        explicit Tables(std::string store)
            : RuntimeDataStreamTools("demo/content"), _store(std::make_shared<const std::string>(std::move(store))) {}

        FileBytes ToBytesFromFile(const std::string& path) const override {
            return path.ends_with("/BMStoreData.json") ? _store : RuntimeDataStreamTools::ToBytesFromFile(path);
        }

    private:
        FileBytes _store;
    };

    BMPacket CountOf(int32_t id) { return {id, bought[id], TroskUtil::ServerTime()}; }
};

}
