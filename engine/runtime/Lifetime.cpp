/*
 * Ends lifetimes and tells their watchers. Copies of a token share one counted State, which End
 * marks as ended before it drains the chain of watchers.
 */
#include "engine/runtime/Lifetime.h"

namespace Engine {

CancellationToken CancellationToken::Fresh() {
    CancellationToken token;
    token.state = new State;
    return token;
}

void CancellationToken::End(bool isObjectGone) const {
    if (!state || state->ended)
        return;
    // A watcher may let go of the last other token, even the one this runs on; the copy keeps the
    // State until the loop is done.
    const CancellationToken alive = *this;
    state->ended = true;
    while (Link* link = alive.state->watchers.First()) {
        link->Unlink();
        auto& watcher = static_cast<LifetimeWatcher&>(*link);
        watcher.onEnd(watcher, isObjectGone);
    }
}

CancellationToken Trackable::Lifetime() const {
    // Made on first request, also by EndLifetime, so that tokens asked for later read as ended.
    if (!lifetime.state)
        lifetime = CancellationToken::Fresh();
    return lifetime;
}

void Trackable::EndLifetime() {
    Lifetime().End();
}

CancellationSource::ParentWatcher::ParentWatcher(CancellationSource& source)
    : LifetimeWatcher([](LifetimeWatcher& self, bool) { static_cast<ParentWatcher&>(self).source.Cancel(); }),
      source(source) {}

CancellationSource::CancellationSource(const CancellationToken& parent)
    : parent(parent), current(CancellationToken::Fresh()), watcher(*this) {
    // A parent that has ended calls back right here, so current must already be set.
    parent.Watch(watcher);
}

CancellationToken CancellationSource::Restart() {
    Cancel(); // first: who cleans up may cancel this source once more
    const CancellationToken fresh = CancellationToken::Fresh();
    // A watcher told by Cancel may have called Restart itself; its token is replaced and then
    // ended, leaving only the newest.
    const CancellationToken begunMeanwhile = std::exchange(current, fresh);
    if (parent.IsCancelled())
        fresh.End();
    begunMeanwhile.End();
    return fresh;
}

} // namespace Engine
