#pragma once

#include <atomic>
#include <cstddef>
#include <memory>
#include <string>

#include "engine/base/Module.h"
#include "engine/net/HttpRequest.h"

namespace engine {

// What a request knows of its answer. All but `received` belongs to the main thread.
struct HttpExchange {
    ~HttpExchange();

    HttpRequest::State state = HttpRequest::State::Running;
    std::string error;
    std::string body;
    std::atomic<size_t> received = 0;
};

// Carries all web requests, on one thread of its own: a few at once, the others in the order in which they were asked.
class HttpClient : public Module<HttpClient> {
public:
    HttpClient();
    ~HttpClient();

    // Goes on until it has an answer or nobody holds the exchange any more.
    void Get(const std::string& address, const HttpLimits& limits, const std::shared_ptr<HttpExchange>& exchange);

private:
    friend struct HttpExchange;
    struct Thread;

    std::unique_ptr<Thread> _thread;
};

}
