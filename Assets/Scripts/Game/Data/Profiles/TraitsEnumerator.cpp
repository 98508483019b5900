/*
 * Carries out the chance and the joining in the tree of traits. A branch asks its children and
 * strings their answers together; a branch by chance first draws some children, and each of those
 * then makes its own draw. Any overrides Enumerate but inherits EnumerateAll, so the full list
 * still covers the children that a draw leaves out.
 */
#include "Game/Data/Profiles/TraitsEnumerator.h"

#include "packages/helpers/Extensions/ExtensionsList.h"

#include <algorithm>

namespace Game::Data::Traits {
namespace {

// So many of them, in any order.
template <class T>
std::vector<T> Draw(std::vector<T> items, int count) {
    // The list came by value, so shuffling it leaves the authored order alone.
    Korvane::Helpers::Shuffle(items);
    // Of 3 items a count of 5 keeps 3, and -1 keeps none instead of turning into a huge size_t.
    items.resize(std::min(items.size(), size_t(std::max(count, 0))));
    return items;
}

template <class TChildren, class TAnswer>
std::vector<TraitId*> Join(const TChildren& children, TAnswer answer) {
    std::vector<TraitId*> joined;
    for (const auto& child : children)
        if (child)
            std::ranges::copy(((*child).*answer)(), std::back_inserter(joined));
    return joined;
}

} // namespace

void One::Describe(Engine::Description<One>& d) {
    d.Bases<ITraitsEnumerator>();
    d.Authored<&One::trait>();
}

void AllListed::Describe(Engine::Description<AllListed>& d) {
    d.Bases<ITraitsEnumerator>();
    d.Authored<&AllListed::traits>();
}

std::vector<TraitId*> AnyListed::Enumerate() const {
    return Draw(traits, count);
}

void AnyListed::Describe(Engine::Description<AnyListed>& d) {
    d.Bases<ITraitsEnumerator>();
    d.Authored<&AnyListed::traits, &AnyListed::count>();
}

std::vector<TraitId*> All::Enumerate() const {
    return Join(traits, &ITraitsEnumerator::Enumerate);
}

std::vector<TraitId*> All::EnumerateAll() const {
    return Join(traits, &ITraitsEnumerator::EnumerateAll);
}

void All::Describe(Engine::Description<All>& d) {
    d.Bases<ITraitsEnumerator>();
    d.Authored<&All::traits>();
}

std::vector<TraitId*> Any::Enumerate() const {
    return Join(Draw(traits, count), &ITraitsEnumerator::Enumerate);
}

void Any::Describe(Engine::Description<Any>& d) {
    d.Bases<All>();
    d.Authored<&Any::count>();
}

} // namespace Game::Data::Traits
