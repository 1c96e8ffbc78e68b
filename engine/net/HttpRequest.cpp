#include "engine/net/HttpRequest.h"

#include "engine/base/Routine.h"
#include "engine/net/HttpClient.h"

namespace engine {

HttpRequest HttpRequest::Get(const std::string& address, const HttpLimits& limits) {
    HttpRequest request;
    request._exchange = std::make_shared<HttpExchange>();
    HttpClient::Instance().Get(address, limits, request._exchange);
    return request;
}

HttpRequest::State HttpRequest::Now() const {
    return _exchange->state;
}
const std::string& HttpRequest::Error() const {
    return _exchange->error;
}
const std::string& HttpRequest::Body() const {
    return _exchange->body;
}
size_t HttpRequest::Received() const {
    return _exchange->received;
}

Until HttpRequest::operator co_await() const {
    return Until([request = *this] { return !request.Running(); });
}

}
