#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/WorkerTask.h"

namespace vanta {

// A name that can be found by a part of it.
struct AutocomplateObject {
    std::string name;
    int index = 0;
    // An item, or a pet.
    int itemId = 0;
};

// Finds the names that contain what a player has typed so far: any part that begins with a whole syllable, be its end
// half typed, or the initial consonants alone. Capitals, blanks and square brackets do not count.
class Autocomplate {
public:
    Autocomplate() { Init(); }
    explicit Autocomplate(const std::vector<AutocomplateObject>& entries) : Autocomplate() { AddData(entries); }

    // Empties it.
    void Init();
    void AddData(const std::vector<AutocomplateObject>& entries);
    void AddData(const AutocomplateObject& entry);

    // The first search after names have been added takes longer, unless this has been called some time before. The work
    // is done on another thread.
    void Prepare();

    // Replaces the results, each of which comes once. Those that go on with the same letters come together, so there
    // may be more than `maxCount`. False if there are none.
    bool SearchWords(std::string_view word, std::vector<AutocomplateObject>& results, int maxCount);
    bool SearchWords(std::string_view word, std::vector<std::string>& results, int maxCount);

private:
    class Index;

    // Shared with the thread that prepares it.
    std::shared_ptr<Index> _index;
    WorkerTask _preparing;
    bool _isPrepared = false;
};

struct AutocomplateManager {
    // All that can be traded, and all pets.
    static Autocomplate& Trade();
};

}
