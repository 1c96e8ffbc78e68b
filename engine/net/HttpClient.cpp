/*
 * Performs HTTP transfers with libcurl's multi interface on a single thread. Send builds a
 * Transfer on the caller's thread and queues it under a lock; the thread then starts it, collects
 * its body and posts the outcome through Answers, which fills in the exchange. A Transfer refers
 * to its exchange only weakly, so that dropping the last request cancels it. Whatever the sleeping
 * thread has to notice at once is followed by curl_multi_wakeup.
 */
#include "engine/net/HttpClient.h"

#include <algorithm>
#include <chrono>
#include <deque>
#include <mutex>
#include <string_view>
#include <thread>
#include <utility>
#include <vector>

#include <curl/curl.h>

#include "engine/base/Answers.h"

namespace engine {
namespace {

using SteadyClock = std::chrono::steady_clock;

constexpr auto LongestSleep = std::chrono::minutes(1);
constexpr long MaxRedirects = 5;
// More at once only share the same line.
constexpr size_t MaxRunning = 16;
constexpr long FirstErrorStatus = 400;
constexpr long NotFound = 404;

// One request on its way, or waiting for its turn. Once it has begun it belongs to the client's thread.
class Transfer {
public:
    Transfer(const std::string& address, const std::string* form, const HttpLimits& limits,
             const std::shared_ptr<HttpExchange>& exchange)
        : _limits(limits), _exchange(exchange) {
        curl_easy_setopt(_handle, CURLOPT_URL, address.c_str());
        if (form) {
            // The size comes first, because curl copies that many bytes when it is given the data.
            // The copy is needed as the caller's form is gone before the transfer begins.
            curl_easy_setopt(_handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(form->size()));
            curl_easy_setopt(_handle, CURLOPT_COPYPOSTFIELDS, form->data());
        }
        // Other schemes that curl knows, such as file, make the transfer fail.
        curl_easy_setopt(_handle, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(_handle, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(_handle, CURLOPT_MAXREDIRS, MaxRedirects);
        curl_easy_setopt(_handle, CURLOPT_NOSIGNAL, 1L);
        // What is given up does not wait for the resolver, which may take many seconds.
        curl_easy_setopt(_handle, CURLOPT_QUICK_EXIT, 1L);
        // Whoever plays reaches the servers directly, whatever the environment says of proxies.
        curl_easy_setopt(_handle, CURLOPT_PROXY, "");
        curl_easy_setopt(_handle, CURLOPT_ERRORBUFFER, _fault);
        curl_easy_setopt(_handle, CURLOPT_PRIVATE, this);
        curl_easy_setopt(_handle, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(_handle, CURLOPT_WRITEFUNCTION, &Transfer::Write);
    }
    ~Transfer() {
        // A transfer that never began has no multi handle; curl then just returns an error. One
        // that is running must be removed before its cleanup.
        curl_multi_remove_handle(_multi, _handle);
        curl_easy_cleanup(_handle);
    }
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    void Begin(CURLM* multi) {
        _multi = multi;
        // Silence counts from here, so time spent in the queue does not use it up.
        _lastSign = SteadyClock::now();
        curl_multi_add_handle(multi, _handle);
    }

    void End(CURLcode result) {
        long status = 0;
        curl_easy_getinfo(_handle, CURLINFO_RESPONSE_CODE, &status);
        // This is how curl reports that Take refused bytes. Its other reason, an expired exchange,
        // needs no text of its own, since nobody will read it.
        if (result == CURLE_WRITE_ERROR) {
            Answer(HttpRequest::State::ConnectionError, "the answer is too long");
        } else if (result != CURLE_OK) {
            Answer(HttpRequest::State::ConnectionError, *_fault ? _fault : curl_easy_strerror(result));
        } else if (status >= FirstErrorStatus) {
            Answer(HttpRequest::State::HttpError,
                   "HTTP error " + std::to_string(status) + (status == NotFound ? " Not Found" : ""));
        } else {
            Answer(HttpRequest::State::Done, "");
        }
    }

    // Also true when nobody waits for it any more.
    bool HasEnded() {
        if (!_ended && SteadyClock::now() >= Deadline()) Answer(HttpRequest::State::ConnectionError, "timed out");
        return _ended || _exchange.expired();
    }

    SteadyClock::time_point Deadline() const {
        std::chrono::duration<double> silence(_limits.silence);
        return _lastSign + std::chrono::duration_cast<SteadyClock::duration>(silence);
    }

private:
    // curl passes 1 as the size, so `count` is the number of bytes. Returning fewer than that
    // aborts the transfer.
    static size_t Write(char* bytes, size_t, size_t count, void* transfer) {
        return static_cast<Transfer*>(transfer)->Take({bytes, count}) ? count : 0;
    }

    bool Take(std::string_view bytes) {
        auto exchange = _exchange.lock();
        // Written as a subtraction, which cannot wrap because `_body` never exceeds the limit.
        // With a limit of 10 and 8 bytes held, 3 more are refused as 3 > 2.
        if (!exchange || bytes.size() > _limits.bodySize - _body.size()) return false;
        _body += bytes;
        exchange->received = _body.size();
        _lastSign = SteadyClock::now();
        return true;
    }

    void Answer(HttpRequest::State state, const std::string& error) {
        _ended = true;
        auto body = std::make_shared<std::string>(std::move(_body));
        // Captures the exchange weakly, so an answer under way does not keep a dropped request
        // alive. The body is behind a shared pointer, so copying the closure does not copy it.
        Answers::Post([exchange = _exchange, state, error, body] {
            auto asked = exchange.lock();
            if (!asked) return;
            asked->state = state;
            asked->error = error;
            asked->body = std::move(*body);
        });
    }

    CURL* _handle = curl_easy_init();
    CURLM* _multi = nullptr;
    HttpLimits _limits;
    std::weak_ptr<HttpExchange> _exchange;
    Answers::Due _due;
    SteadyClock::time_point _lastSign;
    std::string _body;
    char _fault[CURL_ERROR_SIZE] = "";
    bool _ended = false;
};

}

struct HttpClient::Thread {
    ~Thread() {
        // The order matters: the wakeup cuts short a sleep of up to a minute, the join ends the
        // thread's use of the transfers, and these must leave the multi handle before it is
        // cleaned up.
        stopping = true;
        curl_multi_wakeup(multi);
        thread.join();
        running.clear();
        asked.clear();
        curl_multi_cleanup(multi);
    }

    void Run() {
        while (!stopping) {
            int count = 0;
            curl_multi_perform(multi, &count);
            // Ending comes before beginning, so that freed places are filled in the same round. A
            // wakeup that comes before the poll makes the poll return at once, so a request queued
            // in between does not wait.
            EndAnswered();
            BeginAsked();
            curl_multi_poll(multi, nullptr, 0, MillisecondsToSleep(), nullptr);
        }
    }

    void BeginAsked() {
        std::lock_guard guard(lock);
        while (!asked.empty() && running.size() < MaxRunning) {
            running.push_back(std::move(asked.front()));
            running.back()->Begin(multi);
            asked.pop_front();
        }
    }

    void EndAnswered() {
        int left = 0;
        while (CURLMsg* message = curl_multi_info_read(multi, &left)) {
            Transfer* transfer = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            transfer->End(message->data.result);
        }
        // Results were taken in above, so one that has just come in wins over a timeout. Erasing a
        // transfer also takes it off the multi handle, which is what stops a cancelled one.
        std::erase_if(running, [](auto& transfer) { return transfer->HasEnded(); });
    }

    int MillisecondsToSleep() const {
        auto now = SteadyClock::now();
        auto end = now + LongestSleep;
        for (auto& transfer : running) end = std::min(end, transfer->Deadline());
        // Rounded up, as 0.4 ms rounded down to 0 would keep the loop spinning until the deadline.
        return static_cast<int>(std::chrono::ceil<std::chrono::milliseconds>(end - now).count());
    }

    CURLM* const multi = curl_multi_init();
    std::atomic<bool> stopping = false;
    std::vector<std::unique_ptr<Transfer>> running;
    std::mutex lock;
    std::deque<std::unique_ptr<Transfer>> asked;
    // Declared last, since Run uses the other members as soon as the thread starts.
    std::thread thread{[this] { Run(); }};
};

HttpExchange::~HttpExchange() {
    // The thread finds the exchange expired when it wakes, instead of at the next deadline. A
    // request may outlive the client, and then there is nothing to wake.
    if (HttpClient* client = HttpClient::Existing()) curl_multi_wakeup(client->_thread->multi);
}

HttpClient::HttpClient() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    _thread = std::make_unique<Thread>();
}
HttpClient::~HttpClient() = default;

void HttpClient::Send(const std::string& address, const std::string* form, const HttpLimits& limits,
                      const std::shared_ptr<HttpExchange>& exchange) {
    auto transfer = std::make_unique<Transfer>(address, form, limits, exchange);
    {
        std::lock_guard guard(_thread->lock);
        _thread->asked.push_back(std::move(transfer));
    }
    curl_multi_wakeup(_thread->multi);
}

}
