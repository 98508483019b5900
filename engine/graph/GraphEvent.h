// Events that graphs hear, known to them by the names of their classes and ports:
//
//     struct EventUnitCome : GraphEvent<EventUnitCome, UnitView*, SceneObject*> {
//         static constexpr const char *Arg1Name = "unit", *Arg2Name = "place";
//     };
//     EventUnitCome::Trigger(unit, place);
//
// Every graph that names the event hears it; one that cares for its own unit only writes "own" before the name.
#pragma once

#include "engine/graph/GraphType.h"
#include "engine/runtime/Event.h"
#include "engine/runtime/Program.h"

namespace Engine {

// What was told, for as long as somebody thinks about it.
using GraphNews = std::shared_ptr<const GraphList>;

// An event as graphs see it.
struct GraphChannel : Trackable {
    struct Port {
        std::string key;
        const GraphType* type;
    };
    std::string name; // with its namespace
    std::vector<Port> ports;
    Event<GraphNews> OnNews;
};

template <class TEvent, class... TArgs>
class GraphEvent {
public:
    static void Trigger(TArgs... args) {
        auto news = std::make_shared<GraphList>();
        news->reserve(sizeof...(TArgs));
        (news->push_back(GraphForm<TArgs>::To(args)), ...);
        Channel().OnNews(std::move(news));
    }

    // The one of the running program.
    static GraphChannel& Channel() { return Program::Part<OwnChannel>(); }

private:
    struct OwnChannel : GraphChannel {
        OwnChannel() {
            name = Class::NameOf(typeid(TEvent));
            const GraphType* const types[] = {&GraphType::Of<TArgs>()...};
            for (size_t i = 0; i < sizeof...(TArgs); i++)
                ports.push_back({Key(i), types[i]});
        }
        static const char* Key(size_t port) {
            if constexpr (sizeof...(TArgs) > 2)
                if (port == 2)
                    return TEvent::Arg3Name;
            if constexpr (sizeof...(TArgs) > 1)
                if (port == 1)
                    return TEvent::Arg2Name;
            return TEvent::Arg1Name;
        }
    };
};

} // namespace Engine
