#include "engine/device/Http.h"

#include "engine/runtime/Program.h"
#include "tests/WebServer.h"

#include <atomic>
#include <chrono>
#include <dlfcn.h>
#include <gmock/gmock.h>
#include <netdb.h>

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

static std::atomic<bool> isNameServerSilent = true, hasNameServerGivenUp = false;

// What asks name servers, also for libraries. The one that knows "silent.test" says nothing for ten seconds.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* wanted, addrinfo** found) {
    static const auto ask = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    if (!name || std::string_view(name) != "silent.test")
        return ask(name, service, wanted, found);
    for (int i = 0; i < 1000 && isNameServerSilent; i++)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    hasNameServerGivenUp = true;
    return EAI_AGAIN;
}

namespace {

class HttpTest : public testing::Test {
protected:
    HttpTest() {
        server.Get("/table",
                   [](const httplib::Request&, httplib::Response& r) { r.set_content("a,b\n1,2", "text/csv"); });
        server.Get("/empty", [](const httplib::Request&, httplib::Response&) {});
        server.Get("/moved", [](const httplib::Request&, httplib::Response& r) { r.set_redirect("/table"); });
        server.Get("/file",
                   [](const httplib::Request&, httplib::Response& r) { r.set_redirect("file:///etc/hostname"); });
        server.Get("/busy", [](const httplib::Request&, httplib::Response& r) {
            r.status = 503;
            r.set_content("later", "text/plain");
        });
        server.Get("/slow", [](const httplib::Request&, httplib::Response&) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1300));
        });
        server.Get("/huge", [](const httplib::Request&, httplib::Response& r) {
            r.set_content(std::string(20 << 20, 'x'), "text/plain");
        });
        server.Post("/thanks", [](const httplib::Request&, httplib::Response& r) { r.set_redirect("/table"); });
        server.Post("/gone", [](const httplib::Request&, httplib::Response& r) { r.set_redirect("/table", 301); });
        server.Post("/login",
                    [](const httplib::Request&, httplib::Response& r) { r.set_redirect("http://127.0.0.1:1/table"); });
        server.Post("/form", [](const httplib::Request& request, httplib::Response& r) {
            r.set_content(request.get_param_value("event") + "|" + request.get_param_value("hash") + "|" +
                              request.get_header_value("Content-Type"),
                          "text/plain");
        });
        server.Start();
    }

    void StepUntil(const std::function<bool()>& done) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!done() && std::chrono::steady_clock::now() < end) {
            program.Loop().Step(0.01);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(done());
    }

    HttpResponse Ask(const HttpRequest& request) {
        HttpResponse response;
        const auto ask = [](Http& http, HttpRequest asked, HttpResponse& answer) -> Task<> {
            answer = co_await http.Send(std::move(asked));
        };
        const Task<> task = ask(http, request, response);
        EXPECT_FALSE(task.IsDone()) << "the answer must not come within the call";
        StepUntil([&] { return task.IsDone(); });
        return response;
    }

    Program program;
    Http& http = Program::Part<Http>();
    WebServer server;
};

struct Listener : Trackable {
    std::vector<std::string> heard;
    void Hear(const HttpResponse& response) { heard.push_back(response.body); }
};

} // namespace

TEST_F(HttpTest, AnswersComeAsTextOrAsAnErrorInWords) {
    const HttpResponse table = Ask(HttpRequest(server.Address("/table")));
    EXPECT_TRUE(table.IsSuccess());
    EXPECT_EQ(table.status, 200);
    EXPECT_EQ(table.body, "a,b\n1,2");
    EXPECT_TRUE(Ask(HttpRequest(server.Address("/empty"))).IsSuccess());
    EXPECT_EQ(Ask(HttpRequest(server.Address("/moved"))).body, "a,b\n1,2");

    const HttpForm form{{"event", "a=b&c d+ü"}, {"hash", "50%"}};
    EXPECT_EQ(Ask(HttpRequest(server.Address("/form"), 5, form)).body,
              "a=b&c d+ü|50%|application/x-www-form-urlencoded");

    EXPECT_TRUE(Ask(HttpRequest(server.Address("/thanks"), 5, form)).IsSuccess());
    for (const char* const page : {"/gone", "/login"})
        EXPECT_FALSE(Ask(HttpRequest(server.Address(page), 5, form)).IsSuccess()) << "nobody took the fields";

    const HttpResponse busy = Ask(HttpRequest(server.Address("/busy")));
    EXPECT_FALSE(busy.IsSuccess());
    EXPECT_EQ(busy.status, 503);
    EXPECT_THAT(busy.error, HasSubstr("503"));

    for (const std::string& address :
         {server.Address("/file"), server.Address("/huge"), std::string("http://127.0.0.1:1/"),
          std::string("file:///etc/hostname"), std::string("rowdy://unknown"), std::string()}) {
        const HttpResponse failed = Ask(HttpRequest(address));
        EXPECT_FALSE(failed.IsSuccess()) << address;
        EXPECT_TRUE(failed.body.empty()) << address;
    }
}

TEST_F(HttpTest, TimeOutIsWholeSecondsAndNeverNone) {
    EXPECT_FALSE(Ask(HttpRequest(server.Address("/slow"), 0.5f)).IsSuccess());
    EXPECT_TRUE(Ask(HttpRequest(server.Address("/slow"), 3)).IsSuccess());
}

TEST_F(HttpTest, NobodyWaitsForANameServerThatSaysNothing) {
    EXPECT_FALSE(Ask(HttpRequest("http://silent.test/", 1)).IsSuccess());
    EXPECT_FALSE(hasNameServerGivenUp) << "the game stood still until then";
    isNameServerSilent = false;
    StepUntil([] { return hasNameServerGivenUp.load(); });
}

TEST_F(HttpTest, RequestsEndWithTheirTarget) {
    const auto one = Make<Listener>(), other = Make<Listener>();
    for (int i = 0; i < 20; ++i)
        http.Send(HttpRequest(server.Address("/table")), i % 2 ? one.get() : other.get(), &Listener::Hear);
    program.Loop().Step(0.01);
    other->EndLifetime();
    StepUntil([&] { return one->heard.size() == 10; });
    EXPECT_THAT(other->heard, ElementsAre());
}

TEST_F(HttpTest, BuiltInAddressesAnswerLikeAnyOther) {
    const auto service = Make<Listener>();
    http.Answer("rowdy://echo", {service.get(), [](const HttpRequest& request) {
                                     return HttpResponse{.status = 200, .body = request.address};
                                 }});
    EXPECT_EQ(Ask(HttpRequest("rowdy://echo?a=1")).body, "rowdy://echo?a=1");
    service->EndLifetime();
    EXPECT_FALSE(Ask(HttpRequest("rowdy://echo")).IsSuccess());
}
