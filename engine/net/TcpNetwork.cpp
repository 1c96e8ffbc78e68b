#include "engine/net/TcpNetwork.h"

#include <atomic>
#include <chrono>
#include <future>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <thread>
#include <utility>
#include <vector>

#include <asio/executor_work_guard.hpp>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/post.hpp>
#include <asio/steady_timer.hpp>
#include <netinet/tcp.h>
#include <sys/socket.h>

#include "engine/base/Answers.h"
#include "engine/base/Log.h"
#include "engine/net/FrameReader.h"

namespace engine {

using asio::ip::tcp;

struct TcpNetwork::Thread {
    explicit Thread(std::chrono::seconds longestSilence) : longestSilence(longestSilence) {}

    const std::chrono::seconds longestSilence;
    asio::io_context context{1};
    asio::executor_work_guard<asio::io_context::executor_type> work{context.get_executor()};
    std::thread thread{[this] { Run(); }};

    ~Thread() {
        context.stop();
        thread.join();
    }

    void Run() {
        while (!context.stopped()) {
            try {
                context.run();
            } catch (...) {
                Log::CurrentException("the network thread");
            }
        }
    }

    // Runs `call` on the thread and returns when it has ended.
    template <class Call>
    void RunAndWait(Call call) {
        if (std::this_thread::get_id() == thread.get_id()) return call();
        std::promise<void> ended;
        std::future<void> end = ended.get_future();
        asio::post(context, [&call, ended = std::move(ended)]() mutable {
            call();
            ended.set_value();
        });
        end.wait();
    }
};

namespace {

constexpr auto ConnectLimit = std::chrono::seconds(10);
constexpr auto AcceptPause = std::chrono::seconds(1);
constexpr size_t MaxQueued = 16 << 20;
// As many as one system call takes.
constexpr size_t MaxPieces = 64;

// For the options that Asio has no types for.
void SetTcpOption(int handle, int option, int value) {
    setsockopt(handle, IPPROTO_TCP, option, &value, sizeof(value));
}

// The time since the last arrival, be it only an acknowledgement.
std::chrono::milliseconds SilenceOf(int handle) {
    tcp_info info{};
    socklen_t size = sizeof(info);
    getsockopt(handle, IPPROTO_TCP, TCP_INFO, &info, &size);
    return std::chrono::milliseconds(std::min(info.tcpi_last_data_recv, info.tcpi_last_ack_recv));
}

// Empty once nobody wants to hear any more. Only the network thread looks at it.
using Listener = std::shared_ptr<ConnectionListener*>;

tcp::endpoint Numeric(const std::string& address, int port) {
    std::error_code error;
    auto numeric = asio::ip::make_address(address, error);
    if (error || port < 0 || port > 0xffff) throw std::invalid_argument("not a numeric address and a port");
    return {numeric, static_cast<uint16_t>(port)};
}

std::string Name(const Endpoint& endpoint) {
    return endpoint.address + ":" + std::to_string(endpoint.port);
}

// One socket, from its connect to its close.
class TcpChannel : public std::enable_shared_from_this<TcpChannel> {
public:
    TcpChannel(tcp::socket socket, Endpoint peer, const Framing& framing, Listener listener,
               std::chrono::seconds longestSilence)
        : _socket(std::move(socket)),
          _longestSilence(longestSilence),
          _limit(_socket.get_executor()),
          _peer(std::move(peer)),
          _reader(framing),
          _listener(std::move(listener)) {}

    // Any thread may call these.
    const Endpoint& Peer() const { return _peer; }
    void Connect();
    bool Send(std::string_view bytes, std::function<void()> sent);
    void Close();
    bool IsOpen() const { return _open; }

    // These, like all that is private, are for the network thread.
    // From now on the channel takes frames; not when it has been closed meanwhile.
    bool Open();
    // From now on it hands them out.
    void Read();
    // Stops whatever is going on, with its notice.
    void End(const std::string& fault = {});

private:
    enum class Stage { Connecting, Open, Ended };

    struct Piece {
        std::string_view bytes;
        std::function<void()> sent;
    };

    // Keeps the channel until it is called. What `step` throws ends the connection.
    template <class Step>
    auto Handler(Step step) {
        return [self = shared_from_this(), step = std::move(step)](auto... results) {
            try {
                step(results...);
            } catch (...) {
                Log::CurrentException("the connection to " + Name(self->_peer));
                self->End();
            }
        };
    }

