// Truths that follow what they depend on, written down as trees:
//
//     {"$type": "Core.All", "conditions": [{"$type": "Core.StatRelation", "left": {"statId": "coins"}, "right":
//     {"constant": 10}}]}
#pragma once

#include "engine/runtime/Class.h"
#include "engine/runtime/Log.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Engine {
class Scope;
}

namespace Core {

class StatsController;

// Its listeners are told after each look at what it depends on, also when nothing has changed.
class IReactiveCondition : public Engine::Trackable, public Korvane::Helpers::IReadOnlyReactive<bool> {
public:
    // Begins to follow what it depends on.
    virtual void Init(Engine::Scope&) {}

    static void Describe(Engine::Description<IReactiveCondition>&) {}

protected:
    void Assign(bool now) {
        value = now;
        OnChanged(now);
    }
};

// Never changes.
class BooleanConstant final : public IReactiveCondition {
public:
    static void Describe(Engine::Description<BooleanConstant>& d);
};

// Several conditions in one. A single one of the decisive kind decides.
class Combination : public IReactiveCondition {
public:
    using Conditions = std::vector<std::shared_ptr<IReactiveCondition>>;

    void Init(Engine::Scope& scope) override;

    static void Describe(Engine::Description<Combination>& d);

protected:
    explicit Combination(bool decisive) : decisive(decisive) {}
    Combination(bool decisive, Conditions conditions);

private:
    void Listen();
    void Check(bool changed);

    bool decisive;
    Conditions conditions;
};

class All final : public Combination {
public:
    All() : Combination(false) {}
    explicit All(Conditions conditions) : Combination(false, std::move(conditions)) {}
    static void Describe(Engine::Description<All>& d) { d.Bases<Combination>(); }
};

class Any final : public Combination {
public:
    Any() : Combination(true) {}
    explicit Any(Conditions conditions) : Combination(true, std::move(conditions)) {}
    static void Describe(Engine::Description<Any>& d) { d.Bases<Combination>(); }
};

enum class RelationOperator { Equal, NotEqual, LessOrEqual, Less, GreaterOrEqual, Greater };

// "≥"
std::string_view ToChar(RelationOperator relation);
// None, and a line in the log, for what is no operator.
template <class T>
std::optional<bool> Compare(const T& left, RelationOperator relation, const T& right);

// Compares two observable values, or one with a fixed one.
template <class T>
class Relation final : public IReactiveCondition {
public:
    using Watched = Korvane::Helpers::IReadOnlyReactive<T>;

    Relation(Watched& left, RelationOperator relation, Watched& right)
        : leftValue(left), rightValue(right), relation(relation) {
        Follow(left, leftValue);
        Follow(right, rightValue);
        Check();
    }
    Relation(Watched& left, RelationOperator relation, T right)
        : leftValue(left), rightValue(std::move(right)), relation(relation) {
        Follow(left, leftValue);
        Check();
    }
    Relation(T left, RelationOperator relation, Watched& right)
        : leftValue(std::move(left)), rightValue(right), relation(relation) {
        Follow(right, rightValue);
        Check();
    }

private:
    void Follow(Watched& side, T& held) {
        side.OnChanged.AddListener(this, [this, &held](const T& now) {
            held = now;
            Check();
        });
    }
    void Check() {
        if (const auto holds = Compare(leftValue, relation, rightValue))
            this->Assign(*holds);
    }

    T leftValue, rightValue;
    RelationOperator relation;
};

// Compares two stats, or one with a number.
class StatRelation final : public IReactiveCondition {
public:
    StatRelation() = default;
    StatRelation(std::string leftStatId, RelationOperator relation, int rightConstant);

    void Init(Engine::Scope& scope) override;
    // "coins(12)≥10"
    std::string ToString() const;

    static void Describe(Engine::Description<StatRelation>& d);

private:
    // A stat by its name, or without one the constant.
    struct Side {
        std::string statId;
        double constant = 0;
        double value = 0;

        std::string ToString() const;
        static void Describe(Engine::Description<Side>& d);
    };
    void Follow(StatsController& stats, Side& side);
    void Check();

    Side left, right;
    RelationOperator relation = RelationOperator::GreaterOrEqual;
};

template <class T>
std::optional<bool> Compare(const T& left, RelationOperator relation, const T& right) {
    switch (relation) {
    case RelationOperator::Equal:
        return left == right;
    case RelationOperator::NotEqual:
        return left != right;
    case RelationOperator::LessOrEqual:
        return left <= right;
    case RelationOperator::Less:
        return left < right;
    case RelationOperator::GreaterOrEqual:
        return left >= right;
    case RelationOperator::Greater:
        return left > right;
    }
    Engine::Log::Error("Operator '" + std::to_string(int(relation)) + "' is not implemented");
    return std::nullopt;
}

} // namespace Core
