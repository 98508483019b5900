#include "packages/helpers/Tables/RemoteData.h"

#include "engine/runtime/Program.h"
#include "engine/runtime/ValueTypes.h"
#include "tests/ContentFolder.h"
#include "tests/WebServer.h"

#include <gmock/gmock.h>

using Engine::FrameLoop;
using Korvane::Helpers::RemoteData;
using Korvane::Helpers::Table;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class Prices : public RemoteData {
public:
    Prices() {
        OnDataUpdate.AddListener(this, [this](bool isFetched) { updates.push_back(isFetched); });
        OnDataReady.AddListener(this, [this](bool isFetched) {
            EXPECT_TRUE(IsReady());
            ready.push_back(isFetched);
        });
    }

    Table rows{{"authored"}};
    std::string text;
    std::vector<bool> updates, ready;

    static void Describe(Engine::Description<Prices>& d) { d.Bases<RemoteData>(); }

protected:
    void OnData(const Table& table) override {
        if (table[0][0] == "bad")
            throw std::runtime_error("not these rows");
        rows = table;
    }
    void OnText(const std::string& given) override { text = given; }
};

class RemoteDataTest : public testing::Test {
protected:
    RemoteDataTest() {
        const auto answer = [](const char* content, const char* type) {
            return [=](const httplib::Request&, httplib::Response& response) { response.set_content(content, type); };
        };
        server.Get("/csv", answer("a,b\r\n1\r\n", "text/csv"));
        server.Get("/tsv", answer("a\tb\n1\t2,3", "text/tab-separated-values"));
        server.Get("/bad", answer("bad,rows", "text/csv"));
        server.Get("/text", answer("a,b", "text/csv; charset=utf-8"));
        server.Get("/slow", [](const httplib::Request&, httplib::Response&) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1500));
        });
        server.Start();
    }

    std::shared_ptr<Prices> Make(const std::string& fields) {
        const auto prices = Engine::Make<Prices>();
        prices->SetName("Prices");
        Engine::FromJson(*prices, Engine::Json::Parse(fields), Engine::Form::Authored);
        return prices;
    }
    // Fetches and waits for the answer.
    std::shared_ptr<Prices> Fetch(const std::string& address) {
        const auto prices = Make(R"({"timeout": 1, "dataUrl": ")" + address + "\"}");
        prices->FetchData();
        for (int i = 0; i < 5000 && prices->updates.empty(); ++i) {
            program.Loop().Step(0.001);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return prices;
    }

    Engine::Program program;
    WebServer server;
};

} // namespace

TEST_F(RemoteDataTest, DownloadsTablesByTheirContentType) {
    EXPECT_EQ(Fetch(server.Address("/csv"))->rows, (Table{{"a", "b"}, {"1", ""}}));
    const auto tsv = Fetch(server.Address("/tsv"));
    EXPECT_EQ(tsv->rows, (Table{{"a", "b"}, {"1", "2,3"}}));
    EXPECT_THAT(tsv->ready, ElementsAre(true));

    const auto text = Fetch(server.Address("/text"));
    EXPECT_EQ(text->text, "a,b");
    EXPECT_EQ(text->rows, (Table{{"authored"}}));
}

TEST_F(RemoteDataTest, KeepsItsRowsWhenADownloadFails) {
    const std::pair<std::string, const char*> cases[] = {
        {server.Address("/missing"), "Prices: Request data error: "},
        {server.Address("/slow"), "Prices: Request data error: "},
        {"http://127.0.0.1:1/closed", "Prices: Request data error: "},
        {server.Address("/bad"), "not these rows"},
        {" ", "Prices: Data URL is empty"},
    };
    for (const auto& [address, problem] : cases) {
        const auto prices = Fetch(address);
        EXPECT_EQ(prices->rows, (Table{{"authored"}})) << address;
        EXPECT_THAT(prices->ready, ElementsAre(false)) << address;
        EXPECT_THAT(Engine::Log::Entries().back().text, HasSubstr(problem)) << address;
    }
}

TEST(RemoteData, ReadsItsAuthoredTableWhenItIsLoaded) {
    const ContentFolder content;
    content.Write("Tables/prices.tsv", "bed\t50\nbath\n");
    content.Write("Tables/wrong.tsv", "bad");
    content.Write("Resources/Prices.json", R"({"table": "prices"})");
    content.Write("Resources/Wrong.json", R"({"table": "wrong"})");
    const Engine::Program program(content.Options());
    Engine::Class::Register<Prices>();

    const auto prices = Engine::Assets::Load<Prices>("Prices");
    EXPECT_EQ(prices->rows, (Table{{"bed", "50"}, {"bath", ""}}));
    EXPECT_FALSE(prices->IsReady());
    try {
        Engine::Assets::Load<Prices>("Wrong");
        ADD_FAILURE();
    } catch (const std::exception& failure) {
        EXPECT_THAT(failure.what(), HasSubstr("Tables/wrong.tsv: not these rows"));
    }
}

TEST_F(RemoteDataTest, IsReadyOnceAndUpdatedEachTime) {
    const auto prices = Make("{}");
    EXPECT_FALSE(prices->IsReady());
    prices->Init();
    EXPECT_THAT(prices->ready, ElementsAre(true)) << "at once, without a download";
    prices->Init();
    EXPECT_THAT(prices->updates, ElementsAre(true));
    prices->FetchData();
    EXPECT_THAT(prices->updates, ElementsAre(true, false));
    EXPECT_THAT(prices->ready, ElementsAre(true));

    const auto fetching = Make(R"({"fetchBehaviour": "OnInit", "dataUrl": "http://127.0.0.1:1/closed"})");
    fetching->Init();
    EXPECT_THAT(fetching->ready, IsEmpty());
}
