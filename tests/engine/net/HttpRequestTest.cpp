/*
 * Checks HttpRequest against a local web server: results and errors, waiting in a routine, giving
 * up, slow name lookups, queued requests and posted forms. Requests are started while an
 * HttpClient and a SteppedRun exist, and their results are read after a single step. Paths that
 * the server does not know get no answer at all, which the tests use for requests that hang. The
 * system's name lookup is replaced for the whole program, and two semaphores let a test hold it
 * up.
 */
#include <chrono>
#include <semaphore>
#include <vector>

#include <gtest/gtest.h>
#include <netdb.h>

#include "engine/base/Routine.h"
#include "engine/net/HttpClient.h"
#include "engine/object/ObjectRun.h"
#include "tests/engine/net/WebServer.h"

using namespace engine;

namespace {

// Released by each lookup as it begins, so that a test can wait until one is really under way.
std::counting_semaphore<> namesAsked(0);
std::counting_semaphore<> namesAnswered(0);

}

// Replaces the system's: a name does not resolve before the test says so.
extern "C" int getaddrinfo(const char*, const char*, const addrinfo*, addrinfo**) {
    namesAsked.release();
    // The wait ends by itself, so a missing release cannot hang the program. Ten seconds are more
    // than the five that the test allows, so a client that waited for a lookup would be noticed.
    namesAnswered.try_acquire_for(std::chrono::seconds(10));
    return EAI_AGAIN;
}

TEST(HttpRequestTest, TellsAnswersFromErrors) {
    using enum HttpRequest::State;
    const std::string movie(10 << 20, 'm');
    WebServer server({{"/version?revision=7", Page("200 OK", "{}")},
                      {"/movie", Page("200 OK", movie)},
                      {"/moved", "HTTP/1.1 302 Found\r\nLocation: /movie\r\nContent-Length: 0\r\n\r\n"},
                      {"/missing", Page("404 No Such Page", "sorry")},
                      {"/broken", Page("500 Internal Server Error", "{\"success\":false}")},
                      {"/cut", Page("200 OK", "half", 8)},
                      {"/nonsense", "what?\r\n\r\n"}});
    HttpClient client;
    SteppedRun run;
    struct {
        std::string address;
        HttpRequest::State state;
        // Only the end of the error is compared, so an empty text accepts any. For "/missing" the
        // error must say "404 Not Found" although the server wrote "No Such Page": the words
        // follow from the status code.
        std::string errorEnd;
        std::string body;
        HttpLimits limits = {};
    } cases[] = {
        {server.Address("/version?revision=7"), Done, "", "{}"},
        {server.Address("/movie"), Done, "", movie},
        {server.Address("/moved"), Done, "", movie},
        {server.Address("/missing"), HttpError, "404 Not Found", "sorry"},
        {server.Address("/broken"), HttpError, "500", "{\"success\":false}"},
        {server.Address("/cut"), ConnectionError, "", "half"},
        {server.Address("/never"), ConnectionError, "timed out", "", {.silence = 0.2}},
        {server.Address("/movie"), ConnectionError, "the answer is too long", "", {.bodySize = 100}},
        {"http://127.0.0.1:1/", ConnectionError, "", ""},
        {"file:///etc/passwd", ConnectionError, "", ""},
        {"", ConnectionError, "", ""},
    };
    std::vector<HttpRequest> requests;
    for (auto& expected : cases) requests.push_back(HttpRequest::Get(expected.address, expected.limits));
    for (auto& request : requests) EXPECT_TRUE(request.Running());
    // One step must be enough for all requests, even for the one that times out after 0.2 seconds,
    // so the frame has to wait for those still running.
    run.Step();
    for (size_t i = 0; i < requests.size(); ++i) {
        SCOPED_TRACE(cases[i].address);
        EXPECT_EQ(requests[i].Now(), cases[i].state) << requests[i].Error();
        EXPECT_TRUE(requests[i].Error().ends_with(cases[i].errorEnd)) << requests[i].Error();
        EXPECT_EQ(requests[i].Error().empty(), cases[i].state == Done);
        // Compared inside EXPECT_TRUE, since EXPECT_EQ would print a body of ten megabytes on
        // failure.
        EXPECT_TRUE(requests[i].Body() == cases[i].body);
        EXPECT_EQ(requests[i].Received(), cases[i].body.size());
    }
}

