#include "engine/graph/GraphMachine.h"

#include "engine/graph/GraphReader.h"
#include "engine/runtime/Numbers.h"

#include <algorithm>

namespace Engine {

// Who answers himself more often than that within one event would never end.
static constexpr int MostAnswers = 100;

void GraphStarts::Load(const Json& json) {
    if (!graph)
        throw std::invalid_argument("the graph must stand in front of it");
    written = json;
    const auto& variables = graph->Plan().variables;
    EachMember(json, [&](const std::string& name, const Json& value) {
        const auto variable = std::ranges::find(variables, name, &GraphPlan::Variable::name);
        if (variable == variables.end())
            throw std::invalid_argument(graph->Name() + " has no such variable");
        values.emplace_back(variable - variables.begin(), GraphReader::ReadValue(value, variable->type));
    });
}

void GraphMachine::OnStart() {
    if (!graph)
        return;
    const GraphPlan& plan = graph->Plan();
    state.Begin(plan, Object());
    for (const auto& [variable, value] : with.values)
        state.variables[variable] = value;
    for (size_t i = 0; i < plan.answers.size(); i++)
        if (GraphChannel* const channel = plan.answers[i].channel)
            channel->OnNews.AddListener(this, [this, i](const GraphNews& news) { Hear(i, news); });
    isStarted = true;
    HearStart();
}

void GraphMachine::OnEnable() {
    if (isStarted)
        HearStart();
}

void GraphMachine::OnDisable() {
    waits.clear();
    heard.clear();
    isCutShort = true;
}

void GraphMachine::OnFrame() {
    if (waits.empty())
        return;
    const double now = FrameLoop::Current().Now(Clock::Scaled);
    // Each thought may end the waits of the others.
    while (!waits.empty()) {
        const auto next = std::ranges::min_element(waits, {}, &Waiting::due);
        if (next->due >= now)
            return;
        heard.push_back(std::move(next->thought));
        waits.erase(next);
        ThinkAll();
    }
}

void GraphMachine::HearStart() {
    const auto& answers = graph->Plan().answers;
    for (size_t i = 0; i < answers.size(); i++)
        if (!answers[i].channel)
            Hear(i, nullptr);
}

void GraphMachine::Hear(size_t answer, const GraphNews& news) {
    const GraphPlan::Answer& own = graph->Plan().answers[answer];
    if (own.isOwn && news->front().Object() != &Object())
        return;
    // Destroyed objects hear events until the frame ends.
    if (!IsActive() || Object().IsDestroyed())
        return;
    Thought& thought = heard.emplace_back();
    thought.step = own.step;
    thought.answer = uint16_t(answer);
    thought.news = news;
    if (!isThinking)
        ThinkAll();
}

void GraphMachine::ThinkAll() {
    isThinking = true;
    for (int answers = 0; !heard.empty(); answers++) {
        if (answers > MostAnswers) {
            Log::Error(Object().name + " answers himself without end. " + graph->Name() + ":\n" + Story());
            heard.clear();
            break;
        }
        Thought thought = std::move(heard.front());
        heard.erase(heard.begin());
        Think(thought);
    }
    isThinking = false;
    state.news = nullptr;
}

void GraphMachine::Think(Thought& thought) {
    const GraphPlan& plan = graph->Plan();
    isCutShort = false;
    state.news = thought.news;
    for (bool goesOn = true; goesOn && !isCutShort && !Object().IsDestroyed();) {
        const GraphStep& step = plan.steps[thought.step++];
        try {
            goesOn = Take(step, thought);
        } catch (...) {
            Log::Exception(std::current_exception(),
                           graph->Name() + ": " + plan.PlaceOf(step) + ", " + Object().name + ": " + step.text);
            Note(step, thought, Outcome::Failed);
            goesOn = Return(thought);
        }
    }
}

bool GraphMachine::Take(const GraphStep& step, Thought& thought) {
    switch (step.kind) {
    case GraphStep::Kind::If:
        if (!state.Holds(step.value)) {
            thought.step = step.target;
            thought.skipped++;
        }
        return true;
    case GraphStep::Kind::Set: {
        GraphValue room;
        state.variables[step.target] = state.Get(step.value, room);
        Note(step, thought, Outcome::Done);
        return true;
    }
    case GraphStep::Kind::Do: {
        const GraphMember& member = *step.value.member;
        GraphValue room;
        const bool isTrue = state.Get(step.value, room).IsTrue();
        if (!member.isVerb) {
            Note(step, thought, Outcome::Done);
            return true;
        }
        const bool begins = isTrue || member.AlwaysBegins();
        Note(step, thought, begins ? Outcome::Began : Outcome::FoundNothing);
        if (begins)
            waits.clear();
        return !begins;
    }
    case GraphStep::Kind::Wait:
        Wait(step, thought);
        return false;
    case GraphStep::Kind::Try:
        if (step.comesBack)
            thought.returns.push_back(thought.step);
        thought.step = step.target;
        return true;
    case GraphStep::Kind::Return:
        return Return(thought);
    case GraphStep::Kind::Stop:
        Note(step, thought, Outcome::Stopped);
        return false;
    }
    return false;
}

bool GraphMachine::Return(Thought& thought) {
    if (thought.returns.empty())
        return false;
    thought.step = thought.returns.back();
    thought.returns.pop_back();
    return true;
}

void GraphMachine::Wait(const GraphStep& step, Thought& thought) {
    GraphValue room;
    const double* const seconds = state.Get(step.value, room).Number();
    Note(step, thought, Outcome::Waits);
    std::erase_if(waits, [&](const Waiting& other) { return other.thought.step == thought.step; });
    const double now = FrameLoop::Current().Now(Clock::Scaled);
    waits.push_back({now + std::max(seconds ? *seconds : 0, 0.0), std::move(thought)});
}

void GraphMachine::Note(const GraphStep& step, Thought& thought, Outcome outcome) {
    if (!thought.isTold) {
        // What didn't concern him would only push out what did.
        if (outcome == Outcome::Stopped)
            return;
        thought.isTold = true;
        Write(thought.answer, Outcome::Heard);
    }
    Write(uint16_t(&step - graph->Plan().steps.data()), outcome, std::exchange(thought.skipped, uint8_t(0)));
}

void GraphMachine::Write(uint16_t number, Outcome outcome, uint8_t skipped) {
    const auto now = float(FrameLoop::Current().Now(Clock::Scaled));
    traces[traced++ % traces.size()] = {now, number, skipped, outcome};
}

std::string GraphMachine::Story() const {
    static constexpr const char* Endings[] = {"",          " -> done",  " -> finds nothing", " -> begins",
                                              " -> waits", " -> stops", " -> fails"};
    if (!isStarted)
        return "has no graph, or hasn't begun";
    const GraphPlan& plan = graph->Plan();
    const double now = FrameLoop::Current().Now(Clock::Scaled);
    std::string story;
    for (size_t i = traced > traces.size() ? traced - traces.size() : 0; i < traced; i++) {
        const Trace& trace = traces[i % traces.size()];
        story += FormatNumber(now - double(trace.time), "F1") + " s ago  ";
        if (trace.outcome == Outcome::Heard) {
            story += plan.lists[plan.answers[trace.number].list] + "\n";
            continue;
        }
        const GraphStep& step = plan.steps[trace.number];
        story += "  " + plan.PlaceOf(step) + " " + step.text + Endings[size_t(trace.outcome)];
        if (trace.skipped)
            story += " (after " + std::to_string(trace.skipped) +
                     (trace.skipped == 1 ? " line that doesn't apply)" : " lines that don't apply)");
        story += "\n";
    }
    for (const Waiting& wait : waits) {
        const GraphStep& step = plan.steps[size_t(wait.thought.step) - 1];
        story += "goes on in " + FormatNumber(wait.due - now, "F1") + " s behind " + plan.PlaceOf(step) + " " +
                 step.text + "\n";
    }
    if (waits.empty())
        story += "waits for nothing but events\n";
    std::string known;
    const auto tell = [&](const std::string& name, const GraphValue& value) {
        known += (known.empty() ? "" : "  ") + name + "=" + value.ToText();
    };
    for (size_t i = 0; i < plan.variables.size(); i++)
        tell(plan.variables[i].name, state.variables[i]);
    for (const std::string& name : plan.kept)
        if (const GraphKept* const kept = GraphTable::Current().FindVariable(name))
            tell(name, state.Kept(kept->holder, kept->index));
    return story + known;
}

void GraphMachine::Describe(Description<GraphMachine>& d) {
    d.Bases<Component>();
    d.Authored<&GraphMachine::graph, &GraphMachine::with>();
}

} // namespace Engine
