/*
 * Compares the pets, morphs and collections of the client with those in the server's hero record.
 * Pets and morphs are printed entry by entry from both sides' containers, while the client's
 * collections are first rebuilt as the packets that the server keeps. The order of the entries
 * does not matter, since the lines are sorted later, but the order inside an entry does.
 */
#include <algorithm>
#include <array>

#include "client/features/collections/CollectionContents.h"
#include "client/features/morphs/MorphContents.h"
#include "client/features/pets/PetContents.h"
#include "client/protocol/Collection.h"
#include "demo/server/Collections.h"
#include "demo/server/Pets.h"
#include "demo/tools/holdings/Holding.h"

namespace vanta {
namespace {

const Holding pets("pets", [](demo::Player& player, Lines& client, Lines& server) {
    const PetContents& pets = PetContents::Instance();
    const demo::PetsRecord& kept = player.Hero().pets;
    // When each was last summoned comes only with the next list.
    client.AddEach("pet", pets.DicPetInfoData(), {"lastSummonDate"});
    server.AddEach("pet", kept.owned, {"lastSummonDate"});
    client.AddEach("drawn", pets.DicPetChangeData());
    server.AddEach("drawn", kept.exchanges);
    client.Add("combined",
               std::array{pets.GetCompositeCount(eItemRank::Rare), pets.GetCompositeCount(eItemRank::Epic)});
    server.Add("combined", std::array{kept.rareMixes, kept.epicMixes});
});

const Holding morphs("morphs", [](demo::Player& player, Lines& client, Lines& server) {
    client.AddEach("morph", MorphContents::Instance().DicMorphInstance());
    server.AddEach("morph", player.Hero().morphs);
});

const Holding collections("collections", [](demo::Player& player, Lines& client, Lines& server) {
    for (eCollectionType type : {eCollectionType::Item, eCollectionType::Pet}) {
        for (const CollectionPtr& collection : CollectionContents::Instance().GetTypeCollectionList(type)) {
            // The client is asked need by need what is registered: with needs 7, 3 and 5, of which
            // 7 and 3 are registered, the list becomes 3, 7 after sorting.
            CollectionPacket known{.collectionId = collection->collectionData.Id, .state = collection->State()};
            for (const CollectionNeed& need : collection->Needs()) {
                if (collection->IsRegistered(need.id)) known.collectionList.push_back(need.id);
            }
            std::ranges::sort(known.collectionList);
            // A collection without any registered need is left out, so an entry with an empty list
            // on the server would stand alone and be reported.
            if (!known.collectionList.empty()) client.Add("collection", known);
        }
    }
    // Taken by value on purpose: the sort below reorders a copy, while a reference would change
    // the hero's own record.
    for (auto [id, kept] : player.Hero().collections) {
        std::ranges::sort(kept.collectionList);
        server.Add("collection", kept);
    }
});

}
}
