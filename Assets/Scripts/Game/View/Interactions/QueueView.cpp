#include "Game/View/Interactions/QueueView.h"

#include <algorithm>
#include <cmath>

namespace Game::View {

QueueView::Ticket::~Ticket() {
    if (!owner)
        return;
    std::erase(owner->tickets, this);
    owner->OnChanged.RaiseIsolated();
}

// The holder may let go of the ticket as soon as he hears of his new place.
void QueueView::Ticket::Move(int place) {
    worldPosition = owner->line.At(float(place) / float(owner->lineCapacity));
    index.Set(place);
}

void QueueView::OnCreate() {
    line = Core::Curve(Object().Children());
}

std::unique_ptr<QueueView::Ticket> QueueView::RetainTicket(Weight weight) {
    auto ticket = std::make_unique<Ticket>(*this, std::move(weight));
    ticket->Move(int(tickets.size()));
    tickets.push_back(ticket.get());
    OnChanged();
    return ticket;
}

void QueueView::RegisterUsable(UsableModule& usable, float priority) {
    const auto place = std::ranges::lower_bound(priorities, priority, std::greater());
    usables.insert(usables.begin() + (place - priorities.begin()), &usable);
    priorities.insert(place, priority);
}

void QueueView::OnFrame() {
    std::vector<std::pair<float, Ticket*>> order;
    for (Ticket* const ticket : tickets) {
        const float weight = ticket->weight();
        order.emplace_back(float(ticket->index) + (std::isnan(weight) ? 0 : weight), ticket);
    }
    std::ranges::stable_sort(order, {}, &std::pair<float, Ticket*>::first);
    for (size_t i = 0; i < order.size(); i++)
        tickets[i] = order[i].second;
    for (size_t i = 0; i < tickets.size();) {
        const Ticket* const ticket = tickets[i];
        tickets[i]->Move(int(i));
        i += i < tickets.size() && tickets[i] == ticket; // else he left, and the next one moves up
    }
}

void QueueView::Describe(Engine::Description<QueueView>& d) {
    d.Bases<Component>();
    d.Authored<&QueueView::lineCapacity>();
}

} // namespace Game::View
