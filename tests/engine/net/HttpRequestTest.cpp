#include <map>
#include <vector>

#include "engine/base/Routine.h"
#include "engine/net/HttpClient.h"
#include "engine/net/TcpNetwork.h"
#include "tests/engine/net/ConnectionEnds.h"

using namespace engine;

namespace {

// Answers requests with the bytes that stand under their path, others never.
class WebServer {
public:
    explicit WebServer(std::map<std::string, std::string> answers) : _answers(std::move(answers)) {}

    std::string Address(const std::string& path) const {
        return "http://127.0.0.1:" + std::to_string(_server->Port()) + path;
    }

private:
    struct Visitor : ConnectionListener {
        void OnConnected(bool) override {}
        void OnClosed() override {}
        void OnFrame(std::string_view byte) override {
            request += byte;
            if (!request.ends_with("\r\n\r\n")) return;
            size_t path = request.find(' ') + 1;
            auto answer = answers->find(request.substr(path, request.find(' ', path) - path));
            request.clear();
            if (answer == answers->end()) return;
            connection->Send(answer->second);
            if (answer->first == "/cut") connection->Close();
        }

        const std::map<std::string, std::string>* answers;
        std::string request;
        std::unique_ptr<Connection> connection;
    };

    static constexpr Framing Bytes = {.headerSize = 1, .bodyLength = [](std::string_view) -> int64_t { return 0; }};

    const std::map<std::string, std::string> _answers;
    TcpNetwork _network;
    std::vector<std::unique_ptr<Visitor>> _visitors;
    std::unique_ptr<Server> _server =
        _network.Listen("127.0.0.1", 0, Bytes, [this](std::unique_ptr<Connection> connection) {
            Visitor& visitor = *_visitors.emplace_back(std::make_unique<Visitor>());
            visitor.answers = &_answers;
            visitor.connection = std::move(connection);
            return &visitor;
        });
};

std::string Page(const std::string& status, const std::string& body, size_t length) {
    return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(length) + "\r\n\r\n" + body;
}
std::string Page(const std::string& status, const std::string& body) {
    return Page(status, body, body.size());
}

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
    run.Step();
    for (size_t i = 0; i < requests.size(); ++i) {
        SCOPED_TRACE(cases[i].address);
        EXPECT_EQ(requests[i].Now(), cases[i].state) << requests[i].Error();
        EXPECT_TRUE(requests[i].Error().ends_with(cases[i].errorEnd)) << requests[i].Error();
        EXPECT_EQ(requests[i].Error().empty(), cases[i].state == Done);
        EXPECT_TRUE(requests[i].Body() == cases[i].body);
        EXPECT_EQ(requests[i].Received(), cases[i].body.size());
    }
}

TEST(HttpRequestTest, ARoutineWaitsForItAndDroppingItGivesItUp) {
    WebServer server({{"/page", Page("200 OK", "text")}});
    HttpClient client;
    SteppedRun run;
    static constexpr auto read = [](HttpRequest request, std::string& text) -> Routine {
        co_await request;
        text = request.Body();
    };
    std::string text;
    std::string never;
    Routines::Start(read(HttpRequest::Get(server.Address("/page")), text));
    RoutineHandle waiting = Routines::Start(read(HttpRequest::Get(server.Address("/never")), never));
    waiting.Stop();
    auto start = std::chrono::steady_clock::now();
    run.Step();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
    EXPECT_EQ(text, "text");
}
