#pragma once
#include <httplib.h>

#include <string>
#include <thread>

// A web server for tests, on this machine. Set it up, and then call Start.
template <class Server = httplib::Server> class WebServer : public Server {
public:
    using Server::Server;
    ~WebServer() { Stop(); }
    void Start() {
        this->set_keep_alive_max_count(1); // otherwise it waits at its end until all clients have closed their connections
        mPort = this->bind_to_any_port("127.0.0.1");
        mThread = std::thread([this] { this->listen_after_bind(); });
        while (!this->is_running())
            std::this_thread::yield();
    }
    void Stop() {
        if (mThread.joinable()) {
            this->stop();
            mThread.join();
        }
    }
    int Port() const { return mPort; }
    std::string Url(const std::string& path, const std::string& scheme = "http") const {
        return scheme + "://127.0.0.1:" + std::to_string(mPort) + path;
    }

private:
    int mPort = 0;
    std::thread mThread;
};
