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

// An HTTP request. The response arrives on the main thread in a later frame, to be polled, or awaited in a routine:
//
//     HttpRequest request = HttpRequest::Get(address);
//     co_await request;
//     if (request.Now() == HttpRequest::State::Done) ReadVersion(request.Body());
//
// Copies refer to the same request. Dropping the last one cancels it.
class HttpRequest {
public:
    enum class State { Running, Done, ConnectionError, HttpError };

    static HttpRequest Get(const std::string& address, const HttpLimits& limits = {});

    State Now() const;
    bool Running() const { return Now() == State::Running; }
    // What went wrong. Ends with "404 Not Found" when the server has no such resource.
    const std::string& Error() const;
    // The response body, also with an error. Empty while the request is running.
    const std::string& Body() const;
    // Bytes of the body received so far.
    size_t Received() const;

    Until operator co_await() const;

private:
    HttpRequest() = default;

    std::shared_ptr<HttpExchange> _exchange;
};

}
