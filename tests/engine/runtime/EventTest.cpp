#include "engine/runtime/Event.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::ElementsAre;

namespace {

struct Hearer : Trackable {
    std::vector<int> heard;
    void Hear(int value) { heard.push_back(value); }
};

TEST(Event, CallsListenersInOrderUntilTheyAreRemovedOrDie) {
    Event<int> event;
    std::vector<int> order;
    Hearer method;
    auto lambda = Make<Trackable>();
    event.AddListener(&method, &Hearer::Hear);
    event.AddListener(lambda.get(), [&](int value) { order.push_back(value); });
    event.AddBaseListener(&method, [&] { order.push_back(-1); });
    event(1);
    event.RemoveListener(&method, &Hearer::Hear);
    event(2);
    lambda.reset();
    event(3);
    EXPECT_THAT(method.heard, ElementsAre(1));
    EXPECT_THAT(order, ElementsAre(1, -1, 2, -1, -1));
}

} // namespace
