// The kinds of animation resolvers that activities are written with:
//
//     "actorAnimationResolver": {"$type": "Game.View.PriorityResolver", "list": [
//       {"$type": "Game.View.ProgressingAnimationResolver", "clip": "sleep"},
//       {"$type": "Game.View.AnimationResolver", "clip": "sit"}]}
#pragma once

#include "Game/View/Interactions/ActionInfo.h"

namespace Game::View {

// Lets its only child answer; derive from it to say when.
class ResolverBase : public IAnimationResolver {
public:
    std::optional<Choice> TryResolve(IAction& action) const override;
    std::vector<IAnimationResolver*> Children() const override { return {resolver.get()}; }
    std::string ToString() const override;

    static void Describe(Engine::Description<ResolverBase>& d);

protected:
    ResolverBase() = default;

private:
    std::shared_ptr<IAnimationResolver> resolver;
};

// While the actor is at it.
class ActiveResolver final : public ResolverBase {
public:
    std::optional<Choice> TryResolve(IAction& action) const override;
    std::string ToString() const override;
    static void Describe(Engine::Description<ActiveResolver>& d);
};

// While it makes progress.
class ProgressingResolver final : public ResolverBase {
public:
    std::optional<Choice> TryResolve(IAction& action) const override;
    std::string ToString() const override;
    static void Describe(Engine::Description<ProgressingResolver>& d);
};

// Answers with its clip; derive from it to say when.
class AnimationResolverBase : public IAnimationResolver {
public:
    std::optional<Choice> TryResolve(IAction& action) const override;
    std::string ToString() const override;

    static void Describe(Engine::Description<AnimationResolverBase>& d);

protected:
    explicit AnimationResolverBase(Engine::AnimationClip* clip = nullptr) : clip(clip) {}

private:
    Engine::AnimationClip* clip;
};

// Always.
class AnimationResolver final : public AnimationResolverBase {
public:
    std::string ToString() const override;
    static void Describe(Engine::Description<AnimationResolver>& d);
};

// While the actor is at it.
class ActiveAnimationResolver final : public AnimationResolverBase {
public:
    explicit ActiveAnimationResolver(Engine::AnimationClip* clip = nullptr) : AnimationResolverBase(clip) {}
    std::optional<Choice> TryResolve(IAction& action) const override;
    std::string ToString() const override;
    static void Describe(Engine::Description<ActiveAnimationResolver>& d);
};

// While it makes progress.
class ProgressingAnimationResolver final : public AnimationResolverBase {
public:
    explicit ProgressingAnimationResolver(Engine::AnimationClip* clip = nullptr) : AnimationResolverBase(clip) {}
    std::optional<Choice> TryResolve(IAction& action) const override;
    std::string ToString() const override;
    static void Describe(Engine::Description<ProgressingAnimationResolver>& d);
};

// One clip while it makes progress, another one while the actor only is at it.
class ProgressingThanActiveAnimationResolver final : public IAnimationResolver {
public:
    std::optional<Choice> TryResolve(IAction& action) const override;
    std::string ToString() const override;
    static void Describe(Engine::Description<ProgressingThanActiveAnimationResolver>& d);

private:
    Engine::AnimationClip *progressing = nullptr, *active = nullptr;
};

// The first of its children that has an answer; with "randomize" they are asked in any order.
class PriorityResolver final : public IAnimationResolver {
public:
    std::optional<Choice> TryResolve(IAction& action) const override;
    std::vector<IAnimationResolver*> Children() const override;
    std::string ToString() const override;
    static void Describe(Engine::Description<PriorityResolver>& d);

private:
    bool randomize = false;
    std::vector<std::shared_ptr<IAnimationResolver>> list;
};

// Any of its clips, another one each time.
class RandomAnimationResolver final : public IAnimationResolver {
public:
    std::optional<Choice> TryResolve(IAction& action) const override;
    std::string ToString() const override;
    static void Describe(Engine::Description<RandomAnimationResolver>& d);

private:
    std::vector<Engine::AnimationClip*> clips;
};

} // namespace Game::View