    template <class Step>
    void Post(Step step) {
        asio::post(_socket.get_executor(), Handler(std::move(step)));
    }

    void BeginConnect();
    void EndConnect(std::error_code error);
    void EndWhenSilent(std::chrono::milliseconds wait);
    void TellFrames();
    bool SendAlone(std::string_view& bytes);
    void Write();
    bool HasUnsent();
    void GiveBackSent(size_t count);
    void GiveBackUnsent();

    tcp::socket _socket;
    // The system's, while the channel is open.
    int _handle = -1;
    const std::chrono::seconds _longestSilence;
    // Of the connect, then of the other side's silence.
    asio::steady_timer _limit;
    const Endpoint _peer;
    FrameReader _reader;
    Listener _listener;
    Stage _stage = Stage::Connecting;
    // Stepped time waits for the result of a connect.
    std::optional<Answers::Due> _result;

    // On its way into the socket, from `_next` on.
    std::vector<Piece> _sending;
    size_t _next = 0;

    // Whether anything has arrived since SendAlone.
    std::atomic<bool> _heard = true;

    std::mutex _lock;
    // Changes under the lock.
    std::atomic<bool> _open = false;
    bool _closed = false;
    // Waits for the network thread, which needs no call while it is writing.
    std::vector<Piece> _queued;
    size_t _queuedBytes = 0;
    bool _writing = false;
};

void TcpChannel::Connect() {
    _result.emplace();
    Post([this] { BeginConnect(); });
}

bool TcpChannel::Send(std::string_view bytes, std::function<void()> sent) {
    std::unique_lock lock(_lock);
    if (_open && _queuedBytes + bytes.size() > MaxQueued) {
        _open = false;
        Post([this] { End("the other side does not take what is sent"); });
    }
    if (!_open) {
        lock.unlock();
        if (sent) sent();
        return false;
    }
    if (SendAlone(bytes)) {
        lock.unlock();
        if (sent) sent();
        return true;
    }
    _queued.push_back({bytes, std::move(sent)});
    _queuedBytes += bytes.size();
    bool idle = !std::exchange(_writing, true);
    lock.unlock();
    if (idle) Post([this] { Write(); });
    return true;
}

// A request that waits for its reply is sent from the caller's thread, since waking the network thread takes longer.
// What follows before anything arrives is left to that thread, which sends many pieces with one system call. Takes what
// was sent off `bytes`, and is true if that was all. Needs the lock.
//
// The network thread may start a read meanwhile. Two threads may not share Asio's socket, but the system's.
bool TcpChannel::SendAlone(std::string_view& bytes) {
    if (_writing || !_heard.exchange(false)) return false;
    ssize_t count = send(_handle, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    // An error comes up again when the network thread sends the rest.
    if (count > 0) bytes.remove_prefix(static_cast<size_t>(count));
    return bytes.empty();
}

void TcpChannel::Close() {
    {
        std::lock_guard lock(_lock);
        _open = false;
        _closed = true;
    }
    Post([this] { End(); });
}

bool TcpChannel::Open() {
    std::lock_guard lock(_lock);
    if (_closed) return false;
    _open = true;
    _stage = Stage::Open;
    std::error_code ignored;
    _socket.non_blocking(true, ignored);
    _socket.set_option(tcp::no_delay(true), ignored);
    _handle = _socket.native_handle();
    // One that has nothing to say is asked several times whether it is still there.
    auto quiet = static_cast<int>(_longestSilence.count() / 4);
    SetTcpOption(_handle, TCP_KEEPIDLE, quiet);
    SetTcpOption(_handle, TCP_KEEPINTVL, quiet);
    _socket.set_option(tcp::socket::keep_alive(true), ignored);
    // It may answer, and yet take nothing of what is sent.
    SetTcpOption(_handle, TCP_USER_TIMEOUT, std::chrono::milliseconds(_longestSilence).count());
    EndWhenSilent(_longestSilence);
    return true;
}

// The system does so too, but while the round trip is longer than the pause between writes, each of them puts it off.
void TcpChannel::EndWhenSilent(std::chrono::milliseconds wait) {
    _limit.expires_after(wait);
    _limit.async_wait(Handler([this](std::error_code) {
        if (_stage != Stage::Open) return;
        std::chrono::milliseconds left = _longestSilence - SilenceOf(_handle);
        left.count() > 0 ? EndWhenSilent(left) : End("no answer");
    }));
}

void TcpChannel::Read() {
    if (_stage != Stage::Open) return;
    std::span<char> room = _reader.Room();
    _socket.async_read_some(asio::buffer(room.data(), room.size()),
                            Handler([this](std::error_code error, size_t count) {
                                if (error) return End(error == asio::error::eof ? "" : error.message());
                                _reader.Add(count);
                                _heard = true;
                                TellFrames();
                                Read();
                            }));
}

void TcpChannel::End(const std::string& fault) {
    Stage ended = std::exchange(_stage, Stage::Ended);
    if (ended == Stage::Ended) return;
    if (!fault.empty()) Log::Warning("connection to " + Name(_peer) + ": " + fault);
    {
        std::lock_guard lock(_lock);
        _open = false;
        std::error_code ignored;
        _socket.close(ignored);
    }
    _limit.cancel();
    GiveBackUnsent();
    if (*_listener && ended == Stage::Open) (*_listener)->OnClosed();
    if (*_listener && ended == Stage::Connecting) (*_listener)->OnConnected(false);
    _result.reset();
}

void TcpChannel::BeginConnect() {
    if (_stage != Stage::Connecting) return;
    _limit.expires_after(ConnectLimit);
    _limit.async_wait(Handler([this](std::error_code) {
        if (_stage == Stage::Connecting) End("no answer");
    }));
    _socket.async_connect(Numeric(_peer.address, _peer.port),
                          Handler([this](std::error_code error) { EndConnect(error); }));
}

void TcpChannel::EndConnect(std::error_code error) {
    if (_stage != Stage::Connecting) return;
    if (error) return End(error.message());
    if (!Open()) return;
    if (*_listener) (*_listener)->OnConnected(true);
    _result.reset();
    Read();
}

void TcpChannel::TellFrames() {
    while (_stage == Stage::Open) {
        std::string_view frame = _reader.Next();
        if (frame.empty()) return;
        (*_listener)->OnFrame(frame);
    }
}

void TcpChannel::Write() {
    while (_stage == Stage::Open && HasUnsent()) {
        std::vector<asio::const_buffer> pieces;
        for (size_t i = _next; i < _sending.size() && pieces.size() < MaxPieces; ++i) {
            pieces.emplace_back(_sending[i].bytes.data(), _sending[i].bytes.size());
        }
        std::error_code error;
        size_t count = _socket.write_some(pieces, error);
        if (error == asio::error::would_block) {
            _socket.async_wait(tcp::socket::wait_write, Handler([this](std::error_code) { Write(); }));
            return;
        }
        if (error) return End(error.message());
        GiveBackSent(count);
    }
}

bool TcpChannel::HasUnsent() {
    if (_next < _sending.size()) return true;
    _sending.clear();
    _next = 0;
    std::lock_guard lock(_lock);
    _sending.swap(_queued);
    _queuedBytes = 0;
    _writing = !_sending.empty();
    return _writing;
}

void TcpChannel::GiveBackSent(size_t count) {
    while (_next < _sending.size() && count >= _sending[_next].bytes.size()) {
        count -= _sending[_next].bytes.size();
        if (auto sent = std::move(_sending[_next++].sent)) sent();
    }
    if (_next < _sending.size()) _sending[_next].bytes.remove_prefix(count);
}

void TcpChannel::GiveBackUnsent() {
    std::vector<Piece> unsent(std::make_move_iterator(_sending.begin() + _next),
                              std::make_move_iterator(_sending.end()));
    _sending.clear();
    _next = 0;
    {
        std::lock_guard lock(_lock);
        std::move(_queued.begin(), _queued.end(), std::back_inserter(unsent));
        _queued.clear();
    }
    for (Piece& piece : unsent) {
        if (piece.sent) piece.sent();
    }
}

class TcpConnection : public ClientConnection {
public:
    TcpConnection(TcpNetwork::Thread& thread, const Framing& framing, ConnectionListener& listener)
        : _thread(thread), _framing(framing), _listener(std::make_shared<ConnectionListener*>(&listener)) {}
    TcpConnection(TcpNetwork::Thread& thread, std::shared_ptr<TcpChannel> channel, Listener listener)
        : _thread(thread), _listener(std::move(listener)), _channel(std::move(channel)) {}

    ~TcpConnection() override {
        _thread.RunAndWait([this] {
            *_listener = nullptr;
            if (_channel) _channel->End();
        });
    }

    void Connect(const std::string& address, int port) override {
        if (_channel) _channel->Close();
        _channel = std::make_shared<TcpChannel>(tcp::socket(_thread.context), Endpoint{address, port}, _framing,
                                                _listener, _thread.longestSilence);
        _channel->Connect();
    }

    bool Send(std::string_view bytes, std::function<void()> sent) override {
        if (_channel) return _channel->Send(bytes, std::move(sent));
        if (sent) sent();
        return false;
    }

    void Close() override {
        if (_channel) _channel->Close();
    }

    bool IsConnected() const override { return _channel && _channel->IsOpen(); }
    Endpoint Peer() const override { return _channel ? _channel->Peer() : Endpoint(); }

private:
    TcpNetwork::Thread& _thread;
    Framing _framing;
    Listener _listener;
    std::shared_ptr<TcpChannel> _channel;
};

class TcpServer : public Server {
public:
    TcpServer(TcpNetwork::Thread& thread, const tcp::endpoint& endpoint, const Framing& framing, Accept accept)
        : _door(std::make_shared<Door>(thread, endpoint, framing, std::move(accept))),
          _port(_door->acceptor.local_endpoint().port()) {
        _door->Wait();
    }

    ~TcpServer() override {
        _door->thread.RunAndWait([this] { _door->acceptor.close(); });
    }

    int Port() const override { return _port; }

private:
    // Stays until the network thread has heard that it is closed.
    struct Door : std::enable_shared_from_this<Door> {
        Door(TcpNetwork::Thread& thread, const tcp::endpoint& endpoint, const Framing& framing, Accept accept)
            : thread(thread),
              acceptor(thread.context, endpoint),
              pause(thread.context),
              framing(framing),
              accept(std::move(accept)) {}

        void Wait() {
            acceptor.async_accept([self = shared_from_this()](std::error_code error, tcp::socket socket) {
                if (!self->acceptor.is_open()) return;
                if (error) return self->Rest(error);
                self->Wait();
                self->Welcome(std::move(socket));
            });
        }

        void Welcome(tcp::socket socket) {
            std::error_code gone;
            tcp::endpoint remote = socket.remote_endpoint(gone);
            Endpoint peer{remote.address().to_string(), remote.port()};
            auto listener = std::make_shared<ConnectionListener*>(nullptr);
            auto channel =
                std::make_shared<TcpChannel>(std::move(socket), peer, framing, listener, thread.longestSilence);
            channel->Open();
            *listener = accept(std::make_unique<TcpConnection>(thread, channel, listener));
            if (!*listener) return channel->End();
            channel->Read();
        }

        // The machine is out of something, sockets most likely.
        void Rest(std::error_code error) {
            Log::Warning("cannot accept a connection: " + error.message());
            pause.expires_after(AcceptPause);
            pause.async_wait([self = shared_from_this()](std::error_code) {
                if (self->acceptor.is_open()) self->Wait();
            });
        }

        TcpNetwork::Thread& thread;
        tcp::acceptor acceptor;
        asio::steady_timer pause;
        Framing framing;
        Accept accept;
    };

    std::shared_ptr<Door> _door;
    int _port;
};

}

TcpNetwork::TcpNetwork(std::chrono::seconds longestSilence) : _thread(std::make_unique<Thread>(longestSilence)) {}
TcpNetwork::~TcpNetwork() = default;

std::unique_ptr<ClientConnection> TcpNetwork::NewClient(const Framing& framing, ConnectionListener& listener) {
    return std::make_unique<TcpConnection>(*_thread, framing, listener);
}

std::unique_ptr<Server> TcpNetwork::Listen(const std::string& address, int port, const Framing& framing,
                                           Server::Accept accept) {
    try {
        return std::make_unique<TcpServer>(*_thread, Numeric(address, port), framing, std::move(accept));
    } catch (const std::exception& failure) {
        Log::Error("cannot listen on " + Name({address, port}) + ": " + failure.what());
        return nullptr;
    }
}

}