TEST(HttpRequestTest, ARoutineWaitsForItAndDroppingItGivesItUp) {
    WebServer server({{"/page", Page("200 OK", "text")}});
    HttpClient client;
    SteppedRun run;
    // The routine holds the request by value, so the request lives as long as the routine does.
    // The text is a reference and must outlive it.
    static constexpr auto read = [](HttpRequest request, std::string& text) -> Routine {
        co_await request;
        text = request.Body();
    };
    std::string text;
    std::string never;
    Routines::Start(read(HttpRequest::Get(server.Address("/page")), text));
    RoutineHandle waiting = Routines::Start(read(HttpRequest::Get(server.Address("/never")), never));
    // Stopping the routine drops the only request for "/never". If it still counted as running,
    // the step below would wait for an answer that never comes.
    waiting.Stop();
    auto start = std::chrono::steady_clock::now();
    run.Step();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
    EXPECT_EQ(text, "text");
}

TEST(HttpRequestTest, ANameThatDoesNotResolveHoldsUpNothing) {
    WebServer server({{"/page", Page("200 OK", "text")}});
    // Taken outside the block, so that destroying the run and the client counts as well.
    auto start = std::chrono::steady_clock::now();
    {
        HttpClient client;
        SteppedRun run;
        // The result is dropped at once, while its lookup goes on; the page requested next must
        // not wait for it.
        HttpRequest::Get("http://dropped.test/");
        namesAsked.acquire();
        HttpRequest page = HttpRequest::Get(server.Address("/page"));
        run.Step();
        EXPECT_EQ(page.Body(), "text") << page.Error();
        HttpRequest last = HttpRequest::Get("http://pending.test/");
        // The second lookup is now under way, so the client is destroyed in the middle of it.
        namesAsked.acquire();
    }
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
    // Lets both lookups return now instead of waiting out their ten seconds.
    namesAnswered.release(2);
}

TEST(HttpRequestTest, WaitingForItsTurnIsNoSilence) {
    WebServer server({{"/page", Page("200 OK", "text")}});
    HttpClient client;
    SteppedRun run;
    std::vector<HttpRequest> busy;
    // None of these is answered, and each gives up after 0.1 seconds. If the last request has to
    // queue behind them, that time must not count against its own 0.1 seconds.
    for (int i = 0; i < 32; ++i) busy.push_back(HttpRequest::Get(server.Address("/never"), {.silence = 0.1}));
    HttpRequest last = HttpRequest::Get(server.Address("/page"), {.silence = 0.1});
    run.Step();
    EXPECT_EQ(last.Body(), "text") << last.Error();
}

TEST(HttpRequestTest, AFormArrivesWhateverItsTextsHold) {
    WebServer server({{"/log", Page("200 OK", "kept")}, {"/page", Page("200 OK", "text")}});
    HttpClient client;
    SteppedRun run;
    // The second text is a line break and a zero byte; its length is given because the zero would
    // otherwise end it.
    HttpRequest request = HttpRequest::Post(
        server.Address("/log"), {{"entry.1", "a+b = 100% & more"}, {"이름", std::string("\n\0", 2)}, {"none", ""}});
    run.Step();
    EXPECT_EQ(request.Body(), "kept") << request.Error();
    // The connection is used again.
    HttpRequest next = HttpRequest::Get(server.Address("/page"));
    run.Step();
    EXPECT_EQ(next.Body(), "text") << next.Error();
    // Names are escaped like texts, byte by byte in UTF-8, and a space becomes %20, so a plus sign
    // can only be %2B. An empty text keeps its name and its equals sign. The second request posted
    // no form, so its path stands alone.
    EXPECT_EQ(server.TakeAsked(),
              (std::vector<std::string>{
                  "/log entry.1=a%2Bb%20%3D%20100%25%20%26%20more&%EC%9D%B4%EB%A6%84=%0A%00&none=", "/page"}));
}
