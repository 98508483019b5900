#include "engine/graph/GraphFlow.h"

#include <algorithm>

namespace Engine {

class GraphDraft::Flow {
public:
    explicit Flow(GraphDraft& draft) : lists(draft.lists), facts(lists.size()) {}

    void Check() {
        FindFacts();
        for (size_t i = 0; i < lists.size(); i++)
            CheckCircles(i);
        for (size_t i = 0; i < lists.size(); i++)
            CheckEnds(i);
        CheckUse();
    }

private:
    // What is known of a list: whether one may come to its end with nothing begun, and whether that takes a while.
    struct Facts {
        bool passes = false, waits = true;
        bool operator==(const Facts&) const = default;
    };

    bool Ends(const GraphStep& step) const {
        return step.kind == GraphStep::Kind::Stop ||
               (step.kind == GraphStep::Kind::Do && step.value.member->AlwaysBegins()) ||
               (step.kind == GraphStep::Kind::Try && !facts[step.target].passes);
    }
    bool Waits(const GraphStep& step) const {
        return step.kind == GraphStep::Kind::Wait || (step.kind == GraphStep::Kind::Try && facts[step.target].waits);
    }

    // Each list is thought to end and to wait until its steps show that it doesn't, which may show the same of others.
    void FindFacts() {
        for (bool isChanged = true; isChanged;) {
            isChanged = false;
            for (size_t i = 0; i < lists.size(); i++) {
                Facts now{true, false};
                for (const Line& line : lists[i].lines) {
                    if (!line.condition.empty())
                        continue;
                    now.passes &= std::ranges::none_of(line.steps, [&](const GraphStep& step) { return Ends(step); });
                    now.waits |= std::ranges::any_of(line.steps, [&](const GraphStep& step) { return Waits(step); });
                }
                isChanged |= facts[i] != now;
                facts[i] = now;
            }
        }
    }

    [[noreturn]] static void Refuse(const List& list, size_t line, const std::string& sentence) {
        throw std::invalid_argument(list.name + "[" + std::to_string(line + 1) + "]: " + sentence);
    }

    void CheckEnds(size_t number) const {
        const List& list = lists[number];
        bool isOver = false;
        for (size_t i = 0; i < list.lines.size(); i++) {
            bool isLineOver = isOver;
            for (const GraphStep& step : list.lines[i].steps) {
                if (isLineOver)
                    Refuse(list, i, "nothing reaches '" + step.text + "'");
                isLineOver = Ends(step);
            }
            isOver = isLineOver && list.lines[i].condition.empty();
        }
        if (list.isAnswer && !isOver)
            throw std::invalid_argument(list.name + ": this may come to nothing; end it with a verb that always " +
                                        "begins, a Wait and another try, or Stop");
    }

    // Follows a list wherever it leads.
    void CheckCircles(size_t number) {
        List& list = lists[number];
        bool hasWaited = false;
        for (size_t i = 0; i < list.lines.size(); i++) {
            Line& line = list.lines[i];
            bool hasLineWaited = hasWaited;
            for (size_t k = 0; k < line.steps.size(); k++) {
                GraphStep& step = line.steps[k];
                if (step.kind == GraphStep::Kind::Try) {
                    const bool isLast = i + 1 == list.lines.size() && k + 1 == line.steps.size();
                    step.comesBack = facts[step.target].passes && !isLast;
                    if (!hasLineWaited && Leads(step.target, number, false))
                        Refuse(list, i, "'" + step.text + "' leads back here without a Wait");
                    if (step.comesBack && Leads(step.target, number, true))
                        Refuse(list, i, "'" + step.text + "' leads back here, and can't come back from itself");
                }
                hasLineWaited |= Waits(step);
            }
            if (line.condition.empty())
                hasWaited = hasLineWaited;
        }
    }

    // Whether one list leads to another, at once or after whatever time.
    bool Leads(size_t from, size_t to, bool mayWait) const {
        std::vector<bool> seen(lists.size());
        std::vector<size_t> open = {from};
        while (!open.empty()) {
            const size_t next = open.back();
            open.pop_back();
            if (next == to)
                return true;
            if (seen[next])
                continue;
            seen[next] = true;
            bool hasWaited = false;
            for (const Line& line : lists[next].lines) {
                bool hasLineWaited = hasWaited;
                for (const GraphStep& step : line.steps) {
                    if (step.kind == GraphStep::Kind::Try && (mayWait || !hasLineWaited))
                        open.push_back(step.target);
                    hasLineWaited |= Waits(step);
                }
                if (line.condition.empty())
                    hasWaited = hasLineWaited;
            }
        }
        return false;
    }

    void CheckUse() const {
        for (size_t to = 0; to < lists.size(); to++) {
            bool isUsed = lists[to].isAnswer;
            for (size_t from = 0; from < lists.size() && !isUsed; from++)
                isUsed = lists[from].isAnswer && Leads(from, to, true);
            if (!isUsed)
                throw std::invalid_argument(lists[to].name + ": nobody uses this list");
        }
    }

    std::vector<List>& lists;
    std::vector<Facts> facts;
};

void GraphDraft::CheckFlow() {
    Flow(*this).Check();
}

} // namespace Engine
