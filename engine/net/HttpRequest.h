#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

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
    // Sends a form.
    using Fields = std::vector<std::pair<std::string, std::string>>;
    static HttpRequest Post(const std::string& address, const Fields& fields, const HttpLimits& limits = {});
    // For a value within an address.
    static std::string Escape(std::string_view text);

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
    static HttpRequest Send(const std::string& address, const std::string* form, const HttpLimits& limits);

    std::shared_ptr<HttpExchange> _exchange;
};

}
