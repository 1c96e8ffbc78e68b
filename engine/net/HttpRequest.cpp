/*
 * Creates requests and reads their shared state, while HttpClient does the work. Get and Post both
 * go through Send, which makes the one exchange that all copies of a request share.
 */
#include "engine/net/HttpRequest.h"

#include <cctype>

#include "engine/base/Routine.h"
#include "engine/net/HttpClient.h"

namespace engine {

HttpRequest HttpRequest::Get(const std::string& address, const HttpLimits& limits) {
    return Send(address, nullptr, limits);
}

HttpRequest HttpRequest::Post(const std::string& address, const Fields& fields, const HttpLimits& limits) {
    std::string form;
    for (auto& [name, value] : fields) {
        if (!form.empty()) form += '&';
        // The fields a = "1 2" and b = "&" become "a=1%202&b=%26".
        form += Escape(name) + '=' + Escape(value);
    }
    return Send(address, &form, limits);
}

HttpRequest HttpRequest::Send(const std::string& address, const std::string* form, const HttpLimits& limits) {
    HttpRequest request;
    request._exchange = std::make_shared<HttpExchange>();
    // The client keeps only a weak reference, so `request` must already hold the exchange here.
    HttpClient::Instance().Send(address, form, limits, request._exchange);
    return request;
}

std::string HttpRequest::Escape(std::string_view text) {
    constexpr std::string_view Plain = "-._~";
    constexpr std::string_view Digits = "0123456789ABCDEF";
    std::string escaped;
    for (char letter : text) {
        // A plain char may be negative, which isalnum does not accept and which would give a wrong
        // index into Digits. The byte 0xC3 becomes "%C3".
        auto byte = static_cast<unsigned char>(letter);
        bool isPlain = (byte < 0x80 && std::isalnum(byte)) || Plain.find(letter) != Plain.npos;
        if (isPlain) {
            escaped += letter;
        } else {
            escaped.append(1, '%').append(1, Digits[byte >> 4]).append(1, Digits[byte & 15]);
        }
    }
    return escaped;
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
    // The captured copy keeps the request from being cancelled while a routine awaits it.
    return Until([request = *this] { return !request.Running(); });
}

}
