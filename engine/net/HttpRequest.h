#pragma once

#include <cstddef>
#include <memory>
#include <string>

namespace engine {

struct HttpExchange;
struct Until;

struct HttpLimits {
    // Seconds that may pass without a byte from the server.
    double silence = 30;
    size_t bodySize = 256 << 20;
};

// A question to a web server. The answer arrives on the main thread in a later frame, for whoever polls it or waits for
// it in a routine:
//
//     HttpRequest request = HttpRequest::Get(address);
//     co_await request;
//     if (request.Now() == HttpRequest::State::Done) ReadVersion(request.Body());
//
// Copies speak of the same request. Dropping the last one gives it up.
class HttpRequest {
public:
    enum class State { Running, Done, ConnectionError, HttpError };

    static HttpRequest Get(const std::string& address, const HttpLimits& limits = {});

    State Now() const;
    bool Running() const { return Now() == State::Running; }
    // What went wrong. Ends with "404 Not Found" when the server has no such thing.
    const std::string& Error() const;
    // What the server has sent, also with an error. Empty while the request is running.
    const std::string& Body() const;
    // Bytes of the body that have come until now.
    size_t Received() const;

    Until operator co_await() const;

private:
    HttpRequest() = default;

    std::shared_ptr<HttpExchange> _exchange;
};

}
