#pragma once

#include <atomic>
#include <cstddef>
#include <memory>
#include <string>

#include "engine/base/Module.h"
#include "engine/net/HttpRequest.h"

namespace engine {

// The state of a request and its response. All but `received` belongs to the main thread.
struct HttpExchange {
    ~HttpExchange();

    HttpRequest::State state = HttpRequest::State::Running;
    std::string error;
    std::string body;
    std::atomic<size_t> received = 0;
};

// Runs all HTTP requests, on one thread of its own: a few at once, the others queued in order.
class HttpClient : public Module<HttpClient> {
public:
    HttpClient();
    ~HttpClient();

    // Runs until it has a response or nobody holds the exchange any more. With a form it is a POST.
    void Send(const std::string& address, const std::string* form, const HttpLimits& limits,
              const std::shared_ptr<HttpExchange>& exchange);

private:
    friend struct HttpExchange;
    struct Thread;

    std::unique_ptr<Thread> _thread;
};

}
