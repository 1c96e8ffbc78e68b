#pragma once

#include <functional>
#include <string>

#include "engine/base/Event.h"
#include "engine/device/ScriptedSdk.h"

namespace engine {

// Stands in for the pages that the publisher's SDK shows over the game: a plain box with the page's name, and a button
// that closes it, as does the back key. A new page takes the place of the one before.
class SdkPages {
public:
    // The SDK must be destroyed later.
    explicit SdkPages(ScriptedSdk& sdk);
    ~SdkPages() { _sdk.showPage = {}; }
    SdkPages(const SdkPages&) = delete;
    SdkPages& operator=(const SdkPages&) = delete;

private:
    void Open(const std::string& page, std::function<void()> close);
    void Close();
    void Draw();

    ScriptedSdk& _sdk;
    std::string _page;
    std::function<void()> _close;
    Subscription _drawing;
    Subscription _input;
};

}
