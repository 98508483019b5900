// A web server of its own for a test, on this computer. Say what it answers, then Start it.
#pragma once

#include <httplib.h>
#include <string>
#include <thread>

class WebServer : public httplib::Server {
public:
    ~WebServer() override {
        stop();
        if (thread.joinable())
            thread.join();
    }

    void Start() {
        set_keep_alive_max_count(1);
        port = bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { listen_after_bind(); });
        while (!is_running())
            std::this_thread::yield();
    }
    std::string Address(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

private:
    std::thread thread;
    int port = 0;
};
