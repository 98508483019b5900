/*
 * Chooses the clip for an action by walking a tree of resolvers. Wrappers check a condition and
 * then pass the question to their child, while leaves answer with a clip and name themselves as
 * the winner. No value means that the one asked has nothing to offer, and PriorityResolver then
 * goes on to its next child. Conditions are read from the action on each call and not remembered,
 * so the same tree can answer differently once the action becomes active or its progress starts or
 * stops.
 */
#include "Game/View/Interactions/AnimationResolvers.h"

#include "Game/View/Interactions/IAction.h"
#include "engine/runtime/Format.h"
#include "packages/helpers/Extensions/ExtensionsList.h"

namespace Game::View {

using Answer = std::optional<IAnimationResolver::Choice>;

namespace {

bool IsProgressing(IAction& action) {
    // For an action that doesn't implement IActionWithProgress the cast gives null, and it never
    // counts as making progress.
    auto* const withProgress = dynamic_cast<IActionWithProgress*>(&action);
    return withProgress && withProgress->InProgress();
}

std::string NameOf(const Engine::AnimationClip* clip) {
    return clip ? clip->Name() : "null";
}

template <class Items, class Name>
std::string Joined(const Items& items, const char* separator, Name name) {
    // The separator goes in only once there is some text, so "a" and "b" become "a|b" with nothing
    // before or after.
    std::string text;
    for (const auto& item : items)
        text += (text.empty() ? "" : separator) + name(item);
    return text;
}

} // namespace

Answer ResolverBase::TryResolve(IAction& action) const {
    // The child's answer comes back unchanged: its winner is the one further down that chose the
    // clip, not this wrapper. IsCaused still finds the wrapper from there, over the parents.
    return resolver ? resolver->TryResolve(action) : std::nullopt;
}

std::string ResolverBase::ToString() const {
    return resolver ? resolver->ToString() : "null";
}

Answer ActiveResolver::TryResolve(IAction& action) const {
    // While the condition isn't met the child isn't asked at all, so a random one below doesn't
    // draw a clip for nothing.
    return action.isActive ? ResolverBase::TryResolve(action) : std::nullopt;
}

std::string ActiveResolver::ToString() const {
    return "Active[" + ResolverBase::ToString() + "]";
}

Answer ProgressingResolver::TryResolve(IAction& action) const {
    return IsProgressing(action) ? ResolverBase::TryResolve(action) : std::nullopt;
}

std::string ProgressingResolver::ToString() const {
    return "Progressing[" + ResolverBase::ToString() + "]";
}

Answer AnimationResolverBase::TryResolve(IAction&) const {
    // Without a clip there is no answer, as opposed to an answer with an empty clip; this lets a
    // PriorityResolver try the next one.
    return clip ? Answer({clip, this}) : std::nullopt;
}

std::string AnimationResolverBase::ToString() const {
    return NameOf(clip);
}

std::string AnimationResolver::ToString() const {
    return "Animation[" + AnimationResolverBase::ToString() + "]";
}

Answer ActiveAnimationResolver::TryResolve(IAction& action) const {
    return action.isActive ? AnimationResolverBase::TryResolve(action) : std::nullopt;
}

std::string ActiveAnimationResolver::ToString() const {
    return "Active[" + AnimationResolverBase::ToString() + "]";
}

Answer ProgressingAnimationResolver::TryResolve(IAction& action) const {
    return IsProgressing(action) ? AnimationResolverBase::TryResolve(action) : std::nullopt;
}

std::string ProgressingAnimationResolver::ToString() const {
    return "Progressing[" + AnimationResolverBase::ToString() + "]";
}

Answer ProgressingThanActiveAnimationResolver::TryResolve(IAction& action) const {
    // Progress is looked at first, because an action can be active and make progress at once. If
    // it makes progress but there is no clip for that, the active clip still gets its turn.
    if (progressing && IsProgressing(action))
        return Answer({progressing, this});
    if (active && action.isActive)
        return Answer({active, this});
    return std::nullopt;
}

std::string ProgressingThanActiveAnimationResolver::ToString() const {
    return "Progressing[" + NameOf(progressing) + "]|Active[" + NameOf(active) + "]";
}

Answer PriorityResolver::TryResolve(IAction& action) const {
    // Children gives a new vector of plain pointers, so the shuffle leaves the authored order in
    // the list alone.
    std::vector<IAnimationResolver*> asked = Children();
    if (randomize)
        Korvane::Helpers::Shuffle(asked);
    // The first answer ends the search, so order matters. With a progressing resolver before an
    // unconditional one, the second plays only while there is no progress; the other way round,
    // the progressing one would never be reached.
    for (const IAnimationResolver* const each : asked)
        if (Answer answer = each ? each->TryResolve(action) : std::nullopt)
            return answer;
    return std::nullopt;
}

// Empty entries are kept as null. Both TryResolve and IAnimationResolver::Inject skip them.
std::vector<IAnimationResolver*> PriorityResolver::Children() const {
    std::vector<IAnimationResolver*> children;
    for (const auto& each : list)
        children.push_back(each.get());
    return children;
}

std::string PriorityResolver::ToString() const {
    return (randomize ? "Random[" : "Ordered[") +
           Joined(list, "|", [](const auto& each) { return each ? each->ToString() : "null"; }) + "]";
}

Answer RandomAnimationResolver::TryResolve(IAction&) const {
    // Having no clips is merely no answer and isn't logged, unlike a null among the clips.
    if (clips.empty())
        return std::nullopt;
    // Drawn anew on each call, so asking twice about an unchanged action may give two different
    // clips.
    if (Engine::AnimationClip* const clip = Korvane::Helpers::GetRandom(clips))
        return Answer({clip, this});
    // Reached only when the draw hits a null entry, so such an entry can go unnoticed for a while.
    // The message lists all the clips, with the empty ones as "null".
    Engine::Log::Error(Engine::Format("Animations list contains null: {0}", Joined(clips, ", ", NameOf)));
    return std::nullopt;
}

std::string RandomAnimationResolver::ToString() const {
    return "Random[" + Joined(clips, "|", NameOf) + "]";
}

// The child is private to this class, so it is described here for both wrappers, which only name
// their base.
void ResolverBase::Describe(Engine::Description<ResolverBase>& d) {
    d.Bases<IAnimationResolver>();
    d.Authored<&ResolverBase::resolver>();
}
void ActiveResolver::Describe(Engine::Description<ActiveResolver>& d) {
    d.Bases<ResolverBase>();
}
void ProgressingResolver::Describe(Engine::Description<ProgressingResolver>& d) {
    d.Bases<ResolverBase>();
}
// Authored leaves get their clip through this; those that ActionInfo makes from its short form get
// it through the constructor.
void AnimationResolverBase::Describe(Engine::Description<AnimationResolverBase>& d) {
    d.Bases<IAnimationResolver>();
    d.Authored<&AnimationResolverBase::clip>();
}
void AnimationResolver::Describe(Engine::Description<AnimationResolver>& d) {
    d.Bases<AnimationResolverBase>();
}
void ActiveAnimationResolver::Describe(Engine::Description<ActiveAnimationResolver>& d) {
    d.Bases<AnimationResolverBase>();
}
void ProgressingAnimationResolver::Describe(Engine::Description<ProgressingAnimationResolver>& d) {
    d.Bases<AnimationResolverBase>();
}
void ProgressingThanActiveAnimationResolver::Describe(Engine::Description<ProgressingThanActiveAnimationResolver>& d) {
    d.Bases<IAnimationResolver>();
    d.Authored<&ProgressingThanActiveAnimationResolver::progressing, &ProgressingThanActiveAnimationResolver::active>();
}
void PriorityResolver::Describe(Engine::Description<PriorityResolver>& d) {
    d.Bases<IAnimationResolver>();
    d.Authored<&PriorityResolver::randomize, &PriorityResolver::list>();
}
void RandomAnimationResolver::Describe(Engine::Description<RandomAnimationResolver>& d) {
    d.Bases<IAnimationResolver>();
    d.Authored<&RandomAnimationResolver::clips>();
}

} // namespace Game::View
